// The monthly sheet as a printed list.
#pragma once

namespace dorva {

namespace table {
struct Podatnik;
}

void Par_wyd_p(const table::Podatnik& taxpayer, int year); // lets the user choose among the year's columns, and prints

}
