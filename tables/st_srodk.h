// Fixed assets; the fixed-assets program keeps them.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

// Lays out a fixed-asset record and the two orders in which it can be read. The fields stand above
// the orders because members are built in the order they are declared, and each key list refers to
// fields that must already exist.
struct StSrodk : Table {
    explicit StSrodk(std::string_view folder = {});
    StSrodk(const StSrodk& other);
    ~StSrodk() override;

    TextField przeds{this, "przeds", 4};
    TextField zaklad{this, "zaklad", 1};
    TextField numer_in{this, "numer_in", 25}; // inventory number
    TextField kontrahent{this, "kontrahent", 6};
    DateField data_wpr{this, "data_wpr"};

    // Leaves zaklad out of the key, so an inventory number can be sought across a whole enterprise
    // without knowing the establishment.
    Order by_number{this, 1, "numer_in", {przeds, numer_in}};
    // With zaklad ahead of the number, the assets of one establishment lie together and run by
    // inventory number.
    Order by_establishment{this, 2, "zaklad", {przeds, zaklad, numer_in}};
};

}
