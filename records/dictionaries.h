// Dictionaries of one column: one screen keeps, prints and picks their entries.
#pragma once

#include "platform/console/form.h"
#include "platform/table/order.h"
#include "platform/text/text.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace dorva {

class Transaction;
namespace table {
struct FormaPl;
}

struct Dictionary {
    TextField& entry;
    Order& order; // by the entry
    Text heading;
    std::string_view layouts;                          // name of the saved layouts of its printout
    bool empty_entry = false;                          // an empty entry is allowed
    std::string (*normal)(std::string_view) = nullptr; // form in which entries are kept and sought
    std::function<void()> added{};                     // called when a new entry is stored, with the table's cursor on it
};
// A caller that needs other options changes a copy of one of these.
extern const Dictionary payment_forms, reserved_nips, research_costs;

void Slowniki(const Dictionary& dictionary); // the screen that lists, edits and prints the entries

// Picks an entry, starting at `current`; entries can be edited there too. Nothing when the user gives up.
std::optional<std::string> pick_from(const Dictionary& dictionary, std::string_view current = {});
bool has_entry(const Dictionary& dictionary, std::string_view text);

// Picks an entry into the value of a form; false when the user gives up.
//     form.field(9, 5, "Forma pl`atnos`ci: "_t, edited.forma_plat).on(key::f8, [&] { pick_into(edited.forma_plat, payment_forms); });
bool pick_into(const Edited& value, const Dictionary& dictionary);
template <class T> bool pick_into(T& value, const Dictionary& dictionary)
{
    return pick_into(edited_value(value), dictionary);
}

bool add_payment_forms(Transaction& change, table::FormaPl& forms); // the usual ones, for a new installation

// A contractor's own form of payment: short entries of the dictionary, or none.
void daj_forknt(TextField& form); // picks one into the field
bool ok_forknt(TextField& form);  // the check of the field: any other text opens the dictionary

// Reserved numbers: a NIP typed anywhere is compared with them.
bool Bad_nip(std::string_view nip, bool ask = true); // true when the number is not reserved, or the user accepts it
bool Nip(std::string_view nip);  // the same for other programs, in their words; the number is sought exactly as it is given
void _nip_1(TextField& nip);     // picks a reserved number into a field
void _nip(std::string_view nip); // F2 of a NIP field: shows them, from this one on (_nip_podatnika)

}
