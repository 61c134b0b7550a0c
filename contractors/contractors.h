// The contractor register: the one screen through which every program lists, searches, keeps and picks contractors.
#pragma once

#include "tables/kontrahe.h"

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

namespace contractor_kind {
inline constexpr std::string_view all = "", regular = "1", one_off = "2";
}

void kontrahenci(std::string_view kind = contractor_kind::all); // the register

struct ContractorPick {
    std::string_view kind = contractor_kind::all;
    bool always_list = false; // the user asked for the list: also when the short code names a contractor
    bool may_be_empty = true; // the placeholder contractor 0 can be chosen
    int settlements = 0;      // 1: Enter opens the contractor's settlements, 1 and 2: Shift+F8 does
};
// A short code typed into a field: accepted at once when it names a contractor, else the list opens. On true the two hold
// the chosen contractor and the program's cursor `kontrahe` stands on it; on false they are unchanged.
bool f_kontrah(std::string& skrot, std::string& number, const ContractorPick& pick = {});

bool edyt_kontr();   // the edit form of the cursor's contractor
void show_kontrah(); // information window

// In a form: the short code is the item, F2, F3 and F4 list all, regular and one-off contractors.
class Form;
template <class T> class Item;
Item<std::string>& contractor_field(Form& form, int row, int column, std::string_view label, std::string& skrot,
                                    std::string& number, const ContractorPick& pick = {});

}
