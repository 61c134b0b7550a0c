// Operating-cost items of the vehicles.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct ZestSam : Table {
    explicit ZestSam(std::string_view folder = {});
    ZestSam(const ZestSam& other);
    ~ZestSam() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    TextField  nr_rej{this, "nr_rej", 9}; // registration number
    DateField  data{this, "data"};
    WholeField lp{this, "lp", 5};             // number within the year
    TextField  dokument{this, "dokument", 3}; // source document
    TextField  nr_dowodu{this, "nr_dowodu", 50};
    TextField  kontrahent{this, "kontrahent", 6};
    TextField  opis{this, "opis", 4};          // code of the description
    TextField  szczegol{this, "szczegol", 50}; // detail of the description
    MoneyField kwota{this, "kwota"};
    TextField  uwagi{this, "uwagi", 70};
    TextField  odnosnik{this, "odnosnik", 6}; // reference number of the VAT document, else blank

    Order by_vehicle_and_date{this, 1, "zest_sam", {przeds, zaklad, nr_rej, data, lp}};
};

}
