// Operations of the imported bank statements.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct WycBPo : Table {
    explicit WycBPo(std::string_view folder = {});
    WycBPo(const WycBPo& other);
    ~WycBPo() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    TextField  numer_ks{this, "numer_ks", 4};     // number of the account
    TextField  numer{this, "numer", 15};          // statement
    TextField  lp{this, "lp", 5};                 // line, right-aligned
    DateField  data_ksg{this, "data_ksg"};        // booking date
    MoneyField kwota{this, "kwota"};              // amount, debit negative
    TextField  nr_rach{this, "nr_rach", 40};      // account of the other party
    TextField  kontr_naz{this, "kontr_naz", 200}; // name of the other party
    TextField  opis_oper{this, "opis_oper", 65};  // operation
    TextField  szczegoly{this, "szczegoly", 254}; // title: parts of 27 characters joined by "|"
    TextField  kontrahent{this, "kontrahent", 6}; // matched contractor, blank none
    MoneyField kw_podatku{this, "kw_podatku"};    // VAT of a split payment
    TextField  dok_nr{this, "dok_nr", 35};        // invoice of a split payment, later the document number
    TextField  dok_bank{this, "dok_bank", 54};    // planned document: symbol, blank, number

    Order by_statement_and_line{this, 1, "numer", {przeds, zaklad, numer_ks, numer, lp}};
    Order by_statement_and_contractor{this, 2, "kontrahent", {przeds, zaklad, numer_ks, numer, kontrahent}};
};

}
