// The vehicle lines of the ledger and full-accounting programs.
#pragma once

#include "suite/main_screen.h"
#include "vehicles/month_register.h"
#include "vehicles/rates.h"
#include "vehicles/settlement_screen.h"
#include "vehicles/vehicle_register.h"

namespace dorva {

// Builds the vehicle branch shared by several programs, as lines whose actions run only when
// picked.
inline MenuLine vehicles_menu()
{
    // Eksploat opens the mileage record with false and the running costs with true. Stawki takes
    // the vehicle class, 1 to 4, so a line that is moved must keep its number.
    return {"Pojazdy"_t,
            {},
            {{"Ewidencja przebiegu"_t, [] { Eksploat(false); }},
             {"Koszty eksploatacji"_t, [] { Eksploat(true); }},
             {"Rozliczenie miesia`ca"_t, ksieg_auto},
             {"Wykaz pojazdo`w"_t, [] { obsl_samoch(); }},
             {"Stawki za 1 km"_t,
              {},
              {{"Pojemnos`c` do 900 cm3"_t, [] { Stawki(1); }},
               {"Pojemnos`c` powyx`ej 900 cm3"_t, [] { Stawki(2); }},
               {"Motocykle"_t, [] { Stawki(3); }},
               {"Motorowery"_t, [] { Stawki(4); }}}}}};
}

}
