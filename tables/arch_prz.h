// Earlier states of the enterprises; data_wpisu is the day of the change that ended them.
#pragma once

#include "tables/przeds.h"

namespace dorva::table {

struct ArchPrz : EnterpriseRecord {
    explicit ArchPrz(std::string_view folder = {});
    ArchPrz(const ArchPrz& other);
    ~ArchPrz() override;

    Order by_date{this, 1, "klucz", {przeds, data_wpisu}}; // states of one enterprise by day
};

}
