// The income-tax lines of the ledger and full-accounting programs.
#pragma once

#include "suite/main_screen.h"
#include "tax/advance/advance.h"
#include "tax/forms/print_options.h"
#include "tax/law/scale_editor.h"
#include "tax/pages/official_forms.h"
#include "tax/taxpayers/taxpayer_register.h"

namespace dorva {

// Builds the income-tax branch that several programs put into their menus. It opens nothing
// itself: the returned line carries the functions to be called later.
inline MenuLine tax_menu()
{
    // The argument of _ustal_punkt is not the label: "PIT-5/A" goes with "PIT-5A", without the
    // slash. Rewording a label must leave it alone.
    return {"Podatek"_t,
            {},
            {{"Zaliczka na podatek dochodowy"_t, [] { Dekl_m(); }},
             {"Podatnicy"_t, [] { Podatnik(); }},
             {"Progi podatkowe"_t, Tablica},
             {"Parametry wydruku PIT-5"_t, par_pit5},
             {"Punkt odniesienia druko`w"_t,
              {},
              {{"PIT-5"_t, [] { _ustal_punkt("PIT-5"); }},
               {"PIT-5/A"_t, [] { _ustal_punkt("PIT-5A"); }},
               {"PIT-5/X"_t, [] { _ustal_punkt("PIT-5X"); }},
               {"PIT-5L"_t, [] { _ustal_punkt("PIT-5L"); }}}}}};
}

}
