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

// Money that is entered, perhaps again.
struct Entered {
    explicit Entered(const Payment& saved)
        : payment{saved}, amount{saved.oper_kier == side::receivable ? SumTab(saved.zaplaty) : -SumTab(saved.zaplaty)}
    {
        names_document = !payment.marked && document.go(payment.zaplaty.front().document);
    }
    bool is_part(RecordNumber number) const
    {
        return std::ranges::find(payment.zaplaty, number, &Payment::Part::record) != payment.zaplaty.end();
    }
    SoughtMoney of_days(Date first, Date last) const { return {payment.kontrahent, payment.waluta, first, last}; }
    SoughtMoney of_document() const { return {.kontrahent = payment.kontrahent, .waluta = payment.waluta, .paid = &document}; }

    const Payment& payment;
    Money amount;            // negative when it is paid out
    table::Rozrach document; // that it pays; marked documents are not named by what a payment leaves
    bool names_document;
};

// The entry that the same money has made before: it has the same day and amount, or one of them and the same paid document. It is
// no other payment's, as the book holds more on its day than the settlements, and the money was not given back since.
std::optional<MoneyEntry> find_left_over(const Entered& money, const Book& book, const Book& refunds)
{
    const Date today = money.payment.data_zapl;
    const auto has_day = [&](const MoneyEntry& entry) { return entry.day == today; };
    const auto has_amount = [&](const MoneyEntry& entry) { return entry.amount == money.amount; };
    const auto goes_same_way = [&](const MoneyEntry& entry) { return (entry.amount > zero_zl) == (money.amount > zero_zl); };
    const auto belongs_to_another = [&](const MoneyEntry& entry) {
        const SoughtMoney of_day = money.of_days(entry.day, entry.day);
        Money surplus;
        for (const MoneyEntry& each : book(of_day))
            surplus += goes_same_way(each) ? each.amount : zero_zl;
        for (const MoneyEntry& each : find_payments(of_day))
            surplus -= goes_same_way(each) && !money.is_part(each.record) ? each.amount : zero_zl;
        return within(entry.amount, surplus) != entry.amount;
    };
    const auto was_given_back = [&](const MoneyEntry& entry) {
        const MoneyEntries since = refunds(money.of_days(entry.day, std::max(entry.day, today)));
        return std::ranges::find(since, -entry.amount, &MoneyEntry::amount) != since.end();
    };

    MoneyEntries found;
    std::ranges::copy_if(book(money.of_days(today, today)), std::back_inserter(found), has_amount);
    if (money.names_document)
        std::ranges::copy_if(book(money.of_document()), std::back_inserter(found), [&](const MoneyEntry& entry) {
            return goes_same_way(entry) && (has_day(entry) || has_amount(entry));
        });
    std::erase_if(found, [&](const MoneyEntry& entry) { return belongs_to_another(entry) || was_given_back(entry); });
    // Of several, one of the same amount comes first; else the largest, as it is the whole surplus of one deleted payment.
    const auto likeness = [&](const MoneyEntry& entry) {
        return std::tuple{has_amount(entry), has_day(entry), abs(entry.amount), entry.record};
    };
    const auto best = std::ranges::max_element(found, {}, likeness);
    return best == found.end() ? std::nullopt : std::optional{*best};
}

}

RecordNumber find_left_over_cash(const Payment& payment)
{
    const Entered money{payment};
    const auto sent = [](const SoughtMoney& sought) { return find_cash_documents(sought, was_sent_to_settlements); };
    const auto unsent = [](const SoughtMoney& sought) {
        return find_cash_documents(sought, std::not_fn(was_sent_to_settlements));
    };
    if (const auto found = find_left_over(money, sent, unsent))
        return found->record;
    for (const auto& [document, entry] : find_same_money(money.of_days(payment.data_zapl, payment.data_zapl), money.amount,
                                                         find_payments, was_sent_to_settlements))
        if (money.is_part(entry))
            return document;
    return 0;
}

Lines find_left_over_posting(const Payment& payment)
{
    const Entered money{payment};
    const auto found = find_left_over(money, find_postings, find_postings);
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
