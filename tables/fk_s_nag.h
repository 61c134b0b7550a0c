// Posting schemas.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

// Describes posting schemas, found by reference number or, within an operation letter, by name or
// document type.
struct FkSNag : Table {
    explicit FkSNag(std::string_view folder = {});
    FkSNag(const FkSNag& other);
    ~FkSNag() override;

    TextField przeds{this, "przeds", 4};
    TextField zaklad{this, "zaklad", 1};
    TextField rok{this, "rok", 4};
    TextField operacja{this, "operacja", 1}; // operation letter
    TextField dokument{this, "dokument", 3}; // document type it is for, or blank
    TextField odnosnik{this, "odnosnik", 6}; // reference number
    TextField nazwa{this, "nazwa", 50};
    MemoField opis{this, "opis"};

    // The key has no rok, so schemas of different years share one sequence of reference numbers.
    Order by_reference{this, 1, "odnosnik", {przeds, zaklad, odnosnik}};
    Order by_name{this, 2, "nazwa", {przeds, zaklad, rok, operacja, nazwa}, Collation::polish};
    Order by_document_type_and_name{this, 3, "dok_nazwa", {przeds, zaklad, rok, operacja, dokument, nazwa}, Collation::polish};
    // Unlike the two orders above, this one mixes years: a reader who wants one year must compare
    // rok on each record.
    Order by_document_type{this, 4, "dokument", {przeds, zaklad, operacja, dokument}};
};

}
