/*
 * Works out what vehicles may charge for a month and keeps the figures in their monthly summaries.
 * Trips and cost items are summed into each summary, and the summaries are then added up from
 * January into one share per vehicle. settle_vehicles does this in one change; later_posting and
 * Sumy_ksieg work on the settlement it returns. Sumy_ksieg writes the shares back into the
 * summaries, where the next month's settlement finds them as already posted.
 */
#include "vehicles/settlement.h"

#include "platform/table/transaction.h"
#include "suite/parameters.h"
#include "tables/samoch_s.h"
#include "tables/zaklad_s.h"
#include "vehicles/items.h"
#include "vehicles/vehicles.h"

namespace dorva {

namespace {

using table::SamochS;

template <class Item> Money sum_of_month(const SamochS& summary, Money (*value)(const Item&))
{
    Item item;
    Money sum;
    for (Range items = items_of_month(item, summary.nr_rej(), {summary.rok(), summary.miesiac()}); items.next();)
        sum += value(item);
    return sum;
}

Money mileage_of(const SamochS& summary)
{
    return sum_of_month(summary, trip_value);
}

Money costs_of(const SamochS& summary)
{
    // The item type is spelled out because it can't be deduced from a lambda, which then converts
    // to the function pointer.
    return sum_of_month<table::ZestSam>(summary, [](const table::ZestSam& cost) { return cost.kwota(); });
}

// Locks first, then sums, and writes only within the caller's change, which the caller has to
// commit.
bool settle(Transaction& change, SamochS& summary)
{
    if (!change.lock(summary))
        return false;
    summary.ewidencja = mileage_of(summary);
    summary.koszty = costs_of(summary);
    summary.status = vehicle_status::settled;
    return true;
}

// The lower key stops at the year, so the range opens with its first month. A last month of 0,
// which z_pop_mies passes for January, leaves it empty.
Range months_until(SamochS& summary, std::string_view nr_rej, Period last)
{
    return summary.by_vehicle_and_month.range_between({p_przds, p_zkld, nr_rej, last.year},
                                                      {p_przds, p_zkld, nr_rej, last.year, last.month});
}

}

std::optional<Money> rozlicz_auto(SamochS& summary, VehicleSum typ_rozlicz)
{
    switch (typ_rozlicz) {
    case VehicleSum::mileage:
        return mileage_of(summary);
    case VehicleSum::costs:
        return costs_of(summary);
    case VehicleSum::store:
        if (Transaction change; !settle(change, summary) || !change.commit())
            return {};
    }
    return zero_zl;
}

Money z_pop_mies(bool czy_koszty, std::string_view nr_rej, Period month)
{
    dod_sum_auto(month.year, nr_rej);
    SamochS summary;
    Money sum;
    // A settled month has its sums stored; one that is not settled is summed from its items, and
    // the result is not stored.
    for (Range earlier = months_until(summary, nr_rej, {month.year, month.month - 1}); earlier.next();)
        if (summary.status() == vehicle_status::not_settled)
            sum += czy_koszty ? costs_of(summary) : mileage_of(summary);
        else
            sum += czy_koszty ? summary.koszty() : summary.ewidencja();
    return sum;
}

Money VehicleSettlement::amount() const
{
    Money sum;
    for (const VehicleShare& share : shares)
        sum += share.ksieg_new();
    return sum;
}

Money VehicleSettlement::posted() const
{
    Money sum;
    for (const VehicleShare& share : shares)
        sum += share.posted;
    return sum;
}

std::optional<VehicleSettlement> settle_vehicles(Period month)
{
    VehicleSettlement settlement{month};
    table::Samochod vehicle;
    SamochS summary;
    Transaction change;
    if (!change.lock_all(summary)) // no item can change meanwhile, since that locks a summary too
        return {};
    for (Range vehicles = vehicle.by_registration_number.range(p_przds, p_zkld); vehicles.next();) {
        VehicleShare share{vehicle.nr_rej()};
        if (!add_summaries(month.year, share.nr_rej))
            return {};
        for (Range months = months_until(summary, share.nr_rej, month); months.next();) {
            if (!settle(change, summary))
                return {};
            // When March is settled, what January and February posted goes to ksieg_old and what
            // March posted goes to posted. With a mileage value of 900, costs of 700 and 750
            // posted earlier, ksieg_new gives 700 - 750 = -50.
            share.ewid += summary.ewidencja();
            share.koszty += summary.koszty();
            (summary.miesiac() < month.month ? share.ksieg_old : share.posted) += summary.ksiegowane();
        }
        // Private vehicles are settled like the others but get no share, so they add nothing to
        // the amount and Sumy_ksieg passes them by.
        if (!vehicle.prywatny())
            settlement.shares.push_back(share);
    }
    return change.commit() ? std::optional{settlement} : std::nullopt;
}

std::optional<Period> later_posting(const VehicleSettlement& settlement)
{
    Period last = settlement.month;
    SamochS summary;
    // Reads the whole year, yet the maximum lets only months after the settled one count. With
    // March settled and sums posted in April and June, the answer is June.
    for (const VehicleShare& share : settlement.shares)
        for (Range months = months_until(summary, share.nr_rej, {last.year, 12}); months.next();)
            if (summary.ksiegowane() != zero_zl)
                last.month = std::max(last.month, summary.miesiac());
    return last.month > settlement.month.month ? std::optional{last} : std::nullopt;
}

bool Sumy_ksieg(Transaction& change, const VehicleSettlement& settlement, bool zeruj)
{
    SamochS summary;
    for (const VehicleShare& share : settlement.shares) {
        if (!summary.by_vehicle_and_month.seek(p_przds, p_zkld, share.nr_rej, settlement.month.year, settlement.month.month) ||
            !change.lock(summary))
            return false;
        // The full share replaces the earlier figure, so posting a month again doesn't add up.
        // When a later vehicle gives false, this one is already written, and the caller must drop
        // the change.
        summary.ksiegowane = zeruj ? zero_zl : share.ksieg_new();
    }
    return true;
}

bool is_book_month_closed(Period month)
{
    constexpr int closed = 2;
    table::ZakladS totals;
    // A month without a row of totals counts as open.
    return totals.by_month.seek(p_przds, p_zkld, month.year, month.month) && totals.status() >= closed;
}

}
