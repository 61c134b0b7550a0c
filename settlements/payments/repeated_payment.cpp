#include "settlements/payments/repeated_payment.h"

#include "accounting/accounts/books.h"
#include "accounting/posting/earlier_postings.h"
#include "accounting/posting/posting_choice.h"
#include "cashbank/registers/balances.h"
#include "cashbank/registers/registers.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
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

bool is_received(std::string_view side, Money amount)
{
    return (lower(side) == side::receivable) == (amount > zero_zl);
}

// Money that is entered, perhaps again.
struct Entered {
    explicit Entered(const Payment& saved)
        : payment{saved}, amount{abs(SumTab(saved.zaplaty))}, is_receipt{is_received(saved.oper_kier, SumTab(saved.zaplaty))}
    {
        names_document = !payment.marked && document.go(payment.zaplaty.front().document);
    }

    const Payment& payment;
    Money amount;
    bool is_receipt;
    table::Rozrach document; // that it pays; marked documents are not named by what a payment leaves
    bool names_document;
};

// What one of the books holds of the same contractor, currency and direction, without a sign.
struct Entry {
    RecordNumber record;
    Date day;
    Money amount;
};
using Entries = std::vector<Entry>;

// The entries of a day, or without one those for the paid document.
using Book = Entries (*)(const Entered& money, std::optional<Date> day);

// Offsets bring no money, and a realised prepayment did not come for its document, nor always on that document's day.
Entries other_payments(const Entered& money, std::optional<Date> day)
{
    const Payment& payment = money.payment;
    table::Platnosc other;
    Entries found;
    const auto add = [&](Range all) {
        while (all.next())
            if (std::ranges::find(payment.zaplaty, other.number(), &Payment::Part::record) == payment.zaplaty.end() &&
                same_currency(other.waluta(), payment.waluta) &&
                is_received(other.oper_kier(), other.kwota()) == money.is_receipt && other.dok_komp.empty() &&
                !(day ? was_prepaid_on_another_day(other) : is_realised_prepayment(other)))
                found.push_back({other.number(), other.data_zapl(), abs(other.kwota())});
    };
    if (!day)
        add(payments_of(money.document, other));
    else
        for (const std::string_view side : {side::receivable, side::payable, side::prepayment_received, side::prepayment_made})
            add(other.by_contractor_and_date.range(p_przds(), p_zkld(), side, payment.kontrahent, *day));
    return found;
}

// Only those that the settlements have got: any other is still to be sent there.
Entries cash_documents(const Entered& money, std::optional<Date> day)
{
    const table::Rozrach& paid = money.document;
    table::Kasa kasa;
    table::KasaObr document;
    Entries found;
    const auto fits = [&] {
        return document.status2() == "T" && (day || document.data_zewn() == paid.data_dok()) &&
               direction_of(kasa, document.dokument()) == (money.is_receipt ? direction::receipt : direction::payout);
    };
    for (Range registers = kasa.by_number.range(p_przds(), p_zkld()); registers.next();) {
        if (!same_currency(kasa.waluta(), money.payment.waluta))
            continue;
        Range all = day ? in_register(document.by_contractor_and_date, kasa, money.payment.kontrahent, *day)
                        : in_register(document.by_external_document, kasa, paid.dokument, paid.nr_dowodu, paid.kontrahent);
        for (all = all.where(fits); all.next();)
            found.push_back({document.number(), document.data_ksg(), document.kwota()});
    }
    return found;
}

Entries postings(const Entered& money, std::optional<Date> day)
{
    const table::Rozrach& paid = money.document;
    table::Dokument type;
    table::FkNagl header;
    table::FkPoz line;
    Entries found;
    Range all = day ? header.by_date.range(p_przds(), p_zkld(), *day)
                    : header.by_external_document.range(p_przds(), p_zkld(), paid.dokument, paid.nr_dowodu).where([&] {
                          return header.data_zewn() == paid.data_dok();
                      });
    const auto fits = [&] {
        return line.kontrahent() == money.payment.kontrahent && same_currency(line.waluta(), money.payment.waluta) &&
               ((line.wn_ma() == "m") == (line.kwota() > zero_zl)) == money.is_receipt;
    };
    while (all.next())
        if (find_document_type(type, header.przeds(), books_keeper(), header.dokument()) && is_payment_type(type))
            for (Range lines = line.by_reference.range(header.przeds, header.zaklad, header.odnosnik).where(fits); lines.next();)
                found.push_back(
                    {header.number(), header.data_ksg(), abs(is_pln(line.waluta()) ? line.kwota() : line.wart_w_dew())});
    return found;
}

// The entry that the same money has made before: it has the same day and amount, or one of them and the same paid document.
// Without it the book still has to cover the other payments of that document, and those of the entry's day.
std::optional<Entry> find_left_over(Book book, const Entered& money)
{
    const auto surplus = [&](std::optional<Date> day) {
        Money sum;
        for (const Entry& entry : book(money, day))
            sum += entry.amount;
        for (const Entry& payment : other_payments(money, day))
            sum -= payment.amount;
        return sum;
    };
    const auto has_day = [&](const Entry& entry) { return entry.day == money.payment.data_zapl; };
    const auto has_amount = [&](const Entry& entry) { return entry.amount == money.amount; };

    Entries found;
    std::ranges::copy_if(book(money, money.payment.data_zapl), std::back_inserter(found), has_amount);
    if (money.names_document)
        std::ranges::copy_if(book(money, {}), std::back_inserter(found), [&, most = surplus({})](const Entry& entry) {
            return (has_day(entry) || has_amount(entry)) && entry.amount <= most;
        });
    std::erase_if(found, [&](const Entry& entry) { return entry.amount > surplus(entry.day); });
    // Of several, one of the same amount comes first; else the largest, as it is the whole surplus of one deleted payment.
    const auto likeness = [&](const Entry& entry) {
        return std::tuple{has_amount(entry), has_day(entry), entry.amount, entry.record};
    };
    const auto best = std::ranges::max_element(found, {}, likeness);
    return best == found.end() ? std::nullopt : std::optional{*best};
}

Lines warning_of(const table::FkNagl& posted)
{
    return {"W FK jest jux` zapis "_t + shortened(EarlierPosting{posted}.name(), 30) + " z dnia " + posted.data_ksg().text(),
            "na te` sama` kwote`. Przesl`anie doda drugi zapis !"_t};
}

}

RecordNumber find_left_over_cash(const Payment& payment)
{
    const auto found = find_left_over(cash_documents, Entered{payment});
    return found ? found->record : 0;
}

Lines find_left_over_posting(const Payment& payment)
{
    const Entered money{payment};
    const auto found = find_left_over(postings, money);
    table::FkNagl posted;
    return found && found->amount == money.amount && posted.go(found->record) ? warning_of(posted) : Lines{};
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
