/*
 * Finds out whether the money of a cash document or a transfer order already stands in another
 * book, the settlements or the journal. The searches share `compare`, which sets cash documents
 * against the entries of a book, contractor by contractor, and keeps both the pairs and the
 * entries left over. Its callers choose the book and the test that tells which documents were sent
 * there, then turn a found entry into a warning. For the journal, what a deleted document has left
 * is looked for as well.
 */
#include "settlements/payments/sent_money.h"

#include "cashbank/documents/sending.h"
#include "cashbank/registers/registers.h"
#include "cashbank/transfers/transfer.h"
#include "contractors/contractors.h"
#include "settlements/payments/contractor_money.h"
#include "settlements/payments/prepayments.h"
#include "settlements/payments/repeated_payment.h"
#include "tables/fk_nagl.h"

#include <algorithm>
#include <iterator>
#include <map>
#include <set>

namespace dorva {

namespace {

using ByContractor = std::map<std::string, MoneyEntries>;

ByContractor by_contractor(const MoneyEntries& all)
{
    ByContractor result;
    for (const MoneyEntry& each : all)
        result[each.kontrahent].push_back(each);
    return result;
}

struct Compared {
    std::vector<SameMoney> found; // documents that were not sent, and entries with their money
    MoneyEntries left;            // entries without a document
};

// `ordered` is further money, without a cash document.
Compared compare(const SoughtMoney& days, const Book& book, const CashTest& was_sent, const MoneyEntries& ordered = {})
{
    // Widened twice, because an entry near the ends may belong to a sent document still further
    // away. If that one were not loaded, its entry would look free.
    const SoughtMoney near = widened(days), all = widened(near);
    MoneyEntries waiting = find_cash_documents(near, std::not_fn(was_sent));
    std::ranges::copy(ordered, std::back_inserter(waiting));
    ByContractor sent = by_contractor(find_cash_documents(all, was_sent)), unsent = by_contractor(waiting);
    Compared result;
    // A contractor without entries in the book is passed over, as nothing of his can be paired.
    for (auto& [kontrahent, entries] : by_contractor(book(all))) {
        // Sent documents take their entries first, and `match` removes what it pairs. With one
        // entry of 100 and two documents of 100 on that day, one sent and one not, the unsent one
        // finds nothing.
        match(sent[kontrahent], entries);
        std::ranges::copy(match(unsent[kontrahent], entries), std::back_inserter(result.found));
        std::ranges::copy(entries, std::back_inserter(result.left));
    }
    return result;
}

// 0 when there is none.
RecordNumber entry_of(RecordNumber document, const Compared& compared)
{
    const auto own = std::ranges::find(compared.found, document, &SameMoney::document);
    return own == compared.found.end() ? 0 : own->entry;
}

RecordNumber find_entry(const table::Kasa& kasa, const table::KasaObr& document, const Book& book, const CashTest& was_sent)
{
    // One day is enough, since `compare` widens it.
    const Date day = document.data_ksg();
    return is_contractor(document.kontrahent())
               ? entry_of(document.number(), compare({document.kontrahent(), kasa.waluta(), day, day}, book, was_sent))
               : 0;
}

Lines warning_of_posting(RecordNumber entry)
{
    table::FkNagl posted;
    return posted.go(entry) ? warning_of(posted) : Lines{};
}

}

Lines find_paid_already(const table::Kasa& kasa, const table::KasaObr& document)
{
    table::Platnosc payment;
    if (!payment.go(find_entry(kasa, document, find_payments, was_sent_to_settlements)))
        return {};
    return {"W rozrachunkach jest jux` zapl`ata "_t + payment.dokument() + " " + shortened(trim(payment.nr_dowodu()), 20) +
                " z dnia " + day_of_money(payment).text(),
            "na te` sama` kwote`. Przesl`anie doda druga` zapl`ate` !"_t};
}

PostedAlready find_posted_already(const table::Kasa& kasa, const table::KasaObr& document)
{
    if (!is_contractor(document.kontrahent()))
        return {};
    const PostedAlready left_over = find_left_over_posting(kasa, document);
    // A posting to be replaced comes first, but only one of the same contractor. Otherwise a
    // posting with the same money gives the warning, and what was left over counts only when there
    // is none.
    if (left_over.replaced && left_over.replaced->kontrahent == document.kontrahent())
        return left_over;
    const Lines same_money = warning_of_posting(find_entry(kasa, document, find_postings, was_sent_to_accounting));
    return same_money.empty() ? left_over : PostedAlready{same_money};
}

Lines find_posted_already(const Transfer& order, RecordNumber document)
{
    MoneyEntries ordered;
    // An order without a cash document takes part itself, as record 0, so that `entry_of` finds it
    // under that number. It is negative because the money goes out.
    if (document == 0)
        ordered.push_back({.record = 0, .day = order.data, .amount = -order.kwota, .kontrahent = order.kontrahent});
    const SoughtMoney of_day{order.kontrahent, order.waluta, order.data, order.data};
    return is_contractor(order.kontrahent)
               ? warning_of_posting(entry_of(document, compare(of_day, find_postings, was_sent_to_accounting, ordered)))
               : Lines{};
}

std::set<RecordNumber> find_posted_among(const std::vector<RecordNumber>& documents, const table::Kasa& kasa)
{
    std::set<RecordNumber> posted;
    if (documents.empty())
        return posted;
    table::KasaObr document;
    // The span starts inside out, with the latest first day and an empty last one, so the first
    // document found sets both. No contractor is given, so one comparison serves the whole
    // register.
    SoughtMoney days{.kontrahent = {}, .waluta = kasa.waluta(), .first = {9999, 12, 31}};
    for (const RecordNumber number : documents)
        if (document.go(number)) {
            days.first = std::min(days.first, document.data_ksg());
            days.last = std::max(days.last, document.data_ksg());
        }
    const Compared compared = compare(days, find_postings, was_sent_to_accounting);

    // The document may have been posted before it was deleted and entered again. To find that out takes long, so an entry must be
    // like it.
    const auto is_like = [&](const MoneyEntry& entry) {
        // Alike is the same contractor on the same day, whatever the amount, or the same amount a
        // few days off, whoever the contractor. `kwota` has no sign, hence `abs`.
        const int days_off = std::abs(entry.day - document.data_ksg());
        return (entry.kontrahent == document.kontrahent() && days_off == 0) ||
               (abs(entry.amount) == document.kwota() && days_off <= days_between_books);
    };
    // Reads the record on which `document` stands, so the loop below has to load it first.
    const auto is_left_over = [&] {
        return is_contractor(document.kontrahent()) && std::ranges::any_of(compared.left, is_like) &&
               find_left_over_posting(kasa, document) != PostedAlready{};
    };
    // The cheap tests come first; the long search runs only for a document that they leave
    // undecided.
    for (const RecordNumber number : documents)
        if (document.go(number) && (was_sent_to_accounting(document) || entry_of(number, compared) != 0 || is_left_over()))
            posted.insert(number);
    return posted;
}

}
