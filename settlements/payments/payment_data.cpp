/*
 * Runs the form on which the user states how much of a proposed amount is paid, in what form and
 * when. The fields write to a copy of the caller's data; their checks run as the user leaves them,
 * the date check on acceptance, and the copy goes back to the caller after that.
 */
#include "settlements/payments/payment_data.h"

#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/text/number.h"
#include "records/dictionaries.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "tables/forma_pl.h"

namespace dorva {

namespace {

// Zero is refused, and the sign must match. With 100 proposed, 40 passes and 120 does not; with
// -100, -40 passes while 40 and -120 do not.
bool is_part_of(Money amount, Money whole)
{
    return amount > zero_zl ? amount <= whole : amount < zero_zl && amount >= whole;
}

// An earlier payment date passes when p_wcz_zap() allows it; the same day passes without that.
bool is_in_time(const PaymentData& payment)
{
    const bool in_time = payment.data_zapl >= payment.data_dok || p_wcz_zap();
    if (!in_time)
        message({"Data zapl`aty musi byc` wie`ksza lub ro`wna "_t, "dacie wystawienia \"" + payment.data_dok.text() + "\" !"});
    return in_time;
}

}

bool daj_plat(PaymentData& payment)
{
    PaymentData edited = payment;
    edited.forma_plat = fit(payment.forma_plat, static_cast<std::size_t>(table::FormaPl{}.forma_plat.width()));
    edited.uwagi = fit(payment.uwagi, 40);
    edited.split_pay = payment.may_split && payment.split_pay;

    Form form{{7, 10, 15, 70}, "Wprowadz`"_t, confirm_hints};
    // A form that is not in the dictionary opens the pick list, whose result then decides whether
    // the field may be left.
    form.field(9, 12, "Forma zapl`aty: "_t, edited.forma_plat)
        .editable([&] { return edited.may_change_form; })
        .on(key::f2, [&] { pick_into(edited.forma_plat, payment_forms); })
        .leave([&] { return has_entry(payment_forms, edited.forma_plat) || pick_into(edited.forma_plat, payment_forms); });
    form.label(10, 12, "Wartos`c` proponowana do zapl`aty:"_t);
    form.shown(10, 47, [&] { return transform(edited.proposed) + " " + upper(edited.waluta); });
    form.field(11, 12, "Wartos`c` faktyczna do zapl`aty:"_t, edited.kwota).at(11, 47).picture(money_picture).leave([&] {
        return is_part_of(edited.kwota, edited.proposed);
    });
    form.choice(12, 12, "Rozdzielna pl`atnos`c: "_t, edited.split_pay, {"Tak", "Nie"})
        .editable([&] { return edited.may_split; })
        .leave([&] {
            if (!edited.split_pay)
                edited.kw_podatku = zero_zl;
            return true;
        });
    form.field(12, 38, "Podatek VAT: ", edited.kw_podatku).picture(money_picture).editable([&] { return edited.split_pay; });
    form.field(13, 12, "Data zapl`aty: "_t, edited.data_zapl).required();
    form.field(14, 12, "Uwagi o zapl`.: "_t, edited.uwagi);
    form.accept([&] { return is_in_time(edited); });
    form.abandon(leave_form);
    if (form.run() == key::esc)
        return false;
    // Repeated here because a split that was off from the start may still bring a VAT amount with
    // it.
    if (!edited.split_pay)
        edited.kw_podatku = zero_zl;
    payment = edited;
    return true;
}

}
