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

void edyc_dok(); // the editor

// Picks a type among those that pass the condition, asked with the cursor `dokument` on each; the cursor stands on the chosen one.
std::optional<std::string> daj_dokum(std::string_view current = {}, std::function<bool()> fits = {});

// Puts the cursor on the type of this establishment.
inline bool find_document_type(table::Dokument& cursor, std::string_view przeds, std::string_view zaklad, std::string_view symbol)
{
    return cursor.by_symbol.seek(przeds, zaklad, symbol);
}

}
