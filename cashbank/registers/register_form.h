// The definition of a register, shown in a panel and edited in a form of the same layout.
#pragma once

#include "tables/kasa.h"

namespace dorva {

class Window;

// A bank account shows the kind of its statement files only in the program that imports them.
enum class RegisterLayout { cash_desk, bank, bank_with_statements };

void Show_kasa(Window& panel, const table::Kasa& kasa, RegisterLayout layout);

// Adds a register and puts the cursor on it, or changes the one under the cursor, in one of three layouts (Dane_kasa, Dane_bank,
// Dane_bank1). The form's frame begins in row `top`.
enum class RegisterEdit { add, change };
void edit_register(table::Kasa& kasa, RegisterLayout layout, RegisterEdit what, int top);

}
