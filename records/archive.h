// Earlier states of enterprises, establishments and contractors: printouts show the data valid on a document's date.
#pragma once

#include "platform/table/table.h"

namespace dorva {

// Writes an edited record into the live one, which the running change has locked or appended. `before`, when given, is
// archived under today's date and the live record is stamped. False: nothing was written, the change must not go on.
bool zmiany2bazy(Table& live, const Table& edited, const Table* before = nullptr);

// The cursor's record as it was on a day, as a detached record.
template <class Row> Row dane_arch(const Row& live, Date day);

// Marks all archived states of the live record for removal, inside the running change.
bool del_archiw(Table& live);

}
