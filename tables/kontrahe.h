// Contractors of an enterprise.
#pragma once

#include "platform/table/numbered.h"
#include "platform/table/table.h"

namespace dorva {
namespace table {

// The fields that a contractor shares with the archive of its earlier states.
struct ContractorRecord : Table {
    using Table::Table;
    ContractorRecord(const ContractorRecord& other) : Table{other} {}

    TextField przeds{this, "przeds", 4};
    TextField kontrahent{this, "kontrahent", 6}; // number, right-aligned; "     0" is built in
    FlagField wybrany{this, "wybrany"};          // regular contractor, else one-off
    TextField skrot{this, "skrot", 10};          // short name, unique in the enterprise
    TextField numer{this, "numer", 30};          // number given by the user
    TextField nazwa{this, "nazwa", 70};
    MemoField nazwapelna{this, "nazwapelna"}; // whole name when longer than nazwa, may have several lines
    TextField nip{this, "nip", 18};           // as typed, separators or an EU prefix possible
    TextField regon{this, "regon", 15};
    TextField pesel{this, "pesel", 11};

    TextField kod_kraju{this, "kod_kraju", 2}; // country code
    TextField miasto{this, "miasto", 23};      // town

    TextField ulica{this, "ulica", 28};    // street
    TextField ulica2{this, "ulica2", 32};  // street, continuation
    TextField nr_d{this, "nr_d", 9};       // house number
    TextField nr_m{this, "nr_m", 6};       // flat number
    TextField kod{this, "kod", 5};         // postal code, without dash
    TextField poczta{this, "poczta", 23};  // post-office town
    TextField skrytka{this, "skrytka", 5}; // post-office box
    TextField tel{this, "tel", 15};        // telephone
    TextField telex{this, "telex", 7};
    TextField fax{this, "fax", 15};
    TextField email{this, "email", 60};
    TextField osoba{this, "osoba", 40}; // contact person

    TextField kormiasto{this, "kormiasto", 23}; // address for letters
    TextField korulica{this, "korulica", 28};
    TextField kornr_d{this, "kornr_d", 9};
    TextField kornr_m{this, "kornr_m", 6};
    TextField korkod{this, "korkod", 5};
    TextField korpoczta{this, "korpoczta", 23};
    TextField korskrytka{this, "korskrytka", 5};
    TextField kortel{this, "kortel", 15};
    TextField korfax{this, "korfax", 15};
    TextField koralias{this, "koralias", 100};  // alternative name
    TextField numer_lic{this, "numer_lic", 12}; // licence number

    FieldAndNumbered<TextField, 5> bank{this, "bank", 40};   // of the main account; bank[1] and so on of the further ones
    FieldAndNumbered<TextField, 5> konto{this, "konto", 56}; // number of the account

    FlagField   czy_vat{this, "czy_vat"};          // contractor is a VAT payer
    TextField   grupa{this, "grupa", 1};           // group, one digit
    TextField   dostawca{this, "dostawca", 1};     // status symbol, blank or 1 to 9
    NumberField upust{this, "upust", 6, 2};        // discount in percent
    MoneyField  limit_z{this, "limit_z"};          // credit limit
    WholeField  termin_pla{this, "termin_pla", 3}; // payment term in days
    TextField   forma_pl{this, "forma_pl", 21};    // form of payment
    WholeField  blokada{this, "blokada", 1};       // status: 0 basic, 1 information, 2 question, 3 blocking
    MemoField   blok_opis{this, "blok_opis"};      // message shown for the status
    TextField   uwagi{this, "uwagi", 30};
    TextField   uwagi1{this, "uwagi1", 80};
    TextField   uwagi2{this, "uwagi2", 80};
    MemoField   opis{this, "opis"};
    DateField   data{this, "data"};

    TextField dow_os{this, "dow_os", 20};       // identity document
    DateField data_wyd{this, "data_wyd"};       // issued on
    TextField organ_wyd{this, "organ_wyd", 45}; // issued by
    FlagField rodo{this, "rodo"};               // data fall under the data-protection regulation

    TextField iln{this, "iln", 13}; // GLN location number

    MoneyField  op_limit{this, "op_limit", 13};       // limit of the returnable-packaging balance
    NumberField op_limit_p{this, "op_limit_p", 6, 2}; // the same in percent
    DateField   konc_datak{this, "konc_datak"};       // concession expires on
    TextField   konc_opis{this, "konc_opis", 70};     // description of the concession
    WholeField  konc_blok{this, "konc_blok", 1};      // without valid concession: 0 allow, 1 ask, 2 block

    TextField  symb_sklep{this, "symb_sklep", 8};  // shop symbol within a retail chain
    TextField  kod_zagr{this, "kod_zagr", 9};      // foreign code
    TextField  eu_id{this, "eu_id", 50};           // EU economic-operator identifier
    WholeField podrzedny{this, "podrzedny", 5};    // sub-units: 0 no, 1 ask, 2 yes, from 3 it is their parent
    TextField  knt_glow{this, "knt_glow", 6};      // parent contractor, blank when none
    WholeField rola{this, "rola", 2};              // role of the sub-unit on an invoice, 0 to 11
    TextField  id_wew{this, "id_wew", 16};         // internal identifier: NIP of the parent, dash, five digits
    TextField  nr_klienta{this, "nr_klienta", 15}; // customer number for e-invoices
    FlagField  jst{this, "jst"};                   // local government unit

    TextField  id_wapro{this, "id_wapro", 20}; // identifiers in the sources of an import
    TextField  id_kamsoft{this, "id_kamsoft", 20};
    TextField  id_subiekt{this, "id_subiekt", 20};
    TextField  id_optima{this, "id_optima", 20};
    TextField  id_jpkfa{this, "id_jpkfa", 20};
    TextField  id_jpkvat{this, "id_jpkvat", 20};
    TextField  kontr_cent{this, "kontr_cent", 20}; // identifier in a central register
    TextField  stat_ehan{this, "stat_ehan", 1};    // status in the e-commerce exchange
    WholeField imp_status{this, "imp_status", 3};

    TextField operator_{this, "operator", 22};  // who entered the contractor
    DateField data_wpr{this, "data_wpr"};       // when
    TextField powod_wpr{this, "powod_wpr", 50}; // why
    DateField data_wpisu{this, "data_wpisu"};   // last change whose old state was archived
};

struct Kontrahe : ContractorRecord {
    explicit Kontrahe(std::string_view folder = {});
    Kontrahe(const Kontrahe& other);
    ~Kontrahe() override;

    std::string        kind() const { return wybrany() ? "1" : "2"; }
    static std::string nip_key(std::string_view typed) // as the orders by NIP have it: without separators and "PL"
    {
        const std::string plain = plain_nip(typed);
        return plain.starts_with("PL") ? plain.substr(2) + "  " : plain;
    }
    static std::string nip_beginning(std::string_view typed) // "P" may be on its way to "PL"
    {
        const std::string key = rtrim(nip_key(typed));
        return key == "P" ? "" : key;
    }
    std::string    normal_nip() const { return nip_key(nip()); }
    static KeyPart nip_part() { return computed<&Kontrahe::normal_nip>(18, 1).searched_as(nip_beginning); }
    std::string    eu_nip() const // country, blank, number; blank for a Polish one
    {
        const std::string typed = nip();
        return is_digit(typed[0]) ? "" : first(typed, 2) + " " + plain_nip(part(typed, 2));
    }

    Order by_number{this, 1, "kontrahent", {przeds, kontrahent}};
    Order by_short_name{this, 2, "skrot", {przeds, skrot}, Collation::polish};
    Order by_name{this, 3, "nazwa", {przeds, nazwa}, Collation::polish};
    Order by_address{this, 4, "adres", {przeds, miasto, ulica}, Collation::polish};
    Order by_kind_and_short_name{this, 5, "w_skrot", {przeds, computed<&Kontrahe::kind>(1), skrot}, Collation::polish};
    Order by_kind_and_name{this, 6, "w_nazwa", {przeds, computed<&Kontrahe::kind>(1), nazwa}, Collation::polish};
    Order by_kind_and_address{this, 7, "w_adres", {przeds, computed<&Kontrahe::kind>(1), miasto, ulica}, Collation::polish};
    Order by_nip{this, 8, "nip", {przeds, nip_part()}, Collation::polish};
    Order by_kind_and_nip{this, 9, "w_nip", {przeds, computed<&Kontrahe::kind>(1), nip_part()}, Collation::polish};
    Order by_user_number{this, 10, "numer", {przeds, numer}, Collation::polish};
    Order by_kind_and_user_number{this, 11, "w_numer", {przeds, computed<&Kontrahe::kind>(1), numer}, Collation::polish};
    Order by_eu_nip{this, 12, "nipue", {przeds, computed<&Kontrahe::eu_nip>(15)}, Collation::polish};
    Order by_kind_and_eu_nip{
        this, 13, "w_nipue", {przeds, computed<&Kontrahe::kind>(1), computed<&Kontrahe::eu_nip>(15)}, Collation::polish};
    Order by_parent{this, 14, "glowny", {przeds, knt_glow, kontrahent}};
    Order by_kind_and_number{this, 15, "w_kontrah", {przeds, computed<&Kontrahe::kind>(1), kontrahent}};
};

}
GLOBAL(table::Kontrahe kontrahe);
}
