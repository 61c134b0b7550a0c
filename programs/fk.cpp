// Full accounting.
#include "accounting/accounts/chart.h"
#include "accounting/cost_centres/cost_centres.h"
#include "contractors/contractors.h"
#include "start/start.h"
#include "suite/settings/accounting_settings.h"
#include "tax/forms/print_options.h"
#include "tax/law/scale_editor.h"
#include "tax/taxpayers/taxpayer_register.h"

using namespace dorva;

const ProgramMenu screens{
    {"Plan kont"_t, [] { Pl_kont(); }},
    {"Miejsca koszto`w"_t, [] { Koszty(); }},
    {"Kontrahenci"_t,
     {},
     {{"Wszyscy"_t, [] { kontrahenci(); }},
      {"Stali"_t, [] { kontrahenci({.kind = contractor_kind::regular}); }},
      {"Jednokrotni"_t, [] { kontrahenci({.kind = contractor_kind::one_off}); }}}},
    {"Podatek"_t,
     {},
     {{"Podatnicy"_t, [] { Podatnik(); }}, {"Progi podatkowe"_t, Tablica}, {"Parametry wydruku PIT-5"_t, par_pit5}}},
};

int main(int argc, char** argv)
{
    return run({program::accounting, "System DORVA - program FK"_t, {&fk, &ofk}, screens}, argc, argv);
}
