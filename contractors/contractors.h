// The contractor register: the one screen through which every program lists, searches, keeps and picks contractors.
#pragma once

#include "tables/kontrahe.h"

#include <functional>
#include <string>
#include <string_view>

namespace dorva {

class Form;
template <class T> class Item;

namespace contractor_kind {
inline constexpr std::string_view all = "", regular = "1", one_off = "2";
}

inline constexpr std::string_view no_contractor = "     0"; // the built-in one, where a number must stand
inline bool is_contractor(std::string_view number)
{
    return !blank(number) && number != no_contractor;
}

void kontrahenci(std::string_view kind = contractor_kind::all); // the register
void Ktr_rozrach(std::string_view kind = contractor_kind::all); // the same for settlements: Enter opens those of a contractor

struct ContractorPick {
    std::string_view kind = contractor_kind::all;
    bool always_list = false;        // the user asked for the list: also when the short code names a contractor
    bool may_be_empty = true;        // no contractor will do: the built-in one, number 0
    bool settlements = false;        // Shift+F8 opens the contractor's settlements, in the settlements program
    bool accounts = true;            // his accounts in the chart of accounts can be opened from the list
    bool printing = true;            // the list can be printed
    std::string title{};             // goes on behind that of the list
    std::function<bool()> fits = {}; // asked with `kontrahe` on the chosen one; false, after a message: another one is needed
};
// A short code typed into a field: accepted at once when it names a contractor, else the list opens. On true the two hold
// the chosen contractor and the program's cursor `kontrahe` stands on him; on false all is as it was. `number` tells apart
// contractors with the same short code.
bool f_kontrah(std::string& skrot, std::string& number, const ContractorPick& pick = {});

// The same as an item of a form: the short code, with the name behind it. F2, F3 and F4 (f_k_kont) list all, regular and one-off
// contractors.
//     contractor_field(form, 4, 5, "Kontrahent: "_t, skrot, number, {.may_be_empty = false});
Item<std::string>& contractor_field(Form& form, int row, int column, std::string_view label, std::string& skrot,
                                    std::string& number, const ContractorPick& pick = {});
Item<std::string>& contractor_field(Form& form, int row, int column, std::string_view label, std::string& skrot,
                                    TextField& number, const ContractorPick& pick = {}); // of an edited record

void show_kontrah(); // shows the contractor under the cursor until a key is pressed

}
