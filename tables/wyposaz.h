// Equipment; another program keeps it.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct Wyposaz : Table {
    explicit Wyposaz(std::string_view folder = {});
    Wyposaz(const Wyposaz& other);
    ~Wyposaz() override;

    TextField przeds{this, "przeds", 4};
    TextField zaklad{this, "zaklad", 1};
    TextField dokument{this, "dokument", 3};

    // Sorted by enterprise first, then establishment, then document type, so a key of the leading
    // fields alone picks out one group.
    Order by_document_type{this, 1, "wyposaz", {przeds, zaklad, dokument}};
};

}
