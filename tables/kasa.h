// Cash desks and bank accounts (registers).
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Kasa : Table {
    explicit Kasa(std::string_view folder = {});
    Kasa(const Kasa& other);
    ~Kasa() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    TextField  typ{this, "typ", 1};           // "k" cash desk, "b" bank account
    TextField  numer_ks{this, "numer_ks", 4}; // number, right-aligned; counted for each typ
    TextField  skrot{this, "skrot", 10};      // short name
    TextField  nazwa{this, "nazwa", 50};
    TextField  waluta{this, "waluta", 3};
    TextField  konto{this, "konto", 40}; // bank account number as typed
    TextField  miasto{this, "miasto", 23};
    TextField  kod{this, "kod", 5};
    TextField  poczta{this, "poczta", 23};
    TextField  ulica{this, "ulica", 28};
    TextField  nr_d{this, "nr_d", 9};
    TextField  skrytka{this, "skrytka", 8};
    TextField  tel1{this, "tel1", 15};
    TextField  tel2{this, "tel2", 15};
    TextField  tel3{this, "tel3", 15};
    TextField  tlx1{this, "tlx1", 15};
    TextField  tlx2{this, "tlx2", 15};
    TextField  tlx3{this, "tlx3", 15};
    TextField  fax1{this, "fax1", 15};
    TextField  fax2{this, "fax2", 15};
    TextField  fax3{this, "fax3", 15};
    MoneyField otwarcie{this, "otwarcie"};        // opening balance
    MoneyField limit{this, "limit"};              // lowest balance
    MoneyField vat_otwar{this, "vat_otwar"};      // opening balance of the VAT account
    MoneyField stan{this, "stan"};                // balance
    MoneyField vat_stan{this, "vat_stan"};        // balance of the VAT account
    DateField  data_ksg{this, "data_ksg"};        // last change of the balance or definition
    TextField  dok_przyj{this, "dok_przyj", 3};   // document type of receipts, blank any
    TextField  dok_wyd{this, "dok_wyd", 3};       // document type of payouts, blank any
    WholeField typwycbank{this, "typwycbank", 1}; // kind of statement file, 1 to 7, 0 none
    MemoField  opis{this, "opis"};

    Order by_short_name{this, 1, "skrot", {przeds, zaklad, typ, skrot}, Collation::polish};
    Order by_name{this, 2, "nazwa", {przeds, zaklad, typ, nazwa}, Collation::polish};
    Order by_number{this, 3, "numer_ks", {przeds, zaklad, typ, numer_ks}};
    Order by_currency_and_short_name{this, 4, "wal_skrot", {przeds, zaklad, typ, waluta, skrot}, Collation::polish};
    Order by_currency_and_name{this, 5, "wal_nazwa", {przeds, zaklad, typ, waluta, nazwa}, Collation::polish};
};

}
