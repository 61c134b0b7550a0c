// Index keys are told in parts: fields in the order of a key, values when something is sought.
#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"
#include "platform/text/text.h"

#include <string>
#include <variant>

namespace dorva {

// One sought value. A field or setting stands for its value; the order fills it to the width of its part.
class KeyValue {
public:
    KeyValue(std::string_view text);
    KeyValue(const std::string& text) : KeyValue{std::string_view{text}} {}
    KeyValue(Text text) : KeyValue{std::string_view{text}} {}
    KeyValue(const char* text) : KeyValue{std::string_view{text}} {}
    KeyValue(char letter) : KeyValue{std::string_view{&letter, 1}} {}
    KeyValue(Date date);
    KeyValue(Money amount);
    KeyValue(double number);
    KeyValue(int number) : KeyValue{static_cast<double>(number)} {}
    KeyValue(bool flag);
    template <class Source>
    requires requires(const Source& source) { source(); }
    KeyValue(const Source& source) : KeyValue(source()) {}
    KeyValue(const KeyValue& other);
    ~KeyValue();

    // The text is only the beginning of its part, as typed by the user; nothing may follow it.
    friend KeyValue beginning(std::string_view text);

    const auto& value() const { return value_; }
    bool open_ended() const { return open_ended_; }

private:
    std::variant<std::string, Date, Money, double, bool> value_;
    bool open_ended_ = false;
};

KeyValue beginning(std::string_view text);

}
