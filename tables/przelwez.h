// Register of transfer orders and payment demands.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Przelwez : Table {
    explicit Przelwez(std::string_view folder = {});
    Przelwez(const Przelwez& other);
    ~Przelwez() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    TextField  odnosnik{this, "odnosnik", 6};   // reference number, right-aligned
    TextField  co{this, "co", 1};               // 1 transfer, 2 demand, 3 interest demand, 4 note demand
    TextField  oper_kier{this, "oper_kier", 1}; // "s" receivable, "z" payable
    TextField  kontrahent{this, "kontrahent", 6};
    DateField  data{this, "data"}; // date of the transfer, payment date of the demand
    MoneyField wartosc{this, "wartosc"};
    TextField  waluta{this, "waluta", 3};
    MoneyField kw_podatku{this, "kw_podatku"}; // VAT of a split payment
    FlagField  split_pay{this, "split_pay"};
    TextField  tytulem{this, "tytulem", 254}; // title, up to six lines joined
    TextField  operator_{this, "operator", 22};
    MemoField  opis{this, "opis"}; // notes, documents of a demand or memo of a note

    Order by_contractor_and_date{this, 1, "knt_data", {przeds, zaklad, kontrahent, co, oper_kier, data}};
    Order by_kind_and_date{this, 2, "co_data", {przeds, zaklad, co, oper_kier, data}};
    Order by_reference{this, 3, "odnosnik", {przeds, zaklad, odnosnik}};
};

}
