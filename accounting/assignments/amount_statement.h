// What the account assignments of a document's lines send to each account and side.
//
//     AmountStatement statement;
//     AmountSource source{.rodzaj = "sp", .line = &line, .type = &type};
//     while (lines.next())
//         statement.zest_kwot(goods, line.material(), source);
//     do_efki({..., .ready_lines = statement.lines()});
#pragma once

#include "accounting/assignments/amount_codes.h"
#include "accounting/posting/posting.h"
#include "tables/matkonta.h"

namespace dorva {

class AmountStatement { // closes with the end of the object (ZamkZestKwot)
public:
    // Adds the amounts that the assignments of a goods item, group or asset name for the source's operation.
    void zest_kwot(const table::AccountAssignment& assignments, std::string_view klucz, AmountSource& source);

    // In the order in which account and side first came, each described by the name of its first amount.
    const std::vector<ReadyLine>& lines() const { return lines_; }

private:
    std::vector<ReadyLine> lines_;
    std::map<std::pair<std::string, Side>, std::size_t> places_;
};

}
