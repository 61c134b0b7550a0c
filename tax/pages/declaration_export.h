// What the client zone gets of a declaration.
#pragma once

#include "tax/forms/declaration.h"

namespace dorva {

std::string INTEXPORTPATH(Date day); // the folder of the exports of that month: "EKSPORT\2021\03\"

// Writes the figures as an INI file and as a PDF, and the taxpayer's numbers and contributions as another INI file.
void eksportuj_dekl(const Declaration& declaration);

}
