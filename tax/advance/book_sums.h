// A year of an enterprise's revenue-and-expense book and of its full accounts, summed by month. The tables are read in the
// enterprise's own folder; the current enterprise stays as it is.
#pragma once

#include "platform/text/money.h"

#include <array>
#include <optional>
#include <string>
#include <string_view>

namespace dorva {

// Twelve values, by the number of the month.
template <class Value> struct ByMonth {
    std::array<Value, 12> values{};

    Value& operator[](int month) { return values.at(static_cast<std::size_t>(month - 1)); }
    const Value& operator[](int month) const { return values.at(static_cast<std::size_t>(month - 1)); }
    Value through(int last_month) const // the sum from January
    {
        Value sum{};
        for (int month = 1; month <= last_month; ++month)
            sum += (*this)[month];
        return sum;
    }
};

// Sums of the book's columns, named like them, and of the full accounts.
struct BookColumns {
    Money handel, uslugi;                // sales, other revenue
    Money zakup, ubocz_u;                // purchases without stock-takings, their incidental costs
    Money reprezent, wynagr_got, inne_u; // representation, wages, other expenses
    Money expenses;                      // what of these three counts as costs
    Money dod;                           // the additional column
    Money badania, badan_odl;            // costs of research, their deductible part
    Money fk_przych, fk_koszt;           // revenue and costs of the full accounts

    // Of the book alone.
    Money revenue() const { return handel + uslugi; }
    Money costs() const { return zakup + ubocz_u + expenses; }
    Money income() const { return revenue() - costs(); }

    BookColumns& operator+=(const BookColumns& other);
};

// The sums as one owner needs them: each month is split at the day on which his share changes.
struct BookSums {
    ByMonth<BookColumns> first, second; // before that day, or the whole month; from that day on
    ByMonth<Money> social, health;      // his own contributions that were booked
};

enum class BookUse {
    income_tax,          // the owner's health contributions are no costs
    health_contribution, // no owner's contributions are costs, and sales of fixed assets do not count
};

// All three sum all establishments, unless one is named, and add the records of monthly totals that the year lacks. They give
// nothing, after a message, when the tables cannot be opened.

// Reads each entry of the book once. Also nothing when the taxpayer has no share in that year.
std::optional<BookSums> sum_prz_new(std::string_view przeds, int year, std::string_view taxpayer,
                                    BookUse use = BookUse::income_tax, std::string_view zaklad = {});

// The same for the monthly method of the health contribution. Here the expenses of an entry that sells a fixed asset stay costs.
std::optional<BookSums> sum_prz_mc(std::string_view przeds, int year, std::string_view taxpayer, BookUse use,
                                   std::string_view zaklad = {});

// Reads only the monthly totals that posting keeps.
std::optional<ByMonth<BookColumns>> _sumuj_przeds(std::string_view przeds, int year, std::string_view zaklad = {});

// Establishments by number: "0" to "9" are 0 to 9, "A" is 10, "a" 42.
int zakl_zn2nr(std::string_view symbol);
std::string zakl_nr2zn(int number);
int nr_ost_zakl(); // of the current enterprise's last one

}
