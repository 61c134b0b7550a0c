/*
 * Runs the printed lists, balance confirmations and balances through scripted dialogs and compares
 * the text they write to a file. Keys are queued before the report starts and are used in the
 * order queued, so a test first scripts its own choices and then calls a helper, which adds the
 * closing keys, runs the report and returns its output. Expected texts have no blanks because the
 * output is squeezed. The same history of one invoice serves several reports, so that their
 * figures can be compared.
 */
#include "settlements/reports/balance.h"
#include "settlements/reports/list_columns.h"
#include "settlements/reports/lists.h"
#include "tables/naglowek.h"
#include "tests/settlements/reports/accounts.h"

namespace {

struct Printouts : Accounts {
    // In the dialog of a list: prints one more column, found by the beginning of its heading.
    ScriptedConsole& add_column(std::string_view heading) { return console.type(heading).press({key::ins}); }

    std::string balance(BalanceOf whom)
    {
        // Accepts the dialog after whatever the test has already queued for it, such as another
        // day.
        console.press({key::ctrl_w});
        to_file();
        Bilans(whom);
        return printout();
    }
    std::string letters()
    {
        console.press({key::ctrl_w});
        // Unlike Bilans, g_rozrach gets one more Esc after the output has been chosen.
        to_file().press({key::esc});
        g_rozrach(SettlementList::balance_confirmations, "s");
        return printout();
    }
    std::string list(PaymentList which, std::string_view side = "s", std::string_view kind = {})
    {
        console.press({key::ctrl_w});
        to_file().press({key::esc});
        g_platnosc(which, side, kind);
        return printout();
    }
    std::string list(SettlementList which, Date day = {2024, 12, 31})
    {
        // The first ctrl-w ends the choices queued by the test; the day is entered in the step
        // after it, which needs a ctrl-w of its own.
        console.press({key::ctrl_w});
        enter("Stan na", day).press({key::ctrl_w});
        to_file().press({key::esc});
        g_rozrach(which, "s");
        return printout();
    }
};

TEST_F(Printouts, ConfirmationShowsATaxNumberOfTheEuropeanUnion)
{
    add_history();
    table::Kontrahe debtor;
    // The letters of the country have to reach the printout along with the digits.
    ASSERT_TRUE(debtor.by_number.seek(p_przds, "     1") && change_record(debtor, [&] { debtor.nip = "DE123456789"; }));
    console.press({key::ctrl_w});
    enter("Stan na", {2024, 3, 31});
    EXPECT_THAT(letters(), HasSubstr("Nip:DE123456789"));
}

TEST_F(Printouts, ListConfirmationAndBalanceAgreeOnEveryDay)
{
    add_history();
    // The last day of each step of the history: after the invoice, after the payment of 400, and
    // after the correction of -100.
    const std::pair<Date, std::string> states[]{{{2024, 1, 31}, "1000.00"}, {{2024, 2, 28}, "600.00"}, {{2024, 3, 31}, "500.00"}};
    for (const auto& [day, owed] : states) {
        console.press({key::ctrl_w});
        add_column("Pozostal`o do zapl`aty do dnia"_t);
        const std::string listed = list(SettlementList::documents_by_contractor, day);
        // The value 1000 - 100 = 900 and the 500 open now are the same in the three runs; only the
        // added column follows the day, so for January it shows 1000.
        EXPECT_THAT(listed, HasSubstr("|RazemPLN|||||900.00|500.00|" + owed + "|"));
        EXPECT_THAT(listed, HasSubstr("Kontrahenciwszyscy,nalex`nos`ciod01.01.2024do31.12.2024"_t));
        EXPECT_THAT(listed, Not(HasSubstr("Nowak")));

        console.press({key::ctrl_w});
        enter("Stan na", day);
        EXPECT_THAT(letters(), HasSubstr("|Suma:||||PLN|900.00|" + owed + "|500.00||"));

        enter("Stan na", day);
        // The receivable, nothing payable, and their difference, which must equal the amount owed
        // in the list and the letter.
        EXPECT_THAT(balance(BalanceOf::all_together), HasSubstr("|" + owed + "|0.00|" + owed + "|PLN|"));
    }
}

TEST_F(Printouts, DocumentsHaveTheirPaymentsBelowThemAndATotalForEachCurrency)
{
    add(for_nowak(in_euro("0", 70)), {2024, 1, 2});
    add_history();
    pay_on({2024, 4, 1}, 50, "1");
    console.press({key::f2}).answer("Nazwy kontrahenta");
    add_column("Kwota zapl`acona (b"_t);
    add_column("Data zapl"_t);
    // The amounts are the value, what is open, and the difference. The invoice has 1000 - 400 - 50
    // - 100 = 450 open and so 550 covered; its correction is already taken in and has 0 open. A
    // second payment gets a line of its own with nothing but its date.
    EXPECT_THAT(list(SettlementList::documents), HasSubstr("|Kowalski|Fa|1|10.01.2024|1000.00|450.00|550.00|10.02.2024|\n"
                                                           "||||||||01.04.2024|\n"
                                                           "|Kowalski|Kf|1|10.03.2024|-100.00|0.00|-100.00||\n"
                                                           "|Nowak|Fe|0|02.01.2024|70.00|70.00|0.00||\n"));
    // Columns added for the previous run are not kept, so the totals end after the open amount.
    // They agree with the lines: 1000 - 100 = 900 and 450 + 0 = 450.
    const std::string totals = list(SettlementList::documents);
    EXPECT_THAT(totals, HasSubstr("|RazemEUR||||70.00|70.00|\n|RazemPLN||||900.00|450.00|\n"));
}

TEST_F(Printouts, PaymentsPrepaymentsAndTheirSums)
{
    add_history();
    add(in_euro("2", 70), {2024, 1, 2});
    pay_on({2024, 12, 31}, 30, "2", "Fe ");
    // One day after the period, so the sums below must show 400 and not 405.
    pay_on({2025, 1, 1}, 5, "1");
    add(for_nowak(entry("Fo ", "3", 80)), {2024, 1, 2});
    pay_on({2024, 1, 3}, 80, "3", "Fo ");
    prepay(25, {2024, 4, 4});

    add_column("Wartos`c` dok"_t);
    EXPECT_THAT(list(PaymentList::payments, "z"), HasSubstr("|Nowak|Fo|3|03.01.2024|PLN|80.00|80.00|"));
    EXPECT_THAT(list(PaymentList::prepayments), HasSubstr("|25.00|Kowalski|Kowalski|04.04.2024|||"));

    console.go_to("Uporz").press({key::right, key::ctrl_w});
    // The contractor's name stands only on the first of his lines.
    EXPECT_THAT(list(PaymentList::payments_by_contractor),
                HasSubstr("|Kowalski|Fa|1|10.02.2024|400.00|\n||Fe|2|31.12.2024|30.00|\n"));
    console.press({key::ctrl_w});
    const std::string prepaid = list(PaymentList::prepayments_by_contractor, "s", contractor_kind::one_off);
    EXPECT_THAT(prepaid, HasSubstr("Kontrahencijednokrot.,nalex`nos`ci-przedpl`atyod"_t));
    EXPECT_THAT(prepaid, HasSubstr("|Kowalski|04.04.2024|25.00|PLN|"));

    console.press({key::ctrl_w});
    const std::string sums = list(PaymentList::sums_by_contractor);
    // One line for each contractor and currency. The prepayment of 25 and Nowak's 80 for a
    // purchase both stand in the second amount column.
    EXPECT_THAT(sums, HasSubstr("|Kowalski|PLN|400.00|25.00|\n||EUR|30.00|0.00|\n|Nowak|PLN|0.00|80.00|\n"));
    EXPECT_THAT(sums, Not(HasSubstr("Razem")));
}

TEST_F(Printouts, SumsOfTheLargestPrepaymentsGetRoom)
{
    // Two such amounts add up to 1,999,999,999,999.98, one digit longer than either, so a column
    // sized for single amounts would be too narrow.
    for (const int day : {4, 5})
        prepay(999'999'999'999.99, {2024, 4, day});
    console.press({key::ctrl_w});
    EXPECT_THAT(list(PaymentList::sums_by_contractor), HasSubstr("|Kowalski|PLN|0.00|1999999999999.98|"));
    console.press({key::ctrl_w});
    EXPECT_THAT(list(PaymentList::prepayments), HasSubstr("|1999999999999.98|"));
}

TEST_F(Printouts, APaymentNamesItsCashDocumentAndTheRemarkOfTheSale)
{
    auto invoice = entry("Fa ", "1", 1000);
    invoice.vat_odn = "     7";
    add(invoice, {2024, 1, 10});
    pay_on({2024, 2, 10}, 400, "1");
    Transaction change;
    table::KasaObr cash;
    // Two cash documents name the same invoice and differ in amount, so the payment of 400 must
    // pick KP400 by its amount and not simply the first one found.
    for (const int amount : {100, 400}) {
        ASSERT_TRUE(change.append(cash));
        cash.take(rozrach);
        cash.dok_zewn = rozrach.dokument;
        cash.nr_zewn = rozrach.nr_dowodu;
        cash.data_zewn = rozrach.data_dok;
        cash.nr_dowodu = "KP" + str(amount);
        cash.kwota = zl(amount);
    }
    table::Naglowek header;
    ASSERT_TRUE(change.append(header));
    header.take(rozrach);
    // The remark is reached through the VAT reference that the invoice and the header share.
    header.odnosnik = invoice.vat_odn;
    header.uwagi = "towar";
    ASSERT_TRUE(change.commit());

    console.press({key::ctrl_w});
    add_column("Numer dokumentu kas");
    EXPECT_THAT(list(PaymentList::payments_by_contractor), HasSubstr("|400.00|KP400|"));
    EXPECT_EQ(trim(daj_z_nagl("     7")), "towar");
    // An unknown reference gives 40 blanks instead of an empty text, so the result keeps its width
    // in a printed line.
    EXPECT_EQ(daj_z_nagl("     8"), std::string(40, ' '));
}

TEST_F(Printouts, EachLetterHasItsOwnPageAndSums)
{
    // The built-in contractor has to exist without a name for the last check, which expects no
    // letter for him.
    if (!kontrahe.by_number.seek(p_przds, no_contractor))
        add_contractor(no_contractor, "");
    add(in_euro("2", 70), {2024, 1, 2});
    add_history();
    add(for_nowak(entry("Fa ", "3", 20)), {2024, 6, 1});
    pay_on({2024, 6, 2}, 20, "3");

    console.press({key::ctrl_w}).go_to("Na uzgodnieniu").press({key::right}).go_to("Drukowac` zerowe"_t).type("N");
    const Lines pages = split(letters(), "<page>");
    ASSERT_EQ(pages.size(), 2u);
    EXPECT_THAT(pages[0], HasSubstr("|Nazwa:Kowalski|"));
    EXPECT_THAT(pages[0], HasSubstr("wzywamyWas"));
    EXPECT_THAT(pages[0], HasSubstr("|1|Fe|2|02.01.2024|EUR|70.00|70.00|70.00|02.01.2024|"));
    EXPECT_THAT(pages[0], HasSubstr("|Suma:||||PLN|900.00|500.00|500.00||\n|Suma:||||EUR|70.00|70.00|70.00||\n"));
    EXPECT_THAT(pages[1], HasSubstr("|1|Fa|3|"));
    for (const std::string& page : pages)
        EXPECT_EQ(split(page, "podpisy").size(), 2u) << page;

    console.press({key::ctrl_w}).go_to("Wydrukowac` tylko"_t).type("T").go_to("Brac` pod"_t).press({key::right});
    console.go_to("Drukowac` wartos`c`"_t).type("N").go_to("Szerokos`c kolumny"_t).type("0");
    const std::string unpaid = letters();
    EXPECT_THAT(unpaid, HasSubstr("|Suma:|||PLN|1000.00|500.00||"));
    // Cutting the text at Nowak's name makes sure that the zero total is his and not taken from
    // Kowalski's letter.
    EXPECT_THAT(unpaid.substr(unpaid.find("Nowak")), HasSubstr("|Suma:|||PLN|0.00|0.00||"));
    EXPECT_THAT(unpaid, Not(HasSubstr("EUR")));
    EXPECT_EQ(split(unpaid, "<page>").size(), 2u); // none for the built-in contractor, who has no name
}

TEST_F(Printouts, TheBalanceAddsPrepaymentsOnBothBases)
{
    add_history();
    add(for_nowak(in_euro("2", 70)), {2024, 1, 2});
    prepay(25, {2024, 4, 4});

    console.type("Kow").press({key::enter}).type("Now").press({key::enter});
    const std::string range = balance(BalanceOf::range_of_contractors);
    // Only the part before Nowak is searched: 500 receivable less the prepayment of 25 leaves 475.
    EXPECT_THAT(range.substr(0, range.find("Nowak")), HasSubstr("|500.00|25.00|475.00|PLN|\n\\"));
    // Nowak has only a euro invoice, yet a line of zeros in PLN comes before it.
    EXPECT_THAT(range.substr(range.find("Nowak")), HasSubstr("|0.00|0.00|0.00|PLN|\n|70.00|0.00|70.00|EUR|"));

    console.type("Kow").press({key::enter});
    enter("Stan na", {2024, 1, 31}).go_to("Bilans wg").press({key::right});
    const std::string paid = balance(BalanceOf::one_contractor);
    EXPECT_THAT(paid, HasSubstr("Bilanswg:zapl`atiprzedpl`atod:01.01.2024do:15.05.2024\n"_t));
    // On the basis of payments the period runs to 15.05.2024 although 31 January was entered, so
    // the 400 of February and the prepayment of April both count: 400 - 25 = 375.
    EXPECT_THAT(paid, HasSubstr("|400.00|25.00|375.00|PLN|"));
}

TEST_F(Printouts, AnInterruptedBalancePrintsNoFigures)
{
    add_history();
    console.press({key::ctrl_w}).answer("Plik tekstowy").press({key::ctrl_w}).interrupt().press({key::enter});
    Bilans(BalanceOf::all_together);
    // The whole output is compared, not a part of it, so a single figure printed before the
    // interruption would fail the test.
    EXPECT_EQ(printout(), "****Wydrukprzerwanyprzezoperatora!****\n");
}

TEST_F(Printouts, ImpossiblePeriodsAreRefused)
{
    const auto refused = [&](std::string_view why) {
        // Tries to accept the dialog, checks the refusal while it is on the screen, then closes
        // the message and leaves the dialog, so that the report returns without printing.
        console.press({key::ctrl_w}).look([this, why] { EXPECT_TRUE(console.shows(why)) << why; }).press({key::enter, key::esc});
    };
    // The period starts on 01.01.2024, so this end lies one day before it.
    enter("Data do", {2023, 12, 31});
    refused("Data pocza`tkowa jest wie`ksza"_t);
    g_platnosc(PaymentList::sums_by_contractor, "s");

    enter("Stan na", {2023, 12, 31});
    refused("Stan na dzien` musi byc` wiekszy"_t);
    Bilans(BalanceOf::all_together);

    console.press({key::ctrl_w});
    enter("Data wpl`ywu do"_t, {2023, 12, 31});
    refused("Data wpl`ywu pocza`tkowa jest wie`ksza"_t);
    console.press({key::esc});
    g_rozrach(SettlementList::balance_confirmations, "z");

    // Starts the range at Nowak and moves up for its end, which puts the last contractor before
    // the first.
    console.type("Now").press({key::enter, key::up, key::enter, key::enter});
    Bilans(BalanceOf::range_of_contractors);
    EXPECT_THAT(console.messages().back(), HasSubstr("Zakres kon`cowy"_t));
}

}
