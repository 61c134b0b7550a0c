#include "settlements/payments/repeated_payment.h"

#include "accounting/posting/earlier_postings.h"
#include "cashbank/documents/sending.h"
#include "cashbank/registers/balances.h"
#include "cashbank/registers/registers.h"
#include "documents/types.h"
#include "platform/text/number.h"
#include "settlements/payments/contractor_money.h"
#include "settlements/register/amounts.h"
#include "suite/side.h"
#include "tables/fk_nagl.h"
#include "tables/kasa.h"
#include "tables/platnosc.h"
#include "tables/rozrach.h"

#include <algorithm>
#include <optional>
#include <tuple>

namespace dorva {

namespace {

// In days: a mistake may be found out so late. Even with the days around them, monthly payments are further apart.
constexpr int some_weeks = 22;
constexpr int almost_two_weeks = 13; // for that of the wrong contractor, as many may pay the same amount

// The money that is entered

// Negative when it is paid out.
Money signed_amount(const Payment& payment)
{
    return payment.oper_kier == side::receivable ? SumTab(payment.zaplaty) : -SumTab(payment.zaplaty);
}

// Empty when several documents are paid.
std::string name_of_paid(const Payment& payment)
{
    table::Platnosc saved;
    const bool is_single = !payment.marked && saved.go(payment.zaplaty.front().record);
    return is_single ? document_name(saved.dokument, saved.nr_dowodu) : "";
}

MoneyEntry as_entry(const Payment& payment)
{
    return {.record = 0, .day = payment.data_zapl, .amount = signed_amount(payment), .paid = name_of_paid(payment)};
}

// The book in which it may stand already: the cash desks and banks, or the journal

// Money whose cash document is still to be sent to the settlements waits for its payment.
struct Recorded {
    MoneyEntries entries, waiting;
    MoneyEntries unposted{}; // cash documents that the journal is still to get
};
using RecordedMoney = std::function<Recorded(const SoughtMoney& sought)>;

Recorded find_in_registers(const SoughtMoney& sought)
{
    return {find_cash_documents(sought, was_sent_to_settlements),
            find_cash_documents(sought, std::not_fn(was_sent_to_settlements))};
}

// The postings of some cash documents stand apart, unless those of all contractors are sought.
Recorded find_in_journal(const SoughtMoney& sought, const CashTest& stands_apart)
{
    Recorded all{find_postings(sought), {}};
    if (sought.kontrahent.empty())
        return all;
    const MoneyEntries documents = find_cash_documents(sought, stands_apart);
    MoneyEntries unmatched = documents;
    for (const SameMoney& same : match(unmatched, all.entries)) {
        all.waiting.push_back(*std::ranges::find(documents, same.document, &MoneyEntry::record));
        all.waiting.back().record = same.entry;
    }
    all.unposted = std::move(unmatched);
    return all;
}

// The posting of a payment names what was paid, or has no source when several documents were marked. That of an order without an
// invoice, or of the total of cash documents, has only the day of its source.
bool was_made_by_payment(const table::FkNagl& posted)
{
    constexpr std::string_view typed_in_journal = "f"; // the letter of its program
    return posted.typ_ksg() != typed_in_journal && (!posted.dok_zewn.empty() || posted.data_zewn.empty());
}

// 1. What remains when the contractor's other payments have been matched with their entries

struct Unmatched : Recorded {
    MoneyEntries payments; // without an entry
};

// Some weeks around the payment. When it had a wrong month, an entry with its amount names the paid document. Marked documents name
// their cash document instead.
SoughtMoney days_to_compare(const Payment& payment, const MoneyEntry& money, const RecordedMoney& recorded)
{
    table::Rozrach document;
    SoughtMoney days{payment.kontrahent, payment.waluta, money.day - some_weeks, money.day + some_weeks};
    const auto include = [&](Date day) {
        days.first = std::min(days.first, day);
        days.last = std::max(days.last, day);
    };
    if (!document.go(payment.zaplaty.front().document))
        return days;
    if (!payment.marked) {
        for (const MoneyEntry& entry : recorded({payment.kontrahent, payment.waluta, {}, {}, &document}).entries)
            if (entry.amount == money.amount)
                include(entry.day);
    } else if (!document.data_zewn.empty())
        include(document.data_zewn());
    return days;
}

Unmatched find_unmatched(const Payment& payment, const MoneyEntry& money, const RecordedMoney& recorded, const SoughtMoney& days)
{
    const SoughtMoney wanted = widened(days), all_days = widened(wanted);
    Unmatched all{recorded(all_days), find_payments(all_days)};
    std::erase_if(all.payments, [&](const MoneyEntry& each) {
        return std::ranges::find(payment.zaplaty, each.record, &Payment::Part::record) != payment.zaplaty.end();
    });
    if (payment.cash_document != 0) { // the other ones are not in `recorded`, so their payments do not count either
        MoneyEntries others = find_cash_documents(all_days, [&](const table::KasaObr& document) {
            return document.number() != payment.cash_document && was_sent_to_settlements(document);
        });
        match(others, all.payments);
    }
    // Of equal entries, the one that names the paid document comes last, to remain.
    std::ranges::stable_partition(all.entries, [&](const MoneyEntry& each) { return each.paid != money.paid; });
    match(all.entries, all.payments);
    match(all.waiting, all.payments);
    // The payments of those at the ends may be still further away.
    std::erase_if(all.entries, [&](const MoneyEntry& each) { return each.day < wanted.first || each.day > wanted.last; });
    return all;
}

// 2. The likeliest of these entries

// What the other payments leave of an entry that they may share. One that names the invoice is shared only by payments of that
// invoice.
Money left_of(const MoneyEntry& entry, const MoneyEntry& money, const Unmatched& all)
{
    const bool is_of_invoice =
        entry.paid == money.paid && !money.paid.empty() && !settlement_type::prepayment.has(fit(money.paid, 3));
    const auto counts = [&](const MoneyEntry& each) {
        return each.day == entry.day && (!is_of_invoice || each.paid == entry.paid);
    };
    Money left;
    for (const MoneyEntry& each : all.entries)
        left += counts(each) ? each.amount : zero_zl;
    for (const MoneyEntry& each : all.payments)
        left -= counts(each) ? each.amount : zero_zl;
    return within(left, entry.amount);
}

// When a prepayment was used in part, its rest may have been paid back.
bool was_given_back(Money left, Date day, const Unmatched& all)
{
    const auto is_refund = [&](const MoneyEntry& each) { return each.amount == -left && each.day >= day; };
    return std::ranges::any_of(all.entries, is_refund) || std::ranges::any_of(all.waiting, is_refund) ||
           std::ranges::any_of(all.unposted, is_refund);
}

// Money that names no document may never have been in the settlements. But most cash documents name none, so the posting of one that
// is typed again may not either.
bool may_be_typed_again(const Payment& payment, const MoneyEntry& entry)
{
    table::FkNagl posted;
    return !entry.paid.empty() || (payment.cash_document != 0 && posted.go(entry.record) && was_made_by_payment(posted));
}

// The entry has the day of the money, or was made some days earlier or later and has the same amount or document: a correction may
// get the date on which it is made. With the same amount it may also be weeks away. But the document, or so many days, tell
// something only when no other payment of that amount or document lacks its entry.
EarlierEntry find_likeliest(const Payment& payment, const MoneyEntry& money, const Unmatched& all)
{
    const bool is_only_one = std::ranges::none_of(
        all.payments, [&](const MoneyEntry& each) { return each.amount == money.amount || each.paid == money.paid; });
    MoneyEntries likeliest_first = all.entries;
    std::ranges::sort(likeliest_first, std::greater{}, [&](const MoneyEntry& entry) {
        return std::tuple{entry.amount == money.amount, entry.paid == money.paid, entry.day == money.day, abs(entry.amount),
                          entry.record};
    });
    for (const MoneyEntry& entry : likeliest_first) {
        const Money left = left_of(entry, money, all);
        if (left == zero_zl || (left > zero_zl) != (money.amount > zero_zl) || was_given_back(left, entry.day, all))
            continue;
        const bool is_near = std::abs(entry.day - money.day) <= days_between_books;
        const bool has_amount = left == money.amount, has_document = !entry.paid.empty() && entry.paid == money.paid;
        const bool may_be_far = payment.marked || may_be_typed_again(payment, entry); // marked documents are known by their sum
        if (entry.day == money.day || (is_near && has_amount) ||
            (is_only_one && ((is_near && has_document) || (has_amount && may_be_far)))) {
            const bool is_shared = left != entry.amount;
            return {.record = entry.record, .is_shared = is_shared, .stays = is_shared};
        }
    }
    return {};
}

// The first of the entries that make up the money, mostly a single one. 0 when there are none.
RecordNumber find_sum(const MoneyEntry& money, MoneyEntries entries)
{
    MoneyEntries own{money};
    const auto found = match(own, entries);
    return found.empty() ? 0 : found.front().entry;
}

EarlierEntry find_own(const Payment& payment, const RecordedMoney& recorded)
{
    const MoneyEntry money = as_entry(payment);
    const Unmatched all = find_unmatched(payment, money, recorded, days_to_compare(payment, money, recorded));

    // Several payments may be entered again as one.
    const bool is_whole = std::ranges::find(all.entries, money.amount, &MoneyEntry::amount) != all.entries.end();
    if (const RecordNumber part = is_whole ? 0 : find_sum(money, all.entries))
        return {.record = part, .is_part = true, .stays = true};
    if (const EarlierEntry likeliest = find_likeliest(payment, money, all); likeliest.record != 0)
        return likeliest;
    return {.record = find_sum(money, all.waiting), .stays = true}; // its cash document would make the payment once more
}

// 3. The payment may have been typed for another contractor. Then its amount has to agree.

EarlierEntry find_of_others(const Payment& payment, const RecordedMoney& recorded)
{
    const Date day = payment.data_zapl;
    MoneyEntry money = as_entry(payment);
    money.paid.clear(); // the paid documents are not theirs
    const MoneyEntries of_all = recorded({{}, payment.waluta, day - almost_two_weeks, day}).entries;
    for (const MoneyEntry& entry : of_all) {
        if (entry.amount != money.amount || entry.kontrahent == payment.kontrahent || !may_be_typed_again(payment, entry))
            continue;
        // Mostly they have paid the same. That is soon seen.
        const auto is_equal = [&](const MoneyEntry& other) {
            return other.kontrahent == entry.kontrahent && other.day == entry.day && other.amount == entry.amount;
        };
        const MoneyEntries paid = find_payments({entry.kontrahent, payment.waluta, entry.day, entry.day});
        if (std::ranges::count_if(paid, is_equal) >= std::ranges::count_if(of_all, is_equal))
            continue;
        const SoughtMoney days{entry.kontrahent, payment.waluta, day - almost_two_weeks, day};
        const EarlierEntry left_over = find_likeliest(payment, money, find_unmatched(payment, money, recorded, days));
        if (left_over.record == entry.record && !left_over.stays)
            return left_over;
    }
    return {};
}

EarlierEntry find_left_over(const Payment& payment, const RecordedMoney& recorded)
{
    const EarlierEntry own = find_own(payment, recorded);
    return own.record != 0 ? own : find_of_others(payment, recorded);
}

// What becomes of a posting

// It was not made by a payment, but may have the same money. When it is larger, it may cover several payments, unless it has another
// source.
bool has_money_of(const Payment& payment, const table::FkNagl& posted)
{
    const Money paid = abs(signed_amount(payment)), whole = EarlierPosting{posted}.amount;
    const std::string source = document_name(posted.dok_zewn, posted.nr_zewn);
    const bool may_cover_it = posted.data_zewn.empty() || (!source.empty() && source == name_of_paid(payment));
    return paid == whole || (paid < whole && may_cover_it);
}

PostedAlready find_posting(const Payment& payment, const RecordedMoney& recorded)
{
    table::FkNagl posted;
    const EarlierEntry left_over = find_left_over(payment, recorded);
    if (!posted.go(left_over.record))
        return {};
    if (!left_over.stays && was_made_by_payment(posted))
        return {{}, as_posted(EarlierPosting{posted})};
    return left_over.stays || has_money_of(payment, posted) ? PostedAlready{warning_of(posted)} : PostedAlready{};
}

// The posting that has the day, contractor, amount and paid document of a cash document.
std::optional<PostedDocument> find_posting_of(const table::KasaObr& document, const std::string& waluta)
{
    table::FkNagl posted;
    const Date day = document.data_ksg();
    for (const MoneyEntry& entry : find_postings({document.kontrahent(), waluta, day, day}))
        if (abs(entry.amount) == document.kwota() && entry.paid == document_name(document.dok_zewn, document.nr_zewn) &&
            posted.go(entry.record))
            return as_posted(EarlierPosting{posted});
    return {};
}

}

EarlierEntry find_left_over_cash(const Payment& payment)
{
    table::Kasa kasa;
    table::KasaObr document;
    EarlierEntry left_over = find_left_over(payment, find_in_registers);
    if (document.go(left_over.record) && kasa.by_number.seek(document.przeds, document.zaklad, document.typ, document.numer_ks))
        left_over.stays |= kasa.typwycbank() != 0; // a bank's statement has brought it
    return left_over;
}

PostedAlready find_left_over_posting(const Payment& payment)
{
    const PostedAlready posting = find_posting(
        payment, [](const SoughtMoney& sought) { return find_in_journal(sought, std::not_fn(was_sent_to_settlements)); });
    const EarlierEntry cash = find_left_over_cash(payment);
    table::KasaObr document;
    if (!document.go(cash.record) || !was_sent_to_accounting(document))
        return posting;
    // What was posted of a cash document stays or goes with it. The common posting of several payments names none of them, and the
    // total of a collective one nobody.
    if (!cash.stays)
        if (const auto own = posting.replaced ? posting.replaced : find_posting_of(document, payment.waluta))
            return {{}, own};
    return {{"W FK jest jux` zapis dokumentu "_t + document.dokument() + " " + shortened(trim(document.nr_dowodu()), 20) +
                 " z dnia " + document.data_ksg().text(),
             "na kwote` "_t + amount_text(document.kwota()) + ". Przesl`anie doda drugi zapis !"_t}};
}

PostedAlready find_left_over_posting(const table::Kasa& kasa, const table::KasaObr& document)
{
    Payment payment{.oper_kier = direction_of(kasa, document.dokument()),
                    .kontrahent = document.kontrahent(),
                    .data_zapl = document.data_ksg(),
                    .waluta = kasa.waluta(),
                    .zaplaty = {{.kwota = document.kwota()}},
                    .cash_document = document.number()};
    if (table::Rozrach named; named.by_number.seek(document.przeds, document.zaklad, payment.oper_kier, document.dok_zewn,
                                                   document.nr_zewn, document.kontrahent))
        payment.zaplaty.front().document = named.number();
    const MoneyEntries paid = find_payments({payment.kontrahent, payment.waluta, payment.data_zapl, payment.data_zapl});
    if (const auto own = std::ranges::find(paid, signed_amount(payment), &MoneyEntry::amount);
        own != paid.end() && was_sent_to_settlements(document))
        payment.zaplaty.front().record = own->record;
    return find_posting(payment, [own = document.number()](const SoughtMoney& sought) {
        return Recorded{find_in_journal(sought, [=](const table::KasaObr& other) { return other.number() != own; }).entries, {}};
    });
}

}
