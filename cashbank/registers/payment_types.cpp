/*
 * Finds the document types that stand for payments and lets the user pick one for a receipt or a
 * payout. The list that payment_types() builds serves both the check of a typed symbol and the
 * menu, so a menu line and a place in the list correspond. A choice ends in the template and the
 * next number of the type.
 */
#include "cashbank/registers/payment_types.h"

#include "cashbank/registers/registers.h"
#include "currency/rates.h"
#include "documents/numbering.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/menu.h"
#include "suite/parameters.h"

#include <algorithm>

namespace dorva {

PaymentTypes payment_types(std::optional<std::string> currency, std::string_view direction)
{
    PaymentTypes found;
    table::Dokument type;
    for (Range types = type.by_symbol.range(p_przds, p_zkld); types.next();) {
        const std::string own = type.oper_kier();
        // An empty mark and "0" both make it a type for PLN.
        const bool is_foreign = !type.dewizy.empty() && type.dewizy() != "0";
        // Without a wanted direction the type must still be a receipt or a payout.
        const bool has_direction = direction.empty() ? own == direction::receipt || own == direction::payout : own == direction;
        // For PLN the types that are not foreign pass, for EUR those that are; without a currency
        // both do.
        if (type.rozrach() == settlement_meaning::payment && has_direction && (!currency || is_pln(*currency) != is_foreign))
            found.push_back({type.dokument(), fit(display(type.nazwa_dok()), static_cast<std::size_t>(type.nazwa_dok.width())),
                             own, is_foreign});
    }
    return found;
}

Lines menu_lines(const PaymentTypes& types, std::string_view separator)
{
    Lines lines;
    for (const PaymentType& type : types)
        lines.push_back(join({" " + type.symbol, type.name, "Zapl`ata   "_t,
                              type.direction == direction::receipt ? "Sprzedax` "_t : "Zakup    "_t},
                             separator));
    return lines;
}

void tell_no_payment_types(std::string_view currency)
{
    message({"Brak dokumento`w o statusie \"zapl`ata\""_t,
             "i statusie \"Czy dok. dewizowy:\" ustawionym na"_t + (is_pln(currency) ? "\"Nie\"." : "\"Tak\"."),
             "Utwo`rz odpowiedni dokument w \"ZUDIVEVU\""_t, "w opcji \"Zbiory/Dokumenty\" !"});
}

bool Kas_spr_dok(bool walid, std::string& symbol, NewNumber& number, const PaymentTypeList& list)
{
    const PaymentTypes& types = list.types;
    if (walid || std::ranges::find(types, symbol, &PaymentType::symbol) == types.end()) {
        const std::string typed = trim(symbol);
        // A single typed character preselects the first symbol that begins with it; anything else
        // must match in full.
        const auto proposed = std::ranges::find_if(types, [&](const PaymentType& type) {
            return typed.size() == 1 ? type.symbol.starts_with(typed) : type.symbol == symbol;
        });
        Menu choice;
        choice.lines = menu_lines(types, list.separator);
        choice.title = "Wybierz dok. zapl`aty"_t;
        choice.preselected = proposed == types.end() ? 1 : static_cast<int>(proposed - types.begin()) + 1;
        choice.row = list.field_row + 2;
        choice.column = 4;
        const int line = choice.run();
        // The symbol and the number stay as they were.
        if (line == 0)
            return false;
        symbol = types[static_cast<std::size_t>(line) - 1].symbol;
    }
    table::Dokument type;
    find_document_type(type, p_przds(), p_zkld(), symbol);
    // Only a proposal: the counter of the type is not advanced here.
    number = {rtrim(type.szablon()), type.nr_dow_os() + 1};
    return true;
}

}
