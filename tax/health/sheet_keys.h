// What the monthly sheet does on its keys for the health contribution. It offers them from 2022, in the ledger, full-accounting
// and flat-rate programs.
#pragma once

namespace dorva {

namespace table {
struct Podatnik;
struct PodatnS;
}

// F2: asks, computes the contribution of the row's month and stores it in the row.
void store_monthly_contribution(const table::Podatnik& taxpayer, table::PodatnS& row);

// Shift+F2: the same for the whole year, stored in its December row.
void store_yearly_contribution(const table::Podatnik& taxpayer, int year);

}
