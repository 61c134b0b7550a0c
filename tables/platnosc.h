// Payments, prepayments and offset parts of settlement documents.
#pragma once

#include "platform/table/table.h"

namespace dorva {
namespace table {

struct Platnosc : Table {
    explicit Platnosc(std::string_view folder = {});
    Platnosc(const Platnosc& other);
    ~Platnosc() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    TextField  oper_kier{this, "oper_kier", 1}; // "s", "z" payment of a receivable, payable; "S", "Z" prepayment
    TextField  kontrahent{this, "kontrahent", 6};
    TextField  dokument{this, "dokument", 3};    // paid document; "Po ", "Pl " on prepayments
    TextField  nr_dowodu{this, "nr_dowodu", 50}; // blank on prepayments
    TextField  waluta{this, "waluta", 3};        // of the paid document
    DateField  data_zapl{this, "data_zapl"};     // payment date
    MoneyField kwota{this, "kwota"};             // in the currency
    MoneyField kw_podatku{this, "kw_podatku"};   // VAT part of a split payment
    FlagField  split_pay{this, "split_pay"};     // made in split payment
    TextField  forma_zapl{this, "forma_zapl", 30};
    TextField  uwagi{this, "uwagi", 40};
    TextField  rozr_odn{this, "rozr_odn", 6};     // link number of the paid document
    TextField  vat_odn{this, "vat_odn", 6};       // sales document behind it
    TextField  odnosnik{this, "odnosnik", 6};     // transfer order it was posted from
    WholeField kurs_walut{this, "kurs_walut", 1}; // 1 buying, 2 selling, 3 mid rate
    TextField  id_kurs{this, "id_kurs", 6};       // exchange rate of the payment day
    TextField  dok_komp{this, "dok_komp", 3};     // offset document, blank otherwise
    TextField  nr_komp{this, "nr_komp", 50};

    Order by_contractor_and_number{
        this, 1, "knt_dok", {przeds, zaklad, oper_kier, kontrahent, dokument, nr_dowodu, waluta, kwota}};
    Order by_number{this, 2, "dokument", {przeds, zaklad, oper_kier, dokument, nr_dowodu, waluta, kwota}};
    Order by_date{this, 3, "data_zapl", {przeds, zaklad, oper_kier, data_zapl, dokument, nr_dowodu}};
    Order by_contractor_and_date{this, 4, "knt_data", {przeds, zaklad, oper_kier, kontrahent, data_zapl}};
    Order by_offset_document{this, 5, "komp", {przeds, zaklad, dok_komp, nr_komp, kontrahent}}; // parts of one offset document
    Order by_number_and_contractor{this, 6, "dok_knt", {przeds, zaklad, dokument, nr_dowodu, kontrahent}}; // whatever the side
    Order by_link{this, 7, "rozr_odn", {przeds, zaklad, rozr_odn}};
    Order by_vat_reference{this, 8, "vat_odn", {przeds, zaklad, vat_odn}};
};

}
GLOBAL(table::Platnosc platnosc);
}
