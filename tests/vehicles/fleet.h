// The ledger program in 2024 with one car, whose kilometre is worth 1.15.
#pragma once

#include "enterprise/monthly_totals.h"
#include "suite/program.h"
#include "suite/settings/ledger_settings.h"
#include "tables/samoch_s.h"
#include "tables/stawka.h"
#include "tables/zaklad_s.h"
#include "tests/accounting/posting/journal.h"
#include "tests/support/printed.h"
#include "tests/support/stations.h"
#include "vehicles/items.h"
#include "vehicles/vehicles.h"

// Builds one known state for the vehicle tests: a car of class 2, a rate of 1.15 from 1 January
// 2024 and settings loaded for the current owner. The add_ helpers write records straight to the
// tables, summary(), totals() and listed() read them back, and opens() and enters() queue keys.
// Queued keys take effect when a test later calls the screen, so a script is written before that
// call.
struct Fleet : Journal {
    // Nine characters with the trailing space, the padded form in which obsl_samoch() gives a
    // number back; listed() trims it.
    static constexpr auto car = "WA 12345 ";

    Fleet()
    {
        qenconfig = std::string{program::ledger};
        _brv_vivuvu = true;
        p_query = 1;
        kk.load(p_przds(), p_zkld());
        add_rate(2, {2024, 1, 1}, 1.15);
        EXPECT_TRUE(cd_dod({car, 2}));
    }
    ~Fleet() override { kk.release(); }

    static void add_rate(int pojemnosc, Date from, double amount)
    {
        add<table::Stawka>({{"pojemnosc", str(pojemnosc)}, {"data", from.key()}, {"stawka", str(amount)}});
    }
    template <class Row> static void add_item(Date day, const Fields& values, std::string_view nr_rej)
    {
        table::Samochod vehicle;
        Row item;
        ASSERT_TRUE(vehicle.by_registration_number.seek(p_przds, p_zkld, nr_rej));
        // A failed ASSERT leaves this helper but not the test that called it.
        ASSERT_TRUE(store_item(item, {vehicle, {day.year(), day.month()}}, false, day.day(), [&] {
            for (const auto& [name, value] : values)
                item.field(name)->from_text(value);
        }));
    }
    static void add_trip(Date day, int km, double rate = 1.15, std::string_view nr_rej = car)
    {
        add_item<table::Jazdy>(day, {{"km", str(km)}, {"stawka", str(rate)}, {"trasa", "Radom"}, {"uwagi", "pilne"}}, nr_rej);
    }
    static void add_cost(Date day, double amount, std::string_view nr_rej = car)
    {
        add_item<table::ZestSam>(day, {{"kwota", str(amount)}, {"opis", "   1"}}, nr_rej);
    }

    // The named fields of every record, in the order of entry.
    template <class Row> static Lines listed(const Lines& fields)
    {
        Lines all;
        Row record;
        for (Range records = record.all(); records.next();) {
            Lines values;
            for (const std::string& name : fields)
                values.push_back(trim(record.field(name)->as_text()));
            // An empty field still gets its separator, so it shows as two spaces in a row.
            all.push_back(join(values, " "));
        }
        return all;
    }
    static table::SamochS summary(int month, std::string_view nr_rej = car)
    {
        table::SamochS found;
        EXPECT_TRUE(found.by_vehicle_and_month.seek(p_przds, p_zkld, nr_rej, 2024, month));
        return found;
    }

    static table::ZakladS totals(int month)
    {
        table::ZakladS found;
        // The seek is made only after Dod_sum_zakl() has succeeded.
        EXPECT_TRUE(Dod_sum_zakl(2024, p_przds(), p_zkld()) && found.by_month.seek(p_przds, p_zkld, 2024, month));
        return found;
    }
    static void close_month(int month) { set<table::ZakladS>(totals(month).number(), "status", "2"); }

    template <class Row> static test::HoldingStation station_locking(RecordNumber number)
    {
        // hold() runs while the transaction is open, which keeps the record locked for the test.
        // The number is captured by value because the lambda outlives this call.
        return test::HoldingStation{[=](const auto& hold) {
            Row record;
            Transaction change;
            return change.lock(record, number) && hold();
        }};
    }

    ScriptedConsole& opens(std::string_view month) { return console.press({key::enter}).answer(month); }
    ScriptedConsole& enters(std::string_view label, std::string_view text)
    {
        // Ctrl-Y clears the old content, which would otherwise mix with the typed text.
        return console.go_to(label).press({key::ctrl_y}).type(text);
    }
};
