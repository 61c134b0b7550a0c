// Published average wages for the flat-rate health contribution, one record per year.
#pragma once

#include "platform/table/table.h"

namespace dorva {
namespace table {

struct GusPlac : Table {
    explicit GusPlac(std::string_view folder = {}) : Table{"GUS_PLAC", Home::main, folder} {}
    GusPlac(const GusPlac& other) : Table{other} {}

    WholeField rok{this, "rok", 4};          // contribution year
    MoneyField pl_sr_4kw{this, "pl_sr_4kw"}; // average wage in the fourth quarter of the year before

    Order by_year{this, 1, "rok", {rok}};
};

}
inline table::GusPlac gus_plac;
}
