// The income-tax advance as a user meets it: from the choice of the taxpayer to the transfer order. The same figures without
// any dialog: tax/forms/declaration.h.
#pragma once

#include "platform/text/money.h"

#include <optional>

namespace dorva {

struct AdvanceRequest {
    bool oryginal = false;             // on the official form; there is none from 2007
    std::optional<int> base_of_year{}; // only the current taxpayer's tax base of this year is wanted; nothing is printed
};

// Asks for the taxpayer and the period, and goes the way that his form of taxation needs: monthly, quarterly or simplified.
// Gives the base when that was wanted, else 0. Outside the ledger and full-accounting programs it computes December 2001 and
// prints nothing.
Money Dekl_m(const AdvanceRequest& request = {});

struct QuarterRequest {
    int year;
    std::optional<int> quarter{}; // without one: that of the month
    int month = 0;
    bool base_only = false; // the month is then December
};
Money rozl_kwartalne(const QuarterRequest& request); // the quarterly way alone, for the current taxpayer

// The hooks for another program (zastap) and for corrections of the book (Korekta) would do nothing and are not called.

}
