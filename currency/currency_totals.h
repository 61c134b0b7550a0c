// Totals that keep currencies apart, in the order in which the currencies were first met.
//
//     CurrencyTotals paid;
//     paid[payment.waluta()] += payment.kwota();
//     for (const auto& [currency, total] : paid) ...
//
// Several totals for each currency are a struct: CurrencyTotals<Balance>.
#pragma once

#include "platform/text/money.h"

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace dorva {

template <class Totals = Money> class CurrencyTotals {
public:
    // Printouts begin with a line for zloty, even when it is 0. CurrencyTotals<>::none() has only what is added.
    CurrencyTotals() = default;
    static CurrencyTotals none()
    {
        CurrencyTotals totals;
        totals.lines_.clear();
        return totals;
    }

    // A new currency begins at 0. Codes are compared as they are stored.
    Totals& operator[](std::string_view currency)
    {
        const auto known = std::ranges::find(lines_, currency, &Line::first);
        return known != lines_.end() ? known->second : lines_.emplace_back(currency, Totals{}).second;
    }

    auto begin() const { return lines_.begin(); }
    auto end() const { return lines_.end(); }
    std::size_t size() const { return lines_.size(); }

private:
    using Line = std::pair<std::string, Totals>;
    std::vector<Line> lines_{Line{"PLN", Totals{}}};
};

}
