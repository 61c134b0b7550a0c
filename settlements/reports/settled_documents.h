// Old documents with nothing left to pay leave the register, with their payments; an invoice only together with its
// corrections.
#pragma once

#include <string_view>

namespace dorva {

void Usun_rozr(std::string_view side); // asks up to which days and for whom, then removes them

}
