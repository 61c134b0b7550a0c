// A settlement document typed by hand.
#pragma once

#include <string_view>

namespace dorva {

// `contractor`: his internal number when no other one will do. Afterwards the cursor `rozrach` stands on the saved document,
// or where it was.
void dodaj_nowy(std::string_view side, std::string_view contractor = {}); // adds a document; "s" receivable, "z" payable
void copy_document(std::string_view contractor = {});                     // adds one like that under the cursor `rozrach`
void edit_document(std::string_view contractor = {});

}
