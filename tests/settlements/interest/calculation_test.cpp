/*
 * Checks the interest formula twice: against worked cases with exact parts, and against a plain
 * day-by-day sum over random debts. Both share the due day and the three rates of autumn 2023.
 * Interest starts on the day after the due day, and a payment lowers the debt from the day after
 * it.
 */
#include "settlements/interest/calculation.h"

#include "platform/text/number.h"
#include "platform/text/text.h"

#include <gtest/gtest.h>

#include <random>

using namespace dorva;

namespace {

const Date due{2023, 8, 31}, last_day{2023, 10, 31};
const InterestRates autumn{{12.25, 365, {2022, 9, 8}}, {11.5, 365, {2023, 9, 7}}, {11.25, 365, {2023, 10, 5}}};

std::string told(const Interest& interest)
{
    Lines parts;
    for (const InterestPart& part : interest.parts)
        parts.push_back(str(part.days) + ":" + str(part.odsetki));
    return join(parts, " ") + " = " + str(interest.days) + ":" + str(interest.total);
}

TEST(InterestFormula, BreaksAtPaymentsAndRates)
{
    const Money invoice = round2(10'000), thousand = round2(1000);
    const auto paid = [](int after, double amount) { return Reduction{due + after, round2(amount)}; };
    const InterestRates ten{{10, 365}};
    // In the first case 10 000 bears 12.25 % for 6 days and 11.5 % for 14, then 6000 bears 11.5 %
    // for 14 and 11.25 % for 27. Unrounded that makes 140.644; the `true` passed below makes the
    // total the sum of the rounded parts, 140.65.
    const struct {
        Debt debt;
        Date last_day;
        InterestRates rates;
        std::string_view expected;
    } cases[]{
        {{due, invoice, {paid(20, 4000)}}, last_day, autumn, "6:20.14 14:44.11 14:26.47 27:49.93 = 61:140.65"},
        {{due, invoice}, last_day, autumn, "6:20.14 28:88.22 27:83.22 = 61:191.58"},
        {{due, thousand}, due, ten, " = 0:0"},
        {{due, thousand}, due - 5, ten, " = 0:0"},
        {{due, thousand, {paid(5, 1000)}}, due + 10, ten, "5:1.37 = 5:1.37"},
        {{due, thousand, {paid(11, 1000)}}, due + 10, ten, "10:2.74 = 10:2.74"},
        {{due, thousand, {paid(5, 300), paid(5, 100)}}, due + 10, ten, "5:1.37 0:0 5:0.82 = 10:2.19"},
        {{due, round2(1)}, due + 10, ten, " = 10:0"},
        {{due, thousand}, due + 10, {{99, 365}, {10, 365, due + 1}}, "10:2.74 = 10:2.74"},
        {{due, thousand}, due + 10, {{20, 365}, {10, 365, due + 2}}, "1:0.55 9:2.47 = 10:3.02"},
        {{due, thousand}, due + 30, {{1, 30}}, "30:10 = 30:10"},
        {{due, thousand}, due + 10, {{0.05, 1}}, "10:5 = 10:5"},
        {{{2023, 12, 31}, thousand}, {2024, 12, 31}, ten, "366:100.27 = 366:100.27"},
    };
    for (const auto& [debt, last, rates, expected] : cases)
        EXPECT_EQ(told(interest_on(debt, last, rates, true)), expected);
}

TEST(InterestFormula, AgreesWithCountingDayByDay)
{
    std::mt19937 chance{1};
    const auto any = [&](int below) { return std::uniform_int_distribution{0, below - 1}(chance); };
    for (int round = 0; round < 300; ++round) {
        Debt debt{due, Money::from_grosze(any(1'000'000))};
        // Payments come in no order of days, may fall after the last day and may exceed the debt,
        // hence the floor of zero in the sum below.
        for (int payments = any(6); payments > 0; --payments)
            debt.later.push_back({due + 1 + any(70), Money::from_grosze(any(400'000))});
        const Date last = due + any(70);

        double expected = 0;
        Money owed = debt.amount;
        for (Date day = due + 1; day <= last; day = day + 1) {
            expected += std::max(owed, zero_zl) *
                        (day >= autumn[2].data_ods   ? 11.25
                         : day >= autumn[1].data_ods ? 11.5
                                                     : 12.25) /
                        36'500;
            // Subtracted after the day's interest is added, so the day of payment still bears
            // interest on the old amount.
            for (const Reduction& payment : debt.later)
                owed -= payment.day == day ? payment.kwota : zero_zl;
        }
        Interest interest = interest_on(debt, last, autumn, false);
        // Half a grosz for rounding the total, and a little for floating-point error.
        EXPECT_NEAR(interest.total, expected, 0.00501);

        // Parts rounded one by one can miss the total, as 140.65 against 140.64 in the first case
        // above, so they are fitted to it first.
        round_to_total(interest.parts);
        Money sum;
        for (const InterestPart& part : interest.parts)
            sum += round2(part.odsetki);
        EXPECT_EQ(sum, interest.total);
    }
}

}
