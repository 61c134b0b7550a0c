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
<<<<<<< HEAD
    const ModuleProgram settlements{program::settlements,
                                    "System DORVA - program ROZRACHUNKI"_t,
                                    {&rr, &orr, &kas},
                                    {{"Kontrahenci"_t,
                                      {},
                                      {{"Wszyscy"_t, [] { Ktr_rozrach(); }},
                                       {"Stali"_t, [] { Ktr_rozrach(contractor_kind::regular); }},
                                       {"Jednokrotni"_t, [] { Ktr_rozrach(contractor_kind::one_off); }}}},
                                     {"Sl`owniki"_t, {}, {{"Waluty"_t, ed_walut}, {"Sl`ownik walut"_t, wal_slo_}}}}};
=======
    const ModuleProgram settlements{
        program::settlements,
        "System DORVA - program ROZRACHUNKI"_t,
        {&rr, &orr, &kas},
        {{"Sl`owniki"_t, {}, {{"Dokumenty"_t, edyc_dok}, {"Waluty"_t, ed_walut}, {"Sl`ownik walut"_t, wal_slo_}}}}};
>>>>>>> documents
    return run(settlements, argc, argv);
}
