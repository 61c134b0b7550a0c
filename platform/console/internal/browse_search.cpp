#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/internal/browse.h"

#include <algorithm>
#include <utility>

namespace dorva {

namespace {

// The letter itself, in other case, then without or with another Polish mark.
std::string written_otherwise(char letter)
{
    const auto plain = [](char any) { return lower(encode({&any, 1}, Encoding::plain)); };
    std::string letters{letter}, further;
    for (int code = 'A'; code <= 255; ++code) {
        const char other = static_cast<char>(code);
        if (other != letter && plain(other) == plain(letter))
            (lower(other) == lower(letter) ? letters : further) += other;
    }
    return letters + further;
}

// A key that goes on with `found` and `rest`, however they are written, as typed first. Only beginnings that exist are
// followed, so that this takes little more than one search for each letter.
std::optional<std::string> written_anyhow(const Range& records, const std::string& found, std::string_view rest)
{
    if (rest.empty())
        return found;
    for (const char letter : written_otherwise(rest[0]))
        if (const std::string longer = found + letter; records.beginning_with(longer).first())
            if (const auto whole = written_anyhow(records, longer, rest.substr(1)))
                return whole;
    return {};
}

// Numbers stand in keys without the dashes that people type, or behind blanks that they do not.
std::optional<std::string> as_number(const Range& records, std::string_view behind, std::string text)
{
    constexpr std::size_t widest = 10;
    std::erase(text, '-');
    if (text.empty() || text.find_first_not_of("0123456789.") != text.npos)
        return {};
    for (std::size_t width = widest; width >= text.size(); --width)
        if (const std::string whole = std::string{behind} + fit_right(text, width); records.beginning_with(whole).first())
            return whole;
    return {};
}

}

// What stands in the keys before a typed text; a selection has it already.
std::string Browse::State::lead() const
{
    return selected.empty() ? behind : "";
}

std::optional<std::string> Browse::State::seek(std::string_view text)
{
    if (const std::string key = lead() + std::string{text}; range->beginning_with(key).first())
        return key;
    const auto found = written_anyhow(*range, lead(), text);
    return found ? found : as_number(*range, lead(), std::string{text});
}

// No record begins with the text: goes to the next one, else to the last. The letters with which some record begins are taken as
// that record writes them, and the rest in capitals, which sort before small letters.
void Browse::State::go_near(std::string_view text)
{
    std::size_t known = text.size();
    std::optional<std::string> found;
    while (!found)
        found = written_anyhow(*range, lead(), text.substr(0, --known));
    if (!range->from(*found + upper(text.substr(known))).first())
        range->last();
}

// In a list the first element is sought that has a column beginning so.
bool Browse::State::find(std::string_view text)
{
    if (range) {
        if (!seek(text))
            go_near(text);
        return true;
    }
    for (bool more = rows->first(); more; more = rows->next())
        for (const Column::State* column : listed)
            if (lower(first(trim(column->text()), text.size())) == lower(text))
                return true;
    return false;
}

bool Browse::State::search_by(int pressed)
{
    if (range && caption.empty())
        return false;
    if (key::is_character(pressed))
        typed += static_cast<char>(pressed);
    else if (pressed == key::backspace)
        typed = first(typed, typed.size() - std::min<std::size_t>(typed.size(), 1));
    else if (pressed == key::f10)
        typed.clear();
    else
        return false;
    if (find(typed))
        settle();
    put_cursor();
    return true;
}

std::string Browse::typed() const
{
    return state_->typed;
}

void Browse::search(std::string_view text)
{
    for (const char letter : text)
        state_->search_by(static_cast<unsigned char>(letter));
}

void Browse::search_behind(std::string_view beginning)
{
    state_->behind = beginning;
    if (!state_->selected.empty() && !select(std::string{state_->selected}))
        select("");
}

std::string Browse::selected() const
{
    return state_->selected;
}

bool Browse::select(std::string_view text)
{
    Browse::State& state = *state_;
    const std::string before = std::exchange(state.selected, "");
    const auto part = std::exchange(state.range, state.all);
    const auto place = state.rows->current();
    if (const auto found = text.empty() ? std::string{} : state.seek(text)) {
        state.selected = text;
        state.show(text.empty() ? *state.all : state.all->beginning_with(*found));
        return true;
    }
    state.selected = before;
    state.range = part;
    state.rows->go(place);
    return false;
}

void Browse::select()
{
    select_by("Selekcja: ");
}

void Browse::select_by(std::string_view label)
{
    std::string text = fit(state_->selected, 50);
    Form form{{8, 7, 11, 72}, "Selekcja"_t, "Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t};
    form.field(10, 9, label, text);
    if (form.run() != key::esc && !select(trim(text)))
        message("Brak danych spel`niaja`cych podany warunek selekcji !"_t);
}

// At first by the column under the cursor. Texts are compared without blanks as well, so that an amount is found however it
// is grouped. A date is also found as YYYYMMDD, the way in which it is typed to search an order.
bool search_by_column(Browse& list)
{
    Browse::State& state = *list.state_;
    const auto columns = state.named();
    Lines headings;
    for (const auto* column : columns)
        headings.push_back(column->name());
    const auto* last = state.sought_column ? state.sought_column : state.listed[state.column];
    const auto place = std::ranges::find(columns, last);
    int chosen = place == columns.end() ? 1 : static_cast<int>(place - columns.begin()) + 1;
    std::string text = fit(state.sought, 40);
    Form form{{8, 10, 13, 69}, "Szukanie"_t, "F2-Lista,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t};
    form.choice(10, 13, "Kolumna: "_t, chosen, headings);
    form.field(11, 13, "Tekst: "_t, text);
    form.go_to(&text);
    if (form.run() == key::esc || blank(text))
        return false;
    const auto& column = *columns[static_cast<std::size_t>(chosen - 1)];
    state.sought_column = &column;
    state.sought = trim(text);

    const auto plain = [](std::string_view value) { return replaced(replaced(std::string{value}, " ", ""), ",", "."); };
    const auto fits = [&] {
        const std::string value = column.text();
        const Date day = Date::from_text(value);
        return contains_ignoring_case(value, state.sought) || contains_ignoring_case(plain(value), plain(state.sought)) ||
               (!day.empty() && contains_ignoring_case(day.key(), state.sought));
    };
    const auto start = state.number();
    bool interrupted = false;
    state.rows->go(start);
    {
        Progress progress{"szukanie ..."};
        const std::size_t total = state.rows->count();
        for (std::size_t done = 1; done <= total && !interrupted; ++done) {
            if ((state.rows->next() || state.rows->first()) && fits())
                return true;
            progress.show(done, total);
            interrupted = progress.interrupted();
        }
    }
    state.rows->go(start);
    if (!interrupted)
        message("Nie znaleziono tekstu !"_t);
    return false;
}

}
