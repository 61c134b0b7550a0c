// Choosing among the document types.
#pragma once

#include "documents/types.h"

#include <optional>

namespace dorva {

bool has_document_types(); // of this establishment; false after a message that tells where to enter them

// Picks a type of this establishment among those that fit; Esc takes the one under the cursor, too. Nothing when none fits.
std::optional<std::string> daj_dokum(std::string_view current = {}, DocumentTypeTest fits = {});
std::optional<std::string> offer_document_types(std::string_view current); // the same among all types; nothing on Esc
std::optional<Lines> mark_document_types(Lines marked = {}, DocumentTypeTest fits = {}); // in marking order; nothing on Esc

// The types that fit, for a menu: a line for each symbol.
struct DocumentTypes {
    Lines symbols, lines;
};
DocumentTypes daj_t_dokum(const DocumentTypeTest& fits = {});

}
