/*
 * Keeps typed values as text in one table, each with a type letter, a length and a count of
 * decimals. Storing encodes the value, finds its key and overwrites or appends the record inside
 * one change; reading decodes the first record found by that letter. Each operation goes through
 * values_of, which checks the key and opens the table.
 */
#include "records/additional_data.h"

#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/parameters.h"
#include "tables/dod_dane.h"

#include <charconv>
#include <cmath>

namespace dorva {

namespace {

struct Encoded {
    std::string_view type;
    std::string text;
    std::size_t decimals = 0;
};

std::optional<Encoded> encoded(const std::string& text)
{
    return Encoded{"C", text};
}

std::optional<Encoded> encoded(bool flag)
{
    return Encoded{"L", flag ? "T" : "N"};
}

// All the digits that the number needs to be read back; its whole part is right-aligned in ten places.
std::optional<Encoded> encoded(double number)
{
    constexpr std::size_t whole_places = 10;
    char digits[100]; // the count of decimals is stored in two places
    const auto [end, failure] = std::to_chars(std::begin(digits), std::end(digits), number, std::chars_format::fixed);
    // Infinity and NaN are written as words without an error, so they need a test of their own;
    // failure tells of a number too long for the buffer.
    if (!std::isfinite(number) || failure != std::errc{})
        return {};
    const std::string text{digits, end};
    const std::size_t point = std::min(text.find('.'), text.size());
    // For 12.5 the point is at 2: eight blanks, the digits and one decimal. Without a point the
    // whole length counts, so 7 gets nine blanks. The inner minimum keeps the unsigned subtraction
    // from wrapping when the whole part is longer than ten.
    return Encoded{"N", std::string(whole_places - std::min(point, whole_places), ' ') + text, part(text, point + 1).size()};
}

AdditionalValue decoded(const table::DodDane& record)
{
    const std::string text = first(record.wartosc(), static_cast<std::size_t>(record.dlugosc()));
    if (record.typ() == "L")
        return text == "T";
    if (record.typ() != "N")
        return text;
    // The parser takes no leading blanks, so the alignment must go first. Text that is no number
    // gives 0.
    const std::string digits = trim(text);
    double number = 0;
    std::from_chars(digits.data(), digits.data() + digits.size(), number);
    return number;
}

// Nothing when the key does not fit the table, where it would be cut to that of another value, or the table cannot be opened.
std::optional<Range> values_of(table::DodDane& record, std::string_view odnosnik, std::optional<int> nr_pola)
{
    // A missing number passes both range tests: it counts as 0 in the first, and an empty optional
    // is never greater than a value.
    if (std::ssize(odnosnik) > record.odnosnik.width() || nr_pola.value_or(0) < 0 || nr_pola > 9999 || !open_tables({&record}))
        return {};
    return nr_pola ? record.by_reference.range(p_zkld, odnosnik, str(*nr_pola, 4)) : record.by_reference.range(p_zkld, odnosnik);
}

bool erase(std::string_view odnosnik, std::optional<int> nr_pola)
{
    table::DodDane record;
    auto values = values_of(record, odnosnik, nr_pola);
    if (!values)
        return false;
    Transaction change;
    return erase_all(change, *values) && change.commit();
}

}

bool SetDodDane(std::string_view odnosnik, int nr_pola, const AdditionalValue& wartosc)
{
    table::DodDane record;
    const auto value = std::visit([](const auto& typed) { return encoded(typed); }, wartosc);
    auto stored = values_of(record, odnosnik, nr_pola);
    if (!stored || !value || std::ssize(value->text) > record.wartosc.width())
        return false;
    Transaction change;
    // The table is locked before the lookup; otherwise two stations could both find nothing and
    // both append the same key. A successful lookup leaves the record on the row to be
    // overwritten.
    if (!change.lock_all(record) || !(stored->first() ? change.lock(record) : change.append(record)))
        return false;
    record.zaklad = p_zkld();
    record.odnosnik = odnosnik;
    record.nr_pola = str(nr_pola, 4);
    record.typ = value->type;
    record.dlugosc = static_cast<int>(value->text.size());
    record.ulamek = static_cast<int>(value->decimals);
    record.wartosc = value->text;
    return change.commit();
}

std::optional<AdditionalValue> GetDodDane(std::string_view odnosnik, std::optional<int> nr_pola)
{
    table::DodDane record;
    auto values = values_of(record, odnosnik, nr_pola);
    if (!values || !values->first())
        return {};
    return decoded(record);
}

bool delDodDane(std::string_view odnosnik, int nr_pola)
{
    return erase(odnosnik, nr_pola);
}

bool delAllDane(std::string_view odnosnik)
{
    return erase(odnosnik, {});
}

}
