// Supervisor: the registers that all programs share.
#include "contractors/contractors.h"
#include "contractors/doubled_numbers.h"
#include "enterprise/enterprises.h"
#include "enterprise/monthly_totals.h"
#include "exchange/conversion/conversion_screen.h"
#include "platform/console/dialog.h"
#include "programs/modules/modules.h"
#include "records/asset_groups.h"
#include "records/tax_office_dictionary.h"
#include "records/tax_offices.h"
#include "records/vat_control.h"
#include "suite/settings/other_settings.h"
#include "tax/law/scale_editor.h"
#include "tax/taxpayers/taxpayer_register.h"

using namespace dorva;

namespace {

// A tool that was started from the menu always tells its result.
void check_monthly_totals(bool repair)
{
    // The guard has a name because it must last through the call of Zaklad_s; an unnamed one would
    // be destroyed at the semicolon, before the check starts.
    const Temporarily with_reports{p_query, 3};
    Zaklad_s(repair);
}

// The message states a finished refresh, so it depends on the result of osp_odsw(); on false
// nothing is said here.
void refresh_vat_control()
{
    if (osp_odsw())
        message("Wpis w pliku kontrolnym odnos`nika VAT zostal` ods`wiex`ony."_t);
}

// Clears the entry of one establishment, whereas the menu line with osp_del_pl() removes the whole
// control file. As with the refresh, success alone is reported.
void clear_vat_control()
{
    if (osp_usun())
        message("Wpis w pliku kontrolnym odnos`nika VAT zostal` wyzerowany."_t);
}

}

// Some tools come in pairs that share a function and differ by argument: check_monthly_totals
// looks for repetitions with false and removes them with true, and kon_nr_wew works on the current
// enterprise or on all. Swapping such arguments would still compile, so check them against the
// labels.
const ProgramMenu screens{
    {"Zbiory danych"_t,
     {},
     {{"Przedsie`biorstwo"_t, [] { Wyb_zakl(); }},
      {"Podatnicy"_t, [] { Podatnik(); }},
      {"Urze`dy skarbowe"_t, edit_skarb},
      {"Sl`ownik urze`do`w skarbowych"_t, [] { Daj_US(); }},
      {"Progi podatkowe"_t, Tablica},
      {"Grupy KS`T"_t, [] { gr_krst(); }}}},
    {"Kontrahenci"_t,
     {},
     {{"Wszyscy"_t, [] { kontrahenci(); }},
      {"Stali"_t, [] { kontrahenci({.kind = contractor_kind::regular}); }},
      {"Jednokrotni"_t, [] { kontrahenci({.kind = contractor_kind::one_off}); }}}},
    {"Narze`dzia"_t,
     {},
     {{"Numery wewne`trzne kontrahento`w: to przedsie`biorstwo"_t, [] { kon_nr_wew(Enterprises::current); }},
      {"Numery wewne`trzne kontrahento`w: wszystkie przedsie`biorstwa"_t, [] { kon_nr_wew(Enterprises::all); }},
      {"Podsumowania miesie`cy: kontrola powto`rzen`"_t, [] { check_monthly_totals(false); }},
      {"Podsumowania miesie`cy: usunie`cie powto`rzen`"_t, [] { check_monthly_totals(true); }},
      {"Plik kontrolny VAT: ods`wiex`enie wpisu zakl`adu"_t, refresh_vat_control},
      {"Plik kontrolny VAT: zerowanie wpisu zakl`adu"_t, clear_vat_control},
      {"Plik kontrolny VAT: usunie`cie pliku"_t, [] { osp_del_pl(); }},
      {"Konwersja dokumento`w XML"_t, fxml_par1}}},
};

// The dorva:: prefix ties this definition to its declaration in modules.h. Without it a separate
// global function would arise, and the call in main would find nothing to link to.
ModuleProgram dorva::zizivaze_program()
{
    return {program::supervisor, "System DORVA - program ZIZIVAZE"_t, {&nn}, screens};
}
