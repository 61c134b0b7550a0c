// Sales, purchase and warehouse documents of the sales and VAT programs.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Naglowek : Table {
    explicit Naglowek(std::string_view folder = {});
    Naglowek(const Naglowek& other);
    ~Naglowek() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    TextField  odnosnik{this, "odnosnik", 6}; // reference number, right-aligned
    TextField  dokument{this, "dokument", 3};
    TextField  nr_dowodu{this, "nr_dowodu", 50};
    TextField  dok_obcego{this, "dok_obcego", 3}; // related or supplier document
    TextField  nr_obcego{this, "nr_obcego", 50};
    TextField  kontrahent{this, "kontrahent", 6};
    DateField  data_dok{this, "data_dok"};
    DateField  data_dost{this, "data_dost"};
    DateField  data_wpl{this, "data_wpl"};     // sale date
    DateField  data_wst{this, "data_wst"};     // of the advance payment
    DateField  data_plat{this, "data_plat"};   // due date
    DateField  data_zakld{this, "data_zakld"}; // day whose data of the establishment count
    DateField  data_kontr{this, "data_kontr"}; // day whose data of the contractor count
    TextField  waluta{this, "waluta", 3};      // blank or PLZ means PLN
    MoneyField wartosc{this, "wartosc"};
    TextField  forma_plat{this, "forma_plat", 30};
    TextField  uwagi{this, "uwagi", 40};
    TextField  id_kurs{this, "id_kurs", 6};       // exchange rate used
    WholeField kurs_walut{this, "kurs_walut", 1}; // 0 none, 1 buying, 2 selling, 3 mid rate
    WholeField lp{this, "lp", 5};                 // number of the sales document
    WholeField do_vat{this, "do_vat", 1};         // 1 sent to the VAT register
    WholeField do_fk{this, "do_fk", 1};           // 1 sent to full accounting
    FlagField  od_brutta{this, "od_brutta"};      // priced from gross prices
    FlagField  papierosy{this, "papierosy"};      // carries cigarettes
    MemoField  opis{this, "opis"};                // of a secondary invoice: its goods-issue documents

    std::string year() const { return data_dok().year_key(); }

    Order by_document_type_and_date{this, 1, "dokument", {przeds, zaklad, dokument, data_dok, nr_dowodu}};
    Order by_date{this, 2, "data_dok", {przeds, zaklad, data_dok, dokument, nr_dowodu}};
    Order by_reference{this, 3, "odnosnik", {przeds, zaklad, odnosnik}};
    Order by_contractor_and_date{this, 4, "kontrahent", {przeds, zaklad, kontrahent, data_dok, dokument, nr_dowodu}};
    Order by_number{this, 5, "nr_dowodu", {przeds, zaklad, dokument, nr_dowodu}};
    Order by_supplier_document{this, 6, "nr_obcego", {przeds, zaklad, dok_obcego, nr_obcego}};
    Order by_due_date{this, 7, "data_plat", {przeds, zaklad, data_plat, dokument, nr_dowodu}};
    Order by_year{this, 8, "lp", {przeds, zaklad, computed<&Naglowek::year>(4), lp}}; // and number of the sales document
    Order by_exchange_rate{this, 9, "id_kurs", {przeds, zaklad, id_kurs, kurs_walut}};
};

}
