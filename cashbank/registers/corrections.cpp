/*
 * Sets the balance of a register, or that of a bank's VAT account, either from its documents or to
 * an amount that the user types. The two counted corrections hand their fields, their count and
 * their question to one shared loop, which writes opening balance plus movement in a transaction.
 * The typed balance has a form of its own and reads no documents. Both ways compare the balance
 * under the lock with the one seen before, and do not overwrite it when it has changed.
 */
#include "cashbank/registers/corrections.h"

#include "cashbank/registers/balances.h"
#include "cashbank/registers/registers.h"
#include "cashbank/registers/turnover.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/period.h"

#include <utility>

namespace dorva {

namespace {

// Declined: the count was stopped or the user said no. Refused: the reservation, the lock or the
// commit failed.
enum class Outcome { declined, refused, stored };

// One balance to correct. The references point into the record that correct() refreshes and locks,
// so they follow its current values.
struct Correction {
    MoneyField& balance;
    const MoneyField& opening;
    std::function<std::optional<Money>()> count; // what the documents have moved
    std::function<bool(Money moved)> confirm;
    // Runs inside the transaction, after the balance is set and before the commit.
    std::function<void()> also{};
};

// The count is repeated when another station has moved the balance meanwhile: its document would be missing from the new one.
Outcome correct(table::Kasa& kasa, const Correction& correction)
{
    while (true) {
        kasa.refresh();
        // Taken before the count, so that a booking made during the count or while the question is
        // open shows up in the comparison under the lock.
        const Money seen = correction.balance();
        const auto moved = correction.count();
        if (!moved || !correction.confirm(*moved))
            return Outcome::declined;
        const Reservation reserved{kasa};
        Transaction change;
        if (!reserved || !change.lock(kasa))
            return Outcome::refused;
        // Leaving the round here ends the transaction and the reservation with nothing written;
        // the next round counts and asks anew.
        if (correction.balance() != seen)
            continue;
        // With an opening balance of 1000.00 and documents that come to -250.00, 750.00 is stored,
        // whatever the old balance was.
        correction.balance = correction.opening() + *moved;
        if (correction.also)
            correction.also();
        return change.commit() ? Outcome::stored : Outcome::refused;
    }
}

void report_update(const table::Kasa& kasa)
{
    report_success("Stan "_t + words_for(kasa.typ()).genitive + " zostal` uaktualniony !"_t);
}

}

void correct_balance(table::Kasa& kasa)
{
    Money before;
    const auto count = [&] {
        // Each repeated count sets it again, so the question and the log name the balance that is
        // really replaced.
        before = kasa.stan();
        const Turnover turnover = turnover_of(kasa, {}, "przetwarzanie ...");
        return turnover.complete ? std::optional{turnover.net()} : std::nullopt;
    };
    const auto agrees = [&](Money moved) {
        const std::string whose = words_for(kasa.typ()).genitive;
        const auto shown = [](Money amount) { return transform(amount, "99 999 999 999 999.99"); };
        return confirm(false, "Czy skorygowac` stan "_t + whose + " ?",
                       {"Stan " + whose + " z dokumento`w wynosi: "_t + shown(moved),
                        "Bilans otwarcia " + whose + " wynosi:   " + shown(kasa.otwarcie()),
                        "Razem stan " + whose + " wynosi:        " + shown(kasa.otwarcie() + moved), "",
                        "Stan " + whose + " aktualny wynosi:     " + shown(before), ""});
    };
    if (correct(kasa, {kasa.stan, kasa.otwarcie, count, agrees, [&] { kasa.data_ksg = Date::today(); }}) != Outcome::stored)
        return;
    log_balance(cash_log::corrected_balance, before, kasa.stan());
    report_update(kasa);
}

std::optional<Money> st_vat_doki(const table::Kasa& kasa)
{
    // Zero, not nothing: nothing would tell the caller that the count was stopped.
    if (kasa.typ() == register_kind::cash_desk)
        return zero_zl;
    // Asks only about a document with split payment and a VAT amount; for the others the answer is
    // yes without a question.
    const auto may_skip = [](const table::KasaObr& document) {
        table::Dokument type;
        return !document.split_pay() || document.kwota_vat.empty() ||
               confirm(false, "Chcesz mimo to kontynuopwac` obliczenia?"_t,
                       {"Dokument: " + trim(document.dokument()),
                        find_document_type(type, document) ? "Bl`e`dnie okres`lony kierunek operacji w bazie dokumento`w!"_t
                                                           : "Brak w bazie dokumento`w!"_t,
                        "Wartos`c` dokumentu zostanie pominie`ta w obliczeniach."_t});
    };
    const Turnover turnover = turnover_of(kasa, {}, "obliczanie konta VAT z dokumento`w..."_t, may_skip);
    return turnover.complete ? std::optional{turnover.net_vat()} : std::nullopt;
}

void wyl_st_vat(table::Kasa& kasa)
{
    const auto agrees = [&](Money moved) {
        return confirm(true, "Chcesz skorygowac` stan konta?"_t,
                       {"Stan konta VAT z dokumento`w wynosi:  "_t + str(moved, 18, 2),
                        "Bilans otwarcia konta VAT wynosi:    " + str(kasa.vat_otwar(), 18, 2),
                        "Razem stan konta VAT wynosi:         " + str(kasa.vat_otwar() + moved, 18, 2), "",
                        "Stan aktualny konta VAT wynosi:      " + str(kasa.vat_stan(), 18, 2)});
    };
    const Outcome outcome = correct(kasa, {kasa.vat_stan, kasa.vat_otwar, [&] { return st_vat_doki(kasa); }, agrees});
    // A user who declined gets no message, since nothing was attempted.
    if (outcome != Outcome::declined)
        message(outcome == Outcome::stored ? "Stan konta VAT zostal` zaktualizowany!"_t
                                           : "Stan konta VAT nie zostal` zaktualizowany!"_t);
}

void type_balance(table::Kasa& kasa)
{
    const Reservation reserved{kasa};
    if (!reserved)
        return;
    const std::string whose = words_for(kasa.typ()).genitive;
    kasa.refresh();
    Money before = kasa.stan(), typed = before;
    // Runs each time the form is accepted. False keeps the form open, so that the amount can be
    // checked and confirmed again.
    const auto store = [&] {
        {
            // The inner block ends the transaction before the message below waits for the user.
            Transaction change;
            if (!change.lock(kasa))
                return false;
            if (kasa.stan() == before) { // else the typed balance would wipe out what another station has booked
                kasa.stan = typed;
                kasa.data_ksg = working_day();
                return change.commit();
            }
        }
        // The newly read balance becomes the one to compare with. Shown 500.00, now 620.00: this
        // attempt is refused, and the next is stored if the balance is still 620.00.
        const Money seen = std::exchange(before, kasa.stan());
        return refuse({"Na innym stanowisku stan "_t + whose + " zmienil` sie` z "_t + amount_text(seen) + " na " +
                           amount_text(before) + ".",
                       "Sprawdz` podana` kwote` i zatwierdz` ja` ponownie !"_t});
    };
    Form form{{13, 30, 16, 52}, "Podaj stan " + whose, confirm_hints};
    form.field(15, 32, {}, typed).picture(money_picture);
    form.accept([&] { return ask("Czy zmienic` stan "_t + whose + " ?", false) && store(); });
    form.abandon(leave_form);
    if (form.run() == key::esc)
        return;
    // `before` is the balance that store() compared last, not necessarily the one with which the
    // form opened.
    log_balance(cash_log::typed_balance, before, typed);
    report_update(kasa);
}

}
