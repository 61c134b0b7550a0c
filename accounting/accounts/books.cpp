/*
 * Decides under which establishment the chart is kept and converts between calendar days and
 * accounting periods through dajDateKO.
 */
#include "accounting/accounts/books.h"

#include "platform/text/number.h"
#include "suite/period.h"

namespace dorva {

bool common_books()
{
    return !blank(p_wsp());
}

std::string books_keeper()
{
    return common_books() ? p_wsp() : p_zkld();
}

std::string accounting_year(Date day)
{
    return dajDateKO(day, Reckoning::accounting).year_key();
}

int accounting_month(Date day)
{
    return dajDateKO(day, Reckoning::accounting).month();
}

std::string working_year()
{
    return accounting_year(working_day());
}

int working_month()
{
    return accounting_month(working_day());
}

// For an accounting year that begins in July, month 1 of "2023" gives 1 July 2023, and last_day
// for month 12 gives 30 June 2024.
Date first_day(std::string_view year, int month)
{
    return dajDateKO({static_cast<int>(number_from(year)), month, 1}, Reckoning::calendar);
}

Date last_day(std::string_view year, int month)
{
    return first_day(year, month).month_end();
}

std::string month_key(int month)
{
    return str(month, 2);
}

}
