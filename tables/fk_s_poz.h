// Lines of the posting schemas.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct FkSPoz : Table {
    explicit FkSPoz(std::string_view folder = {});
    FkSPoz(const FkSPoz& other);
    ~FkSPoz() override;

    TextField   przeds{this, "przeds", 4};
    TextField   zaklad{this, "zaklad", 1};
    TextField   rok{this, "rok", 4};
    TextField   operacja{this, "operacja", 1}; // operation letter
    TextField   odnosnik{this, "odnosnik", 6}; // reference number of the schema
    TextField   zmienna{this, "zmienna", 3};   // place of the amount in the list of the operation
    TextField   konto{this, "konto", 14};
    TextField   strona{this, "strona", 2};      // "Wn" or "Ma"
    NumberField procent{this, "procent", 6, 2}; // of the amount, 0 counts as 100
    TextField   opis{this, "opis", 40};         // text of the journal line

    Order by_reference{this, 1, "odnosnik", {przeds, zaklad, rok, operacja, odnosnik}, Collation::polish};
    Order by_account{this, 2, "konto", {przeds, zaklad, rok, konto}, Collation::polish};
};

}
