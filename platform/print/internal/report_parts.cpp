// What the columns of a list show, and what the user can demand of them.
#include "platform/print/internal/report_parts.h"

#include "platform/text/number.h"

#include <array>

namespace dorva::report {

namespace {

using Test = Condition::Test;

// Decides how the values of a list's columns are shown, which tests suit each type of column, and
// whether a value meets a condition. tests_for() limits what can be asked, and Condition::holds()
// counts on it: a test meant for texts must not reach another type. Column::shown() serves both
// the cells and told(), which words a condition for the user. Texts are compared without regard to
// letter case or outer spaces, and emptiness has one meaning for each type, set in is_empty().
struct TestName {
    Test test;
    Text name;
};
// name() takes the entry by position, so the order here must be that of the values of
// Condition::Test.
constexpr std::array names{
    TestName{Test::none, "bez warunku"_t}, TestName{Test::contains, "zawiera"_t},     TestName{Test::begins, "zaczyna sie` od"_t},
    TestName{Test::between, "od - do"_t},  TestName{Test::at_least, "co najmniej"_t}, TestName{Test::at_most, "co najwyx`ej"_t},
    TestName{Test::equals, "ro`wne"_t},    TestName{Test::differs, "ro`x`ne od"_t},   TestName{Test::empty, "puste"_t},
    TestName{Test::filled, "niepuste"_t},
};

std::string amount_picture(int decimals)
{
    // Two decimals give "999 999 999 999.99", none gives no point at all.
    return "999 999 999 999" + (decimals > 0 ? '.' + std::string(static_cast<std::size_t>(decimals), '9') : "");
}

// Zero, false and blank text count as empty. An overload for each type keeps numbers and flags
// from being converted into one another.
bool is_empty(const PrintValue& value)
{
    struct {
        bool operator()(std::monostate) const { return true; }
        bool operator()(const std::string& text) const { return blank(text); }
        bool operator()(Date date) const { return date.empty(); }
        bool operator()(Money amount) const { return amount == zero_zl; }
        bool operator()(double number) const { return number == 0; }
        bool operator()(int number) const { return number == 0; }
        bool operator()(bool flag) const { return !flag; }
    } const test;
    return std::visit(test, value);
}

// A text or date left out is no bound.
bool can_be_left_out(const PrintValue& value)
{
    return std::holds_alternative<std::string>(value) || std::holds_alternative<Date>(value);
}

// Texts as the Polish alphabet has them, in any letter case.
PrintValue comparable(const PrintValue& value)
{
    const auto* text = std::get_if<std::string>(&value);
    return text ? collation_key(lower(trim(*text))) : value;
}

// Works on lowered text rather than on collation keys. It is false for other types, so in holds()
// the rule for beginnings leaves dates and numbers alone.
bool begins_with(const PrintValue& value, const PrintValue& beginning)
{
    const auto *text = std::get_if<std::string>(&value), *sought = std::get_if<std::string>(&beginning);
    return text && sought && lower(trim(*text)).starts_with(lower(trim(*sought)));
}

}

Text name(Test test)
{
    return names[static_cast<std::size_t>(test)].name;
}

bool Column::is_number() const
{
    return std::holds_alternative<int>(type) || std::holds_alternative<double>(type) || std::holds_alternative<Money>(type);
}

std::string Column::shown(const PrintValue& value) const
{
    if (const auto* text = std::get_if<std::string>(&value)) {
        // A code without a label is shown like any other text.
        for (const auto& [code, label] : labels)
            if (same(code, *text))
                return label;
        return picture.empty() || blank(*text) ? trim(*text) : trim(transform(*text, picture));
    }
    if (const auto* date = std::get_if<Date>(&value))
        return date->empty() ? "" : date->text();
    if (const auto* flag = std::get_if<bool>(&value))
        return *flag ? "Tak" : "Nie";
    // A column is as wide as what stands in it, so a total may outgrow the picture of its values.
    const auto whole = [&](double number, std::string_view usual) {
        const std::string text = trim(transform(number, picture.empty() ? usual : picture));
        // An asterisk in front means that the number did not fit the picture; the value is then
        // written without one.
        return text.starts_with('*') ? value_text(value) : text;
    };
    if (const auto* number = std::get_if<int>(&value))
        return whole(*number, {});
    if (const auto* amount = std::get_if<Money>(&value))
        return whole(*amount, money_picture);
    // A column with no field behind it gets two decimals.
    if (const auto* number = std::get_if<double>(&value))
        return whole(*number, amount_picture(field ? field->decimals() : 2));
    return {};
}

// Labels are checked first, because labelled columns hold their codes as text and would otherwise
// get the text tests. The first test of each list is the one proposed for a new condition, so no
// list may be empty.
std::vector<Test> tests_for(const Column& column)
{
    if (!column.labels.empty() || std::holds_alternative<bool>(column.type))
        return {Test::equals, Test::differs};
    if (std::holds_alternative<std::string>(column.type))
        return {Test::contains, Test::begins, Test::between, Test::equals, Test::differs, Test::empty, Test::filled};
    if (std::holds_alternative<Date>(column.type))
        return {Test::between, Test::equals, Test::differs, Test::empty, Test::filled};
    return {Test::between, Test::at_least, Test::at_most, Test::equals, Test::differs};
}

bool Condition::holds(const PrintValue& value) const
{
    switch (test) {
    case Test::none:
        return true;
    case Test::contains:
        // std::get throws on anything but text, and tests_for() offers this test to text columns
        // only.
        return contains_ignoring_case(std::get<std::string>(value), trim(std::get<std::string>(low)));
    case Test::begins:
        return begins_with(value, low);
    case Test::empty:
        return is_empty(value);
    case Test::filled:
        return !is_empty(value);
    case Test::equals:
        return comparable(value) == comparable(low);
    case Test::differs:
        return comparable(value) != comparable(low);
    case Test::at_least:
        // Both sides must hold the same type: variants with different ones compare by the place of
        // the type, not by value.
        return value >= low;
    case Test::at_most:
        return value <= low;
    case Test::between:
        break;
    }
    // For numbers 0 is a real bound, so only texts and dates may leave an end open.
    const bool open = can_be_left_out(value);
    const bool reaches = (open && is_empty(low)) || comparable(value) >= comparable(low);
    // From "B" to "K", "Kabel" sorts after "K" but begins with it, so it does not exceed; "Lampa"
    // does.
    const bool exceeds = !(open && is_empty(high)) && comparable(value) > comparable(high) && !begins_with(value, high);
    return reaches && !exceeds; // up to "K" means with all that begins so
}

bool Condition::incomplete() const
{
    const bool looks_for = test == Test::contains || test == Test::begins;
    // "Between" with one bound is complete for texts and dates, and so is a number range from 0 to
    // 0. "Equals" with an empty value is complete too: it finds the empty ones.
    return is_empty(low) && (looks_for || (test == Test::between && can_be_left_out(low) && is_empty(high)));
}

std::string Condition::told(const Column& column) const
{
    switch (test) {
    case Test::none:
        return {};
    case Test::empty:
    case Test::filled:
        return name(test);
    case Test::between: {
        const std::string from = column.shown(low), to = column.shown(high);
        // With only the upper bound the text starts as " do 10", and trim takes off the space.
        return trim((from.empty() ? "" : "od " + from) + (to.empty() ? "" : " do " + to));
    }
    default:
        return name(test) + " " + column.shown(low);
    }
}

}
