#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"
#include "platform/text/text.h"

#include <string>
#include <vector>

namespace dorva {

// A document of the current establishment, as the program that posts it knows it, or an entry of the revenue-and-expense book.
struct PostedDocument {
    std::string dokument{}, nr_dowodu{}; // both empty in the book's cost of a transfer order
    Date day{};
    std::string kontrahent{};
    std::string dok_zewn{}, nr_zewn{}; // what it corrects, pays or charges interest on; blank, or its own name: nothing
    Money amount{};                    // in its currency, and in the book in zloty; 0: not known
    int kolumna = 0;                   // of the book's first amount; see book_column
    bool operator==(const PostedDocument&) const = default;
    std::string name() const { return trim(trim(dokument) + " " + trim(nr_dowodu)); } // for a message
};
using PostedDocuments = std::vector<PostedDocument>;

}
