#include "settlements/payments/repeated_payment.h"

#include "cashbank/documents/sending.h"
#include "cashbank/registers/balances.h"
#include "cashbank/registers/registers.h"
#include "platform/text/number.h"
#include "settlements/payments/contractor_money.h"
#include "settlements/register/amounts.h"
#include "suite/parameters.h"
#include "suite/side.h"
#include "tables/fk_nagl.h"
#include "tables/kontrahe.h"

#include <algorithm>
#include <optional>
#include <tuple>

namespace dorva {

namespace {

constexpr int some_weeks = 27; // in days: a mistake may be found out so late, and monthly payments are further apart

// Negative when it is paid out.
Money signed_amount(const Payment& payment)
{
    return payment.oper_kier == side::receivable ? SumTab(payment.zaplaty) : -SumTab(payment.zaplaty);
}

struct CashBooks {
    Book entries;
    Book waiting; // cash documents that were not sent to the settlements yet
};

// Empty when several documents are paid.
std::string name_of_paid(const Payment& payment)
{
    table::Platnosc saved;
    const bool is_single = !payment.marked && saved.go(payment.zaplaty.front().record);
    return is_single ? document_name(saved.dokument, saved.nr_dowodu) : "";
}

// The money that a contractor has in only one of the books.
struct Unmatched {
    MoneyEntries entries, waiting, payments;
};

// Some weeks until the payment, and the days around what names its document and has its amount.
SoughtMoney days_to_compare(const Payment& payment, const MoneyEntry& money, const CashBooks& books)
{
    table::Rozrach document;
    SoughtMoney days{payment.kontrahent, payment.waluta, money.day - some_weeks, money.day};
    if (!payment.marked && document.go(payment.zaplaty.front().document))
        for (const MoneyEntry& entry : books.entries({payment.kontrahent, payment.waluta, {}, {}, &document}))
            if (entry.amount == money.amount) {
                days.first = std::min(days.first, entry.day);
                days.last = std::max(days.last, entry.day);
            }
    return widened(widened(days));
}

// Leaves out the payment itself. Of equal entries, that of its document is then the one without a payment.
Unmatched compare(const Payment& payment, const std::string& paid, const CashBooks& books, const SoughtMoney& days)
{
    Unmatched all{books.entries(days), books.waiting(days), find_payments(days)};
    std::erase_if(all.payments, [&](const MoneyEntry& each) {
        return std::ranges::find(payment.zaplaty, each.record, &Payment::Part::record) != payment.zaplaty.end();
    });
    std::ranges::stable_partition(all.entries, [&](const MoneyEntry& each) { return each.paid != paid; });
    match(all.entries, all.payments);
    match(all.waiting, all.payments);
    return all;
}

// Several payments may share the entry, and some of them may still be there.
Money left_of(const MoneyEntry& entry, const Unmatched& all)
{
    Money left;
    for (const MoneyEntry& each : all.entries)
        left += each.day == entry.day ? each.amount : zero_zl;
    for (const MoneyEntry& each : all.payments)
        left -= each.day == entry.day ? each.amount : zero_zl;
    return within(left, entry.amount);
}

bool was_given_back(const MoneyEntry& entry, const Unmatched& all)
{
    const auto is_refund = [&](const MoneyEntry& each) { return each.amount == -entry.amount && each.day >= entry.day; };
    return std::ranges::any_of(all.entries, is_refund) || std::ranges::any_of(all.waiting, is_refund);
}

struct LeftOver {
    RecordNumber record;
    Money amount;           // what other payments leave of the entry
    bool is_shared = false; // they leave only a part
    bool is_part = false;   // further entries have the rest of the money
};

// An entry without its payment has the day of the money that is entered again, or two of these: its amount, its paid document, and
// a day near to it, as a correction may get the date on which it is made. With the same amount that may be some weeks later, unless
// another payment without an entry has it, too.
std::optional<LeftOver> find_likeliest(const MoneyEntry& money, const Unmatched& all)
{
    // Such a payment may have been corrected before, and have the entry with its former amount.
    const bool has_other = std::ranges::find(all.payments, money.paid, &MoneyEntry::paid) != all.payments.end();
    const bool is_only_one = std::ranges::find(all.payments, money.amount, &MoneyEntry::amount) == all.payments.end();
    MoneyEntries likeliest_first = all.entries;
    std::ranges::sort(likeliest_first, std::greater{}, [&](const MoneyEntry& entry) {
        return std::tuple{entry.amount == money.amount, entry.paid == money.paid, entry.day == money.day, abs(entry.amount),
                          entry.record};
    });
    for (const MoneyEntry& entry : likeliest_first) {
        const Money left = left_of(entry, all);
        const bool is_for_it = !money.paid.empty() && entry.paid == money.paid;
        const bool is_near = std::abs(entry.day - money.day) <= days_between_books;
        const bool is_earlier = is_only_one && entry.amount == money.amount && entry.day >= money.day - some_weeks;
        const bool is_it = entry.day == money.day ||
                           (left == money.amount ? is_for_it || is_near || is_earlier : is_for_it && is_near && !has_other);
        const bool has_direction = left != zero_zl && (left > zero_zl) == (money.amount > zero_zl);
        if (is_it && has_direction && !was_given_back(entry, all))
            return LeftOver{entry.record, left, left != entry.amount};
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

std::optional<LeftOver> find_left_over(const Payment& payment, const CashBooks& books)
{
    const MoneyEntry money{
        .record = 0, .day = payment.data_zapl, .amount = signed_amount(payment), .paid = name_of_paid(payment)};
    const Unmatched all = compare(payment, money.paid, books, days_to_compare(payment, money, books));

    // Several payments may be entered again as one.
    const bool is_whole = std::ranges::find(all.entries, money.amount, &MoneyEntry::amount) != all.entries.end();
    if (const auto part = is_whole ? std::nullopt : find_same(money, all.entries))
        return LeftOver{.record = *part, .amount = money.amount, .is_part = true};
    if (const auto likeliest = find_likeliest(money, all))
        return likeliest;
    if (const auto waiting = find_same(money, all.waiting)) // it would make its payment once more
        return LeftOver{.record = *waiting, .amount = money.amount};
    return {};
}

// The deleted payment may have been another contractor's by mistake, which is soon found out. Then its amount has to agree.
std::optional<MoneyEntry> find_left_over_of_others(const Payment& payment, const CashBooks& books)
{
    const Date day = payment.data_zapl;
    const Money amount = signed_amount(payment);
    for (const MoneyEntry& entry : books.entries({{}, payment.waluta, day - days_between_books, day})) {
        if (entry.amount != amount || entry.kontrahent == payment.kontrahent)
            continue;
        // Mostly they have paid the same. That is soon seen.
        const MoneyEntries paid = find_payments({entry.kontrahent, payment.waluta, entry.day, entry.day});
        if (std::ranges::find(paid, amount, &MoneyEntry::amount) != paid.end())
            continue;
        Payment theirs = payment;
        theirs.kontrahent = entry.kontrahent;
        theirs.marked = true; // the paid documents are not theirs
        const auto left_over = find_left_over(theirs, books);
        if (left_over && left_over->record == entry.record && !left_over->is_shared)
            return entry;
    }
    return {};
}

MoneyEntries find_unsent(const SoughtMoney& sought)
{
    return find_cash_documents(sought, std::not_fn(was_sent_to_settlements));
}

// The postings that do not come from these cash documents of the contractor.
Book postings_without(const CashTest& documents)
{
    return [=](const SoughtMoney& sought) {
        MoneyEntries postings = find_postings(sought);
        if (!sought.kontrahent.empty()) {
            MoneyEntries others = find_cash_documents(sought, documents);
            match(others, postings);
        }
        return postings;
    };
}

Lines warn_of_left_over(const Payment& payment, const Book& postings, const Book& postings_of_others)
{
    const auto nothing = [](const SoughtMoney&) { return MoneyEntries{}; };
    table::FkNagl posted;
    if (const auto own = find_left_over(payment, {postings, nothing}); own && posted.go(own->record))
        return warning_of(posted, own->amount == signed_amount(payment));
    const auto of_others = find_left_over_of_others(payment, {postings_of_others, nothing});
    if (!of_others || !posted.go(of_others->record))
        return {};
    Lines warning = warning_of(posted);
    if (table::Kontrahe other; other.by_number.seek(p_przds(), of_others->kontrahent))
        warning.push_back("Kontrahent zapisu: " + trim(other.skrot()) + ". Popraw go tam.");
    return warning;
}

}

EarlierCashDocument find_left_over_cash(const Payment& payment)
{
    const CashBooks books{[](const SoughtMoney& sought) { return find_cash_documents(sought, was_sent_to_settlements); },
                          find_unsent};
    if (const auto own = find_left_over(payment, books))
        return {own->record, own->is_shared, own->is_part};
    const auto of_others = find_left_over_of_others(payment, books);
    return {of_others ? of_others->record : 0};
}

// A document that went to the journal alone has its payment still to come.
Lines find_left_over_posting(const Payment& payment)
{
    Lines warning = warn_of_left_over(payment, find_postings, postings_without(std::not_fn(was_sent_to_settlements)));
    // The total of a collective posting names nobody, but its cash documents are marked.
    if (table::KasaObr posted;
        warning.empty() && posted.go(find_left_over_cash(payment).record) && was_sent_to_accounting(posted))
        warning = {"W FK jest jux` zapis dokumentu "_t + posted.dokument() + " " + shortened(trim(posted.nr_dowodu()), 20) +
                       " z dnia " + posted.data_ksg().text(),
                   "na kwote` "_t + amount_text(posted.kwota()) + ". Przesl`anie doda drugi zapis !"_t};
    return warning;
}

Lines find_left_over_posting(const table::Kasa& kasa, const table::KasaObr& document)
{
    const Payment payment{.oper_kier = direction_of(kasa, document.dokument()),
                          .kontrahent = document.kontrahent(),
                          .data_zapl = document.data_ksg(),
                          .waluta = kasa.waluta(),
                          .zaplaty = {{.kwota = document.kwota()}}};
    const Book postings =
        postings_without([own = document.number()](const table::KasaObr& other) { return other.number() != own; });
    return warn_of_left_over(payment, postings, postings);
}

}
