// A receipt or payout goes on to full accounting and to the settlements.
#pragma once

#include "accounting/posting/quantities.h"
#include "platform/table/transaction.h"
#include "tables/kasa.h"
#include "tables/kasa_obr.h"

#include <functional>

namespace dorva {

// Asks where to, sends the document under the cursor and marks it as sent. False when the user chooses no target.
bool Przeslij(const table::Kasa& kasa, table::KasaObr& document);
enum class CashDocuments { as_found, just_made };
// Gives the step that marks these documents as sent, for the change that posts them. The step refuses that change when another
// station has posted or changed one of the documents since this call. A document that the caller has just made counts as unsent:
// when another station has marked it before this call, the change is refused too.
std::function<bool(Transaction&)> marks_as_sent_to_accounting(const std::vector<RecordNumber>& documents,
                                                              CashDocuments origin = CashDocuments::as_found);
Lines what_stays_where_sent(const table::KasaObr& document); // warnings for a user who deletes or changes it

std::string payment_remark(const table::KasaObr& document); // proposed for the payments that are made of the document
SettlementAmounts amounts_to_post(std::string_view direction, Money amount, Money vat);

}
