// What the periods before the declared one have made due. They are computed again from the books, each once, from what those
// before it have left. An advance that was due is never taken back.
#pragma once

#include "tax/advance/tax_year.h"

namespace dorva {

struct AdvancesDue {
    Money advances{};        // from January
    Money limitation_used{}; // of what the tax office has granted
};

// Adds one period to those before it. The functions are named by their first year.
using EarlierPeriod = AdvancesDue(const YearToDate& year, AdvancesDue before);
// These two compute more simply than a declaration does, and the amounts may differ.
EarlierPeriod r2001_Przygotuj, r2003_Przygotuj;
// These three do the same: a period makes due what its own declaration does.
EarlierPeriod r2006_Przygotuj, r2020_Przygotuj, r2022_Przygotuj;

AdvancesDue due_before(const TaxYear& year, AdvancePeriod period, EarlierPeriod& add_period);

}
