// A stock that has shrunk between two stock-takings is a cost of the time between them, one that has grown lowers the costs.
#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"
#include "tax/taxpayers/share.h"

namespace dorva {

struct StockTaking {
    Date day;
    Money value; // of all entries of that day
};

// An establishment's stock-takings of one year, by date.
struct EstablishmentStock {
    std::string short_name, name;
    std::vector<StockTaking> takings{};
};
using EnterpriseStock = std::vector<EstablishmentStock>;

EnterpriseStock stock_takings(std::string_view przeds, int year);

// The owner's part of the differences up to the end of the month. Each is weighed by his share on the later of its two days.
Money stock_difference(const EnterpriseStock& stock, const Ownership& ownership, int last_month);

// That is right only when the stock was taken whenever the share changed. Tells the user where it was not.
void warn_of_missing_stock_takings(const EnterpriseStock& stock, const Ownership& ownership, int last_month);

// All three at once; `ostro` leaves the month itself out.
Money Rozlicz_remanent(const Ownership& ownership, int year, int month, bool ostro = false);

}
