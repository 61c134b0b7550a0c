// Steps that the declared period and the periods before it have in common.
#pragma once

#include "tax/advance/tax_year.h"

namespace dorva {

// The correction for unpaid invoices: positive when it raises the income.
Money bad_debt_correction(const YearToDate& year);
// The income after it, never negative. A loss absorbs an increase first.
Money corrected_income(const YearToDate& year, const IncomeSource& total);

// Deducted from an income on the scale, in this order. `income` is the corrected one: the limit of the donations depends on it.
Money general_deductions(const YearToDate& year, Money income);
Money housing_deductions(const YearToDate& year);
Money investment_deductions(const YearToDate& year);
Money investment_premiums(const YearToDate& year); // with their relief; forms have a place for them until 2004

Money earlier_housing_deductions(const YearToDate& year); // the part of the housing deductions that was spent in earlier years
Money further_deductions(const YearToDate& year);         // the social contributions and all that follows the general deductions

// Deducted from a linear taxpayer's income: the health contributions of his books and those of his sheet. Both share one
// yearly limit, and the books come first.
Money booked_health_deduction(const YearToDate& year);
Money sheet_health_deduction(const YearToDate& year);

Money health_credit(const YearToDate& year);      // deducted from the tax
Money tax_reliefs(const YearToDate& year);        // likewise, on the scale
Money granted_limitation(const YearToDate& year); // of the advances, by decisions of the tax office; they exist from 2003

bool has_middle_class_relief(const YearToDate& year);

}
