/*
 * Lets the user pick a line from a pop-up list. Each round of Menu::run() works out the place from
 * the lines, opens a window there, settles the cursor, draws, and waits for a key. The key goes
 * first to the `pressed` hook, then to the test for keys that end the list, and last to the
 * cursor. Place and cursor are worked out anew each round because the hook may change the lines.
 * Cursor counts lines from 0, while callers, hooks and next_beginning_with() count from 1.
 */
#include "platform/console/menu.h"

#include "platform/console/canvas.h"
#include "platform/console/dialog.h"
#include "platform/console/keyboard.h"
#include "platform/console/keys.h"

#include <algorithm>

namespace dorva {

namespace {

using console::Emphasis;
using console::Look;

// The cursor of a menu: a line from 0 that can be chosen, and the first one shown.
class Cursor {
public:
    explicit Cursor(const Menu& menu) : menu_{menu}, line_{menu.preselected - 1} {}

    int line() const { return line_; }
    int first() const { return first_; }

    // After every change of the lines or the height.
    void settle(int height)
    {
        // At least 1, so that the lower bound of the clamp below cannot exceed the upper one, as
        // std::clamp requires.
        height_ = std::max(1, height);
        // Looks forward first and then back, so a disabled or vanished line gives way to a choice
        // below it, else above. If no line can be chosen, the cursor stays on one that is not
        // enabled.
        go(line_, 1);
        if (!enabled(line_))
            go(line_, -1);
        // Scrolls just enough to show the cursor: with 5 rows, line_ 9 and first_ 0 the bounds are
        // 5 and 9, so first_ becomes 5. The step after it avoids blank rows below the last line.
        first_ = std::clamp(first_, std::max(0, line_ - height_ + 1), std::max(0, line_));
        first_ = std::min(first_, std::max(0, count() - height_));
    }

    void move(int key)
    {
        switch (key) {
        case key::up:
            go(line_ - 1, -1);
            break;
        case key::down:
            go(line_ + 1, 1);
            break;
        // Page moves look back towards where they came from, so disabled lines at the very top or
        // bottom do not keep the cursor from the nearest choice there.
        case key::page_up:
            go(line_ - height_, 1);
            break;
        case key::page_down:
            go(line_ + height_, -1);
            break;
        case key::home:
        case key::ctrl_page_up:
            go(0, 1);
            break;
        case key::end:
        case key::ctrl_page_down:
            go(count() - 1, -1);
            break;
        default:
            if (key::is_character(key))
                find(static_cast<char>(key));
        }
    }

    bool enabled(int line) const
    {
        const auto place = static_cast<std::size_t>(line);
        return line >= 0 && line < count() && (place >= menu_.enabled.size() || menu_.enabled[place]);
    }

private:
    int count() const { return static_cast<int>(menu_.lines.size()); }

    // To a line, or from there on to the next one that can be chosen; none: it stays.
    void go(int line, int step)
    {
        line = std::clamp(line, 0, std::max(0, count() - 1));
        // May run off either end, to -1 or count(); enabled() is false there, so line_ is kept.
        while (line >= 0 && line < count() && !enabled(line))
            line += step;
        if (enabled(line))
            line_ = line;
    }

    // The next line that begins with the character and can be chosen.
    void find(char letter)
    {
        // Counts from 1 here. Disabled matches are passed over, and count() tries are enough to
        // come round; without a match the search gives back the current line.
        int line = line_ + 1;
        for (int tried = 0; tried < count(); ++tried) {
            line = next_beginning_with(menu_.lines, line, letter);
            if (enabled(line - 1)) {
                line_ = line - 1;
                return;
            }
        }
    }

    const Menu& menu_;
    int line_, first_ = 0, height_ = 1;
};

// Where the list stands: as asked, but always on the screen.
Area place_of(const Menu& menu)
{
    std::size_t longest = menu.title.size();
    for (const std::string& line : menu.lines)
        longest = std::max(longest, line.size());
    // Two columns of frame and a blank on either side of the longest text: 10 characters make a
    // width of 14.
    const int width = std::min(static_cast<int>(longest) + 4, screen_columns);
    const int rows = menu.last_row + 1;
    const int wanted = std::max(1, static_cast<int>(menu.lines.size())) + 2;
    const int height = std::min(wanted, rows);
    int top = menu.row.value_or((rows - height) / 2);
    // With 25 rows, a list 12 high wanted at row 20 moves up to 17 and shows 8 rows, frame
    // included; wanted at row 15 it stays there and is cut to 10.
    if (top + height > rows) // below its place when enough of it can be seen there
        top = std::max(0, std::min(top, rows - std::min(height, 8)));
    const int left = std::clamp(menu.column.value_or((screen_columns - width) / 2), 0, screen_columns - width);
    return {top, left, std::min(top + height, rows) - 1, left + width - 1};
}

void draw(const Menu& menu, Window& window, const Cursor& cursor)
{
    const Area area = window.area();
    const std::size_t width = static_cast<std::size_t>(area.right - area.left - 1);
    console::Layer& layer = window.layer();
    if (menu.title.find(console::box::vertical) != std::string::npos) // headings of columns
        layer.print(area.top, area.left, fit("  " + menu.title, width + 2), Look::title);
    else if (!menu.title.empty())
        window.title(menu.title);
    for (int row = area.top + 1, line = cursor.first(); row < area.bottom && line < static_cast<int>(menu.lines.size());
         ++row, ++line)
        layer.print(row, area.left + 1, fit(" " + menu.lines[static_cast<std::size_t>(line)], width),
                    cursor.enabled(line) ? Look::plain : Look::dim, line == cursor.line() ? Emphasis::cursor : Emphasis::none);
    const char up = console::box::up, down = console::box::down;
    if (cursor.first() > 0)
        layer.print(area.top + 1, area.right, {&up, 1}, Look::key);
    if (cursor.first() + area.bottom - area.top - 1 < static_cast<int>(menu.lines.size()))
        layer.print(area.bottom - 1, area.right, {&down, 1}, Look::key);
}

}

int Menu::run()
{
    const Hints line{hints.empty() ? "Enter-Wybo`r,Esc-Rezygnacja"_t : std::string_view{hints}};
    Cursor cursor{*this};
    while (true) {
        const Area area = place_of(*this);
        Window window{area, {}, Window::Kind::menu};
        cursor.settle(area.bottom - area.top - 1);
        draw(*this, window, cursor);
        // 0 when no line can be chosen; `moved` is then not called.
        const int current = cursor.enabled(cursor.line()) ? cursor.line() + 1 : 0;
        if (moved && current)
            moved(current);

        const int key = console::read_choice(
            {console::Choices::Kind::answers, [&] { return lines; }, static_cast<std::size_t>(cursor.line())});
        if (pressed && pressed(key, current))
            continue;
        const bool ends = std::find(end_keys.begin(), end_keys.end(), key) != end_keys.end();
        // Enter with nothing to choose does not end the list, unless it is among the end keys; an
        // end key does, and gives 0.
        if (ends || key == key::esc || (key == key::enter && current)) {
            ended_by = key;
            return ends || key == key::enter ? current : 0;
        }
        cursor.move(key);
    }
}

int next_beginning_with(const Lines& lines, int line, char letter)
{
    const int count = static_cast<int>(lines.size());
    for (int step = 1; step <= count; ++step) {
        const int next = (line - 1 + step) % count + 1;
        const std::string text = trim(lines[static_cast<std::size_t>(next - 1)]);
        if (!text.empty() && lower(text.front()) == lower(letter))
            return next;
    }
    return line;
}

int menu(const Lines& lines, const std::string& title, int preselected)
{
    Menu list;
    list.lines = lines;
    list.title = title;
    list.preselected = preselected;
    return list.run();
}

int choose_page(const std::string& title, int pages, int preselected)
{
    Lines lines;
    // Pages are listed from 1 without gaps, so the number of the chosen line is the page.
    for (int page = 1; page <= pages; ++page)
        lines.push_back("Strona " + std::to_string(page));
    return menu(lines, title, preselected);
}

}
