// The revenue-and-expense book.
#include "contractors/contractors.h"
#include "programs/tax_menu.h"
#include "programs/vehicles_menu.h"
#include "start/start.h"
#include "suite/settings/ledger_settings.h"

using namespace dorva;

// Joins the program's own contractor line with two submenus from shared functions; main returns
// the result of run, by which the suite picks the next program.
const ProgramMenu screens{
    {"Kontrahenci"_t, [] { kontrahenci(); }},
    vehicles_menu(),
    tax_menu(),
};

int main(int argc, char** argv)
{
    return run({program::ledger, "System DORVA - program KSIE`GA"_t, {&kk, &okk, &kkk}, screens}, argc, argv);
}
