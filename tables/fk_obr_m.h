// Turnovers of the cost centres.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct FkObrM : Table {
    explicit FkObrM(std::string_view folder = {});
    FkObrM(const FkObrM& other);
    ~FkObrM() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    TextField  odnosnik{this, "odnosnik", 6}; // reference number of the cost centre
    DateField  data_ksg{this, "data_ksg"};    // posting date
    MoneyField obr_wn{this, "obr_wn"};        // debit
    MoneyField obr_ma{this, "obr_ma"};        // credit
    MoneyField wobr_wn{this, "wobr_wn"};      // debit in the currency
    MoneyField wobr_ma{this, "wobr_ma"};      // credit in the currency

    Order by_cost_centre{this, 1, "odnosnik", {przeds, zaklad, odnosnik, data_ksg}};
};

}
