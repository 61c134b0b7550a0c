// Accounts of the account groups.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

// Each record puts one account into one group for an enterprise, establishment and year; by_group
// walks a group's accounts in account order, by_account finds the groups that hold a given
// account.
struct FkGrupp : Table {
    explicit FkGrupp(std::string_view folder = {});
    FkGrupp(const FkGrupp& other);
    ~FkGrupp() override;

    TextField przeds{this, "przeds", 4};
    TextField zaklad{this, "zaklad", 1};
    TextField rok{this, "rok", 4};
    TextField grupa{this, "grupa", 10};
    TextField konto{this, "konto", 14};

    Order by_group{this, 1, "grupa", {przeds, zaklad, rok, grupa, konto}, Collation::polish};
    Order by_account{this, 2, "konto", {przeds, zaklad, rok, konto}, Collation::polish};
};

}
