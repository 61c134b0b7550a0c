// Entries of the VAT registers.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Vat : Table {
    explicit Vat(std::string_view folder = {});
    Vat(const Vat& other);
    ~Vat() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    TextField  rodz_ewid{this, "rodz_ewid", 2}; // register: kind
    TextField  nr_ewid{this, "nr_ewid", 3};     // and number
    WholeField pozycja{this, "pozycja", 5};     // entry number
    DateField  data_obow{this, "data_obow"};    // date of the tax obligation
    DateField  data_wyst{this, "data_wyst"};    // issue date
    DateField  data_wp_sp{this, "data_wp_sp"};  // sale date
    TextField  odnosnik{this, "odnosnik", 6};   // reference number of the sales document
    TextField  nr_dowodu{this, "nr_dowodu", 50};
    TextField  id_kurs{this, "id_kurs", 6};       // exchange rate used
    WholeField kurs_walut{this, "kurs_walut", 1}; // 0 none, 1 buying, 2 selling, 3 mid rate

    Order by_reference{this, 1, "odnosnik", {przeds, zaklad, odnosnik}};
    Order by_register_and_entry{this, 2, "ewid_poz", {przeds, zaklad, rodz_ewid, nr_ewid, data_obow, pozycja}};
    Order by_issue_date{this, 3, "data_wyst", {przeds, zaklad, data_wyst, nr_dowodu}};
    Order by_number{this, 4, "nr_dowodu", {przeds, zaklad, nr_dowodu}};
    Order by_sale_date{this, 5, "data_wp_sp", {przeds, zaklad, data_wp_sp, nr_dowodu}};
    Order by_exchange_rate{this, 6, "id_kurs", {przeds, zaklad, id_kurs, kurs_walut}};
    Order by_register_and_number{this, 7, "ewid_nr", {przeds, zaklad, rodz_ewid, nr_ewid, data_obow, nr_dowodu}};
};

}
