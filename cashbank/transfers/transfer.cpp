/*
 * Fills only what is empty; a date or currency already given stays.
 */
#include "cashbank/transfers/transfer.h"

#include "suite/period.h"

namespace dorva {

void fill_defaults(Transfer& transfer)
{
    if (transfer.data.empty())
        transfer.data = working_day();
    if (blank(transfer.waluta))
        transfer.waluta = "PLN";
}

}
