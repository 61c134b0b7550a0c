// Full accounting.
#include "accounting/accounts/chart.h"
#include "accounting/cost_centres/cost_centres.h"
#include "contractors/contractors.h"
#include "programs/tax_menu.h"
#include "programs/vehicles_menu.h"
#include "start/start.h"
#include "suite/settings/accounting_settings.h"

using namespace dorva;

// Starts the full-accounting program: main hands run a menu whose lines hold either an action or a
// submenu, and returns run's result as the exit code. The menu is built before main, so building
// it must not need anything that run prepares.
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

int main(int argc, char** argv)
{
    return run({program::accounting, "System DORVA - program FK"_t, {&fk, &ofk}, screens}, argc, argv);
}
