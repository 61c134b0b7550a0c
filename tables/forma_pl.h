// Dictionary of forms of payment.
#pragma once

#include "platform/table/table.h"

namespace dorva {
namespace table {

struct FormaPl : Table {
    explicit FormaPl(std::string_view folder = {}) : Table{"FORMA_PL", Home::main, folder} {}
    FormaPl(const FormaPl& other) : Table{other} {}

    TextField forma_plat{this, "forma_plat", 30}; // stays the first field

    Order by_name{this, 1, "forma_plat", {forma_plat}, Collation::polish};
};

}
inline table::FormaPl forma_pl;
}
