/*
 * Stores, removes and renumbers the dated items of one vehicle, for costs and trips alike, through
 * the common type VehicleItem. Storing and removing go through Zmien_status inside their own
 * transaction, so the item and the unsettled mark of its month are committed together or not at
 * all. A failing lock or seek leaves the function before commit. Numbers run through the calendar
 * year: a new one follows the last item up to the month's end, and Przenumeruj gives a month's
 * items fresh ones.
 */
#include "vehicles/items.h"

#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "tables/samoch_s.h"
#include "vehicles/vehicles.h"

#include <algorithm>

namespace dorva {

namespace {

constexpr int last_number = 99'999;
constexpr Text out_of_range = "Przekroczenie zakresu pola !"_t;

// Marks the month as not settled. The lock on the vehicle keeps its number as it is until the change ends.
bool Zmien_status(Transaction& change, const VehicleMonth& month)
{
    const auto& [vehicle, period] = month;
    table::SamochS summary;
    // The order matters: the vehicle is locked before its number is used as a key, and
    // add_summaries must succeed before the month's summary is sought and locked.
    if (!change.lock(vehicle) || !add_summaries(period.year, vehicle.nr_rej()) ||
        !summary.by_vehicle_and_month.seek(p_przds, p_zkld, vehicle.nr_rej, period.year, period.month) || !change.lock(summary))
        return false;
    summary.status = vehicle_status::not_settled;
    return true;
}

// Takes the last item by date from 1 January to `until` and adds one to its number: after an item
// numbered 41 comes 42. The cursor stays where the search ended.
int number_after(table::VehicleItem& item, const VehicleMonth& month, Date until)
{
    const TextField& nr_rej = month.vehicle.nr_rej;
    Range year_so_far = item.by_vehicle_and_date.range_between({p_przds, p_zkld, nr_rej, Date{month.period.year, 1, 1}},
                                                               {p_przds, p_zkld, nr_rej, until});
    return year_so_far.last() ? item.lp() + 1 : 1;
}

// Esc ends the work with the numbers given so far.
bool renumber(table::VehicleItem& item, const VehicleMonth& month, int number)
{
    const Notice notice{"przenumerowanie danych ..."};
    const Hints hints{"Esc-Przerwanie"};
    Progress progress;
    Transaction change;
    if (!change.lock_all(item))
        return false;
    // Dates and record numbers are gathered before any number is written, since the items are read
    // in an order that depends on `lp`. Sorting the pairs puts items of the same day in order of
    // their record numbers.
    std::vector<std::pair<Date, RecordNumber>> items;
    for (Range all = items_of_month(item, month.vehicle.nr_rej(), month.period); all.next();)
        items.emplace_back(item.data(), item.number());
    std::ranges::sort(items);
    for (std::size_t done = 0; done < items.size() && !progress.interrupted(); progress.show(++done, items.size())) {
        // The limit is tested again here because the caller counted the items before they were
        // locked. This return skips the commit, unlike an interruption.
        if (number > last_number || !change.lock(item, items[done].second))
            return false;
        item.lp = number++;
    }
    return change.commit();
}

}

std::string month_and_year(Period month)
{
    return calendar_month_name(month.month) + str(month.year, 5);
}

Range items_of_month(table::VehicleItem& item, std::string_view nr_rej, Period month)
{
    return item.by_vehicle_and_date.range(p_przds, p_zkld, nr_rej).beginning_with(last_day(month).month_key());
}

int Last_poz(table::VehicleItem& item, const VehicleMonth& month)
{
    return number_after(item, month, last_day(month.period));
}

bool store_item(table::VehicleItem& item, const VehicleMonth& month, bool zmiana, int day, const std::function<void()>& fill,
                const std::function<bool(Transaction&)>& lock_named)
{
    int number = 0;
    // The whole table is locked before the number is worked out, so two stations can't take the
    // same one. Last_poz moves the cursor, hence append comes after it and the fields are written
    // last.
    const auto add = [&](Transaction& change) {
        if (!change.lock_all(item) || (number = Last_poz(item, month)) > last_number || !change.append(item))
            return false;
        item.przeds = p_przds();
        item.zaklad = p_zkld();
        item.nr_rej = month.vehicle.nr_rej;
        item.lp = number;
        return true;
    };
    const auto store = [&] {
        Transaction change;
        if ((lock_named && !lock_named(change)) || !Zmien_status(change, month) || !(zmiana ? change.lock(item) : add(change)))
            return false;
        item.data = Date{month.period.year, month.period.month, day};
        fill();
        return change.commit();
    };
    // Last_poz and append may have moved the cursor, so a failed attempt puts it back. `number`
    // stays 0 when an item is edited or the table can't be locked, and then no message about the
    // range appears.
    const RecordNumber before = item.number();
    if (store())
        return true;
    item.go(before);
    return number > last_number && refuse({out_of_range});
}

// The items that remain keep their numbers, so a gap stays until the month is renumbered.
bool remove_item(table::VehicleItem& item, const VehicleMonth& month)
{
    Transaction change;
    if (!Zmien_status(change, month) || !change.lock(item))
        return false;
    change.erase(item);
    return change.commit();
}

void Przenumeruj(table::VehicleItem& item, const VehicleMonth& month)
{
    // Proposes the number after the last item before this month. For January the range would end
    // on 31 December of the previous year, before its own start, so it is empty and 1 is proposed.
    int first = number_after(item, month, last_day(month.period).month_begin() - 1);
    Form form{{9, 20, 12, 60}, "Przenumerowania ewidencji", confirm_hints};
    form.field(11, 25, "Podaj numer pocza`tkowy: "_t, first).picture("99999").leave([&] { return first >= 1; });
    form.accept([&] {
        const auto count = static_cast<int>(items_of_month(item, month.vehicle.nr_rej(), month.period).count());
        // The last number needed is first + count - 1: ten items from 99,990 on end at 99,999 and
        // pass, eleven are refused.
        if (first + count - 1 > last_number)
            return refuse({out_of_range});
        return renumber(item, month, first);
    });
    form.abandon(leave_form);
    form.run();
}

}
