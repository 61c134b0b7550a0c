// Print formats of the documents of an establishment.
#pragma once

#include "platform/table/table.h"

namespace dorva {
namespace table {

struct PrintFormat : Table {
    using Table::Table;
    PrintFormat(const PrintFormat& other) : Table{other} {}

    TextField przeds{this, "przeds", 4};
    TextField zaklad{this, "zaklad", 1};
    TextField rodz_fa{this, "rodz_fa", 2}; // code; standard formats from "t" on
    TextField nazwa_fa{this, "nazwa_fa", 20};
    TextField plik{this, "plik", 8}; // stem of the layout file
};

struct PozFakt : PrintFormat {
    explicit PozFakt(std::string_view folder = {});
    PozFakt(const PozFakt& other);
    ~PozFakt() override;

    Order by_code{this, 1, "rodz_fa", {przeds, zaklad, rodz_fa}};
    Order by_name{this, 2, "nazwa_fa", {przeds, zaklad, nazwa_fa}};
};

// A second table of the sales program.
struct PozFa1 : PrintFormat {
    explicit PozFa1(std::string_view folder = {});
    PozFa1(const PozFa1& other);
    ~PozFa1() override;

    Order by_code{this, 1, "rodz_fa", {przeds, zaklad, rodz_fa}};
};

}
GLOBAL(table::PozFakt poz_fakt);
}
