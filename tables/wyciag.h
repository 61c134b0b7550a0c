// Bank statements of the bank registers.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Wyciag : Table {
    explicit Wyciag(std::string_view folder = {});
    Wyciag(const Wyciag& other);
    ~Wyciag() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    TextField  numer_ks{this, "numer_ks", 4}; // number of the account
    TextField  wyciag{this, "wyciag", 6};     // running number in the account, right-aligned
    TextField  nazwa{this, "nazwa", 40};      // number given by the bank when imported
    TextField  numer{this, "numer", 15};      // number typed by the user
    DateField  data_p{this, "data_p"};        // first day
    DateField  data_k{this, "data_k"};        // last day
    MoneyField saldo_p{this, "saldo_p"};      // opening balance
    MoneyField saldo_k{this, "saldo_k"};      // closing balance
    WholeField typ{this, "typ", 1};           // kind of statement file, 0 typed by hand

    Order by_running_number{this, 1, "wyciag", {przeds, zaklad, numer_ks, wyciag}};
    Order by_name{this, 2, "nazwa", {przeds, zaklad, numer_ks, nazwa, data_p, data_k}, Collation::polish};
    Order by_number{this, 3, "numer", {przeds, zaklad, numer_ks, numer, data_p, data_k}, Collation::polish};
    Order by_dates{this, 4, "daty", {przeds, zaklad, numer_ks, data_p, data_k, nazwa}, Collation::polish};
    Order by_last_day{this, 5, "data_k", {przeds, zaklad, numer_ks, data_k}};
};

}
