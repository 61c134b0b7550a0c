// Accounts used in the algorithms of full accounting.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct FkAlgp : Table {
    explicit FkAlgp(std::string_view folder = {});
    FkAlgp(const FkAlgp& other);
    ~FkAlgp() override;

    TextField przeds{this, "przeds", 4};
    TextField zaklad{this, "zaklad", 1};
    TextField rok{this, "rok", 4};
    TextField odnosnik{this, "odnosnik", 6}; // algorithm
    TextField konto{this, "konto", 14};
    TextField rodzaj{this, "rodzaj", 1}; // "K" the line names an account

    Order by_reference{this, 1, "odnosnik", {przeds, zaklad, rok, odnosnik}};
    Order by_account{this, 2, "konto", {przeds, zaklad, rok, konto, rodzaj}, Collation::polish};
};

}
