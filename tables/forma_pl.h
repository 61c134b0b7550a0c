// Dictionary of forms of payment.
#pragma once

#include "platform/table/table.h"

namespace dorva {
namespace table {

struct FormaPl : Table {
    explicit FormaPl(std::string_view folder = {});
    FormaPl(const FormaPl& other);
    ~FormaPl() override;

    TextField forma_plat{this, "forma_plat", 30}; // stays the first field

    Order by_name{this, 1, "forma_plat", {forma_plat}, Collation::polish};
};

}
GLOBAL(table::FormaPl forma_pl);
}
