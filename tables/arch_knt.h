// Earlier states of the contractors; data_wpisu is the day of the change that ended them.
#pragma once

#include "tables/kontrahe.h"

namespace dorva {
namespace table {

struct ArchKnt : ContractorRecord {
    explicit ArchKnt(std::string_view folder = {});
    ArchKnt(const ArchKnt& other);
    ~ArchKnt() override;

    Order by_date{this, 1, "klucz", {przeds, kontrahent, data_wpisu}}; // states of one contractor by day
};

}
}
