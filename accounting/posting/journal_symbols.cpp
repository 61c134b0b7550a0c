/*
 * Offers the document types as a menu and returns the symbol of the chosen one. Two arguments
 * decide what is listed: a payment side takes precedence, and the operation sets the filter only
 * when there is none. Types whose `fk` is "0" are left out in every case.
 */
#include "accounting/posting/journal_symbols.h"

#include "accounting/accounts/books.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/menu.h"
#include "platform/files/files.h"

namespace dorva {

namespace {

namespace meaning = settlement_meaning;

// Every label fills ten columns on the screen, which keeps the columns of the menu in line. A code
// that matches none of the named ones gets the last label.
Text meaning_label(std::string_view code)
{
    return blank(code) || code == meaning::none ? "          "_t
           : code == meaning::regular           ? "zwykl`y    "_t
           : code == meaning::correction        ? "korekta   "_t
           : code == meaning::payment           ? "zapl`ata   "_t
           : code == meaning::prepayment        ? "przedpl`ata"_t
                                                : "Raty      "_t;
}

std::string line_of(const table::Dokument& type)
{
    const Text direction = type.oper_kier() == "i" ? "brak    "_t : type.oper_kier() == "s" ? "sprzedax`"_t : "zakup   "_t;
    const std::string name = fit(display(type.nazwa_dok()), static_cast<std::size_t>(type.nazwa_dok.width()));
    return " " + join({type.dokument(), name, meaning_label(type.rozrach()), direction}, " \263 ") + " ";
}

}

std::optional<std::string> Daj_fk_dokum(std::string_view czy_zapl, std::string_view operacja, std::string_view proposed)
{
    const auto is_side = [](std::string_view letter) { return letter == "s" || letter == "z"; };
    // "sz" asks for payments but is no single side, so payments of both directions are listed.
    // With no payment side, operation "z" lists types of direction "z" that are invoices or
    // corrections or have no meaning, and operation "r" filters by neither direction nor meaning.
    const bool payments = is_side(czy_zapl) || czy_zapl == "sz";
    const bool invoices = !payments && is_side(operacja) && !file_exists("tervina");
    const std::string_view side = payments ? czy_zapl : operacja;
    // In operation "r", only the gain from an exchange rate has all types to choose from. It is a debit, like a payout.
    const std::string_view usual = !blank(proposed) ? proposed : operacja == "z" ? "Fo " : operacja == "r" ? "Bw " : "";

    Menu types;
    types.title = "Wybierz symbol dok. przesyl`anego do FK"_t;
    types.row = 4;
    types.column = 2;
    Lines symbols;
    table::Dokument type;
    for (Range all = type.by_symbol.range(p_przds, books_keeper()); all.next();) {
        const std::string code = type.rozrach();
        const bool is_invoice = code == meaning::none || code == meaning::regular || code == meaning::correction;
        if (type.fk() == "0" || (is_side(side) && type.oper_kier() != side) || (payments && !is_payment_type(type)) ||
            (invoices && !is_invoice))
            continue;
        // Both lists must grow together, because the row chosen in the menu, counted from 1, is
        // the index into `symbols`.
        symbols.push_back(type.dokument());
        types.lines.push_back(line_of(type));
        if (type.dokument() == usual)
            types.preselected = static_cast<int>(symbols.size());
    }
    if (symbols.empty()) {
        message("Brak dokumento`w maja`cych znaczenie w FK !"_t);
        return {};
    }
    const int chosen = types.run();
    return chosen ? std::optional{symbols[static_cast<std::size_t>(chosen - 1)]} : std::nullopt;
}

}
