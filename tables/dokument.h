// Document types of an establishment.
#pragma once

#include "platform/table/table.h"

namespace dorva {
namespace table {

struct Dokument : Table {
    explicit Dokument(std::string_view folder = {});
    Dokument(const Dokument& other);
    ~Dokument() override;

    TextField przeds{this, "przeds", 4};
    TextField zaklad{this, "zaklad", 1};
    TextField dokument{this, "dokument", 3}; // symbol
    TextField nazwa_dok{this, "nazwa_dok", 20};
    TextField oper_kier{this, "oper_kier", 1}; // direction: s receipt or sale, z payout or purchase, i none
    TextField magazyn{this, "magazyn", 1};     // meaning in stock turnover, 0 to 7
    TextField rozrach{this, "rozrach", 1}; // settlements: 0 none, 1 regular, 2 correction, 3 payment, 4 prepayment, 5 instalments
    TextField vivuvu{this, "vivuvu", 1};   // meaning in the book or flat-rate register, 0 or 1
    TextField fk{this, "fk", 1};           // meaning in full accounting, 0 or 1
    TextField vat{this, "vat", 1};         // meaning in the VAT register: 0 ordinary, 1 correction, 2 deposit
    TextField dewizy{this, "dewizy", 1};   // foreign currency
    TextField fiskalny{this, "fiskalny", 1}; // 0 none, 1 receipt, 2 cash pickup, 3 packaging turnover
    WholeField bru_net{this, "bru_net", 1};  // prices: 0 by parameters, 1 asked, 2 net, 3 gross
    FlagField  czy_upr{this, "czy_upr"};     // simplified display of dates
    TextField  waluta{this, "waluta", 3};
    WholeField kurs_walut{this, "kurs_walut", 1}; // exchange rate: 0 asked, 1 buy, 2 sell, 3 mid
    WholeField dostawa{this, "dostawa", 1};       // delivery date editable: 0 no, 1 yes
    WholeField zakupmiesz{this, "zakupmiesz", 1}; // mixed-purchase proportion entered: 0 no, 1 yes
    WholeField cena_sp{this, "cena_sp", 1};       // sale price: 0 none, 1 to 3
    WholeField prior_cen{this, "prior_cen", 1};   // price priority: 0 contractor first, 1 document first
    FlagField  uwzg_jpkfa{this, "uwzg_jpkfa"};    // documents go into the JPK_FA file
    WholeField uwzg_ksef{this, "uwzg_ksef", 1};   // e-invoice: 0 not sent, 1 asked, 2 sent
    TextField  znacz_ksef{this, "znacz_ksef", 3}; // default e-invoice meaning: BFK, DI, OFF or blank

    TextField  szablon{this, "szablon", 50};       // numbering template
    TextField  szablon_fk{this, "szablon_fk", 50}; // the same for the journal number
    WholeField nr_dow_os{this, "nr_dow_os", 6};    // last number given
    TextField  rodz_ewid{this, "rodz_ewid", 2};    // kind of VAT register
    TextField  nr_ewid{this, "nr_ewid", 3};        // number of the VAT register, right-aligned
    TextField  opis_ewid{this, "opis_ewid", 40};   // name of the VAT register
    TextField  rodz_fa{this, "rodz_fa", 2};        // print formats
    TextField  rodz_fa_2{this, "rodz_fa_2", 2};
    TextField  rodz_fa_3{this, "rodz_fa_3", 2};
    TextField  rodz_fa_4{this, "rodz_fa_4", 2};

    TextField  oz_tow_gtu{this, "oz_tow_gtu", 39}; // default goods markings
    TextField  oz_sw_mpp{this, "oz_sw_mpp", 93};   // default procedure markings
    TextField  oz_dow_dok{this, "oz_dow_dok", 6};  // default document-type marking
    FlagField  dorvowy{this, "dorvowy"};           // standard type
    WholeField imp_status{this, "imp_status", 3};

    Order by_symbol{this, 1, "dokument", {przeds, zaklad, dokument}};
    Order by_direction{this, 2, "kierunek", {przeds, zaklad, oper_kier, dokument}};
    Order by_vat_register{this, 3, "ewidencja", {przeds, zaklad, rodz_ewid, nr_ewid}};
};

}
GLOBAL(table::Dokument dokument);
}
