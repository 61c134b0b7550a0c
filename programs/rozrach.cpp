// Settlements with contractors, cash desks and bank accounts.
#include "contractors/contractors.h"
#include "settlements/interest/rate_tables.h"
#include "settlements/payments/payment_screen.h"
#include "settlements/register/register_screen.h"
#include "start/start.h"
#include "suite/settings/cash_settings.h"
#include "suite/settings/settlement_settings.h"

using namespace dorva;

// In the order in which a user needs them; what all programs share comes behind them.
const ProgramMenu screens{
    {"Rozrachunki"_t,
     {},
     {{"Nalex`nos`ci"_t, [] { rozr_ind("s"); }},
      {"Zobowia`zania"_t, [] { rozr_ind("z"); }},
      {"Nalex`nos`ci i zobowia`zania"_t, [] { rozr_ind(); }}}},
    {"Zapl`aty"_t, {}, {{"Nalex`nos`ci"_t, [] { zaplata("s"); }}, {"Zobowia`zania"_t, [] { zaplata("z"); }}}},
    {"Wezwania i odsetki"_t, {}, {{"Stopy odsetek"_t, [] { rek_ods(); }}}},
    {"Kontrahenci"_t,
     {},
     {{"Wszyscy"_t, [] { Ktr_rozrach(); }},
      {"Stali"_t, [] { Ktr_rozrach(contractor_kind::regular); }},
      {"Jednokrotni"_t, [] { Ktr_rozrach(contractor_kind::one_off); }}}},
};

int main(int argc, char** argv)
{
    return run({program::settlements, "System DORVA - program ROZRACHUNKI"_t, {&rr, &orr, &kas}, screens}, argc, argv);
}
