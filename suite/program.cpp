/*
 * Holds the fixed table of the suite's programs and refreshes the installed flag of each:
 * modules() hands out the table and sa_moduly() walks it.
 */
#include "suite/program.h"

#include "platform/files/files.h"

#include <array>

namespace dorva {

std::span<const Module> modules()
{
    // Static, because the returned span only points at this array.
    static const std::array<Module, 9> all{{
        {program::supervisor, "Zizivaze systemu"_t, 101, _brv_zizivaze},
        {program::sales, "Sprzedax`, magazyny (obro`t towarowy)"_t, 103, _brv_sp_mg},
        {program::vat, "VAT (ewidencja, rozliczenie, deklaracja)"_t, 108, _brv_vat},
        {program::ledger, "Ksie`ga przychodo`w i rozchodo`w"_t, 102, _brv_vivuvu},
        {program::flat_rate, "Ewidencja ryczal`tu"_t, 109, _brv_vizivor},
        {program::accounting, "Finansowo-ksie`gowy (ksie`gi rachunkowe)"_t, 110, _brv_fk},
        {program::settlements, "Rozrachunki z kontrahentami + Kasa(Bank)"_t, 106, _brv_rozrach},
        {program::assets, "Amortyzacja s`rodko`w trwal`ych"_t, 107, _brv_sttr},
        {program::crm, "CRM - Zarza`dzanie relacjami z klientami"_t, 111, _brv_crm},
    }};
    return all;
}

void sa_moduly()
{
    // Both files must exist: for SP_MG, sp_mg.mem and dorva-sp_mg in the program folder. A const
    // Module still lets its flag be set, since installed is a reference.
    for (const Module& module : modules())
        module.installed = file_exists(module.mark()) && file_exists(program_folder() + module.file());
}

}
