/*
 * Builds document numbers from a template and takes them apart again: * stands for a digit, # for
 * free text, ! for the year and @ for the month. Marks give way to as many characters, so a
 * position found in the template also holds in the finished number. Reading a number back, testing
 * whether it fitted and laying input items over the fixed text all rely on that.
 */
#include "documents/numbering.h"

#include "documents/vat_registers.h"
#include "platform/console/form.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/parameters.h"
#include "tables/dokument.h"

#include <algorithm>

namespace dorva {

namespace {

constexpr char digit = '*', free_character = '#';

// From the first to the last of a character.
struct Run {
    std::size_t start = 0, length = 0;

    Run(std::string_view szablon, char mark)
    {
        if (const std::size_t found = szablon.find(mark); found != szablon.npos) {
            start = found;
            length = szablon.rfind(mark) - found + 1;
        }
    }
};

std::string with_date(std::string szablon, Date day)
{
    if (day.empty())
        day = qen_data();
    if (const std::size_t year = szablon.find("!!"); year != szablon.npos) {
        // For 2024 the mark !! takes substr(2), which is 24, and !!!! takes substr(0), the whole
        // year.
        const std::size_t digits = szablon.compare(year, 4, "!!!!") == 0 ? 4 : 2;
        szablon.replace(year, digits, str_zero(day.year(), 4).substr(4 - digits));
    }
    if (const std::size_t month = szablon.find("@@"); month != szablon.npos)
        szablon.replace(month, 2, str_zero(day.month(), 2));
    return szablon;
}

}

Date numbering_day(int year)
{
    return {year < 100 ? 1900 + year : year, qen_data().month(), 1};
}

std::string szabl_zloz(std::string_view szablon, int numer, std::string_view txt, Date day)
{
    const Run digits{szablon, digit}, text{szablon, free_character};
    std::string number = with_date(std::string{szablon}, day);
    number.replace(digits.start, digits.length, str(numer, static_cast<int>(digits.length)));
    return number.replace(text.start, text.length, fit(txt, text.length));
}

int szabl_num(std::string_view szablon, std::string_view number)
{
    const Run digits{szablon, digit};
    return static_cast<int>(number_from(part(number, digits.start, digits.length)));
}

std::string szabl_txt(std::string_view szablon, std::string_view number)
{
    const Run text{szablon, free_character};
    return part(number, text.start, text.length);
}

std::string_view fault_of_template(std::string_view szablon, std::string_view rodz_ewid)
{
    const auto kind = std::ranges::find(vat_register_kinds(), rodz_ewid, &VatRegisterKind::code);
    if (kind != vat_register_kinds().end() && kind->direction == 'z')
        return {}; // the supplier has numbered the document
    const std::size_t start = szablon.find(digit);
    if (start == szablon.npos)
        return "W teks`cie szablonu musi wyste`powac` przynajmniej 1 znak \"*\" !"_t;
    const std::size_t end = std::min(szablon.find_first_not_of(digit, start), szablon.size());
    if (end - start > 6)
        return "W teks`cie szablonu mox`e wyste`powac` maksymalnie 6 znako`w \"*\" !"_t;
    if (szablon.find(digit, end) != szablon.npos)
        return "W teks`cie szablonu mox`e wyste`powac` tylko jeden cia`g znako`w \"*\" !"_t;
    return {};
}

// With width 15, a text of 18 characters keeps 13 and gets two dots. The width must be at least 2,
// as the subtraction is unsigned.
std::string daj_nr_15(std::string_view number, std::size_t width, bool trimmed)
{
    const std::string text = trimmed ? trim(number) : rtrim(number);
    return text.size() > width ? first(text, width - 2) + ".." : fit(text, width);
}

// Reads the number back to see whether it fitted: 12345 cannot come back from four stars, so the
// result is empty. A template without stars passes untested.
std::string NewNumber::composed(Date day) const
{
    std::string whole = szabl_zloz(szablon, number, text, day);
    const bool fits = Run{szablon, digit}.length == 0 || szabl_num(szablon, whole) == number;
    return fits ? whole : std::string{};
}

void szabl_get(Form& form, int row, int column, NewNumber& number, std::function<Date()> day)
{
    // The text stands before or behind the digits: of its two items one is there.
    auto& before = form.field(row, column, {}, number.text);
    auto& digits = form.field(row, column, {}, number.number);
    auto& behind = form.field(row, column, {}, number.text);

    // Reads the template anew on each call, so a change to it moves the items. The closures refer
    // to number, which must outlive the form.
    const auto place = [&, row, column] {
        const auto put = [&](auto& item, char mark, char picture) {
            const Run run{number.szablon, mark};
            item.at(row, column + static_cast<int>(run.start)).picture(std::string(run.length, picture));
        };
        put(before, free_character, 'X');
        put(digits, digit, '9');
        put(behind, free_character, 'X');
    };
    const auto text_stands = [&number](bool before_digits) {
        const Run text{number.szablon, free_character}, digits{number.szablon, digit};
        return text.length > 0 && (text.start < digits.start) == before_digits;
    };
    before.enter(place).visible([=] { return text_stands(true); });
    digits.enter(place).visible([&number] { return Run{number.szablon, digit}.length > 0; });
    behind.enter(place).visible([=] { return text_stands(false); });
    form.shown(row, column, [&number, place, day = std::move(day)] {
        place();
        std::string fixed = with_date(number.szablon, day());
        std::ranges::replace(fixed, digit, ' ');
        std::ranges::replace(fixed, free_character, ' ');
        return rtrim(fixed);
    });
}

// The condition is asked under the lock, when no one else can be issuing a number of this type
// through here. The last number only rises: with 15 stored, 12 leaves it and 16 replaces it. The
// commit is left to the caller.
bool issue_number(Transaction& change, table::Dokument& type, int number, const Condition& used)
{
    if (!change.lock(type) || used())
        return false;
    if (type.nr_dow_os() < number)
        type.nr_dow_os = number;
    return true;
}

}
