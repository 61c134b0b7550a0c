// Owners of an enterprise and their shares.
#pragma once

namespace dorva {

namespace table {
struct Przeds;
}

// Lists them year by year. An editable list can be left only when the shares add up; with `marking` one partner of each
// year can be marked, also in a list that is not editable.
void Wlasnosc(const table::Przeds& enterprise, bool editable = true, bool marking = true);

}
