// A deleted payment leaves its exchange difference in the books. A payment that is entered in its place makes it once more.
#pragma once

#include "accounting/posting/posted_document.h"
#include "platform/text/money.h"
#include "platform/text/text.h"

namespace dorva {

namespace table {
struct Platnosc;
struct Rozrach;
}

struct DueDifference {
    Money amount;              // the whole difference; when a deleted payment has left another one, only what that lacks
    bool is_posted = false;    // a deleted payment has left the same one
    Lines left_over{};         // for the question; empty when nothing was left
    PostedDocument replaced{}; // in the journal, of the contractor whose invoice it was before
};

inline constexpr Text only_the_change = "Nowy zapis obejmie tylko zmiane` wartos`ci."_t;

// What the journal, or the revenue-and-expense book, is to get for the difference of a saved payment. A gain is positive.
DueDifference due_in_journal(const table::Rozrach& document, const table::Platnosc& payment, Money difference);
DueDifference due_in_book(const table::Rozrach& document, const table::Platnosc& payment, Money difference);

// The journal knows the differences of an invoice by its symbol, number and year, which may be put right.
void rename_differences_in_journal(const PostedDocument& former, const table::Rozrach& document);

}
