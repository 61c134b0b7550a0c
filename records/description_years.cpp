/*
 * Keeps descriptions of economic events apart by working year and carries older ones into a new
 * year. A setting, one for the common table and another for an enterprise's own, tells whether and
 * since when they are yearly, and the range shown to the user follows from it. Both ways of
 * copying, on request and by the yearly offer, end in carry_on, which locks the table, draws new
 * codes from free_code and commits everything as one transaction. The year is text of four
 * characters, blank for none.
 */
#include "records/description_years.h"

#include "platform/console/dialog.h"
#include "platform/console/menu.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/parameters.h"
#include "tables/opis.h"

#include <algorithm>
#include <set>

namespace dorva {

namespace {

// Blanks sort before digits, so this is also the lowest key of a year.
constexpr std::string_view no_year = "    ";

std::string working_year()
{
    return str(qen_data().year(), 4);
}

std::string last_year()
{
    return str(qen_data().year() - 1, 4);
}

// The same type serves both tables; the common one is recognised by its place in the main folder.
bool are_common(const table::Opis& descriptions)
{
    return descriptions.path() == table::Opis{main_folder()}.path();
}

// The year in which they came to be kept for each year apart, 0 when they are not.
int yearly_since(const table::Opis& descriptions)
{
    return static_cast<int>(number_from(are_common(descriptions) ? p_zgrocz0() : p_zgroczne()));
}

// In 2024 this runs from the blanks to 2023, so descriptions without a year count as earlier ones.
Range earlier(table::Opis& descriptions)
{
    return descriptions.by_year_and_text.range_between({no_year}, {last_year()});
}

// Marks the descriptions of a year, or of none, as carried on, and copies them into the working year as far as there are codes.
// Another station may have done it since the user was asked: `is_due` looks again.
enum class Copied { all, some, none };
Copied carry_on(table::Opis& descriptions, std::string_view year, Text what, bool copying = true, const Condition& is_due = {})
{
    const Notice notice{what};
    // A second cursor on the same table: it goes to the appended records while the first stays on
    // the old one that is being copied.
    table::Opis added{descriptions};
    Transaction change;
    if (!change.lock_all(descriptions))
        return Copied::none;
    // Nothing is left to do then, so the caller gets the answer that brings no message.
    if (is_due && !is_due())
        return Copied::all;
    bool all_copied = true;
    Range old = descriptions.by_year_and_text.range(year);
    while (all_copied && old.next()) {
        if (!change.lock(descriptions))
            return Copied::none;
        if (copying) {
            // Asked again for each copy, so the codes run on: after a highest code of 120 come 121
            // and 122. When they run out, the copies made so far are still committed.
            if (const auto code = free_code(added)) {
                if (!change.append(added))
                    return Copied::none;
                // The code and year must be set after this, as it brings over those of the old
                // record. The old one is marked later still, so the copy does not inherit the
                // mark.
                added.take(descriptions);
                added.opis = *code;
                added.rok = working_year();
            } else {
                all_copied = false;
            }
        }
        descriptions.nieuzywane = true;
    }
    return !change.commit() ? Copied::none : all_copied ? Copied::all : Copied::some;
}

// Blanks for the descriptions of no year, nothing when the user gives up or there are no earlier ones.
std::optional<std::string> choose_year(table::Opis& descriptions, std::string_view start)
{
    // The set drops repeats and sorts downwards: 2023, 2021, then the blanks of no year.
    std::set<std::string, std::greater<>> found;
    for (Range all = earlier(descriptions); all.next();)
        found.insert(descriptions.rok());
    if (found.empty())
        return {};
    const Lines years{found.begin(), found.end()};
    const auto line = [](std::string_view year) {
        return year == no_year ? " Poprzednie lata " : " Rok: " + std::string{year} + ' ';
    };
    Menu menu;
    menu.title = "Wybierz rok";
    std::ranges::transform(years, std::back_inserter(menu.lines), line);
    // An empty start would turn into four blanks and match the entry of no year, hence the
    // separate test for it below. Menu lines count from 1, positions in the vector from 0.
    const auto wanted = std::ranges::find(years, start == before_years ? std::string{no_year} : fit_right(trim(start), 4));
    if (wanted != years.end() && !blank(start))
        menu.preselected = static_cast<int>(wanted - years.begin()) + 1;
    while (true) {
        const int chosen = menu.run();
        if (chosen == 0) {
            if (confirm(true, "Chcesz wyjs`c` bez kopiowania zdarzen` gospodarczych ?"_t))
                return {};
            continue;
        }
        const std::string& year = years[static_cast<std::size_t>(chosen - 1)];
        if (confirm(true, "Chcesz skopiowac` zdarzenia gospodarcze z okresu: "_t + (year == no_year ? line(year) : year + " ?")))
            return year;
        menu.preselected = chosen;
    }
}

}

bool opzgrocz(const table::Opis& descriptions)
{
    return yearly_since(descriptions) > 0;
}

// A working date before the first year that has descriptions shows those from the time when they were not yearly.
std::string zgqendata(const table::Opis& descriptions)
{
    // With 2010 in the setting and a first dated description of 2008, the working year 2008 gives
    // 2008, but 2007 gives blanks.
    int first_year = yearly_since(descriptions);
    if (first_year == 0)
        return std::string{no_year};
    table::Opis first{descriptions};
    // This key lies behind the blanks, so descriptions without a year are passed over.
    if (first.by_year_and_text.seek_from("0001"))
        first_year = std::min(first_year, static_cast<int>(number_from(first.rok())));
    return qen_data().year() < first_year ? std::string{no_year} : working_year();
}

Range descriptions_of_working_year(table::Opis& descriptions)
{
    return opzgrocz(descriptions) ? descriptions.by_year_and_text.range(zgqendata(descriptions)) : descriptions.by_text.range();
}

bool sa_zdarzenia(const table::Opis& descriptions)
{
    // A copy is searched, so the caller's cursor stays where it is.
    table::Opis any{descriptions};
    return !earlier(any).empty();
}

// An enterprise's own go on behind the common ones, which its books may name.
std::optional<std::string> free_code(const table::Opis& descriptions)
{
    const auto highest = [](table::Opis table) { return table.by_code.seek_last() ? number_from(table.opis()) : 0; };
    // One more than the highest code, so gaps are not filled. The common table counts only while
    // the given one has no codes: with 350 as its highest, an enterprise's first own code is 351.
    double code = highest(descriptions);
    if (code == 0)
        code = highest(table::Opis{main_folder()});
    return code < 9999 ? std::optional{str(code + 1, 4)} : std::nullopt;
}

bool opisyzroku(table::Opis& descriptions, std::string_view start)
{
    const auto year = open_tables({&descriptions}) ? choose_year(descriptions, start) : std::nullopt;
    if (!year)
        return false;
    const Copied copied = carry_on(descriptions, *year, "kopiowanie zdarzen` gospodarczych..."_t);
    if (copied == Copied::none)
        message("Zdarzenia gospodarcze nie zostal`y skopiowane !"_t);
    else if (copied == Copied::some)
        message("Nie udal`o sie` skopiowac` wszystkich zdarzen` !"_t);
    return copied != Copied::none;
}

void sprop2rok()
{
    table::Opis descriptions;
    if (!open_tables({&descriptions}) || !opzgrocz(descriptions))
        return;
    Order& by_year = descriptions.by_year_and_text;
    // The order matters: the second seek leaves the cursor on the first description of last year,
    // and its mark tells whether that year has been dealt with.
    const auto is_due = [&] { return !by_year.seek(working_year()) && by_year.seek(last_year()) && !descriptions.nieuzywane(); };
    if (!is_due())
        return;
    // A refusal also goes on to carry_on, which then just sets the marks, so that the question
    // does not come back.
    const bool copying = confirm(true, "Chcesz przepisac` zdarzenia gospodarcze ?"_t,
                                 {"Nie wprowadzono zdarzen` gospodarczych w roku: "_t + working_year(),
                                  "Program umox`liwia przepisanie ich z poprzedniego roku"_t});
    const Text what = copying ? "przepisywanie zdarzen` gospodarczych..."_t : "zaznaczanie nieux`ywania zdarzen` gosp..."_t;
    const std::string subject = "Zdarzenia gospodarcze na rok: "_t + working_year();
    const Copied copied = carry_on(descriptions, last_year(), what, copying, is_due);
    if (copied == Copied::none)
        message({subject, "nie zostal`y przepisane !"_t});
    else if (copied == Copied::some)
        message({subject, "nie zostal`y w cal`os`ci przepisane !"_t, "Liczba wszystkich zdarzen` osia`gne`l`a 9999"_t});
}

}
