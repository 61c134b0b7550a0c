// A contractor as a sub-unit of another one, for e-invoices. The field podrzedny of a parent is 2 more than the number of the
// contractors whose knt_glow names it. A parent has no parent.
#pragma once

#include <string_view>

namespace dorva {

class Transaction;
namespace table {
struct Kontrahe;
}

void dane_ksef(table::Kontrahe& contractor); // edits and stores that relation

bool is_parent_unit(const table::Kontrahe& contractor);
int podrzedny_of_parent(std::size_t sub_units);

// After the running change has erased a contractor, its parent has one sub-unit less and its sub-units have no parent. False: the
// change must not go on.
[[nodiscard]] bool untie_deleted(Transaction& change, const table::Kontrahe& deleted);

}
