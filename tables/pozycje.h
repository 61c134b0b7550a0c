// Lines of the sales, purchase and warehouse documents.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Pozycje : Table {
    explicit Pozycje(std::string_view folder = {});
    Pozycje(const Pozycje& other);
    ~Pozycje() override;

    TextField   przeds{this, "przeds", 4};
    TextField   zaklad{this, "zaklad", 1};
    TextField   odnosnik{this, "odnosnik", 6};   // reference number of the document
    TextField   nr_poz{this, "nr_poz", 5};       // line number, right-aligned; "    0" analytic line
    TextField   nr_poz_gl{this, "nr_poz_gl", 5}; // main line of an analytic line
    TextField   material{this, "material", 13};
    WholeField  magazyn{this, "magazyn", 3};
    TextField   grupa{this, "grupa", 1}; // u service, m material, t goods, w product
    NumberField ilosc{this, "ilosc", 13, 5};
    NumberField il_analit{this, "il_analit", 13, 5}; // of an analytic line or own part
    MoneyField  cena{this, "cena", 13};
    MoneyField  cena_pobon{this, "cena_pobon", 13}; // after discount
    MoneyField  wartosc_p{this, "wartosc_p"};       // in zloty
    MoneyField  kw_podatku{this, "kw_podatku"};     // VAT
    TextField   vat_symbol{this, "vat_symbol", 1};  // letter of the VAT rate
    TextField   odl_vat{this, "odl_vat", 1};        // VAT deductibility mark P, R, N, W, S
    MoneyField  old_cw{this, "old_cw"};             // before the correction: value of a sale, unit price of a purchase
    MoneyField  old_kw_pod{this, "old_kw_pod"};     // VAT before the correction
    TextField   old_vat{this, "old_vat", 1};        // letter before the correction
    MoneyField  wwartosc_p{this, "wwartosc_p"};     // value in the currency
    MoneyField  wold_cw{this, "wold_cw"};           // old value in the currency
    NumberField vizivor{this, "vizivor", 3, 1};     // flat rate 1 to 9; 0.1 is rate 0

    Order by_reference{this, 1, "odnosnik", {przeds, zaklad, odnosnik, nr_poz}};
};

}
