// An interest note on the screen, and on paper between the two parts of the enterprise's letter NOTA_ODS.TXT.
#pragma once

#include "settlements/interest/note_memo.h"

namespace dorva {

namespace table {
struct Przelwez;
}

// Shows the documents of a note with their totals.
void View_note(const table::Rozrach& note);
void View_note(const table::Przelwez& demand); // from its entry in the register of demands

// Prints the note and offers it to the register of demands, even unprinted; true when it was printed. It shows the parts of the
// interest if there are any, but a note `just_issued` only as rr_czastki says. Such a note keeps the parts in its memo unless it
// was printed without them.
bool Druk_note(const table::Rozrach& note, const NoteParts& parts, bool just_issued);

}
