// The codes with which VAT documents are marked in the JPK_V7 return.
//
// Several codes of a list are kept as one text, in the order of their marking, each followed by "|": "06|01|".
#pragma once

#include "platform/text/date.h"
#include "platform/text/text.h"

#include <vector>

namespace dorva {

struct MarkingCode {
    std::string code; // empty in the entry "none"
    Text name;
    Lines description{};
    Date last_day{}; // of its validity; empty while it has no end

    std::string label() const; // its line in a list
};
using MarkingCodes = std::vector<MarkingCode>;

// A document has one code of each of these lists, which begin with "none",
extern const MarkingCodes sale_documents, purchase_documents, ksef_meanings;
// and any number of these.
extern const MarkingCodes goods_groups, sale_procedures, purchase_procedures;

Lines labels_of(const MarkingCodes& codes);
int line_of(const MarkingCodes& codes, std::string_view code); // from 1; the first line for an unknown code
const MarkingCode& code_in_line(const MarkingCodes& codes, int line);

bool has_marking(std::string_view marked, std::string_view code); // whole codes are compared: EE is not WSTO_EE

// A warning for every marked code that is no longer valid on the day, the last to expire first. None for an empty day.
Lines expired_markings(MarkingCodes codes, std::string_view marked, Date day);

}
