// The amount of a journal line, split over cost centres. The parts name centres of the accounting year of the posting date.
// They should add up to the amount, but the user is only warned when they do not.
#pragma once

#include "platform/text/date.h"

#include <string>
#include <string_view>

namespace dorva {

namespace table {
struct FkPoz;
}

struct SplitDocument {
    Date data_ksg;                   // posting date
    std::string dokument, nr_dowodu; // symbol and number in the journal
};

enum class SplitMode { edit, view };

// The screen of the parts of a line; each is stored at once. Editing is offered as the setting fk_koszty says, `opis` names
// the amount in that question. True when the user has edited and accepted them.
bool fk_koszty_(const table::FkPoz& line, const SplitDocument& document, SplitMode mode, std::string_view opis = {});

}
