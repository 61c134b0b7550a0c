/*
 * Keeps and reads the status of each month of the books. A month counts as closed with any status
 * but "0", a year only when its twelfth month has "2"; without a record both are open. The
 * questions is_month_closed and is_year_closed are silent, while Rok_zamkniety, may_change_year
 * and Nast_rok_z also tell the user.
 */
#include "accounting/accounts/year_status.h"

#include "accounting/accounts/books.h"
#include "platform/console/dialog.h"
#include "records/monthly_records.h"
#include "tables/fk_stat.h"

namespace dorva {

namespace {

constexpr std::string_view open_month = "0", closed_year = "2";

// The month is tested as well, because Nast_rok_z comes here with records of all months.
bool closes_year(const table::FkStat& month)
{
    return month.miesiac() == month_key(12) && month.status() == closed_year;
}

}

// Months that already have a record keep their status, so a closed month is not opened again.
void Zrob_statusy(std::string_view year)
{
    table::FkStat status;
    const auto seek = [&](int month) { return status.by_month.seek(p_przds, books_keeper(), year, month_key(month)); };
    const auto fill = [&](int month) {
        status.przeds = p_przds();
        status.zaklad = books_keeper();
        status.rok = year;
        status.miesiac = month_key(month);
        status.status = open_month;
    };
    (void)add_missing_months(status, seek, fill); // tells by itself what went wrong
}

// Takes a calendar day: in a year that begins in April, 10 May is looked up as month 2.
bool is_month_closed(Date day)
{
    table::FkStat month;
    return month.by_month.seek(p_przds, books_keeper(), accounting_year(day), month_key(accounting_month(day))) &&
           month.status() != open_month;
}

bool is_year_closed(std::string_view year)
{
    table::FkStat month;
    return month.by_month.seek(p_przds, books_keeper(), year, month_key(12)) && closes_year(month);
}

bool Rok_zamkniety(bool closed, std::string_view year)
{
    if (closed)
        message("Rok obrachunkowy " + std::string{year} + " jest zamknie`ty !"_t);
    return closed;
}

bool may_change_year(std::string_view year)
{
    return !Rok_zamkniety(is_year_closed(year), year);
}

bool Nast_rok_z(std::string_view year)
{
    table::FkStat month;
    const auto closes_later_year = [&] { return month.rok() > year && closes_year(month); };
    // The cursor stays on the record found, and the message takes the year from it.
    if (!month.by_month.range(p_przds, books_keeper()).where(closes_later_year).first())
        return false;
    message({"Operacja nie jest mox`liwa."_t, "Rok naste`pny "_t + month.rok() + " jest zamknie`ty !"_t});
    return true;
}

}
