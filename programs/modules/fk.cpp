// Full accounting.
#include "accounting/accounts/chart.h"
#include "accounting/cost_centres/cost_centres.h"
#include "contractors/contractors.h"
#include "programs/modules/modules.h"
#include "programs/modules/tax_menu.h"
#include "programs/modules/vehicles_menu.h"
#include "suite/settings/accounting_settings.h"

using namespace dorva;

// Describes the full-accounting module for main, which calls fk_program when the build names it
// and passes the result to run. The menu is a constant at namespace level and so private to this
// file, which lets every module call its own menu screens.
const ProgramMenu screens{
    {"Plan kont"_t, [] { Pl_kont(); }},
    {"Miejsca koszto`w"_t, [] { Koszty(); }},
    {"Kontrahenci"_t,
     {},
     {{"Wszyscy"_t, [] { kontrahenci(); }},
      {"Stali"_t, [] { kontrahenci({.kind = contractor_kind::regular}); }},
      {"Jednokrotni"_t, [] { kontrahenci({.kind = contractor_kind::one_off}); }}}},
    vehicles_menu(),
    tax_menu(),
};

ModuleProgram dorva::fk_program()
{
    return {program::accounting, "System DORVA - program FK"_t, {&fk, &ofk}, screens};
}
