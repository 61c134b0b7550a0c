#include "platform/console/internal/marks.h"

#include "platform/console/canvas.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/keyboard.h"
#include "platform/console/menu.h"

#include <algorithm>

namespace dorva {

namespace {

Lines marked_codes(std::string_view value)
{
    return split(value, "|");
}

bool is_marked(std::string_view value, const std::string& code)
{
    const Lines codes = marked_codes(value);
    return std::find(codes.begin(), codes.end(), code) != codes.end();
}

void toggle(std::string& value, const std::string& code)
{
    Lines codes = marked_codes(value);
    if (std::erase(codes, code) == 0)
        codes.push_back(code);
    value.clear();
    for (const std::string& marked : codes)
        value += marked + "|";
}

std::string row(const Marks& list, std::size_t place, std::string_view value)
{
    return " " + mark_if(is_marked(value, list.codes[place])) + " " + console::box::vertical + " " + list.labels[place];
}

Lines rows(const Marks& list, std::string_view value)
{
    Lines rows;
    for (std::size_t place = 0; place < list.codes.size(); ++place)
        rows.push_back(row(list, place, value));
    return rows;
}

}

namespace console {

std::string shown_marks(const std::string& value, const Marks& list)
{
    const auto marked =
        std::find_if(list.codes.begin(), list.codes.end(), [&](const std::string& code) { return is_marked(value, code); });
    const auto place = static_cast<std::size_t>(marked - list.codes.begin());
    return list.codes.empty() ? "" : row(list, place % list.codes.size(), value);
}

void edit_marks(std::string& value, const Marks& list, const std::function<bool(int key)>& further)
{
    std::size_t height = 0;
    for (const Lines& description : list.descriptions)
        height = std::max(height, description.size());

    Menu menu;
    menu.lines = rows(list, value);
    menu.row = full_screen.top;
    std::unique_ptr<Window> panel;
    if (height > 0) {
        menu.last_row -= static_cast<int>(height) + 2;
        panel = std::make_unique<Window>(Area{menu.last_row + 1, 0, full_screen.bottom, full_screen.right});
        menu.moved = [&](int line) {
            const auto place = static_cast<std::size_t>(line - 1);
            panel->clear(menu.last_row + 2, full_screen.bottom - 1);
            int at = menu.last_row + 2;
            if (place < list.descriptions.size())
                for (const std::string& text : list.descriptions[place])
                    panel->print(at++, 2, text);
        };
    }
    menu.hints =
        list.fixed
            ? "Enter-Wyjs`cie"_t
            : "Ins-Zaznaczenie/odznaczenie,Plus-Zaznaczenie wszystkich,Minus-Odznaczenie wszystkich,Enter-Zapis,Esc-Rezygnacja"_t;
    if (!list.hints.empty())
        menu.hints = list.hints + ',' + menu.hints;

    const std::string before = value;
    menu.pressed = [&](int key, int line) {
        if (list.fixed)
            return false;
        if (key == key::ins || key == key::space) {
            toggle(value, list.codes[static_cast<std::size_t>(line - 1)]);
            push_key(key::down);
        } else if (key == key::plus || key == key::minus) {
            value.clear();
            for (const std::string& code : list.codes)
                if (key == key::plus)
                    value += code + "|";
        } else if (!further(key))
            return false;
        menu.lines = rows(list, value);
        return true;
    };
    if (menu.run() == 0)
        value = before;
}

}

}
