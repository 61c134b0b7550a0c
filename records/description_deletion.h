// Removal of descriptions of economic events. Those that a document uses stay.
#pragma once

namespace dorva {

namespace table {
struct Opis;
}

void Del_opis(const table::Opis& description);     // the cursor's one
void del_all_opis(const table::Opis& description); // all of the working year

}
