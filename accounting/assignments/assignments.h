// An account assignment sends a percentage of one amount of a goods item, goods group or fixed asset to an account. Each of
// the three has its table; `klucz` names the item, group or asset in it.
#pragma once

#include "tables/matkonta.h"

namespace dorva {

bool is_of_assets(const table::AccountAssignment& assignments);

// The form of one assignment. `edited` is a detached record, which is changed only on true; `stored` is the cursor of its
// table, on the same assignment unless that is new. Without `czy_unikalne` it may repeat another.
bool EdytKontTow(const table::AccountAssignment& stored, table::AccountAssignment& edited, bool czy_nowe,
                 bool czy_unikalne = true);

// Is there no other assignment of this item, account, operation and amount, on either side? False with a message.
bool ok_konto(const table::AccountAssignment& stored, const table::AccountAssignment& edited, bool czy_nowe);

// Adds the assignment, or writes it over the cursor's. False when it is not stored: the lock is refused, or it repeats another.
bool store_assignment(table::AccountAssignment& stored, const table::AccountAssignment& edited, bool czy_nowe);

bool TowPlKonta(std::string_view year, std::string& number); // checks an account; an unknown one is replaced by a picked one
std::string slownik_kont(std::string_view year, std::string number); // has an account picked; `number` on Esc

// Deletes all assignments of the working year, or none, when their item is deleted; `czego` names that for the user.
bool delKTow(table::AccountAssignment& assignments, std::string_view klucz, std::string_view czego);

}
