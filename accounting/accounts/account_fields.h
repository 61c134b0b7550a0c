// The account and the side of a posting as items of a form.
#pragma once

#include <string>
#include <string_view>

namespace dorva {

class Form;
template <class T> class Item;

// Checks a typed analytic account, or has one picked; the accounting program warns of a settlement account. False when the
// user gives up or refuses.
bool ss_kont(std::string_view year, std::string& number, bool always_list);

// Has "Wn" (debit) or "Ma" (credit) picked in a menu below the field at this place; false on Esc. As a check it accepts
// either of them at once.
bool Sstrona(std::string& side, bool as_check, int row, int column);

// The same as items, with their pictures, checks and F2.
Item<std::string>& account_field(Form& form, int row, int column, std::string_view label, std::string_view year,
                                 std::string& number);
Item<std::string>& side_field(Form& form, int row, int column, std::string_view label, std::string& side);

// An opposite account: picked from a list without commands, never warned of.
Item<std::string>& opposite_account_field(Form& form, int row, int column, std::string_view year, std::string& number);
bool pick_opposite_account(std::string_view year, std::string& number, bool always_list = false);

}
