/*
 * Collects the same money from three places, payments, cash documents and journal postings, and
 * pairs up what belongs together. The three find functions bring their records to one form,
 * MoneyEntry, with a common sign: money from receivables is positive, money for payables negative.
 * They return the entries sorted by day, which match relies on when it searches one list for the
 * documents of the other. What match leaves in the two lists has found no counterpart.
 */
#include "settlements/payments/contractor_money.h"

#include "accounting/accounts/books.h"
#include "accounting/posting/earlier_postings.h"
#include "cashbank/registers/balances.h"
#include "cashbank/registers/registers.h"
#include "cashbank/registers/turnover.h"
#include "contractors/contractors.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "platform/text/number.h"
#include "settlements/payments/prepayments.h"
#include "settlements/register/amounts.h"
#include "suite/parameters.h"
#include "suite/side.h"
#include "tables/fk_poz.h"

#include <algorithm>
#include <optional>
#include <tuple>

namespace dorva {

namespace {

// The record number settles the order within a day, so that entries made one after another stand
// together, as take needs them.
MoneyEntries sorted(MoneyEntries entries)
{
    std::ranges::sort(entries, {}, [](const MoneyEntry& entry) { return std::tuple{entry.day, entry.record}; });
    return entries;
}

// Without a sought contractor, whoever is_contractor accepts will do.
bool is_of(const SoughtMoney& sought, const std::string& kontrahent)
{
    return sought.kontrahent.empty() ? is_contractor(kontrahent) : kontrahent == sought.kontrahent;
}

// A posting names nobody when its contractor has no account in the journal, or none is used. Then the paid document tells whose
// money it is, or the cash document that was posted.
std::optional<std::string> find_payer(const SoughtMoney& sought, const table::FkNagl& header, const table::Dokument& type,
                                      Money amount)
{
    // A posting that names a paid document is decided by that document alone. If none fits in
    // date, currency and contractor, the answer is nothing, and the cash registers are not tried.
    if (!header.nr_zewn.empty()) {
        table::Rozrach paid;
        const auto is_paid = [&] {
            return paid.data_dok() == header.data_zewn() && is_pln(paid.waluta()) && is_of(sought, paid.kontrahent());
        };
        Range all = paid.by_number.range(header.przeds, header.zaklad, type.oper_kier, header.dok_zewn, header.nr_zewn);
        return all.where(is_paid).first() ? std::optional{paid.kontrahent()} : std::nullopt;
    }
    table::Kasa kasa;
    table::KasaObr document;
    const auto was_posted = [&] {
        return is_of(sought, document.kontrahent()) && trim(document.nr_dowodu()) == trim(header.nr_dowodu()) &&
               document.kwota() == amount; // another register may have the same number
    };
    for (Range registers = kasa.by_number.range(header.przeds, header.zaklad); registers.next();)
        if (in_register(document.by_date, kasa, header.data_ksg, header.dokument).where(was_posted).first())
            return document.kontrahent();
    return {};
}

struct Likeness {
    int days_off;
    bool by_name;        // both name the same paid document
    std::ptrdiff_t most; // of the entries that make up the document together
};

// Takes out the fewest entries that stand together on one day and make up the document. Gives the first.
std::optional<MoneyEntry> take(MoneyEntries& entries, const MoneyEntry& document, Likeness like)
{
    // Without a name two entries would agree merely because both are blank.
    if (like.by_name && document.paid.empty())
        return {};
    auto from = entries.end(), to = from;
    // The earlier day is tried first and wins a tie, because a later run has to be shorter to
    // replace it. For 0 both turns look at the same day.
    for (const Date day : {document.day - like.days_off, document.day + like.days_off}) {
        const auto [begin, end] = std::ranges::equal_range(entries, day, {}, &MoneyEntry::day);
        for (auto first = begin; first != end; ++first) {
            if (like.by_name && first->paid != document.paid)
                continue;
            Money sum;
            // Adds up neighbours from `first` on until they reach the amount. For a document of
            // 100, the entries 60 and 40 are a run of two.
            for (auto each = first; each != end && each - first < like.most; ++each)
                if (sum += each->amount; sum == document.amount) {
                    from = first;
                    to = std::next(each);
                    // `each - first` is one less than the length of the run found. After a run of
                    // three the limit is 2, so only one or two entries can still win; after a
                    // single entry it is 0, and the search is over.
                    like.most = each - first; // from now on only fewer are better
                }
        }
    }
    if (from == to)
        return {};
    // Copied first, since the erase invalidates the iterators. Erasing keeps the others in order,
    // so the next search by day still works.
    const MoneyEntry taken = *from;
    entries.erase(from, to);
    return taken;
}

}

// Empty when both fields are blank. The callers rely on this to tell that no paid document was
// named.
std::string document_name(const TextField& symbol, const TextField& number)
{
    return trim(symbol() + trim(number()));
}

// match accepts a distance of up to days_between_books. Without the wider period, an entry at its
// edge would miss a counterpart that was booked just outside.
SoughtMoney widened(SoughtMoney sought)
{
    sought.first = sought.first - days_between_books;
    sought.last = sought.last + days_between_books;
    return sought;
}

MoneyEntries find_payments(const SoughtMoney& sought)
{
    table::Platnosc payment;
    MoneyEntries found;
    for (const std::string_view side : {side::receivable, side::payable, side::prepayment_received, side::prepayment_made})
        for (Range all = payment.by_contractor_and_date.range(p_przds(), p_zkld(), side, sought.kontrahent); all.next();) {
            const Date day = day_of_money(payment);
            // Parts of an offset carry its symbol in dok_komp and are left out, because no money
            // moved. The period is tested on day_of_money, so the range runs through all dates of
            // the contractor.
            if (sought.first <= day && day <= sought.last && payment.dok_komp.empty() &&
                same_currency(payment.waluta(), sought.waluta))
                found.push_back({payment.number(), day, lower(side) == side::receivable ? payment.kwota() : -payment.kwota(),
                                 document_name(payment.dokument, payment.nr_dowodu), payment.kontrahent()});
        }
    return sorted(found);
}

MoneyEntries find_cash_documents(const SoughtMoney& sought, const CashTest& fits)
{
    table::Kasa kasa;
    table::KasaObr document;
    table::Dokument type;
    MoneyEntries found;
    for (Range registers = kasa.by_number.range(p_przds(), p_zkld()); registers.next();) {
        if (!same_currency(kasa.waluta(), sought.waluta))
            continue;
        // When one paid document is sought, its name and date select the cash documents and the
        // period is not applied. Otherwise the period and the contractor do.
        Range all = sought.paid ? in_register(document.by_external_document, kasa, sought.paid->dokument, sought.paid->nr_dowodu,
                                              sought.kontrahent)
                                      .where([&] { return document.data_zewn() == sought.paid->data_dok(); })
                                : selected_documents(document, kasa, {sought.first, sought.last, sought.kontrahent});
        for (all = all.where([&] { return fits(document); }); all.next();) {
            find_document_type(type, kasa.przeds(), kasa.zaklad(), document.dokument());
            const std::string paid = document_name(document.dok_zewn, document.nr_zewn);
            // A cash document that names no paid document is known by its description instead.
            found.push_back({document.number(), document.data_ksg(), effect_of(type.oper_kier(), document.kwota()),
                             paid.empty() ? trim(document.tresc()) : paid, document.kontrahent()});
        }
    }
    return sorted(found);
}

// Reads postings of payment types line by line, and falls back on find_payer for those without a
// contractor. As with cash documents, a sought paid document replaces the period.
MoneyEntries find_postings(const SoughtMoney& sought)
{
    table::Dokument type;
    table::FkNagl header;
    table::FkPoz line;
    MoneyEntries found;
    Range all =
        sought.paid
            ? header.by_external_document.range(p_przds(), p_zkld(), sought.paid->dokument, sought.paid->nr_dowodu).where([&] {
                  return header.data_zewn() == sought.paid->data_dok();
              })
            : header.by_date.range_between({p_przds(), p_zkld(), sought.first}, {p_przds(), p_zkld(), sought.last});
    const auto amount = [&] { return is_pln(line.waluta()) ? line.kwota() : line.wart_w_dew(); }; // 0 in an exchange difference
    while (all.next()) {
        if (!find_document_type(type, header.przeds(), books_keeper(), header.dokument()) || !is_payment_type(type))
            continue;
        const std::string paid = document_name(header.dok_zewn, header.nr_zewn);
        bool names_contractor = false;
        for (Range lines = line.by_reference.range(header.przeds, header.zaklad, header.odnosnik); lines.next();) {
            // Set by a line of any contractor, also one that is not sought. Such a posting does
            // say whose money it is, so the search for a payer below must not give it to somebody
            // else.
            names_contractor |= !line.kontrahent.empty();
            if (is_of(sought, line.kontrahent()) && same_currency(line.waluta(), sought.waluta) && amount() != zero_zl)
                found.push_back(
                    {header.number(), header.data_ksg(), line.wn_ma() == "m" ? amount() : -amount(), paid, line.kontrahent()});
        }
        // The fallback works with the posting's whole amount and with documents in PLN, so it is
        // skipped for other currencies.
        if (names_contractor || !is_pln(sought.waluta))
            continue;
        const Money whole = EarlierPosting{header}.amount;
        if (const auto payer = find_payer(sought, header, type, whole))
            found.push_back(
                {header.number(), header.data_ksg(), type.oper_kier() == side::receivable ? whole : -whole, paid, *payer});
    }
    return sorted(found);
}

// Goes from the surest likeness to the weakest: for each distance in days first a single entry
// with the same paid document, then any single entry of that amount, then several together.
// Matched entries leave both lists at once, so none is used twice. For a group the pair holds only
// the record of its first entry: a document of 100 made up of 60 and 40 is paired with the 60, and
// the 40 is gone as well.
std::vector<SameMoney> match(MoneyEntries& documents, MoneyEntries& entries)
{
    std::vector<SameMoney> found;
    const auto match_all = [&](const Likeness& like) {
        std::erase_if(documents, [&](const MoneyEntry& document) {
            const auto entry = take(entries, document, like);
            if (entry)
                found.push_back({document.record, entry->record});
            return entry.has_value();
        });
    };
    // Nearness in time outranks the name: an unnamed match on the same day is taken before a named
    // one a day away.
    for (int days_off = 0; days_off <= days_between_books; ++days_off) {
        match_all({days_off, true, 1});
        match_all({days_off, false, 1});
        match_all({days_off, false, std::ssize(entries)});
    }
    return found;
}

// Quotes the amount of the posting as a whole, the same figure that find_postings uses when no
// line names a contractor.
Lines warning_of(const table::FkNagl& posted)
{
    const EarlierPosting posting{posted};
    return {"W FK jest jux` zapis "_t + shortened(posting.name(), 30) + " z dnia " + posting.data_ksg.text(),
            "na kwote` "_t + amount_text(posting.amount) + ". Przesl`anie doda drugi zapis !"_t};
}

}
