// Journal lines that the user enters himself.
#pragma once

#include "accounting/posting/journal_document.h"

namespace dorva {

// A form for one line after another, until Esc. Besides the quantities the user may post any amount that he types.
void post_by_hand(JournalDocument& document, Quantities quantities);

}
