// Data for every screen.
#pragma once

#include "tests/support/installation.h"

// The enterprises "   0", "   1" and "   2" keep the book, full accounts and the flat-rate register. Each has an owner,
// contractors, documents and payments in two currencies, a cash desk, a bank account, a chart, a vehicle and warehouses.
void fill_office(Installation& installation);
