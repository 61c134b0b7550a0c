// Before a cash document is sent on: has its money got there already? It may have come from a payment that was typed, from a
// transfer order, or from the same document before it was deleted and entered again.
#pragma once

#include "accounting/posting/posted_document.h"

#include <optional>
#include <set>
#include <vector>

namespace dorva {

struct Transfer;
namespace table {
struct Kasa;
struct KasaObr;
}

// The posting that the journal has for some money.
struct PostedAlready {
    Lines warning{};                          // names one that stays, so that another would double it; empty when there is none
    std::optional<PostedDocument> replaced{}; // was left by what has been deleted, and gives way to the new one
    bool operator==(const PostedAlready&) const = default;
};

Lines find_paid_already(const table::Kasa& kasa, const table::KasaObr& document); // names the payment; empty when there is none
PostedAlready find_posted_already(const table::Kasa& kasa, const table::KasaObr& document);
// The warning for an order; `document` is its own cash document, 0 when it has none.
Lines find_posted_already(const Transfer& order, RecordNumber document);
// Those documents of a register that were sent to the journal, or whose money has got there as above. They may be thousands.
std::set<RecordNumber> find_posted_among(const std::vector<RecordNumber>& documents, const table::Kasa& kasa);

}
