// The figures of a declaration, and how they are computed from 2001. All but the last ones are sums from January.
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

    // Only on the forms of some years before 2005.
    IncomeSource own_work, foreign_pay;
    Money after_exempt;
    Money business_losses, rental_losses;
    Money earlier_housing; // housing expenses of earlier years, where the form shows them apart
    Money investment_premiums;
    Money all_deductions, all_reliefs; // as entered, also above the income and the tax
    Money after_health;                // the tax less the health contributions of the earlier months
    Money due_without_health;          // the month's advance before its own contribution is deducted
    Money paid_before;

    std::vector<Lines> warnings; // of deductions that were cut
};

Figures sources_of(const YearToDate& year); // only the two sources and their total

using Computation = Figures(const YearToDate& year, const AdvancesDue& before);
Computation figures_on_the_scale, linear_figures; // from 2005, from 2006
Computation figures_2001, figures_2002, figures_2003, linear_figures_2004;

}
