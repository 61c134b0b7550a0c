// Downloads from a bank overlap, so a file may bring statements that the account has had before.
//
// Statements that came in one file are stored as one, and only the first number and the outer days and balances are left of them.
// The others are recognised by those days and balances.
#pragma once

#include "cashbank/statements/mt940.h"
#include "tables/kasa.h"

namespace dorva {

struct Finding {
    enum Verdict { fresh, doubtful, known };
    Verdict verdict = fresh;
    Lines reason{}; // for the user; one line for a known statement

    bool operator==(const Finding&) const = default;
};

// A finding for each statement of a file, against the booked and the waiting ones of the account.
std::vector<Finding> find_repeats(const table::Kasa& kasa, std::span<const mt940::Statement> file);

// What a statement will be called. Banks count anew every year, but names are unique in an account: a number that is in use gets
// the year behind it, or if need be the month too. Nothing when all of these are in use.
struct Naming {
    std::string numer, nazwa;
};
std::optional<Naming> free_naming(const table::Kasa& kasa, const mt940::Statement& statement);

Finding known_statement(const mt940::Statement& statement, bool is_booked);

}
