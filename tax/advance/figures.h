// The figures of a declaration, and how they are computed from 2006. All but the last ones are sums from January.
#pragma once

#include "tax/advance/earlier_periods.h"

namespace dorva {

// A deduction stands here as far as it was taken.
struct Figures {
    IncomeSource business, other_sources, total; // under the linear tax only the total

    Money correction; // for unpaid invoices
    Money exempt;
    Money losses; // of earlier years
    Money after_losses;
    Money social; // insurance contributions
    Money general_deductions, housing_deductions, other_deductions, investment_deductions;
    Money health_from_income;
    Money after_deductions;

    Money base; // whole zloty
    Money tax;
    Money health_from_tax, investment_relief, apprentice_relief, other_relief;
    Money after_reliefs;

    Money due_before, due, due_to_date;                  // advances: of the earlier periods, of this one, of all
    Money limitation, limitation_before, limitation_now; // granted by the tax office; used earlier, and now
    Money after_limitation;

    LiquidationStock stock;
    Money stock_tax;
    Money declared; // the amount to pay as the form shows it
    Money to_pay;   // in November it may be more
    Money interest;

    std::vector<Lines> warnings; // of deductions that were cut
};

using Computation = Figures(const YearToDate& year, const AdvancesDue& before);
Computation figures_on_the_scale, linear_figures;

}
