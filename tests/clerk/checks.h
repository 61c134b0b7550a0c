// Compares the firm's tables, lists and balances with the model. Throws at the first difference.
#pragma once

#include "tests/clerk/model.h"

class Checks {
public:
    void after_step(Model& model, Day today);

private:
    Sum stored_{0, 0}; // all payments and prepayments after the step before
};
