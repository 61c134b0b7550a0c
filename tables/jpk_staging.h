// Tables from which the communication program makes an audit file. `folder` is the staging folder of the establishment,
// `kind` the kind of report ("WB"), which begins the names of the tables.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

// Header, one record.
struct Nagl : Table {
    Nagl(std::string_view kind, std::string_view folder) : Table{std::string{kind} + "NAGL", Home::enterprise, folder} {}
    Nagl(const Nagl& other) : Table{other} {}

    WholeField celzloz{this, "celzloz", 1};     // 1 first submission, 2 correction
    DateField  dwytw{this, "dwytw"};            // made on
    TextField  czaswytw{this, "czaswytw", 8};   // made at, HH:MM:SS
    DateField  dod{this, "dod"};                // first day of the period
    DateField  ddo{this, "ddo"};                // last day of the period
    TextField  kodwal{this, "kodwal", 3};       // default currency
    TextField  kodurzedu{this, "kodurzedu", 4}; // tax office
    WholeField warform{this, "warform", 2};     // form variant
};

// Subject, one record.
struct Podm1 : Table {
    Podm1(std::string_view kind, std::string_view folder, const std::string& layout = {})
        : Table{std::string{kind} + "PODM1" + layout, Home::enterprise, folder}
    {
    }
    Podm1(const Podm1& other) : Table{other} {}

    TextField nip{this, "nip", 18};
    TextField nazwa{this, "nazwa", 150};
    TextField regon{this, "regon", 15};
    TextField kodkraju{this, "kodkraju", 2};  // country code
    TextField wojewodz{this, "wojewodz", 40}; // voivodeship
    TextField powiat{this, "powiat", 40};     // county
    TextField gmina{this, "gmina", 40};       // commune
    TextField ulica{this, "ulica", 40};       // street
    TextField nrdomu{this, "nrdomu", 5};      // house number
    TextField nrlokalu{this, "nrlokalu", 9};  // flat number
    TextField miejscow{this, "miejscow", 40}; // town
    TextField kod{this, "kod", 9};            // postal code
    TextField poczta{this, "poczta", 40};     // post office
    TextField email{this, "email", 120};
};

// Subject of a file of sales invoices from form variant 4 on: the same FAPODM1 in a longer layout.
struct Podm1Fa : Podm1 {
    explicit Podm1Fa(std::string_view folder) : Podm1{"FA", folder, "#4"} {}
    Podm1Fa(const Podm1Fa& other) : Podm1{other} {}

    TextField euplvatid{this, "euplvatid", 13}; // VAT identification number, non-union procedure
    TextField implvatid{this, "implvatid", 13}; // VAT identification number, import procedure
};

// Bank account of a statement, one record.
struct Wbrach : Table {
    explicit Wbrach(std::string_view folder) : Table{"WBRACH", Home::enterprise, folder} {}
    Wbrach(const Wbrach& other) : Table{other} {}

    TextField  nrrach{this, "nrrach", 56}; // account number, normalised
    MoneyField saldo_p{this, "saldo_p"};   // opening balance
    MoneyField saldo_k{this, "saldo_k"};   // closing balance
};

// Operations of the statement.
struct Wbwiersz : Table {
    explicit Wbwiersz(std::string_view folder) : Table{"WBWIERSZ", Home::enterprise, folder} {}
    Wbwiersz(const Wbwiersz& other) : Table{other} {}

    WholeField nrwiersza{this, "nrwiersza", 5};   // line number
    DateField  dataoper{this, "dataoper"};        // booking date
    TextField  nazwapodm{this, "nazwapodm", 120}; // contractor's name
    TextField  opisoper{this, "opisoper", 60};    // description of the operation
    MoneyField kwotaoper{this, "kwotaoper"};      // amount, receipts positive, payouts negative
    MoneyField saldooper{this, "saldooper"};      // balance after the operation
};

}
