/*
 * Three of these calls only lead to not_built_yet(); jpk_vamozna lets every month be changed
 * without asking.
 */
#include "jpk/bank_statement.h"
#include "jpk/markings.h"
#include "jpk/reported_month.h"
#include "suite/not_built_yet.h"

namespace dorva {

bool JPK_oz_vsp(Markings&)
{
    return not_built_yet();
}

bool JPK_oz_vzak(Markings&)
{
    return not_built_yet();
}

void jpk_rap(const table::Kasa&, const table::Wyciag&)
{
    not_built_yet();
}

bool jpk_vamozna(int, int)
{
    return true;
}

}
