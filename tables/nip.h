// Reserved NIP numbers with a description.
#pragma once

#include "platform/table/table.h"

namespace dorva {
namespace table {

struct Nip : Table {
    explicit Nip(std::string_view folder = {});
    Nip(const Nip& other);
    ~Nip() override;

    TextField nip{this, "nip", 18}; // without separators; stays the first field
    MemoField opis{this, "opis"};

    Order by_nip{this, 1, "nip", {nip}, Collation::polish};
};

}
GLOBAL(table::Nip nip);
}
