/*
 * Moves the health contributions of a run of months one month on, for one taxpayer. The user
 * confirms and picks the months before anything is reserved or locked. The amounts and the
 * przes_sklz mark on the taxpayer then go into one transaction, so the shift is either complete
 * and marked as done or has not happened.
 */
#include "tax/sheet/contribution_shift.h"

#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "suite/parameters.h"
#include "suite/period.h"
#include "tables/podatn_s.h"
#include "tables/podatnik.h"

namespace dorva {

namespace {

std::optional<Periods> pick_months(int year, int month)
{
    // pick_periods takes no argument, so the working date is set to the wanted month just for the
    // length of the call.
    const Temporarily preselected{qen_data, Date{year, month, 1}};
    return pick_periods();
}

}

bool may_shift_contributions(const table::Podatnik& taxpayer, int year)
{
    return year == 2022 && !taxpayer.przes_sklz();
}

bool przes_sklzdr(table::Podatnik& taxpayer, int year, int month)
{
    if (!may_shift_contributions(taxpayer, year) ||
        !confirm(false, "chcesz przenies`c` skl`adki na naste`pne miesia`ce?"_t,
                 {"W zwia`zku z powrotnym przypisaniem skl`adki zdrowotnej do miesia`ca,"_t,
                  "w kto`rym jest ona opl`acana, nalex`y dotychczas wyliczone"_t, "skl`adki przenies`c` na naste`pny miesia`c."_t,
                  "Operacja mox`e byc` dokonywana jednokrotnie w roku 2022."_t}))
        return false;
    const auto months = pick_months(year, month);
    if (!months)
        return false;

    table::PodatnS row, before;
    const Reservation taxpayers{taxpayer};
    if (!taxpayers)
        return false;
    const auto rows = Reservation::of_table(row);
    Transaction change;
    if (!rows || !change.lock(taxpayer) || taxpayer.przes_sklz()) // another station may have been quicker
        return false;
    // Runs backwards because each month reads the old amount of the one before. For March to May,
    // May takes April's, April takes March's, and March takes February's; forwards, February's
    // amount would spread to all three.
    for (int shifted = months->to.month; shifted >= months->from.month; --shifted) {
        if (!row.by_month.seek(taxpayer.podatnik, year, shifted))
            continue;
        const bool has_predecessor = before.by_month.seek(taxpayer.podatnik, year, shifted - 1);
        if (!change.lock(row) || (has_predecessor && !change.lock(before)))
            return false;
        row.ubezp_zdr = has_predecessor ? before.ubezp_zdr() : zero_zl;
    }
    taxpayer.przes_sklz = true;
    return change.commit();
}

}
