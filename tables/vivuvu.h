// Entries of the revenue-and-expense book.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Vivuvu : Table {
    explicit Vivuvu(std::string_view folder = {});
    Vivuvu(const Vivuvu& other);
    ~Vivuvu() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    WholeField lp{this, "lp", 5}; // entry number, running through the year
    DateField  data{this, "data"};
    TextField  dokument{this, "dokument", 3}; // source document
    TextField  nr_dowodu{this, "nr_dowodu", 50};
    TextField  kontrahent{this, "kontrahent", 6};
    TextField  opis{this, "opis", 4};              // code of the description
    TextField  szczegol{this, "szczegol", 50};     // detail of the description
    TextField  remanent{this, "remanent", 1};      // stock-taking: letter of the month, "a" January; else blank
    MoneyField handel{this, "handel"};             // sales of goods and services
    MoneyField uslugi{this, "uslugi"};             // other revenue
    MoneyField zakup{this, "zakup"};               // purchases; stock value on stock-taking entries
    MoneyField ubocz_u{this, "ubocz_u"};           // incidental purchase costs
    MoneyField obrotowy{this, "obrotowy"};         // column of code 11
    MoneyField reprezent{this, "reprezent"};       // representation and advertising
    MoneyField wynagr_got{this, "wynagr_got"};     // wages in cash and kind
    MoneyField inne_u{this, "inne_u"};             // other expenses
    MoneyField dod{this, "dod"};                   // additional column
    MoneyField badania{this, "badania"};           // research and development cost
    MoneyField badan_odl{this, "badan_odl"};       // its deductible part
    TextField  badan_opis{this, "badan_opis", 50}; // its description
    MoneyField zus_wlas{this, "zus_wlas"};         // contribution of an owner
    WholeField rodz_zus{this, "rodz_zus", 1};      // 0 social, 1 health
    TextField  wlasciciel{this, "wlasciciel", 4};  // owner whose contribution it is
    FlagField  sprz_srtr{this, "sprz_srtr"};       // sale of a fixed asset
    TextField  uwagi{this, "uwagi", 70};
    TextField  id_kurs{this, "id_kurs", 6};       // exchange rate used
    WholeField kurs_walut{this, "kurs_walut", 1}; // 0 none, 1 buying, 2 selling, 3 mid rate
    TextField  nr_ksef{this, "nr_ksef", 35};      // number in the e-invoice system

    std::string month() const { return data().month_key(); }
    std::string stock_taking() const { return remanent.empty() ? "N" : "T"; }

    Order by_month{this, 1, "lp", {przeds, zaklad, computed<&Vivuvu::month>(6), lp}}; // and entry number
    Order by_date{this, 2, "data", {przeds, zaklad, data, lp}};
    Order by_contractor{this, 3, "kontrahent", {przeds, kontrahent}};
    Order by_description{this, 4, "opis", {opis}};
    Order by_document_type{this, 5, "dokument", {dokument}};
    // "T" first for stock-taking entries, then the date
    Order by_stock_taking{this, 6, "remanent", {przeds, zaklad, computed<&Vivuvu::stock_taking>(1), data}};
    Order by_number{this, 7, "nr_dowodu", {przeds, zaklad, dokument, nr_dowodu}};
    Order by_owner{this, 8, "wlasciciel", {przeds, zaklad, wlasciciel, data}};
    Order by_exchange_rate{this, 9, "id_kurs", {przeds, zaklad, id_kurs, kurs_walut}};
};

}
