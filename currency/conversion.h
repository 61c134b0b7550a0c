// The rate of a day, and conversion between PLN and other currencies.
#pragma once

#include "currency/rates.h"
#include "platform/text/money.h"

#include <optional>
#include <vector>

namespace dorva {

namespace table {
struct StanMag;
}

// The rate of a day. Where there is none, the user accepts the last one before it or enters a new one; nothing after Esc,
// and for PLN. `accepted` collects the currencies already asked about, so that the question comes only once for each.
std::optional<Rate> dobra_wal(const RateOfDay& wanted, std::vector<std::string>* accepted = nullptr);
// The same for a stock card: nothing, and no question, unless its flag `aktualny` has the given value.
std::optional<Rate> dobra_wal(const RateOfDay& wanted, const table::StanMag& card, bool aktualny,
                              std::vector<std::string>* accepted = nullptr);

// Converts at the selling rate for side "s", at the buying rate for "z", else at the middle one. Nothing when the user gives
// up, or has been told that the result is beyond the range of amounts: then what needs the amount must not be written. A `given`
// rate is taken without a search.
struct Converted {
    Money amount;
    double rate; // rate and amount are 0 when the user insists on a rate of 0
};
std::optional<Converted> przelicz_na_zl(Money amount, const RateOfDay& rate, std::string_view side = {},
                                        std::optional<double> given = {});
std::optional<Converted> przelicz_na_walute(Money pln, const RateOfDay& rate, std::string_view side = {},
                                            std::optional<double> given = {});
// What przelicz_na_zl() proposes, without a question. 0 when there is no rate yet.
Money expected_zloty(Money amount, const RateOfDay& rate, std::string_view side);
// Rounds what a rate has made of an amount. Nothing, after a message, when that is beyond the range of amounts.
std::optional<Money> converted_amount(double amount);

// The rate that a document names by its number; when that rate has been deleted, the rate of the day.
std::optional<Rate> dajKurs4id(std::string_view id, const RateOfDay& otherwise);
// One value of a rate: `kind` 1 buying, 2 selling, 3 middle. For 0, a document without a rate, it is 1.
double wart_kursu(const Rate& rate, int kind);

}
