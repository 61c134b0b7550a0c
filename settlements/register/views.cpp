#include "settlements/register/views.h"

#include "platform/console/dialog.h"
#include "platform/console/menu.h"
#include "settlements/demands/register_view.h"
#include "settlements/payments/payment_register.h"
#include "settlements/register/register_screen.h"
#include "tables/kontrahe.h"

namespace dorva {

void K_rozrach(std::string_view contractor)
{
    const struct {
        Text line = " "_t;
        std::function<void()> open{};
    } views[]{
        {" Rozrachunki - Nalex`nos`ci "_t, [&] { rozr_ind("s", contractor); }},
        {" Rozrachunki - Zobowia`zania "_t, [&] { rozr_ind("z", contractor); }},
        {},
        {" Zapl`aty - Nalex`nos`ci "_t, [&] { Plat_przej("s", contractor); }},
        {" Zapl`aty - Zobowia`zania "_t, [&] { Plat_przej("z", contractor); }},
        {},
        {" Przedpl`aty - Nalex`nos`ci "_t, [&] { Plat_przej("S", contractor); }},
        {" Przedpl`aty - Zobowia`zania "_t, [&] { Plat_przej("Z", contractor); }},
        {},
        {" Przelewy "_t, [&] { View_przel("1", "z", contractor); }},
        {},
        {" Faktury wezwania - Nalex`nos`ci "_t, [&] { View_przel("2", "s", contractor); }},
        {" Faktury wezwania - Zobowia`zania "_t, [&] { View_przel("2", "z", contractor); }},
        {},
        {" Odsetki wezwania - Nalex`nos`ci "_t, [&] { View_przel("3", "s", contractor); }},
        {" Odsetki wezwania - Zobowia`zania "_t, [&] { View_przel("3", "z", contractor); }},
        {},
        {" Noty wezwania - Nalex`nos`ci "_t, [&] { View_przel("4", "s", contractor); }},
        {" Noty wezwania - Zobowia`zania "_t, [&] { View_przel("4", "z", contractor); }},
    };
    Menu choice;
    for (const auto& [line, open] : views) {
        choice.lines.push_back(line);
        choice.enabled.push_back(open != nullptr);
    }
    const RecordNumber current = kontrahe.number();
    while ((choice.preselected = choice.run()) != 0) {
        views[choice.preselected - 1].open();
        kontrahe.go(current);
    }
}

}
