// Payments go on to cash desks and bank accounts.
#pragma once

#include "settlements/payments/payments.h"

#include <string>

namespace dorva {

struct CashPosting {
    bool posted = false;
    std::string dokument, nr_dowodu; // the cash or bank document
};
CashPosting inkasuj(const Payment& payment);

}
