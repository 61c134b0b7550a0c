// The monthly settlement of vehicles. From January to any month a vehicle may charge the lower of its mileage value and its
// costs; a month posts that amount less what the earlier months have posted, which may be negative.
#pragma once

#include "platform/text/money.h"
#include "suite/period.h"

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

namespace dorva {

class Transaction;
namespace table {
struct SamochS;
}

// Sums up the trips or the cost items of the cursor's monthly summary. `store` writes both sums into it, marks it as settled and
// gives 0; nothing when the summary is locked by another station.
enum class VehicleSum { store = 0, mileage = 1, costs = 2 };
std::optional<Money> rozlicz_auto(table::SamochS& summary, VehicleSum typ_rozlicz);

// What a vehicle's earlier months of the year carry over: their costs (`czy_koszty`) or their mileage value.
Money z_pop_mies(bool czy_koszty, std::string_view nr_rej, Period month);

struct VehicleShare {
    std::string nr_rej;
    Money ewid{}, koszty{}; // mileage value and costs since January
    Money ksieg_old{};      // posted for the earlier months
    Money posted{};         // for the month itself, until now

    Money ksieg() const { return std::min(ewid, koszty); }  // chargeable since January
    Money ksieg_new() const { return ksieg() - ksieg_old; } // to post for the month
};

struct VehicleSettlement {
    Period month;
    std::vector<VehicleShare> shares{}; // without the vehicles that take no part

    Money amount() const;                                // to post for the month
    Money posted() const;                                // for the month until now
    Money change() const { return amount() - posted(); } // still to post, or to take back
};

// Settles every vehicle from January to the month, in one change. Nothing when a lock is refused.
std::optional<VehicleSettlement> settle_vehicles(Period month);

// The last posted month of the year, if it comes after the settled one.
std::optional<Period> later_posting(const VehicleSettlement& settlement);

// Records each vehicle's share as posted for the month, or 0 with `zeruj`. False when a lock is refused.
[[nodiscard]] bool Sumy_ksieg(Transaction& change, const VehicleSettlement& settlement, bool zeruj = false);

bool is_book_month_closed(Period month);

}
