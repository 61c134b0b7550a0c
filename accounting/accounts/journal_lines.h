// The journal lines of an account.
#pragma once

#include "tables/fk_konta.h"

namespace dorva {

bool has_journal_lines(const table::FkKonta& account); // in its year

void Show_obr(const table::FkKonta& account); // lists them month by month, as long as the user chooses one

}
