// The income-tax lines of the ledger and full-accounting programs.
#pragma once

#include "suite/main_screen.h"
#include "tax/advance/advance.h"
#include "tax/forms/print_options.h"
#include "tax/law/scale_editor.h"
#include "tax/taxpayers/taxpayer_register.h"

namespace dorva {

// Builds the income-tax submenu anew at each call and returns it by value, so that several
// programs can put the same lines among their own screens.
inline MenuLine tax_menu()
{
    return {"Podatek"_t,
            {},
            {{"Zaliczka na podatek dochodowy"_t, [] { Dekl_m(); }},
             {"Podatnicy"_t, [] { Podatnik(); }},
             {"Progi podatkowe"_t, Tablica},
             {"Parametry wydruku PIT-5"_t, par_pit5}}};
}

}
