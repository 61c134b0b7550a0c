// Values for JSON files: members keep the order in which they were first assigned.
//
//     Json report;
//     report["Data"] = naglowek.data();
//     report["Pozycje"].add(item);
#pragma once

#include "platform/text/date.h"

#include <concepts>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace dorva {

class Json {
public:
    Json() = default; // null, until it gets members or elements
    Json(bool value) : value_{value} {}
    Json(std::convertible_to<double> auto number) : value_{static_cast<double>(number)} {}
    Json(const std::convertible_to<std::string_view> auto& text) : value_{std::string{std::string_view{text}}} {}
    Json(Date date) : value_{date} {}
    static Json list(); // an empty one

    Json& operator[](std::string_view name); // a member, made by the first use of its name
    void add(Json element);

    // UTF-8. Dates are texts YYYY-MM-DD, the empty one is null.
    std::string text() const;

private:
    using Elements = std::vector<Json>;
    using Members = std::vector<std::pair<std::string, Json>>;
    friend struct JsonEncoder;
    std::variant<std::monostate, bool, double, std::string, Date, Elements, Members> value_;
};

}
