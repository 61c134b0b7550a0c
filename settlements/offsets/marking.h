// The list in which the documents of one side of an offset are marked.
#pragma once

#include "settlements/offsets/offsets.h"

namespace dorva {

// Lists what is open of the side's contractor, in one currency or, without one, in all. Enter makes the marked documents those of
// the side, Esc leaves it as it was. False, after a message, when there is nothing to list: the side then has no documents.
bool zaznacz_dokumenty(OffsetSide& side, std::string_view currency = {});

}
