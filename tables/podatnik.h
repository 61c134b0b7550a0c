// Taxpayers: the natural persons who own the enterprises.
#pragma once

#include "platform/table/numbered.h"
#include "platform/table/table.h"

namespace dorva::table {

struct Podatnik : Table {
    explicit Podatnik(std::string_view folder = {});
    Podatnik(const Podatnik& other);
    ~Podatnik() override;

    TextField podatnik{this, "podatnik", 4}; // number, right-aligned digits
    TextField nazwisko{this, "nazwisko", 28};
    TextField imie1{this, "imie1", 15};
    TextField imie2{this, "imie2", 10};
    TextField im_o{this, "im_o", 10};          // father's given name
    TextField im_m{this, "im_m", 10};          // mother's given name
    DateField d_ur{this, "d_ur"};              // date of birth
    TextField m_ur{this, "m_ur", 23};          // place of birth
    TextField kraj{this, "kraj", 10};          // new ones: "Polska"
    TextField kod_kraju{this, "kod_kraju", 2}; // country code
    TextField pesel{this, "pesel", 11};
    TextField nip{this, "nip", 18};           // as typed, separators or an EU prefix possible
    TextField powiat{this, "powiat", 25};     // county
    TextField gmina{this, "gmina", 23};       // commune or city district
    TextField wojewodz{this, "wojewodz", 20}; // voivodeship
    TextField ulica{this, "ulica", 28};
    TextField nr_d{this, "nr_d", 9};        // house number
    TextField nr_m{this, "nr_m", 5};        // flat number
    TextField miasto{this, "miasto", 23};   // town
    TextField kod{this, "kod", 5};          // postal code, five digits without dash
    TextField poczta{this, "poczta", 23};   // post office
    TextField skrytka{this, "skrytka", 10}; // post-office box
    TextField tel{this, "tel", 15};         // telephone
    TextField faks{this, "faks", 15};
    TextField tlx{this, "tlx", 7};
    TextField email{this, "email", 60};
    TextField skarbowy{this, "skarbowy", 3}; // tax office

    FieldAndNumbered<TextField, 9> bank{this, "bank", 40};   // of the main account; bank[1] and so on of the further ones
    FieldAndNumbered<TextField, 9> konto{this, "konto", 40}; // number of the account
    FieldAndNumbered<DateField, 9> data_o{this, "data_o"};   // account opened on
    FieldAndNumbered<DateField, 9> data_z{this, "data_z"};   // account closed on

    TextField konto_zus{this, "konto_zus", 40}; // account for social-insurance contributions
    TextField mikrorach{this, "mikrorach", 40}; // tax micro-account
    FlagField przes_sklz{this, "przes_sklz"};   // 2022 health contributions already shifted

    Order by_number{this, 1, "podatnik", {podatnik}};
    Order by_name{this, 2, "nazwisko", {nazwisko, imie1}, Collation::polish};
};

}
