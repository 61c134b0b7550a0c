/*
 * Gives a value for printing as a number or as text, according to the type that the variant holds.
 */
#include "platform/print/value.h"

#include "platform/text/number.h"
#include "platform/text/text.h"

namespace dorva {

std::optional<double> value_number(const PrintValue& value)
{
    if (const auto* amount = std::get_if<Money>(&value))
        return *amount;
    if (const auto* number = std::get_if<int>(&value))
        return *number;
    const auto* number = std::get_if<double>(&value);
    return number ? std::optional{*number} : std::nullopt;
}

std::string value_text(const PrintValue& value)
{
    if (const auto* text = std::get_if<std::string>(&value))
        return *text;
    if (const auto* day = std::get_if<Date>(&value))
        return day->text();
    // Must come before value_number(), which accepts amounts too and would lose the request for
    // two decimals: 1234.5 gives "1234.50".
    if (const auto* amount = std::get_if<Money>(&value))
        return trim(str(*amount, 24, 2));
    const auto number = value_number(value);
    return number ? str(*number) : "";
}

}
