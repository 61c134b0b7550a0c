/*
 * Leads the user from one view of a contractor to another until the menu is left. One table
 * supplies both the menu lines and the functions behind them, so a view is added or moved in a
 * single place. The views share the global `kontrahe` table with the caller, and its record is
 * restored after each of them.
 */
#include "settlements/register/views.h"

#include "cashbank/transfers/register_entry.h"
#include "platform/console/menu.h"
#include "settlements/demands/register_view.h"
#include "settlements/payments/payment_register.h"
#include "settlements/register/register_screen.h"
#include "suite/side.h"
#include "tables/kontrahe.h"

namespace dorva {

void K_rozrach(std::string_view contractor)
{
    // An entry written as {} takes the defaults, a blank line and no function, and so becomes a
    // separator.
    const struct {
        Text line = " "_t;
        std::function<void()> open{};
    } views[]{
        {" Rozrachunki - Nalex`nos`ci "_t, [&] { rozr_ind(side::receivable, contractor); }},
        {" Rozrachunki - Zobowia`zania "_t, [&] { rozr_ind(side::payable, contractor); }},
        {},
        {" Zapl`aty - Nalex`nos`ci "_t, [&] { Plat_przej(side::receivable, contractor); }},
        {" Zapl`aty - Zobowia`zania "_t, [&] { Plat_przej(side::payable, contractor); }},
        {},
        {" Przedpl`aty - Nalex`nos`ci "_t, [&] { Plat_przej(side::prepayment_received, contractor); }},
        {" Przedpl`aty - Zobowia`zania "_t, [&] { Plat_przej(side::prepayment_made, contractor); }},
        {},
        {" Przelewy "_t, [&] { View_przel(registered::transfer, side::payable, contractor); }},
        {},
        {" Faktury wezwania - Nalex`nos`ci "_t, [&] { View_przel(registered::demand, side::receivable, contractor); }},
        {" Faktury wezwania - Zobowia`zania "_t, [&] { View_przel(registered::demand, side::payable, contractor); }},
        {},
        {" Odsetki wezwania - Nalex`nos`ci "_t, [&] { View_przel(registered::interest_demand, side::receivable, contractor); }},
        {" Odsetki wezwania - Zobowia`zania "_t, [&] { View_przel(registered::interest_demand, side::payable, contractor); }},
        {},
        {" Noty wezwania - Nalex`nos`ci "_t, [&] { View_przel(registered::note_demand, side::receivable, contractor); }},
        {" Noty wezwania - Zobowia`zania "_t, [&] { View_przel(registered::note_demand, side::payable, contractor); }},
    };
    Menu choice;
    // Separators are added too, but disabled: leaving them out would shift the numbers by which
    // the views are found.
    for (const auto& [line, open] : views) {
        choice.lines.push_back(line);
        choice.enabled.push_back(open != nullptr);
    }
    const RecordNumber current = kontrahe.number();
    // Lines count from 1, and 0 leaves the menu. Choosing 4 opens views[3], the payments of
    // receivables, and the menu then comes back on that same line.
    while ((choice.preselected = choice.run()) != 0) {
        views[choice.preselected - 1].open();
        // A view may have moved the table to another contractor.
        kontrahe.go(current);
    }
}

}
