#include "platform/console/internal/hint_list.h"

#include "platform/console/canvas.h"
#include "platform/console/dialog.h"
#include "platform/console/keys.h"
#include "platform/console/menu.h"

#include <array>
#include <charconv>

namespace dorva::console {

namespace {

struct Named {
    std::string_view name;
    int plain, ctrl = key::none, alt = key::none;
};
constexpr std::array names{
    Named{"enter", key::enter, key::ctrl_enter},
    Named{"esc", key::esc},
    Named{"tab", key::tab},
    Named{"ins", key::ins, key::ctrl_ins, key::alt_ins},
    Named{"del", key::del, key::ctrl_del},
    Named{"backspace", key::backspace},
    Named{"space", key::space},
    Named{"spacja", key::space},
    Named{"home", key::home},
    Named{"end", key::end},
    Named{"pgup", key::page_up, key::ctrl_page_up},
    Named{"pgdn", key::page_down, key::ctrl_page_down},
    Named{"plus", key::plus, key::ctrl_plus, key::alt_plus},
    Named{"+", key::plus, key::ctrl_plus, key::alt_plus},
    Named{"minus", key::minus, key::ctrl_minus, key::alt_minus},
    Named{"szary plus", key::plus, key::ctrl_plus, key::alt_plus},
    Named{"szary minus", key::minus, key::ctrl_minus, key::alt_minus},
    Named{"k", 'k', key::ctrl_k},
    Named{"q", 'q', key::ctrl_q},
    Named{"w", 'w', key::ctrl_w},
    Named{"y", 'y', key::ctrl_y},
};

bool take(std::string& name, std::string_view prefix)
{
    if (name.size() <= prefix.size() + 1 || !name.starts_with(prefix) ||
        std::string_view{"_+ "}.find(name[prefix.size()]) == std::string_view::npos)
        return false;
    name = trim(part(name, prefix.size() + 1));
    return true;
}

int function_key(std::string_view digits, int first, int second)
{
    int number = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    if (error != std::errc{} || end != digits.data() + digits.size() || number < 1 || number > 10)
        return key::none;
    return number == 1 ? first : second - (number - 2);
}

// "F4", "Ctrl_W", "Shift+F6", "Plus"; key::none for anything else
int key_named(std::string_view text)
{
    std::string name = lower(trim(text));
    const bool ctrl = take(name, "ctrl"), alt = take(name, "alt"), shift = take(name, "shift") || take(name, "sh");
    if (name.size() > 1 && name.front() == 'f') {
        const std::string_view digits = std::string_view{name}.substr(1);
        return ctrl    ? function_key(digits, key::ctrl_f1, key::ctrl_f2)
               : alt   ? function_key(digits, key::alt_f1, key::alt_f2)
               : shift ? function_key(digits, key::shift_f1, key::shift_f2)
                       : function_key(digits, key::f1, key::f2);
    }
    for (const Named& known : names)
        if (known.name == name)
            return ctrl ? known.ctrl : alt ? known.alt : known.plain;
    return key::none;
}

}

int choose_hint()
{
    static bool listed = false; // the list has hints of its own
    if (listed)
        return key::none;

    std::vector<int> keys;
    Menu list;
    list.title = "Klawisze";
    for (const Hint& hint : current_hints())
        for (const std::string& name : split(hint.keys, "/"))
            if (const int key = key_named(name); key != key::none) {
                keys.push_back(key);
                list.lines.push_back(fit(trim(name), 12) + hint.action);
            }
    if (keys.empty())
        return key::none;
    struct Listing {
        Listing() { listed = true; }
        ~Listing() { listed = false; }
    } listing;
    const int line = list.run();
    return line == 0 ? key::none : keys[static_cast<std::size_t>(line - 1)];
}

}
