// The pieces of a report on the returnable packaging that contractors hold. Its caller walks the contractors:
//
//     table::SumOpak summary; // makes the table (zrob_baze), which is gone with the object
//     if (const auto balance = fun_matka(movement, contractor))
//         for (Range own = packaging_of(movement, contractor); own.next();)
//             fun_dziecko(movement, summary, card);
//     daj_konc_wydruk(summary);
#pragma once

#include "tables/knt_opak.h"
#include "tables/stan_mag.h"
#include "tables/sum_opak.h"

#include <optional>

namespace dorva {

// The records that make up a contractor's balance in the current establishment.
Range packaging_of(table::KntOpak& movement, std::string_view kontrahent);

struct PackagingBalance {
    Money saldo_zak{}, saldo_sp{}; // at purchase prices, at sale prices
};
// The value of those records, each rounded by itself, and the cursor on the first. Nothing when there is none.
std::optional<PackagingBalance> fun_matka(table::KntOpak& movement, std::string_view kontrahent);

// Adds a record to the sums of its item and warehouse. True when the item has a stock card; `card` is then on it.
bool fun_dziecko(const table::KntOpak& movement, table::SumOpak& summary, table::StanMag& card);

void daj_konc_wydruk(table::SumOpak& summary); // shows the summary, unless it is empty; F6 prints it (ach_opak)
void dr_sum_op(const table::SumOpak& summary); // prints it, unless it is empty

}
