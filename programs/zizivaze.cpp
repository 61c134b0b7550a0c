// Supervisor: the registers that all programs share.
#include "contractors/contractors.h"
#include "contractors/doubled_numbers.h"
#include "enterprise/enterprises.h"
#include "records/tax_office_dictionary.h"
#include "records/tax_offices.h"
#include "start/start.h"
#include "suite/settings/other_settings.h"
#include "tax/law/scale_editor.h"
#include "tax/taxpayers/taxpayer_register.h"

using namespace dorva;

// Gathers the shared registers in three submenus, which main hands to run. One contractor screen
// serves three lines: without an argument it lists everyone, otherwise the given kind. The tool
// for internal numbers likewise gets its scope as an argument.
const ProgramMenu screens{
    {"Zbiory danych"_t,
     {},
     {{"Przedsie`biorstwo"_t, [] { Wyb_zakl(); }},
      {"Podatnicy"_t, [] { Podatnik(); }},
      {"Urze`dy skarbowe"_t, edit_skarb},
      {"Sl`ownik urze`do`w skarbowych"_t, [] { Daj_US(); }},
      {"Progi podatkowe"_t, Tablica}}},
    {"Kontrahenci"_t,
     {},
     {{"Wszyscy"_t, [] { kontrahenci(); }},
      {"Stali"_t, [] { kontrahenci({.kind = contractor_kind::regular}); }},
      {"Jednokrotni"_t, [] { kontrahenci({.kind = contractor_kind::one_off}); }}}},
    {"Narze`dzia"_t,
     {},
     {{"Numery wewne`trzne kontrahento`w: to przedsie`biorstwo"_t, [] { kon_nr_wew(Enterprises::current); }},
      {"Numery wewne`trzne kontrahento`w: wszystkie przedsie`biorstwa"_t, [] { kon_nr_wew(Enterprises::all); }}}},
};

// The suite starts with this program instead of settlements while the installation still awaits
// its enterprise. The result of run must be returned, as the suite reads it as the exit code.
int main(int argc, char** argv)
{
    return run({program::supervisor, "System DORVA - program ZIZIVAZE"_t, {&nn}, screens}, argc, argv);
}
