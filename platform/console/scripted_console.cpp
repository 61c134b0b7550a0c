/*
 * Plays a queue of prepared steps to the console code in place of a keyboard. Calls such as
 * type(), press() and look() append to Script::steps, and the console code takes the steps out
 * through the device calls read() and read_ahead(), which turn them into keys, callbacks or a
 * ProgramEnd. Ways to a text are worked out late, key by key, from the choices that the open
 * window offers at that moment. When read() runs out of steps or a way cannot be completed, the
 * composed screen goes to stderr and ProgramEnd is thrown; closed_ then makes later reads throw as
 * well.
 */
#include "platform/console/scripted_console.h"

#include "platform/console/canvas.h"
#include "platform/console/keyboard.h"
#include "platform/console/keys.h"
#include "platform/files/process.h"

#include <cctype>
#include <deque>
#include <iostream>
#include <set>
#include <utility>
#include <variant>

namespace dorva {

namespace {

using console::Choices;

// Among equally good texts the first one from the cursor on is taken.
std::optional<std::size_t> find(const Choices& choices, const std::string& wanted)
{
    using Match = bool (*)(const std::string&, const std::string&);
    // The order is the priority: the whole list is tried with one rule before the next, weaker one
    // gets its turn. With the cursor on "Tak, wszystkie" and "Tak" below it, the wanted "Tak"
    // finds the second text, because equality is tried before the beginning.
    constexpr Match matches[]{[](const std::string& text, const std::string& part) { return text == part; },
                              [](const std::string& text, const std::string& part) { return text.starts_with(part); },
                              [](const std::string& text, const std::string& part) { return text.find(part) != text.npos; }};
    const Lines texts = choices.texts();
    // With three texts and the cursor on 2 the places tried are 2, 0, 1. An empty list skips the
    // inner loop, so there is no division by zero.
    for (const Match match : matches)
        for (std::size_t step = 0; step < texts.size(); ++step)
            if (const std::size_t place = (choices.current + step) % texts.size(); match(trim(texts[place]), wanted))
                return place;
    return {};
}

}

class ScriptedConsole::Script : public console::Device {
public:
    struct Idle {};
    struct Interrupt {};
    struct Close {};
    struct Way { // to one of the choices
        Choices::Kind kind;
        std::string text;
        // Empty until a window of the right kind is first seen; from then on the goal is this
        // index, and the text is not searched for again.
        std::optional<std::size_t> goal{};
        std::string goal_text{};
        // Cursor places from which a key was already sent; coming back to one of them means the
        // keys lead nowhere.
        std::set<std::size_t> passed{};
    };
    using Step = std::variant<int, std::function<void()>, Idle, Interrupt, Close, Way>;

    void show() override {}

    int read(std::optional<console::Caret>, std::optional<std::chrono::milliseconds> limit) override
    {
        while (!closed_ && !steps.empty()) {
            // A way stays at the front of the queue while it still yields keys, one for each
            // read(). key::none counts as false here and means that the goal is reached, so that
            // the way can be taken out.
            if (Way* way = std::get_if<Way>(&steps.front())) {
                if (const int key = key_on(*way))
                    return key;
                if (std::get<Way>(take()).kind == Choices::Kind::answers)
                    return key::enter;
                continue;
            }
            // The step leaves the queue before its callback runs, so finished() is already true
            // inside a look() that stands last.
            const Step step = take();
            if (const int* key = std::get_if<int>(&step))
                return *key;
            // The last branch is reached by Idle alone: with a limit it plays the timeout, without
            // one it is dropped and the loop goes on to the next step.
            if (const auto* look = std::get_if<std::function<void()>>(&step))
                (*look)();
            else if (std::holds_alternative<Interrupt>(step))
                return key::esc;
            else if (std::holds_alternative<Close>(step))
                closed_ = true;
            else if (limit)
                return key::none;
        }
        // fail() throws by itself; the throw below it serves the closed terminal, which is no
        // failure and prints nothing.
        if (!closed_)
            fail("A key is awaited, but the script is at its end");
        throw ProgramEnd{};
    }

    int read_ahead() override
    {
        if (!steps.empty() && std::holds_alternative<Close>(steps.front()))
            closed_ = true;
        if (closed_)
            throw ProgramEnd{};
        // Ordinary keys are held back here and wait for read(), so a program that polls while it
        // works sees nothing but an interrupt or a closed terminal.
        if (steps.empty() || !std::holds_alternative<Interrupt>(steps.front()))
            return key::none;
        take();
        return key::esc;
    }

    void said(std::string_view text) override { messages.emplace_back(text); }
    void entered(std::string_view label) override { last_entered_ = label; }

    Lines rows() const
    {
        // The letters stay single bytes as the cells hold them, so fail() converts each row to
        // UTF-8 before it prints it.
        Lines rows;
        const console::Frame frame = console::compose();
        for (const auto& cells : frame) {
            std::string& row = rows.emplace_back();
            for (const console::Cell& cell : cells)
                row += cell.letter;
        }
        return rows;
    }

    std::deque<Step> steps;
    Lines messages;

private:
    Step take()
    {
        Step step = std::move(steps.front());
        steps.pop_front();
        return step;
    }

    // The next key of a way; none at its goal.
    int key_on(Way& way)
    {
        const std::string step = (way.kind == Choices::Kind::answers ? "answer(\"" : "go_to(\"") + to_utf8(way.text) + "\")";
        const Choices* choices = console::awaited_choices();
        if (!choices || choices->kind != way.kind) {
            if (way.goal && last_entered_ == way.goal_text) // the item opens a window as soon as the cursor comes
                return key::none;
            fail(step + (way.goal ? " is stopped on its way" : " finds another kind of window open"));
        }
        // Done once, at the first sight of the choices. The untrimmed text is kept for the
        // comparison with what entered() reports after the window has changed.
        if (!way.goal) {
            way.goal = find(*choices, way.text);
            if (!way.goal)
                fail(step + " finds no such text");
            way.goal_text = choices->texts()[*way.goal];
        }
        if (choices->current == *way.goal)
            return key::none;
        // Stops an endless loop: if Down from place 2 leads to 3 and the next key back to 2, the
        // second insert of 2 fails and the script gives up.
        if (!way.passed.insert(choices->current).second)
            fail(step + " cannot get there");
        return choices->current < *way.goal ? key::down : key::up;
    }

    [[noreturn]] void fail(const std::string& why)
    {
        // Set before the throw, so code that asks for another key while the program is ending gets
        // ProgramEnd again.
        closed_ = true;
        std::cerr << why << ":\n";
        for (const std::string& row : rows())
            std::cerr << to_utf8(rtrim(row)) << '\n';
        throw ProgramEnd{};
    }

    std::string last_entered_;
    bool closed_ = false;
};

ScriptedConsole::ScriptedConsole()
    : script_{std::make_unique<Script>()}, connected_{std::make_unique<console::Connected>(*script_)}
{
}

ScriptedConsole::~ScriptedConsole() = default;

ScriptedConsole& ScriptedConsole::type(std::string_view text)
{
    // Each byte becomes one key. Without the cast to unsigned char, letters above 127 would turn
    // into negative key numbers where char is signed.
    for (char letter : text)
        script_->steps.emplace_back(static_cast<int>(static_cast<unsigned char>(letter)));
    return *this;
}

ScriptedConsole& ScriptedConsole::press(std::initializer_list<int> keys)
{
    script_->steps.insert(script_->steps.end(), keys.begin(), keys.end());
    return *this;
}

ScriptedConsole& ScriptedConsole::answer(std::string_view text)
{
    // Trimmed because find() compares with trimmed texts; blanks left at the ends would spoil the
    // match.
    script_->steps.emplace_back(Script::Way{Choices::Kind::answers, trim(display(text))});
    return *this;
}

ScriptedConsole& ScriptedConsole::go_to(std::string_view label)
{
    script_->steps.emplace_back(Script::Way{Choices::Kind::items, trim(display(label))});
    return *this;
}

ScriptedConsole& ScriptedConsole::look(std::function<void()> at_the_screen)
{
    script_->steps.emplace_back(std::move(at_the_screen));
    return *this;
}

ScriptedConsole& ScriptedConsole::idle()
{
    script_->steps.emplace_back(Script::Idle{});
    return *this;
}

ScriptedConsole& ScriptedConsole::interrupt()
{
    script_->steps.emplace_back(Script::Interrupt{});
    return *this;
}

ScriptedConsole& ScriptedConsole::close_terminal()
{
    script_->steps.emplace_back(Script::Close{});
    return *this;
}

Lines ScriptedConsole::rows() const
{
    return script_->rows();
}

std::string ScriptedConsole::row(int row) const
{
    // A row outside the screen throws std::out_of_range; a negative one does so too, as the cast
    // makes it a huge index.
    return rows().at(static_cast<std::size_t>(row));
}

bool ScriptedConsole::shows(std::string_view text) const
{
    // Rows are searched one at a time, so a text that is broken over two rows is not found.
    for (const std::string& row : rows())
        if (row.find(text) != row.npos)
            return true;
    return false;
}

std::string ScriptedConsole::colours(int row) const
{
    // Of console::Look, in its order; capitals stand under the cursor.
    constexpr std::string_view letters = "pbfcaonglthi*uky";
    std::string colours;
    const console::Frame frame = console::compose();
    for (const console::Cell& cell : frame.at(static_cast<std::size_t>(row))) {
        const char letter = letters[static_cast<std::size_t>(cell.look)];
        colours += cell.emphasis == console::Emphasis::cursor ? static_cast<char>(std::toupper(letter)) : letter;
    }
    return colours;
}

bool ScriptedConsole::finished() const
{
    return script_->steps.empty();
}

Lines ScriptedConsole::messages() const
{
    return script_->messages;
}

}
