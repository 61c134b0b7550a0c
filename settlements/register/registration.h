// How documents get into the settlement register, which holds every receivable and payable of every contractor.
#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"
#include "tables/rozrach.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace dorva {

// A document to be registered. Texts need not be filled to their widths.
struct SettlementEntry {
    std::string oper_kier;           // side::receivable or side::payable; empty: the side of the document type
    std::string dokument, nr_dowodu; // symbol and number
    std::string kontrahent;          // internal number
    std::string waluta = "PLN";
    Money wartosc;    // value; in PLN when the currency is foreign and wartosc_n is 0: it is converted then
    Money wartosc_n;  // value in the foreign currency
    Money kw_podatku; // VAT amount
    Date data_dok, data_plat, data_wpl;
    std::optional<Date> data_sp; // of the sale or purchase; none: a registered one stays
    std::string forma_plat, uwagi;
    std::string dokument_r, nr_dow_r; // for a correction: the corrected document
    std::string zaklad;               // establishment; empty: the current one
    std::string vat_odn;              // reference of the VAT document behind it
    // The entry that the user has edited. It is updated; if the document has another name now, it is removed, and its payments,
    // corrections and interest follow the document, but not to another contractor or currency.
    RecordNumber replaced = 0;
    // The user says how to update another entry of the same name. False, for what programs send: the values are merged, but
    // a correction is registered anew; a value that cancels an entry removes it, whatever its year.
    bool ask = true;
    bool quiet = false;            // only updates what is registered, without messages
    bool offer_prepayments = true; // what the question about prepayments proposes
    // Asked about the edited entry behind its lock. False: another station has changed it, so nothing is saved.
    std::function<bool(const table::Rozrach& edited)> is_as_seen{};
};

// Registers, merges, replaces or corrects a document; the cursor `rozrach` then stands on it. All questions come first,
// then one change: false means that nothing was written, and the cursor has not moved. The contractor's prepayments are
// offered when the document is registered. Not for use inside a change.
bool zapis_rozr(const SettlementEntry& entry);
bool zapis_rozr(const std::vector<SettlementEntry>& entries); // all or none; the cursor stands on the first

// What a save has changed.
struct Registered {
    // As they are now; one that a merged amount has cancelled has no record and the value 0. None: nothing was saved.
    std::vector<table::Rozrach> documents{};
    std::vector<table::Rozrach> former{}; // as they were: the edited entry, and others that were replaced or added to
    Money value{};                        // of what was saved, in its currency
};
Registered register_documents(const std::vector<SettlementEntry>& entries); // as zapis_rozr, and tells how it ended

// For a document that the open change has appended: a link number that no document and no payment of its establishment has.
std::string free_link_number(const table::Rozrach& document);

}
