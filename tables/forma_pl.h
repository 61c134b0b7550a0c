// Dictionary of forms of payment.
#pragma once

#include "platform/table/table.h"
#include "platform/text/text.h"

namespace dorva {
namespace table {

struct FormaPl : Table {
    explicit FormaPl(std::string_view folder = {});
    FormaPl(const FormaPl& other);
    ~FormaPl() override;

    TextField forma_plat{this, "forma_plat", 30}; // stays the first field

    std::string shown() const { return fit(display(forma_plat()), 30); } // older records hold backticks

    Order by_name{this, 1, "forma_plat", {computed<&FormaPl::shown>(30)}, Collation::polish};
};

}
GLOBAL(table::FormaPl forma_pl);
}
