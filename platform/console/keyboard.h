// The way of a key from the terminal, or a script, to the program. Business code needs only the functions at the end.
#pragma once

#include "platform/console/canvas.h"
#include "platform/text/text.h"

#include <chrono>
#include <cstddef>
#include <functional>
#include <optional>
#include <string_view>

namespace dorva::console {

// Where the user types; without one no cursor is seen.
struct Caret {
    int row, column;
    bool overwrite;
    bool takes_lines = false;
};

// Shows the screen and waits for a key; key::none when the time is up. F12 offers the hints of the status line and gives
// the key of the one chosen.
int read_key(std::optional<Caret> caret, std::optional<std::chrono::milliseconds> limit = {});

// What Up and Down move among while a key is awaited. A script finds its way by the texts.
struct Choices {
    enum class Kind { answers, items }; // buttons or lines of a menu; labels of a form
    Kind kind;
    std::function<Lines()> texts;
    std::size_t current;
};
int read_choice(const Choices& choices, std::optional<Caret> caret = {}); // read_key() among them
const Choices* awaited_choices();                                         // null when the key is awaited by something else

// The user pressed Esc while the program worked; what was typed before it is dropped, what follows it waits.
bool esc_pressed();

std::size_t keys_read(); // a running count: compare two to learn whether a dialog has run between them

void drop_typed_ahead(); // discards keys typed before the next window could be seen

void show_now(); // shows what was drawn without waiting for a key

// Where the screen goes and the keys come from: a terminal, or a script.
class Device {
public:
    virtual ~Device() = default;
    virtual void show() = 0;
    // Shows the screen and waits. No key in time: key::none. A closed terminal throws ProgramEnd.
    virtual int read(std::optional<Caret> caret, std::optional<std::chrono::milliseconds> limit) = 0;
    virtual int read_ahead() = 0;             // the next key if there is one already
    virtual void said(std::string_view) {}    // text of a message or question
    virtual void entered(std::string_view) {} // label of the item of a form that the cursor has come to
};

// Makes a device the one in use while the object lives, then restores the previous one.
class Connected {
public:
    explicit Connected(Device& device);
    ~Connected();
    Connected(const Connected&) = delete;
    Connected& operator=(const Connected&) = delete;

private:
    Device* before_;
};

void said(std::string_view text);
void entered(std::string_view label);

}

namespace dorva {

// Waits for a key, or gives key::none when the limit has passed. Browses, forms and dialogs read their keys by themselves;
// this is for other loops.
int read_key(std::optional<std::chrono::milliseconds> limit = {});
void push_key(int key); // read before whatever the user types

}
