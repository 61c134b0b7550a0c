/*
 * Passes one cash document on to full accounting, to the settlements or to both, as the user
 * picks, while a reservation holds its record. For accounting the amount is converted to zloty,
 * put on the receipt or the payout side and handed to do_efki together with a step that marks the
 * document within the change that posts it. For the settlements the document becomes a
 * PaymentEntry, which is turned round when it refunds an external document. Both ways ask again
 * before a document goes out twice, and the document is read anew at the end.
 */
#include "cashbank/documents/sending.h"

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
#include "suite/operator.h"
#include "suite/parameters.h"
#include "suite/settings/settlement_settings.h"

#include <map>

namespace dorva {

namespace {

// A repeated payment takes the mark away, but leaves the account that the document was posted to.
bool was_sent_to_accounting(const table::KasaObr& document)
{
    return document.status1() == "T" || !document.konto.empty();
}

bool was_sent_to_settlements(const table::KasaObr& document)
{
    return document.status2() == "T";
}

bool is_to_be_sent(bool was_sent, Text where)
{
    // A document that was not sent before passes without a question, because the confirmation
    // stands behind the "or".
    return !was_sent ||
           confirm(false, "Czy przesl`ac` ponownie ?"_t, {"Wybrany dokument zostal` jux` przesl`any do "_t + where + " !"});
}

void send_to_accounting(const table::Kasa& kasa, table::KasaObr& document)
{
    // The step takes down the mark and the amount at this point, before any question, so a change
    // made later makes it refuse the posting.
    const auto marks = marks_as_sent_to_accounting({document.number()});
    const bool was_sent = was_sent_to_accounting(document);
    if (!is_to_be_sent(was_sent, "modul`u FK"_t))
        return;
    const std::string side = direction_of(kasa, document.dokument());
    const auto zloty =
        przelicz_na_zl(document.kwota(), {kasa.waluta(), document.data_ksg(), RateFor::income_tax, rr_waldzis()}, side);
    if (!zloty || !has_posting_road())
        return;
    // The tax takes the rate that was found for the whole amount, so both parts agree: 23.00 at a
    // rate of 4.30 becomes 98.90. Without split payment no tax is passed on.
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
                                          .never_posted = !was_sent,
                                          .roads = settlement_roads(),
                                          .with_first_line = marks});
    if (!posted.written)
        return;
    // The account is stored in a change of its own after the posting. A blank one is not written,
    // so an account from an earlier posting survives and still tells was_sent_to_accounting() that
    // the document went out.
    if (!blank(posted.rozr_konto))
        change_record(document, [&] { document.konto = posted.rozr_konto; });
    log_cash_operation();
}

// The payment marks the document as sent, in its own change.
void send_to_settlements(const table::Kasa& kasa, const table::KasaObr& document)
{
    if (!is_contractor(document.kontrahent()))
        return message("Brak mox`liwos`ci przesl`ania do rozrachunko`w - 'pusty' kontrahent !"_t);
    if (!is_to_be_sent(was_sent_to_settlements(document), "rozrachunko`w"_t))
        return;
    // The payment names the external document as the one being paid; the cash document itself goes
    // along in the remark and in cash_document.
    PaymentEntry payment{.oper_kier = direction_of(kasa, document.dokument()),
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
    // The type is looked up only for an external document with a number. A direction opposite to
    // the payment's means that money goes back: a payout of 100.00 against a document of a receipt
    // type is entered as a receipt of -100.00.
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
    // A side that is neither receipt nor payout leaves the amounts at their defaults.
    if (side == direction::receipt)
        return {.wart_wpl = amount, .vat_wpl = vat};
    return side == direction::payout ? SettlementAmounts{.wart_wyp = amount, .vat_wyp = vat} : SettlementAmounts{};
}

std::function<bool(Transaction&)> marks_as_sent_to_accounting(const std::vector<RecordNumber>& documents, CashDocuments origin)
{
    const auto state_of = [](const table::KasaObr& document) { return std::pair{document.status1() == "T", document.kwota()}; };
    table::KasaObr document;
    // Keyed by number, so a document listed twice is marked once; on a second pass it would
    // already carry the mark, differ from its expected state and refuse the change. The order of
    // the keys also makes stations lock shared records in the same sequence.
    std::map<RecordNumber, std::pair<bool, Money>> expected;
    // A number that go() cannot find is left out, and is neither checked nor marked later. For
    // just_made the expected mark is false whatever status1 says, while the amount is read either
    // way.
    for (const RecordNumber number : documents)
        if (document.go(number))
            expected[number] = origin == CashDocuments::just_made ? std::pair{false, document.kwota()} : state_of(document);
    // The expected states are captured by copy, so the step can run after this function has
    // returned.
    return [=](Transaction& change) {
        table::KasaObr marked;
        for (const auto& [number, state] : expected) {
            // The comparison follows the lock, so that nobody alters the record between the check
            // and the mark. One mismatch refuses the change, including documents already marked in
            // this loop.
            if (!change.lock(marked, number) || state_of(marked) != state)
                return false;
            marked.status1 = "T";
        }
        return true;
    };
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

// True tells that a target was chosen, not that something was sent: a failed reservation, a
// deleted record and a declined question end with true as well.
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
    // This entry goes last, so its number equals the size of the list whatever the rights allow. A
    // user who may only settle sees Rozrachunki as 1 and Rezygnacja as 2.
    targets.push_back("Rezygnacja");
    const int answer = choose("Wybrany dokument przesl`ac` do modul`u:"_t, targets);
    if (answer == 0 || answer == std::ssize(targets))
        return false;

    const auto reserved = Reservation::of_record(document); // no other station sends, changes or deletes it meanwhile
    if (!reserved || document.deleted())
        return true;
    // Positions in the menu shift with the rights, so the target is told by its text. The joint
    // target differs from both single names and therefore runs through both steps; the settlements
    // follow even when nothing was posted.
    const std::string& target = targets[static_cast<std::size_t>(answer) - 1];
    if (target != settlements)
        send_to_accounting(kasa, document);
    if (target != accounting)
        send_to_settlements(kasa, document);
    // The mark in status1 is set through another record object, so this one holds the old values
    // until it is read again.
    document.refresh();
    return true;
}

}
