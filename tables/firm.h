// Name, address, accounts and registers of an enterprise or establishment.
#pragma once

#include "platform/table/numbered.h"
#include "platform/table/table.h"

namespace dorva::table {

struct Firm : Table {
    using Table::Table;
    Firm(const Firm& other) : Table{other} {}

    TextField przeds{this, "przeds", 4}; // number, right-aligned digits; the first is "   0"
    TextField skrot{this, "skrot", 10};  // short name, unique
    TextField nazwa{this, "nazwa", 70};
    TextField nazwa2{this, "nazwa2", 170}; // name, continued: nazwa() + nazwa2() is the whole
    TextField nip{this, "nip", 18};        // as typed, separators or an EU prefix possible
    TextField regon{this, "regon", 15};

    TextField iln{this, "iln", 13}; // GLN location number

    TextField kod_kraju{this, "kod_kraju", 2}; // country code
    TextField wojewodz{this, "wojewodz", 20};  // voivodeship
    TextField powiat{this, "powiat", 25};      // county
    TextField gmina{this, "gmina", 23};        // commune or city district

    TextField ulica{this, "ulica", 28};    // street
    TextField nr_d{this, "nr_d", 9};       // house number
    TextField nr_m{this, "nr_m", 6};       // flat number
    TextField miasto{this, "miasto", 23};  // town
    TextField kod{this, "kod", 5};         // postal code, without dash
    TextField poczta{this, "poczta", 23};  // post-office town
    TextField skrytka{this, "skrytka", 5}; // post-office box
    TextField tlx{this, "tlx", 7};
    TextField tel{this, "tel", 15}; // telephone
    TextField fax{this, "fax", 15};
    TextField email{this, "email", 60};
    TextField kraj{this, "kraj", 10};
    TextField skarbowy{this, "skarbowy", 3}; // tax office, blank when none

    FieldAndNumbered<TextField, 9> bank{this, "bank", 40};   // of the main account; bank[1] and so on of the further ones
    FieldAndNumbered<TextField, 9> konto{this, "konto", 40}; // number of the account
    FieldAndNumbered<DateField, 9> data_o{this, "data_o"};   // account opened on
    FieldAndNumbered<DateField, 9> data_z{this, "data_z"};   // account closed on

    TextField zus{this, "zus", 40}; // social-insurance branch
    TextField nkp{this, "nkp", 15}; // payer account number

    TextField kgn{this, "kgn", 4};               // KGN code of the main activity
    TextField ekd{this, "ekd", 7};               // EKD code of the main activity
    TextField dzialaln{this, "dzialaln", 100};   // main activity
    TextField kgn1{this, "kgn1", 4};             // KGN code of the secondary activity
    TextField ekd1{this, "ekd1", 7};             // EKD code of the secondary activity
    TextField dzialaln1{this, "dzialaln1", 100}; // secondary activity

    TextField organ_rej{this, "organ_rej", 60}; // registering authority
    TextField nazwa_rej{this, "nazwa_rej", 60}; // name of the register
    TextField numer_rej{this, "numer_rej", 20}; // number in the register
    DateField data_rej{this, "data_rej"};       // date of registration
    DateField data_rozp{this, "data_rozp"};     // date the activity started

    TextField  krs{this, "krs", 10};               // number in the National Court Register
    TextField  krssad{this, "krssad", 60};         // registry court
    TextField  krswydz{this, "krswydz", 60};       // department of the registry court
    MoneyField kapitalzak{this, "kapitalzak", 13}; // share capital
    MoneyField kapitalwpl{this, "kapitalwpl", 13}; // paid-up capital
    TextField  nr_bdo{this, "nr_bdo", 15};         // number in the BDO register
    TextField  euplvatid{this, "euplvatid", 13};   // VAT identification number, non-union procedure
    TextField  implvatid{this, "implvatid", 13};   // VAT identification number, import procedure

    WholeField zas_prow{this, "zas_prow", 1};  // rules of running the business, 1 to 3
    DateField  data_wpisu{this, "data_wpisu"}; // last change whose old state was archived
};

}
