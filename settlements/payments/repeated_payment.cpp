#include "settlements/payments/repeated_payment.h"

#include "accounting/posting/posting_choice.h"
#include "cashbank/documents/sending.h"
#include "platform/console/dialog.h"
#include "settlements/payments/contractor_money.h"
#include "settlements/register/amounts.h"
#include "suite/period.h"
#include "suite/side.h"
#include "tables/fk_nagl.h"
#include "tables/fk_poz.h"
#include "tables/kasa_obr.h"

#include <algorithm>
#include <map>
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

bool is_among(const MoneyEntries& entries, const MoneyEntry& entry)
{
    return std::ranges::find(entries, entry.record, &MoneyEntry::record) != entries.end();
}

struct LeftOver {
    RecordNumber record;
    Money amount;   // what other payments leave of the entry
    bool is_shared; // they leave only a part
};

// Looks in a book for an entry that the money of a payment has made before.
class EarlierEntry {
public:
    // `waiting` finds the documents that were not sent to the settlements yet.
    EarlierEntry(const Payment& payment, Book book, Book waiting);
    std::optional<LeftOver> find_left_over() const;
    RecordNumber find_waiting() const; // 0 when there is none

private:
    // The money of some days, without that of the payment itself.
    struct Books {
        MoneyEntries entries, waiting, payments;
    };
    Books read(const SoughtMoney& days) const;
    static Books unmatched(Books books);
    SoughtMoney of_days(Date first, Date last) const { return {payment_.kontrahent, payment_.waluta, first, last}; }
    Money left_of(const MoneyEntry& entry) const;
    bool was_given_back(const MoneyEntry& entry) const;

    const Payment& payment_;
    const Book book_, waiting_;
    const Money amount_;
};

EarlierEntry::EarlierEntry(const Payment& payment, Book book, Book waiting)
    : payment_{payment}, book_{std::move(book)}, waiting_{std::move(waiting)}, amount_{signed_amount(payment)}
{
}

EarlierEntry::Books EarlierEntry::read(const SoughtMoney& days) const
{
    Books books{book_(days), waiting_(days), find_payments(widened(days))};
    std::erase_if(books.payments, [&](const MoneyEntry& each) {
        return std::ranges::find(payment_.zaplaty, each.record, &Payment::Part::record) != payment_.zaplaty.end();
    });
    return books;
}

EarlierEntry::Books EarlierEntry::unmatched(Books books)
{
    match(books.entries, books.payments);
    match(books.waiting, books.payments);
    return books;
}

// Other payments take the entry only when no other one remains for them. Either may have got another amount since, or several
// payments may share the entry; then the sums of the day tell.
Money EarlierEntry::left_of(const MoneyEntry& entry) const
{
    Books books = read(widened(of_days(entry.day, entry.day)));
    std::ranges::stable_partition(books.entries, [&](const MoneyEntry& each) { return each.record != entry.record; });
    books = unmatched(std::move(books));
    const Money surplus = sum_of_day(books.entries, entry.day) - sum_of_day(books.payments, entry.day);
    return is_among(books.entries, entry) ? within(surplus, entry.amount) : zero_zl;
}

bool EarlierEntry::was_given_back(const MoneyEntry& entry) const
{
    const Books since = unmatched(read(of_days(entry.day, std::max({entry.day, payment_.data_zapl, working_day()}))));
    const auto has_refund = [&](const MoneyEntries& entries) {
        return std::ranges::find(entries, -entry.amount, &MoneyEntry::amount) != entries.end();
    };
    return has_refund(since.entries) || has_refund(since.waiting);
}

// The entry has the amount of the payment and is at most some days off, as the correction of a payment may get the date on which it
// is made. Or it is for the same document, and has the day or the amount.
std::optional<LeftOver> EarlierEntry::find_left_over() const
{
    const Date day = payment_.data_zapl;
    table::Rozrach document;
    const bool names_document = !payment_.marked && document.go(payment_.zaplaty.front().document);
    const MoneyEntries of_document =
        names_document ? book_({.kontrahent = payment_.kontrahent, .waluta = payment_.waluta, .paid = &document})
                       : MoneyEntries{};

    // Nearly all entries have their payment. Of equal ones, any may be the one that has none.
    const Books near = read(widened(of_days(day, day)));
    const MoneyEntries without_payment = unmatched(near).entries;
    MoneyEntries entries;
    std::ranges::copy_if(near.entries, std::back_inserter(entries), [&](const MoneyEntry& entry) {
        return std::ranges::find(without_payment, entry.amount, &MoneyEntry::amount) != without_payment.end();
    });
    std::ranges::copy_if(of_document, std::back_inserter(entries),
                         [&](const MoneyEntry& entry) { return entry.amount == amount_ && !is_among(near.entries, entry); });

    // The largest amount of a day is the whole surplus of one deleted payment.
    const auto likeness = [&](const MoneyEntry& entry) {
        return std::tuple{entry.amount == amount_, is_among(of_document, entry), entry.day == day, abs(entry.amount),
                          entry.record};
    };
    std::ranges::sort(entries, std::greater{}, likeness);
    for (const MoneyEntry& entry : entries) {
        const Money left = left_of(entry);
        const bool is_shared = left != entry.amount; // then it names at most one of the paid documents
        const bool has_document = is_among(of_document, entry) || is_shared || (!names_document && entry.paid.empty());
        if ((left == amount_ || (has_document && entry.day == day)) && left != zero_zl &&
            (left > zero_zl) == (amount_ > zero_zl) && !was_given_back(entry))
            return LeftOver{entry.record, left, is_shared};
    }
    return {};
}

RecordNumber EarlierEntry::find_waiting() const
{
    const Date day = payment_.data_zapl;
    MoneyEntries own{{.record = 0, .day = day, .amount = amount_}}, waiting = unmatched(read(widened(of_days(day, day)))).waiting;
    const auto found = match(waiting, own);
    return found.empty() ? 0 : found.front().document;
}

// The deleted payment may have been another contractor's by mistake. Then its day and amount have to agree.
std::optional<LeftOver> find_left_over_of_others(const Payment& payment, const Book& sent, const Book& waiting)
{
    const Date day = payment.data_zapl;
    table::KasaObr document;
    for (const MoneyEntry& entry : sent({.kontrahent = {}, .waluta = payment.waluta, .first = day, .last = day})) {
        if (entry.amount != signed_amount(payment) || !document.go(entry.record) || document.kontrahent() == payment.kontrahent)
            continue;
        Payment theirs = payment;
        theirs.kontrahent = document.kontrahent();
        theirs.marked = true; // the paid documents are not theirs
        const auto left_over = EarlierEntry{theirs, sent, waiting}.find_left_over();
        if (left_over && left_over->record == entry.record && !left_over->is_shared)
            return left_over;
    }
    return {};
}

}

EarlierCashDocument find_left_over_cash(const Payment& payment)
{
    const auto sent = [](const SoughtMoney& sought) { return find_cash_documents(sought, was_sent_to_settlements); };
    const auto unsent = [](const SoughtMoney& sought) {
        return find_cash_documents(sought, std::not_fn(was_sent_to_settlements));
    };
    const EarlierEntry earlier{payment, sent, unsent};
    if (const auto own = earlier.find_left_over())
        return {own->record, own->is_shared};
    if (const RecordNumber own = earlier.find_waiting())
        return {own};
    const auto of_others = find_left_over_of_others(payment, sent, unsent);
    return {of_others ? of_others->record : 0};
}

Lines find_left_over_posting(const Payment& payment)
{
    const auto nothing = [](const SoughtMoney&) { return MoneyEntries{}; };
    const auto left_over = EarlierEntry{payment, find_postings, nothing}.find_left_over();
    table::FkNagl posted;
    return left_over && posted.go(left_over->record) ? warning_of(posted, left_over->amount == signed_amount(payment)) : Lines{};
}

// Each payment makes one difference at most, on its own day.
Lines find_left_over_difference(const table::Rozrach& document, const table::Platnosc& payment, Money difference)
{
    table::Platnosc other;
    std::map<Date, int> payments;
    for (Range others = payments_of(document, other).where([&] { return other.number() != payment.number(); }); others.next();)
        ++payments[other.data_zapl()];

    table::FkNagl posted;
    table::FkPoz line;
    const auto is_difference = [&] { return line.kontrahent() == payment.kontrahent() && line.wart_w_dew.empty(); };
    Range others =
        posted.by_external_document.range(document.przeds, document.zaklad, document.dokument, document.nr_dowodu).where([&] {
            return posted.data_zewn() == document.data_dok() && trim(posted.nr_dowodu()) != trim(posted.nr_zewn());
        });
    while (others.next())
        if (line.by_reference.range(posted.przeds, posted.zaklad, posted.odnosnik).where(is_difference).first() &&
            --payments[posted.data_ksg()] < 0)
            return warning_of(posted, line.kwota() == abs(difference));
    return {};
}

bool goes_to_accounting_once(const std::string& question, const Lines& warning)
{
    return warning.empty() ? goes_to_accounting(question) : may_go_to_accounting() && confirm(false, question, warning);
}

}
