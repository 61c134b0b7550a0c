// The two tables of interest rates, "P" and "Z", which the user keeps, and interest computed from them.
#pragma once

#include "settlements/interest/calculation.h"

#include <optional>
#include <string>
#include <string_view>
#include <variant>

namespace dorva {

class Form;

void rek_ods(std::string_view table = {}); // the screen that keeps a table; asks which unless it is named
bool Sa_odsetki();                         // has either table a rate? False after a message

// A table, or one rate for all days. The user is asked for a table whose code is empty.
using RateSource = std::variant<std::string, InterestRate>;

std::optional<std::string> choose_rate_table(); // nothing on Esc
RateSource choose_rate_source();                // a table, or else a blank rate that the user is to enter

// The interest on a debt, rounded as rr_ods_zao says. Nothing, after a message that may name the document, when the table
// lacks a rate for it.
std::optional<Interest> Daj_odsetki(std::string_view document, const Debt& debt, Date last_day, const RateSource& source);

// Adds the item for the days that a percent is quoted for. F2 and any wrong number open their menu.
void rate_kind_field(Form& form, int row, int column, std::string_view label, int& kind);

}
