// Settlements with contractors, cash desks and bank accounts.
#include "contractors/contractors.h"
#include "start/cash_settings.h"
#include "start/settlement_settings.h"
#include "start/start.h"

using namespace dorva;

int main(int argc, char** argv)
{
    const ModuleProgram settlements{program::settlements, "System DORVA - program ROZRACHUNKI"_t, {&rr, &orr, &kas}, {}};
    return run(settlements, argc, argv);
}
