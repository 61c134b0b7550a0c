// Earlier states of the establishments; data_wpisu is the day of the change that ended them.
#pragma once

#include "tables/zaklad.h"

namespace dorva {
namespace table {

struct ArchZkl : EstablishmentRecord {
    explicit ArchZkl(std::string_view folder = {}) : EstablishmentRecord{"ARCH_ZKL", Home::enterprise, folder} {}
    ArchZkl(const ArchZkl& other) : EstablishmentRecord{other} {}

    Order by_date{this, 1, "klucz", {przeds, zaklad, data_wpisu}}; // states of one establishment by day
};

}
inline table::ArchZkl arch_zkl;
}
