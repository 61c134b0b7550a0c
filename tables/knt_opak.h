// Turnover of returnable packaging with contractors.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct KntOpak : Table {
    explicit KntOpak(std::string_view folder = {});
    KntOpak(const KntOpak& other);
    ~KntOpak() override;

    TextField   zaklad{this, "zaklad", 1};
    TextField   kontrahent{this, "kontrahent", 6};  // contractor number
    WholeField  magazyn{this, "magazyn", 3};        // warehouse number
    TextField   opakowanie{this, "opakowanie", 13}; // code of the packaging item
    TextField   transakcja{this, "transakcja", 6};  // blank records make up the balance
    TextField   odnosnik{this, "odnosnik", 6};      // document; blank records make up the balance
    NumberField ilosc{this, "ilosc", 13, 5};        // with its sign
    NumberField cena{this, "cena", 15, 4};          // purchase price per unit
    NumberField cena_sp{this, "cena_sp", 15, 4};    // sale price per unit

    Order by_contractor{this, 1, "kontrahent", {transakcja, zaklad, kontrahent, odnosnik}, Collation::polish};
};

}
