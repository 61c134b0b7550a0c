/*
 * Tests the conversion between calendar and accounting months, the texts made from them, and the
 * choice of periods on the console. A Reckoned object sets the program, the working date and the
 * start of the accounting year, and the functions read these global values. Accounting months are
 * numbered from the start of that year, so with a start in April month 1 is April and month 12 is
 * March of the next calendar year.
 */
#include "suite/period.h"

#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "suite/program.h"

#include <gtest/gtest.h>

using namespace dorva;

namespace {

// A program on a working date, with an accounting year that begins in a month.
struct Reckoned {
    // The accounting year starts in the calendar year of the working date, even if that date lies
    // before it. The old values return when the object goes, so a test can use one after another.
    Reckoned(std::string_view code, Date day, int first_month)
        : program{qenconfig, std::string{code}}, date{qen_data, day}, begin{p_dpoczrok, Date{day.year(), first_month, 1}}
    {
    }
    Temporarily<std::string> program;
    Temporarily<Date> date, begin;
};

}

TEST(AccountingYear, NamesEachMonthByTheYearInWhichItBegan)
{
    const Reckoned accounting{program::accounting, {2024, 1, 1}, 4};
    // Month 10 counted from April 2024 is nine months later, January 2025.
    EXPECT_EQ(dajMscRokKO({2024, 10}, Reckoning::calendar), (Period{2025, 1}));
    EXPECT_EQ(dajMscRokKO({2025, 3}, Reckoning::accounting), (Period{2024, 12}));
    EXPECT_EQ(dajMscRokKO({2024, 4}, Reckoning::accounting), (Period{2024, 1}));

    // The way back can lose days: 31 May becomes 29 February, the last day of accounting month 2,
    // and returns as 29 May. An empty date stays empty.
    struct {
        Date calendar, accounting, back;
    } const days[]{
        {{2024, 4, 1}, {2024, 1, 1}, {2024, 4, 1}},      {{2024, 5, 31}, {2024, 2, 29}, {2024, 5, 29}},
        {{2024, 12, 31}, {2024, 9, 30}, {2024, 12, 30}}, {{2025, 1, 15}, {2024, 10, 15}, {2025, 1, 15}},
        {{2025, 3, 31}, {2024, 12, 31}, {2025, 3, 31}},  {{}, {}, {}},
    };
    for (const auto& day : days) {
        EXPECT_EQ(dajDateKO(day.calendar, Reckoning::accounting), day.accounting) << day.calendar.text();
        EXPECT_EQ(dajDateKO(day.accounting, Reckoning::calendar), day.back) << day.calendar.text();
    }
}

TEST(AccountingYear, IsTheCalendarsWhenItBeginsInJanuary)
{
    const Reckoned accounting{program::accounting, {2024, 5, 31}, 1};
    EXPECT_EQ(dajDateKO({2024, 5, 31}, Reckoning::accounting), Date(2024, 5, 31));
    // An empty start of the year also leaves the months as they are in the calendar.
    p_dpoczrok = Date{};
    EXPECT_EQ(dajMscRokKO({2024, 7}, Reckoning::calendar), (Period{2024, 7}));
    EXPECT_EQ(month_name(5), "maj        ");
}

TEST(Months, AreWrittenWithTheYearOfTheCalendar)
{
    {
        const Reckoned accounting{program::accounting, {2024, 1, 1}, 4};
        EXPECT_EQ(month_name(1), "kwiecien`     2024"_t);
        EXPECT_EQ(month_name(10), "styczen`      2025"_t);
        EXPECT_EQ(txtMscRok(1), "Kwiecien` 2024"_t);
        EXPECT_EQ(txtMscRok(10, {.before = "za ", .after = " r.", .capital = false}), "za styczen` 2025 r."_t);
        // A label given by the caller replaces the computed one; its blanks are reduced to one and
        // its first letter is made a capital.
        EXPECT_EQ(txtMscRok(2, {.labels = Lines(12, "maj   2020")}), "Maj 2020");
        EXPECT_EQ(fkrrrr(12), "2025");
        EXPECT_EQ(fkmieslata(1, 12).to, (Period{2025, 3}));
        EXPECT_EQ(mscRokNum(12), "03.2025");
        EXPECT_EQ(fkrrrrmm(1), "202404");
    }
    const Reckoned ledger{program::ledger, {2024, 7, 1}, 4}; // the accounting year counts in full accounting alone
    EXPECT_EQ(month_name(10), "paz`dziernik"_t);
    EXPECT_EQ(txtMscRok(10), "Paz`dziernik "_t);
    EXPECT_EQ(mscRokNum(10), "10.2024");
    // Months outside 1 to 12 give an empty text or question marks instead of an error.
    for (const int none : {0, 13}) {
        EXPECT_EQ(mscRokNum(none), "");
        EXPECT_EQ(fkrrrrmm(none), "");
        EXPECT_EQ(txtMscRok(none), " ????");
    }
}

TEST(PeriodPicker, StartsAtTheWorkingMonthAndChangesTheYear)
{
    const Reckoned ledger{program::ledger, {2024, 7, 15}, 1};
    ScriptedConsole console;
    console.press({key::enter});
    EXPECT_EQ(pick_period(), (Period{2024, 7}));
    console.press({key::esc});
    EXPECT_EQ(pick_period(), std::nullopt);
    // Left goes back to 2023 and Home to January of that year.
    console.press({key::left, key::home, key::enter});
    EXPECT_EQ(pick_period({.preselected = {}, .other_years = true}), (Period{2023, 1}));
}

TEST(PeriodPicker, EndsARangeNoEarlierThanItBegins)
{
    const Reckoned ledger{program::ledger, {2024, 7, 15}, 1};
    ScriptedConsole console;
    // Down moves from July to August as the start. For the end, Home stops at August rather than
    // January, so one more Down gives September.
    console.press({key::down, key::enter, key::home, key::down, key::enter});
    const auto range = pick_periods();
    ASSERT_TRUE(range);
    EXPECT_EQ(range->from, (Period{2024, 8}));
    EXPECT_EQ(range->to, (Period{2024, 9}));
}

TEST(PeriodPicker, ShowsMonthsOfTheAccountingYearOrOfTheCalendar)
{
    const Reckoned accounting{program::accounting, {2024, 2, 10}, 4};
    ScriptedConsole console;
    // The working month 2 is an accounting month here, so the list runs on to March 2025. Asked
    // for by the calendar, the same month is May 2024.
    console.look([&] { EXPECT_TRUE(console.shows("marzec       2025")); }).press({key::enter});
    EXPECT_EQ(pick_period(), (Period{2024, 2}));
    console.look([&] { EXPECT_FALSE(console.shows("2025")); }).press({key::enter});
    EXPECT_EQ(pick_period({.calendar = true}), (Period{2024, 5}));
}
