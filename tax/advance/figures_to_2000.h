// The advance until 2000. What is to be paid is the tax from January less the advances that were paid, not less those that were
// due. So `due` and `declared` can be negative: a surplus.
#pragma once

#include "tax/advance/figures.h"

namespace dorva {

Computation figures_1996; // also of the years before
Computation figures_of_form_4, figures_of_form_5, figures_of_form_7, figures_of_form_8, figures_of_new_form_8;

// Until 1998 only the last of the earlier months counts, so an advance that was due can be taken back.
EarlierPeriod r1996_Przygotuj;
EarlierPeriod r1997_Przygotuj; // for the forms 4 and 5
EarlierPeriod r1998_Przygotuj; // for the forms 7 and 8

}
