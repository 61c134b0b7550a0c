// What a taxpayer has earned in the working year.
#pragma once

namespace dorva {

namespace table {
struct Podatnik;
}

// Prints revenue, costs and income from January to the end of each month, over all of the taxpayer's enterprises that keep
// the revenue-and-expense book.
void Pokaz_doch(const table::Podatnik& taxpayer);

}
