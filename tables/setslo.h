// SET devices and the warehouses they serve.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

// Assigns a warehouse to an establishment per record, found within one enterprise or across them.
struct Setslo : Table {
    explicit Setslo(std::string_view folder = {});
    Setslo(const Setslo& other);
    ~Setslo() override;

    TextField przeds{this, "przeds", 4};
    TextField zaklad{this, "zaklad", 1};
    TextField magazyn{this, "magazyn", 3}; // warehouse, right-aligned

    Order by_establishment{this, 1, "przeds", {przeds, zaklad, magazyn}};
    // Without przeds in the key, equal establishment and warehouse codes of different enterprises
    // sort together.
    Order by_warehouse{this, 3, "magazyn", {zaklad, magazyn}};
};

}
