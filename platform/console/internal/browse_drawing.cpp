/*
 * Turns values into the text of cells and paints the visible part of a browse. Drawing first lays
 * the columns out in the room there is, reads the cells that fall into it, and lays them out again
 * as long as a value read widens a column. Widths are kept in the columns and cells in their rows,
 * so a redraw reads just what is still missing. Reading moves the cursor of the rows, so drawing
 * puts it back on the current row before it paints.
 */
#include "platform/console/dialog.h"
#include "platform/console/internal/browse.h"
#include "platform/console/text_editor.h"

#include <algorithm>
#include <ranges>

namespace dorva {

namespace box = console::box;
using console::Emphasis;
using console::Layer;
using console::Look;

std::string cell(std::string_view text, std::string_view picture)
{
    return picture.empty() ? std::string{text} : transform(text, picture);
}

// An empty date gives blanks, as many as its text has characters. The picture has no say here.
std::string cell(Date date, std::string_view)
{
    return date.empty() ? std::string(date.text().size(), ' ') : date.text();
}

std::string cell(bool flag, std::string_view)
{
    return flag ? "Tak" : "Nie";
}

std::string cell(Money amount, std::string_view picture)
{
    const std::string text = transform(amount, picture);
    // A result that starts with '*' counts as a picture too narrow for the amount, which is then
    // written in full; read() widens the column for it unless the width is fixed.
    return picture.empty() || text.starts_with('*') ? amount_text(amount) : text; // the column grows
}

std::string cell(double number, std::string_view picture)
{
    return picture.empty() ? str(number) : transform(number, picture);
}

std::string cell(const Field& field, std::string_view picture)
{
    switch (field.type()) {
    case 'D':
        return cell(static_cast<const DateField&>(field)(), picture);
    case 'L':
        return cell(static_cast<const FlagField&>(field)(), picture);
    case 'N': {
        const std::string text = field.as_text();
        // Numbers with two decimals are rounded and go through another overload. Others without a
        // picture keep the digits of the field's own text, less the blanks around them.
        if (field.decimals() == 2)
            return cell(round2(number_from(text)), picture);
        return picture.empty() ? trim(text) : transform(number_from(text), picture);
    }
    default:
        return cell(field.as_text(), picture);
    }
}

// A semicolon in a heading begins a new line and the tallest heading decides: "Data;wystawienia"
// beside "Kwota" gives 2. height() and draw() both count with this, so that the rows begin right
// under the rule.
std::size_t Browse::State::heading_lines() const
{
    std::size_t lines = 1;
    for (const auto* column : listed)
        lines = std::max(lines, split(column->heading, ";").size());
    return lines;
}

bool Browse::State::has_footing() const
{
    return std::any_of(listed.begin(), listed.end(), [](const auto* column) { return column->footing != nullptr; });
}

// Rows between the line under the headings and the line above the footings.
std::size_t Browse::State::height() const
{
    // With top 3, bottom 20, two heading lines and footings this is 20 - 3 - 2 - 2 = 13: headings
    // on 3 and 4, the rule on 5, rows on 6 to 18, the lower rule on 19, footings on 20.
    const int rest = bottom - top - static_cast<int>(heading_lines()) - (has_footing() ? 2 : 0);
    return static_cast<std::size_t>(std::max(1, rest));
}

namespace {

constexpr int between = 3;     // columns: blank, line, blank
constexpr int least_room = 12; // that frozen columns have to leave
constexpr int least_text = 16; // that a text keeps when it gives way to another column

}

// As many of the frozen columns as leave room for others.
std::size_t Browse::State::held(int room) const
{
    // With a room of 40 and frozen columns 10 and 20 wide, the first leaves 27 and is held, the
    // second would leave 4 and is not. So fewer columns may stay than `frozen` says.
    std::size_t count = 0;
    while (count < std::min(frozen, listed.size()) && (room -= listed[count]->width + between) >= least_room)
        ++count;
    return count;
}

// The widths that the columns have grown to, less what texts give up so that the first view is complete.
std::vector<int> Browse::State::widths(int room) const
{
    std::vector<int> grown;
    std::size_t first_view = 0;
    for (const auto* one : listed) {
        grown.push_back(one->width);
        // Ends as the number of columns up to the last one marked for the first view, unmarked
        // ones between them included.
        first_view = one->in_first_view ? grown.size() : first_view;
    }
    const auto is_scrolled_out = [this, stay = held(room)](std::size_t i) { return i >= stay && i < first_column; };
    std::vector<int> cut = grown;
    // What a column can still give up. The one under the cursor gives nothing, so that it can be
    // read whole; nor do right-aligned and fixed ones.
    const auto spare = [&](std::size_t i) {
        return i == column || is_scrolled_out(i) || listed[i]->right || listed[i]->fixed ? 0 : cut[i] - least_text;
    };
    // The last column has no gap behind it, hence the start below zero.
    int needed = -between;
    for (std::size_t i = 0; i < first_view; ++i)
        needed += is_scrolled_out(i) ? 0 : cut[i] + between;
    // Takes one character at a time from the column with the most to spare. In a room of 60, texts
    // of 40 and 30 with the cursor on the second need 73, so the first shrinks to 27.
    for (; needed > room; --needed) {
        const std::size_t widest = std::ranges::max(std::views::iota(std::size_t{0}, first_view), {}, spare);
        // All or nothing: if the first view cannot be made to fit, no text is cut for it.
        if (spare(widest) <= 0)
            return grown;
        --cut[widest];
    }
    return cut;
}

// A long text may be cut at the right edge, a number or a date not.
std::vector<Browse::State::Place> Browse::State::places(int left, int right) const
{
    std::vector<Place> result;
    const std::size_t stay = held(right - left + 1);
    const std::vector<int> wide = widths(right - left + 1);
    for (std::size_t i = 0; i < listed.size() && left <= right; ++i) {
        if (i >= stay && i < first_column)
            continue;
        const int room = right - left + 1, width = wide[i];
        // The first column after the frozen ones is placed even if it must be cut, so that a
        // column wider than the screen can still be seen.
        if (width > room && (listed[i]->right || room < least_room) && i > std::max(stay, first_column))
            break;
        result.push_back({i, left, std::min(width, room), width < listed[i]->width});
        left += width + between;
    }
    return result;
}

// Reads what is to be seen. Columns grow with their values, so the one under the cursor may have to be brought back.
std::vector<Browse::State::Place> Browse::State::read_cells(int left, int right)
{
    // The cursor's column may lie left of the part scrolled to; the view then goes back to it.
    first_column = std::min(first_column, column);
    for (;;) {
        const auto seen = places(left, right);
        bool wider = false;
        // read() stands before the `||` so that it runs for each row, also after one has already
        // asked for more width.
        for (Row& row : shown)
            wider = read(row, seen) || wider;
        // The places were worked out with the old widths. This comes to an end because cells once
        // read are not read again.
        if (wider)
            continue;
        const bool whole = std::any_of(seen.begin(), seen.end(), [&](const Place& place) {
            return place.column == column && place.width == listed[column]->width;
        });
        // A column that is first in the scrolled part gets no more room by scrolling, so it is
        // accepted cut.
        if (whole || first_column >= column)
            return seen;
        ++first_column;
    }
}

// Reads the cells that are missing at these places; true when one needs a wider column.
bool Browse::State::read(Row& row, const std::vector<Place>& places)
{
    const auto missing = [&](const Place& place) { return !row.cells[place.column]; };
    // Must be asked before the resize, which makes the cells of a new row look present.
    const bool anew = row.cells.empty();
    row.cells.resize(listed.size());
    if (std::none_of(places.begin(), places.end(), missing))
        return false;
    // The functions for values and colours work on the record under the cursor, so it has to stand
    // on this row first.
    rows->go(row.number);
    if (anew && colour)
        row.colour = colour();
    bool wider = false;
    for (const Place& place : places) {
        if (!missing(place))
            continue;
        Column::State& column = *listed[place.column];
        const std::string& text =
            row.cells[place.column].emplace(Cell{column.text(), column.colour ? column.colour() : row.colour}).text;
        if (!column.fixed && std::cmp_greater(text.size(), column.width)) {
            column.width = static_cast<int>(text.size());
            wider = true;
        }
    }
    return wider;
}

void Browse::State::draw(Layer& layer, bool focused)
{
    const int left = layer.area.left + 1, right = layer.area.right - 1;
    const auto places = read_cells(left, right);
    // read_cells() may have left the cursor on another row.
    put_cursor();
    seen = str(number());
    for (const Place& place : places)
        seen += shown.empty() ? "" : shown[current].cells[place.column]->text;

    // The line goes in the middle of the three characters between columns; the leftmost column has
    // none before it.
    const auto separate = [&](int row, char separator, Emphasis emphasis = Emphasis::none) {
        for (const Place& place : places)
            if (place.left > left)
                layer.print(row, place.left - 2, {&separator, 1}, Look::border, emphasis);
    };
    const auto rule = [&](int row, char separator) {
        layer.fill({row, left, row, right}, box::horizontal, Look::border);
        layer.print(row, left - 1, {&box::tee_right, 1}, Look::border);
        layer.print(row, right + 1, {&box::tee_left, 1}, Look::border);
        separate(row, separator);
    };
    struct Written {
        std::string text;
        Look look;
    };
    const auto cells = [&](int row, Emphasis emphasis, const auto& written_in) {
        // Paints the whole line first, so that the emphasis also covers the gaps between cells.
        layer.print(row, left, std::string(static_cast<std::size_t>(right - left + 1), ' '), Look::plain, emphasis);
        for (const Place& place : places) {
            const auto width = static_cast<std::size_t>(place.width);
            // A copy, since the mark below overwrites its last visible character: of 25 characters
            // in a width of 20, the one at index 19.
            Written whole = written_in(place.column);
            if (place.gives_way && rtrim(whole.text).size() > width)
                whole.text[width - 1] = box::right;
            const bool under_cursor = emphasis == Emphasis::row && focused && place.column == column;
            layer.print(row, place.left, listed[place.column]->right ? fit_right(whole.text, width) : fit(whole.text, width),
                        whole.look, under_cursor ? Emphasis::cursor : emphasis);
            // Kept without focus too, though the cell is then not painted as the cursor.
            if (emphasis == Emphasis::row && place.column == column)
                cursor = {row, place.left, row, place.left + place.width - 1};
        }
    };

    layer.fill({top, left, bottom, right});
    int row = top;
    for (std::size_t i = 0; i < heading_lines(); ++i, ++row)
        cells(row, Emphasis::none, [&](std::size_t column) {
            const Lines lines = split(listed[column]->heading, ";");
            return Written{i < lines.size() ? lines[i] : "", Look::heading};
        });
    rule(row, box::tee_down);
    if (first_column > held(right - left + 1)) // there is more to see
        layer.print(row, left - 1, {&box::left, 1}, Look::heading);
    // Marks that columns follow to the right, or that the last one is narrower than its values.
    if (!places.empty() && (places.back().column + 1 < listed.size() || places.back().width < listed.back()->width))
        layer.print(row, right + 1, {&box::right, 1}, Look::heading);
    ++row;
    for (std::size_t i = 0; i < shown.size(); ++i, ++row) {
        const Emphasis emphasis = i == current ? Emphasis::row : Emphasis::none;
        cells(row, emphasis, [&](std::size_t column) {
            const Cell& cell = *shown[i].cells[column];
            return Written{cell.text, console::look(cell.colour)};
        });
        separate(row, box::vertical, emphasis);
    }
    if (shown.empty())
        layer.print(row, left, fit_centre("Brak danych"_t, static_cast<std::size_t>(right - left + 1)), Look::dim);
    if (has_footing()) {
        // These are the two lines that height() takes off for footings. Their functions are called
        // anew at each drawing.
        rule(bottom - 1, box::tee_up);
        cells(bottom, Emphasis::none, [&](std::size_t column) {
            return Written{listed[column]->footing ? listed[column]->footing() : "", Look::bold};
        });
    }
}

// Also those that are not shown, but no marks.
std::vector<const Browse::Column::State*> Browse::State::named() const
{
    std::vector<const Column::State*> result;
    for (const Column::State& column : columns)
        if (!column.name().empty())
            result.push_back(&column);
    return result;
}

// Reads the values from the record under the program's cursor, not from the cells kept for
// drawing, so that cursor must stand on the current row.
void Browse::State::tell() const
{
    std::string text;
    if (!shown.empty())
        for (const auto* column : named())
            text += column->name() + ": " + trim(column->text()) + '\n';
    view_text(text, "Informacja"_t);
}

}
