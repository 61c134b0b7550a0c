/*
 * Tests the lists that the trips depend on: vehicles, rates per kilometre and the dictionary of
 * routes. Keys are queued first and consumed by obsl_samoch(), Stawki() or Sl_jazdy(), whose
 * results and tables are then compared. Some tests skip the screen and call the functions beneath
 * it, such as cd_dod(), rename_vehicle() and bierz_staw(). All three fixtures are Fleet, so its
 * car and its rate of class 2 are there from the start.
 */
#include "tables/sl_jazdy.h"
#include "tests/vehicles/fleet.h"
#include "vehicles/rates.h"
#include "vehicles/trip_dictionary.h"
#include "vehicles/vehicle_register.h"

namespace {

using VehicleRegister = Fleet;
using Rates = Fleet;
using TripDictionary = Fleet;

TEST_F(VehicleRegister, AddsAVehicleWithAFreeNumberAndItsTwelveMonths)
{
    // Small letters must still match the number of the existing car.
    console.press({key::ins}).type("wa 12345").press({key::enter});
    is_told("jux` wprowadzono"_t).press({key::home, key::ctrl_y}).type("kr 777").press({key::enter});
    console.answer("Motocykl").press({key::esc, key::enter}); // back at the number
    console.answer("Motocykl").answer("Nie rozliczany").answer("Rozliczany w VAT").press({key::enter});
    EXPECT_EQ(obsl_samoch(), "KR 777   ");
    EXPECT_THAT(listed<table::Samochod>({"nr_rej", "pojemnosc", "prywatny", "rozl_vat"}), Contains("KR 777 3 T T"));
    // Twelve summaries for each of the two vehicles.
    EXPECT_EQ(table::SamochS{}.count(), 24u);

    is_told("jux` wprowadzono"_t);
    // cd_dod() refuses a known number by itself, without relying on the check made in the screen.
    EXPECT_FALSE(cd_dod({car, 1}));
    is_told("mniejszy od 1900 i wynosi 1899 !");
    EXPECT_FALSE(dod_sum_auto(1899, car));
}

TEST_F(VehicleRegister, PicksFromTheNamedVehicleOrTheFirstAndMayRefuseAnUnsettledOne)
{
    // The third value makes the vehicle private, which the call with true below refuses to hand
    // over.
    cd_dod({"ZS 1", 1, true});
    console.press({key::enter});
    EXPECT_EQ(obsl_samoch(false, "XX 9"), car);
    console.press({key::enter});
    is_told("Nie podlega on rozliczeniom").press({key::esc});
    EXPECT_EQ(obsl_samoch(true, "ZS 1"), std::nullopt);
}

TEST_F(VehicleRegister, RenamesAndRemovesInAllFourTables)
{
    // This number shares its first eight characters with the car's. Renaming or deleting the car
    // must compare all nine, or it would take this vehicle's records along.
    cd_dod({"WA 123456", 1});
    for (const auto* nr_rej : {car, "WA 123456"}) {
        add_trip({2023, 3, 1}, 10, 1, nr_rej);
        add_cost({2024, 3, 1}, 10, nr_rej);
    }
    console.press({key::f4}).answer("Zmiana nr").press({key::ctrl_y}).type("AB 1").press({key::enter});
    console.press({key::f4}).answer("Zmiana pojemno").answer("Motorower").press({key::esc});
    obsl_samoch();
    EXPECT_THAT(listed<table::Samochod>({"nr_rej", "pojemnosc"}), ElementsAre("AB 1 4", "WA 123456 1"));
    EXPECT_THAT(listed<table::Jazdy>({"nr_rej"}), ElementsAre("AB 1", "WA 123456"));
    EXPECT_THAT(listed<table::ZestSam>({"nr_rej"}), ElementsAre("AB 1", "WA 123456"));
    // Twelve summaries of 2024 and twelve of 2023, the year of the trip; a rename has to reach
    // other years too.
    EXPECT_EQ(std::ranges::count(listed<table::SamochS>({"nr_rej"}), "AB 1"), 24);

    console.press({key::del}).answer("Tak").look([] {
        EXPECT_THAT(listed<table::Jazdy>({"nr_rej"}), ElementsAre("WA 123456"));
        EXPECT_THAT(listed<table::ZestSam>({"nr_rej"}), ElementsAre("WA 123456"));
        // The 24 that are left belong to the other vehicle.
        EXPECT_EQ(table::SamochS{}.count(), 24u);
    });
    console.press({key::del}).answer("Tak");
    sees("Brak pojado`w"_t).answer("Nie");
    EXPECT_EQ(obsl_samoch(), std::nullopt);
}

TEST_F(VehicleRegister, AddsAMissingSummaryThatADoubledOneHides)
{
    // The year still has twelve summaries, but June is there twice and July is missing. Counting
    // them would not reveal the gap, so storing a July trip has to look for the month itself.
    set<table::SamochS>(summary(7).number(), "miesiac", "6");
    add_trip({2024, 7, 1}, 10);
    EXPECT_EQ(summary(7).status(), vehicle_status::not_settled);
}

TEST_F(VehicleRegister, ChangesNoTableWhileTheLastOneIsBusy)
{
    add_trip({2024, 3, 1}, 10);
    add_cost({2024, 3, 1}, 10);
    // The costs come last in a rename. With their record locked, the changes already made to trips
    // and summaries have to be undone, so both are still found under the old number.
    auto other = station_locking<table::ZestSam>(1);
    table::Samochod vehicle;
    vehicle.go(1);
    console.answer("Nie");
    EXPECT_EQ(rename_vehicle(vehicle, "AB 1"), Renamed::refused);
    EXPECT_THAT(listed<table::Jazdy>({"nr_rej"}), ElementsAre("WA 12345"));
    EXPECT_TRUE(summary(3).at_record());
}

TEST_F(VehicleRegister, PrintsTheVehicles)
{
    print_to_file(console.press({key::f6, key::ctrl_w})).press({key::esc, key::esc});
    obsl_samoch();
    EXPECT_THAT(squeezed(printed()), HasSubstr("|WA12345|>900cm3|Tak|Nie|"));
}

TEST_F(Rates, ApplyFromTheirDayOnAndToTheirClassAlone)
{
    add_rate(2, {2024, 3, 10}, 2);
    // Class 1 has a rate since 2020, yet it must not serve class 2 in December 2023, where the
    // answer is a message and no value.
    add_rate(1, {2020, 1, 1}, 0.5);
    EXPECT_EQ(bierz_staw(2, {2024, 3, 9}), 1.15);
    EXPECT_EQ(bierz_staw(2, {2024, 3, 10}), 2);
    is_told("Brak stawki");
    EXPECT_EQ(bierz_staw(2, {2023, 12, 31}), std::nullopt);
}

TEST_F(Rates, AreKeptOneADayAndPrinted)
{
    // The fixture's rate is of class 2, so the list for class 1 starts empty.
    sees("Brak wprowadzonych stawek").answer("Tak").type("01012024");
    enters("Podaj stawk", "0").press({key::enter});
    is_told("wie`ksza od zera"_t);
    enters("Podaj stawk", "0.8358").press({key::enter, key::ins}).answer("Tak").type("01012024").press({key::ctrl_w});
    // A day that already has a rate in this class is refused; the same day in class 2 is no
    // obstacle.
    is_told("Istnieje jux` stawka"_t).press({key::home}).type("01012025").press({key::ctrl_w, key::f4});
    enters("Podaj stawk", "0.89").press({key::enter});
    // Printed before the deletion, so the rate of 2024 is on paper but no longer in the table.
    print_to_file(console.press({key::f6})).type("2024").press({key::del}).answer("Tak").press({key::esc});
    Stawki(1);
    EXPECT_THAT(printed(), HasSubstr("| 01.01.2024 |      0.8358 |"));
    EXPECT_THAT(listed<table::Stawka>({"pojemnosc", "data", "stawka"}), ElementsAre("2 20240101 1.1500", "1 20250101 0.8900"));
}

TEST_F(TripDictionary, GivesTheChosenEntryAndCanBeEmptied)
{
    // A detached record receives the chosen entry without any trip being stored.
    auto trip = detached(table::Jazdy{});
    sees("jest pusty").answer("Tak").type("120");
    enters("Trasa", "Radom");
    enters("Cel", "Targi").press({key::ctrl_w, key::ins});
    // Typing moves the cursor to the entry beginning with these letters, so Enter takes Radom and
    // not the Kielce just entered.
    enters("Trasa", "Kielce").press({key::ctrl_w}).type("Ra").press({key::enter});
    ASSERT_TRUE(Sl_jazdy(trip));
    EXPECT_EQ(trip.km(), 120);
    EXPECT_EQ(trim(trip.cel()), "Targi");

    print_to_file(console.press({key::f6, key::ctrl_w})).press({key::esc, key::f8}).answer("Tak");
    sees("jest pusty").answer("Nie");
    EXPECT_FALSE(Sl_jazdy(trip));
    // Kielce was entered second but is printed first, as the entries are sorted by route.
    EXPECT_THAT(squeezed(printed()), HasSubstr("|1|Kielce||"));
}

TEST_F(TripDictionary, LosesTheEntryUnderTheCursor)
{
    add<table::SlJazdy>({{"trasa", "Kielce"}});
    add<table::SlJazdy>({{"trasa", "Radom"}});
    auto trip = detached(table::Jazdy{});
    // The search moves the cursor off the first entry, which shows that Del removes the one under
    // it.
    console.type("Ra").press({key::del}).answer("Tak").press({key::esc});
    EXPECT_FALSE(Sl_jazdy(trip));
    EXPECT_THAT(listed<table::SlJazdy>({"trasa"}), ElementsAre("Kielce"));
}

}
