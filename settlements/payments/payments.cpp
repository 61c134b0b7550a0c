/*
 * Writes payments and takes them off the debts of settlement documents. zapis_zapl saves a payment
 * that may have several parts, while zaplac saves a single one whose document is named by symbol
 * and number. Both look at the debt again after locking, since another station may have paid in
 * between, and both keep their writes in one Transaction that ends with commit. zaplac then offers
 * the amount to the cash register, after that change is closed.
 */
#include "settlements/payments/payments.h"

#include "cashbank/registers/posting.h"
#include "contractors/picks.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "settlements/register/amounts.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "tables/kasa_obr.h"

namespace dorva {

namespace {

using Part = Payment::Part;

// An amount above the debt is accepted only while the debt is what the user saw: another station may have paid meanwhile.
bool is_still_payable(const Part& part, const table::Rozrach& document)
{
    const Money owed = document.do_zaplaty();
    // Without a remembered debt there is nothing to compare. If the user saw 100 and pays 120,
    // that passes while 100 is still owed and is refused once 70 is owed; a payment of 50 passes
    // in both cases.
    return !part.do_zaplaty || part.do_zaplaty == owed || part.kwota == within(part.kwota, owed);
}

void tell_what_has_changed(const Payment& payment)
{
    // Reads the documents anew, after the save has failed, and stops at the first one that is
    // deleted or no longer payable.
    table::Rozrach document;
    for (const Part& part : payment.zaplaty)
        if (document.go(part.document) && (document.deleted() || !is_still_payable(part, document))) {
            const Money owed = document.do_zaplaty();
            return message(
                {"Zapl`ata nie zostal`a zapisana. Dokument "_t + document.dokument() + " " + trim(document.nr_dowodu()),
                 "zmieniono na innym stanowisku:"_t,
                 document.deleted() ? "Wybrany dokument nie istnieje w bazie danych !"_t
                 : owed == zero_zl  ? "Wybrany dokument jest jux` cal`kowicie zapl`acony !"_t
                                    : "Pozostal`o do zapl`aty "_t + amount_text(owed) + " " + document.waluta()});
        }
}

// A prepayment has the symbol of its type in place of a document, and its side in capitals.
void prepay(table::Platnosc& record, const Payment& payment)
{
    // prepayments_for searches by these same values, so a change here needs the same change there.
    record.przeds = p_przds();
    record.zaklad = p_zkld();
    record.oper_kier = upper(payment.oper_kier);
    record.kontrahent = payment.kontrahent;
    record.dokument = settlement_type::prepayment.symbol(payment.oper_kier);
    record.waluta = payment.waluta;
}

void fill(table::Platnosc& record, const Payment& payment, const Part& part)
{
    record.data_zapl = payment.data_zapl;
    record.forma_zapl = payment.forma_zapl;
    record.uwagi = payment.uwagi;
    record.odnosnik = payment.odnosnik;
    record.kwota = part.kwota;
    record.split_pay = payment.split_pay;
    record.kw_podatku = payment.split_pay ? part.kw_podatku : zero_zl;
}

bool mark_as_sent(Transaction& change, RecordNumber number)
{
    table::KasaObr cash_document;
    if (!cash_document.go(number) || !change.lock(cash_document))
        return false;
    cash_document.status2 = "T";
    return true;
}

bool write(Transaction& change, Payment& payment)
{
    // All documents are locked before the first is read, so the debts checked below cannot change
    // until the end of the transaction. A false from here on leaves the change without a commit,
    // with the earlier parts in it.
    if ((payment.cash_document != 0 && !mark_as_sent(change, payment.cash_document)) ||
        !lock_documents(change, documents_of(payment)))
        return false;
    table::Rozrach document;
    table::Platnosc record;
    for (Part& part : payment.zaplaty) {
        if ((part.document != 0 && !(document.go(part.document) && is_still_payable(part, document))) || !change.append(record))
            return false;
        fill(record, payment, part);
        if (part.document == 0)
            prepay(record, payment);
        else
            settle(record, document);
        // Set before the commit, so the number counts only when zapis_zapl returns true.
        part.record = record.number();
        // A refund reopens a paid invoice, whose corrections may wait for that.
        if (part.document != 0 && part.kwota < zero_zl && !settle_corrections(change, document))
            return false;
    }
    return true;
}

}

Money SumTab(const Payment::Parts& parts, Money Part::*amount)
{
    Money sum;
    for (const Part& part : parts)
        sum += part.*amount;
    return sum;
}

std::vector<RecordNumber> documents_of(const Payment& payment)
{
    std::vector<RecordNumber> numbers;
    for (const Part& part : payment.zaplaty)
        if (part.document != 0)
            numbers.push_back(part.document);
    return numbers;
}

bool zapis_zapl(Payment& payment)
{
    // The transaction lives as long as this if statement. It is therefore over before the message
    // below waits for the user.
    if (Transaction change; lock_contractor(change, payment.kontrahent) && write(change, payment) && change.commit())
        return true;
    tell_what_has_changed(payment);
    return false;
}

namespace {

// Of documents with the same name, prefers that of the payment's currency and of the given day.
bool find(table::Rozrach& document, const PaymentOfDocument& payment, const std::string& symbol, const std::string& number)
{
    Range namesakes = document.by_number.range(p_przds, p_zkld, payment.oper_kier, symbol, number, payment.kontrahent);
    Range in_currency = namesakes.where([&] { return same_currency(document.waluta(), payment.waluta); });
    // Tries the strictest match first. For a payment in EUR for a document of 3 March, with
    // namesakes in PLN of 3 March and in EUR of 1 March, the second step takes the one in EUR.
    return in_currency.where([&] { return document.data_dok() == payment.data_dok; }).first() || in_currency.first() ||
           namesakes.first() || refuse({"Brak w rozrachunkach zapisu o dokumencie, kto`rego dotyczy zapl`ata !"_t});
}

// `needless` means that the debt was already zero under the lock; zaplac reports it as done but
// passes nothing to the cash register.
enum class Outcome { refused, needless, written };

Outcome pay(Payment& payment, table::Rozrach& filed, table::Rozrach& lowered)
{
    Part& part = payment.zaplaty.front();
    Transaction change;
    if (!lock_documents(change, {filed.number(), lowered.number()}) || !change.lock(filed) || !change.lock(lowered))
        return Outcome::refused;
    // zaplac has tested this before the lock; the debt may have been paid since.
    if (lowered.do_zaplaty() == zero_zl)
        return Outcome::needless;
    table::Platnosc record;
    if (!change.append(record))
        return Outcome::refused;
    part.record = record.number();
    fill(record, payment, part);
    file_under(record, filed);
    // Comes after file_under, so that the currency given by the caller stands.
    record.waluta = payment.waluta;
    // Money given back for a document that is not paid yet adds to that document's debt, whichever one the caller names.
    table::Rozrach& changed = part.kwota < zero_zl && filed.do_zaplaty() > zero_zl ? filed : lowered;
    // With -50 given back and 30 still owed on the filed document, that document goes up to 80. If
    // it owes nothing, the lowered one takes the 50.
    lower_by(record, changed);
    // A trifling remainder is not kept: a payment closes the document, a refund brings back its
    // whole value.
    if (is_old_zloty_trifle(changed))
        changed.do_zaplaty = part.kwota < zero_zl ? changed.wartosc() : zero_zl;
    return settle_corrections(change, changed) && change.commit() ? Outcome::written : Outcome::refused;
}

}

PaymentResult zaplac(const PaymentOfDocument& asked)
{
    constexpr Money largest = Money::from_grosze(99'999'999'999'99);
    if (asked.kwota == zero_zl)
        return {};
    if (asked.kwota > largest) {
        message("Przekroczona pojemnos`c` pola numerycznego !"_t);
        return {};
    }
    table::Rozrach lowered, filed;
    // Symbol and number fall back separately, so a caller may give just one of them for the
    // lowered document.
    if (!find(lowered, asked, blank(asked.dokument1) ? asked.dokument : asked.dokument1,
              blank(asked.nr_dowodu1) ? asked.nr_dowodu : asked.nr_dowodu1))
        return {};
    // Nothing left to pay ends the call before the other document is looked for.
    if (lowered.do_zaplaty() == zero_zl)
        return {.done = true};
    if (!find(filed, asked, asked.dokument, asked.nr_dowodu))
        return {};

    // The part names the document of filing. It carries no remembered debt, because pay makes its
    // own check.
    const Part part{filed.number(), asked.kwota, asked.split_pay ? asked.kw_podatku : zero_zl};
    Payment payment{.oper_kier = asked.oper_kier,
                    .kontrahent = asked.kontrahent,
                    .data_zapl = asked.data_zapl,
                    .forma_zapl = asked.forma_zapl,
                    .uwagi = asked.uwagi,
                    .waluta = is_pln(asked.waluta) ? "PLN" : asked.waluta,
                    .split_pay = asked.split_pay,
                    .zaplaty = {part}};
    const Outcome outcome = pay(payment, filed, lowered);
    if (outcome == Outcome::refused && (filed.deleted() || lowered.deleted()))
        message("Brak w bazie rozrachunko`w zapisu o dokumencie, kto`rego dotyczy zapl`ata !"_t);
    if (outcome != Outcome::written)
        return {.done = outcome == Outcome::needless};
    // Must come before inkasuj, which gets the list with this document in it.
    if (asked.zaplaty)
        asked.zaplaty->push_back(lowered.number());
    if (!asked.to_cash_register)
        return {.done = true};
    // The payment is committed by now. If nothing is posted, it stays saved and only
    // in_cash_register tells the caller.
    const auto posted = inkasuj({.czy_przeslac = asked.mozna_do_kasy,
                                 .waluta = payment.waluta,
                                 .oper_kier = asked.oper_kier,
                                 .data_dok = asked.data_zapl,
                                 .kontrahent = asked.kontrahent,
                                 .kwota = asked.kwota,
                                 .dok_zewn = asked.dokument,
                                 .nr_zewn = asked.nr_dowodu,
                                 .data_zewn = asked.data_dok.empty() ? asked.data_zapl : asked.data_dok,
                                 .split_pay = asked.split_pay,
                                 .kw_podatku = part.kw_podatku,
                                 .zaplaty = asked.zaplaty ? *asked.zaplaty : std::vector<RecordNumber>{}});
    return {.done = true, .in_cash_register = posted.has_value()};
}

}
