// Document types: what a document means for stock, settlements, ledger, accounting and VAT, and how it is numbered.
#pragma once

#include "tables/dokument.h"

#include <functional>
#include <optional>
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

    constexpr std::string_view symbol(std::string_view side) const { return side == "s" || side == "S" ? receivable : payable; }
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

bool has_document_types(); // of this establishment; false after a message that tells where to enter them

void edyc_dok();   // the screen that lists, adds, edits and deletes document types
void t_edyc_dok(); // the same with four print formats a type, whatever the installation has

using DocumentTypeTest = std::function<bool(const table::Dokument& type)>;

// Picks a type of this establishment among those that fit; Esc takes the one under the cursor, too. Nothing when none fits.
std::optional<std::string> daj_dokum(std::string_view current = {}, DocumentTypeTest fits = {});
std::optional<std::string> offer_document_types(std::string_view current); // the same among all types; nothing on Esc
std::optional<Lines> mark_document_types(Lines marked = {}, DocumentTypeTest fits = {}); // in marking order; nothing on Esc

// The types that fit, for a menu: a line for each symbol.
struct DocumentTypes {
    Lines symbols, lines;
};
DocumentTypes daj_t_dokum(const DocumentTypeTest& fits = {});

// Puts the cursor on the type of this establishment.
inline bool find_document_type(table::Dokument& cursor, std::string_view przeds, std::string_view zaklad, std::string_view symbol)
{
    return cursor.by_symbol.seek(przeds, zaklad, symbol);
}

}
