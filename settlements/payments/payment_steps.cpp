/*
 * Carries out what surrounds the saving of a payment: the transfer order before it, the warning if
 * saving fails, and afterwards the acknowledgement, cash desk, journal, interest and exchange
 * differences. Transfers, cash postings and journal entries take the name of the paid document
 * from one helper, so they agree on it. Steps that concern some of the documents work on a reduced
 * copy of the payment. The payment must have at least one part; a prepayment has one with document
 * number 0.
 */
#include "settlements/payments/payment_steps.h"

#include "accounting/posting/posting.h"
#include "accounting/posting/posting_choice.h"
#include "cashbank/documents/sending.h"
#include "cashbank/home_banking/transfer_file.h"
#include "cashbank/registers/posting.h"
#include "cashbank/transfers/titles.h"
#include "cashbank/transfers/transfer_order.h"
#include "currency/conversion.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "exchange/track_trace/activation.h"
#include "platform/console/dialog.h"
#include "settlements/interest/charges.h"
#include "settlements/interest/interest_documents.h"
#include "settlements/interest/rate_tables.h"
#include "settlements/payments/exchange_differences.h"
#include "settlements/payments/payments.h"
#include "settlements/payments/unpaid_documents.h"
#include "settlements/register/amount_to_book.h"
#include "settlements/register/amounts.h"
#include "suite/ask.h"
#include "suite/settings/settlement_settings.h"
#include "suite/side.h"
#include "tables/rozrach.h"

namespace dorva {

namespace {

// Reads the first part without a check, so the list of parts must not be empty.
bool is_prepayment(const Payment& payment)
{
    return payment.zaplaty.front().document == 0;
}

Money vat_of(const Payment& payment)
{
    return SumTab(payment.zaplaty, &Payment::Part::kw_podatku);
}

// Marked documents have no common name, and a prepayment has only its symbol.
struct PaidDocument {
    std::string dokument{}, nr_dowodu{};
    Date data_dok{};
};
// The fields stay empty for marked documents and when the record cannot be found; callers pass
// them on like that.
PaidDocument paid_document(const Payment& payment)
{
    if (is_prepayment(payment))
        return {std::string{settlement_type::prepayment.symbol(payment.oper_kier)}};
    table::Rozrach document;
    if (payment.marked || !document.go(payment.zaplaty.front().document))
        return {};
    return {document.dokument(), document.nr_dowodu(), document.data_dok()};
}

// The amount may be changed on the order if the payment is for one document or a prepayment and no
// cash document has fixed it. With several marked documents a new total could not be assigned to a
// single part. Their record numbers go along instead of a name.
Transfer transfer_of(const Payment& payment)
{
    const PaidDocument paid = paid_document(payment);
    return {.kontrahent = payment.kontrahent,
            .data = payment.data_zapl,
            .waluta = payment.waluta,
            .kwota = SumTab(payment.zaplaty),
            .zmiana_wplaty = !payment.marked && payment.cash_document == 0,
            .split_pay = payment.split_pay,
            .spl_pay_zb = payment.split_pay && payment.marked,
            .kw_podatku = vat_of(payment),
            .wybor = is_prepayment(payment) ? Transfer::Purpose::prepayment : Transfer::Purpose::documents,
            .dokument = paid.dokument,
            .nr_dowodu = paid.nr_dowodu,
            .data_dok = paid.data_dok,
            .document = payment.zaplaty.front().document,
            .zaplaty = payment.marked ? documents_of(payment) : std::vector<RecordNumber>{}};
}

// The payment with only those of its documents that pass the test.
Payment part_for(const Payment& payment, const DocumentTest& is_wanted)
{
    table::Rozrach document;
    Payment result = payment;
    // The record must be read before the test, which looks at the current one. A document that
    // cannot be read drops out, and the result may have no parts, so callers check for that before
    // they use it.
    std::erase_if(result.zaplaty, [&](const Payment::Part& part) { return !document.go(part.document) || !is_wanted(document); });
    return result;
}

// Converts the sum of the parts at a rate for the payment date. The result is empty when there is
// no conversion, and callers then post nothing.
std::optional<Converted> in_zloty(const Payment& payment)
{
    return przelicz_na_zl(SumTab(payment.zaplaty), {payment.waluta, payment.data_zapl, RateFor::income_tax, rr_waldzis()},
                          payment.oper_kier);
}

// `cash_document` is the one that has just been made for the payment; 0: none.
void post_to_journal(const Payment& payment, RecordNumber cash_document)
{
    const auto marks = marks_as_sent_to_accounting({cash_document}, CashDocuments::just_made);
    if (!goes_to_journal("Czy przesl`ac` dane do FK ?"_t))
        return;
    const auto zloty = in_zloty(payment);
    if (!zloty)
        return;
    const PaidDocument paid = paid_document(payment);
    SettlementAmounts amounts;
    // The VAT is converted at the same rate as the whole: 23.00 at a rate of 4.00 is posted as
    // 92.00. Without a cash document or a split the other amounts keep their defaults.
    if (cash_document && payment.split_pay) // what has passed through the bank account can be posted too, with its VAT
        amounts = amounts_to_post(payment.oper_kier, zloty->amount, round2(vat_of(payment) * zloty->rate));
    // Set after the split amounts, which replace the whole structure and would overwrite it.
    amounts.wartosc = zloty->amount;
    do_efki({.operacja = "r",
             .kontrahent = payment.kontrahent,
             .data_ksg = payment.data_zapl,
             .dok_zewn = paid.dokument,
             .nr_zewn = paid.nr_dowodu,
             .data_zewn = paid.data_dok,
             .waluta = payment.waluta,
             .wart_w_dew = is_pln(payment.waluta) ? zero_zl : SumTab(payment.zaplaty),
             .amounts = amounts,
             .roads = settlement_roads(),
             .czy_zapl = payment.oper_kier,
             .cash_document = cash_document,
             .with_first_line = marks});
}

std::optional<PostedCashDocument> post_to_cash_register(const Payment& payment)
{
    const PaidDocument paid = paid_document(payment);
    CashPosting posting{.czy_przeslac = rr_kasa(),
                        .waluta = payment.waluta,
                        .oper_kier = payment.oper_kier,
                        .data_dok = payment.data_zapl,
                        .kontrahent = payment.kontrahent,
                        .kwota = SumTab(payment.zaplaty),
                        .dok_zewn = paid.dokument,
                        .nr_zewn = paid.nr_dowodu,
                        .data_zewn = paid.data_dok,
                        .proposes_bank = payment.by_transfer,
                        .split_pay = payment.split_pay,
                        .kw_podatku = vat_of(payment)};
    if (!is_prepayment(payment))
        ttr_ini(false);
    // Marked documents leave the name fields above empty, so the posting gets the list of their
    // records and a description made from it.
    if (payment.marked) {
        posting.zaplaty = documents_of(payment);
        posting.za_co = getZaCo(posting.zaplaty);
        // The report needs to know how much went to which document; the posting itself holds just
        // the total.
        if (reports_track_trace())
            for (const Payment::Part& part : payment.zaplaty)
                posting.doki_ttr.push_back({part.document, part.kwota});
    }
    return inkasuj(posting);
}

void offer_to_charge_interest(const Payment& payment)
{
    // A document due on the 10th counts as late when paid on the 11th, not on the 10th. Interest
    // documents and notes are left out, so no interest is charged on interest.
    const Payment late = part_for(payment, [&](const table::Rozrach& document) {
        return payment.data_zapl > document.data_plat() && !is_interest_or_note(document.dokument());
    });
    if (late.zaplaty.empty() || !confirm(false, "Czy naliczac` odsetki dla wybranego rozrachunku ?"_t,
                                         {"Data zapl`aty jest po`z`niejsza nix` data pl`atnos`ci dokumentu !"_t}))
        return;
    // The rate tables come first; if they are missing, the second step is not tried. Either
    // failure ends the charging, while the payment itself stays.
    if (!Sa_odsetki() || !Ost_dok_noty(false, payment.oper_kier))
        return;
    odsetki_(late, ask_by_setting(rr_ods_dat(), "Podczas naliczania odsetek uwzgle`dniac` zapl`aty ?"_t));
}

void offer_differences(const Payment& payment)
{
    if (is_pln(payment.waluta))
        return;
    // Interest documents and notes are included just when posting to the journal is possible;
    // other documents of a foreign type are taken in either case.
    const Payment foreign = part_for(payment, [](const table::Rozrach& document) {
        return is_of_foreign_type(document) && (may_go_to_journal() || !is_interest_or_note(document.dokument()));
    });
    if (!foreign.zaplaty.empty() &&
        ask("Czy rozliczyc` ro`x`nice kursowe ?"_t, true, {"Zapl`acony dokument jest dokumentem dewizowym !"_t}))
        Roznice(foreign);
}

}

// Runs before the payment is saved and writes back what the order has settled. On false the caller
// must not treat the order as made, though by_transfer is already set.
bool make_transfer(Payment& payment)
{
    payment.by_transfer = true;
    // A prepayment goes on paper without goes_on_paper() being called.
    const bool on_paper = is_prepayment(payment) || goes_on_paper();
    Transfer transfer = transfer_of(payment);
    if (!(on_paper ? dr_przel(transfer) : pisz_przel(transfer, {.opis = getZaCo_lines(transfer.zaplaty)})))
        return false;
    // Kept so that recall_transfer can tell which order to withdraw if saving fails.
    payment.odnosnik = transfer.odnosnik;
    payment.order_file = transfer.plik;
    // The user may have changed the amount on the order. There is one part in this case, so the
    // new sum belongs to it, and its VAT is cut to fit: with VAT 23 and an amount lowered to 20,
    // the VAT becomes 20.
    if (transfer.zmiana_wplaty) {
        payment.zaplaty.front().kwota = transfer.kwota;
        payment.zaplaty.front().kw_podatku = within(transfer.kw_podatku, transfer.kwota);
    }
    return true;
}

// Withdraws nothing by itself: it tells the user what to do with an order that exists although the
// payment does not. Without an order file there is nothing to warn about.
void recall_transfer(const Payment& payment)
{
    if (!payment.order_file)
        return;
    Lines warning{"Zapl`ata nie zostal`a zapisana, a przelew jest jux` wystawiony."_t,
                  payment.has_printed_order() ? "Nie skl`adaj w banku wydrukowanego polecenia przelewu !"_t
                                              : "Nie wysyl`aj do banku pliku "_t + *payment.order_file + " !"};
    // A reference means that the transfer is also in the register, from which the user has to
    // remove it.
    if (!payment.odnosnik.empty())
        warning.push_back("Usun` ten przelew z ewidencji przelewo`w."_t);
    message(warning);
}

void offer_acknowledgement(const Payment& payment)
{
    const bool in_advance = is_prepayment(payment);
    if (payment.oper_kier != side::receivable || !ask(in_advance ? "Czy drukowac` potwierdzenie przedpl`aty nalex`nos`ci ?"_t
                                                                 : "Czy drukowac` potwierdzenie zapl`aty nalex`nos`ci ?"_t,
                                                      false))
        return;
    // A local copy, so nothing that happens to it while printing reaches the payment.
    Transfer received = transfer_of(payment);
    dr_przel(received, {.plik = in_advance ? "potwierp.txt" : "potwier.txt", .czy_pyt = false, .is_acknowledgement = true});
}

void post_interest(const Payment& payment)
{
    const Payment interest =
        part_for(payment, [](const table::Rozrach& document) { return is_interest_or_note(document.dokument()); });
    if (interest.zaplaty.empty() || !goes_to_book("Czy zaksie`gowac` odsetki (ksie`ga przych.-rozch.) ?"_t))
        return;
    // The rate comes from the sum of the interest parts and is applied to each of them below. An
    // amount of 10.00 at 4.25 is booked as 42.50; what counts is the sum paid now, not the value
    // of the document.
    const auto zloty = in_zloty(interest);
    table::Rozrach document;
    for (const Payment::Part& part : interest.zaplaty)
        if (zloty && document.go(part.document))
            z_do_ksieg({.oper_kier = document.oper_kier(),
                        .dokument = document.dokument(),
                        .nr_dowodu = trim(document.nr_dowodu()),
                        .kontrahent = document.kontrahent(),
                        .kwota = round2(part.kwota * zloty->rate)});
}

// Belongs after saving. Interest and exchange differences follow even when a cash document has
// booked the money, because that covers the cash and journal side alone.
void follow_payment(const Payment& payment)
{
    if (payment.cash_document == 0) { // otherwise a cash desk or bank account has booked the money already
        const auto posted = post_to_cash_register(payment);
        // The cash register goes first because the journal entry refers to its new record; if
        // nothing was posted there, 0 is passed and the journal is still offered.
        post_to_journal(payment, posted ? posted->record : 0);
    }
    post_interest(payment);
    offer_to_charge_interest(payment);
    offer_differences(payment);
}

}
