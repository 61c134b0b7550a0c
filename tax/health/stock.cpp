/*
 * Turns the stock-takings of an owner's establishments into one amount, weighed by his share. A
 * common loop cuts each establishment's list at the wanted month, hands it to the rule passed as a
 * function pointer and adds up the parts. One rule weighs the total fall by the last month's
 * share, the other settles the differences month by month. The takings must be in order of date,
 * the first being the opening value. A zero denominator that a rule meets shows a message and
 * empties the whole result.
 */
#include "tax/health/stock.h"

#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "tax/advance/share_runs.h"

#include <span>

namespace dorva {

namespace {

using Takings = std::span<const StockTaking>;

constexpr Text no_base = "Obliczenie podstawy nie mox`liwe do wykonania!"_t;
constexpr Text no_differences = "Obliczenie ro`x`nic remanentowych nie mox`liwe do wykonania!"_t;

// `day` names the change day when the fraction from that day on is the faulty one.
std::nullopt_t no_denominator(const OwnedStock& stock, Text consequence, int month, int day = 0)
{
    const std::string who = "Podatnik nr " + trim(stock.taxpayer) + " przeds. nr " + trim(stock.ownership.przeds);
    const std::string in_month = " miesia`c "_t + str(month);
    message({"Bl`a`d w trakcie wyliczania podstawy skl`adki zdrowotnej."_t,
             who + (day == 0 ? "rok " + str(stock.year, 4) + in_month : in_month + " dzien` "_t + str(day)) + ".",
             "Mianownik udzial`u jest ro`wny ZERO."_t, consequence});
    // Lets a caller report the fault and give up in a single return statement.
    return std::nullopt;
}

Money falls_of(Takings takings)
{
    // Starting from the opening value keeps the result from going below zero. With 100 on January
    // 1, 60 on January 10 and 80 on January 31, the 60 is passed over because a later taking
    // follows in its month, and the fall is 20. The list must not be empty.
    Money lowest = takings.front().value;
    for (std::size_t at = 0; at < takings.size(); ++at)
        if (at + 1 == takings.size() || takings[at + 1].day.month() != takings[at].day.month()) // the last one of its month
            lowest = std::min(lowest, takings[at].value);
    return takings.front().value - lowest;
}

std::optional<Money> part_of_falls(const OwnedStock& stock, Takings takings, int month)
{
    const Money fall = falls_of(takings);
    const Share& share = stock.ownership.in(month);
    // Tested before the share, so a zero denominator is not reported when there is nothing to
    // weigh.
    if (fall == zero_zl)
        return zero_zl;
    if (share.first.denominator == 0)
        return no_denominator(stock, no_base, month);
    if (!share.changes() || share.second == share.first)
        return part_of(fall, share.first);
    if (share.second.denominator == 0)
        return no_denominator(stock, no_base, month, share.change_day);
    // Weighs the shares by days. A change from 1/2 to 1/4 on day 11 of a 30-day month gives 10
    // days to the first and 20 to the second, so a fall of 300 yields 50 + 50 = 100.
    const int days = Date{stock.year, month, 1}.month_end().day(), days_before = share.change_day - 1;
    return round2(fall * (share.first.value() * days_before / days + share.second.value() * (days - days_before) / days));
}

std::optional<Money> part_of_changes(const OwnedStock& stock, Takings takings, int last_month)
{
    Money sum;
    // Index of the last taking already counted. It only moves forward, so no difference is counted
    // twice.
    std::size_t settled = 0;
    const auto settle_through = [&](Date day, const Fraction& share) {
        const Money before = takings[settled].value;
        while (settled + 1 < takings.size() && takings[settled + 1].day <= day)
            ++settled;
        // A rise makes this negative: at a steady share of 1/2, month-end values of 100, 80 and 90
        // add 10 and then -5.
        sum += part_of(before - takings[settled].value, share);
    };
    for (int month = 1; month <= last_month; ++month) {
        const Share& share = stock.ownership.in(month);
        if (share.first.denominator <= 0 || (share.changes() && share.second.denominator == 0))
            return no_denominator(stock, no_differences, month);
        const Fraction& held = stock.ownership.in(std::max(month - 1, 1)).first;
        const bool changes = share.changes() && share.second.value() != held.value();
        if (changes)
            settle_through(Date{stock.year, month, share.change_day} - 1, share.second);
        settle_through(Date{stock.year, month, 1}.month_end(), changes ? share.second : share.first);
    }
    return sum;
}

std::optional<Money> of_all_establishments(const OwnedStock& stock, int month, bool ostro,
                                           std::optional<Money> (*part)(const OwnedStock&, Takings, int month))
{
    // With `ostro` in January the limit is month 0, which leaves no takings and gives zero.
    const auto is_later = [&](const StockTaking& taking) { return taking.day.month() > (ostro ? month - 1 : month); };
    Money sum;
    for (const EstablishmentStock& establishment : stock.establishments) {
        const Takings takings{establishment.takings.begin(), std::ranges::find_if(establishment.takings, is_later)};
        // A difference needs two takings; this also keeps an empty list away from the rules, which
        // read the first element.
        const std::optional difference = takings.size() < 2 ? zero_zl : part(stock, takings, month);
        if (!difference)
            return {};
        sum += *difference;
    }
    return sum;
}

}

std::optional<Money> zdr_rozlicz_remanent(const OwnedStock& stock, int month, bool ostro)
{
    return of_all_establishments(stock, month, ostro, part_of_falls);
}

std::optional<Money> roznice_2023(const OwnedStock& stock, int month, bool ostro)
{
    return of_all_establishments(stock, month, ostro, part_of_changes);
}

std::optional<Money> health_stock_difference(const OwnedStock& stock, int month)
{
    return stock.year <= 2022 ? zdr_rozlicz_remanent(stock, month) : roznice_2023(stock, month);
}

}
