// The chart of accounts of one year: the screen on which it is kept, and from which an account is picked.
#pragma once

#include "accounting/accounts/books.h"

#include <string>
#include <string_view>

namespace dorva {

// The accounts that a picker offers.
namespace account_kind {
inline constexpr std::string_view whole_chart = ""; // nothing is picked: the screen with all its commands
inline constexpr std::string_view any = "*", analytic = "a", synthetic = "s";
inline constexpr std::string_view settlement_analytic = "Ta", other_analytic = "Na";
inline constexpr std::string_view settlement_synthetic = "Ts", other_synthetic = "Ns";
inline constexpr std::string_view cost_analytic = "ka", cost_synthetic = "ks", cost_circle = "k";
}

struct AccountPick {
    std::string_view kind = account_kind::analytic;
    bool always_list = false;         // the user asked for the list: also when the number names an account
    bool commands = true;             // false: accounts cannot be added or changed, as when an opposite account is picked
    std::string add_for_contractor{}; // the screen begins with the form of this contractor's new settlement account
    bool whole_chart_account = false; // the synthetic account over all others can be picked too
    bool for_generator = false;       // the texts are those for the generator of settlement accounts
};

void Pl_kont(std::string_view year = working_year()); // the chart

// A typed number is accepted at once when an account of the kind begins so, else the list opens near it. On true `number`
// holds the account; on false it is as it was.
bool Pl_kont(std::string_view year, std::string& number, const AccountPick& pick = {});

}
