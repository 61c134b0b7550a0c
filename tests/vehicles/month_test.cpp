/*
 * Drives the monthly screens of trips and costs through a scripted console. Each screen test
 * prepares records, queues keys, answers and expected messages, and then calls Eksploat(), with
 * false for trips and true for costs. Checks inside look() run in the middle of the script, while
 * those after the call see the final tables or the printout. Both fixtures are the same Fleet
 * under two names.
 */
#include "tables/dokument.h"
#include "tables/kontrahe.h"
#include "tests/vehicles/fleet.h"
#include "vehicles/lookups.h"
#include "vehicles/month_register.h"
#include "vehicles/settlement.h"

namespace {

using Trips = Fleet;
using Costs = Fleet;

TEST_F(Trips, NeedADayWithARateAndKeepThatRateUntilSavedAgain)
{
    // Moving the one rate to 10 April leaves the first days of the month without any, so the
    // proposed day is refused.
    set<table::Stawka>(1, "data", "20240410");
    opens("kwie");
    sees("jest puste").answer("Tak").press({key::enter});
    is_told("Brak stawki");
    enters("Dzie", "31").press({key::enter});
    is_told("Niepoprawny dzie");
    enters("Dzie", "10");
    enters("Liczba", "0").press({key::ctrl_w});
    is_told("Niepoprawna liczba");
    // 13 km at 1.15 make 14.95. The rate changes to 0.95 behind the saved trip, which keeps its
    // amount until F4 and Ctrl-W store it again: 13 x 0.95 = 12.35.
    enters("Liczba", "13").press({key::ctrl_w}).look([] { set<table::Stawka>(1, "stawka", "0.95"); });
    sees("14.95").press({key::f4, key::ctrl_w});
    sees("12.35").press({key::esc});
    Eksploat(false);
    EXPECT_THAT(listed<table::Jazdy>({"lp", "data", "km", "stawka"}), ElementsAre("1 20240410 13 0.9500"));
}

TEST_F(Trips, AreNumberedThroughTheYearAndRenumberedByDayAndEntry)
{
    for (const Date day : {Date{2023, 12, 5}, {2024, 1, 5}, {2024, 3, 20}, {2024, 3, 7}, {2024, 3, 7}, {2024, 4, 1}})
        add_trip(day, 1);
    // January holds number 1, so March starts at 2: the two trips of 7 March get 2 and 3 in the
    // order of entry, and that of 20 March gets 4 although it was entered first. December 2023
    // does not count.
    opens("marzec").press({key::f7, key::enter}).look([] {
        EXPECT_THAT(listed<table::Jazdy>({"lp"}), ElementsAre("1", "1", "4", "2", "3", "3"));
    });
    // Three trips from 99998 on would need 99998, 99999 and 100000, which is out of range.
    console.press({key::f7}).type("99998").press({key::enter});
    is_told("Przekroczenie zakresu").press({key::esc, key::esc});
    Eksploat(false);
}

TEST_F(Trips, AreSelectedByDayAndADeletionUnsettlesTheirMonth)
{
    add_trip({2024, 3, 7}, 1);
    add_trip({2024, 3, 15}, 2);
    // Settles March as well as April, so that the deletion has a settled month to undo.
    settle_vehicles({2024, 4});
    opens("marzec").press({key::f3}).type("15").press({key::enter}).look([&] { EXPECT_FALSE(console.shows("07.03.2024")); });
    console.press({key::del}).answer("Tak");
    // Once the selected day has lost its last trip, the list shows the other days again.
    sees("07.03.2024").press({key::esc});
    Eksploat(false);
    EXPECT_THAT(listed<table::Jazdy>({"km"}), ElementsAre("1"));
    EXPECT_EQ(summary(3).status(), vehicle_status::not_settled);
    EXPECT_EQ(summary(4).status(), vehicle_status::settled);
}

TEST_F(Trips, StayAsTheyAreWhileTheirMonthCannotBeMarked)
{
    add_trip({2024, 3, 7}, 1);
    // Record 3 is the car's summary for March, since its twelve months were added in order.
    // Deleting a trip has to mark that summary, so refusing to wait for the lock must keep the
    // trip too.
    auto other = station_locking<table::SamochS>(3);
    opens("marzec").press({key::del}).answer("Tak").answer("Nie").press({key::esc});
    Eksploat(false);
    EXPECT_EQ(table::Jazdy{}.count(), 1u);
}

TEST_F(Trips, OfAClosedMonthAreOnlyShown)
{
    add_trip({2024, 3, 7}, 1);
    close_month(3);
    close_month(4);
    // No answers are queued between these keys: in a closed month none of them may open a
    // question.
    opens("marzec").press({key::ins, key::del, key::f4, key::f7, key::esc});
    Eksploat(false);
    opens("kwie");
    // An empty closed month gives this message instead of the offer to enter a first trip.
    is_told("Miesiac jest zamknie`ty."_t);
    Eksploat(false);
}

TEST_F(Trips, ArePrintedEachRoundedByItselfWithWhatEarlierMonthsCarryOver)
{
    add_trip({2024, 1, 7}, 100);
    settle_vehicles({2024, 1});
    add_trip({2024, 2, 7}, 10);
    // 7 x 0.1235 = 0.8645 is rounded to 0.86 for each trip, so March makes 2.58 and not the 2.59
    // of a sum rounded once. Earlier months add 115.00 and 11.50, giving 126.50 and then 129.08,
    // though February was not settled.
    for (int i = 0; i < 3; ++i)
        add_trip({2024, 3, 7}, 7, 0.1235);
    set<table::Samochod>(1, "opis", "Kombi");
    opens("marzec").press({key::f6}).go_to("UWAGI").press({key::space}).go_to("opis pojazdu").press({key::space, key::esc});
    print_to_file(console).press({key::esc});
    Eksploat(false);
    const std::string log = printed();
    for (const Text line : {"31.03.2024"_t, "KombiNrrejestracyjnypojazdu:WA12345"_t, "pojazduzamarzec2024"_t,
                            "|3|07.03.2024|Radom||7|0.1235|0.86||"_t, "||||pilne|||||"_t, "miesia`ca|2.58||"_t,
                            "miesie`cy|126.50||"_t, "miesia`ca|129.08||"_t})
        EXPECT_THAT(squeezed(log), HasSubstr(line));
    // The row that holds nothing but the remark must be as wide as the others, 132 characters.
    for (const std::string& line : split(log, "\n"))
        EXPECT_TRUE(!line.starts_with('|') || line.size() == 67 + 35 + 30) << line;
}

TEST_F(Costs, NeedADescriptionAndProposeTheLastDocument)
{
    kk_typ_dow = 1;
    opens("marzec").answer("Tak").press({key::ctrl_w});
    // The symbol of a sale is not accepted for a cost, so the list of symbols opens.
    is_told("musi byc` wypel`niony"_t).press({key::enter}).type("Fa").press({key::enter}); // a sale
    sees("Wybierz symbol dok.").answer("Fo").type("7/24");
    enters("Opis", "Fak").press({key::enter, key::enter, key::ctrl_w, key::esc, key::ctrl_w}).type("200").press({key::enter});
    // Just the day and the amount are typed; document, number and description come from the cost
    // before. A negative amount is accepted.
    console.press({key::ins}).type("9").press({key::ctrl_w}).type("-5").press({key::enter, key::esc});
    Eksploat(true);
    EXPECT_THAT(listed<table::ZestSam>({"lp", "data", "dokument", "nr_dowodu", "opis", "kwota"}),
                ElementsAre("1 20240301 Fo 7/24 1 200.00", "2 20240309 Fo 7/24 1 -5.00"));
}

TEST_F(Costs, TakeSymbolContractorAndDescriptionFromTheirLists)
{
    kk_typ_dow = 1;
    add<table::Kontrahe>({{"kontrahent", "     1"}, {"skrot", "STALY"}, {"wybrany", "T"}});
    add<table::Kontrahe>({{"kontrahent", "     2"}, {"skrot", "RAZ"}, {"wybrany", "F"}});
    opens("marzec").answer("Tak").press({key::enter, key::f2}).answer("Fo");
    // F3 switches the list to contractors whose wybrany is F, so Enter takes number 2.
    console.go_to("Kontrahent:").press({key::f3, key::enter}); // the one-off ones
    console.go_to("Opis").press({key::f2, key::enter, key::ctrl_w}).type("200").press({key::enter, key::esc});
    Eksploat(true);
    EXPECT_THAT(listed<table::ZestSam>({"dokument", "kontrahent", "opis", "kwota"}), ElementsAre("Fo 2 1 200.00"));
}

TEST_F(Costs, FromTheVatRegisterAreChangedAfterAWarning)
{
    // A filled odnosnik marks the cost as coming from the VAT register; both deleting and changing
    // it then ask first.
    add_item<table::ZestSam>({2024, 3, 1}, {{"opis", "   1"}, {"dokument", "Fo"}, {"odnosnik", "    12"}}, car);
    opens("marzec").press({key::del});
    sees("Jej usunie`cie"_t).answer("Nie").press({key::enter});
    sees("z ewidencji VAT").answer("Tak").press({key::ctrl_w}).type("30").press({key::enter, key::esc});
    Eksploat(true);
    // The two spaces stand for an empty dokument: saving here has dropped the symbol but kept the
    // reference 12.
    EXPECT_THAT(listed<table::ZestSam>({"kwota", "dokument", "odnosnik"}), ElementsAre("30.00  12"));
}

TEST_F(Costs, ArePrintedWithTheirContractorsAsTheSettingsSay)
{
    add<table::Kontrahe>({{"kontrahent", "     1"},
                          {"skrot", "cpn"},
                          {"nazwa", "Stacja"},
                          {"miasto", "Radom"},
                          {"ulica", "Polna"},
                          {"nr_d", "3"},
                          {"nr_m", "4"}});
    add_cost({2024, 2, 1}, 50);
    add_item<table::ZestSam>(
        {2024, 3, 1}, {{"opis", "   1"}, {"kontrahent", "     1"}, {"dokument", "Fo"}, {"nr_dowodu", "7"}, {"kwota", "200"}},
        car);
    kk_dr_typ_ = 1;
    kk_adjust = 1;
    // Each style orders the short and the full name differently; the second also quotes the short
    // name in capitals, and the last leaves it out.
    for (const auto& [style, name] :
         {std::pair{1, "cpn, Stacja "}, {2, "\"CPN\", Stacja "}, {3, "Stacja cpn "}, {5, "Stacja  "}}) {
        kk_kontrah = style;
        print_to_file(opens("marzec").press({key::f6, key::ctrl_w})).press({key::esc});
        Eksploat(true);
        const std::string costs = printed();
        EXPECT_THAT(costs, HasSubstr(std::string{"|"} + name));
        // 250.00 is the 50 of February and the 200 of March.
        for (const Text line : {"|2|01.03.2024|Fo7|"_t, "|Radom,Polna3/4|"_t, "|Faktury|"_t, "miesia`ca|250.00|"_t})
            EXPECT_THAT(squeezed(costs), HasSubstr(line));
    }
}

TEST_F(Costs, ShareTheirListOfDocumentTypesWithTheBook)
{
    std::string symbol = "Fa ";
    // With the last argument true the symbol passes without a screen. With false the list opens,
    // and leaving it by Esc must not touch the caller's symbol.
    EXPECT_TRUE(m_dokument(symbol, true, true));
    sees("sprzedax`"_t).press({key::esc});
    EXPECT_FALSE(m_dokument(symbol, true, false));
    EXPECT_EQ(symbol, "Fa ");
}

}
