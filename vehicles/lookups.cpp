/*
 * Checks what was typed in a ledger form and offers lists to choose from. A field calls m_opis or
 * m_dokument when it is left, and they open a list if the typed value isn't found; a function key
 * goes through f_tools, which opens the list of the current field at once. Choices are written
 * back into the strings of the LedgerLookup to which the form's fields are bound.
 */
#include "vehicles/lookups.h"

#include "contractors/contractors.h"
#include "documents/types.h"
#include "platform/console/form.h"
#include "platform/console/menu.h"
#include "records/description_years.h"
#include "records/descriptions.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/period.h"
#include "tables/opis.h"

namespace dorva {

namespace {

// A blank code means that nothing was chosen, and the text stays as it was. Otherwise the new text
// is fitted to the old size, so the caller must pass a string as wide as its field.
bool pick_description(std::string& text)
{
    const EventDescription chosen = find_opis(text);
    if (blank(chosen.code))
        return false;
    text = fit(chosen.text, text.size());
    return true;
}

void pick_contractor(LedgerLookup& values, int pressed)
{
    using namespace contractor_kind;
    const std::string_view kind = pressed == key::f2 ? regular : pressed == key::f3 ? one_off : all;
    // The NIP depends on the year of the working day, not on the month of the item. Before 2026
    // m_nip keeps the value it had.
    if (f_kontrah(values.m_skrot, values.m_kontrahent, {.kind = kind, .always_list = true}) && working_day().year() >= 2026)
        values.m_nip = kontrahe.nip();
}

Text settlement_kind(std::string_view code)
{
    using namespace settlement_meaning;
    if (blank(code) || code == none)
        return {};
    return code == regular ? "zwykl`y"_t : code == correction ? "korekta"_t : code == payment ? "zapl`ata"_t : "przedpl`ata"_t;
}

// The symbol must stay the first cell, behind a single space, since m_dokument cuts it out of the
// chosen line at position 1. The fixed widths keep the columns of the menu aligned.
std::string line_of(const table::Dokument& type)
{
    const Text direction = type.oper_kier() == "i" ? "brak"_t : type.oper_kier() == "s" ? "sprzedax`"_t : "zakup"_t;
    const Lines cells{type.dokument(), fit(display(type.nazwa_dok()), type.nazwa_dok().size()),
                      fit(settlement_kind(type.rozrach()), 10), fit(direction, 8),
                      fit(type.dewizy() == "1" ? "Dewizowy" : "", 8)};
    return ' ' + join(cells, " \xB3 ") + ' ';
}

}

bool m_opis(std::string& text)
{
    table::Opis description;
    // With opzgrocz the year is part of the key, so a text known just in another year isn't found
    // and the list opens.
    if (!(opzgrocz(description) ? description.by_year_and_text.seek(zgqendata(description), text)
                                : description.by_text.seek(text)))
        return pick_description(text);
    text = fit(display(description.opis_zdarz()), text.size());
    return true;
}

bool m_dokument(std::string& symbol, bool zap_do_ksiegi, bool czy_valid)
{
    table::Dokument type;
    // Reads whichever record `type` stands on, so the same test serves the typed symbol and the
    // filter of the list.
    const auto fits = [&] { return type.vivuvu() == "1" && (zap_do_ksiegi || type.oper_kier() == "z"); };
    if (czy_valid && !blank(symbol) && find_document_type(type, p_przds(), p_zkld(), symbol) && fits())
        return true;
    Menu list;
    list.title = "Wybierz symbol dok.";
    for (Range types = type.by_symbol.range(p_przds, p_zkld).where(fits); types.next();) {
        list.lines.push_back(line_of(type));
        if (same(type.dokument(), symbol))
            list.preselected = static_cast<int>(list.lines.size());
    }
    if (list.lines.empty())
        return refuse({"Brak dokumento`w maja`cych znaczenie w KSIE`DZE."_t, "Utwo`rz odpowiedni dokument w \"ZUDIVEVU\""_t,
                       "w opcji \"Zbiory/Dokumenty\" !"});
    // Menu positions count from 1 and 0 means no choice, hence the `chosen - 1` below;
    // `preselected` follows the same count.
    const auto chosen = static_cast<std::size_t>(list.run());
    if (chosen != 0)
        symbol = part(list.lines[chosen - 1], 1, type.dokument().size());
    return chosen != 0;
}

void f_tools(const Form& form, LedgerLookup& values, std::string_view baza, int pressed)
{
    // The current field is recognised by the address of its string, so `values` must be the very
    // object to which the form's fields are bound. In other fields the key does nothing.
    if (form.in(&values.m_opis))
        pick_description(values.m_opis);
    else if (form.in(&values.m_skrot))
        pick_contractor(values, pressed);
    else if (form.in(&values.m_dokument))
        m_dokument(values.m_dokument, baza == "vivuvu", false);
}

}
