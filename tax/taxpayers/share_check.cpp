/*
 * Checks the shares of one enterprise and stops at the first fault. first_fault walks the records
 * and calls fault_in_year once for each year; that adds up twelve months over the partners and
 * hands the totals to fault_in_sums. An empty Lines stands for "no fault" at each level, and
 * spr_udzialy passes a filled one to refuse.
 */
#include "tax/taxpayers/share_check.h"

#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/period.h"
#include "tables/wlasnosc.h"
#include "tax/taxpayers/share.h"

#include <cmath>

namespace dorva {

namespace {

// The shares of all partners in one month.
struct Total {
    double first = 0, second = 0;
    int change_day = 0;
};

bool is_all_or_nothing(double sum)
{
    // The tolerance absorbs rounding in sums such as 1/3 + 1/3 + 1/3. Three times 33.33 % gives
    // 0.9999, which is 0.0001 short and so a fault.
    return sum == 0 || std::abs(1 - sum) <= 0.00001;
}

Lines fault_in_sums(const Total& total, int year, int month)
{
    const std::string sum = "Suma udzial`o`w wspo`lniko`w za "_t + trim(month_name(month)) + " roku " + str(year, 4);
    const std::string rule = " musi dawac` 100 % lub 0 % !"_t;
    if (!is_all_or_nothing(total.first))
        return {sum, rule};
    // In a month without a change the second fractions are normally 0, and their sum passes as
    // nothing.
    if (!is_all_or_nothing(total.second))
        return {sum, "(od dnia " + str_zero(total.change_day, 2) + '.' + str_zero(month, 2) + '.' + str(year, 4), rule};
    return {};
}

Lines fault_in_year(std::string_view przeds, int year, table::Wlasnosc& place)
{
    // Element 0 is unused, so a month indexes its total directly.
    std::array<Total, 13> totals{}; // by month
    table::Wlasnosc partner;
    Range partners = partner.by_enterprise.range(przeds, year);
    for (bool is_first = true; partners.next(); is_first = false)
        for (int month = 1; month <= 12; ++month) {
            const Share share = share_in(partner, month);
            Total& total = totals[month];
            // The first partner sets the day for each month; the others must match it, also when
            // it is 0.
            if (!is_first && share.change_day != total.change_day) {
                place.go(partner.number());
                return {"Daty pocza`tkowe udzial`o`w musza` byc` zgodne"_t, "dla wszystkich wspo`l`wl`as`cicieli."_t,
                        "Niezgodnos`c` wysta`pil`a w miesia`cu "_t + trim(month_name(month))};
            }
            total = {total.first + share.first.value(), total.second + share.second.value(), share.change_day};
        }
    Lines fault;
    for (int month = 1; month <= 12 && fault.empty(); ++month)
        fault = fault_in_sums(totals[month], year, month);
    return fault;
}

Lines first_fault(std::string_view przeds, table::Wlasnosc& place)
{
    const Notice notice{"sprawdzanie poprawnos`ci sumy udzial`o`w ..."_t};
    Lines fault;
    table::Wlasnosc record;
    Range records = record.by_enterprise.range(przeds);
    Progress progress;
    const std::size_t total = records.count();
    std::size_t done = 0;
    // Relies on the index keeping records of one year together: a year is checked when it differs
    // from the one before, and -1 lets the first record through.
    for (int checked = -1; fault.empty() && records.next(); checked = record.rok()) {
        if (record.rok() != checked)
            fault = fault_in_year(przeds, record.rok(), place);
        progress.show(++done, total);
    }
    return fault;
}

}

bool spr_udzialy(std::string_view przeds, table::Wlasnosc& place)
{
    const Lines fault = first_fault(przeds, place);
    return fault.empty() || refuse(fault);
}

}
