// Months, quarters, and accounting years that begin in another month than January.
//
// An accounting year is named by the calendar year in which it begins, its months are counted from its first one. The
// full-accounting program keeps its working date in this reckoning, every other program in the calendar's.
#pragma once

#include "platform/text/date.h"

#include <optional>
#include <string>

namespace dorva {

struct Period {
    int year = 0, month = 0; // month 1 to 12
    friend auto operator<=>(const Period&, const Period&) = default;
};

// Name of a month of the working year (Tab_Mies), blanks at the end; with its calendar year when the running program
// keeps an accounting year that begins after January.
std::string month_name(int month);
std::string calendar_month_name(int month); // "maj", in every program

enum class Reckoning { calendar, accounting };
Period dajMscRokKO(Period period, Reckoning to);
Date dajDateKO(Date day, Reckoning to = Reckoning::calendar); // the day is lowered to the length of the month
Period calendar_period(int month);                            // of a month of the running program's working year
Date working_day();                                           // the working date, in the calendar also in full accounting

std::string txtMscRok(int month); // "Kwiecien` 2024" where month_name() has the year, else "Kwiecien` "
std::string mscRokNum(int month); // "04.2024"
std::string fkrrrrmm(int month);  // "202404"

// Pickers. Nothing when the user gives up.
struct PeriodPick {
    Period preselected{};     // default: the month of the working date
    bool other_years = false; // the year can be changed
    bool calendar = false;    // calendar months, also in an accounting year
};
std::optional<Period> pick_period(const PeriodPick& pick = {}); // WYB_OKRESU
struct Periods {
    Period from, to;
};
std::optional<Periods> pick_periods();                // of the working year
std::optional<int> pick_quarter(int preselected = 0); // WYB_KWARTALU: 1 to 4

}
