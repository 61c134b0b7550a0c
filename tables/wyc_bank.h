// Imported bank statements, until they are recorded in WYCIAG.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct WycBank : Table {
    explicit WycBank(std::string_view folder = {});
    WycBank(const WycBank& other);
    ~WycBank() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    TextField  numer_ks{this, "numer_ks", 4}; // number of the account
    TextField  numer{this, "numer", 15};      // number of the statement
    TextField  nazwa{this, "nazwa", 40};      // its name in WYCIAG
    TextField  nr_rach{this, "nr_rach", 40};  // account number in the file
    TextField  waluta{this, "waluta", 3};
    DateField  data_p{this, "data_p"};   // of the opening balance
    DateField  data_k{this, "data_k"};   // of the closing balance
    MoneyField saldo_p{this, "saldo_p"}; // opening balance
    MoneyField saldo_k{this, "saldo_k"}; // closing balance
    WholeField typ{this, "typ", 1};      // kind of statement file

    Order by_number{this, 1, "numer", {przeds, zaklad, numer_ks, numer}};
};

}
