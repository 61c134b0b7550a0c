// Dictionary of currencies; PLN always exists.
#pragma once

#include "platform/table/table.h"

namespace dorva {
namespace table {

// Lays out the currency dictionary, a code and a name per record, and declares the wal_slo object
// for it. There is no przeds field and tables.cpp gives the table Home::main, so the dictionary is
// not divided by enterprise.
struct WalSlo : Table {
    explicit WalSlo(std::string_view folder = {});
    WalSlo(const WalSlo& other);
    ~WalSlo() override;

    TextField waluta{this, "waluta", 3}; // code
    TextField nazwa{this, "nazwa", 20};

    // The code alone is the key, so a currency is found by its three letters, such as "PLN".
    Order by_code{this, 1, "waluta", {waluta}, Collation::polish};
};

}
// Stands in dorva after namespace table has closed, so the type needs its table:: prefix while the
// object is named without one.
GLOBAL(table::WalSlo wal_slo);
}
