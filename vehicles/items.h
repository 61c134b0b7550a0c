// Cost items and trips of one vehicle in one calendar month. Each kind is numbered through the year, and whoever changes an
// item marks the vehicle's month as not settled in the same change.
#pragma once

#include "platform/table/transaction.h"
#include "suite/period.h"
#include "tables/jazdy.h"
#include "tables/samochod.h"
#include "tables/zest_sam.h"

#include <functional>

namespace dorva {

namespace vehicle_status { // of a monthly summary
inline constexpr int not_settled = 0, settled = 1;
}

struct VehicleMonth {
    table::Samochod& vehicle;
    Period period;
};

inline Date last_day(Period month)
{
    return Date{month.year, month.month, 1}.month_end();
}

std::string month_and_year(Period month); // "marzec 2024"

inline Money trip_value(const table::Jazdy& trip)
{
    return round2(trip.km() * trip.stawka());
}

Range items_of_month(table::VehicleItem& item, std::string_view nr_rej, Period month); // by day and number

// The number that follows the vehicle's last item of the year up to the month's end; 1 when there is none. Moves the cursor.
int Last_poz(table::VehicleItem& item, const VehicleMonth& month);

// Stores the cursor's item (`zmiana`) or a new one, on which the cursor then stands; `fill` writes the fields of its kind. False
// when nothing was stored.
bool store_item(table::VehicleItem& item, const VehicleMonth& month, bool zmiana, int day, const std::function<void()>& fill,
                const std::function<bool(Transaction&)>& lock_named = {}); // locks the records that the item will name
bool remove_item(table::VehicleItem& item, const VehicleMonth& month);

// Asks for a first number, and numbers the month's items from it on: by day, and within a day as they were entered.
void Przenumeruj(table::VehicleItem& item, const VehicleMonth& month);

}
