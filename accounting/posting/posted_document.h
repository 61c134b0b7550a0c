#pragma once

#include "platform/text/date.h"
#include "platform/text/text.h"

#include <string>

namespace dorva {

// A document of the current establishment, as the program that posts it knows it.
struct PostedDocument {
    std::string dokument{}, nr_dowodu{};
    Date day{};
    std::string kontrahent{};
    std::string dok_zewn{}, nr_zewn{}; // its source: what it corrects, pays or charges interest on, else itself; may be blank
    bool operator==(const PostedDocument&) const = default;
    std::string name() const { return trim(trim(dokument) + " " + trim(nr_dowodu)); } // for a message
};

}
