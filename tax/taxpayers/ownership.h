// Owners of an enterprise and their shares.
#pragma once

namespace dorva {

namespace table {
struct Przeds;
}

void Wlasnosc(const table::Przeds& enterprise, bool editable); // by years

}
