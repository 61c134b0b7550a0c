// Checks of a contractor's form against the other contractors of the enterprise.
#pragma once

#include "platform/table/order.h"

#include <string_view>

namespace dorva {

// Each tells the user of a duplicate, and is false when the value must be changed. `edited` is the record of the contractor in
// the form, 0 for a new one.
bool Spr_kskrot(std::string_view skrot, RecordNumber edited);    // short code; p_kontrah says how strictly
bool Spr_nip(std::string_view nip, RecordNumber edited);         // NIP, also against the reserved ones
bool Spr_licencje(std::string_view number, RecordNumber edited); // the user's own number of the contractor

}
