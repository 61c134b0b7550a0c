// Sales and stock: the warehouses and the snapshots of their stock.
#include "contractors/contractors.h"
#include "start/start.h"
#include "suite/settings/sales_settings.h"

using namespace dorva;

const ProgramMenu screens{
    {"Kontrahenci"_t, [] { kontrahenci(); }},
};

int main(int argc, char** argv)
{
    return run({program::sales, "System DORVA - program SP_MG"_t, {&sp, &osp}, screens}, argc, argv);
}
