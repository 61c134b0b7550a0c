// Settlements with contractors, cash desks and bank accounts.
#include "contractors/contractors.h"
#include "currency/currencies.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "start/cash_settings.h"
#include "start/settlement_settings.h"
#include "start/start.h"

using namespace dorva;

int main(int argc, char** argv)
{
    const ModuleProgram settlements{
        program::settlements,
        "System DORVA - program ROZRACHUNKI"_t,
        {&rr, &orr, &kas},
        {{"Sl`owniki"_t, {}, {{"Dokumenty"_t, edyc_dok}, {"Waluty"_t, ed_walut}, {"Sl`ownik walut"_t, wal_slo_}}}}};
    return run(settlements, argc, argv);
}
