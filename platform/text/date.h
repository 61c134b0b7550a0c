// A calendar day, or no date. The empty date stands before all others.
#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace dorva {

class Date {
public:
    constexpr Date() = default;
    Date(int year, int month, int day); // empty when there is no such day

    static Date today();                          // the computer's clock; the working date is the setting qen_data
    static Date from_text(std::string_view text); // dd.mm.yyyy; empty for anything else
    static Date from_key(std::string_view text);  // YYYYMMDD; empty for anything else

    bool empty() const { return days_ == none; }
    int year() const; // 0 for the empty date, as month and day
    int month() const;
    int day() const;

    std::string text() const; // dd.mm.yyyy, "  .  .    " when empty
    std::string key() const;  // YYYYMMDD, 8 blanks when empty
    std::string month_key() const { return key().substr(0, 6); }
    std::string year_key() const { return key().substr(0, 4); }

    Date month_begin() const;
    Date month_end() const;
    Date same_day(int year, int month) const; // empty when that month lacks the day

    Date operator+(int days) const; // the empty date stays empty
    Date operator-(int days) const { return *this + -days; }
    int operator-(Date other) const { return days_ - other.days_; }
    friend constexpr auto operator<=>(Date, Date) = default;
    friend constexpr bool operator==(Date, Date) = default;

private:
    static constexpr std::int32_t none = INT32_MIN / 2;
    std::int32_t days_ = none; // since 1 January 1970
};

}
