// The rule of the settlement register: what is still to pay of a document equals its value less its payments and corrections.
#pragma once

#include <string>

// Tells the first document or payment of all enterprises for which it does not hold, "" when there is none. For tests of
// whatever writes documents, payments or offsets:
//
//     EXPECT_EQ(wrong_amount_to_pay(), "");
std::string wrong_amount_to_pay();
