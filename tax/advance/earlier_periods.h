// What the periods before the declared one have made due. They are computed again from the books, in a shorter way than a
// declaration is, and not always to the same amount.
#pragma once

#include "tax/advance/tax_year.h"

namespace dorva {

struct AdvancesDue {
    Money advances{};        // from January
    Money limitation_used{}; // of what the tax office has granted
};

// Adds one period to those before it.
using EarlierPeriod = AdvancesDue(const YearToDate& year, AdvancesDue before);
EarlierPeriod r2001_Przygotuj, r2003_Przygotuj, r2006_Przygotuj, r2020_Przygotuj, r2022_Przygotuj; // by their first year

// Their last step: the tax on the income, less the credits, is due. An advance that was due before is never taken back.
AdvancesDue with_tax_due(const YearToDate& year, AdvancesDue before, Money income, Money credits);

AdvancesDue due_before(const TaxYear& year, AdvancePeriod period, EarlierPeriod& add_period);

}
