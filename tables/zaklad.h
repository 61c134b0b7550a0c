// Establishments of an enterprise.
#pragma once

#include "tables/firm.h"

namespace dorva {
namespace table {

// The fields that an establishment shares with the archive of its earlier states.
struct EstablishmentRecord : Firm {
    using Firm::Firm;
    EstablishmentRecord(const EstablishmentRecord& other) : Firm{other} {}

    TextField zaklad{this, "zaklad", 1}; // symbol: 0-9, A-Z, a-z; "0" always exists
};

struct Zaklad : EstablishmentRecord {
    explicit Zaklad(std::string_view folder = {});
    Zaklad(const Zaklad& other);
    ~Zaklad() override;

    Order by_symbol{this, 1, "przeds", {przeds, zaklad}};
    Order by_short_name{this, 2, "skrot", {przeds, skrot}, Collation::polish};
    Order by_name{this, 3, "nazwa", {przeds, nazwa}, Collation::polish};
};

}
GLOBAL(table::Zaklad zaklad);
}
