// JPK_V7 markings of a document, and its meaning in KSeF, the national e-invoice system. The codes are in marking_codes.h.
#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"

#include <optional>
#include <string>
#include <vector>

namespace dorva {

// An item of a sales document, as far as it names a stock card.
struct SoldItem {
    std::string material;
    Money price;
    int warehouse;
};

struct Markings {
    std::string goods{}, procedures{}; // codes, each followed by "|"; a purchase has no goods groups
    std::string document{}, ksef{};    // one code or none
    std::optional<Money> margin{};     // gross amount of a margin transaction; a window shows it only when there is one

    // The windows only read these.
    Date sale_date{};                             // codes that are out of date on this day are warned of
    std::optional<std::vector<SoldItem>> items{}; // with them, F7 proposes the goods groups
};

// The user sets them. False: they are as they were.
bool JPK_oz_vsp(Markings& markings);  // of a sale
bool JPK_oz_vzak(Markings& markings); // of a purchase

}
