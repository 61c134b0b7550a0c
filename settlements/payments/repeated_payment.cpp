#include "settlements/payments/repeated_payment.h"

#include "accounting/posting/earlier_postings.h"
#include "cashbank/documents/sending.h"
#include "cashbank/registers/balances.h"
#include "cashbank/registers/registers.h"
#include "documents/types.h"
#include "platform/text/number.h"
#include "settlements/payments/contractor_money.h"
#include "settlements/register/amounts.h"
#include "suite/parameters.h"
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

// A cash desk, a bank or the journal. Money whose cash document is still to be sent to the settlements has no payment there yet.
struct Recorded {
    MoneyEntries entries, waiting;
};
using RecordedMoney = std::function<Recorded(const SoughtMoney& sought)>;

// The money that a contractor has in only one of the books.
struct Unmatched : Recorded {
    MoneyEntries payments;
};

// Some weeks around the payment, and the days around what names its document and has its amount. Marked documents name the cash
// document instead.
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
    if (payment.marked && !document.data_zewn.empty())
        include(document.data_zewn());
    if (!payment.marked)
        for (const MoneyEntry& entry : recorded({payment.kontrahent, payment.waluta, {}, {}, &document}).entries)
            if (entry.amount == money.amount)
                include(entry.day);
    return days;
}

// Leaves out the payment itself. Of equal entries, that of its document is then the one without a payment.
Unmatched compare(const Payment& payment, const MoneyEntry& money, const RecordedMoney& recorded, const SoughtMoney& days)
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
    std::ranges::stable_partition(all.entries, [&](const MoneyEntry& each) { return each.paid != money.paid; });
    match(all.entries, all.payments);
    match(all.waiting, all.payments);
    // The payments of those at the ends may be still further away.
    std::erase_if(all.entries, [&](const MoneyEntry& each) { return each.day < wanted.first || each.day > wanted.last; });
    return all;
}

// Several payments may share the entry, and some of them may still be there. An entry that names the invoice is shared only by
// payments of that invoice.
Money left_of(const MoneyEntry& entry, const MoneyEntry& money, const Unmatched& all)
{
    const bool is_of_invoice = entry.paid == money.paid && !money.paid.empty() && !settlement_type::prepayment.has(money.paid);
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

bool was_given_back(const MoneyEntry& entry, const Unmatched& all)
{
    const auto is_refund = [&](const MoneyEntry& each) { return each.amount == -entry.amount && each.day >= entry.day; };
    return std::ranges::any_of(all.entries, is_refund) || std::ranges::any_of(all.waiting, is_refund);
}

// The posting of a payment names what was paid, or has no source when several documents were marked. That of an order without an
// invoice, or of the total of cash documents, has only the day of its source.
bool was_made_by_payment(const table::FkNagl& posted)
{
    constexpr std::string_view typed_in_journal = "f"; // the letter of its program
    return posted.typ_ksg() != typed_in_journal && (!posted.dok_zewn.empty() || posted.data_zewn.empty());
}

// Money that names no document may never have been in the settlements. But most cash documents name none, so the posting of one that
// is typed again may not either.
bool may_be_typed_again(const Payment& payment, const MoneyEntry& entry)
{
    table::FkNagl posted;
    return !entry.paid.empty() || (payment.cash_document != 0 && posted.go(entry.record) && was_made_by_payment(posted));
}

struct LeftOver {
    RecordNumber record;
    bool is_shared = false;  // other payments are in its amount, too
    bool is_part = false;    // further entries have the rest of the money
    bool is_waiting = false; // for its cash document to be sent to the settlements
    bool may_go() const { return !is_shared && !is_part && !is_waiting; }
};

// An entry without a payment is that of the money that is entered again when it has the same day, or the same amount and a day near
// to it: a correction may get the date on which it is made. It may also have the same amount and be further away, or be near and
// have paid the same document. But then it has to name a document, which money from outside the settlements does not, and no other
// payment of that amount or document may lack its entry. Marked documents are known by their sum: their posting names none.
std::optional<LeftOver> find_likeliest(const Payment& payment, const MoneyEntry& money, const Unmatched& all)
{
    const bool has_other = std::ranges::any_of(
        all.payments, [&](const MoneyEntry& each) { return each.amount == money.amount || each.paid == money.paid; });
    MoneyEntries likeliest_first = all.entries;
    std::ranges::sort(likeliest_first, std::greater{}, [&](const MoneyEntry& entry) {
        return std::tuple{entry.amount == money.amount, entry.paid == money.paid, entry.day == money.day, abs(entry.amount),
                          entry.record};
    });
    for (const MoneyEntry& entry : likeliest_first) {
        const Money left = left_of(entry, money, all);
        const bool is_near = std::abs(entry.day - money.day) <= days_between_books;
        const bool is_known = !has_other && (payment.marked || may_be_typed_again(payment, entry));
        const bool has_its_name = !has_other && !entry.paid.empty() && entry.paid == money.paid;
        const bool is_it = entry.day == money.day || (left == money.amount ? is_near || is_known : is_near && has_its_name);
        const bool has_direction = left != zero_zl && (left > zero_zl) == (money.amount > zero_zl);
        if (is_it && has_direction && !was_given_back(entry, all))
            return LeftOver{.record = entry.record, .is_shared = left != entry.amount};
    }
    return {};
}

// The first of the entries that make up the money, mostly a single one.
std::optional<RecordNumber> find_same(const MoneyEntry& money, MoneyEntries entries)
{
    MoneyEntries own{money};
    const auto found = match(own, entries);
    return found.empty() ? std::nullopt : std::optional{found.front().entry};
}

std::optional<LeftOver> find_own(const Payment& payment, const RecordedMoney& recorded)
{
    const MoneyEntry money = as_entry(payment);
    const Unmatched all = compare(payment, money, recorded, days_to_compare(payment, money, recorded));

    // Several payments may be entered again as one.
    const bool is_whole = std::ranges::find(all.entries, money.amount, &MoneyEntry::amount) != all.entries.end();
    if (const auto part = is_whole ? std::nullopt : find_same(money, all.entries))
        return LeftOver{.record = *part, .is_part = true};
    if (const auto likeliest = find_likeliest(payment, money, all))
        return likeliest;
    if (const auto waiting = find_same(money, all.waiting)) // it would make its payment once more
        return LeftOver{.record = *waiting, .is_waiting = true};
    return {};
}

// The deleted payment may have been another contractor's by mistake. Then its amount has to agree.
std::optional<LeftOver> find_of_others(const Payment& payment, const RecordedMoney& recorded)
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
        const Unmatched all = compare(payment, money, recorded, {entry.kontrahent, payment.waluta, day - almost_two_weeks, day});
        const auto left_over = find_likeliest(payment, money, all);
        if (left_over && left_over->record == entry.record && !left_over->is_shared)
            return left_over;
    }
    return {};
}

std::optional<LeftOver> find_left_over(const Payment& payment, const RecordedMoney& recorded)
{
    const auto own = find_own(payment, recorded);
    return own ? own : find_of_others(payment, recorded);
}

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
    return all;
}

// A posting that no payment has made may have the same money nevertheless. When it is larger, it may cover several payments, unless
// it has another source.
bool has_money_of(const Payment& payment, const table::FkNagl& posted, const LeftOver& left_over)
{
    const Money paid = abs(signed_amount(payment)), whole = EarlierPosting{posted}.amount;
    const std::string source = document_name(posted.dok_zewn, posted.nr_zewn);
    const bool may_cover_it = posted.data_zewn.empty() || (!source.empty() && source == name_of_paid(payment));
    return paid == whole || (paid < whole && may_cover_it) || left_over.is_shared || left_over.is_part;
}

PostedAlready find_posting(const Payment& payment, const RecordedMoney& recorded)
{
    table::FkNagl posted;
    const auto left_over = find_left_over(payment, recorded);
    if (!left_over || !posted.go(left_over->record))
        return {};
    const bool is_of_payment = was_made_by_payment(posted);
    if (is_of_payment && left_over->may_go())
        return {{}, as_posted(EarlierPosting{posted})};
    return is_of_payment || has_money_of(payment, posted, *left_over) ? PostedAlready{warning_of(posted)} : PostedAlready{};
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

EarlierCashDocument find_left_over_cash(const Payment& payment)
{
    table::Kasa kasa;
    table::KasaObr document;
    const auto left_over = find_left_over(payment, find_in_registers);
    if (!left_over || !document.go(left_over->record))
        return {};
    kasa.by_number.seek(document.przeds, document.zaklad, document.typ, document.numer_ks);
    const bool is_from_statement = kasa.typwycbank() != 0;
    return {left_over->record, left_over->is_shared, left_over->is_part, !left_over->may_go() || is_from_statement};
}

PostedAlready find_left_over_posting(const Payment& payment)
{
    const PostedAlready posting = find_posting(
        payment, [](const SoughtMoney& sought) { return find_in_journal(sought, std::not_fn(was_sent_to_settlements)); });
    const EarlierCashDocument cash = find_left_over_cash(payment);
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
    const MoneyEntries paid = find_payments({payment.kontrahent, payment.waluta, payment.data_zapl, payment.data_zapl});
    if (const auto own = std::ranges::find(paid, signed_amount(payment), &MoneyEntry::amount);
        own != paid.end() && was_sent_to_settlements(document))
        payment.zaplaty.front().record = own->record;
    return find_posting(payment, [own = document.number()](const SoughtMoney& sought) {
        return Recorded{find_in_journal(sought, [=](const table::KasaObr& other) { return other.number() != own; }).entries, {}};
    });
}

}
