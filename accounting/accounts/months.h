// Months and periods of an accounting year, as the user chooses and reads them. The same in every program; see books.h.
#pragma once

#include "platform/text/date.h"

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

std::optional<int> pick_month(std::string_view year);
std::string accounting_month_name(int month);                 // "kwiecien`" for month 1 of a year that begins in April
std::string month_and_year(std::string_view year, int month); // the same with its calendar year

// Asks for a period within the year; the dates are proposed and take what the user enters. False when he gives up.
bool fk_okres(std::string_view year, Date& from, Date& to);
std::string mk_dod_tyt(Date from, Date to); // the period as a line for the title of a report

// Does the day lie in the year? If not, it is moved there by whole years, and the user is told.
bool rok_ok(std::string_view year, Date& day);

}
