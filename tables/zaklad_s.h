// Monthly totals of the book per establishment, twelve records per year.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct ZakladS : Table {
    explicit ZakladS(std::string_view folder = {});
    ZakladS(const ZakladS& other);
    ~ZakladS() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    WholeField rok{this, "rok", 4};
    WholeField miesiac{this, "miesiac", 2};
    WholeField status{this, "status", 1};      // 0 new, 1 has entries, 2 closed, above 2 damaged
    MoneyField handel{this, "handel"};         // sales of goods
    MoneyField uslugi{this, "uslugi"};         // services and other revenue
    MoneyField zakup{this, "zakup"};           // purchases of goods and materials
    MoneyField ubocz_u{this, "ubocz_u"};       // incidental purchase costs
    MoneyField reprezent{this, "reprezent"};   // representation and advertising
    MoneyField wynagr_got{this, "wynagr_got"}; // wages in cash and in kind
    MoneyField inne_u{this, "inne_u"};         // other expenses
    MoneyField dod{this, "dod"};               // additional column
    MoneyField badania{this, "badania"};       // research-and-development costs
    MoneyField badan_odl{this, "badan_odl"};   // deductible part of the research costs
    MoneyField koszt{this, "koszt"};           // all costs of the month
    MoneyField obrotowy{this, "obrotowy"};     // column of code 11
    MoneyField zus_wlas{this, "zus_wlas"};     // column of code 22: social insurance of the owner
    MoneyField wlasciciel{this, "wlasciciel"}; // column of code 23
    MoneyField fk_przych{this, "fk_przych"};   // full-accounting revenue before the share-change day
    MoneyField fk_przychp{this, "fk_przychp"}; // full-accounting revenue from the share-change day on
    MoneyField fk_koszt{this, "fk_koszt"};     // full-accounting costs before the share-change day
    MoneyField fk_kosztp{this, "fk_kosztp"};   // full-accounting costs from the share-change day on
    WholeField auto_lp{this, "auto_lp", 5};    // the book's entry of the vehicle costs, 0 none
    MoneyField auto_ksieg{this, "auto_ksieg"}; // amount of that entry
    WholeField auto_fk{this, "auto_fk", 1};    // 1 when vehicle costs went to full accounting

    Order by_month{this, 1, "miesiac", {przeds, zaklad, rok, miesiac}};
};

}
