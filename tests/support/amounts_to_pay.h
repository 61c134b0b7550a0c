// The rule of the settlement register: what is still to pay of a document equals its value less its payments and corrections.
#pragma once

#include "platform/table/order.h"

#include <string>
#include <utility>
#include <vector>

// Records of ROZRACH: a payment was filed under one and lowered the other, so the rule holds for the two together.
using DocumentPairs = std::vector<std::pair<dorva::RecordNumber, dorva::RecordNumber>>;

// Tells the first document or payment of all enterprises for which it does not hold, "" when there is none. For tests of
// whatever writes documents, payments or offsets:
//
//     EXPECT_EQ(wrong_amount_to_pay(), "");
std::string wrong_amount_to_pay(const DocumentPairs& paid_for_each_other = {});
