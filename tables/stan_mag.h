// Stock cards: a material in a warehouse.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

// Lays out a stock card and six orders over it. The keys all begin with przeds and zaklad, so the
// cards of one establishment lie together in every order. Four of them put filt next, which keeps
// current cards apart from the others; the two bar code orders leave it out.
struct StanMag : Table {
    explicit StanMag(std::string_view folder = {});
    // Defined in tables.cpp, where it copies the Table base alone; the fields and orders below are
    // built anew for the copy.
    StanMag(const StanMag& other);
    ~StanMag() override;

    TextField   przeds{this, "przeds", 4};
    TextField   zaklad{this, "zaklad", 1};
    TextField   filt{this, "filt", 2}; // "11" current cards
    TextField   material{this, "material", 13};
    // Part of the key of by_material_and_price, so one material can have several cards in a
    // warehouse that differ in price alone.
    MoneyField  cena{this, "cena", 13}; // 0 when the cards ignore it
    WholeField  magazyn{this, "magazyn", 3};
    TextField   nazwa_mat{this, "nazwa_mat", 40};
    TextField   kodpaskowy{this, "kodpaskowy", 14};
    NumberField ilosc{this, "ilosc", 13, 5};
    MoneyField  cena1{this, "cena1", 13}; // sale prices
    MoneyField  cena2{this, "cena2", 13};
    MoneyField  cena3{this, "cena3", 13};
    FlagField   czy_brut{this, "czy_brut"};        // sale prices include VAT
    TextField   vat_symbol{this, "vat_symbol", 1}; // letter of the VAT rate
    TextField   vat_symb_2{this, "vat_symb_2", 1};
    TextField   oz_tow_gtu{this, "oz_tow_gtu", 2}; // GTU code "01" to "13", or blank
    FlagField   aktualny{this, "aktualny"};

    Order by_name{this, 1, "nazwa_mat", {przeds, zaklad, filt, nazwa_mat, magazyn}, Collation::polish};
    // Price comes before warehouse: for one material, a card at 10.00 in warehouse 2 precedes one
    // at 12.00 in warehouse 1. Where cena is 0 on the cards, the result is the same sequence as
    // by_material.
    Order by_material_and_price{this, 2, "mat_cena", {przeds, zaklad, filt, material, cena, magazyn}, Collation::polish};
    // The key has no filt, so a search by bar code can land on a card that is not current; code
    // that wants current cards must test filt itself. Cards of several warehouses with the same
    // code are neighbours here.
    Order by_bar_code{this, 3, "kodpaskowy", {przeds, zaklad, kodpaskowy}, Collation::polish};
    Order by_material{this, 4, "material", {przeds, zaklad, filt, material, magazyn}, Collation::polish};
    // Turns the last two parts of by_material round: this lists the materials of one warehouse,
    // that one the warehouses of one material.
    Order by_warehouse{this, 5, "magazyn", {przeds, zaklad, filt, magazyn, material}, Collation::polish};
    // Narrows a bar code to one warehouse; as in by_bar_code, filt is not in the key.
    Order by_warehouse_and_bar_code{this, 6, "kodpasko_m", {przeds, zaklad, magazyn, kodpaskowy}, Collation::polish};
};

}
