// A user without a plan. It presses the keys that the hints offer, fills forms with what might fit and with the extremes that
// a field takes, and answers questions by chance; the same seed gives the same keys.
#pragma once

#include "platform/console/keyboard.h"

#include <deque>
#include <functional>
#include <map>
#include <random>
#include <set>

class Monkey : dorva::console::Device {
public:
    // A tame one types no extremes and takes no choice back, so it gets further in long dialogues.
    Monkey(unsigned seed, bool is_tame) : chance_{seed}, is_tame_{is_tame} {}

    // Opens a screen again and again for so many moves, and a quarter as many for every window or field that is new to the
    // monkey. Throws when Esc then finds no way out and nothing tells why.
    void play(const std::function<void()>& open, int patience);

    std::function<void(int key)> before_key = [](int) {};

    static std::string screen();

private:
    using Caret = dorva::console::Caret;
    using Choices = dorva::console::Choices;

    void show() override {}
    int read(std::optional<Caret> caret, std::optional<std::chrono::milliseconds>) override;
    int read_ahead() override { return 0; }
    void said(std::string_view) override;

    void plan(std::optional<Caret> caret);
    void leave(const Choices* choices);
    void answer(const Choices& choices);
    void fill(const Choices& choices, Caret caret);
    void press_offered_key();
    std::string fitting_text(const std::string& label, const std::string& content);
    std::string extreme_text(const std::string& content);
    std::string extreme_number(std::string_view message);

    void press(std::initializer_list<int> keys) { planned_.insert(planned_.end(), keys); }
    void type(std::string_view text);
    void enter(std::string_view text); // in place of what the field holds
    std::size_t below(std::size_t count) { return chance_() % count; }
    bool sometimes(std::size_t percent) { return below(100) < percent; }
    bool dares(std::size_t percent) { return !is_tame_ && sometimes(percent); }
    template <class Value> Value one_of(std::initializer_list<Value> values) { return values.begin()[below(values.size())]; }

    const dorva::console::Connected connected_{*this};
    std::mt19937 chance_;
    const bool is_tame_;
    std::deque<int> planned_;
    std::set<std::string> seen_;
    std::map<std::string, int> times_said_;
    std::string extreme_number_; // waits until the message is closed
    int patience_ = 0, moves_left_ = 0;
    bool is_tired_ = false; // of a message that comes again and again
};
