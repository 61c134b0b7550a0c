// Currencies and their exchange rates, as documents use them.
#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace dorva {

inline bool is_pln(std::string_view currency)
{
    return currency.empty() || currency == "   " || currency == "PLN" || currency == "PLZ";
}

inline bool same_currency(std::string_view one, std::string_view other)
{
    return one == other || (is_pln(one) && is_pln(other));
}

// A record of WALUTY, as documents use it.
struct Rate {
    std::string id{}, currency{};
    Date day{};
    double buy = 0, sell = 0, middle = 0;
};

// For taxes only the national bank's rates count.
enum class RateFor { register_, income_tax, vat, both_taxes };

struct RateOfDay {
    std::string currency;
    Date day;
    RateFor purpose = RateFor::register_;
    bool may_choose_day = false; // the user chooses between the rate of the day itself and the one before
};

}
