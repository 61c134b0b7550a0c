// Journal lines of full accounting.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct FkPoz : Table {
    explicit FkPoz(std::string_view folder = {});
    FkPoz(const FkPoz& other);
    ~FkPoz() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    TextField  odnosnik{this, "odnosnik", 6}; // reference number of the document
    TextField  nr_poz{this, "nr_poz", 3};     // line number, right-aligned
    TextField  konto{this, "konto", 14};
    TextField  wn_ma{this, "wn_ma", 1};        // "w" debit, "m" credit
    MoneyField kwota{this, "kwota"};           // in zloty
    MoneyField wart_w_dew{this, "wart_w_dew"}; // in the currency, settlement lines
    TextField  waluta{this, "waluta", 3};
    TextField  status{this, "status", 1};  // "0" not booked, "1" booked
    DateField  data_ksg{this, "data_ksg"}; // posting date
    TextField  tresc{this, "tresc", 40};
    TextField  dok_zewn{this, "dok_zewn", 3}; // source document, settlement lines
    TextField  nr_zewn{this, "nr_zewn", 50};
    TextField  kontrahent{this, "kontrahent", 6}; // settlement lines

    std::string month() const { return data_ksg().month_key(); }
    std::string day() const { return data_ksg().key().substr(6); }

    Order by_reference{this, 1, "odnosnik", {przeds, zaklad, odnosnik, nr_poz}};
    // the month, booked or not, the day
    Order by_account{this,
                     2,
                     "konto",
                     {przeds, zaklad, konto, computed<&FkPoz::month>(6), status, computed<&FkPoz::day>(2)},
                     Collation::polish};
    Order by_status{this, 3, "status", {przeds, zaklad, status, konto, data_ksg}, Collation::polish};
    // common books: without the establishment
    Order common_by_account{
        this, 4, "konto_w", {przeds, konto, computed<&FkPoz::month>(6), status, computed<&FkPoz::day>(2)}, Collation::polish};
    Order common_by_status{this, 5, "status_w", {przeds, status, konto, data_ksg}, Collation::polish};
};

}
