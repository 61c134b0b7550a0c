/*
 * Builds JSON values in memory and writes them as text. Json holds a variant that turns into an
 * object or a list on first use as one; JsonEncoder then walks it recursively and makes an
 * nlohmann value, which text() prints. Texts stay in the program's own encoding until the encoder
 * converts them.
 */
#include "platform/files/json.h"

#include "platform/text/text.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

#include <nlohmann/json.hpp>

namespace dorva {

struct JsonEncoder {
    using Encoded = nlohmann::ordered_json;

    Encoded operator()(const Json& json) const { return std::visit(*this, json.value_); }
    Encoded operator()(std::monostate) const { return nullptr; }
    Encoded operator()(bool value) const { return value; }
    Encoded operator()(double number) const
    {
        // Up to 2^53 a double holds whole numbers exactly, so these go out as integers: 12.0 is
        // written as 12, while 12.5 stays a fraction.
        constexpr double exact = 1LL << 53;
        const bool is_whole = std::trunc(number) == number && std::abs(number) <= exact;
        return is_whole ? Encoded(static_cast<std::int64_t>(number)) : Encoded(number);
    }
    Encoded operator()(const std::string& text) const { return to_utf8(text); }
    Encoded operator()(Date date) const
    {
        const std::string key = date.key();
        return date.empty() ? Encoded(nullptr) : Encoded(first(key, 4) + '-' + part(key, 4, 2) + '-' + part(key, 6));
    }
    Encoded operator()(const Json::Elements& elements) const
    {
        Encoded list = Encoded::array();
        for (const auto& element : elements)
            list.push_back((*this)(element));
        return list;
    }
    Encoded operator()(const Json::Members& members) const
    {
        Encoded object = Encoded::object();
        for (const auto& [name, value] : members)
            object.emplace(to_utf8(name), (*this)(value));
        return object;
    }
};

Json Json::list()
{
    Json empty;
    empty.value_ = Elements{};
    return empty;
}

// Any other kind of value held so far is dropped for an empty object. The reference holds until
// another member is added, as the vector may then move its elements.
Json& Json::operator[](std::string_view name)
{
    if (!std::holds_alternative<Members>(value_))
        value_ = Members{};
    auto& members = std::get<Members>(value_);
    const auto found = std::ranges::find(members, name, &Members::value_type::first);
    return found != members.end() ? found->second : members.emplace_back(std::string{name}, Json{}).second;
}

void Json::add(Json element)
{
    if (!std::holds_alternative<Elements>(value_))
        value_ = Elements{};
    std::get<Elements>(value_).push_back(std::move(element));
}

std::string Json::text() const
{
    // One line without spaces; bytes that are not valid UTF-8 are replaced, where the default
    // would throw.
    return JsonEncoder{}(*this).dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace);
}

}
