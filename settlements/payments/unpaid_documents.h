// The list in which the documents of a payment are chosen.
#pragma once

#include "platform/table/order.h"
#include "platform/text/date.h"
#include "platform/text/money.h"

#include <optional>
#include <string>
#include <vector>

namespace dorva {

struct DocumentPick {
    std::string oper_kier, kontrahent;   // whose documents
    std::string symbol{};                // only those whose symbol begins so
    Condition fits{};                    // asked with the cursor `rozrach` on the document
    Date until{};                        // only those of this day and before
    std::string dokument{}, nr_dowodu{}; // where the list begins, when it has this document
    Date data_dok{};
    bool several = false; // documents of one currency can be marked
};

// Nothing when the user gives up, or after a message when there is no such document. Else the marked documents in the order of
// the list; the cursor `rozrach` stands on the first of them, or, when none is marked, on the one chosen.
std::optional<std::vector<RecordNumber>> nie_zaplacone(const DocumentPick& pick);

void op_suma(Money amount); // "Suma: " below a list of amounts

}
