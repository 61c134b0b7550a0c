// What the income-tax law said in each year, as far as the years differ only in figures and switches. A new year is a row in
// law.cpp.
#pragma once

#include "platform/text/money.h"
#include "suite/period.h"

#include <algorithm>

namespace dorva {

struct Law {
    Period from;
    double tax_unit;            // the tax is rounded to this many zloty
    bool health_lowers_tax;     // the health contribution is deducted from the tax
    bool research_relief;       // costs of research are deducted from the income once more
    bool bad_debts;             // the income is corrected for invoices left unpaid
    bool booked_health_is_cost; // linear tax: the owner's health contributions in the book lower the income
    bool middle_class_relief;
    Money health_limit;   // linear tax: the most of a year's health contributions that lowers the income; 0: no such rule
    Money health_minimum; // the least health contribution of a month

    Money rounded(Money tax) const; // to the unit
};

// The law for the income from January to the end of the month. The last row holds for all later years.
const Law& law_of(int year, int month = 12);

Money whole_zloty(double amount); // rounded, halves away from zero

// The donations that can be deducted: each of the two groups, and their sum, has a limit that depends on the income.
Money suma_darow(Money first_group, Money second_group, Money income, int year);

// The relief of early 2022 for an income with its social contributions added back. The upper band is tested on
// `upper_band_income`.
Money middle_class_relief(Money income, Money upper_band_income);

// An amount from which deductions are taken, each only as far as something is left.
struct Left {
    Money amount;

    Money take(Money wanted)
    {
        const Money taken = std::min(wanted, amount);
        amount -= taken;
        return taken;
    }
};

}
