// The rule of every register:
//
//     stan     = otwarcie  + kwota of its receipts     - kwota of its payouts
//     vat_stan = vat_otwar + kwota_vat of its receipts - kwota_vat of its payouts
//
// Only a split payment has a VAT part, and a number is used once in a register, year and type. Whatever adds, changes or
// removes a document goes through Obr_zamien, which keeps all that. Only a balance typed by the operator breaks the rule.
#pragma once

#include "platform/table/transaction.h"
#include "platform/text/text.h"
#include "tables/kasa.h"
#include "tables/kasa_obr.h"

namespace dorva {

struct DocumentChange {
    enum Kind { add, change, remove } kind;
    // Sets the fields. A new document has its register, its operator and "N" in every status already.
    std::function<void(table::KasaObr& document)> write{};
    Date day = Date::today(); // the register keeps it as the date of its last change
    std::string currency{};   // of the register, as the user was shown it; empty: that which the cursor shows
};

// Adds a document and puts the cursor on it, or changes or removes the one under the cursor. Moves both balances, and raises
// the last number of the type. One change may hold any number of these. False: a lock is refused or the number is used, and
// the change must not go on.
[[nodiscard]] bool Obr_zamien(Transaction& change, table::Kasa& kasa, table::KasaObr& document, const DocumentChange& what);

// The same in a change of its own, after Spr_kasa and K_spr_stan. `also` writes what else belongs to that change. It is
// refused, with a message, when another station has deleted the register, the document, its type or its contractor, or has
// given the register another currency.
bool save_cash_document(table::Kasa& kasa, table::KasaObr& document, const DocumentChange& what,
                        const std::function<bool(Transaction& change)>& also = {});
bool Dok_Usun(table::Kasa& kasa, table::KasaObr& document); // removes it in a change of its own, without a question

std::string direction_of(const table::Kasa& kasa, std::string_view symbol); // blank when there is no such type

// Is the number free in the register and in the year of `day`? False after a message.
bool Spr_kasa(const table::Kasa& kasa, std::string_view symbol, std::string_view number, Date day);
// The same without a window, for use inside a change: gives the message, or nothing when the number is free.
Lines used_number(const table::Kasa& kasa, std::string_view symbol, std::string_view number, Date day);
// May a document grow by this amount? Asks when it is a payout that leaves less than the register's lowest balance.
bool K_spr_stan(const table::Kasa& kasa, std::string_view symbol, Money increase);
void Stan_kasy(const table::Kasa& kasa); // shows the balance

// Codes of the operations log.
namespace cash_log {
inline constexpr int done = 7500, typed_balance = 7501, corrected_balance = 7502, opening_balance = 7503, statement_kind = 7505,
                     vat_opening_balance = 7506;
}
void log_cash_operation(bool succeeded = true);
void log_balance(int code, Money before, Money after);

}
