// Electronic orders of the sales program.
#pragma once

#include "platform/table/table.h"

namespace dorva {
namespace table {

struct Delnagl : Table {
    explicit Delnagl(std::string_view folder = {});
    Delnagl(const Delnagl& other);
    ~Delnagl() override;

    TextField pay_sname{this, "pay_sname", 10}; // payer: short name
    TextField pay_tax{this, "pay_tax", 18};     // tax number
    TextField pay_desc{this, "pay_desc", 240};  // name
    TextField pay_pcode{this, "pay_pcode", 6};  // postal code, dash possible
    TextField pay_city{this, "pay_city", 23};
    TextField pay_str{this, "pay_str", 60};
    TextField pay_no{this, "pay_no", 16}; // house and flat number separated by a slash
};

}
GLOBAL(table::Delnagl delnagl);
}
