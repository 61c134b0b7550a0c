// Operating-cost items of the vehicles.
#pragma once

#include "tables/vehicle_item.h"

namespace dorva::table {

struct ZestSam : VehicleItem {
    explicit ZestSam(std::string_view folder = {});
    ZestSam(const ZestSam& other);
    ~ZestSam() override;

    TextField  dokument{this, "dokument", 3}; // source document
    TextField  nr_dowodu{this, "nr_dowodu", 50};
    TextField  kontrahent{this, "kontrahent", 6};
    TextField  opis{this, "opis", 4};          // code of the description
    TextField  szczegol{this, "szczegol", 50}; // detail of the description
    MoneyField kwota{this, "kwota"};
    TextField  uwagi{this, "uwagi", 70};
    TextField  odnosnik{this, "odnosnik", 6}; // reference number of the VAT document, else blank
};

}
