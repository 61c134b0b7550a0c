/*
 * Turns months between the calendar and the accounting year, and asks for periods within such a
 * year. Callers always deal in accounting months, 1 being the first of the year; what the picker
 * and the month names expect depends on the running program, and the conversion is made here.
 */
#include "accounting/accounts/months.h"

#include "accounting/accounts/books.h"
#include "platform/console/form.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/period.h"
#include "suite/program.h"

#include <algorithm>

namespace dorva {

namespace {

// The month picker and the month names of all other programs count from January.
bool program_counts_accounting_months()
{
    return qenconfig() == program::accounting;
}

}

std::optional<int> pick_month(std::string_view year)
{
    // Proposes the current month of qen_data in the calendar year in which the accounting year
    // begins.
    const auto picked = pick_period({.preselected = {first_day(year).year(), qen_data().month()}});
    if (!picked)
        return {};
    return program_counts_accounting_months() ? picked->month : dajMscRokKO(*picked, Reckoning::accounting).month;
}

std::string accounting_month_name(int month)
{
    const std::string name = month_name(program_counts_accounting_months() ? month : first_day(working_year(), month).month());
    // Only the first word of the name is kept.
    return first(name, name.find(' '));
}

std::string month_and_year(std::string_view year, int month)
{
    return accounting_month_name(month) + " " + first_day(year, month).year_key();
}

bool fk_okres(std::string_view year, Date& from, Date& to)
{
    Form form{{10, 25, 14, 55}, "Podaj okres", "F2-Miesia`ce,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t};
    const auto in_year = [year](Date& day) { return !day.empty() && rok_ok(year, day); };
    const auto add = [&](int row, Text label, Date& day, Date (*of_month)(std::string_view, int)) {
        form.field(row, 27, label, day).leave([&] { return in_year(day); }).on(key::f2, [&day, year, of_month] {
            if (const auto month = pick_month(year))
                day = of_month(year, *month);
        });
    };
    add(12, "Data pocza`tkowa: "_t, from, first_day);
    add(13, "Data kon`cowa   : "_t, to, last_day);
    // `to` is tested for the year first, as rok_ok may move it; the order of the dates is compared
    // only when it was right.
    form.accept([&] { return in_year(to) && (from <= to || refuse({"Data pocza`tkowa jest wie`ksza nix` kon`cowa !"_t})); });
    return form.abandon(leave_form).run() != key::esc;
}

std::string mk_dod_tyt(Date from, Date to)
{
    return "Od: " + from.text() + "  do: " + to.text();
}

bool rok_ok(std::string_view year, Date& day)
{
    if (accounting_year(day) == year)
        return true;
    const int month = accounting_month(day);
    // Counting on from the first of the month can run past its end: in a year from January 2023,
    // 29 February 2024 becomes 1 March 2023, and std::min brings it back to 28 February.
    day = std::min(first_day(year, month) + (day.day() - 1), last_day(year, month));
    return refuse({"Nalex`y wpisac` rok "_t + str(day.year()) + " !"});
}

}
