// The settlement register: every receivable and payable of every contractor, and how documents get into it and out.
#pragma once

#include "platform/text/date.h"
#include "platform/text/money.h"
#include "tables/rozrach.h"

#include <string>
#include <string_view>
#include <vector>

namespace dorva {

// A document to be registered. Texts need not be filled to their widths.
struct SettlementEntry {
    std::string oper_kier;           // "s" receivable, "z" payable; empty: the side of the document type
    std::string dokument, nr_dowodu; // symbol and number
    std::string kontrahent;          // internal number
    std::string waluta = "PLN";
    Money wartosc;    // value; in PLN when the currency is foreign and wartosc_n is 0: it is converted then
    Money wartosc_n;  // value in the foreign currency
    Money kw_podatku; // VAT amount
    Date data_dok, data_plat, data_wpl, data_sp;
    std::string forma_plat, uwagi;
    std::string dokument_r, nr_dow_r; // for a correction: the corrected document
    std::string zaklad;               // establishment; empty: the current one
    std::string vat_odn;              // reference of the VAT document behind it
    RecordNumber replaced = 0;        // the entry that the user has edited, if he did: it is the one to be updated, or, when the
                                      // document has another name now, removed with its payments in the same change
    bool ask = true;                  // how to update an entry that exists; false: merge
    bool quiet = false;               // only updates what is registered, without messages
    bool offer_prepayments = true;    // what the question about prepayments proposes
};

// Registers, merges, replaces or corrects a document; the cursor `rozrach` then stands on it. All questions come first,
// then one change: false means that nothing was written, and the cursor has not moved. The contractor's prepayments are
// offered when the document is registered. Not for use inside a change.
bool zapis_rozr(const SettlementEntry& entry);
bool zapis_rozr(const std::vector<SettlementEntry>& entries); // all or none; the cursor stands on the first

// Deletes the document under the cursor `rozrach` with its payments, or an offset with its parts. One change; whoever calls
// has asked. Not for use inside a change.
bool kasuj_rekord();

bool czy_kompensata(const table::Rozrach& document); // an offset document
bool holds_offset(const table::Rozrach& document);   // settled in part by an offset

void obl_do_zapl(); // works out anew what is still to pay of the document under the cursor `rozrach`

// The register on the screen. No arguments: both sides, all contractors. With a day: what is overdue on it, for demands.
void rozr_ind(std::string_view side = {}, std::string_view contractor = {}, Date overdue_on = {});

}
