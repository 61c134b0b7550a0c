// The subject of a report: the current establishment when the enterprise has several, else the enterprise.
#pragma once

#include "suite/parameters.h"
#include "tables/przeds.h"
#include "tables/zaklad.h"

namespace dorva {

int l_zakladow(std::string_view przeds = p_przds()); // how many establishments an enterprise has

struct JpkSubject {
    JpkSubject();

    bool is_establishment() const { return establishments > 1; }
    const table::Firm& firm() const; // on no record when it is missing
    Text absence() const;            // tells which record is missing; empty when none is

    const int establishments = l_zakladow();
    table::Przeds enterprise;    // the current one
    table::Zaklad establishment; // the same
};

}
