/*
 * Compares the stored records with the model by turning both into the same plain words. The checks
 * walk the tables, make a label or an account key of each row, build the same from the model and
 * hand both to compare, where named sums become facts too. check_records is the way in and fixes
 * the order: documents and payments come first, because the check of what is left to pay looks
 * stored labels up in a map filled from the model.
 */
#include "tests/clerk/checks.h"

#include "currency/rates.h"
#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "settlements/reports/amounts_due.h"
#include "settlements/reports/balance.h"
#include "tables/dokument.h"
#include "tables/kasa.h"
#include "tables/kasa_obr.h"
#include "tables/platnosc.h"
#include "tables/rozrach.h"
#include "tests/clerk/firm.h"
#include "tests/clerk/work.h"

#include <algorithm>
#include <set>

using namespace dorva;

namespace {

using Facts = std::multiset<std::string>;
using Sums = std::map<std::string, Grosze>;

// Repeats count: two stored rows with the same words against one expected leave one in surplus.
// Only what the other side lacks is printed, so one wrong row in a long table gives a short
// message.
void compare(const std::string& subject, const Facts& stored, const Facts& expected)
{
    Lines surplus, missing;
    std::ranges::set_difference(stored, expected, std::back_inserter(surplus));
    std::ranges::set_difference(expected, stored, std::back_inserter(missing));
    demand(stored == expected, subject + "\n  stored:   " + join(surplus, "; ") + "\n  expected: " + join(missing, "; "));
}

// Zero sums are dropped on both sides, so an account listed with 0 equals one that the other side
// never mentions.
void compare(const std::string& subject, const Sums& stored, const Sums& expected)
{
    const auto facts = [](const Sums& sums) {
        Facts all;
        for (const auto& [name, sum] : sums)
            if (sum != 0)
                all.insert(name + ": " + text_of(sum));
        return all;
    };
    compare(subject, facts(stored), facts(expected));
}

std::string words(const Lines& each)
{
    return join(each, " ");
}

std::string text_of(const MoneyField& amount)
{
    return ::text_of(amount().grosze());
}

// Contractors are numbered from 1, so number 1 is contractors[0]. Number 0 gives an empty name,
// and a number past the end throws from at().
std::string contractor_of(const TextField& number)
{
    return number_from(number()) == 0 ? "" : contractors.at(static_cast<std::size_t>(number_from(number())) - 1);
}

// Must agree word for word with the label of a model document below. The outer trim removes the
// blanks that empty columns leave at the end.
std::string label_of(const table::Rozrach& document)
{
    // The model's label has a base only for a correction. So the two reference columns are left
    // out for symbols with O, such as Ow, and any other document that is no correction matches
    // only if they are empty.
    const bool is_charge = trim(document.dokument()).starts_with('O');
    return trim(words({document.oper_kier(), contractor_of(document.kontrahent), trim(document.dokument()),
                       trim(document.nr_dowodu()), document.data_dok().text(), document.waluta(),
                       is_charge ? "" : trim(document.dokument_r()), is_charge ? "" : trim(document.nr_dow_r())}));
}

std::string label_of(const Document& document)
{
    return trim(words({{document.side},
                       document.contractor,
                       document.symbol,
                       document.number,
                       ::text_of(document.day),
                       document.currency,
                       document.kind == Document::correction ? document.base : ""}));
}

void check_documents_and_payments(const Model& model)
{
    Facts documents, payments;
    table::Rozrach document;
    table::Platnosc payment;
    for (Range all = document.all(); all.next();)
        documents.insert(words({label_of(document), text_of(document.wartosc), "VAT", text_of(document.kw_podatku)}));
    for (Range all = payment.all(); all.next();) {
        // A successful seek also moves document to the row found, which the next statement reads.
        // A payment whose link is empty or finds nothing is described as a prepayment.
        const bool is_filed =
            !payment.rozr_odn.empty() && document.by_link.seek(payment.przeds, payment.zaklad, payment.rozr_odn);
        const std::string paid =
            is_filed ? label_of(document) : words({payment.oper_kier(), contractor_of(payment.kontrahent), payment.waluta()});
        payments.insert(words({paid, "paid", payment.data_zapl().text(), text_of(payment.kwota)}));
    }

    Facts typed_documents, typed_payments;
    for (const Document& typed : model.documents) {
        typed_documents.insert(words({label_of(typed), ::text_of(typed.value), "VAT", ::text_of(typed.vat)}));
        for (const Payment& each : typed.payments)
            typed_payments.insert(words({label_of(typed), "paid", ::text_of(each.day), ::text_of(each.amount)}));
    }
    for (const Prepayment& each : model.prepayments)
        typed_payments.insert(words({upper(std::string{each.side}), each.contractor, each.currency, "paid", ::text_of(each.day),
                                     ::text_of(each.amount)}));
    compare("documents", documents, typed_documents);
    compare("payments", payments, typed_payments);
}

// Of each document, or of an invoice together with its corrections where the model knows only their sum.
void check_left_to_pay(Model& model)
{
    std::map<std::string, std::string> counts_under;
    Sums stored, expected;
    for (const Document& document : model.documents) {
        const std::optional<Grosze> left = model.left_to_pay(document);
        const Document* base = left ? nullptr : model.base_of(document);
        // An amount that left_to_pay cannot tell goes under the name of the base, and counts_under
        // remembers that for the stored side. If it is not known for an unpaid invoice of 246'00
        // and its unpaid correction of -123'00, both meet under the invoice and 123'00 is
        // expected.
        expected[counts_under[label_of(document)] = label_of(base ? *base : document)] += left.value_or(document.unpaid());
    }
    table::Rozrach document;
    for (Range all = document.all(); all.next();)
        stored[counts_under.at(label_of(document))] += document.do_zaplaty().grosze();
    compare("left to pay", stored, expected);
}

std::string account_of(const Document& document)
{
    return words({{document.side}, document.contractor, document.currency});
}

// An empty day asks for the balance without a day. The keys have the form that account_of gives,
// with receivables under s and payables under z.
Sums balances_on(Date day, Date last)
{
    Sums balances;
    Progress progress;
    for (const std::string& contractor : contractors)
        for (const auto& [currency, sides] :
             balance_of(number_of(contractor), {.period{{2000, 1, 1}, last}, .day = day}, progress)) {
            balances[words({"s", contractor, currency})] = sides.receivable.grosze();
            balances[words({"z", contractor, currency})] = sides.payable.grosze();
        }
    return balances;
}

void check_lists_and_balances(const Model& model, Day day, Day today)
{
    const Date last = Date::from_text(::text_of(today)), then = Date::from_text(::text_of(day));
    Sums owed, paid, balance;
    // In the balance a prepayment counts for the other side, and so does money until the day of the document that it has paid.
    const auto add_early_money = [&](char side, const std::string& contractor, const std::string& currency, Grosze amount) {
        balance[words({side == 's' ? "z" : "s", contractor, currency})] += amount;
    };
    for (const Document& document : model.documents) {
        if (document.day <= day) {
            owed[account_of(document)] += document.unpaid(day);
            paid[account_of(document)] += document.value - document.unpaid(day);
        }
        // Stands outside the test of the document's day, because money can come before its
        // document. Seen on the 10th, a payment of the 9th for a document of the 12th has max(12,
        // 9) > 10 and counts for the other side.
        for (const Payment& payment : document.payments)
            if (payment.came <= day && std::max(document.day, payment.day) > day)
                add_early_money(document.side, document.contractor, document.currency, payment.amount);
    }
    for (const Prepayment& each : model.prepayments)
        if (each.day <= day)
            add_early_money(each.side, each.contractor, each.currency, each.amount);
    for (const auto& [account, amount] : owed)
        balance[account] += amount;

    Sums listed, listed_on_day, listed_as_paid;
    table::Rozrach document;
    for (Range all = document.all(); all.next();) {
        const std::string account = words({document.oper_kier(), contractor_of(document.kontrahent), document.waluta()});
        listed[account] += poz_do_zap(document).grosze();
        listed_on_day[account] += Daj_st_z_kor(document, then).grosze();
        // What was paid is the value less the state, so a document of a later day is left out, as
        // in the model's sum. In the column of the state above it must add nothing.
        if (document.data_dok() <= then)
            listed_as_paid[account] += (document.wartosc() - Daj_st_z_kor(document, then, true)).grosze();
    }
    const std::string on_day = " on " + ::text_of(day);
    compare("the list's column of the state" + on_day, listed_on_day, owed);
    compare("the list's column of what was paid" + on_day, listed_as_paid, paid);
    compare("the balance" + on_day, balances_on(then, last), balance);
    // Neither poz_do_zap nor this second balance is given a day, so they can be held only against
    // sums made for today.
    if (day == today) {
        compare("the list's column of what is left", listed, owed);
        compare("the balance", balances_on({}, last), balance);
    }
}

void check_cash(const Model& model)
{
    Facts documents, typed;
    Sums balances, expected;
    table::Kasa place;
    table::KasaObr document;
    for (Range all = place.all(); all.next();) {
        // The model adds up movements from zero, so the opening balance comes off here.
        balances[trim(place.skrot())] = place.stan().grosze() - opening_balance;
        Money vat;
        for (Range its = document.by_date.range(place.przeds, place.zaklad, place.typ, place.numer_ks); its.next();) {
            // The second letter of the symbol tells a payout, which gets a minus to equal the
            // negative amount in the model and lowers the VAT account.
            const bool is_payout = document.dokument()[1] == 'w';
            documents.insert(words({trim(place.skrot()), contractor_of(document.kontrahent), document.data_ksg().text(),
                                    (is_payout ? "-" : "") + text_of(document.kwota)}));
            vat += is_payout ? -document.kwota_vat() : document.kwota_vat();
        }
        demand(place.vat_stan() == vat, "the VAT account of " + trim(place.skrot()) + " differs from its documents");
    }
    for (const CashDocument& each : model.cash) {
        typed.insert(words({each.place, each.contractor, ::text_of(each.day), ::text_of(each.amount)}));
        expected[each.place] += each.amount;
    }
    compare("cash documents", documents, typed);
    compare("the balances of cash desks and banks", balances, expected);

    // The last booked statement in the list wins, and one in another state leaves the figure as it
    // was. With none booked the opening balance remains.
    Grosze closing = opening_balance;
    for (const Statement& statement : model.statements)
        closing = statement.state == Statement::booked ? statement.closing : closing;
    demand(balances.at(places.back()) + opening_balance == closing, "the bank's balance is not that of its last statement");
}

}

void check_records(Model& model, Day today)
{
    check_documents_and_payments(model);
    check_left_to_pay(model);
    // Day 0 also brings the comparisons that hold only for today; the other round asks the lists
    // and the balance for a past day.
    for (const int days_ago : {0, 20})
        check_lists_and_balances(model, today - std::chrono::days{days_ago}, today);
    check_cash(model);
}
