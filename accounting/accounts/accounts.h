// Looking accounts up in the chart of a year, and the checks of a new number.
#pragma once

#include "tables/fk_konta.h"

#include <string_view>

namespace dorva {

// Values of typ_konta.
namespace account_level {
inline constexpr std::string_view analytic = "a", synthetic = "s";
}

bool find_account(table::FkKonta& account, std::string_view year, std::string_view number); // silent
Range analytic_accounts(table::FkKonta& account, std::string_view year, std::string_view beginning_with = {});
Range settlement_accounts(table::FkKonta& account, std::string_view year, std::string_view contractor);

bool is_settlement_account(const table::FkKonta& account);
bool is_cost_account(const table::FkKonta& account); // its journal lines are split over cost centres
bool is_blocked(const table::FkKonta& account);      // takes no postings

// Is it a settlement account? False, with a message, also when the year has no such account.
bool czy_rozrach(std::string_view year, std::string_view number);

// Is the number free in the year? False with a message; a warning when the next year has it. Only the number of an account
// that `is_new` is checked; `renumbered` is the record that is to get it.
bool Spr_konto(std::string_view year, std::string_view number, bool is_new = true, RecordNumber renumbered = 0);

// The same, and is the number of the level that a kind of accounts (chart.h) asks for?
bool Z_valid_a(std::string_view year, std::string_view number, bool is_new, std::string_view kind, RecordNumber renumbered = 0);

}
