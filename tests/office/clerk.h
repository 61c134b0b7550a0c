// Somebody who works in a real program and reads its screen after every key. Texts are UTF-8; blanks and the lines of frames
// count as one blank. A step that cannot be taken throws, with the screen.
//
//     Clerk clerk{"dorva-rozrach", folder};
//     clerk.open({"Rozrachunki", "Należności"}).press(keys::ins).fill("Kwota:", "120").accept().see("120.00");
#pragma once

#include "tests/office/display.h"
#include "tests/support/real_program.h"

#include <set>
#include <stdexcept>

// As an xterm sends them.
namespace keys {
using Key = std::string_view;
inline constexpr Key enter = "\r", esc = "\x1B[27u", tab = "\t", space = " ", plus = "+", ins = "\x1B[2~";
inline constexpr Key up = "\x1B[A", down = "\x1B[B", page_down = "\x1B[6~", ctrl_enter = "\n", ctrl_w = "\x17", ctrl_y = "\x19";
inline constexpr Key f2 = "\x1BOQ", f3 = "\x1BOR", f4 = "\x1BOS", f6 = "\x1B[17~", f7 = "\x1B[18~", f8 = "\x1B[19~";
inline constexpr Key f9 = "\x1B[20~", ctrl_f2 = "\x1B[1;5Q", ctrl_f7 = "\x1B[18;5~", shift_f6 = "\x1B[17;2~",
                     alt_f2 = "\x1B[1;3Q";
}

class Clerk {
public:
    Clerk(const std::string& program, const std::string& folder) : program_{program, {folder}} { see("Data robocza"); }
    ~Clerk()
    {
        program_.hang_up();
        EXPECT_EQ(program_.exit_code(), 0);
    }

    Clerk& press(keys::Key key)
    {
        program_.type(key);
        return look();
    }
    Clerk& type(std::string_view text) { return press(text); }
    Clerk& enter(std::string_view text = {}) { return type(text).press(keys::enter); }
    Clerk& accept() { return press(keys::ctrl_w); }

    // The program may sleep for something else than a key, such as a lock; so what is not shown yet is waited for.
    Clerk& see(std::string_view text)
    {
        const auto given_up = std::chrono::steady_clock::now() + std::chrono::seconds{30};
        while (!look().shows(text))
            if (usleep(1000); std::chrono::steady_clock::now() > given_up)
                fail("The screen does not show", text);
        return *this;
    }
    bool shows(std::string_view text) const { return holds(display_.text(), text); }

    // A line of a menu or a button, by its beginning.
    Clerk& choose(std::string_view line)
    {
        return move_to(line, [&](const Display::Highlight& lit) { return words(lit.text).starts_with(line); }).press(keys::enter);
    }
    Clerk& choose(std::initializer_list<std::string_view> path)
    {
        for (const std::string_view line : path)
            choose(line);
        return *this;
    }
    Clerk& answer(std::string_view question, std::string_view button) { return see(question).choose(button); }

    // The row of a list that holds a text.
    Clerk& point_at(std::string_view text)
    {
        return move_to(text, [&](const Display::Highlight& lit) { return holds(lit.row, text); });
    }

    // The item of a form behind a label.
    Clerk& go_to(std::string_view label)
    {
        return move_to(label, [&](const Display::Highlight& lit) { return lit.is_field && words(lit.before).ends_with(label); });
    }
    Clerk& fill(std::string_view label, std::string_view text) { return go_to(label).press(keys::ctrl_y).type(text); }
    Clerk& set(std::string_view label, std::string_view choice)
    {
        const auto chosen = [&](const Display::Highlight& lit) { return lit.is_field && words(lit.text).starts_with(choice); };
        if (!go_to(label).repeat(keys::space, chosen))
            fail("There is no choice", choice);
        return *this;
    }

    // A text of a printout on the screen, on this page or a later one.
    Clerk& read(std::string_view text)
    {
        for (std::string page; !shows(text) && page != display_.text(); press(keys::page_down))
            page = display_.text();
        return see(text);
    }

    // Leaves whatever is open, and goes down the menus from the main one.
    Clerk& open(std::initializer_list<std::string_view> path)
    {
        for (int windows = 0; !shows("Esc-Zmiana programu"); ++windows) {
            if (windows == 12)
                fail("There is no way back to the menu for", *path.begin());
            shows("Czy kontynuować") ? choose("Nie") : press(keys::esc);
        }
        return choose(path);
    }

private:
    static std::string words(std::string_view text)
    {
        std::string result;
        for (std::size_t i = 0; i < text.size(); ++i) {
            const bool is_frame = text.substr(i, 2) == "\xE2\x94" || text.substr(i, 2) == "\xE2\x95"; // U+2500 to U+257F
            if (!is_frame && text[i] != ' ' && text[i] != '\n')
                result += text[i];
            else if (!result.empty() && result.back() != ' ')
                result += ' ';
            i += is_frame ? 2 : 0;
        }
        return result.substr(0, result.find_last_not_of(' ') + 1);
    }

    static bool holds(std::string_view whole, std::string_view part)
    {
        return words(whole).find(words(part)) != std::string::npos;
    }

    Clerk& look()
    {
        const std::optional<std::string> output = program_.output_until_idle();
        if (!output)
            fail("The program has ended or hangs", "");
        display_.take(*output);
        return *this;
    }

    // False when the key brings nothing new any more.
    bool repeat(keys::Key key, const auto& is_wanted)
    {
        for (std::set<std::string> passed;; press(key)) {
            std::string place;
            for (const Display::Highlight& lit : display_.highlights()) {
                if (is_wanted(lit))
                    return true;
                place += lit.before + lit.text;
            }
            if (!passed.insert(place).second)
                return false;
        }
    }

    Clerk& move_to(std::string_view text, const auto& is_wanted)
    {
        const std::vector<Display::Highlight> lit = see(text).display_.highlights();
        const bool is_behind = !lit.empty() && holds(lit.back().before, text);
        if (!repeat(is_behind ? keys::up : keys::down, is_wanted) && !repeat(is_behind ? keys::down : keys::up, is_wanted))
            fail("The cursor does not get to", text);
        return *this;
    }

    [[noreturn]] void fail(const std::string& what, std::string_view text) const
    {
        throw std::runtime_error{what + " \"" + std::string{text} + "\":\n" + display_.text()};
    }

    RealProgram program_;
    Display display_;
};
