// The register of income taxed at flat rates.
#include "contractors/contractors.h"
#include "start/start.h"
#include "suite/settings/other_settings.h"
#include "tax/taxpayers/taxpayer_register.h"

using namespace dorva;

// Offers two screens directly, without submenus; main passes them to run and returns its result,
// from which the suite tells what to start next.
const ProgramMenu screens{
    {"Kontrahenci"_t, [] { kontrahenci(); }},
    {"Podatnicy"_t, [] { Podatnik(); }},
};

int main(int argc, char** argv)
{
    return run({program::flat_rate, "System DORVA - program RYCZAL`T"_t, {&ryc}, screens}, argc, argv);
}
