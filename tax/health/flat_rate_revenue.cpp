/*
 * Adds up a taxpayer's flat-rate revenue from the registers of the enterprises he owns. Every
 * enterprise is read month by month, its entries are split at the day on which the share changes,
 * and the shares are applied to the monthly sums. Because the months are kept apart, one reading
 * gives both the revenue to date and that before the last month.
 */
#include "tax/health/flat_rate_revenue.h"

#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "suite/enterprise_folder.h"
#include "suite/settings/other_settings.h"
#include "tables/vizivor.h"
#include "tables/zaklad.h"
#include "tax/advance/book_sums.h"
#include "tax/advance/share_runs.h"
#include "tax/law/flat_rates.h"

namespace dorva {

namespace {

struct RegisterMonth {
    Money first, second; // revenue less deductions of all owners: before the day on which the share changes, and from it
    Money own;           // the taxpayer's contributions
};

void add_entry(RegisterMonth& month, const Share& share, const table::Vizivor& entry, std::string_view taxpayer)
{
    Money amount;
    for (int rate = 0; rate < flat_rate_count; ++rate)
        amount += entry.przych[rate]();
    // With a change on day 15, an entry of the 14th goes to the first sum and one of the 15th to
    // the second. Without a change all go to the first.
    Money& shared = share.changes() && entry.data_przch().day() >= share.change_day ? month.second : month.first;
    // An empty status marks revenue and "o" a deduction; entries with another status count for
    // nothing.
    if (entry.status_poz.empty())
        shared += amount;
    else if (entry.status_poz() == "o") {
        const bool is_own = entry.wlasciciel() == taxpayer;
        // What goes to own is later subtracted in full and not by share. An entry with zdr_wlas
        // that fails this test lowers neither sum.
        if (is_own && (entry.zus_wlas() || (entry.zdr_wlas() && ryc_zdr_zdr())))
            month.own += amount;
        else if (!entry.zdr_wlas())
            shared -= amount;
    }
}

// The taxpayer's revenue from one enterprise, month by month.
std::optional<ByMonth<Money>> ry_prz_prz(std::string_view taxpayer, const Ownership& ownership, Period last)
{
    const std::string folder = folder_of_enterprise(ownership.przeds);
    table::Zaklad establishment{folder};
    table::Vizivor entry{folder};
    if (!open_tables({&establishment, &entry}))
        return {};
    ByMonth<Money> revenue;
    for (int month = 1; month <= last.month; ++month) {
        const Share& share = ownership.in(month);
        const std::string key = Date{last.year, month, 1}.month_key();
        RegisterMonth sums;
        for (Range establishments = establishment.by_symbol.range(ownership.przeds); establishments.next();)
            for (Range entries = entry.by_month.range(ownership.przeds, establishment.zaklad, key); entries.next();)
                add_entry(sums, share, entry, taxpayer);
        // For example, 10 000 at 50% and 6000 at 25% with own contributions of 500 give 5000 +
        // 1500 - 500 = 6000.
        revenue[month] = part_of(sums.first, share.first) + part_of(sums.second, share.second) - sums.own;
    }
    return revenue;
}

}

std::optional<FlatRateRevenue> przych_rycz(std::string_view taxpayer, Period last)
{
    const std::vector<Ownership> ownerships = ownerships_of(taxpayer, last.year);
    if (ownerships.empty()) {
        message({"Podatnik nie figuruje jako wl`as`ciciel x`adnego przedsie`biorstwa."_t,
                 "w roku " + str(last.year, 4) + ". Obliczenie przychodu nie mox`e byc`"_t, "zrealizowane!"});
        return {};
    }
    FlatRateRevenue sum;
    for (const Ownership& ownership : ownerships) {
        const auto revenue = ry_prz_prz(taxpayer, ownership, last);
        // One unreadable register voids the result, because a partial sum could pick too low a
        // band.
        if (!revenue)
            return {};
        sum.so_far += revenue->through(last.month);
        sum.before += revenue->through(last.month - 1);
    }
    // Raised to zero only after the summing, so a negative result of one enterprise still offsets
    // the others.
    sum.so_far = std::max(sum.so_far, zero_zl);
    return sum;
}

}
