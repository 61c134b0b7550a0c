// A settlement document typed by hand.
#pragma once

#include "tables/rozrach.h"

#include <string_view>

namespace dorva {

// Forms for a new document, for one like an existing document, and for a change. `contractor`: an internal number that the user
// cannot change. After saving, the cursor `rozrach` stands on the document.
void dodaj_nowy(std::string_view side, std::string_view contractor = {}); // side::receivable or side::payable
void copy_document(const table::Rozrach& original, std::string_view contractor = {});
void edit_document(const table::Rozrach& document, std::string_view contractor = {});

// Checks a document's due date and date of receipt against its own date; false after a message.
bool ok_daty(Date data_dok, Date data_plat, Date data_wpl);

}
