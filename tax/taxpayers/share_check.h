// Do the partners' shares make up their enterprise?
#pragma once

#include <string_view>

namespace dorva {

namespace table {
struct Wlasnosc;
}

// In every month of every year all partners change their shares on the same day, and the shares add up to all or nothing.
// False after a message about the first fault; `place` is moved only to a record whose day differs.
bool spr_udzialy(std::string_view przeds, table::Wlasnosc& place);

}
