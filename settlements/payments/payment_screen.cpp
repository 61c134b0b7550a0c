/*
 * Takes payments one after the other on a form that stays open. Contractor, date, form of payment
 * and split are collected in one entry, which zapl_rozr then turns into saved payments. The form
 * ends when the user abandons it.
 */
#include "settlements/payments/payment_screen.h"

#include "contractors/contractor_line.h"
#include "documents/picker.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "records/dictionaries.h"
#include "settlements/payments/payment_allocation.h"
#include "suite/ask.h"
#include "suite/period.h"
#include "suite/side.h"
#include "tables/platnosc.h"
#include "tables/rozrach.h"

namespace dorva {

void zaplata(std::string_view side)
{
    if (!open_tables({&rozrach, &platnosc, &dokument, &kontrahe}) || !has_document_types())
        return;

    // The cash document stays 0, so the payments typed here can go on to the cash desk and
    // accounting.
    PaymentEntry payment{.oper_kier = std::string{side}, .kontrahent = std::string{no_contractor}, .data_zapl = working_day()};
    payment.forma_zapl = fit("", static_cast<std::size_t>(platnosc.forma_zapl.width()));
    std::string skrot;
    const Window background{full_screen, side == side::receivable ? "Nalex`nos`ci"_t : "Zobowia`zania"_t};
    Form form{{2, 3, 7, 75},
              "Realizacja zapl`aty"_t,
              "F2/F3/F4-Kontrahenci,F8-Formy pl`at.,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t};
    contractor_line(form, 4, 5, skrot, payment.kontrahent, {.may_be_empty = false, .settlements = true});
    form.field(5, 5, "Data zapl`aty: "_t, payment.data_zapl).leave([&] {
        if (payment.data_zapl.empty())
            message("Data zapl`aty nie mox`e byc` pusta !"_t);
        return !payment.data_zapl.empty();
    });
    form.field(5, 30, "Forma: ", payment.forma_zapl).on(key::f8, [&] { pick_into(payment.forma_zapl, payment_forms); });
    form.field(6, 5, "Rozdzielona pl`atnos`c` (split payment)?: "_t, payment.split_pay);
    // Returning false keeps the form open for the next payment. The result of zapl_rozr is not
    // needed: whether it saved or the user gave up, the cursor returns to the contractor.
    form.accept([&] {
        zapl_rozr(payment);
        payment.dokument.clear(); // the other values stay for the next payment
        form.go_to(&skrot);
        return false;
    });
    form.abandon(leave_form);
    form.run();
}

}
