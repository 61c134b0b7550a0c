// Amounts in whole hundredths: exact to add and compare. An amount turns into a double by itself and comes
// back only through round2().
#pragma once

#include <compare>
#include <cstdint>
#include <type_traits>

namespace dorva {

template <class T>
concept Number = std::is_arithmetic_v<T>;

class Money {
public:
    constexpr Money() = default;
    static constexpr Money from_grosze(std::int64_t grosze) { return Money{grosze}; }

    constexpr std::int64_t grosze() const { return grosze_; }
    constexpr operator double() const { return static_cast<double>(grosze_) / 100.0; }

    constexpr Money operator-() const { return Money{-grosze_}; }
    constexpr Money& operator+=(Money other)
    {
        grosze_ += other.grosze_;
        return *this;
    }
    constexpr Money& operator-=(Money other)
    {
        grosze_ -= other.grosze_;
        return *this;
    }
    friend constexpr Money operator+(Money a, Money b) { return a += b; }
    friend constexpr Money operator-(Money a, Money b) { return a -= b; }
    friend constexpr auto operator<=>(Money, Money) = default;
    friend constexpr bool operator==(Money, Money) = default;

    // A computed number is rounded before it is compared with an amount: 0.10 * 3 is more than 0.30.
    friend void operator<=>(Money, Number auto) = delete;
    friend bool operator==(Money, Number auto) = delete;

private:
    constexpr explicit Money(std::int64_t grosze) : grosze_{grosze} {}
    std::int64_t grosze_ = 0;
};

constexpr Money zero_zl{};

// Rounds halves away from zero, on the decimal value as written (1.005 gives 1.01).
double round_to(double value, int decimals);
Money round2(double value); // std::range_error for what is no amount, such as a division by zero

constexpr Money abs(Money amount)
{
    return amount < zero_zl ? -amount : amount;
}

}
