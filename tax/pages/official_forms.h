// The official forms of the declaration, which ended with 2006.
#pragma once

#include "tax/forms/declaration.h"

namespace dorva {

// The place of a form among form_versions() of the year. Asks when there are two; nothing on Esc.
std::optional<std::size_t> choose_form_version(int year);

// On the form printer: the attachments that have something to say, then the form. From 2007 only PIT-5/X is left.
void print_official_forms(const Declaration& declaration, const FieldTables& tables);

// Prints the sample by which a form of the working year is aligned in the printer: "PIT-5", "PIT-5A", "PIT-5X" or "PIT-5L".
void _ustal_punkt(std::string_view co);

}
