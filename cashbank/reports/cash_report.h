// The two reports of a register for a period. With correct_balance() they do the work of Daj_kwoty.
#pragma once

#include "cashbank/registers/turnover.h"

namespace dorva {

// Both ask for the balance before the period first; false when the user gives up there.
bool print_cash_report(const table::Kasa& kasa, const DocumentSelection& selection);   // every document, with totals carried over
bool show_period_summary(const table::Kasa& kasa, const DocumentSelection& selection); // the totals alone, on the screen

}
