// Months, quarters, and accounting years that begin in another month than January.
//
// An accounting year is named by the calendar year in which it begins, its months are counted from its first one. The
// full-accounting program keeps its working date in this reckoning, every other program in the calendar's.
#pragma once

#include "platform/text/date.h"
#include "platform/text/text.h"

#include <optional>
#include <string>

namespace dorva {

struct Period {
    int year = 0, month = 0; // month 1 to 12
    friend auto operator<=>(const Period&, const Period&) = default;
};

Period months_after(Period period, int months); // before it for a negative number

// Name of a month of the working year, blanks at the end; with its calendar year when the running program keeps an accounting
// year that begins after January. It follows p_dpoczrok by itself (ModTabMies).
std::string month_name(int month);
std::string calendar_month_name(int month); // "maj", in every program

enum class Reckoning { calendar, accounting };
Period dajMscRokKO(Period period, Reckoning to);
Date dajDateKO(Date day, Reckoning to = Reckoning::calendar); // the day is lowered to the length of the month
Period calendar_period(int month);                            // of a month of the running program's working year
Date working_day();                                           // the working date, in the calendar also in full accounting

int SprDzienKO(int day, int month, int year); // the day, lowered to the length of that month

struct MonthText {
    std::string before{}, after{}; // stand on either side of the month
    bool capital = true;           // the name begins with a capital letter
    Lines labels{};                // twelve labels like those of month_name(), to be used instead
};
std::string txtMscRok(int month, const MonthText& text = {}); // "Kwiecien` 2024" where the label has a year, else "Kwiecien` "

// The calendar month of a month of the working year; empty for a number that is no month.
std::string mscRokNum(int month); // "04.2024"
std::string fkrrrrmm(int month);  // "202404"
std::string fkrrrr(int month);    // "2024"

struct Periods {
    Period from, to;
};
Periods fkmieslata(int from, int to); // the same for both ends of a span; zeros for a number that is no month

// Pickers. Nothing when the user gives up.
struct PeriodPick {
    Period preselected{};        // default: the month of the working date
    bool other_years = false;    // the year can be changed
    bool calendar = false;       // calendar months, also in an accounting year
    std::optional<int> column{}; // of the list; default: centred
};
std::optional<Period> pick_period(const PeriodPick& pick = {});
std::optional<Periods> pick_periods();                // of the working year
std::optional<int> pick_quarter(int preselected = 0); // 1 to 4

}
