/*
 * Carries out the changes to a vehicle that reach beyond its own record. Renaming and deleting run
 * through change_records, which visits summaries, trips, costs and finally the vehicle, applying
 * an action that the caller supplies; the caller then commits. Adding works in two stages: the
 * vehicle is committed first, and its monthly summaries follow as a separate step.
 */
#include "vehicles/vehicles.h"

#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "records/monthly_records.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/period.h"
#include "tables/jazdy.h"
#include "tables/samoch_s.h"
#include "tables/samochod.h"
#include "tables/zest_sam.h"

namespace dorva {

namespace {

using RecordChange = std::function<void(TextField& nr_rej)>;

// Locks and changes every record that carries the vehicle's number, its own the last.
bool change_records(Transaction& change, table::Samochod& vehicle, const RecordChange& action)
{
    const auto change_all = [&](Order& order, TextField& nr_rej) {
        if (!change.lock_all(order.table()))
            return false;
        // The range is selected by the number still held in the vehicle. This is why the vehicle's
        // own record comes last: changed earlier, its new number would no longer find the records
        // under the old one.
        for (Range own = order.range(p_przds, p_zkld, vehicle.nr_rej); own.next(); action(nr_rej))
            if (!change.lock(order.table()))
                return false;
        return true;
    };
    table::SamochS months;
    table::Jazdy trips;
    table::ZestSam costs;
    if (!change.lock(vehicle) || !change_all(months.by_vehicle_and_month, months.nr_rej) ||
        !change_all(trips.by_vehicle_and_date, trips.nr_rej) || !change_all(costs.by_vehicle_and_date, costs.nr_rej))
        return false;
    // Reached after all three other tables have been done; a refused lock returns before this, and
    // the caller then skips its commit.
    action(vehicle.nr_rej);
    return true;
}

}

std::string decyduj(int pojemnosc)
{
    constexpr Text names[]{" <= 900 cm3 "_t, " >  900 cm3 "_t, " motocykl   "_t, " motorower  "_t};
    // Classes start at 1 and the array at 0, so class 3 reads names[2]. A number outside 1 to 4
    // gives an error text of the same width.
    return pojemnosc >= 1 && pojemnosc <= 4 ? names[pojemnosc - 1] : "  Bl`e`dna !  "_t;
}

bool sam_ist(std::string_view nr_rej)
{
    // A temporary cursor does the search, so the position of the caller's cursor is not disturbed.
    return table::Samochod{}.by_registration_number.seek(p_przds, p_zkld, nr_rej);
}

bool cd_dod(const NewVehicle& vehicle)
{
    bool is_taken = false;
    // The transaction belongs to this lambda, so it has ended before a message waits for the user
    // or the summaries are added.
    const auto add = [&] {
        table::Samochod added;
        Transaction change;
        // is_taken is set just when the append succeeded and the number was found. This tells a
        // taken number, which gets a message below, from a refused append.
        if (!change.append(added) || (is_taken = sam_ist(vehicle.nr_rej)))
            return false;
        added.przeds = p_przds();
        added.zaklad = p_zkld();
        added.nr_rej = vehicle.nr_rej;
        added.pojemnosc = vehicle.pojemnosc;
        added.prywatny = vehicle.prywatny;
        added.rozl_vat = vehicle.rozl_vat;
        return change.commit();
    };
    if (!add())
        return is_taken && refuse({"Pojazd o podanym nr rejestracyjnym " + vehicle.nr_rej + " jux` wprowadzono !"_t});
    dod_sum_auto(working_day().year(), vehicle.nr_rej); // after a refusal they are added when first needed
    return true;
}

bool dod_sum_auto(int year, std::string_view nr_rej)
{
    if (year < 1900)
        return refuse({"Bl`a`d wywol`ania funkcji \"DOD_SUM_AUTO ()\"."_t,
                       "Parametr \"YEAR\" jest mniejszy od 1900 i wynosi " + str(year) + " !"});
    return add_summaries(year, nr_rej);
}

bool add_summaries(int year, std::string_view nr_rej)
{
    table::SamochS summary;
    const auto seek = [&](int month) { return summary.by_vehicle_and_month.seek(p_przds, p_zkld, nr_rej, year, month); };
    // The first function looks for a month's summary and the second fills in the key of one that
    // has to be added, so both must use the same five values.
    return add_missing_months(summary, seek, [&](int month) {
        summary.przeds = p_przds();
        summary.zaklad = p_zkld();
        summary.nr_rej = nr_rej;
        summary.rok = year;
        summary.miesiac = month;
    });
}

Renamed rename_vehicle(table::Samochod& vehicle, std::string_view nr_rej)
{
    Transaction change;
    if (!change.lock_all(vehicle))
        return Renamed::refused;
    // The search follows the lock on the whole table, so another user cannot take the number
    // between this test and the commit.
    if (sam_ist(nr_rej))
        return Renamed::number_taken;
    const bool renamed = change_records(change, vehicle, [&](TextField& number) { number = nr_rej; }) && change.commit();
    return renamed ? Renamed::yes : Renamed::refused;
}

bool remove_vehicle(table::Samochod& vehicle)
{
    Transaction change;
    // The action receives the number field and erases the record of the table it belongs to, so
    // one function serves all four tables.
    return change_records(change, vehicle, [&](TextField& number) { change.erase(number.table()); }) && change.commit();
}

}
