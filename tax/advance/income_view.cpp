/*
 * Shows on the screen what a taxpayer's enterprises have brought from January to the end of each
 * month. The sums of all enterprises are gathered first, each at the taxpayer's share, and the
 * table is written from them afterwards. A refusal or a failed reading on the way ends everything
 * before printing, so no partial table appears.
 */
#include "tax/advance/income_view.h"

#include "platform/console/dialog.h"
#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/period.h"
#include "tables/podatnik.h"
#include "tables/przeds.h"
#include "tables/wlasnosc.h"
#include "tax/advance/owned_enterprises.h"
#include "tax/advance/share_runs.h"
#include "tax/taxpayers/taxpayer.h"

namespace dorva {

namespace {

struct ToDate {
    Money revenue, costs;
};

// The monthly totals know no days, so a month counts whole at the share with which it begins.
bool add_enterprise(ByMonth<ToDate>& sums, const Ownership& ownership, int year)
{
    const auto totals = _sumuj_przeds(ownership.przeds, year);
    if (!totals)
        return false;
    const EnterpriseStock stock = stock_takings(ownership.przeds, year);
    warn_of_missing_stock_takings(stock, ownership, 12);
    // These two live through the whole loop, so their totals run from January. The sums are added
    // to, not set, because the enterprises before this one are already in them.
    ShareRuns revenue, costs;
    for (int month = 1; month <= 12; ++month) {
        revenue.add((*totals)[month].revenue(), ownership.in(month).first);
        costs.add((*totals)[month].costs(), ownership.in(month).first);
        sums[month].revenue += revenue.total();
        // The stock difference is asked for anew each month and joins that month's figure alone.
        // Added to the running costs, it would count again in each later month.
        sums[month].costs += costs.total() + stock_difference(stock, ownership, month);
    }
    return true;
}

bool add_enterprises(ByMonth<ToDate>& sums, std::string_view taxpayer, int year)
{
    // Two refusals tell the cases apart: a taxpayer on no list of owners, and one who is listed
    // but has no share in this year.
    if (!table::Wlasnosc{}.by_taxpayer.seek(taxpayer))
        return refuse({"Wybrany podatnik nie figuruje na lis`cie"_t, "wlas`cicieli x`adnego przedsie`biorstwa !"_t});
    const std::vector<Ownership> ownerships = ownerships_of(taxpayer, year);
    if (ownerships.empty())
        return refuse({"Wybrany podatnik nie ma okres`lonego procentu"_t, "wl`asnos`ci w aktualnie przetwarzanym roku !"_t});

    // A named object, so that it lives until the function returns and not just for this statement.
    const Notice working{"obliczanie przychodo`w, koszto`w i dochodu ..."_t};
    bool any = false;
    table::Przeds enterprise;
    for (const Ownership& ownership : ownerships) {
        // An enterprise that cannot be found is reported and passed over, and the others still
        // count. One that keeps other books is passed over without a word.
        if (!enterprise.by_number.seek(ownership.przeds)) {
            message({"Brak danych dla przedsie`biorstwa o nr "_t + ownership.przeds, "lub niepoprawny indeks !"});
        } else if (keeps_book(enterprise)) {
            // The sums may hold a part of the enterprises by now, so the caller must not use them
            // after false.
            if (!add_enterprise(sums, ownership, year))
                return false;
            any = true;
        }
    }
    return any || refuse({"Wybrany podatnik figuruje na lis`cie wl`as`cieli przeds."_t,
                          "lecz, x`adne z przedsie`biorstw nie prowadzi"_t, "ksie`gi przychodo`w i rozchodo`w !"_t});
}

void write_table(PrintJob& job, const ByMonth<ToDate>& sums, const table::Podatnik& taxpayer, int year)
{
    const FrameCharacters& line = frame();
    const TableFrame head{{70}}, table{{10, 17, 17, 17}};
    const auto row = [&](const std::string& month, const Lines& amounts) {
        // Each cell is two characters wider than its column in the frame: 1 + 11 for 10, and 18 +
        // 1 for 17. With the three lines between them that makes 12 + 3 * 19 + 3 = 72, two more
        // than the 70 of the heading, so the borders meet. A change of one width needs the others
        // changed too.
        std::string text = line.down + (" " + fit(month, 11)) + line.down;
        for (const std::string& amount : amounts)
            text += fit_right(amount, 18) + " " + line.down;
        return text;
    };
    std::string below_head = table.top();
    // The top border of the table also closes the heading, so its two corners give way to joints.
    below_head.front() = line.left_joint;
    below_head.back() = line.right_joint;

    job.title = {head.top(),
                 head.row({"Rok: " + str(year)}),
                 head.row({"Podatnik: " + full_name(taxpayer)}),
                 below_head,
                 row("Miesia`c"_t, {"Przycho`d"_t, "Koszty", "Docho`d"_t}),
                 table.rule()};
    job.footer = {table.bottom(), closing_line()};
    for (int month = 1; month <= 12; ++month) {
        const auto [revenue, costs] = sums[month];
        // The income is the difference of the two sums to date and is negative when the costs are
        // higher.
        job.line(row(capitalised(month_name(month)), {transform(revenue), transform(costs), transform(revenue - costs)}));
    }
}

}

void Pokaz_doch(const table::Podatnik& taxpayer)
{
    const int year = qen_data().year();
    ByMonth<ToDate> sums;
    // The order matters: nothing is read before the user agrees, and nothing is printed unless the
    // sums are complete.
    if (ask("Czy pokazac` dochody podatnika ?"_t) && add_enterprises(sums, taxpayer.podatnik(), year))
        print_out({PrintTarget::Device::screen}, [&](PrintJob& job) { write_table(job, sums, taxpayer, year); });
}

}
