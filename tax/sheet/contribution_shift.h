// In the course of 2022 the health contribution came to belong to the month in which it is paid, so the contributions entered
// until then had to move one month on. This is done once for a taxpayer.
#pragma once

namespace dorva {

namespace table {
struct Podatnik;
}

bool may_shift_contributions(const table::Podatnik& taxpayer, int year);

// Asks for a range of months, starting at `month`. Each of them takes the contribution of the month before it, January none.
// False: nothing has changed.
bool przes_sklzdr(table::Podatnik& taxpayer, int year, int month);

}
