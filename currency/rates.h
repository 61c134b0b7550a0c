// Exchange rates: their register, the rate of a day, and conversion between PLN and other currencies.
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

void ed_walut(); // the screen that lists and edits the rates

// The register as a picker, also where a form only wants the currency of the chosen rate.
struct RatePick {
    std::string currency{}; // shows its rates alone
    bool nbp_only = false;  // the national bank's
    Date from{};            // the cursor begins at the first rate of this day or a later one
    std::string title{};
};
std::optional<Rate> pick_rate(const RatePick& which = {});

bool exist_wal(std::string_view currency); // the currency is PLN or has a rate of any day; false after a message

// For taxes only the national bank's rates count.
enum class RateFor { register_, income_tax, vat, both_taxes };

struct RateOfDay {
    std::string currency;
    Date day;
    RateFor purpose = RateFor::register_;
    bool may_choose_day = false; // the user chooses between the rate of the day itself and the one before
};

// The rate of a day. Where there is none, the user accepts the last one before it or enters a new one; nothing after Esc,
// and for PLN. `accepted` collects the currencies already asked about, so that the question comes only once for each.
std::optional<Rate> dobra_wal(const RateOfDay& wanted, std::vector<std::string>* accepted = nullptr);

// Converts at the selling rate for side "s", at the buying rate for "z", else at the middle one. Nothing when the user gives
// up: then what needs the amount must not be written. A `given` rate is taken without a search.
struct Converted {
    Money amount;
    double rate; // rate and amount are 0 when the user insists on a rate of 0
};
std::optional<Converted> przelicz_na_zl(Money amount, const RateOfDay& rate, std::string_view side = {},
                                        std::optional<double> given = {});
std::optional<Converted> przelicz_na_walute(Money pln, const RateOfDay& rate, std::string_view side = {},
                                            std::optional<double> given = {});

// The rate that a document names by its number; when that rate has been deleted, the rate of the day.
std::optional<Rate> dajKurs4id(std::string_view id, const RateOfDay& otherwise);
// One value of a rate: `kind` 1 buying, 2 selling, 3 middle. For 0, a document without a rate, it is 1.
double wart_kursu(const Rate& rate, int kind);

}
