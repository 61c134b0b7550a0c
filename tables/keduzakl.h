// Further payer data for the social-insurance forms, one record per payer.
#pragma once

#include "platform/table/table.h"

namespace dorva {
namespace table {

struct Keduzakl : Table {
    explicit Keduzakl(std::string_view folder = {});
    Keduzakl(const Keduzakl& other);
    ~Keduzakl() override;

    TextField prz_pod{this, "prz_pod", 1};       // payer: "F" taxpayer, "P" enterprise
    TextField przeds{this, "przeds", 4};         // number of the taxpayer or enterprise
    TextField dow_osob{this, "dow_osob", 20};    // identity-card number
    TextField paszport{this, "paszport", 20};    // passport number
    TextField obywatel{this, "obywatel", 25};    // citizenship
    TextField upr_dzial{this, "upr_dzial", 6};   // code of the entitlement to run the activity
    DateField data_obow{this, "data_obow"};      // contribution obligation began on
    DateField data_wyrej{this, "data_wyrej"};    // deregistered on
    TextField kod_wyrej{this, "kod_wyrej", 3};   // deregistration code
    TextField zgloszenie{this, "zgloszenie", 1}; // kind of notification, one digit
    TextField termin{this, "termin", 1};         // deadline choice, one digit

    TextField  old_imie{this, "old_imie", 15};   // earlier first name
    TextField  old_nazw{this, "old_nazw", 28};   // earlier surname
    TextField  old_skrot{this, "old_skrot", 50}; // earlier short name
    DateField  old_d_ur{this, "old_d_ur"};       // earlier date of birth
    TextField  old_pesel{this, "old_pesel", 11}; // earlier PESEL
    TextField  old_dowod{this, "old_dowod", 20}; // earlier identity-card number
    TextField  old_paszp{this, "old_paszp", 20}; // earlier passport number
    TextField  old_nip{this, "old_nip", 18};     // earlier NIP
    TextField  old_regon{this, "old_regon", 15}; // earlier REGON
    WholeField jeddzgosp{this, "jeddzgosp", 1};  // choice of the form, counted from 0

    TextField kod1{this, "kod1", 5};         // correspondence postal code, five digits without dash
    TextField miasto1{this, "miasto1", 23};  // correspondence town
    TextField ulica1{this, "ulica1", 28};    // correspondence street
    TextField nr_d1{this, "nr_d1", 9};       // correspondence house number
    TextField nr_m1{this, "nr_m1", 6};       // correspondence flat number
    TextField skrytka1{this, "skrytka1", 5}; // correspondence post-office box
    TextField tel_tel{this, "tel_tel", 15};  // teletransmission number
    TextField tel1{this, "tel1", 15};        // correspondence telephone
    TextField fax1{this, "fax1", 15};        // correspondence fax
    TextField email1{this, "email1", 60};    // correspondence e-mail

    TextField b_rach_nip{this, "b_rach_nip", 18}; // NIP given with the bank-account data
    TextField b_rach_reg{this, "b_rach_reg", 15}; // REGON given with the bank-account data
    TextField b_rach_naz{this, "b_rach_naz", 50}; // short name given with the bank-account data
    DateField data_lobj{this, "data_lobj"};       // business activity began on
    DateField data_lzak{this, "data_lzak"};       // business activity ended on

    FlagField  czy_bud501{this, "czy_bud501"};    // budget unit
    FlagField  czy_bud14{this, "czy_bud14"};      // second budget-unit flag
    FlagField  czy_rej{this, "czy_rej"};          // payer is registered
    TextField  organ_zal{this, "organ_zal", 60};  // founding body
    DateField  pocz_zpchr{this, "pocz_zpchr"};    // special status began on
    DateField  kon_zpchr{this, "kon_zpchr"};      // special status ended on
    TextField  kod_nfz{this, "kod_nfz", 3};       // health-fund branch code
    TextField  gus_gminy{this, "gus_gminy", 7};   // statistical code of the commune
    WholeField kod_status{this, "kod_status", 1}; // status choice, counted from 0

    Order by_payer{this, 1, "przeds", {prz_pod, przeds}};
};

}
}
