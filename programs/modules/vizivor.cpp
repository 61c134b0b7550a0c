// The register of income taxed at flat rates.
#include "contractors/contractors.h"
#include "programs/modules/modules.h"
#include "suite/settings/other_settings.h"
#include "tax/law/flat_rates.h"
#include "tax/law/rate_order.h"
#include "tax/taxpayers/taxpayer_register.h"

using namespace dorva;

// Offers contractors, taxpayers and the order of flat rates, and gives run a loader besides the
// menu.
const ProgramMenu screens{
    {"Kontrahenci"_t, [] { kontrahenci(); }},
    {"Podatnicy"_t, [] { Podatnik(); }},
    {"Kolejnos`c` stawek ryczal`tu"_t, rybrowskol},
};

static void load_rates()
{
    czytaj_rycz(qen_data().year(), ry_staw);
    ini_rykol();
}

ModuleProgram dorva::vizivor_program()
{
    // load_rates is passed, not called, so the year is taken from qen_data() only when the loader
    // runs.
    return {program::flat_rate, "System DORVA - program RYCZAL`T"_t, {&ryc}, screens, load_rates};
}
