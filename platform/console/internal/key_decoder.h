// Keys out of the bytes that terminals send: xterm and its kin, tmux, PuTTY, rxvt, the Linux console.
#pragma once

#include <deque>
#include <string>
#include <string_view>

namespace dorva::console {

class KeyDecoder {
public:
    enum class Terminal { usual, linux_console }; // they number the shifted function keys apart
    explicit KeyDecoder(Terminal terminal = Terminal::usual) : terminal_{terminal} {}

    // `typed_ahead`: the bytes had been waiting, so Esc and the key behind it may be two keystrokes. Otherwise both came at
    // once, as only a terminal can send them: Alt and that key.
    void take(std::string_view bytes, bool typed_ahead = false);
    bool unfinished() const { return !bytes_.empty() || pasting_; }
    bool pasting() const { return pasting_; }
    void no_more(); // the rest is not coming: what looked like a beginning is Esc, or nothing

    int next(); // key::none when there is none

private:
    bool decode_one();
    bool decode_escape();
    bool decode_paste();
    void decode_sequence(std::string_view parameters, char final);
    void decode_modified(int code, int modifiers);
    void decode_character(std::string_view utf8);
    void decode_control(int code);
    void add(int key);

    Terminal terminal_;
    std::string bytes_;
    std::deque<int> keys_;
    bool typed_ahead_ = false, pasting_ = false, pasted_return_ = false, alt_ = false;
};

}
