// The contribution that is paid in a month, and stored in that month's row of the sheet, is due for the month before and rests
// on the income of the month before that.
#pragma once

#include "suite/period.h"

namespace dorva {

inline constexpr int first_health_year = 2022; // in which the contribution follows the income

struct HealthMonths {
    Period row, contribution, income;

    static HealthMonths of_row(Period row) { return {row, months_after(row, -1), months_after(row, -2)}; }
    static HealthMonths of_income(Period income) { return of_row(months_after(income, 2)); }
};

}
