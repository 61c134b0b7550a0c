/*
 * Converts months and dates between the calendar and an accounting year that begins later, and
 * builds month names, texts and pickers on that. The shift comes from p_dpoczrok; month numbers
 * taken here belong to the year of qen_data, which full accounting keeps in its own reckoning.
 * calendar_period() leads such a number to its calendar month, and the texts and spans go through
 * it. The conversions dajMscRokKO() and dajDateKO() shift in whichever program runs, so callers
 * decide whether a shift is due.
 */
#include "suite/period.h"

#include "platform/console/keys.h"
#include "platform/console/menu.h"
#include "platform/text/number.h"
#include "suite/program.h"

#include <algorithm>
#include <array>

namespace dorva {

namespace {

constexpr std::array<Text, 12> names{"styczen`"_t, "luty"_t,      "marzec"_t,    "kwiecien`"_t,    "maj"_t,      "czerwiec"_t,
                                     "lipiec"_t,   "sierpien`"_t, "wrzesien`"_t, "paz`dziernik"_t, "listopad"_t, "grudzien`"_t};

// Months by which the accounting year begins after the calendar's.
int months_later()
{
    // A year that begins on 1 April gives 3; an unset date counts as January.
    return p_dpoczrok().empty() ? 0 : p_dpoczrok().month() - 1;
}

bool keeps_accounting_year()
{
    return qenconfig() == program::accounting && months_later() > 0;
}

bool is_month(int month)
{
    return month >= 1 && month <= 12;
}

// In the calendar, of a month in the reckoning of the running program.
Period in_calendar(Period period)
{
    return keeps_accounting_year() ? dajMscRokKO(period, Reckoning::calendar) : period;
}

// The month must be 1 to 12, as it indexes the table. 11 is the length of the longest name,
// October's.
std::string name_of(Period calendar)
{
    return fit(names[static_cast<std::size_t>(calendar.month - 1)], 11);
}

// The year has to stay last, after a blank: txtMscRok() takes it from there.
std::string name_with_year(Period calendar)
{
    return name_of(calendar) + "  " + str(calendar.year);
}

}

// Counts months from year 0, with January as 0: November 2024 plus 3 is 24298 + 3 = 24301, which
// is 2025 and remainder 1, so February 2025. The sum must not fall below zero, where division
// would round the wrong way.
Period months_after(Period period, int months)
{
    const int count = period.year * 12 + period.month - 1 + months;
    return {count / 12, count % 12 + 1};
}

// With a year from April and 2024 as the working year, month 10 is January 2025.
std::string month_name(int month)
{
    const Period period = calendar_period(month);
    return keeps_accounting_year() ? name_with_year(period) : name_of(period);
}

std::string calendar_month_name(int month)
{
    return names[static_cast<std::size_t>(month - 1)];
}

// With a year from April, calendar February 2025 is accounting month 11 of 2024, and back.
Period dajMscRokKO(Period period, Reckoning to)
{
    return months_after(period, to == Reckoning::calendar ? months_later() : -months_later());
}

// Lowering the day can't be undone: with a year from April, 31 May 2024 becomes 29 February 2024,
// which converts back to 29 May. An empty date stays empty.
Date dajDateKO(Date day, Reckoning to)
{
    if (day.empty())
        return day;
    const Period month = dajMscRokKO({day.year(), day.month()}, to);
    return {month.year, month.month, SprDzienKO(day.day(), month.month, month.year)};
}

// A number that is no month leaves the day unchanged.
int SprDzienKO(int day, int month, int year)
{
    return is_month(month) ? std::min(day, Date{year, month, 1}.month_end().day()) : day;
}

// Doesn't check the month; callers that may get another number test it first.
Period calendar_period(int month)
{
    return in_calendar({qen_data().year(), month});
}

std::string txtMscRok(int month, const MonthText& text)
{
    // Own labels must number twelve, as at() throws beyond their end.
    const std::string label = !is_month(month)      ? " ????"
                              : text.labels.empty() ? month_name(month)
                                                    : text.labels.at(static_cast<std::size_t>(month - 1));
    // The name ends at the first blank, the year follows the last. A name that fills all 11 places
    // has no blank; without the test, npos + 1 would be 0 and its first four letters would pass
    // for the year.
    const std::string name = first(label, label.find(' ')),
                      year = label.find(' ') == label.npos ? "" : part(label, label.rfind(' ') + 1, 4);
    return text.before + (text.capital ? capitalised(name) : name) + ' ' + year + text.after;
}

std::string mscRokNum(int month)
{
    if (!is_month(month))
        return {};
    const Period period = calendar_period(month);
    return str_zero(period.month, 2) + '.' + str_zero(period.year, 4);
}

std::string fkrrrrmm(int month)
{
    const std::string text = mscRokNum(month);
    return part(text, 3) + first(text, 2);
}

std::string fkrrrr(int month)
{
    return part(mscRokNum(month), 3);
}

// Each end is converted by itself, so a span may cross calendar years: months 1 to 12 of a year
// from April 2024 give April 2024 to March 2025.
Periods fkmieslata(int from, int to)
{
    const auto period = [](int month) { return is_month(month) ? calendar_period(month) : Period{}; };
    return {period(from), period(to)};
}

// In full accounting the chosen calendar_day is used while it still converts to qen_data, which
// keeps a 31 May that was lowered to 29. Once qen_data has been changed otherwise, it is converted
// instead.
Date working_day()
{
    if (qenconfig() != program::accounting)
        return qen_data();
    // The day in qen_data has been lowered if its month of the accounting year is shorter than the calendar month.
    return dajDateKO(calendar_day(), Reckoning::accounting) == qen_data() ? calendar_day() : dajDateKO(qen_data());
}

// The result is in the running program's reckoning, even where the list shows calendar names and
// years, unless pick.calendar is set.
std::optional<Period> pick_period(const PeriodPick& pick)
{
    const Date today = pick.calendar ? working_day() : qen_data();
    Period period = is_month(pick.preselected.month) ? pick.preselected : Period{today.year(), today.month()};
    if (period.year == 0)
        period.year = today.year();
    while (true) {
        Menu months;
        months.title = "Rok "_t + str(period.year);
        months.preselected = period.month;
        months.column = pick.column;
        for (int month = 1; month <= 12; ++month) {
            const Period shown{period.year, month};
            months.lines.push_back(pick.calendar || !keeps_accounting_year() ? name_of(shown)
                                                                             : name_with_year(in_calendar(shown)));
        }
        if (pick.other_years) {
            months.hints = "Enter-Wybo`r,\x1B/\x1A-Inny rok,Esc-Rezygnacja"_t;
            months.end_keys = {key::left, key::right};
        }
        // The month is kept when an arrow key changes the year, and the menu is built anew because
        // its title and names depend on that year.
        period.month = months.run();
        if (period.month == 0)
            return {};
        if (months.ended_by != key::left && months.ended_by != key::right)
            return period;
        period.year += months.ended_by == key::left ? -1 : 1;
    }
}

std::optional<Periods> pick_periods()
{
    const int year = qen_data().year();
    Menu months;
    months.title = "Od miesia`ca"_t;
    months.preselected = qen_data().month();
    for (int month = 1; month <= 12; ++month)
        months.lines.push_back(month_name(month));
    const int from = months.run();
    if (from == 0)
        return {};
    months.title = "Do miesia`ca"_t;
    months.preselected = from;
    // The second list reuses the names but enables only months from the first choice on, so the
    // span never runs backwards.
    for (int month = 1; month <= 12; ++month)
        months.enabled.push_back(month >= from);
    const int to = months.run();
    if (to == 0)
        return {};
    return Periods{{year, from}, {year, to}};
}

std::optional<int> pick_quarter(int preselected)
{
    // Rounds the month up to its quarter: 3 gives 5 / 3 = 1, 4 gives 6 / 3 = 2. In full accounting
    // these are quarters of the accounting year.
    const int quarter = menu({"I kwartal`"_t, "II kwartal`"_t, "III kwartal`"_t, "IV kwartal`"_t},
                             "Rok "_t + str(qen_data().year()), preselected ? preselected : (qen_data().month() + 2) / 3);
    return quarter ? std::optional{quarter} : std::nullopt;
}

}
