/*
 * Follows vehicle costs from settling a month to posting them in the book or the journal. For each
 * vehicle the lower of mileage and costs since January counts, less what was already posted, and
 * the posted share is kept in the monthly summaries. Most tests queue a dialogue and start it with
 * run(); others call settle_vehicles() and post_vehicle_costs() directly to change something
 * between the two steps. The checks compare entries, monthly totals and shares, which have to
 * agree after a refusal or a lock as well.
 */
#include "accounting/posting/book.h"
#include "tables/vivuvu.h"
#include "tests/vehicles/fleet.h"
#include "vehicles/settlement_posting.h"
#include "vehicles/settlement_screen.h"
#include "vehicles/vehicle_register.h"

namespace {

// Starts with 100 km, worth 115.00, and costs of 200.00 in March, so the mileage is the lower sum
// and 115.00 the amount to post. January and February are settled already, which keeps questions
// about them out of the scripts.
struct Settlement : Fleet {
    Settlement()
    {
        p_query = 2;
        add_trip({2024, 3, 5}, 100);
        add_cost({2024, 3, 6}, 200);
        settle_vehicles({2024, 2});
    }

    ScriptedConsole& settles(std::string_view month)
    {
        console.answer(month);
        return sees("Czy sporza`dzic` zestawienie"_t).answer("Nie");
    }
    ScriptedConsole& agrees(const std::string& amount) { return sees("Kwota: " + amount).answer("Tak"); }
    ScriptedConsole& picks_description() { return console.type("Fak").press({key::enter}); }
    void types_journal_lines(std::string_view number)
    {
        console.answer("Pk");
        enters_number(number);
        for (const auto& [account, side] : {std::pair{"100", "Wn"}, {"700", "Ma"}}) {
            console.press({key::f2}).answer("Kwota z rozliczenia");
            enters("Podaj numer konta", account);
            enters("Strona", side).press({key::ctrl_w}).answer("Tak");
            // The description is asked for with the first line and stays for the second.
            if (side == std::string_view{"Wn"})
                picks_description().press({key::enter});
            is_told("przesl`ana do FK"_t);
        }
    }
    void run()
    {
        // This last Esc leaves the choice of months, so the rest of the script must be queued
        // before run().
        console.press({key::esc});
        ksieg_auto();
    }
    void post_march()
    {
        settles("marzec");
        agrees("115.00");
        picks_description();
        run();
    }
    void remove_the_trip()
    {
        table::Samochod vehicle;
        table::Jazdy trip;
        // With the trip gone the mileage is 0, and so is the lower sum, whatever the costs are.
        ASSERT_TRUE(vehicle.go(1) && trip.go(1) && remove_item(trip, {vehicle, {2024, 3}}));
    }
    static Lines book() { return listed<table::Vivuvu>({"lp", "data", "opis", "szczegol", "inne_u"}); }
};

TEST_F(Settlement, PostsTheLowerSumSinceJanuaryLessWhatWasPosted)
{
    post_march();
    add_trip({2024, 4, 5}, 100);
    print_to_file(console.answer("kwie").answer("Tak").press({key::ctrl_w}));
    // By April the mileage is 230.00 and the costs are still 200.00. The lower sum is now 200.00,
    // and less the 115.00 of March it leaves 85.00.
    agrees("85.00").press({key::enter}); // the description chosen last
    run();
    EXPECT_THAT(book(), ElementsAre("1 20240331 1 za marzec 115.00", "2 20240430 1 za kwiecien` 85.00"_t));
    EXPECT_EQ(totals(4).auto_lp(), 2);
    EXPECT_EQ(totals(4).auto_ksieg(), zl(85));
    const std::string statement = squeezed(printed());
    EXPECT_THAT(statement, HasSubstr("|1|WA12345|200.00|230.00|200.00|115.00|85.00|"));
    EXPECT_THAT(statement, HasSubstr("|RAZEM:|200.00|115.00|85.00|"));
}

TEST_F(Settlement, PostsTheCostsOfAVehicleThatWasEnteredAgain)
{
    post_march();
    console.press({key::del}).answer("Tak");
    sees("Brak pojado`w"_t).answer("Nie");
    obsl_samoch();

    cd_dod({car, 2});
    add_trip({2024, 3, 5}, 100);
    add_cost({2024, 3, 6}, 200);
    // Deleting the vehicle took its summaries along with the posted share, so the new one owes the
    // full 115.00 again.
    EXPECT_EQ(settle_vehicles({2024, 4})->amount(), zl(115));
}

TEST_F(Settlement, TakesEachVehicleByItselfAndLeavesPrivateOnesOut)
{
    cd_dod({"KR 1", 2});
    cd_dod({"KR 2", 2, true});
    for (const auto* nr_rej : {"KR 1", "KR 2"}) {
        // 123 x 0.8358 = 102.8034 is rounded to 102.80 per trip, so two trips make 205.60 and not
        // 205.61.
        add_trip({2024, 1, 5}, 123, 0.8358, nr_rej);
        add_trip({2024, 1, 6}, 123, 0.8358, nr_rej);
        add_cost({2024, 2, 6}, 30, nr_rej);
        add_cost({2024, 4, 1}, 999, nr_rej);
    }
    // Min(115, 200) and min(205.60, 30) are added. Pooling both vehicles would give min(320.60,
    // 230) = 230 instead. The 999 of April is too late for March, and KR 2 is private.
    EXPECT_EQ(settle_vehicles({2024, 3})->amount(), zl(115 + 30));
    EXPECT_EQ(summary(1, "KR 2").ewidencja(), zl(205.60));
    // Sums and shares start from nothing in a new year.
    EXPECT_EQ(settle_vehicles({2025, 1})->amount(), zero_zl);

    table::SamochS april = summary(4, "KR 1");
    // Asking for a sum leaves the month unsettled. With store the result is zero, and the costs
    // are read from the record.
    EXPECT_EQ(rozlicz_auto(april, VehicleSum::costs), zl(999));
    EXPECT_EQ(april.status(), vehicle_status::not_settled);
    EXPECT_EQ(rozlicz_auto(april, VehicleSum::store), zero_zl);
    EXPECT_EQ(april.koszty(), zl(999));
}

TEST_F(Settlement, GivesBackInALaterMonthWhatAnEarlierOneHasLost)
{
    post_march();
    remove_the_trip();
    console.answer("kwie");
    // Removing the trip has unsettled March, so April first warns about it and can show which
    // vehicles are concerned.
    sees("Marzec nie jest rozliczony !").answer("Poka");
    is_told("WA 12345").answer("Tak").answer("Nie");
    // The lower sum is 0 and 115.00 was posted, so April takes the difference back and March's
    // entry stays as it was.
    agrees("-115.00").press({key::enter});
    run();
    EXPECT_EQ(totals(3).koszt() + totals(4).koszt(), zero_zl);
    EXPECT_EQ(summary(4).ksiegowane(), zl(-115));
}

TEST_F(Settlement, ReplacesTheEntryOfAMonthThatHasGotALateCost)
{
    post_march();
    settles("marzec");
    agrees("115.00");
    sees("pod pozycja` ksie`gi 1 !"_t).press({key::enter}); // nothing has changed
    run();
    EXPECT_EQ(totals(3).auto_lp(), 1);

    add_trip({2024, 3, 31}, 50);
    settles("marzec");
    // 150 km x 1.15 = 172.50, still below the costs. The whole amount replaces the old entry,
    // which is why the new one has position 2.
    agrees("172.50");
    console.answer("Tak").press({key::enter});
    run();
    EXPECT_THAT(book(), ElementsAre("2 20240331 1 za marzec 172.50"));
    EXPECT_EQ(totals(3).koszt(), zl(172.50));
    EXPECT_EQ(settle_vehicles({2024, 4})->amount(), zero_zl);
}

TEST_F(Settlement, KeepsThePostedCostsOfAVehicleThatWasDeletedSince)
{
    cd_dod({"KR 1", 2});
    add_trip({2024, 3, 5}, 100, 1.15, "KR 1");
    add_cost({2024, 3, 6}, 60, "KR 1");
    // 115.00 for the car and 60.00 for KR 1, whose costs are below its mileage.
    agrees("175.00");
    picks_description();
    post_vehicle_costs(*settle_vehicles({2024, 3}));

    table::Samochod sold;
    ASSERT_TRUE(sold.by_registration_number.seek(p_przds, p_zkld, "KR 1") && remove_vehicle(sold));
    add_trip({2024, 3, 31}, 50);
    agrees("172.50").answer("Tak").press({key::enter});
    post_vehicle_costs(*settle_vehicles({2024, 3}));
    // The new settlement knows just the car, but the 60.00 posted for the deleted vehicle must
    // survive the replacement.
    EXPECT_EQ(totals(3).koszt(), zl(172.50 + 60));
    EXPECT_EQ(totals(3).auto_ksieg(), totals(3).koszt());
}

TEST_F(Settlement, WarnsWhenALaterMonthHasPostedTheAmount)
{
    // April is posted while March is still unsettled, so its 115.00 already includes March.
    console.answer("kwie").answer("Tak").answer("Nie");
    agrees("115.00");
    picks_description();
    settles("marzec");
    // March finds nothing left to post and names the month that has it, instead of making a second
    // entry.
    sees("miesia`c: kwiecien` 2024"_t).press({key::enter});
    run();
    EXPECT_THAT(book(), ElementsAre("1 20240430 1 za kwiecien` 115.00"_t));
}

TEST_F(Settlement, OfNothingRemovesTheEntryAndLowersTheTotals)
{
    post_march();
    remove_the_trip();
    settles("marzec");
    // Agreeing removes the entry, and with it go the position, the totals and the vehicle's share.
    is_told("Koszty wynosza` 0"_t).answer("Tak");
    run();
    EXPECT_EQ(book(), Lines{});
    EXPECT_EQ(totals(3).koszt(), zero_zl);
    EXPECT_EQ(totals(3).inne_u(), zero_zl);
    EXPECT_EQ(totals(3).auto_lp(), 0);
    EXPECT_EQ(summary(3).ksiegowane(), zero_zl);
}

TEST_F(Settlement, OfNothingRemovesNoOtherEntryThatHasTakenThePosition)
{
    const struct {
        Date day;
        double amount;
    } others[]{{{2024, 3, 31}, 5000}, {{2024, 3, 10}, 115}};
    // The first entry has the settlement's day but another amount, the second its amount but
    // another day. Position plus one of the two is therefore not enough to recognise the
    // settlement's own entry.
    for (const auto& [day, amount] : others) {
        const auto settlement = settle_vehicles({2024, 3});
        agrees("115.00");
        picks_description();
        post_vehicle_costs(*settlement);
        table::Vivuvu entry;
        Transaction change;
        ASSERT_TRUE(entry.by_month.seek_last(p_przds) && remove_book_entry(change, entry) && change.commit());
        // Makes sure the foreign entry really got the freed position; without that the test would
        // prove nothing.
        ASSERT_EQ(ksieguj({.data = day, .kolumna = book_column::other_costs, .wartosc = zl(amount)}), totals(3).auto_lp());

        is_told("Koszty wynosza` 0"_t).answer("Tak");
        is_told("jux` usunie`te w ksie`dze"_t);
        // A settlement made by hand, with the car and no sums, stands for costs of 0.
        post_vehicle_costs({{2024, 3}, {{std::string{car}}}});
        EXPECT_EQ(summary(3).ksiegowane(), zero_zl);
    }
    EXPECT_THAT(book(), ElementsAre("1 20240331   5000.00", "2 20240310   115.00"));
}

TEST_F(Settlement, OfNothingKeepsTheSharesOfAnEntryThatStays)
{
    post_march();
    remove_the_trip();
    settles("marzec");
    // Refusing keeps the entry, so the share must stay recorded as well; April then has 115.00
    // less 115.00 to post.
    is_told("Koszty wynosza` 0"_t).answer("Nie");
    run();
    add_trip({2024, 4, 5}, 100);
    EXPECT_EQ(settle_vehicles({2024, 4})->amount(), zero_zl) << "the book has these 115.00";
}

TEST_F(Settlement, LeavesAClosedMonthOfTheBookAlone)
{
    post_march();
    close_month(3);
    settles("marzec");
    is_told("Marzec 2024 zostal` jux` zamknie`ty."_t).look([&] {
        // The trip can be removed only in an open month, so March is opened for a moment and
        // closed again.
        set<table::ZakladS>(totals(3).number(), "status", "1");
        remove_the_trip();
        close_month(3);
    });
    settles("marzec");
    is_told("Koszty wynosza` 0"_t).answer("Tak");
    is_told("jest zamknie`ty."_t);
    run();
    EXPECT_EQ(book().size(), 1u);
    // Entry and share stay together: clearing the share alone would post the same costs again.
    EXPECT_EQ(summary(3).ksiegowane(), zl(115));
}

TEST_F(Settlement, PostsNothingWhenASummaryIsBusy)
{
    // March's summary is locked before settling begins, so the dialogue ends without proposing an
    // amount.
    auto other = station_locking<table::SamochS>(3);
    console.answer("marzec").answer("Nie");
    is_told("Ksie`gowania nie dokonano !"_t);
    run();
    EXPECT_EQ(book(), Lines{});
}

TEST_F(Settlement, PostsNothingWhenItCannotRecordTheShares)
{
    // Settled before the lock is taken, so the failure comes as late as the recording of shares.
    // The entry and the totals have to be undone with it.
    const auto settlement = settle_vehicles({2024, 3});
    auto other = station_locking<table::SamochS>(3);
    agrees("115.00");
    picks_description().answer("Nie");
    is_told("Ksie`gowania nie dokonano !"_t);
    post_vehicle_costs(*settlement);
    EXPECT_EQ(book(), Lines{});
    EXPECT_EQ(totals(3).koszt(), zero_zl);

    qenconfig = std::string{program::accounting};
    agrees("115.00").answer("Nie");
    is_told("Przesyl` nie wykonany !"_t);
    post_vehicle_costs(*settlement);
    EXPECT_EQ(totals(3).auto_fk(), 0);
}

TEST_F(Settlement, WaitsForAnotherStationThatIsSettling)
{
    test::HoldingStation other{[&](const auto& hold) {
        // The other station stops in the middle of its own settlement, so its reservation is still
        // in force when this one asks.
        console.answer("marzec").look([&] { hold(); }).answer("Nie").answer("Nie");
        run();
        return true;
    }};
    console.answer("marzec");
    sees("zarezerwowana").answer("Nie");
    run();
    EXPECT_TRUE(other.release());
}

TEST_F(Settlement, GoesToTheJournalInCalendarMonths)
{
    qenconfig = std::string{program::accounting};
    // In a year that starts in February, January is the last month and belongs to 2025, as the
    // title below shows.
    p_dpoczrok = Date{2024, 2, 1};
    qen_data = Date{2024, 12, 15}; // January 2025
    settles("stycze");
    is_told("Koszty wynosza` 0"_t);
    sees("Rozliczanie pojazdo`w 2025"_t);
    run();

    qen_data = Date{2024, 4, 15};
    settles("marzec");
    agrees("115.00");
    types_journal_lines("1");
    console.press({key::esc}).answer("Nie").look([&] { remove_the_trip(); });
    settles("marzec");
    is_told("Koszty wynosza` 0"_t);
    is_told("zaksie`gowana kwota: 115.00"_t);
    run();
    EXPECT_THAT(documents(), ElementsAre("Pk 1/24: 100 w 115.00, 700 m 115.00"));
    EXPECT_THAT(listed<table::FkNagl>({"data_ksg"}), ElementsAre("20240331"));
    // A journal document is not removed by the program: it stays while the share is cleared.
    EXPECT_EQ(summary(3).ksiegowane(), zero_zl) << "the user removes the posting";
}

TEST_F(Settlement, AddsOnlyTheDifferenceToTheJournal)
{
    qenconfig = std::string{program::accounting};
    settles("marzec");
    agrees("115.00");
    types_journal_lines("1");
    console.press({key::esc}).answer("Nie").look([&] { add_trip({2024, 3, 31}, 50); });
    settles("marzec");
    // 172.50 is the whole sum for March. The journal already has 115.00, so the second document
    // carries 57.50, unlike the book, where the entry is replaced.
    agrees("172.50").answer("Tak");
    types_journal_lines("2");
    console.press({key::esc}).answer("Nie");
    run();
    EXPECT_THAT(documents(), ElementsAre("Pk 1/24: 100 w 115.00, 700 m 115.00", "Pk 2/24: 100 w 57.50, 700 m 57.50"));
    EXPECT_EQ(totals(3).auto_ksieg(), zl(172.50));
}

}
