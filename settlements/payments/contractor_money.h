// The same money stands in up to three books: the settlements have its payment, a cash desk or bank its document, and the journal
// its posting. Nothing stored links them, so they are compared by contractor, currency, day and amount.
#pragma once

#include "platform/table/order.h"
#include "platform/text/date.h"
#include "platform/text/money.h"
#include "platform/text/text.h"

#include <functional>
#include <string>
#include <vector>

namespace dorva {

namespace table {
struct FkNagl;
struct KasaObr;
struct Rozrach;
}

// Money of a contractor that came or went on some days, or what names the document that it paid, whatever the day.
struct SoughtMoney {
    std::string kontrahent, waluta; // without a contractor, cash documents and postings are those of all
    Date first{}, last{};
    const table::Rozrach* paid = nullptr;
};

struct MoneyEntry {
    RecordNumber record; // of PLATNOSC, KASA_OBR or FK_NAGL
    Date day;
    Money amount; // in its currency; negative when it was paid out
    // document_name() of what it paid. The common posting of several payments has none, and their cash document tells it in its text.
    std::string paid{};
    std::string kontrahent{};
};
std::string document_name(const TextField& symbol, const TextField& number); // prepayments have only a symbol
using MoneyEntries = std::vector<MoneyEntry>;                                // by day and record

using Book = std::function<MoneyEntries(const SoughtMoney& sought)>;
using CashTest = std::function<bool(const table::KasaObr& document)>;
MoneyEntries find_payments(const SoughtMoney& sought); // only by days; a realised prepayment has that of its money
MoneyEntries find_postings(const SoughtMoney& sought);
MoneyEntries find_cash_documents(const SoughtMoney& sought, const CashTest& fits);

// A document, and an entry in another book that the same money seems to have made some days earlier or later.
struct SameMoney {
    RecordNumber document;
    RecordNumber entry; // the first one, when several make up the amount
};
// Takes out of both lists what matches, first what names the same paid document. Each document has an entry of its own, so equal
// instalments are not taken for one.
std::vector<SameMoney> match(MoneyEntries& documents, MoneyEntries& entries);
SoughtMoney widened(SoughtMoney sought); // by the days on which another book may have the same money

Lines warning_of(const table::FkNagl& posted); // a further posting would repeat this one

}
