// A taxpayer's part in the results of the enterprises that he owns.
#pragma once

#include "suite/period.h"
#include "tax/advance/book_sums.h"
#include "tax/advance/stock_differences.h"

namespace dorva {

namespace table {
struct Przeds;
}

bool keeps_book(const table::Przeds& enterprise); // the revenue-and-expense book

// Does the enterprise keep that book or full accounts? The taxes are computed from the monthly totals, which a program outside
// the suite brings from the journal of the full accounts. When only the journal has entries of that year, the user is told, until
// he has entered that month's income on the taxpayer's sheet.
bool counts_with_its_books(const table::Przeds& enterprise, std::string_view taxpayer, Period month);

// The taxpayer's shares of a year. The user is told of an enterprise that was his the year before, and that has amounts in this
// year but no owner.
std::vector<Ownership> counted_ownerships(std::string_view taxpayer, int year);

// The taxpayer's part from January to the end of a month.
struct EnterpriseIncome {
    std::string przeds{};
    Fraction share{};         // at the beginning of that month
    Money revenue{}, costs{}; // of the book and the full accounts together; the costs with the stock differences
    Money research_costs{}, research_deduction{};
};

// A whole year of one enterprise, so that any month can be asked for without reading again.
struct OwnedEnterprise {
    Ownership ownership;
    BookSums sums;
    EnterpriseStock stock{};

    EnterpriseIncome through(int last_month) const; // 0: before January
};

// Asks whether to go on when both the book and the full accounts have amounts in a month: they may be the same ones.
bool accepts_both_books(const BookColumns& sums, int month);

// Reads the enterprises that keep the book or full accounts, and tells the user what is doubtful up to the end of `last_month`.
// For the health contribution the stock is left out. Nothing when a book cannot be read or the user gives up.
std::optional<std::vector<OwnedEnterprise>> licz_poprzednie(std::string_view taxpayer, int year, int last_month,
                                                            BookUse use = BookUse::income_tax);

}
