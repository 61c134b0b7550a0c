// Layouts of lists that users have saved: a file for every list, a section for every layout. Orders and columns are known by
// their names, so that a layout outlives changes of the list.
#include "platform/print/internal/report_layouts.h"

#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/files/ini.h"
#include "platform/print/settings.h"
#include "platform/text/number.h"

#include <algorithm>
#include <map>

namespace dorva::report {

namespace {

// Turns a Layout into a section of an INI file and back. Writing replaces places among the columns
// by their names, and reading looks the names up in the present list, collecting what it cannot
// find for one message to the user. Both directions rely on column_names(), which makes equal
// headings distinct, and on as_text() and read_value(), which must stay each other's reverse. The
// vectors for conditions and totals have one entry per column, while the printed columns are a
// list of places in the order of printing.
constexpr std::string_view order_key = "porzadek", columns_key = "kolumny", totals_key = "sumy";
// The first condition uses the keys "warunek 1", "warunek 1 od" and "warunek 1 do". The divider
// joins names within one value, so a heading must not contain it.
constexpr const char *divider = "|", *low_end = " od", *high_end = " do"; // of a condition

std::string condition_key(int number)
{
    return "warunek " + std::to_string(number);
}

std::string path(const Parts& parts)
{
    // Dots vanish and letters become capitals: "ab.c" gives UKLADY.ABC. Keys that differ only in
    // these would share one file.
    const std::string folder = p_genpodka() ? enterprise_folder() : "";
    return folder + "UKLADY." + upper(replaced(parts.key, ".", ""));
}

// A heading that comes again gets its count: "Kwota", "Kwota (2)".
Lines told_apart(Lines headings)
{
    std::map<std::string, int> seen;
    // Counting goes by the bare heading, so a third "Kwota" becomes "Kwota (3)". The first stays
    // bare, and saved layouts still find it when another "Kwota" is added behind it.
    for (std::string& heading : headings)
        if (const int count = ++seen[heading]; count > 1)
            heading += " (" + std::to_string(count) + ')';
    return headings;
}

// Each name stands at the same place as its column in parts.columns; the callers use one index for
// both.
Lines column_names(const Parts& parts)
{
    Lines headings;
    for (const Column& column : parts.columns)
        headings.push_back(column.heading);
    return told_apart(std::move(headings));
}

// The number of columns for an unknown name.
std::size_t place_of(const Parts& parts, std::string_view name)
{
    const Lines names = column_names(parts);
    return static_cast<std::size_t>(std::ranges::find(names, name) - names.begin());
}

// Only tests that the column offers now are looked through. "zawiera" saved for a column that has
// since become a date gives none, just like an unknown name.
Condition::Test test_named(const Column& column, std::string_view text)
{
    for (const Condition::Test test : tests_for(column))
        if (name(test) == text)
            return test;
    return Condition::Test::none;
}

// The plain value, not the one Column::shown() prepares for people: pictures and labels could not
// be read back.
std::string as_text(const PrintValue& value)
{
    if (const auto* text = std::get_if<std::string>(&value))
        return trim(*text);
    if (const auto* date = std::get_if<Date>(&value))
        return date->text();
    if (const auto* flag = std::get_if<bool>(&value))
        return *flag ? "1" : "0";
    if (const auto* amount = std::get_if<Money>(&value))
        return trim(str(*amount, 20, 2));
    if (const auto* number = std::get_if<double>(&value))
        return str(*number);
    if (const auto* count = std::get_if<int>(&value))
        return str(*count);
    return {};
}

// The file holds bare text, so the column's present type decides how it is read. What is none of
// the types below is kept as text.
PrintValue read_value(const PrintValue& type, std::string_view text)
{
    if (std::holds_alternative<Date>(type))
        return Date::from_text(text);
    if (std::holds_alternative<bool>(type))
        return text == "1";
    if (std::holds_alternative<Money>(type))
        return round2(number_from(text));
    if (std::holds_alternative<double>(type))
        return number_from(text);
    if (std::holds_alternative<int>(type))
        return static_cast<int>(number_from(text));
    return std::string{text};
}

}

Layout first_layout(const Parts& parts, const Lines& headings)
{
    Layout layout;
    // One entry per column, printed or not, because conditions and totals are looked up by the
    // column's place.
    layout.conditions.resize(parts.columns.size());
    for (const Column& column : parts.columns)
        layout.totalled.push_back(column.totalled);
    // Equal headings of the caller are numbered in the same way as the columns: "Kwota" twice
    // picks the first and the second column of that name. A heading that no column has is passed
    // over.
    for (const std::string& heading : told_apart(headings))
        if (const std::size_t place = place_of(parts, heading); place < parts.columns.size())
            layout.printed.push_back(place);
    for (std::size_t place = 0; headings.empty() && place < parts.columns.size(); ++place)
        layout.printed.push_back(place);
    return layout;
}

Lines saved_layouts(const Parts& parts)
{
    return IniFile{path(parts)}.sections();
}

bool remove_layout(const Parts& parts, const std::string& name)
{
    IniFile file{path(parts)};
    // False both when there is no such section and when the file could not be saved; in the first
    // case nothing is written.
    return file.remove_section(name) && file.save();
}

bool write_layout(const Parts& parts, const Layout& layout)
{
    IniFile file{path(parts)};
    // The old section goes first. Otherwise, after a layout with three conditions was saved again
    // with one, "warunek 2" and "warunek 3" would remain and be read as valid.
    file.remove_section(layout.name);
    const Lines names = column_names(parts);
    Lines printed, totalled;
    for (const std::size_t place : layout.printed)
        printed.push_back(names[place]);
    int conditions = 0;
    for (std::size_t i = 0; i < parts.columns.size(); ++i) {
        if (layout.totalled[i])
            totalled.push_back(names[i]);
        if (const Condition& condition = layout.conditions[i]) {
            // Numbered without gaps, whatever the columns' places, as reading stops at the first
            // missing number.
            const std::string key = condition_key(++conditions);
            file.set(layout.name, key, names[i] + divider + name(condition.test));
            file.set(layout.name, key + low_end, as_text(condition.low));
            file.set(layout.name, key + high_end, as_text(condition.high));
        }
    }
    file.set(layout.name, order_key, parts.orders[layout.order].name);
    file.set(layout.name, columns_key, join(printed, divider));
    file.set(layout.name, totals_key, join(totalled, divider));
    return file.save();
}

std::optional<Layout> read_layout(const Parts& parts, const std::string& name)
{
    const IniFile file{path(parts)};
    // Gives the vectors their full size; the columns it proposes are dropped below, so that only
    // the saved ones are printed.
    Layout layout = first_layout(parts, {});
    layout.name = name;
    layout.printed.clear();
    Lines unknown;

    const std::string order = file.text(name, order_key);
    const auto found = std::ranges::find(parts.orders, order, &Parts::Order::name);
    if (found != parts.orders.end())
        layout.order = static_cast<std::size_t>(found - parts.orders.begin());
    else
        unknown.push_back("Porza`dek: "_t + order);
    for (const std::string& heading : split(file.text(name, columns_key), divider))
        if (const std::size_t place = place_of(parts, heading); place < parts.columns.size())
            layout.printed.push_back(place);
        else
            unknown.push_back("Kolumna: " + heading);
    const Lines names = column_names(parts), totalled = split(file.text(name, totals_key), divider);
    // A total is dropped without a word when its column is no longer a number.
    for (std::size_t i = 0; i < parts.columns.size(); ++i)
        layout.totalled[i] = parts.columns[i].is_number() && std::ranges::find(totalled, names[i]) != totalled.end();
    for (int i = 1; file.has(name, condition_key(i)); ++i) {
        const std::string key = condition_key(i), told = file.text(name, key);
        // "Kwota|od - do" splits into the column's name in front and the test's name at the back.
        const Lines parts_told = split(told, divider);
        const std::size_t place = place_of(parts, parts_told.front());
        const auto test =
            place < parts.columns.size() ? test_named(parts.columns[place], parts_told.back()) : Condition::Test::none;
        if (test == Condition::Test::none) {
            unknown.push_back("Warunek: " + replaced(told, divider, " "));
            continue;
        }
        const PrintValue& type = parts.columns[place].type;
        layout.conditions[place] = {test, read_value(type, file.text(name, key + low_end)),
                                    read_value(type, file.text(name, key + high_end))};
    }

    // Also reached when none of the saved columns is known any more. It comes before the message
    // about unknown parts, so the user gets only one.
    if (layout.printed.empty()) {
        message("Ukl`ad \""_t + name + "\" jest uszkodzony.");
        return {};
    }
    // The layout is still returned: the user is only told what it lost.
    if (!unknown.empty()) {
        unknown.insert(unknown.begin(), {"Ukl`ad \""_t + name + "\" zapisano w innej wersji programu."_t,
                                         "Pominie`to to, czego lista jux` nie zna:"_t});
        message(unknown);
    }
    return layout;
}

}
