// The monthly sheet: what a taxpayer reports beside the books (advances paid, contributions, other incomes,
// deductions), a row for each month of the working year.
#pragma once

namespace dorva {

namespace table {
struct Podatnik;
}

void par_podatn(table::Podatnik& taxpayer); // shows the sheet; the year's twelve rows are made when they are missing

}
