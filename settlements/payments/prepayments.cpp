/*
 * Turns prepayments into payments of a document. real_ppl runs offer, which proposes the oldest
 * suitable prepayment again and again until the document is paid, none is left or the user
 * declines. realise locks both records, splits a prepayment that is too large and settles the rest
 * of the work in one transaction. The original day of the money survives only in the text of
 * forma_zapl, which is_realised_prepayment and day_of_money read back.
 */
#include "settlements/payments/prepayments.h"

#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/screen.h"
#include "platform/table/transaction.h"
#include "settlements/payments/payment_steps.h"
#include "settlements/payments/payments.h"
#include "settlements/register/amounts.h"
#include "tables/kontrahe.h"

#include <algorithm>

namespace dorva {

namespace {

// Stored in records and recognised by its wording. If it changes, prepayments realised earlier are
// no longer known as such and their day cannot be read.
constexpr Text realised = "real. przedpl`aty ("_t;

// The prepayments that can pay the document, oldest first.
Range prepayments_for(const table::Rozrach& document, table::Platnosc& prepayment)
{
    return prepayment.by_contractor_and_number
        .range(document.przeds, document.zaklad, upper(document.oper_kier()), document.kontrahent,
               settlement_type::prepayment.symbol(document.oper_kier()), "", document.waluta)
        .sorted_by(prepayment.by_contractor_and_date);
}

// The values are the positions in the list that choose shows, so the order of both must agree.
enum Answer { gives_up, yes, no, another };

Answer ask_whether_to_realise(const table::Rozrach& document, const table::Platnosc& prepayment, bool propose)
{
    table::Kontrahe contractor;
    contractor.by_number.seek(document.przeds, document.kontrahent);
    return static_cast<Answer>(choose(
        "Czy zrealizowac` przedpl`ate` ?"_t, {"Tak", "Nie", "Wybierz inna` przedpl`ate`"_t}, propose ? yes : no,
        {"Dokument: " + document.dokument() + "-" + trim(document.nr_dowodu()) + ", dla kontrahenta:", trim(contractor.nazwa()),
         "Przedpl`ata z dnia "_t + prepayment.data_zapl().text() + " na kwote` "_t + amount_text(prepayment.kwota()) + " " +
             prepayment.waluta()}));
}

bool pick(const table::Rozrach& document, table::Platnosc& prepayment)
{
    Browse list{prepayment};
    list.column("Data", prepayment.data_zapl);
    list.column("Kwota " + document.waluta(), prepayment.kwota).picture("9 999 999 999 999.99");
    list.column("Uwagi", prepayment.uwagi);
    list.show(prepayments_for(document, prepayment));
    Screen screen{list, "Wykaz przedpl`at do dnia "_t + document.data_dok().text(), "Enter-Wybo`r,Esc-Powro`t"_t};
    screen.ends_on({key::enter});
    return screen.run() == key::enter;
}

std::string ask_remarks()
{
    std::string remarks(40, ' ');
    Form form{{10, 15, 13, 65}, "Uwagi", confirm_hints};
    form.field(12, 17, "Uwagi: ", remarks);
    // Esc leaves the remarks empty but does not stop the realisation.
    return form.run() != key::esc ? remarks : "";
}

// Cuts the prepayment down to what the document has to pay; the excess becomes a new prepayment.
bool split(Transaction& change, table::Platnosc& prepayment, const table::Rozrach& document)
{
    table::Platnosc rest;
    if (!change.append(rest))
        return false;
    // Copies the prepayment while it is still whole. With 100 prepaid and 60 to pay, the new
    // record keeps 40 and the old one 60.
    rest.take(prepayment);
    rest.kwota -= document.do_zaplaty();
    prepayment.kwota = document.do_zaplaty;
    if (prepayment.split_pay()) {
        // The VAT of the rest must fit into its amount. With 100 prepaid, 50 of it VAT, and a
        // document owing 60 with 5 of VAT, the rest is 40 and can hold 40 of VAT; the prepayment
        // therefore takes 10, not 5.
        const Money vat = prepayment.kw_podatku(), beyond_rest = within(vat - rest.kwota(), prepayment.kwota());
        prepayment.kw_podatku = std::max(std::min(vat, vat_to_pay(document)), beyond_rest);
        rest.kw_podatku -= prepayment.kw_podatku();
    }
    return true;
}

bool is_open(const table::Platnosc& prepayment)
{
    return is_prepayment(prepayment) && !prepayment.deleted();
}

void tell_it_is_gone()
{
    message({"Wybrana przedpl`ata wl`as`nie zostal`a usunie`ta lub"_t, "zrealizowana przez innego ux`ytkownika w sieci !"_t});
}

bool realise(table::Platnosc& prepayment, table::Rozrach& document, const std::string& remarks)
{
    Transaction change;
    // Checked under the locks, since much may have changed while the user was answering. The split
    // comes last, when nothing else stands in the way.
    if (!change.lock(document) || !change.lock(prepayment) || !is_open(prepayment) || document.do_zaplaty() <= zero_zl ||
        (prepayment.kwota() > document.do_zaplaty() && !split(change, prepayment, document)))
        return false;
    // Must precede the next line, which overwrites the day. Money of 5 March for an invoice of 10
    // March gets 10 March as its payment day, and 5 March stays in this text.
    prepayment.forma_zapl = realised + prepayment.data_zapl().text() + ")";
    prepayment.data_zapl = std::max(document.data_dok(), prepayment.data_zapl());
    prepayment.uwagi = remarks;
    settle(prepayment, document);
    return change.commit();
}

// Adds to `paid` what the user realises.
bool offer(table::Rozrach& document, bool propose, Money& paid)
{
    table::Platnosc prepayment;
    while (document.do_zaplaty() > zero_zl && prepayments_for(document, prepayment).first()) {
        const Answer answer = ask_whether_to_realise(document, prepayment, propose);
        // Leaving the pick list returns to the question, unless the prepayments have run out
        // meanwhile.
        if (answer == another && !pick(document, prepayment)) {
            if (!prepayments_for(document, prepayment).empty())
                continue;
            message("Brak przedpl`at do dnia "_t + document.data_dok().text() + " !");
            return true;
        }
        if (answer == no || answer == gives_up)
            return false;
        if (realise(prepayment, document, ask_remarks())) {
            // The amount after a split: 100 prepaid on a debt of 60 adds 60.
            paid += prepayment.kwota();
        } else {
            // Reads the record again to learn why it failed. If the prepayment is gone, the loop
            // goes on to the next one.
            prepayment.refresh();
            if (!is_open(prepayment))
                tell_it_is_gone();
            else if (document.do_zaplaty() <= zero_zl)
                message({"Przedpl`ata nie zostal`a zrealizowana."_t, "Dokument zostal` zapl`acony na innym stanowisku !"_t});
            else // a lock was refused
                return true;
        }
    }
    return true;
}

}

bool is_realised_prepayment(const table::Platnosc& payment)
{
    return payment.forma_zapl().starts_with(std::string_view{realised});
}

Date day_of_money(const table::Platnosc& payment)
{
    // realise puts the day right after the fixed wording, as ten characters.
    return is_realised_prepayment(payment) ? Date::from_text(part(payment.forma_zapl(), realised.size(), 10))
                                           : payment.data_zapl();
}

std::string loss_of_prepayment(Money amount, const std::string& currency)
{
    return "Przepadnie zrealizowana przedpl`ata: "_t + amount_text(amount) + " " + currency + " !";
}

void delete_prepayment(table::Platnosc& prepayment)
{
    // The test is repeated under the lock, because another station may have realised the
    // prepayment while the user was confirming.
    if (Transaction change; change.lock(prepayment) && is_prepayment(prepayment)) {
        change.erase(prepayment);
        (void)change.commit();
    }
    if (!is_prepayment(prepayment))
        tell_it_is_gone();
}

bool real_ppl(table::Rozrach& document, bool propose)
{
    Money paid;
    const bool goes_on = offer(document, propose, paid);
    // One posting for all prepayments realised here, dated with the document. It is made even if
    // the user declined a later one, as the earlier ones are already saved.
    if (paid != zero_zl)
        post_interest({.oper_kier = document.oper_kier(),
                       .kontrahent = document.kontrahent(),
                       .data_zapl = document.data_dok(),
                       .waluta = document.waluta(),
                       .zaplaty = {{document.number(), paid}}});
    return goes_on;
}

}
