// Rights of the operators.
#pragma once

#include "platform/table/table.h"

namespace dorva {
namespace table {

struct UprOper : Table {
    explicit UprOper(std::string_view folder = {});
    UprOper(const UprOper& other);
    ~UprOper() override;

    TextField operator_{this, "operator", 22};
    TextField rodzaj{this, "rodzaj", 1}; // "f" option of a program, "p" enterprise, "u" level
    TextField modul{this, "modul", 10};  // program of the option
    TextField kod{this, "kod", 10};      // option, enterprise or level
    FlagField dostep{this, "dostep"};    // granted

    Order by_operator{this, 1, "operator", {operator_, rodzaj, modul, kod}};
};

}
GLOBAL(table::UprOper upr_oper);
}
