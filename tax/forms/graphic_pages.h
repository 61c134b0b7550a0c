// From June 2022 a declaration is printed as one page of its main figures.
#pragma once

#include "tax/forms/declaration.h"

namespace dorva {

bool has_graphic_page(AdvancePeriod period);
GraphicForm graphic_page(const Declaration& declaration); // PM1, PK1, LM1 or LK1: scale or linear, month or quarter

GraphicForm internal_document(Declaration declaration); // the 36 figures that the client zone gets, in any year

}
