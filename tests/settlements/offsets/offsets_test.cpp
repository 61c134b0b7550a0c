/*
 * Tests how receivables and payables are set off against each other: entry in the form, saving,
 * refusal, spreading of the amount, printing and deletion. Tests of the form queue keys first and
 * then call kompensaty(); others build an Offset with of_all() and hand it to save_offset(). The
 * documents are reached through the shared cursors `rozrach` and `platnosc`, so find() decides
 * which document a following pay() or druk_komp() works on.
 */
#include "settlements/offsets/offsets.h"

#include "platform/print/job.h"
#include "settlements/offsets/marking.h"
#include "settlements/offsets/offset_form.h"
#include "settlements/offsets/offset_printout.h"
#include "settlements/register/register_screen.h"
#include "suite/settings/settlement_settings.h"
#include "tables/dokument.h"
#include "tests/settlements/register.h"
#include "tests/support/printed.h"

#include <gmock/gmock.h>

using namespace dorva;
using testing::HasSubstr;

namespace {

// Kowalski owes 1000, the older one, and 500; he is owed 1200.
struct Offsets : Register {
    Offsets()
    {
        p_query = 1;
        // Fa 2 goes in before the older Fa 1, so that the order of storing cannot pass for the
        // order of dates.
        add("Fa ", "2", 500, 10);
        add("Fa ", "1", 1000, 2);
        add("Fo ", "3", 1200, 5);
    }
    // VAT is a tenth of the value, and a document with the symbol Fe has the same figure as its
    // amount in euro.
    static void add(std::string_view symbol, std::string_view number, double value, int day, std::string_view who = "     1")
    {
        SettlementEntry document = entry(symbol, number, value);
        document.data_dok = {2024, 5, day};
        document.kontrahent = who;
        document.kw_podatku = zl(value / 10);
        if (symbol == "Fe ") {
            document.waluta = "EUR";
            document.wartosc_n = document.wartosc;
        }
        EXPECT_TRUE(zapis_rozr(document));
    }
    static std::string owed() { return str(to_pay("1")) + " " + str(to_pay("2")) + " " + str(to_pay("3", "Fo ")); }

    // All open documents of Kowalski's receivables, and of the creditor's payables.
    static Offset of_all(double amount, std::string_view creditor = "     1")
    {
        Offset offset{.dokument = "Km ", .nr_dowodu = "K1", .data_komp = {2024, 5, 20}, .kwota = zl(amount), .waluta = "PLN"};
        for (OffsetSide& side : offset.sides) {
            side.kontrahent = side.oper_kier == "s" ? "     1" : creditor;
            // The documents are marked as they stand now. A test can change the register before it
            // saves the offset, and the marks then hold older amounts.
            for (Range open = rozrach.open_by_contractor_and_date.range(p_przds, p_zkld, "1", side.kontrahent, side.oper_kier);
                 open.next();)
                side.tab_dok.push_back(as_marked(rozrach));
        }
        return offset;
    }

    // Compares the amounts still to pay and the number of records in both tables, so a refusal
    // that had stored just one side or a payment would show.
    void is_refused(const Offset& offset, std::string_view why)
    {
        const std::string before = owed();
        const std::size_t records = rozrach.count() + platnosc.count();
        is_told(why);
        EXPECT_FALSE(save_offset(offset));
        EXPECT_EQ(owed(), before);
        EXPECT_EQ(rozrach.count() + platnosc.count(), records);
    }

    // These fill the form up to the receivables' contractor, and from there up to the amount.
    ScriptedConsole& name_it() { return console.press({key::enter}).type("Km").press({key::enter, key::enter}); }
    // The first side marks Fa 1 and Fa 2 with Insert. On the second a plain Enter takes the one
    // open document, Fo 3.
    ScriptedConsole& mark_all()
    {
        console.type("Kowalski").press({key::enter, key::enter, key::ins, key::ins, key::enter}).press({key::enter, key::enter});
        return console.type("Kowalski").press({key::enter, key::enter, key::enter}).press({key::enter, key::enter});
    }
};

TEST_F(Offsets, AreEnteredPrintedShownAndDeleted)
{
    ASSERT_TRUE(kontrahe.by_number.seek(p_przds, "     1") && change_record(kontrahe, [] { kontrahe.kod = "90001"; }));
    name_it();
    mark_all();
    // The smaller side sets the limit: he owes 1500 and is owed 1200, so 1200.01 is too much.
    sees("1200.00").type("1200.01").press({key::enter});
    is_told("Maksymalna kwota do skompensowania wynosi:").type("1200").press({key::enter});
    console.press({key::enter, key::enter}).type("umowa").press({key::enter}); // a form of payment is picked
    print_to_file(sees("Liczba kopii").press({key::enter}));
    kompensaty();
    // Fa 1 is older and takes 1000 of the 1200, Fa 2 the other 200.
    EXPECT_EQ(owed(), "0 300 0");
    const std::string paper = printed();
    for (const std::string_view text :
         {"Kowalski", "Kod:90-001", "Kod:Miejsc", "Kwotakompensaty:1200.00", "Uwagi:umowa", "|Fa1|02.05.2024|PLN|1000.00|",
          "|Fa2|10.05.2024|PLN|200.00|", "|Fo3|05.05.2024|PLN|1200.00|", "Podsumowanie:|1200.00|"})
        EXPECT_THAT(squeezed(paper), HasSubstr(text));
    EXPECT_THAT(paper, HasSubstr("\\" + std::string(57, '-') + "+" + std::string(20, '-') + "|"));

    rr_order = 1;
    sees("Km  1 ");
    console.press({key::ctrl_page_down, key::f8});
    for (const std::string_view part : {"z kompensaty 'Km  1'", "1 000.00", " 200.00", "Fo  3"})
        sees(part);
    console.press({key::esc, key::ctrl_f8});
    print_to_file(sees("Liczba kopii").type("2").press({key::enter}));
    console.press({key::del}).answer("Tak").press({key::esc});
    rozr_ind("z");
    EXPECT_EQ(printed(), paper + '\f' + paper); // each copy on pages of its own
    // Deleting the offset gives back the amounts and the VAT of Fo 3, and the count of 3 shows
    // that neither payments nor records of the offset remain.
    EXPECT_EQ(owed(), "1000 500 1200");
    find("3", "Fo ");
    EXPECT_EQ(rozrach.kw_pod_doz(), zl(120));
    EXPECT_EQ(rozrach.count() + platnosc.count(), 3u);
}

TEST_F(Offsets, AreNotSavedWhenTheFormIsGivenUpOrASideIsEmpty)
{
    name_it();
    mark_all().press({key::esc}).answer("Tak").press({key::esc}).answer("Nie");
    kompensaty();

    name_it().type("Nowak").press({key::enter, key::enter});
    is_told("Brak dokumento`w dla wybranego kontrahenta"_t); // back on the contractor
    console.type("Kowalski").press({key::enter, key::enter, key::enter, key::ctrl_w});
    kompensaty();
    EXPECT_EQ(platnosc.count(), 0u);
}

TEST_F(Offsets, NeedATypeAndAFreeNumber)
{
    EXPECT_EQ(ost_nr_dok("Km "), fit_right("1", 50));
    ASSERT_TRUE(save_offset(of_all(100)));
    is_refused(of_all(100), "zostal` jux` wczes`niej wprowadzony"_t);
    Offset first = of_all(100);
    first.nr_dowodu = fit_right("1", 50);
    ASSERT_TRUE(save_offset(first));
    name_it();
    sees("zostal` jux` wczes`niej wprowadzony"_t).press({key::enter, key::esc}).answer("Nie"); // the last number is proposed
    kompensaty();

    {
        Transaction change;
        // Each record is locked before it is erased, and all go in one transaction. Afterwards the
        // form has no symbol to accept, and the typed X does not appear.
        for (Range types = dokument.by_direction.range(p_przds, p_zkld, "i"); types.next() && change.lock(dokument);)
            change.erase(dokument);
        ASSERT_TRUE(change.commit());
    }
    name_it().type("X").look([&] { EXPECT_THAT(console.row(6), testing::Not(HasSubstr("X"))); }).press({key::esc}).answer("Nie");
    kompensaty();
}

TEST_F(Offsets, TakeNegativeDocumentsFirstAndThenTheOldest)
{
    const auto parts = [](double amount, std::initializer_list<double> oldest_last) {
        OffsetDocuments documents;
        Date day{2024, 5, 31};
        // Each further amount is a day older, so the last in the list has the earliest date.
        for (const double owed : oldest_last)
            documents.push_back({0, "", "", "", day = day - 1, zl(owed)});
        Lines texts;
        for (const OffsetDocument& document : spread(zl(amount), documents))
            texts.push_back(str(document.kwota));
        return join(texts, " ");
    };
    // 400 is older and goes first, whole; 200 of the 600 are left for the 500.
    EXPECT_EQ(parts(600, {500, 400}), "400 200");
    // A document that gets nothing stays in the result with 0.
    EXPECT_EQ(parts(300, {500, 300}), "300 0");
    // Negative documents raise what is left to spread: 370 + 100 + 30 = 500. Among them -100 comes
    // first, though -30 is older.
    EXPECT_EQ(parts(370, {-100, 500, -30}), "-100 -30 500");
}

TEST_F(Offsets, AreRefusedWhole)
{
    // The receivables could take 1300, as they come to 1500, but the payables hold 1200.
    is_refused(of_all(1300), "nie mox`na rozl`ox`yc`"_t);
    is_refused(of_all(-5), "nie mox`na rozl`ox`yc`"_t);

    const Offset marked_before = of_all(100);
    find("3", "Fo ");
    // Leaves 99 on Fo 3, one zloty short of the 100 to be offset.
    pay(1101);
    is_refused(marked_before, "Dokument Fo  3");

    add("Fe ", "4", 10, 1);
    is_refused(of_all(100), "Niezgodnos`c` walut"_t);
}

TEST_F(Offsets, AreSpreadOverWhatIsStillToPayWhenTheyAreSaved)
{
    const Offset marked_before = of_all(1200);
    find("1");
    // Fa 1 falls to 700, and 700 + 500 is just the 1200 of the offset. Spread by the 1000 marked
    // before, it would leave 300 on Fa 2.
    pay(300);
    ASSERT_TRUE(save_offset(marked_before));
    EXPECT_EQ(owed(), "0 0 0");
}

TEST_F(Offsets, AreMarkedInOneCurrency)
{
    add("Fe ", "4", 10, 20);
    OffsetSide side{"s", "     1"};
    const auto marked = [&](std::string_view currency = {}) {
        EXPECT_TRUE(zaznacz_dokumenty(side, currency));
        return str(sum_of(side.tab_dok));
    };
    // Down skips Fa 1, the first Insert marks Fa 2, and the second meets the euro document, which
    // is refused.
    console.press({key::down, key::ins, key::ins});
    sees("Niezgodnos`c` walut"_t).press({key::enter, key::enter});
    EXPECT_EQ(marked(), "500");
    // Esc drops the mark just set and keeps those of the call before.
    console.press({key::ins, key::esc});
    EXPECT_EQ(marked(), "500");
    console.press({key::ins, key::enter}); // the earlier mark is still there
    EXPECT_EQ(marked(), "1500");
    console.press({key::enter});
    EXPECT_EQ(marked("EUR"), "10");
}

TEST_F(Offsets, OfTwoContractorsPrintBothWithTheirOwnDocuments)
{
    add("Fo ", "3", 70, 9, "     2"); // Kowalski's payable has the same number
    ASSERT_TRUE(save_offset(of_all(70, "     2")));
    p_graf = false;
    const auto paper = [](std::string_view side) {
        EXPECT_TRUE(rozrach.by_number.seek(p_przds, p_zkld, side, "Km "));
        print_out({PrintTarget::Device::file, "wydruki/wydruk.txt"}, [](PrintJob& job) { druk_komp(rozrach, &job); });
        return printed();
    };
    const std::string first = paper("s");
    // The 70 fit into Fa 1, so Fa 2 is printed with 0.00. The date 09.05.2024 tells Nowak's Fo 3
    // from Kowalski's.
    for (const std::string_view text : {"Kowalski", "Nowak", "|Fa2|10.05.2024|PLN|0.00|", "|Fo3|09.05.2024|PLN|70.00|"})
        EXPECT_THAT(squeezed(first), HasSubstr(text));
    EXPECT_EQ(paper("z"), first);

    // With one record of the pair erased the other can still be found, but no longer printed.
    Transaction change;
    ASSERT_TRUE(change.lock(rozrach));
    change.erase(rozrach);
    ASSERT_TRUE(change.commit() && find("K1", "Km "));
    is_told("Dokument kompensaty nie zostanie wydrukowany!");
    druk_komp(rozrach);
    find("1");
    is_told("nie jest dokumentem kompensaty!");
    druk_komp(rozrach);
}

}
