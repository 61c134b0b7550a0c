// Opening balances and monthly turnovers of accounts.
//
// The opening balance of a synthetic account is the sum of those of the analytic accounts that it covers. Whoever changes
// one keeps the sums in the same change; the functions that write here join the caller's.
#pragma once

#include "tables/fk_konta.h"

#include <string_view>

namespace dorva {

struct Sides {
    Money debit{}, credit{};

    friend Sides operator+(Sides a, Sides b) { return {a.debit + b.debit, a.credit + b.credit}; }
    friend Sides operator-(Sides a, Sides b) { return {a.debit - b.debit, a.credit - b.credit}; }
    Sides& operator+=(Sides other) { return *this = *this + other; }
    friend bool operator==(Sides, Sides) = default;
};

enum class AmountsIn { pln, currency }; // the second only where the books are kept in a foreign currency too

struct Amounts {
    Sides pln{}, currency{};

    Sides in(AmountsIn which) const { return which == AmountsIn::pln ? pln : currency; }
    friend Amounts operator+(Amounts a, Amounts b) { return {a.pln + b.pln, a.currency + b.currency}; }
    friend Amounts operator-(Amounts a, Amounts b) { return {a.pln - b.pln, a.currency - b.currency}; }
    Amounts& operator+=(Amounts other) { return *this = *this + other; }
    friend bool operator==(Amounts, Amounts) = default;
};

Amounts opening_balance(const table::FkKonta& account);
void set_opening_balance(table::FkKonta& locked, Amounts balance);

// Writing. False: a lock was refused, and the change is undone.

bool Dod_fk_obr(std::string_view year, std::string_view number); // adds those of the twelve turnover records that are missing
bool Kasuj_k(std::string_view year, std::string_view number);    // removes all twelve

// Adds a change of an account's opening balance to every synthetic account above it.
bool Uaktualnij(const table::FkKonta& account, Amounts difference);

// Uaktualnij for a synthetic account: its opening balance and the turnovers of some months are summed up anew.
struct Rebuilt {
    int first_month = 1, last_month = 12;
    bool shows_progress = false;
};
bool rebuild_synthetic(table::FkKonta& account, const Rebuilt& what = {});

// Reading.

struct Turnovers {
    Sides earlier{}; // of the months of the year before the one asked for
    Sides month{};
};

Turnovers Razem_obr(const table::FkKonta& account, int month, AmountsIn in); // booked

// Of the journal lines that are not booked yet; a synthetic account has those of all accounts that it covers. `by_sign`
// counts a line of a negative amount, still negative, on the other side.
Turnovers obrnzaks(const table::FkKonta& account, int month, AmountsIn in, bool by_sign = false);

}
