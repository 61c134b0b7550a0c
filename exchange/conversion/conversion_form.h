// The form of one entry of the conversion table.
#pragma once

#include "documents/picker.h"

namespace dorva {

// The document types of this establishment that fit a code of the conversion; a message says when there are none.
DocumentTypes a_doki_typ(std::string_view code);

// Edits an entry, with the lines that its types call for. False: it stays as it was.
bool ed_par_konw(std::string& entry);

}
