#include "cashbank/documents/sending.h"

#include "accounting/accounts/accounts.h"
#include "accounting/accounts/books.h"
#include "accounting/posting/journal_numbers.h"
#include "accounting/posting/posting.h"
#include "accounting/posting/posting_choice.h"
#include "cashbank/registers/balances.h"
#include "cashbank/registers/registers.h"
#include "contractors/contractors.h"
#include "currency/conversion.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "settlements/payments/payment_allocation.h"
#include "settlements/payments/sent_money.h"
#include "suite/operator.h"
#include "suite/parameters.h"
#include "suite/settings/settlement_settings.h"

#include <algorithm>
#include <iterator>
#include <map>

namespace dorva {

namespace {

// `known` warns that the money of a document that was not sent is there nevertheless. `stays` says what sending it again leaves.
bool is_to_be_sent(const TextField& status, Text where, const Lines& known, const Lines& stays = {})
{
    if (status() != "N") {
        Lines warning{"Wybrany dokument zostal` jux` przesl`any do "_t + where + " !"};
        std::ranges::copy(stays, std::back_inserter(warning));
        return confirm(false, "Czy przesl`ac` ponownie ?"_t, warning);
    }
    return known.empty() || confirm(false, "Czy mimo to przesl`ac` dokument do "_t + where + " ?", known);
}

// A document that went with its payment, or in a total, has no posting of its own.
Lines what_stays_in_accounting(const table::KasaObr& document)
{
    table::FkNagl own;
    return seek_zkld(own, p_zkld(), {document.dokument(), document.nr_dowodu(), document.data_ksg()})
               ? Lines{}
               : Lines{"Jego kwota jest tam w innym zapisie, kto`ry pozostanie !"_t};
}

// The account that a document was posted to tells whose document it was then: the contractor may have been changed since.
PostedDocument as_last_sent(const table::KasaObr& document)
{
    table::FkKonta account;
    if (document.konto.empty() || !find_account(account, accounting_year(document.data_ksg()), document.konto()))
        return {};
    return {document.dokument(),  document.nr_dowodu(), document.data_ksg(),
            account.kontrahent(), document.dok_zewn(),  document.nr_zewn()};
}

void send_to_accounting(const table::Kasa& kasa, table::KasaObr& document)
{
    const auto marks = marks_as_sent_to_accounting({document.number()});
    const PostedAlready earlier = was_sent_to_accounting(document) ? PostedAlready{} : find_posted_already(kasa, document);
    if (!is_to_be_sent(document.status1, "modul`u FK"_t, earlier.warning, what_stays_in_accounting(document)))
        return;
    const std::string side = direction_of(kasa, document.dokument());
    const auto zloty =
        przelicz_na_zl(document.kwota(), {kasa.waluta(), document.data_ksg(), RateFor::income_tax, rr_waldzis()}, side);
    if (!zloty || !has_posting_road())
        return;
    const Money vat = document.split_pay() ? round2(document.kwota_vat() * zloty->rate) : zero_zl;
    const PostingResult posted = do_efki({.operacja = "r",
                                          .kontrahent = document.kontrahent(),
                                          .dokument = document.dokument(),
                                          .nr_dowodu = document.nr_dowodu(),
                                          .data_ksg = document.data_ksg(),
                                          .dok_zewn = document.dok_zewn(),
                                          .nr_zewn = document.nr_zewn(),
                                          .data_zewn = document.data_zewn(),
                                          .waluta = kasa.waluta(),
                                          .wart_w_dew = is_pln(kasa.waluta()) ? zero_zl : document.kwota(),
                                          .amounts = amounts_to_post(side, zloty->amount, vat),
                                          .before_edit = {earlier.replaced.value_or(as_last_sent(document))},
                                          .is_addition = !was_sent_to_accounting(document),
                                          .roads = settlement_roads(),
                                          .with_first_line = marks});
    if (!posted.written)
        return;
    if (!blank(posted.rozr_konto))
        change_record(document, [&] { document.konto = posted.rozr_konto; });
    log_cash_operation();
}

// A prepayment has no number to be paid back to, so money that returns can only be stored as a prepayment of the other side.
bool may_settle_on(std::string_view side, const table::KasaObr& document)
{
    return !same(document.dok_zewn(), settlement_type::prepayment.symbol(direction::opposite(side))) ||
           confirm(false, "Czy mimo to przesl`ac` dokument do rozrachunko`w ?"_t,
                   {"Zwrot nie zmniejszy przedpl`aty, lecz be`dzie nowa` zapl`ata`"_t,
                    "po drugiej stronie rozrachunko`w. Przedpl`ate` zwro`cona` w cal`os`ci"_t,
                    "wystarczy skasowac` w przegla`dzie przedpl`at."_t});
}

// The payment marks the document as sent, in its own change.
void send_to_settlements(const table::Kasa& kasa, const table::KasaObr& document)
{
    if (!is_contractor(document.kontrahent()))
        return message("Brak mox`liwos`ci przesl`ania do rozrachunko`w - 'pusty' kontrahent !"_t);
    const std::string side = direction_of(kasa, document.dokument());
    if (!is_to_be_sent(document.status2, "rozrachunko`w"_t, find_paid_already(kasa, document)) || !may_settle_on(side, document))
        return;
    PaymentEntry payment{.oper_kier = side,
                         .kontrahent = document.kontrahent(),
                         .data_zapl = document.data_ksg(),
                         .forma_zapl = "z "_t + words_for(kasa.typ()).genitive,
                         .uwagi = payment_remark(document),
                         .split_pay = document.split_pay(),
                         .kwota = document.kwota(),
                         .kw_podatku = document.kwota_vat(),
                         .waluta = kasa.waluta(),
                         .dokument = document.dok_zewn(),
                         .nr_dowodu = document.nr_zewn(),
                         .data_dok = document.data_zewn(),
                         .cash_document = document.number()};
    table::Dokument paid;
    const bool is_refund = !document.nr_zewn.empty() && find_document_type(paid, p_przds(), p_zkld(), document.dok_zewn()) &&
                           paid.oper_kier() != payment.oper_kier;
    if (is_refund) {
        payment.oper_kier = direction::opposite(payment.oper_kier);
        payment.kwota = -payment.kwota;
        payment.kw_podatku = -payment.kw_podatku;
    }
    if (zapl_rozr(payment))
        log_cash_operation();
}

}

std::string payment_remark(const table::KasaObr& document)
{
    return document.dokument() + " " + trim(document.nr_dowodu()) + " " + document.data_ksg().text();
}

SettlementAmounts amounts_to_post(std::string_view side, Money amount, Money vat)
{
    if (side == direction::receipt)
        return {.wart_wpl = amount, .vat_wpl = vat};
    return side == direction::payout ? SettlementAmounts{.wart_wyp = amount, .vat_wyp = vat} : SettlementAmounts{};
}

// A repeated payment takes the mark away, but leaves the account that the document was posted to.
bool was_sent_to_accounting(const table::KasaObr& document)
{
    return document.status1() == "T" || !document.konto.empty();
}

bool was_sent_to_settlements(const table::KasaObr& document)
{
    return document.status2() == "T";
}

std::function<bool(Transaction&)> marks_as_sent_to_accounting(const std::vector<RecordNumber>& documents, bool are_unsent)
{
    const auto is_sent = [](const table::KasaObr& document) { return document.status1() == "T"; };
    table::KasaObr document;
    std::map<RecordNumber, std::pair<bool, Money>> known;
    for (const RecordNumber number : documents)
        if (document.go(number))
            known.emplace(number, std::pair{!are_unsent && is_sent(document), document.kwota()});
    return [=](Transaction& change) {
        table::KasaObr marked;
        for (const auto& [number, before] : known) {
            if (!change.lock(marked, number) || std::pair{is_sent(marked), marked.kwota()} != before)
                return false;
            marked.status1 = "T";
        }
        return true;
    };
}

void mark_as_sent_to_accounting(RecordNumber document)
{
    Transaction change;
    if (marks_as_sent_to_accounting({document})(change))
        (void)change.commit();
}

Lines what_stays_where_sent(const table::KasaObr& document)
{
    Lines warnings;
    if (was_sent_to_accounting(document))
        warnings.emplace_back("Zapis dokumentu pozostanie w FK !");
    if (was_sent_to_settlements(document))
        warnings.emplace_back("Zapl`ata z dokumentu, jes`li istnieje, pozostanie w rozrachunkach !"_t);
    return warnings;
}

bool Przeslij(const table::Kasa& kasa, table::KasaObr& document)
{
    const std::string both = "Fk+Rozrachunki", accounting = "Fk", settlements = "Rozrachunki";
    const bool may_account = keeps_full_accounting() && has_right("042"), may_settle = has_right("043");
    Lines targets;
    if (may_account && may_settle)
        targets.push_back(both);
    if (may_account)
        targets.push_back(accounting);
    if (may_settle)
        targets.push_back(settlements);
    targets.push_back("Rezygnacja");
    const int answer = choose("Wybrany dokument przesl`ac` do modul`u:"_t, targets);
    if (answer == 0 || answer == std::ssize(targets))
        return false;

    const auto reserved = Reservation::of_record(document); // no other station sends, changes or deletes it meanwhile
    if (!reserved || document.deleted())
        return true;
    const std::string& target = targets[static_cast<std::size_t>(answer) - 1];
    if (target != settlements)
        send_to_accounting(kasa, document);
    if (target != accounting)
        send_to_settlements(kasa, document);
    document.refresh();
    return true;
}

}
