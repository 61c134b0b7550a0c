// The revenue-and-expense book.
#include "contractors/contractors.h"
#include "programs/modules/modules.h"
#include "programs/modules/tax_menu.h"
#include "programs/modules/vehicles_menu.h"
#include "suite/settings/ledger_settings.h"

using namespace dorva;

// Combines contractors with the shared vehicle and tax branches into the ledger's menu, which
// vivuvu_program hands to main for run.
const ProgramMenu screens{
    {"Kontrahenci"_t, [] { kontrahenci(); }},
    vehicles_menu(),
    tax_menu(),
};

ModuleProgram dorva::vivuvu_program()
{
    return {program::ledger, "System DORVA - program KSIE`GA"_t, {&kk, &okk, &kkk}, screens};
}
