// The lists behind the fields of a ledger form: description of the event, contractor, type of the document.
#pragma once

#include <string>
#include <string_view>

namespace dorva {

class Form;

struct LedgerLookup {
    std::string m_opis{};                  // the text of the description
    std::string m_skrot{}, m_kontrahent{}; // short code and number of the contractor
    std::string m_nip{};                   // the NIP of a contractor picked in 2026 or later
    std::string m_dokument{};              // symbol of the document type
};

// Checks a typed description; the list opens when the working year has none with this text. False when none is chosen.
bool m_opis(std::string& text);

// Has a type chosen that counts in the book; without `zap_do_ksiegi`, a purchase type. With `czy_valid` the list opens only when
// the symbol names no such type. False when none is chosen.
bool m_dokument(std::string& symbol, bool zap_do_ksiegi, bool czy_valid);

// Opens the list of the value that the form is editing. `pressed` is F2 for regular contractors, F3 for one-off ones, F4 for
// all. A form for the table "vivuvu" is offered every type of the book, any other only the purchase types.
void f_tools(const Form& form, LedgerLookup& values, std::string_view baza, int pressed);

}
