// Journal document headers of full accounting.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct FkNagl : Table {
    explicit FkNagl(std::string_view folder = {});
    FkNagl(const FkNagl& other);
    ~FkNagl() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    TextField  odnosnik{this, "odnosnik", 6}; // reference number, right-aligned
    TextField  dokument{this, "dokument", 3}; // journal document
    TextField  nr_dowodu{this, "nr_dowodu", 50};
    DateField  data_ksg{this, "data_ksg"};     // posting date
    TextField  opis{this, "opis", 4};          // code of the description
    TextField  szczegol{this, "szczegol", 50}; // detail of the description
    TextField  dok_zewn{this, "dok_zewn", 3};  // source document
    TextField  nr_zewn{this, "nr_zewn", 50};
    DateField  data_zewn{this, "data_zewn"};
    TextField  status{this, "status", 1};       // "0" not booked, else booked
    TextField  typ_ksg{this, "typ_ksg", 1};     // letter of the module that posted it
    TextField  bilansowy{this, "bilansowy", 1}; // "1" debit equals credit
    MoneyField netto{this, "netto"};            // of sales and purchases
    MoneyField vat{this, "vat"};                // of sales and purchases
    TextField  operator_{this, "operator", 22};
    TextField  uwagi_fk{this, "uwagi_fk", 70};
    TextField  id_kurs{this, "id_kurs", 6};       // exchange rate used
    WholeField kurs_walut{this, "kurs_walut", 1}; // 0 none, 1 buying, 2 selling, 3 mid rate
    TextField  nr_ksef{this, "nr_ksef", 35};      // number in the e-invoice system

    std::string month() const { return data_ksg().month_key(); }
    std::string year() const { return data_ksg().year_key(); }

    Order by_reference{this, 1, "odnosnik", {przeds, zaklad, odnosnik}};
    Order by_date{this, 2, "data_ksg", {przeds, zaklad, data_ksg, dokument, nr_dowodu}};
    Order by_month_and_number{this, 3, "mies_dok", {przeds, zaklad, computed<&FkNagl::month>(6), dokument, nr_dowodu}};
    Order by_year_and_number{this, 4, "rok_dok", {przeds, zaklad, computed<&FkNagl::year>(4), dokument, nr_dowodu}};
    Order by_number{this, 5, "dokument", {przeds, zaklad, dokument, nr_dowodu}};
    Order by_external_document{this, 6, "dok_zewn", {przeds, zaklad, dok_zewn, nr_zewn}};
    Order by_status{this, 7, "status", {przeds, zaklad, status, data_ksg, odnosnik}};
    Order by_description{this, 8, "opis", {opis}};
    Order by_exchange_rate{this, 9, "id_kurs", {przeds, zaklad, id_kurs, kurs_walut}};
    // common books: without the establishment
    Order common_by_month_and_number{this, 10, "mies_dok_w", {przeds, computed<&FkNagl::month>(6), dokument, nr_dowodu}};
    Order common_by_year_and_number{this, 11, "rok_dok_w", {przeds, computed<&FkNagl::year>(4), dokument, nr_dowodu}};
    Order common_by_number{this, 12, "dokument_w", {przeds, dokument, nr_dowodu}};
    Order common_by_external_document{this, 13, "dok_zewn_w", {przeds, dok_zewn, nr_zewn}};
};

}
