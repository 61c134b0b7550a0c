// Exchange rates: the register, the rate of a day, conversion to PLN.
#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

inline bool is_pln(std::string_view currency)
{
    return currency.empty() || currency == "   " || currency == "PLN" || currency == "PLZ";
}

void kursy_walut(); // the register

struct Rate {
    std::string id, currency;
    Date day;
    double buy = 0, sell = 0, middle = 0;
};
std::optional<Rate> pick_rate(std::string_view currency); // ed_walut as a picker

enum class RateFor { register_, income_tax, vat }; // for taxes only the central bank's rates of the right day count

// Finds the rate of a day, asking the user where it is missing; nothing when he gives up. `side` "s" takes the selling
// rate, "z" the buying one, "" the middle.
struct Conversion {
    std::string_view currency;
    Date day;
    std::string_view side = "";
    RateFor purpose = RateFor::register_;
    bool may_choose_day = false;     // asks whether the rate of the day itself or of the day before counts
    std::optional<double> rate = {}; // given: nothing is looked for
};
struct Converted {
    Money amount;
    double rate;
};
std::optional<Converted> przelicz_na_zl(Money amount, const Conversion& how);
std::optional<Converted> przelicz_na_walute(Money amount_in_pln, const Conversion& how);
std::optional<Rate> dobra_wal(const Conversion& how);

}
