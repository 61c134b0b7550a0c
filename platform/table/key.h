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
    KeyValue(std::string text) : value_{std::move(text)} {}
    KeyValue(std::string_view text) : value_{std::string{text}} {}
    KeyValue(Text text) : value_{std::string{text}} {}
    KeyValue(const char* text) : value_{std::string{text}} {}
    KeyValue(char letter) : value_{std::string(1, letter)} {}
    KeyValue(Date date) : value_{date} {}
    KeyValue(Money amount) : value_{amount} {}
    KeyValue(double number) : value_{number} {}
    KeyValue(int number) : value_{static_cast<double>(number)} {}
    KeyValue(bool flag) : value_{flag} {}
    template <class Source>
    requires requires(const Source& source) { source(); }
    KeyValue(const Source& source) : KeyValue(source()) {}

    // The text is only the beginning of its part, as typed by the user; nothing may follow it.
    friend KeyValue beginning(std::string_view text);

    const auto& value() const { return value_; }
    bool open_ended() const { return open_ended_; }

private:
    std::variant<std::string, Date, Money, double, bool> value_;
    bool open_ended_ = false;
};

inline KeyValue beginning(std::string_view text)
{
    KeyValue value{text};
    value.open_ended_ = true;
    return value;
}

}
