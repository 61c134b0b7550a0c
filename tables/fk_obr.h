// Posted monthly turnovers of the accounts.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct FkObr : Table {
    explicit FkObr(std::string_view folder = {});
    FkObr(const FkObr& other);
    ~FkObr() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    TextField  konto{this, "konto", 14};
    TextField  rok{this, "rok", 4};            // accounting year
    TextField  miesiac{this, "miesiac", 2};    // of the accounting year, " 1" to "12"
    MoneyField obr_mc_wn{this, "obr_mc_wn"};   // debit
    MoneyField obr_mc_ma{this, "obr_mc_ma"};   // credit
    MoneyField wobr_mc_wn{this, "wobr_mc_wn"}; // debit in the currency
    MoneyField wobr_mc_ma{this, "wobr_mc_ma"}; // credit in the currency

    Order by_account{this, 1, "konto", {przeds, zaklad, konto, rok, miesiac}, Collation::polish};
};

}
