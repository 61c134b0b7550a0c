// The revenue-and-expense book. The totals of a month are the sums of its entries: both change together.
#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace dorva {

class Transaction;
namespace table {
struct Vivuvu;
}

// Codes of an entry with one amount.
namespace book_column {
inline constexpr int sales = 7, other_revenue = 8, goods = 9, incidental = 10, turnover = 11, representation = 13, wages = 14,
                     additional = 15, other_costs = 16, stock_taking = 19, both_revenues = 20, research = 21,
                     owner_insurance = 22, owner = 23;
}

// One of several amounts of an entry. The codes are others: 7 sales, 8 other revenue, 10 goods, 11 incidental costs,
// 12 representation, 13 wages, 14 other costs, 16 the additional column, 21 research.
struct ColumnAmount {
    int kolumna;
    Money wartosc;
};

struct BookEntry {
    Date data;
    std::string dokument{}, nr_dowodu{}, kontrahent{};
    std::string opis{}, szczegol{}; // code of the event's description, and its detail
    int kolumna = 0;                // see book_column
    Money wartosc{};                // in PLN
    // A second amount. Goods and stock-taking: incidental costs; both revenues: the other revenue; research: the deductible
    // part, 0 for all of it.
    Money wart_dod{};
    std::optional<std::vector<ColumnAmount>> columns{}; // in place of `kolumna` and `wartosc`
    std::string badan_opis{};                           // description of research costs
    std::string uwagi{};                                // remarks
    std::string id_kurs{};                              // the exchange rate used
    int kurs_walut = 0;                                 // 1 buying, 2 selling, 3 mid rate
    std::string nr_ksef{};                              // number in the e-invoice system

    // Only beside a single amount
    bool czy_zak_16 = false;                 // incidental costs of goods go to the other costs
    std::optional<Money> rubr_dod{};         // for the additional column
    std::optional<Money> zus_wlas{};         // social insurance of an owner
    std::optional<std::string> wlasciciel{}; // the owner's number
};

// What the caller writes in the entry's own change, once the month's totals are locked and the entry has its position. False
// undoes everything.
using WrittenWithEntry = std::function<bool(Transaction& change, int position)>;

// Writes an entry and gives its position in the book. 0 when nothing was written; a refusal by the book is told to the user,
// so it is not called inside a change.
int ksieguj(const BookEntry& entry, const WrittenWithEntry& with_it = {});

// What the book knows a document by. Numbers begin anew each year, and suppliers number their documents each by themselves.
struct BookName {
    std::string dokument, nr_dowodu, kontrahent;
    int year;
    bool operator==(const BookName&) const = default;
};
struct BookedAmount {
    Date day;
    Money amount;
    int kolumna; // of the first amount; see book_column
};
// The entries of this establishment under a name. The exchange differences of an invoice bear its name too.
std::vector<BookedAmount> booked_under(const BookName& name);
void rename_entries(const BookName& former, const BookName& present);

// Removes the cursor's entry and takes it off its month's totals, as a part of the caller's change. False, without a message,
// when a lock is refused or the month is closed.
[[nodiscard]] bool remove_book_entry(Transaction& change, table::Vivuvu& entry);

}
