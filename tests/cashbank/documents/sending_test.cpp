#include "cashbank/documents/sending.h"

#include "cashbank/documents/document_list.h"
#include "cashbank/documents/printing.h"
#include "cashbank/reports/document_runs.h"
#include "suite/settings/settlement_settings.h"
#include "tests/accounting/posting/journal.h"
#include "tests/cashbank/cash_desk.h"

namespace {

// Full books in which Kowalski has the account 201.
struct Sending : CashDesk {
    Sending()
    {
        p_query = 1;
        Journal::keep_full_accounts();
        put<table::Opis>({{"opis", "   1"}, {"opis_zdarz", "Kasa"}});
    }
    // There is no schema, so only the contractor's account gets a line.
    ScriptedConsole& posts_to_the_account()
    {
        is_told("Brak zdefiniowanych schemato`w"_t).press({key::enter});
        return is_told("Szczego`l`owa cze`s`c` opisu"_t).press({key::esc}); // none by hand
    }
    static Lines journal()
    {
        Lines all;
        table::FkPoz line;
        for (Range each = line.all(); each.next();)
            all.push_back(trim(line.konto()) + " " + line.wn_ma() + " " + str(line.kwota()));
        return all;
    }
};

TEST_F(Sending, MarksOnlyWhatAccountingHasWritten)
{
    book({{"Kp", 1, 100}});
    rr_fk = 3;
    console.answer("Fk");
    EXPECT_TRUE(Przeslij(kasa, document));
    EXPECT_THAT(documents(), ElementsAre("Kp 1/05/24 100 NNN"));
    rr_fk = 1;
    console.answer("Fk");
    posts_to_the_account();
    EXPECT_TRUE(Przeslij(kasa, document));
    EXPECT_THAT(documents(), ElementsAre("Kp 1/05/24 100 TNN"));
    EXPECT_THAT(journal(), ElementsAre("201 m 100"));
    EXPECT_EQ(trim(document.konto()), "201");
}

TEST_F(Sending, ReplacesByDefaultOnlyThePostingOfADocumentThatWasSent)
{
    book({{"Kp", 1, 100}});
    rr_fk = 1;
    const auto send = [&](const std::function<void()>& change, const std::function<void()>& answer) {
        ASSERT_TRUE(change_record(document, change));
        console.answer("Fk");
        answer();
        posts_to_the_account();
        EXPECT_TRUE(Przeslij(kasa, document));
    };
    send([] {}, [] {});
    add_register("k", "Druga");
    book({{"Kp", 1, 100}}); // other money under the same number
    send([] {}, [&] { is_told("przesl`ano jux` do FK"_t).type("B1").press({key::enter}); });
    EXPECT_THAT(journal(), ElementsAre("201 m 100", "201 m 100"));

    send([] {}, [&] { console.answer("Tak").press({key::enter}); });
    EXPECT_EQ(journal().size(), 2u);
}

TEST_F(Sending, ATotalPostsOneSideOnce)
{
    book({{"Kp", 1, 100}, {"Kp", 2, 20}, {"Kw", 1, 5, {2024, 5, 20}}, {"Kp", 3, 7, {2024, 5, 10}, "     2"}});
    console.press({key::ctrl_w});
    sees("120.00");
    sees("Data przesl`ania: 20.05.2024"_t).press({key::enter}).answer("Kp ").press({key::enter});
    posts_to_the_account().press({key::esc});
    run_on_documents(DocumentRun::post_receipts, kasa, "     1");
    const auto is_posted_with_it = [](bool is) { return testing::EndsWith(is ? "TNN" : "NNN"); };
    EXPECT_THAT(documents(), ElementsAre(is_posted_with_it(true), is_posted_with_it(true), is_posted_with_it(false),
                                         is_posted_with_it(false)));
    ASSERT_TRUE(document.go(1));
    console.answer("Fk");
    sees("zostal` jux` przesl`any do modul`u FK !"_t).press({key::enter});
    Przeslij(kasa, document);
    console.press({key::ctrl_w});
    sees("na kwote` 120.00 PLN"_t).press({key::enter});
    is_told("Wyliczona wartos`c` wpl`at wynosi zero ."_t).press({key::esc});
    run_on_documents(DocumentRun::post_receipts, kasa, "     1");
    EXPECT_THAT(journal(), ElementsAre("201 m 120"));
    console.press({key::ctrl_w});
    is_told("Wyliczona wartos`c` wypl`at wynosi zero ."_t).press({key::esc});
    run_on_documents(DocumentRun::post_payouts, kasa, "     2");
}

TEST_F(Sending, ATotalLeavesOutByDefaultWhatWasPostedSingly)
{
    book({{"Kp", 1, 100}, {"Kp", 2, 20}});
    set(document, "status1", "T");
    console.press({key::ctrl_w});
    sees("na kwote` 20.00 PLN"_t).press({key::enter});
    sees("Data przesl`ania: 15.05.2024"_t).press({key::enter});    // the working day, as the documents are older
    sees("Wybierz symbol dok."_t).press({key::enter, key::enter}); // that of the documents
    posts_to_the_account().press({key::esc});
    run_on_documents(DocumentRun::post_receipts, kasa, "     1");
    EXPECT_THAT(Journal::documents(), ElementsAre(testing::AllOf(testing::StartsWith("Kp "), HasSubstr("201 m 100.00"))));
}

TEST_F(Sending, ARefundPaysTheOtherSideWithAMinus)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "7", 100)) && find("7"));
    pay(130);
    book({{"Kw", 1, 30, {2024, 5, 21}}});
    set(document, "dok_zewn", "Fa");
    set(document, "nr_zewn", "7");
    p_fk = false;
    p_query = 2;
    console.answer("Rozrachunki").answer("Zerazad").press({key::enter, key::ctrl_w}).answer("Nie");
    EXPECT_TRUE(Przeslij(kasa, document));
    EXPECT_EQ(to_pay("7"), zero_zl);
    EXPECT_EQ(document.status2(), "T");
}

TEST_F(Sending, ARefundGoesByDefaultToThePaidInvoiceThatItNames)
{
    p_fk = false;
    p_query = 1;
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "unpaid", 1000)));
    int payouts = 0;
    for (const std::string paid : {"corrected before", "corrected later"}) {
        SCOPED_TRACE(paid);
        const auto correct = [&] { EXPECT_TRUE(zapis_rozr(correction(paid, -50, paid))); };
        ASSERT_TRUE(zapis_rozr(entry("Fa ", paid, 300)) && find(paid));
        pay(300);
        if (paid == "corrected before")
            correct();
        book({{"Kw", ++payouts, 50, {2024, 5, 21}}});
        for (const auto& [field, value] : {std::pair{"dok_zewn", "Fa"}, {"nr_zewn", paid.c_str()}, {"data_zewn", "15.05.2024"}})
            set(document, field, value);
        p_query = 2;
        console.press({key::enter, key::enter, key::enter, key::ctrl_w});
        sees("potwierdzenie zapl`aty"_t).press({key::enter});
        EXPECT_TRUE(Przeslij(kasa, document));
        p_query = 1;
        if (paid == "corrected later")
            correct();
        EXPECT_EQ(to_pay(paid), zero_zl);
        EXPECT_EQ(to_pay(paid, "Kf "), zero_zl);
        EXPECT_EQ(to_pay("unpaid"), zl(1000));
    }
}

TEST_F(Sending, TheRefundsOfACorrectionOfTwoInvoicesGoToOneEach)
{
    p_fk = false;
    const auto each = {std::pair{"1", 50}, {"2", 30}};
    for (const auto& [invoice, amount] : each) {
        ASSERT_TRUE(zapis_rozr(entry("Fa ", invoice, 300)) && find(invoice));
        pay(300);
        ASSERT_TRUE(zapis_rozr(correction("K", -amount, invoice)));
    }
    p_query = 2;
    for (const auto& [number, amount] : each) {
        book({{"Kw", std::stoi(number), static_cast<double>(amount), {2024, 5, 21}}});
        for (const auto& [field, value] : {std::pair{"dok_zewn", "Kf"}, {"nr_zewn", "K"}, {"data_zewn", "15.05.2024"}})
            set(document, field, value);
        console.press({key::enter, key::enter, key::enter, key::ctrl_w});
        sees("potwierdzenie zapl`aty"_t).press({key::enter});
        EXPECT_TRUE(Przeslij(kasa, document));
    }
    EXPECT_TRUE(rozrach.all().where([] { return rozrach.do_zaplaty() != zero_zl; }).empty());
}

TEST_F(Sending, TheRefundOfASplitPaymentGivesItsVatBack)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "7", 100)) && find("7"));
    pay(223, 23);
    add_register("b", "Bank", 200);
    book({{"Bw", 1, 123, {2024, 5, 21}, "     1", 23}});
    set(document, "dok_zewn", "Fa");
    set(document, "nr_zewn", "7");
    p_fk = false;
    p_query = 2;
    console.answer("Rozrachunki").answer("Zerazad").answer("Nie").press({key::enter, key::ctrl_w}).answer("Nie");
    EXPECT_TRUE(Przeslij(kasa, document));
    ASSERT_TRUE(platnosc.go(2));
    EXPECT_EQ(str(platnosc.kwota()) + " " + str(platnosc.kw_podatku()), "-123 -23");
}

TEST_F(Sending, AReceiptThatNamesNoInvoiceShowsTheOneItHasSettled)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "7", 100)));
    book({{"Kp", 1, 100, {2024, 5, 21}}});
    p_fk = false;
    p_query = 2;
    console.answer("Rozrachunki").answer("Zerazad").press({key::enter, key::ctrl_w}).answer("Nie");
    ASSERT_TRUE(Przeslij(kasa, document));
    is_told("Fa -7 ");
    show_rozrach(document);
}

TEST_F(Sending, PrintoutHasTheGroszeInFiguresWhenTheWordsDoNotFit)
{
    p_grosze = true;
    ASSERT_TRUE(write_file("Wplata.txt", "#25\r\n#26\r\n~~"));
    for (const auto& [number, amount, ending] : {std::tuple{1, 999'999.99, "groszy"}, {2, 9'999'999.99, "99/100"}}) {
        book({{"Kp", number, amount}});
        print_to_file(console.press({key::enter}));
        EXPECT_TRUE(Druk_dok(kasa, document));
        EXPECT_THAT(printed(), HasSubstr(ending));
    }
}

TEST_F(Sending, PrintoutBreaksLongTextsAndNamesTheAccount)
{
    kas_konto = true;
    book({{"Kw", 1, 12.5}});
    set(document, "tresc", "Zakup papieru do drukarki oraz,tonera i kopert");
    set(document, "uwagi", std::string(34, 'x') + "reszta");
    ASSERT_TRUE(write_file("Wyplata.txt", "#13\r\n#14\r\n#17\r\n#22               |#23\r\n#25\r\n#99\r\n~~ uwagi"));
    print_to_file(console.type("2").press({key::enter}), [this] { sees("na nowej stronie").answer("Tak"); });
    EXPECT_TRUE(Druk_dok(kasa, document));
    const Lines pages = split(printed(), "\f");
    ASSERT_EQ(pages.size(), 2u);
    Lines lines = split(pages[1], "\n");
    std::ranges::transform(lines, lines.begin(), rtrim);
    EXPECT_THAT(lines,
                ElementsAre("Zakup papieru do drukarki oraz", "tonera i kopert", "reszta", HasSubstr("             12.50|201"),
                            std::string{"dwanas`cie 50/100"_t}, "#99", HasSubstr("DORVA")));

    remove_files("Wyplata.txt");
    is_told("Brak pliku tekstowego o nazwie: Wyplata.txt");
    EXPECT_FALSE(Druk_dok(kasa, document));
}

}
