#include "platform/console/internal/key_decoder.h"

#include "platform/console/keys.h"
#include "platform/text/text.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <utility>

namespace dorva::console {

namespace {

constexpr char escape = 27;
constexpr int shift = 1, alt = 2, ctrl = 4;

int number(std::string_view& text) // up to the next ";"
{
    int value = 0;
    const auto end = std::from_chars(text.data(), text.data() + text.size(), value).ptr;
    text.remove_prefix(static_cast<std::size_t>(end - text.data()));
    text.remove_prefix(std::min(text.find(';') == text.npos ? text.size() : text.find(';') + 1, text.size()));
    return value;
}

int function_key(int n, int modifiers) // n from 1
{
    if (n == 12)
        return key::f12;
    if (n > 10)
        return key::none;
    switch (modifiers) {
    case 0:
        return n == 1 ? key::f1 : key::f2 - (n - 2);
    case shift:
        return key::shift_f1 - (n - 1);
    case ctrl:
        return key::ctrl_f1 - (n - 1);
    case alt:
        return key::alt_f1 - (n - 1);
    default:
        return key::none;
    }
}

// Ins and Del change data: only the combinations that mean something count.
int insert_key(int modifiers)
{
    return modifiers == 0 ? key::ins : modifiers == ctrl ? key::ctrl_ins : modifiers == alt ? key::alt_ins : key::none;
}

int delete_key(int modifiers)
{
    return modifiers == 0 ? key::del : modifiers == ctrl ? key::ctrl_del : key::none;
}

int character_key(int code, int modifiers)
{
    if (code == '-' || code == '+')
        return (modifiers & ctrl)  ? (code == '-' ? key::ctrl_minus : key::ctrl_plus)
               : (modifiers & alt) ? (code == '-' ? key::alt_minus : key::alt_plus)
                                   : code;
    return key::none;
}

// Number in "ESC [ number ~".
int numbered_key(int n, int modifiers, KeyDecoder::Terminal terminal)
{
    switch (n) {
    case 1:
    case 7:
        return key::home;
    case 4:
    case 8:
        return key::end;
    case 2:
        return insert_key(modifiers);
    case 3:
        return delete_key(modifiers);
    case 5:
        return modifiers == ctrl ? key::ctrl_page_up : key::page_up;
    case 6:
        return modifiers == ctrl ? key::ctrl_page_down : key::page_down;
    default:
        break;
    }
    constexpr std::array function_numbers{11, 12, 13, 14, 15, 17, 18, 19, 20, 21, 23, 24};
    if (const auto found = std::find(function_numbers.begin(), function_numbers.end(), n); found != function_numbers.end())
        return function_key(static_cast<int>(found - function_numbers.begin()) + 1, modifiers);
    constexpr std::array shifted_numbers{25, 26, 28, 29, 31, 32, 33, 34};
    if (const auto found = std::find(shifted_numbers.begin(), shifted_numbers.end(), n); found != shifted_numbers.end())
        return function_key(
            static_cast<int>(found - shifted_numbers.begin()) + (terminal == KeyDecoder::Terminal::linux_console ? 1 : 3), shift);
    return key::none;
}

std::size_t utf8_length(char lead)
{
    const auto byte = static_cast<unsigned char>(lead);
    return byte >= 0xF0 ? 4 : byte >= 0xE0 ? 3 : byte >= 0xC0 ? 2 : 1;
}

}

void KeyDecoder::take(std::string_view bytes, bool typed_ahead)
{
    typed_ahead_ = typed_ahead;
    bytes_ += bytes;
    while (!bytes_.empty() && decode_one()) {
    }
}

void KeyDecoder::no_more()
{
    pasting_ = false;
    if (bytes_.empty())
        return;
    const std::string rest = std::exchange(bytes_, {});
    if (rest.find_first_not_of(escape) == rest.npos)
        keys_.insert(keys_.end(), rest.size(), key::esc);
    else if (rest.size() == 2 && rest.front() == escape && typed_ahead_) {
        keys_.push_back(key::esc);
        take(rest.substr(1));
    }
}

int KeyDecoder::next()
{
    if (keys_.empty())
        return key::none;
    const int key = keys_.front();
    keys_.pop_front();
    return key;
}

void KeyDecoder::add(int key)
{
    if (key != key::none)
        keys_.push_back(key);
}

// Takes one key from the front; false when more bytes are needed.
bool KeyDecoder::decode_one()
{
    if (pasting_)
        return decode_paste();
    const char lead = bytes_.front();
    if (lead == escape)
        return decode_escape();
    const std::size_t length = utf8_length(lead);
    if (bytes_.size() < length)
        return false;
    if (static_cast<unsigned char>(lead) < 32 || lead == 127)
        decode_control(lead);
    else
        decode_character(std::string_view{bytes_}.substr(0, length));
    bytes_.erase(0, length);
    return true;
}

bool KeyDecoder::decode_escape()
{
    if (bytes_.size() < 2)
        return false;
    const char kind = bytes_[1];
    if (kind != '[' && kind != 'O') {
        if (typed_ahead_) {
            keys_.push_back(key::esc);
            bytes_.erase(0, 1);
        } else if (kind == escape) { // Alt and a key that has a sequence, or a second Esc
            if (bytes_.size() < 3)
                return false;
            alt_ = bytes_[2] == '[' || bytes_[2] == 'O';
            if (!alt_)
                keys_.push_back(key::esc);
            bytes_.erase(0, 1);
        } else {
            add(character_key(kind, alt));
            bytes_.erase(0, std::min(bytes_.size(), 1 + utf8_length(kind)));
        }
        return true;
    }

    std::size_t end = 2;
    if (bytes_.size() > 2 && kind == '[' && bytes_[2] == '[') // the Linux console's F1 to F5
        ++end;
    while (end < bytes_.size() && bytes_[end] >= 0x20 && bytes_[end] < 0x40)
        ++end;
    if (end >= bytes_.size())
        return false;
    const std::string sequence = bytes_.substr(0, end + 1);
    bytes_.erase(0, end + 1);
    const char final = sequence.back();
    if (sequence.size() == 4 && sequence[2] == '[')
        add(function_key(final - 'A' + 1, 0));
    else if (kind == 'O' && sequence.size() == 4) // one parameter is the modifier here
        decode_sequence("1;" + sequence.substr(2, 1), final);
    else if (kind == 'O' && sequence.size() == 3 && final >= 'j' && final <= 'y') // keypad
        add(final - 'j' + '*');
    else if (kind == 'O' && final == 'M')
        add(key::enter);
    else
        decode_sequence(std::string_view{sequence}.substr(2, end - 2), final);
    alt_ = false;
    return true;
}

void KeyDecoder::decode_sequence(std::string_view parameters, char final)
{
    const int first = number(parameters);
    int modifiers = std::max(number(parameters) - 1, 0) & (shift | alt | ctrl);
    if (alt_)
        modifiers |= alt;
    switch (final) {
    case 'A':
        return add(key::up);
    case 'B':
        return add(key::down);
    case 'C':
        return add(key::right);
    case 'D':
        return add(key::left);
    case 'H':
        return add(key::home);
    case 'F':
        return add(key::end);
    case 'P':
    case 'Q':
    case 'R':
    case 'S':
        return add(function_key(final - 'P' + 1, modifiers));
    case '^':
        return add(numbered_key(first, ctrl, terminal_));
    case '~':
        if (first == 200)
            pasting_ = true;
        else if (first != 27)
            add(numbered_key(first, modifiers, terminal_));
        else
            decode_modified(number(parameters), modifiers);
        return;
    case 'u':
        return decode_modified(first, modifiers);
    default:
        return; // unknown: nothing happens
    }
}

// A key that has a character, with its modifiers told apart.
void KeyDecoder::decode_modified(int code, int modifiers)
{
    if (code == '\r')
        add(modifiers & ctrl ? key::ctrl_enter : key::enter);
    else if (code == escape)
        add(key::esc);
    else if (code < 32 || code == 127)
        decode_control(code);
    else if ((modifiers & ctrl) && ((code | 0x20) >= 'a' && (code | 0x20) <= 'z'))
        decode_control(code & 0x1F);
    else
        add(character_key(code, modifiers));
}

void KeyDecoder::decode_control(int code)
{
    switch (code) {
    case 8:
    case 127:
        return add(key::backspace);
    case 31:
        return add(key::ctrl_minus);
    case key::tab:
    case key::enter:
    case key::ctrl_enter:
    case key::ctrl_k:
    case key::ctrl_q:
    case key::ctrl_w:
    case key::ctrl_y:
        return add(code);
    default:
        return; // the other codes are those of keys that have sequences
    }
}

void KeyDecoder::decode_character(std::string_view utf8)
{
    for (char letter : from_utf8(utf8))
        if (static_cast<unsigned char>(letter) >= 32)
            keys_.push_back(static_cast<unsigned char>(letter));
}

// Pasted text is text: its line ends and tabs press no keys.
bool KeyDecoder::decode_paste()
{
    constexpr std::string_view end = "\x1B[201~";
    if (bytes_.starts_with(end)) {
        bytes_.erase(0, end.size());
        pasting_ = false;
        return true;
    }
    if (end.starts_with(bytes_))
        return false;
    const std::size_t length = utf8_length(bytes_.front());
    if (bytes_.size() < length)
        return false;
    if (const auto lead = static_cast<unsigned char>(bytes_.front()); lead >= 32 && lead != 127)
        decode_character(std::string_view{bytes_}.substr(0, length));
    else if (lead == '\r' || (lead == '\n' && !pasted_return_))
        keys_.push_back(key::pasted_line);
    else if (lead == '\t')
        keys_.push_back(' ');
    pasted_return_ = bytes_.front() == '\r';
    bytes_.erase(0, length);
    return true;
}

}
