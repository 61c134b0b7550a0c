// Sales and stock: the warehouses and the snapshots of their stock.
#include "contractors/contractors.h"
#include "exchange/conversion/conversion_screen.h"
#include "programs/modules/modules.h"
#include "stock/snapshot_upkeep.h"
#include "stock/warehouse_choices.h"
#include "stock/warehouse_filters.h"
#include "stock/warehouse_register.h"
#include "suite/settings/sales_settings.h"

using namespace dorva;

// Offers the warehouses, the upkeep of their stock snapshots, contractors and XML conversion.
// wyb_mag serves two lines, told apart by its mode. saved_marking() is called inside the lambda,
// hence anew at every choice; called while the menu is built, it would fix the marking of that
// moment for the whole run.
const ProgramMenu screens{
    {"Magazyny"_t, [] { wyb_mag({.mode = WarehouseMode::edit, .ebi = true}); }},
    {"Wybo`r magazyno`w"_t, [] { wyb_mag({.mode = WarehouseMode::mark, .marked = saved_marking()}); }},
    {"Magazyny operatoro`w"_t, choose_operators_warehouses},
    {"Kontrahenci"_t, [] { kontrahenci(); }},
    {"Stany magazynowe na dzien`"_t,
     {},
     {{"Porza`dkowanie"_t, [] { reind_stdz(); }}, {"Porza`dkowanie z kompresja`"_t, [] { reind_stdz({.kompres = true}); }}}},
    {"Konwersja dokumento`w XML"_t, fxml_par1},
};

ModuleProgram dorva::sp_mg_program()
{
    return {program::sales, "System DORVA - program SP_MG"_t, {&sp, &osp}, screens};
}
