// The list in which the documents of a payment are chosen.
#pragma once

#include "platform/table/order.h"
#include "platform/text/date.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace dorva {

namespace table {
struct Rozrach;
}

using DocumentTest = std::function<bool(const table::Rozrach& document)>;

struct DocumentPick {
    std::string oper_kier, kontrahent;   // whose documents
    std::string symbol{};                // only those whose symbol begins so
    DocumentTest is_offered{};           // only those that pass it
    Date until{};                        // only those of this day and before
    std::string dokument{}, nr_dowodu{}; // the cursor begins on this document, when the list has it
    Date data_dok{};
    bool several = false; // documents of one currency can be marked
};

struct PickedDocuments {
    RecordNumber document;            // the first marked one, or the one under the cursor when none is marked
    std::vector<RecordNumber> marked; // in the order of the list
};

// Lists documents of a contractor to choose from. Nothing when the user gives up, or after a message when there is none.
std::optional<PickedDocuments> nie_zaplacone(const DocumentPick& pick);

}
