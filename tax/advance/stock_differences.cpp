/*
 * Works out how a year's stock-takings change a taxpayer's costs. stock_takings reads one value
 * per establishment and day; for_each_pair walks neighbouring takings for both the sum and the
 * warnings, so they look at the same pairs. Rozlicz_remanent reads once, warns and then sums. A
 * warning does not alter the sum.
 */
#include "tax/advance/stock_differences.h"

#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "suite/enterprise_folder.h"
#include "suite/period.h"
#include "tables/vivuvu.h"
#include "tables/zaklad.h"
#include "tax/advance/share_runs.h"

namespace dorva {

namespace {

// The change day itself belongs to the new share: with a change on the 15th, the 14th still has
// share.first and the 15th share.second.
bool is_after_change(const Share& share, Date day)
{
    return share.changes() && day.day() >= share.change_day;
}

const Fraction& fraction_on(const Ownership& ownership, Date day)
{
    const Share& share = ownership.in(day.month());
    return is_after_change(share, day) ? share.second : share.first;
}

struct ShareChange {
    int month, day;
};

// The first change after one stock-taking that the next one comes too late for.
std::optional<ShareChange> missed_change(const Ownership& ownership, Date earlier, Date later)
{
    // Compared by value, so going from 1/2 to 2/4 is no change here.
    const double held = fraction_on(ownership, earlier).value();
    for (int month = earlier.month(); month <= later.month(); ++month) {
        const Share& share = ownership.in(month);
        const bool first = month == earlier.month(), last = month == later.month();
        // A share new from the 1st of the later taking's month counts as covered by that taking,
        // unless a second change in that month came before it. With a new share from 1 April,
        // takings on 31 January and 30 April give no warning, but 31 January and 31 May report 1
        // April.
        if (!first && (!last || is_after_change(share, later)) && share.first.value() != held)
            return ShareChange{month, 1};
        // With a change on 15 March, takings on 31 January and 30 April give {3, 15}.
        if ((first || !last) && share.changes() && share.second.value() != held)
            return ShareChange{month, share.change_day};
    }
    return {};
}

template <class Action> void for_each_pair(const EnterpriseStock& stock, int last_month, Action action)
{
    for (const EstablishmentStock& establishment : stock) {
        const std::vector<StockTaking>& takings = establishment.takings;
        // Starts at 1, so fewer than two takings give no pair. The takings must be in day order,
        // as the loop ends at the first one past last_month.
        for (std::size_t later = 1; later < takings.size() && takings[later].day.month() <= last_month; ++later)
            action(establishment, takings[later - 1], takings[later]);
    }
}

}

EnterpriseStock stock_takings(std::string_view przeds, int year)
{
    const std::string folder = folder_of_enterprise(przeds);
    table::Zaklad establishment{folder};
    table::Vivuvu entry{folder};
    EnterpriseStock stock;
    for (Range establishments = establishment.by_symbol.range(przeds); establishments.next();) {
        stock.push_back({trim(establishment.skrot()), trim(establishment.nazwa())});
        std::vector<StockTaking>& takings = stock.back().takings;
        Range entries = entry.by_stock_taking.range_between({przeds, establishment.zaklad, "T", Date{year, 1, 1}},
                                                            {przeds, establishment.zaklad, "T", Date{year, 12, 31}});
        while (entries.next()) {
            // The index brings the entries in date order, so those of one day follow one another
            // and add up to one taking.
            if (takings.empty() || takings.back().day != entry.data())
                takings.push_back({entry.data(), zero_zl});
            takings.back().value += entry.zakup();
        }
    }
    return stock;
}

Money stock_difference(const EnterpriseStock& stock, const Ownership& ownership, int last_month)
{
    Money sum;
    for_each_pair(stock, last_month, [&](const EstablishmentStock&, const StockTaking& earlier, const StockTaking& later) {
        // A stock that falls from 1 000 to 400 gives 600, of which a share of 1/2 is 300; a rise
        // gives a negative part. The share is that of the later day.
        sum += part_of(earlier.value - later.value, fraction_on(ownership, later.day));
    });
    return sum;
}

void warn_of_missing_stock_takings(const EnterpriseStock& stock, const Ownership& ownership, int last_month)
{
    for_each_pair(stock, last_month, [&](const EstablishmentStock& where, const StockTaking& earlier, const StockTaking& later) {
        if (const auto change = missed_change(ownership, earlier.day, later.day))
            message({"Brak wprowadzonego remanentu z tytul`u zmiany udzial`o`w wspo`lniko`w"_t,
                     "w miesia`cu: "_t + trim(month_name(change->month)),
                     "dla zakl`adu o skro`cie "_t + where.short_name + " i nazwie", trim(first(where.name, 60)) + "...", " ",
                     "Zmiana udzial`o`w nasta`pil`a w dniu "_t + str_zero(change->day, 2) + "." + str_zero(change->month, 2) +
                         "." + str(later.day.year(), 4),
                     "Wynik rozliczenia ro`x`nic remanentowych mox`e byc` bl`e`dny !"_t});
    });
}

Money Rozlicz_remanent(const Ownership& ownership, int year, int month, bool ostro)
{
    const EnterpriseStock stock = stock_takings(ownership.przeds, year);
    // ostro leaves out the month itself, so for January last_month is 0 and no pair is counted.
    const int last_month = ostro ? month - 1 : month;
    warn_of_missing_stock_takings(stock, ownership, last_month);
    return stock_difference(stock, ownership, last_month);
}

}
