// Supervisor: the registers that all programs share.
#include "contractors/contractors.h"
#include "currency/currencies.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "start/other_settings.h"
#include "start/start.h"

using namespace dorva;

int main(int argc, char** argv)
{
    const ModuleProgram supervisor{program::supervisor,
                                   "System DORVA - program ZIZIVAZE"_t,
                                   {&nn},
                                   {{"Kontrahenci"_t,
                                     {},
                                     {{"Wszyscy"_t, [] { kontrahenci(); }},
                                      {"Stali"_t, [] { kontrahenci(contractor_kind::regular); }},
                                      {"Jednokrotni"_t, [] { kontrahenci(contractor_kind::one_off); }}}},
                                    {"Zbiory danych"_t, {}, {{"Dokumenty"_t, edyc_dok}}},
                                    {"Sl`owniki"_t, {}, {{"Waluty"_t, ed_walut}, {"Sl`ownik walut"_t, wal_slo_}}}}};
    return run(supervisor, argc, argv);
}
