// What the forms until 2000 say about the payment, as the user has stated it, and about the interest.
#pragma once

#include "tax/forms/cells.h"

namespace dorva::pit5 {

Money remitted(const Filling& filling);
std::string remitted_in_words(const Filling& filling);
PrintValue payment_date(const Filling& filling); // empty when the method is not stated

// The methods are, in this order, the cash desk, a postal order and a bank account.
std::string method_in_one_field(const Filling& filling);
template <Remittance::Method method> std::string tick_for(const Filling& filling)
{
    return filling.declaration.remittance.sposob == method ? "@1" : "@ ";
}

std::string interest_tick(const Filling& filling); // the first box when interest is reported, else the second

}
