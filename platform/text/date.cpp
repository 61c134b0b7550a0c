/*
 * Turns calendar days into a running count from 1 January 1970 and back into numbers and texts,
 * with std::chrono doing the calendar arithmetic. What is read goes through digits() into the
 * constructor, which refuses impossible days; what is shown comes back through Calendar. A text or
 * a sum that gives no valid day ends as the empty date, not as an exception.
 */
#include "platform/text/date.h"

#include <algorithm>
#include <chrono>
#include <ctime>

namespace dorva {

namespace {

using std::chrono::sys_days;

constexpr int last_year = 9999; // four digits are all that texts and keys hold

constexpr int day_number(std::chrono::year_month_day date)
{
    return sys_days{date}.time_since_epoch().count();
}

struct Calendar {
    int year = 0, month = 0, day = 0;

    // The caller rules out the empty date first: its count lies millions of years before the first
    // year that std::chrono::year can hold.
    explicit Calendar(int day_number)
    {
        const std::chrono::year_month_day date{sys_days{std::chrono::days{day_number}}};
        year = static_cast<int>(date.year());
        month = static_cast<int>(static_cast<unsigned>(date.month()));
        day = static_cast<int>(static_cast<unsigned>(date.day()));
    }
};

// -1 for anything but digits.
int digits(std::string_view text)
{
    int value = 0;
    for (const char c : text) {
        if (c < '0' || c > '9')
            return -1;
        value = value * 10 + (c - '0');
    }
    return value;
}

void put(char* target, int width, int value)
{
    for (; width > 0; value /= 10)
        target[--width] = static_cast<char>('0' + value % 10);
}

}

Date::Date(int year, int month, int day)
{
    // Checked before std::chrono sees them, because its months and days need not keep a value such
    // as -1 from digits() or 300. ok() then refuses what depends on the month, such as 30
    // February.
    if (year < 1 || year > last_year || month < 1 || month > 12 || day < 1 || day > 31)
        return;
    const std::chrono::year_month_day date{std::chrono::year{year}, std::chrono::month(month), std::chrono::day(day)};
    if (date.ok())
        days_ = day_number(date);
}

Date Date::today()
{
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    return {local.tm_year + 1900, local.tm_mon + 1, local.tm_mday};
}

Date Date::from_text(std::string_view text)
{
    // The blank form that text() gives for the empty date passes this test, but its blanks make
    // digits() return -1, so it is read back as empty.
    if (text.size() != 10 || text[2] != '.' || text[5] != '.')
        return {};
    return {digits(text.substr(6)), digits(text.substr(3, 2)), digits(text.substr(0, 2))};
}

Date Date::from_key(std::string_view text)
{
    if (text.size() != 8)
        return {};
    return {digits(text.substr(0, 4)), digits(text.substr(4, 2)), digits(text.substr(6))};
}

int Date::year() const
{
    return empty() ? 0 : Calendar{days_}.year;
}

int Date::month() const
{
    return empty() ? 0 : Calendar{days_}.month;
}

int Date::day() const
{
    return empty() ? 0 : Calendar{days_}.day;
}

std::string Date::text() const
{
    std::string text = "  .  .    ";
    if (!empty()) {
        const Calendar date{days_};
        put(text.data(), 2, date.day);
        put(text.data() + 3, 2, date.month);
        put(text.data() + 6, 4, date.year);
    }
    return text;
}

std::string Date::key() const
{
    std::string key(8, ' ');
    if (!empty()) {
        const Calendar date{days_};
        put(key.data(), 4, date.year);
        put(key.data() + 4, 2, date.month);
        put(key.data() + 6, 2, date.day);
    }
    return key;
}

Date Date::month_begin() const
{
    // The empty date has day 0 and so asks for itself plus 1, which operator+ answers with the
    // empty date.
    return *this - (day() - 1);
}

Date Date::month_end() const
{
    if (empty())
        return {};
    const Calendar date{days_};
    const auto last = std::chrono::year{date.year} / date.month / std::chrono::last;
    return *this + (static_cast<int>(static_cast<unsigned>(last.day())) - date.day);
}

Date Date::same_day(int year, int month) const
{
    return {year, month, day()};
}

Date Date::operator+(int days) const
{
    constexpr int first = day_number(std::chrono::year{1} / 1 / 1);
    constexpr int last = day_number(std::chrono::year{last_year} / 12 / 31);
    // In 64 bits, since the sum can leave the range of int. Testing empty() below is needed too:
    // `none` plus 1073741824 would be 1 January 1970.
    const std::int64_t sum = std::int64_t{days_} + days;
    Date moved;
    if (!empty() && sum >= first && sum <= last)
        moved.days_ = static_cast<std::int32_t>(sum);
    return moved;
}

}
