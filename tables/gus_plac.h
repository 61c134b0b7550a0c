// Published average wages for the flat-rate health contribution, one record per year.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct GusPlac : Table {
    explicit GusPlac(std::string_view folder = {});
    GusPlac(const GusPlac& other);
    ~GusPlac() override;

    WholeField rok{this, "rok", 4};          // contribution year
    MoneyField pl_sr_4kw{this, "pl_sr_4kw"}; // average wage in the fourth quarter of the year before

    Order by_year{this, 1, "rok", {rok}};
};

}
