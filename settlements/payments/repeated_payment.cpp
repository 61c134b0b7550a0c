#include "settlements/payments/repeated_payment.h"

#include "accounting/posting/posting_choice.h"
#include "cashbank/documents/sending.h"
#include "platform/console/dialog.h"
#include "settlements/payments/contractor_money.h"
#include "settlements/register/amounts.h"
#include "suite/side.h"
#include "tables/fk_nagl.h"
#include "tables/fk_poz.h"
#include "tables/kasa_obr.h"

#include <algorithm>
#include <optional>
#include <tuple>

namespace dorva {

namespace {

// Negative when it is paid out.
Money signed_amount(const Payment& payment)
{
    return payment.oper_kier == side::receivable ? SumTab(payment.zaplaty) : -SumTab(payment.zaplaty);
}

Money sum_of_day(const MoneyEntries& entries, Date day)
{
    Money sum;
    for (const MoneyEntry& each : entries)
        sum += each.day == day ? each.amount : zero_zl;
    return sum;
}

// Looks in a book for an entry that the money of a payment has made before.
class EarlierEntry {
public:
    // `waiting` finds the documents that were not sent to the settlements yet.
    EarlierEntry(const Payment& payment, Book book, Book waiting);
    std::optional<MoneyEntry> find_left_over() const;
    std::optional<MoneyEntry> find_shared() const; // with payments that are still there
    RecordNumber find_waiting() const;             // 0 when there is none

private:
    // What stays without a counterpart on some days. The payment itself is not counted, and one entry comes after all others.
    struct Rest {
        MoneyEntries entries, waiting, payments;
    };
    Rest rest_of(const SoughtMoney& days, RecordNumber last = 0) const;
    SoughtMoney of_days(Date first, Date last) const { return {payment_.kontrahent, payment_.waluta, first, last}; }
    bool belongs_to_another(const MoneyEntry& entry) const;
    bool was_given_back(const MoneyEntry& entry) const;

    const Payment& payment_;
    const Book book_, waiting_;
    const Money amount_;
};

EarlierEntry::EarlierEntry(const Payment& payment, Book book, Book waiting)
    : payment_{payment}, book_{std::move(book)}, waiting_{std::move(waiting)}, amount_{signed_amount(payment)}
{
}

EarlierEntry::Rest EarlierEntry::rest_of(const SoughtMoney& days, RecordNumber last) const
{
    Rest rest{book_(days), waiting_(days), find_payments(widened(days))};
    std::ranges::stable_partition(rest.entries, [&](const MoneyEntry& each) { return each.record != last; });
    std::erase_if(rest.payments, [&](const MoneyEntry& each) {
        return std::ranges::find(payment_.zaplaty, each.record, &Payment::Part::record) != payment_.zaplaty.end();
    });
    match(rest.entries, rest.payments);
    match(rest.waiting, rest.payments);
    return rest;
}

// The entry is another payment's when one remains for it. Either may have got another amount since; then the sums of the day tell.
bool EarlierEntry::belongs_to_another(const MoneyEntry& entry) const
{
    const Rest rest = rest_of(widened(of_days(entry.day, entry.day)), entry.record);
    const Money surplus = sum_of_day(rest.entries, entry.day) - sum_of_day(rest.payments, entry.day);
    return std::ranges::find(rest.entries, entry.record, &MoneyEntry::record) == rest.entries.end() ||
           within(entry.amount, surplus) != entry.amount;
}

bool EarlierEntry::was_given_back(const MoneyEntry& entry) const
{
    const Rest since = rest_of(of_days(entry.day, std::max(entry.day, payment_.data_zapl)));
    const auto has_refund = [&](const MoneyEntries& entries) {
        return std::ranges::find(entries, -entry.amount, &MoneyEntry::amount) != entries.end();
    };
    return has_refund(since.entries) || has_refund(since.waiting);
}

// It has the day and the amount of the payment, or one of them and the document that it pays. Marked documents have no common name.
std::optional<MoneyEntry> EarlierEntry::find_left_over() const
{
    const Date day = payment_.data_zapl;
    const auto has_day = [&](const MoneyEntry& entry) { return entry.day == day; };
    const auto has_amount = [&](const MoneyEntry& entry) { return entry.amount == amount_; };
    const auto goes_same_way = [&](const MoneyEntry& entry) { return (entry.amount > zero_zl) == (amount_ > zero_zl); };
    table::Rozrach document;
    const bool names_document = !payment_.marked && document.go(payment_.zaplaty.front().document);
    const MoneyEntries of_document =
        names_document ? book_({.kontrahent = payment_.kontrahent, .waluta = payment_.waluta, .paid = &document})
                       : MoneyEntries{};
    const auto has_document = [&](const MoneyEntry& entry) {
        return std::ranges::find(of_document, entry.record, &MoneyEntry::record) != of_document.end();
    };

    MoneyEntries found;
    std::ranges::copy_if(book_(of_days(day, day)), std::back_inserter(found), has_amount);
    std::ranges::copy_if(of_document, std::back_inserter(found),
                         [&](const MoneyEntry& entry) { return goes_same_way(entry) && (has_day(entry) || has_amount(entry)); });
    std::erase_if(found, [&](const MoneyEntry& entry) { return belongs_to_another(entry) || was_given_back(entry); });
    // Of several, one of the same amount comes first; else the largest, as it is the whole surplus of one deleted payment.
    const auto likeness = [&](const MoneyEntry& entry) {
        return std::tuple{has_amount(entry), has_document(entry), has_day(entry), abs(entry.amount), entry.record};
    };
    const auto best = std::ranges::max_element(found, {}, likeness);
    return best == found.end() ? std::nullopt : std::optional{*best};
}

std::optional<MoneyEntry> EarlierEntry::find_shared() const
{
    const Rest rest = rest_of(widened(of_days(payment_.data_zapl, payment_.data_zapl)));
    const auto found = std::ranges::find_if(rest.entries, [&](const MoneyEntry& entry) {
        const Money others = sum_of_day(rest.payments, entry.day);
        return others != zero_zl && others + amount_ == entry.amount;
    });
    return found == rest.entries.end() ? std::nullopt : std::optional{*found};
}

RecordNumber EarlierEntry::find_waiting() const
{
    const Date day = payment_.data_zapl;
    MoneyEntries own{{.record = 0, .day = day, .amount = amount_}}, waiting = rest_of(widened(of_days(day, day))).waiting;
    const auto found = match(waiting, own);
    return found.empty() ? 0 : found.front().document;
}

}

EarlierCashDocument find_left_over_cash(const Payment& payment)
{
    const auto sent = [](const SoughtMoney& sought) { return find_cash_documents(sought, was_sent_to_settlements); };
    const auto unsent = [](const SoughtMoney& sought) {
        return find_cash_documents(sought, std::not_fn(was_sent_to_settlements));
    };
    const EarlierEntry earlier{payment, sent, unsent};
    if (const auto left_over = earlier.find_left_over())
        return {left_over->record};
    if (const auto shared = earlier.find_shared())
        return {shared->record, true};
    return {earlier.find_waiting()};
}

Lines find_left_over_posting(const Payment& payment)
{
    const auto nothing = [](const SoughtMoney&) { return MoneyEntries{}; };
    const EarlierEntry earlier{payment, find_postings, nothing};
    auto found = earlier.find_left_over();
    if (!found || found->amount != signed_amount(payment))
        found = earlier.find_shared();
    table::FkNagl posted;
    return found && posted.go(found->record) ? warning_of(posted) : Lines{};
}

Lines find_left_over_difference(const table::Rozrach& document, const table::Platnosc& payment, Money difference)
{
    table::Platnosc other;
    table::FkNagl posted;
    table::FkPoz line;
    const auto is_alike = [&] { return other.data_zapl() == payment.data_zapl() && other.kwota() == payment.kwota(); };
    const auto is_difference = [&] {
        return line.kontrahent() == payment.kontrahent() && line.wart_w_dew.empty() && abs(line.kwota()) == abs(difference);
    };
    Range differences =
        posted.by_external_document.range(document.przeds, document.zaklad, document.dokument, document.nr_dowodu).where([&] {
            return posted.data_ksg() == payment.data_zapl() && posted.data_zewn() == document.data_dok() &&
                   line.by_reference.range(posted.przeds, posted.zaklad, posted.odnosnik).where(is_difference).first();
        });
    const bool is_posted = differences.count() >= payments_of(document, other).where(is_alike).count();
    return is_posted && differences.last() ? warning_of(posted) : Lines{};
}

bool goes_to_accounting_once(const std::string& question, const Lines& warning)
{
    return warning.empty() ? goes_to_accounting(question) : may_go_to_accounting() && confirm(false, question, warning);
}

}
