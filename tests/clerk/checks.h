// Compares the firm's documents, payments, lists, balances and cash desks with the model. Throws at the first difference.
#pragma once

#include "tests/clerk/model.h"

void check_records(Model& model, Day today);
