#include "platform/console/keyboard.h"

#include "platform/console/dialog.h"
#include "platform/console/internal/hint_list.h"
#include "platform/console/keys.h"
#include "platform/files/process.h"
#include "platform/table/errors.h"
#include "platform/table/transaction.h"

#include <algorithm>
#include <deque>
#include <exception>
#include <stdexcept>
#include <utility>

namespace dorva {

namespace console {
namespace {

using std::chrono::milliseconds;

Device* device = nullptr;
std::deque<int> pushed, typed; // by the program; by the user, read ahead of their time
int tables_speaking = 0;
std::size_t read_until_now = 0;
const Choices* awaited = nullptr;

// Guards on the way out of a closed terminal may still want to say something: they get Esc.
int read_device(std::optional<Caret> caret, std::optional<milliseconds> limit)
{
    if (!device)
        throw std::logic_error{"a key is awaited, but no terminal is open"};
    if (std::uncaught_exceptions() == 0)
        return device->read(caret, limit);
    try {
        return device->read(caret, limit);
    } catch (const ProgramEnd&) {
        return key::esc;
    }
}

// The tables ask and report by themselves, inside a change too.
struct TableSpeaks {
    TableSpeaks() { ++tables_speaking; }
    ~TableSpeaks() { --tables_speaking; }
};

void connect(Device* connected)
{
    device = connected;
    pushed.clear();
    typed.clear();
    if (!device) {
        table_surroundings().go_on_trying = {};
        table_surroundings().report = {};
        return;
    }
    table_surroundings().go_on_trying = [](const std::string& what) {
        const TableSpeaks speaks;
        return confirm(true, "Czy pro`bowac` dalej ?"_t, {what});
    };
    table_surroundings().report = [](const std::string& text) {
        const TableSpeaks speaks;
        message(text);
    };
}

void read_ahead()
{
    if (!device || std::uncaught_exceptions() > 0)
        return;
    while (const int key = device->read_ahead())
        typed.push_back(key);
}

}

int read_key(std::optional<Caret> caret, std::optional<milliseconds> limit)
{
    if (Transaction::open() && tables_speaking == 0)
        throw std::logic_error{"a key is awaited inside an open change"};
    look_anew();
    while (true) {
        int key = key::none;
        if (std::deque<int>& waiting = pushed.empty() ? typed : pushed; !waiting.empty()) {
            key = waiting.front();
            waiting.pop_front();
        } else
            key = read_device(caret, limit);
        if (key == key::f12)
            key = choose_hint();
        if (key == key::pasted_line && !(caret && caret->takes_lines))
            key = key::space;
        if (key != key::none || limit) {
            ++read_until_now;
            return key;
        }
    }
}

int read_choice(const Choices& choices, std::optional<Caret> caret)
{
    struct Awaiting {
        const Choices* before;
        ~Awaiting() { awaited = before; }
    } const awaiting{std::exchange(awaited, &choices)};
    return read_key(caret);
}

const Choices* awaited_choices()
{
    return awaited;
}

std::size_t keys_read()
{
    return read_until_now;
}

bool esc_pressed()
{
    read_ahead();
    const auto esc = std::find(typed.begin(), typed.end(), key::esc);
    if (esc == typed.end())
        return false;
    typed.erase(typed.begin(), esc + 1);
    return true;
}

void drop_typed_ahead()
{
    read_ahead();
    typed.clear();
}

void show_now()
{
    if (!device)
        return;
    device->show();
    read_ahead(); // a closed terminal ends long work too
}

Connected::Connected(Device& connected) : before_{device}
{
    connect(&connected);
}

Connected::~Connected()
{
    connect(before_);
}

void said(std::string_view text)
{
    if (device)
        device->said(text);
}

void entered(std::string_view label)
{
    if (device)
        device->entered(label);
}

}

int read_key(std::optional<std::chrono::milliseconds> limit)
{
    return console::read_key({}, limit);
}

void push_key(int key)
{
    console::pushed.push_back(key);
}

}
