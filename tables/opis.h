// Descriptions of economic events; in the main folder, or an enterprise keeps its own.
#pragma once

#include "platform/table/table.h"

namespace dorva {
namespace table {

struct Opis : Table {
    explicit Opis(std::string_view folder = {});
    Opis(const Opis& other);
    ~Opis() override;

    TextField opis{this, "opis", 4};              // code, right-aligned number
    TextField opis_zdarz{this, "opis_zdarz", 32}; // text
    TextField rok{this, "rok", 4};                // year it belongs to, or blank
    FlagField nieuzywane{this, "nieuzywane"};     // carried into a later year, or carrying declined

    Order by_code{this, 1, "opis", {opis}};
    Order by_text{this, 2, "opis_zdarz", {opis_zdarz}, Collation::polish};
    Order by_year_and_text{this, 3, "rok", {rok, opis_zdarz}, Collation::polish};
};

}
}
