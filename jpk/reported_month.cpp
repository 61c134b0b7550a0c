/*
 * Guards a VAT month whose file was made: changing it needs the user's consent, which also removes
 * the mark.
 */
#include "jpk/reported_month.h"

#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/parameters.h"
#include "suite/period.h"
#include "tables/sumy_vat.h"

namespace dorva {

bool jpk_vamozna(int year, int month)
{
    table::SumyVat totals;
    if (!totals.by_month.seek(p_przds, year, month) || totals.jpk() == 0)
        return true;
    if (!confirm(true, "Czy chcesz przeprowadzic` edycje` rejestro`w ?"_t,
                 {"JPK za miesia`c "_t + capitalised(calendar_month_name(month)) + str(year, 5) + " zostal` jux` wykonany!"_t}))
        return false;
    // If the record cannot be changed, that result is returned and the month stays closed.
    return change_record(totals, [&] { totals.jpk = 0; });
}

}
