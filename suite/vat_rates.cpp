/*
 * Keeps the table of VAT rates and answers questions about a rate by its letter. Lookups search
 * the whole table, so a rate no longer offered still has its percentage and description, while the
 * menu shows the active ones alone. An unknown letter is no error: it counts as 0 percent with an
 * empty description.
 */
#include "suite/vat_rates.h"

#include "platform/console/menu.h"

#include <algorithm>

namespace dorva {

const std::vector<VatRate>& vat_rates()
{
    // Built at the first call and constant from then on, so the pointers that find() returns stay
    // valid. Several letters share 0 percent, so a percentage does not identify a rate.
    static const std::vector<VatRate> rates{
        {"S", 23, "23 %"_t, true},
        {"T", 8, "8 %"_t, true},
        {"D", 7, "7 %"_t, true}, // refund to flat-rate farmers
        {"O", 5, "5 %"_t, true},
        {"I", 4, "4 %"_t, true}, // flat rate of taxis
        {"E", 0, "0 %"_t, true},
        {"J", 0, "0 % eksport"_t, true},
        {"L", 0, "0 % tax free"_t, true}, // in the VAT register alone
        {"B", 0, "zwolniona"_t, true},
        {"K", 0, "nie podlega"_t, true},
        {"P", 0, "nie podlega, z odliczeniem"_t, true},
        {"Q", 0, "nie podlega, poza proporcja`"_t, true},
        {"A", 0, "nieokres`lona"_t, false},
        {"C", 22, "22 %"_t, false},
        {"N", 12, "12 %"_t, false},
        {"R", 6, "6 %"_t, false},
        {"M", 3, "3 %"_t, false},
        {"H", 2, "2 %"_t, false},
    };
    return rates;
}

namespace {

const VatRate* find(std::string_view letter)
{
    const auto found = std::ranges::find(vat_rates(), letter, &VatRate::letter);
    return found != vat_rates().end() ? &*found : nullptr;
}

}

double vat_percent(std::string_view letter)
{
    const VatRate* rate = find(letter);
    return rate ? rate->percent : 0;
}

double vat_share(std::string_view letter)
{
    const double percent = vat_percent(letter);
    // For 23 percent this is 2300 / 123, about 18.70; for 0 it is 0.
    return 100 * percent / (100 + percent);
}

std::string vat_description(std::string_view letter)
{
    const VatRate* rate = find(letter);
    return std::string{rate ? rate->description : ""};
}

std::optional<std::string> pick_vat_rate(std::string_view current)
{
    Menu menu;
    menu.title = "Stawka VAT"_t;
    Lines letters;
    for (const VatRate& rate : vat_rates())
        if (rate.active) {
            menu.lines.emplace_back(rate.description);
            letters.emplace_back(rate.letter);
            // The letters run parallel to the menu lines, so their count after the push is this
            // line's number from 1: "T" gives 2. An inactive current letter, such as "C", leaves
            // preselected as it was.
            if (rate.letter == current)
                menu.preselected = static_cast<int>(letters.size());
        }
    const int line = menu.run();
    if (line == 0)
        return {};
    return letters[static_cast<std::size_t>(line - 1)];
}

}
