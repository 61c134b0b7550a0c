// Earlier states of the establishments; data_wpisu is the day of the change that ended them.
#pragma once

#include "tables/zaklad.h"

namespace dorva::table {

struct ArchZkl : EstablishmentRecord {
    explicit ArchZkl(std::string_view folder = {});
    ArchZkl(const ArchZkl& other);
    ~ArchZkl() override;

    Order by_date{this, 1, "klucz", {przeds, zaklad, data_wpisu}}; // states of one establishment by day
};

}
