/*
 * Asks the user, has the contribution computed and writes it into the taxpayer's sheet. The
 * setting from qenconfig picks the flat-rate calculation or the one on income. An empty result
 * ends the key's work with nothing stored. A monthly amount goes into the row that was passed in,
 * a yearly one into a December row that is looked up afterwards.
 */
#include "tax/health/sheet_keys.h"

#include "platform/console/dialog.h"
#include "platform/console/keyboard.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/period.h"
#include "suite/program.h"
#include "tables/podatn_s.h"
#include "tables/podatnik.h"
#include "tax/health/flat_rate.h"
#include "tax/health/monthly.h"
#include "tax/health/yearly.h"

namespace dorva {

namespace {

void store(table::PodatnS& row, MoneyField& field, Money amount)
{
    // The field changes only while the reservation is held; without it the row stays as it was.
    if (const Reservation reserved{row}; reserved)
        change_record(row, [&] { field = amount; });
}

}

void store_monthly_contribution(const table::Podatnik& taxpayer, table::PodatnS& row)
{
    if (!ask("Chcesz wyliczyc` skl`adke` zdrowotna` za wybrany miesia`c?"_t, true,
             {"Od roku 2022 skl`adka zdrowotna podatnika jest wyliczana"_t,
              "na podstawie dochodo`w za miesia`c poprzedzaja`cy miesia`c"_t,
              "za kto`ry jest opl`acana skl`adka zdrowotna, pomniejszonych"_t,
              "o skl`adke` na ubezpieczenie spol`eczne podatnika."_t}))
        return;
    // This is the row's own month; skl_zdr itself goes back to the income month.
    const Period month{row.rok(), row.miesiac()};
    const auto amount = qenconfig() == program::flat_rate ? skl_zdr_ry(row.podatnik(), month) : skl_zdr(taxpayer, month);
    if (amount)
        store(row, row.ubezp_zdr, *amount);
}

void store_yearly_contribution(const table::Podatnik& taxpayer, int year)
{
    console::drop_typed_ahead();
    if (!ask("Chcesz wyliczyc` skl`adke` zdrowotna` za rok "_t + str(year, 4) + "?"))
        return;
    const auto amount = skl_zdr_roczna(taxpayer.podatnik(), year, qenconfig() == program::flat_rate);
    if (!amount)
        return;
    // Sought only after the calculation, so a missing December loses the computed amount.
    if (table::PodatnS december; december.by_month.seek(taxpayer.podatnik, year, 12))
        store(december, december.ubez_zdr_r, *amount);
    else
        message("Brak miesia`ca 12-tego w danych podatnika!"_t);
}

}
