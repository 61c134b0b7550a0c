/*
 * Makes the missing months of a taxpayer's year, writes a caller's change into them as one
 * transaction, and holds the checks and the colour used for typed values. Dod_sum_po is
 * change_all_months with a writer that does nothing. Among the checks only nieujemna can reject a
 * value.
 */
#include "tax/taxpayers/monthly_rows.h"

#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "records/monthly_records.h"
#include "suite/ask.h"
#include "suite/program.h"
#include "suite/settings/program_options.h"
#include "tables/podatn_s.h"
#include "tax/taxpayers/taxpayer_year.h"

namespace dorva {

namespace {

bool has_no_advance(const table::PodatnS& row)
{
    // Under a quarterly form only months 3, 6, 9 and 12 carry an advance: for April, 4 % 3 is 1,
    // so it has none.
    return is_quarterly(stored_tax_form(row)) && row.miesiac() % 3 != 0;
}

}

bool Dod_sum_po(int year, std::string_view taxpayer)
{
    return change_all_months(taxpayer, year, [](table::PodatnS&) {});
}

bool change_all_months(std::string_view taxpayer, int year, const std::function<void(table::PodatnS&)>& write)
{
    table::PodatnS row;
    const auto seek = [&](int month) { return row.by_month.seek(taxpayer, year, month); };
    const auto fill = [&](int month) {
        row.podatnik = taxpayer;
        row.rok = year;
        row.miesiac = month;
    };
    // The transaction covers both the adding and the writing. It ends with this if statement, so
    // Transaction::open() below can only find one that the caller began.
    if (Transaction change; add_missing_months(row, seek, fill)) {
        Range months = row.by_month.range(taxpayer, year);
        while (months.next()) {
            // `write` is tried on a detached copy first, and an unchanged month is skipped. A
            // changed month runs it twice, so it must give the same result both times and have no
            // other effects.
            table::PodatnS written = detached(row);
            write(written);
            if (written.equals(row))
                continue;
            if (!change.lock(row))
                return false;
            write(row);
        }
        return change.commit();
    }
    if (!Transaction::open()) // else the caller's change has failed with this one, and no key may be awaited
        message(months_not_made);
    return false;
}

bool nieujemna(Money amount)
{
    return amount >= zero_zl || refuse({"Wprowadzana wartos`c` nie mox`e byc` mniejsza od zera!"_t});
}

bool ok_zer_grosze(Money amount)
{
    // An amount of 12.50 leaves 50 and brings the warning; 12.00 leaves 0 and passes silently.
    if (qen_data().year() >= 2006 && amount.grosze() % 100 != 0)
        message(Lines{"Wprawadzana kwota na deklaracji PIT-5 lub PIT-5L"_t, "jest zaokra`glana do pel`nych zl`otych."_t,
                      "Do pola wprowadzono niezerowa` wartos`c` groszy."_t, "Informacja o groszach zostanie utracona !"_t});
    return true;
}

bool we_zal_d(const table::PodatnS& row)
{
    if (has_no_advance(row))
        message(Lines{"Zaliczka na podatek dochodowy przy rozliczaniu kwartalnym"_t,
                      "powinna byc` wpl`acana na koniec kwartal`u !"_t});
    return true;
}

Colour kolor_zal(const table::PodatnS& row)
{
    const bool marks = qenconfig() == program::supervisor || qenconfig() == program::accounting || qenconfig() == program::ledger;
    return marks && rows_are_coloured() && has_no_advance(row) ? Colour::alert : Colour::plain;
}

}
