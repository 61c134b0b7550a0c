// The form of a receipt or payout.
#pragma once

#include "cashbank/registers/payment_types.h"
#include "tables/kasa.h"
#include "tables/kasa_obr.h"

namespace dorva {

// The month or the year whose documents the user works on.
struct DocumentPeriod {
    int year, month = 0; // month 0: the whole year

    std::string key() const;                                                                       // "202405" or "2024"
    std::string text() const;                                                                      // "maj 2024" or "2024"
    Date same_day(Date day) const { return day.same_day(year, month == 0 ? day.month() : month); } // empty when it has none
};

// What the list of documents tells its form.
struct DocumentEntry {
    PaymentTypes types;
    DocumentPeriod period;
    std::optional<std::string> kontrahent{}; // given: the user cannot choose another one
    RecordNumber last_added = 0;             // kept by the form: the next document may begin as this one
    std::string currency{};                  // of the register when the list was opened; no document is saved in another one
};

// Adds a document and puts the cursor on it, or changes the one under the cursor. False: nothing was saved.
bool Dane_dok(bool dodaj, table::Kasa& kasa, table::KasaObr& document, DocumentEntry& entry);

}
