/*
 * Sums the booked turnovers of one cost centre before, within and after a period, and shows them
 * with their total. Daj_sumy settles the kind of amounts and the period, then sum_up goes once
 * through the range that turnovers_of gives.
 */
#include "accounting/cost_centres/centre_turnovers.h"

#include "accounting/accounts/balance_window.h"
#include "accounting/accounts/books.h"
#include "accounting/accounts/months.h"
#include "platform/console/dialog.h"
#include "suite/period.h"

namespace dorva {

namespace {

struct Sums {
    Sides before, within, after;
};

// After Esc, of the turnovers read so far.
Sums sum_up(const table::FkM& centre, Date from, Date to, AmountsIn in)
{
    Sums sums;
    table::FkObrM turnover;
    Range turnovers = turnovers_of(turnover, centre);
    const Notice notice{"obliczanie stano`w wybranego miejsca powstawania koszto`w ... "_t};
    Progress progress;
    for (std::size_t done = 1, total = turnovers.count(); turnovers.next() && !progress.interrupted(); ++done) {
        // Both ends belong to the period: for 1 to 31 March, a turnover of 31 March falls within
        // and one of 1 April after.
        const Date day = turnover.data_ksg();
        const Amounts amounts{{turnover.obr_wn(), turnover.obr_ma()}, {turnover.wobr_wn(), turnover.wobr_ma()}};
        (day < from ? sums.before : day <= to ? sums.within : sums.after) += amounts.in(in);
        progress.show(done, total);
    }
    return sums;
}

}

Range turnovers_of(table::FkObrM& turnover, const table::FkM& centre)
{
    // A reference can come back in another year, so the dates hold the range to the centre's own.
    return turnover.by_cost_centre.range_between({centre.przeds, centre.zaklad, centre.odnosnik, first_day(centre.rok())},
                                                 {centre.przeds, centre.zaklad, centre.odnosnik, last_day(centre.rok())});
}

void Daj_sumy(const table::FkM& centre)
{
    // The period starts as the working day to the end of its month, for instance 10 to 31 May.
    Date from = working_day(), to = from.month_end();
    const auto in = Fk_large();
    if (!in || !fk_okres(centre.rok(), from, to))
        return;
    const Sums sums = sum_up(centre, from, to, *in);
    show_until_key("Okres od " + from.text() + " do " + to.text(), [&](Window& window) {
        draw_sides(window, *in, ThirdColumn::sum,
                   {{"Obroty poprzednie "_t, sums.before},
                    {"Obroty za okres   "_t, sums.within},
                    {"Obroty pozostal`e  "_t, sums.after},
                    {"Podsumowanie      "_t, sums.before + sums.within + sums.after}});
    });
}

}
