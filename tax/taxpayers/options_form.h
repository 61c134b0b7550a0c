// The second page of a taxpayer's data: the options of the working year.
#pragma once

#include "tax/taxpayers/taxpayer_year.h"

namespace dorva {

// Edits the values and stores nothing. False: the user gave up, and they are as they were.
bool ed_podat_1(TaxpayerYear& choices, DeductionOrder& order, int top = 5);

// Does the running program compute the health contribution by the monthly method? Some options serve only the cumulative one.
bool health_is_monthly();

}
