/*
 * Runs the list of cost centres, Koszty, from scripted keys and compares the tables and the screen
 * with what is expected. A test first writes its centres, turnovers and settings, then queues keys
 * and expected messages, and last calls work(), which appends the way out and runs the list.
 * Nothing in the script happens before Koszty reads it, so changes made inside look() play the
 * part of another station. The last test does the same with the period dialogue, fk_okres.
 */
#include "accounting/accounts/months.h"
#include "accounting/cost_centres/cost_centres.h"
#include "tables/fk_m.h"
#include "tables/fk_obr_m.h"
#include "tables/fk_poz_m.h"
#include "tests/accounting/chart_of_accounts.h"

namespace dorva {
namespace {

// Turnovers and document lines point to a centre by its number, odnosnik, and not by its symbol.
struct CostCentres : ChartOfAccounts {
    static void centre(int reference, std::string symbol, std::string year = "2024")
    {
        put<table::FkM>({{"odnosnik", str(reference, 6)}, {"grupa", symbol}, {"nazwa", "Dzial " + symbol}, {"rok", year}});
    }
    // Each record carries a credit of 1 and a currency credit of 2 but no currency debit, so the
    // currency in use shows in the sums.
    static void turnover(int centre, Date day, double debit)
    {
        put<table::FkObrM>(
            {{"odnosnik", str(centre, 6)}, {"data_ksg", day.key()}, {"obr_wn", str(debit)}, {"obr_ma", "1"}, {"wobr_ma", "2"}});
    }
    static Lines centres()
    {
        Lines found;
        table::FkM each;
        for (Range year = each.by_symbol.range(p_przds, books_keeper(), "2024"); year.next();)
            found.push_back(trim(each.grupa()) + ":" + trim(each.odnosnik()));
        return found;
    }
    // Call this last, since Esc has to come after all other keys. With p_query above 1 leaving
    // raises one more question, answered "Nie". A script with keys left over fails the test.
    void work()
    {
        console.press({key::esc});
        if (p_query() > 1)
            console.answer("Nie");
        Koszty();
        EXPECT_TRUE(console.finished());
    }
};

TEST_F(CostCentres, KeepTheirNumberAndASymbolOfTheirOwn)
{
    // B of 2023 neither blocks the symbol B in 2024 nor affects the numbering, which starts at 1.
    centre(7, "B", "2023");
    sees({"W roku 2024 brak miejsc"}).answer("Tak").type("B").press({key::ctrl_w, key::ins}).type("B").press({key::enter});
    // Another station takes symbol A and number 2 while the form is open, so the symbol is refused
    // although it was free when typed. C then gets number 3.
    is_told("symbolu jux` istnieje"_t).type("A").press({key::enter}).look([] { centre(2, "A"); }).press({key::enter});
    is_told("symbolu jux` istnieje"_t).type("C").press({key::ctrl_w});
    // Saving C unchanged does not clash with itself. Renamed to 0 it keeps number 3.
    console.press({key::enter, key::ctrl_w, key::f4}).type("0").press({key::ctrl_w});
    work();
    EXPECT_EQ(centres(), (Lines{"0:3", "A:2", "B:1"}));
}

TEST_F(CostCentres, AreDeletedWithTheirTurnoversUnlessTheirYearUsesThem)
{
    begin_years_in_april();
    p_wsp = "1";
    p_query = 3;
    for (const auto& [reference, symbol] : {std::pair{1, "K1"}, {2, "K2"}, {3, "K3"}, {4, "M"}})
        centre(reference, symbol);
    // Centre 1 is used on the last day of the year, 31 March 2025, and another establishment's
    // line counts too. The use of centre 2 is one day before the year and does not hold it back.
    put<table::FkPozM>({{"zaklad", "2"}, {"odn_m", "     1"}, {"data_ksg", "20250331"}});
    put<table::FkPozM>({{"odn_m", "     2"}, {"data_ksg", "20240331"}});
    for (const Date day : {Date{2024, 3, 31}, Date{2024, 4, 1}, Date{2025, 3, 31}, Date{2025, 4, 1}})
        turnover(2, day, 1);
    // K1 is refused on its own, and the deletion by "K" then skips it: K2 and K3 make the 2. M is
    // outside the selection.
    console.press({key::del}).answer("Tak");
    is_told("na dokumentach").press({key::f8}).answer("Tak").type("K").press({key::enter});
    is_told("Usunie`to 2 miejsc"_t);
    work();
    EXPECT_EQ(centres(), (Lines{"K1:1", "M:4"}));
    // The turnovers of 1 April 2024 and 31 March 2025 go with K2; those one day outside the year
    // stay.
    EXPECT_EQ(table::FkObrM{}.count(), 2u);
}

TEST_F(CostCentres, DoNotChangeInAClosedYear)
{
    close_year();
    // With no centres yet, the closed year is reported and Koszty returns without offering to add
    // one.
    is_told("Rok obrachunkowy 2024");
    Koszty();
    centre(1, "A");
    for (const int pressed : {key::enter, key::f4, key::ins, key::del}) {
        console.press({pressed});
        is_told("Rok obrachunkowy 2024");
    }
    // This key asks its question first and is refused only after the answer; the four above are
    // refused at once.
    console.press({key::f8}).answer("Tak");
    is_told("Rok obrachunkowy 2024");
    work();
}

TEST_F(CostCentres, AreCheckedAndPickedInTheYearAskedFor)
{
    centre(1, "A", "2023");
    centre(2, "C", "2023");
    centre(3, "C");
    // Symbol C exists in both years, and number 2 instead of 3 shows that the year asked for
    // decides.
    EXPECT_EQ(Koszty("2023", fit("C", 10))->reference, "     2");
    // B is missing, so the list opens at the next symbol, C. Del does nothing to it while picking,
    // and Enter returns it.
    console.press({key::del, key::enter});
    EXPECT_EQ(trim(Koszty("2023", fit("B", 10))->name), "Dzial C");
    console.press({key::ctrl_w});
    // With true the existing symbol is not accepted straight away, and leaving by Ctrl+W picks
    // nothing.
    EXPECT_FALSE(Koszty("2023", "A", true));
}

TEST_F(CostCentres, HaveASelectionInEachColumn)
{
    centre(1, "K1");
    centre(2, "M");
    // The flag is copied because the inner check runs after this call has returned.
    const auto shows_other = [&](bool shown) { console.look([&, shown] { EXPECT_EQ(console.shows("Dzial M"), shown); }); };
    console.press({key::f3}).type("K").press({key::enter, key::right});
    shows_other(true);
    console.press({key::left});
    shows_other(false);
    work();
}

TEST_F(CostCentres, ShowTheirTurnoversRoundAPeriod)
{
    begin_years_in_april();
    fk_waluta_ = true;
    fk_symb_wa = "EUR";
    centre(1, "A");
    // The 900 lies one day before the year and must appear nowhere. Before the period there is 10
    // + 1 = 11, within it 20 + 30 = 50 and 2. The summary covers all four records of the year,
    // with 100 + 4 = 104, or 4 times 2 = 8 in EUR.
    for (const auto& [day, debit] :
         {std::pair{Date{2024, 3, 31}, 900}, {{2024, 5, 14}, 10}, {{2024, 5, 15}, 20}, {{2024, 5, 31}, 30}, {{2025, 3, 31}, 40}})
        turnover(1, day, debit);
    console.press({key::f2}).answer("PLN").press({key::ctrl_w});
    sees_row("Obroty poprzednie", "10.00 1.00 11.00");
    sees_row("Obroty za okres", "50.00 2.00 52.00");
    sees_row("Podsumowanie", "100.00 4.00 104.00").press({key::enter, key::f2}).answer("EUR").press({key::ctrl_w});
    sees_row("Podsumowanie", "0.00 8.00 8.00").press({key::enter});
    work();
}

using AccountingPeriods = ChartOfAccounts;

TEST_F(AccountingPeriods, LieWithinTheirYear)
{
    begin_years_in_april();
    // Year 2023 runs from April 2023 to March 2024, so May 2024 is outside and is moved to 2023.
    // April then ends before that start and is refused, while February falls in 2024 and gives its
    // last day, the 29th.
    Date from{2024, 5, 31}, to{2024, 3, 10};
    console.press({key::enter});
    is_told("wpisac` rok 2023"_t);
    sees({"31.05.2023"}).press({key::enter, key::f2}).answer("kwiecie").press({key::enter});
    is_told("jest wie`ksza"_t).press({key::f2}).answer("luty").press({key::enter});
    EXPECT_TRUE(fk_okres("2023", from, to));
    EXPECT_EQ(mk_dod_tyt(from, to), "Od: 31.05.2023  do: 29.02.2024");
}

}
}
