// Removal of descriptions of economic events. Those that a document uses stay.
#pragma once

namespace dorva {

namespace table {
struct Opis;
}

void Del_opis(const table::Opis& description);     // deletes the description under the cursor
void del_all_opis(const table::Opis& description); // deletes all descriptions of the working year

}
