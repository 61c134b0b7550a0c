#include "platform/console/keyboard.h"

#include "platform/console/keys.h"
#include "platform/console/terminal.h"
#include "platform/files/process.h"
#include "platform/table/errors.h"
#include "platform/table/transaction.h"

#include <algorithm>
#include <deque>
#include <exception>
#include <stdexcept>

namespace dorva {

namespace console {
namespace {

using std::chrono::milliseconds;

Device* device = nullptr;
std::deque<int> waiting; // keys pushed by the program or read ahead of their time
int tables_speaking = 0;

// Guards on the way out of a closed terminal may still want to say something: they get Esc.
int read_device(std::optional<milliseconds> limit)
{
    if (!device)
        throw std::logic_error{"a key is awaited, but no terminal is open"};
    if (std::uncaught_exceptions() == 0)
        return device->read(limit);
    try {
        return device->read(limit);
    } catch (const ProgramEnd&) {
        return key::esc;
    }
}

}

int read_key(std::optional<Caret> caret, std::optional<milliseconds> limit)
{
    if (Transaction::open() && tables_speaking == 0)
        throw std::logic_error{"a key is awaited inside an open change"};
    if (waiting.empty()) {
        if (device)
            device->show(caret);
        return read_device(limit);
    }
    const int key = waiting.front();
    waiting.pop_front();
    return key;
}

bool esc_pressed()
{
    while (device) {
        const int key = read_device(milliseconds{0});
        if (key == key::none)
            break;
        waiting.push_back(key);
    }
    const auto esc = std::find(waiting.begin(), waiting.end(), key::esc);
    if (esc == waiting.end())
        return false;
    waiting.erase(waiting.begin(), esc + 1);
    return true;
}

void show_now()
{
    if (device)
        device->show({});
}

TableSpeaks::TableSpeaks()
{
    ++tables_speaking;
}

TableSpeaks::~TableSpeaks()
{
    --tables_speaking;
}

Connected::Connected(Device& connected) : before_{device}
{
    device = &connected;
    waiting.clear();
}

Connected::~Connected()
{
    device = before_;
    waiting.clear();
}

void said(std::string_view text)
{
    if (device)
        device->said(text);
}

}

int read_key(std::optional<std::chrono::milliseconds> limit)
{
    return console::read_key({}, limit);
}

bool key_waiting()
{
    if (console::waiting.empty() && console::device)
        if (const int key = console::read_device(std::chrono::milliseconds{0}); key != key::none)
            console::waiting.push_back(key);
    return !console::waiting.empty();
}

void push_key(int key)
{
    console::waiting.push_back(key);
}

}
