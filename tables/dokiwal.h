// Documents that use an exchange rate.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Dokiwal : Table {
    Dokiwal() : Table{"DOKIWAL", Home::temporary} {}
    Dokiwal(const Dokiwal& other) : Table{other} {}

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    TextField  modul{this, "modul", 8};          // SPRZEDAZ, VAT, VIVUVU, FK or VIZIVOR
    TextField  dokument{this, "dokument", 3};    // document symbol, may be blank
    TextField  nr_dowodu{this, "nr_dowodu", 50}; // document number
    WholeField do_vat{this, "do_vat", 1};        // as in the sales document, else 0
    WholeField do_fk{this, "do_fk", 1};
    WholeField lp{this, "lp", 5};
    WholeField kurs_walut{this, "kurs_walut", 1}; // rate used: 1 buy, 2 sell, 3 mid

    Order by_module_and_number{this, 1, "jeden", {przeds, zaklad, modul, dokument, nr_dowodu}};
};

}
