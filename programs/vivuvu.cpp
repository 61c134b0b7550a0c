// The revenue-and-expense book.
#include "contractors/contractors.h"
#include "start/start.h"
#include "suite/settings/ledger_settings.h"
#include "tax/forms/print_options.h"
#include "tax/law/scale_editor.h"
#include "tax/taxpayers/taxpayer_register.h"

using namespace dorva;

const ProgramMenu screens{
    {"Kontrahenci"_t, [] { kontrahenci(); }},
    {"Podatek"_t,
     {},
     {{"Podatnicy"_t, [] { Podatnik(); }}, {"Progi podatkowe"_t, Tablica}, {"Parametry wydruku PIT-5"_t, par_pit5}}},
};

int main(int argc, char** argv)
{
    return run({program::ledger, "System DORVA - program KSIE`GA"_t, {&kk, &okk, &kkk}, screens}, argc, argv);
}
