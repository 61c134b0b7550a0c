// Document types: what a document means for stock, settlements, ledger, accounting and VAT, and how it is numbered.
#pragma once

#include "suite/side.h"
#include "tables/dokument.h"

#include <functional>
#include <string>
#include <string_view>

namespace dorva {

// Meanings of a type in settlements (field rozrach).
namespace settlement_meaning {
inline constexpr std::string_view none = "0", regular = "1", correction = "2", payment = "3", prepayment = "4", instalments = "5";
}

inline bool is_payment_type(const table::Dokument& type) // prepayments too
{
    return type.rozrach() == settlement_meaning::payment || type.rozrach() == settlement_meaning::prepayment;
}

// Documents that settlements write by themselves have a type for receivables and one for payables.
struct SettlementType {
    std::string_view receivable, payable;

    constexpr std::string_view symbol(std::string_view side) const
    {
        return side == side::receivable || side == side::prepayment_received ? receivable : payable;
    }
    constexpr bool has(std::string_view symbol) const { return symbol == receivable || symbol == payable; }
};
namespace settlement_type {
inline constexpr SettlementType interest{"Oo ", "Ow "}, note{"No ", "Nw "}, foreign_note{"Do ", "Dw "}, prepayment{"Po ", "Pl "};
}
constexpr bool is_interest_note(std::string_view symbol)
{
    return settlement_type::note.has(symbol) || settlement_type::foreign_note.has(symbol);
}
constexpr bool is_interest_or_note(std::string_view symbol)
{
    return settlement_type::interest.has(symbol) || is_interest_note(symbol);
}

using DocumentTypeTest = std::function<bool(const table::Dokument& type)>;

// Puts the cursor on the type of this establishment.
inline bool find_document_type(table::Dokument& cursor, std::string_view przeds, std::string_view zaklad, std::string_view symbol)
{
    return cursor.by_symbol.seek(przeds, zaklad, symbol);
}
// On that of a document in the settlements, a cash desk or a bank.
bool find_document_type(table::Dokument& cursor, const auto& document)
{
    return find_document_type(cursor, document.przeds(), document.zaklad(), document.dokument());
}

}
