#include "platform/console/canvas.h"
#include "platform/console/keyboard.h"
#include "platform/console/keys.h"
#include "platform/console/terminal.h"
#include "platform/files/process.h"

#include <cctype>
#include <deque>
#include <iostream>
#include <utility>
#include <variant>

namespace dorva {

class ScriptedConsole::Script : public console::Device {
public:
    struct Idle {};
    struct Interrupt {};
    struct Close {};
    using Step = std::variant<int, std::function<void()>, Idle, Interrupt, Close>;

    void show() override {}

    int read(std::optional<console::Caret>, std::optional<std::chrono::milliseconds> limit) override
    {
        while (!closed_ && !steps.empty()) {
            const Step step = take();
            if (const int* key = std::get_if<int>(&step))
                return *key;
            if (const auto* look = std::get_if<std::function<void()>>(&step))
                (*look)();
            else if (std::holds_alternative<Interrupt>(step))
                return key::esc;
            else if (std::holds_alternative<Close>(step))
                closed_ = true;
            else if (limit)
                return key::none;
        }
        if (!std::exchange(closed_, true))
            report_missing_key();
        throw ProgramEnd{};
    }

    int read_ahead() override
    {
        if (!steps.empty() && std::holds_alternative<Close>(steps.front()))
            closed_ = true;
        if (closed_)
            throw ProgramEnd{};
        if (steps.empty() || !std::holds_alternative<Interrupt>(steps.front()))
            return key::none;
        take();
        return key::esc;
    }

    void said(std::string_view text) override { messages.emplace_back(text); }

    Lines rows() const
    {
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

    void report_missing_key() const
    {
        std::cerr << "A key is awaited, but the script is at its end:\n";
        for (const std::string& row : rows())
            std::cerr << to_utf8(rtrim(row)) << '\n';
    }

    bool closed_ = false;
};

ScriptedConsole::ScriptedConsole()
    : script_{std::make_unique<Script>()}, connected_{std::make_unique<console::Connected>(*script_)}
{
}

ScriptedConsole::~ScriptedConsole() = default;

ScriptedConsole& ScriptedConsole::type(std::string_view text)
{
    for (char letter : text)
        script_->steps.emplace_back(static_cast<int>(static_cast<unsigned char>(letter)));
    return *this;
}

ScriptedConsole& ScriptedConsole::press(std::initializer_list<int> keys)
{
    script_->steps.insert(script_->steps.end(), keys.begin(), keys.end());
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
    return rows().at(static_cast<std::size_t>(row));
}

bool ScriptedConsole::shows(std::string_view text) const
{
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
