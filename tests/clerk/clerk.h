// Somebody who works in the library's screens and reads them after every key. The screen runs on a thread of its own, and only
// while the clerk waits, so that his work can be written down step by step. Texts are UTF-8.
//
//     clerk.open([] { zaplata("s"); });
//     clerk.fill("Kontrahent:", "ALFA").accept().choose("Przedpłata");
//     if (clerk.sees("Czy po zrealizowaniu")) ...
#pragma once

#include "platform/console/keyboard.h"
#include "platform/console/keys.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace key = dorva::key;
using dorva::Lines;

class Clerk : dorva::console::Device {
public:
    ~Clerk() override;

    void open(std::function<void()> screen);

    // What waits for his key.
    enum class Front { nothing, message, question, form, list };
    Front front() const { return front_; }
    bool sees(std::string_view text) const { return text_.find(text) != text_.npos; } // of a form: in its labels
    const std::string& text() const { return text_; }
    const Lines& choices() const { return choices_; }
    std::string proposed() const { return choices_.at(current_); }
    std::string screen() const;

    Clerk& press(int key);
    Clerk& accept() { return press(key::ctrl_w); }
    Clerk& choose(std::string_view button); // or a line of a menu, by its beginning
    Clerk& go_to(std::string_view label);
    Clerk& type(std::string_view text); // over what the field holds
    Clerk& fill(std::string_view label, std::string_view text) { return go_to(label).type(text); }
    std::string field() const;

    // Moves to the row of a list that has all these cells, and gives its cells without blanks. None when there is no such row.
    // Neighbouring cells may be given as one, "Fa 1|24.05.2024".
    Lines point_at(const Lines& cells);
    const Lines& row() const { return row_; }

    // Messages, questions with their answers, and what he has typed go into his diary.
    bool was_told(std::string_view text) const;
    std::string take_diary(); // as indented lines

private:
    void show() override {}
    int read(std::optional<dorva::console::Caret>, std::optional<std::chrono::milliseconds>) override;
    int read_ahead() override { return 0; }

    void move_to(std::string_view choice);
    void give(std::deque<int> keys);
    void pass_turn(bool to_screen);
    void look();
    void hang_up();

    const dorva::console::Connected connected_{*this};
    std::thread screen_;
    std::mutex mutex_;
    std::condition_variable turn_passed_;
    bool is_screens_turn_ = false, is_open_ = false;
    std::exception_ptr failure_; // of the screen
    std::deque<int> keys_;
    int keys_left_ = 0;

    Front front_ = Front::nothing;
    std::string text_;
    Lines choices_, row_, diary_;
    std::size_t current_ = 0, line_ = 0; // of the choices; of the screen, where the cursor stands in a list
};
