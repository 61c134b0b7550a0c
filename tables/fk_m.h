// Cost centres per enterprise, establishment and year.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct FkM : Table {
    explicit FkM(std::string_view folder = {});
    FkM(const FkM& other);
    ~FkM() override;

    TextField przeds{this, "przeds", 4};
    TextField zaklad{this, "zaklad", 1};
    TextField rok{this, "rok", 4};
    TextField odnosnik{this, "odnosnik", 6}; // reference number, right-aligned
    TextField grupa{this, "grupa", 10};      // symbol, unique in the year
    TextField nazwa{this, "nazwa", 50};
    MemoField opis{this, "opis"};

    Order by_symbol{this, 1, "grupa", {przeds, zaklad, rok, grupa}, Collation::polish};
    Order by_name{this, 2, "nazwa", {przeds, zaklad, rok, nazwa}, Collation::polish};
    Order by_reference{this, 3, "odnosnik", {przeds, zaklad, rok, odnosnik}};
};

}
