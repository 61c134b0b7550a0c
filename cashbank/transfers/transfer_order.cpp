/*
 * Issues a transfer order: dr_przel finds the template, completes date and currency, and lets
 * either the bank's form or the template print it. Registration and posting follow only after
 * printing, and only for payments from the establishment to a contractor. post_transfer takes the
 * amount to a cash desk or bank, offers it to the journal and ends in Rob_ksieg, which offers it
 * to the revenue-and-expense book.
 */
#include "cashbank/transfers/transfer_order.h"

#include "accounting/posting/book.h"
#include "accounting/posting/posting.h"
#include "accounting/posting/posting_choice.h"
#include "cashbank/documents/sending.h"
#include "cashbank/registers/posting.h"
#include "cashbank/registers/registers.h"
#include "cashbank/transfers/bank_form.h"
#include "cashbank/transfers/order_template.h"
#include "cashbank/transfers/paper_order.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/print/template.h"
#include "platform/text/number.h"
#include "records/detail_text.h"
#include "suite/ask.h"
#include "suite/period.h"
#include "suite/settings/settlement_settings.h"
#include "suite/settings/transfer_settings.h"

namespace dorva {

namespace {

// The form edits `day` in place, so the caller's value is what it proposes. Esc gives false.
bool ask_booking_day(Date& day)
{
    Form form{{10, 20, 13, 60}, "Data ksie`gowania"_t, confirm_hints};
    form.field(12, 22, "Podaj date` ksie`gowania: "_t, day).required();
    form.abandon(leave_form);
    return form.run() != key::esc;
}

// Reads za_co[0] and za_co[1], so the title must have two lines before this runs.
void post_transfer(const Transfer& transfer, bool proposes_bank)
{
    const auto recorded = inkasuj({.czy_przeslac = rr_kasa(),
                                   .oper_kier = std::string{direction::payout},
                                   .data_dok = transfer.data,
                                   .kontrahent = transfer.kontrahent,
                                   .kwota = transfer.kwota,
                                   .za_co = trim(transfer.za_co[0]),
                                   .uwagi = trim(transfer.za_co[1]),
                                   .przes2_roz = false,
                                   .proposes_bank = proposes_bank});
    // Without a cash document the number is 0, and the journal and the book are offered all the
    // same.
    const RecordNumber document = recorded ? recorded->record : 0;
    const auto marks = marks_as_sent_to_accounting({document}, CashDocuments::just_made);
    if (goes_to_journal("Czy przesl`ac` kwote` "_t + amount_text(transfer.kwota) + " do FK ?"))
        do_efki({.operacja = "r",
                 .kontrahent = transfer.kontrahent,
                 .data_ksg = transfer.data,
                 .waluta = "PLN",
                 .amounts = SettlementAmounts{.wartosc = transfer.kwota},
                 .roads = settlement_roads(),
                 .czy_zapl = std::string{direction::payout},
                 .cash_document = document,
                 .with_first_line = marks});
    Rob_ksieg(transfer.kwota, transfer.kontrahent);
}

}

bool dr_przel(Transfer& transfer, const TransferOrder& order)
{
    // Needed even when the bank's form does the printing: without a template the function ends
    // before the transfer is touched.
    const Template letter = order_template(order.plik);
    if (!letter)
        return false;
    pro.load();
    fill_defaults(transfer);
    const bool on_form = pro_orygin() && !order.is_acknowledgement;
    if (!(on_form ? newprzel(transfer, order) : print_from_template(transfer, order, letter)))
        return false;
    // For other payers and payees the printed order is the whole job: it counts as success, but is
    // neither registered nor posted here.
    if (transfer.kto != Transfer::Payer::establishment || transfer.komu != Transfer::Payee::contractor)
        return true;
    if (!on_form && !order.is_acknowledgement) // money received is no transfer of ours
        register_order(transfer);
    // The amount is read after printing because the user may have changed it on the form. Zero is
    // not posted, even with do_kasy.
    if (order.do_kasy && transfer.kwota != zero_zl)
        post_transfer(transfer, is_order_template(order.plik));
    return true;
}

bool goes_on_paper()
{
    return ask_by_setting(rr_przel_f(), "Dokument przelewu w formie wydruku ?");
}

void Rob_ksieg(Money sumka, const std::string& kontrahent)
{
    // A zero amount is reported only where may_go_to_book allows entries in the book.
    if (sumka == zero_zl && may_go_to_book())
        return message("Kwota do ksie`gowania wynosi 0. Nie dokonano ksie`gowania !"_t);
    const std::string amount = amount_text(sumka);
    BookEntry entry{.data = working_day(), .kontrahent = kontrahent, .kolumna = book_column::other_costs, .wartosc = sumka};
    // The day is asked only after the user agrees to the entry. Esc there drops the whole entry
    // before an event or detail is chosen.
    if (!goes_to_book("Czy zaksie`gowac` kwote` "_t + amount + " w pozycji 'pozostal`e wydatki' ?"_t) ||
        !ask_booking_day(entry.data))
        return;
    entry.opis = choose_event(orr, orr_opis);
    entry.szczegol = Daj_szcz();
    if (ksieguj(entry) > 0)
        message("Zaksie`gowano kwote` "_t + amount + " !");
}

}
