// The contractor register: the one screen through which every program lists, searches, keeps and picks contractors.
#pragma once

#include "tables/kontrahe.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace dorva {

class Form;
class Window;
template <class T> class Item;

namespace contractor_kind {
inline constexpr std::string_view all = "", regular = "1", one_off = "2";
}

inline constexpr std::string_view no_contractor = "     0"; // the built-in contractor, for documents that have none
inline constexpr int last_contractor_number = 999'999;
inline bool is_contractor(std::string_view number)
{
    return !blank(number) && number != no_contractor;
}

// Draws what the caller knows of the contractor under the cursor, in place of the card below the list.
using ContractorPanel = std::function<void(Window&, const table::Kontrahe&)>;

// What a caller can ask of the list.
struct ContractorPick {
    std::string_view kind = contractor_kind::all;
    bool always_list = false;         // the list opens even when the short code names a contractor (f1_kontrah)
    bool may_be_empty = true;         // the built-in contractor, who stands for nobody, can be chosen
    bool settlements = false;         // in the settlements program Shift+F8 opens the contractor's settlements
    bool enter_settles = false;       // Enter opens them too, and only Ctrl+W chooses
    bool accounts = true;             // the contractor's accounts in the chart of accounts can be opened
    bool printing = true;             // the list can be printed
    std::optional<bool> white_list{}; // contractors can be marked and checked on the White List; by default only in the register
    std::string title{};              // is added to the title of the list
    const table::Kontrahe* prepared = nullptr; // the list begins with the form of this new contractor, see new_contractor()
    std::function<void(const table::Kontrahe&)> on_f1{};
    std::function<bool(const table::Kontrahe&)> fits{}; // false, after a message of its own: the user must choose another one

    // While one of these panels is shown, no contractor is chosen or edited. A picker begins with them shown.
    ContractorPanel price_lists{};     // Ctrl+F7 shows and hides it
    ContractorPanel packaging{};       // Alt+F5 does
    bool chooses_in_packaging = false; // the packaging panel begins hidden, and does not prevent a choice
};

void kontrahenci(const ContractorPick& options = {});           // the register, where contractors are deleted and copied too
void Ktr_rozrach(std::string_view kind = contractor_kind::all); // the list in which Enter opens a contractor's settlements

// Checks a short code typed into a field: it is accepted at once when it names a contractor, else the list opens. `number` tells
// apart contractors with the same short code. On true both hold the chosen contractor, and the global cursor `kontrahe` stands on
// that record, for the name, NIP and the rest; on false nothing has changed.
bool f_kontrah(std::string& skrot, std::string& number, const ContractorPick& pick = {});

// The same as an item of a form: the short code, with the name behind it. F2, F3 and F4 (f_k_kont) list all, regular and one-off
// contractors. While the form exists, lock_contractor() knows which record was picked.
//     contractor_field(form, 4, 5, "Kontrahent: "_t, skrot, number, {.may_be_empty = false});
Item<std::string>& contractor_field(Form& form, int row, int column, std::string_view label, std::string& skrot,
                                    std::string& number, const ContractorPick& pick = {});
Item<std::string>& contractor_field(Form& form, int row, int column, std::string_view label, std::string& skrot,
                                    TextField& number, const ContractorPick& pick = {}); // of an edited record

}
