// What part of an enterprise belongs to a taxpayer. It is kept month by month, and may change once within a month.
#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

namespace dorva {

namespace table {
struct Wlasnosc;
}

struct Fraction {
    double numerator = 0;
    int denominator = 0; // 100 marks a percentage; 0 is no share

    double value() const { return denominator == 0 ? 0 : numerator / denominator; }
    bool is_percentage() const { return denominator == 100; }
    friend bool operator==(const Fraction&, const Fraction&) = default;
};
inline constexpr Fraction whole_enterprise{1, 1};

// The share in one month.
struct Share {
    Fraction first{};   // of the whole month, or of the days before the change
    int change_day = 0; // the first day of the second fraction; 0: no change
    Fraction second{};

    bool changes() const { return change_day != 0; }
    double on(int day) const { return (changes() && day >= change_day ? second : first).value(); }
    friend bool operator==(const Share&, const Share&) = default;
};

Share share_in(const table::Wlasnosc& record, int month);
void set_share(table::Wlasnosc& record, int month, const Share& share); // in a locked or detached record

// A taxpayer's shares in one enterprise through a year.
struct Ownership {
    std::string przeds;  // the enterprise
    bool marked = false; // the one partner who is marked for the year
    std::array<Share, 12> shares{};

    const Share& in(int month) const { return shares.at(static_cast<std::size_t>(month - 1)); }
};
std::vector<Ownership> ownerships_of(std::string_view taxpayer, int year); // in the order of the enterprises' numbers

// Makes the taxpayer an owner for the year, with one share in all months. False when that fails or the year is there already.
bool dodaj_wlasn(std::string_view przeds, std::string_view taxpayer, int year, const Fraction& share = whole_enterprise);

std::string Show_udzial(const Share& share); // the share as 24 characters: "  1/  2 ,  25.00 % od 15"
double percentage_of(const Share& share);    // for printed lists: of the first fraction, with two decimals

}
