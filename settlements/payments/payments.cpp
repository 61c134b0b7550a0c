#include "settlements/payments/payments.h"

#include "cashbank/registers/posting.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "settlements/register/amounts.h"
#include "suite/parameters.h"

#include <algorithm>

namespace dorva {

namespace {

using Part = Payment::Part;

Money sum(const std::vector<Part>& parts, Money Part::*of_part)
{
    Money sum;
    for (const Part& part : parts)
        sum += part.*of_part;
    return sum;
}

// Not when another station was quicker. A document can get more than it has to pay, but only as the user has seen it.
bool fits(const Part& part, const table::Rozrach& document)
{
    const Money owed = document.do_zaplaty();
    const auto [least, most] = std::minmax(owed, zero_zl);
    return !part.do_zaplaty || part.do_zaplaty == owed || (part.kwota >= least && part.kwota <= most);
}

void tell_what_has_changed(const Payment& payment)
{
    table::Rozrach document;
    for (const Part& part : payment.zaplaty)
        if (document.go(part.document) && (document.deleted() || !fits(part, document))) {
            const Money owed = document.do_zaplaty();
            return message(
                {"Zapl`ata nie zostal`a zapisana. Dokument "_t + document.dokument() + " " + trim(document.nr_dowodu()),
                 "zmieniono na innym stanowisku:"_t,
                 document.deleted() ? "Wybrany dokument nie istnieje w bazie danych !"_t
                 : owed == zero_zl  ? "Wybrany dokument jest jux` cal`kowicie zapl`acony !"_t
                                    : "Pozostal`o do zapl`aty "_t + trim(transform(owed)) + " " + document.waluta()});
        }
}

// A prepayment waits under the name of its type, on a side of its own.
void prepay(table::Platnosc& record, const Payment& payment)
{
    record.przeds = p_przds();
    record.zaklad = p_zkld();
    record.oper_kier = upper(payment.oper_kier);
    record.kontrahent = payment.kontrahent;
    record.dokument = settlement_type::prepayment.symbol(payment.oper_kier);
    record.waluta = payment.waluta;
}

// All stations lock documents in one order: none waits for another that waits for it.
bool lock_documents(Transaction& change, const Payment& payment)
{
    std::vector<RecordNumber> numbers;
    for (const Part& part : payment.zaplaty)
        if (part.document != 0)
            numbers.push_back(part.document);
    std::ranges::sort(numbers);
    table::Rozrach document;
    return std::ranges::all_of(numbers, [&](RecordNumber number) { return document.go(number) && change.lock(document); });
}

bool write(Transaction& change, Payment& payment)
{
    if (!lock_documents(change, payment))
        return false;
    table::Rozrach document;
    table::Platnosc record;
    for (Part& part : payment.zaplaty) {
        if ((part.document != 0 && !(document.go(part.document) && fits(part, document))) || !change.append(record))
            return false;
        record.data_zapl = payment.data_zapl;
        record.forma_zapl = payment.forma_zapl;
        record.uwagi = payment.uwagi;
        record.odnosnik = payment.odnosnik;
        record.kwota = part.kwota;
        record.split_pay = payment.split_pay;
        record.kw_podatku = part.kw_podatku;
        if (part.document == 0)
            prepay(record, payment);
        else
            settle(record, document);
        part.record = record.number();
    }
    return true;
}

}

Money Payment::kwota() const
{
    return sum(zaplaty, &Part::kwota);
}

Money Payment::kw_podatku() const
{
    return sum(zaplaty, &Part::kw_podatku);
}

bool zapis_zapl(Payment& payment)
{
    const bool done = [&] {
        Transaction change;
        return write(change, payment) && change.commit();
    }();
    if (!done)
        tell_what_has_changed(payment);
    return done;
}

namespace {

// Among documents of one name, that of the day.
bool find(table::Rozrach& document, const PaymentOfDocument& payment)
{
    Range namesakes =
        document.by_number.range(p_przds, p_zkld, payment.oper_kier, payment.dokument, payment.nr_dowodu, payment.kontrahent)
            .where([&] { return document.waluta() == payment.waluta || (is_pln(document.waluta()) && is_pln(payment.waluta)); });
    return namesakes.where([&] { return document.data_dok() == payment.data_dok; }).first() || namesakes.first();
}

enum class Outcome { refused, needless, written };

// What a correction has taken off its base it is paid itself.
Outcome pay(table::Rozrach& document, Payment& payment)
{
    Transaction change;
    if (!change.lock(document) || (is_correction(document) && !take_back_corrections(change, document)))
        return Outcome::refused;
    if (document.do_zaplaty() == zero_zl)
        return Outcome::needless;
    const bool done = write(change, payment) && settle_corrections(change, document) && change.commit();
    return done ? Outcome::written : Outcome::refused;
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
    table::Rozrach document;
    if (!find(document, asked)) {
        message("Brak w rozrachunkach zapisu o dokumencie, kto`rego dotyczy zapl`ata !"_t);
        return {};
    }
    Payment payment{.oper_kier = asked.oper_kier,
                    .kontrahent = asked.kontrahent,
                    .data_zapl = asked.data_zapl,
                    .forma_zapl = asked.forma_zapl,
                    .uwagi = asked.uwagi,
                    .waluta = is_pln(asked.waluta) ? "PLN" : asked.waluta,
                    .split_pay = asked.split_pay,
                    .zaplaty = {{document.number(), asked.kwota, asked.split_pay ? asked.kw_podatku : zero_zl}}};
    const Outcome outcome = pay(document, payment);
    return {outcome != Outcome::refused, outcome == Outcome::written && asked.to_cash_register && inkasuj(payment).posted};
}

}
