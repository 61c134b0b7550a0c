// Offsets: receivables and payables that settle each other without money.
//
// An offset is stored as two settled documents of the same name, one on each side, and a payment for each document that it
// settles, its parts. The parts of either side add up to the offset's amount. `Removal` deletes an offset.
#pragma once

#include "suite/side.h"
#include "tables/rozrach.h"

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace dorva {

struct OffsetDocument {
    RecordNumber record; // of ROZRACH
    std::string dokument, nr_dowodu, waluta;
    Date data_dok;
    Money kwota; // what was still to pay when the user marked it; in a saved offset, its part

    bool operator==(const OffsetDocument&) const = default;
};
using OffsetDocuments = std::vector<OffsetDocument>;

struct OffsetSide {
    std::string oper_kier; // side::receivable or side::payable
    std::string kontrahent{};
    OffsetDocuments tab_dok{};
};

struct Offset {
    std::string dokument{}, nr_dowodu{}; // symbol and number
    Date data_komp{};
    Money kwota{};
    std::string waluta{}, for_plat{}, uwagi{}; // currency, form of payment, remarks
    std::array<OffsetSide, 2> sides{{{std::string{side::receivable}}, {std::string{side::payable}}}};
};

OffsetDocument as_marked(const table::Rozrach& document);
Money sum_of(const OffsetDocuments& documents);
bool is_unchanged(const OffsetSide& side); // the register still has its documents as they were marked

// Gives each document its part of the amount, in the order of kmp_asort: negative ones first, which add to what the others get,
// then the oldest. A document that comes too late gets 0.
OffsetDocuments spread(Money amount, OffsetDocuments documents);

// Checks for the form; false after a message. The first is the checking mode of ost_nr_dok.
bool is_number_free(const Offset& offset);
bool can_be_spread(const Offset& offset); // over the documents of both sides, which are in its currency

std::string ost_nr_dok(std::string_view symbol); // the number of the last offset with this symbol, "1" when there is none

// Saves the offset in one change, spread over what the documents have to pay by then. False, after a message, when nothing was
// written: a check above fails, or another station has changed a marked document so that the offset no longer fits.
bool save_offset(const Offset& offset);

// Reads an offset by its document of either side; nothing when a piece of it is missing.
std::optional<Offset> saved_offset(const table::Rozrach& document);

}
