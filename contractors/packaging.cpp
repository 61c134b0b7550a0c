/*
 * Adds up the packaging movements of contractors, first by contractor and then by item and
 * warehouse over all the contractors that the caller walks. The summary table is the shared state:
 * fun_dziecko fills it, daj_konc_wydruk shows it and dr_sum_op prints it. Both ways of adding
 * round each movement's value before the sum, so the contractors' balances agree with the totals
 * of the summary when the same movements go through both.
 */
#include "contractors/packaging.h"

#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/settings/sales_settings.h"

namespace dorva {

namespace {

bool find_card(table::StanMag& card, const TextField& item, const WholeField& warehouse)
{
    return card.by_material.seek(p_przds, p_zkld, "11", item, warehouse);
}

}

Range packaging_of(table::KntOpak& movement, std::string_view kontrahent)
{
    return movement.by_contractor.range("", p_zkld, kontrahent, "");
}

std::optional<PackagingBalance> fun_matka(table::KntOpak& movement, std::string_view kontrahent)
{
    PackagingBalance balance;
    Range own = packaging_of(movement, kontrahent);
    while (own.next()) {
        // Two movements of 0.3 at a price of 0.42 give 0.13 + 0.13 = 0.26, where rounding the sum
        // of 0.252 would give 0.25.
        balance.saldo_zak += round2(movement.ilosc() * movement.cena());
        balance.saldo_sp += round2(movement.ilosc() * movement.cena_sp());
    }
    // first() both rewinds for the caller's own walk and tells whether there was a record.
    // Movements that cancel out still give a balance, of zero.
    return own.first() ? std::optional{balance} : std::nullopt;
}

bool fun_dziecko(const table::KntOpak& movement, table::SumOpak& summary, table::StanMag& card)
{
    if (!movement.at_record())
        return false;
    // The first movement of an item in a warehouse creates the row, and later ones add to it.
    if (!summary.by_packaging.seek(movement.opakowanie, movement.magazyn)) {
        summary.append();
        summary.opakowanie = movement.opakowanie;
        summary.magazyn = movement.magazyn;
    }
    summary.ilosc = summary.ilosc() + movement.ilosc();
    summary.wartosc += round2(movement.ilosc() * movement.cena());
    summary.wartosc_sp += round2(movement.ilosc() * movement.cena_sp());
    // The sums are already updated here, so false means just that there is no stock card.
    return find_card(card, movement.opakowanie, movement.magazyn);
}

void daj_konc_wydruk(table::SumOpak& summary)
{
    if (!summary.by_packaging.range().first())
        return;
    Browse list{summary};
    list.column("Opakowanie", summary.opakowanie);
    list.column("Mag", summary.magazyn).picture("999");
    list.column("Ilos`c`"_t, summary.ilosc).picture("9999999.99999");
    list.column("Wartos`c` wg; cen zak."_t, summary.wartosc).picture("9999999999.99");
    list.column("Wartos`c` wg; cen sprzed."_t, summary.wartosc_sp).picture("9999999999.99");
    list.show(summary.by_packaging.range());

    Screen screen{list, "Podsumowanie salda opakowan` dla kontrahento`w"_t, "F6-Wydruk,Esc/Ctrl_W-Koniec przegla`dania"_t};
    screen.on({key::f6}, [&] {
        if (confirm(true, "Chcesz wydrukowac` zestawienie opakowan` ?"_t))
            dr_sum_op(summary);
    });
    screen.may_leave(leave_screen).run();
}

void dr_sum_op(const table::SumOpak& summary)
{
    if (summary.count() == 0)
        return;
    // The walk uses an object of its own, because the list on the screen may be showing `summary`
    // at the same time.
    table::SumOpak sum{summary};
    const TableFrame rules{{7, 13, 3, 40, 13, 13, 13}, 0};
    const std::string headings =
        rules.row({fit_centre("L.p", 7), fit_centre("Opakowanie", 13), "Mag", fit_centre("Nazwa", 40),
                   fit_centre("Ilos`c`"_t, 13), fit_centre("Wart. zakup.", 13), fit_centre("Wart. sprx.", 13)});

    print_out({.left_margin = sp_lmargin()}, [&](PrintJob& job) {
        job.title = {"Wykaz salda rozliczenia opakowan` z kontrahentami."_t, "", rules.top(), headings, rules.rule()};
        job.footer = {rules.bottom(), "", closing_line()};
        table::StanMag card;
        int number = 0;
        for (Range all = sum.by_packaging.range(); all.next();) {
            find_card(card, sum.opakowanie, sum.magazyn);
            // The widths repeat those of the frame. A quantity of 13 characters with 5 decimals
            // leaves 7 digits before the point, as in the list on the screen.
            job.line(rules.row({str(++number, 7), display(sum.opakowanie()), str(sum.magazyn(), 3), card.nazwa_mat(),
                                str(sum.ilosc(), 13, 5), str(sum.wartosc(), 13, 2), str(sum.wartosc_sp(), 13, 2)}));
        }
    });
}

}
