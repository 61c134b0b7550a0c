/*
 * Derives what a transfer is for, lets the user correct and confirm it, and enters it in the
 * register. subject_of returns raw texts that still have to be laid out into the title lines.
 * accept_order edits the transfer itself, and register_order takes title, date and amount from
 * there, so it belongs after the dialog.
 */
#include "cashbank/transfers/paper_order.h"

#include "cashbank/transfers/register_entry.h"
#include "cashbank/transfers/titles.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "suite/ask.h"
#include "suite/side.h"

namespace dorva {

Subject subject_of(const Transfer& transfer, const TransferOrder& order)
{
    using enum Transfer::Purpose;
    using Payee = Transfer::Payee;
    const std::string symbol = fit(trim(transfer.dokument), 3), day = transfer.data_dok.text();
    const Lines named{trim(transfer.nr_dowodu) + " z dnia: " + day};

    // The first matching case wins, so the order counts. Marked documents come before everything
    // else, even a payout.
    if (!transfer.zaplaty.empty())
        return {Subject::documents, "Zapl`aty za dokument(y):"_t, getZaCo_lines(transfer.zaplaty)};
    if (transfer.wybor == cash_payout || transfer.wybor == bank_payout)
        return {Subject::payout, "Wypl`ata z "_t + (transfer.wybor == cash_payout ? "kasy " : "banku ") + day, {transfer.tresc}};
    if (transfer.wybor == prepayment)
        return {Subject::prepayment, "Realizacji zapl`aty"_t};
    // Interest and interest notes are tested before the contractor case, which would otherwise
    // describe them as plain documents.
    if (settlement_type::interest.has(symbol))
        return {Subject::interest, "Zapl`aty odsetek:"_t, named};
    if (is_interest_note(symbol))
        return {Subject::note, "Zapl`aty noty odsetkowej:"_t, named};
    if (transfer.komu == Payee::contractor)
        return {Subject::document, "Zapl`aty za dokument:"_t, named};
    if (transfer.komu != Payee::establishment && transfer.kto != Transfer::Payer::establishment)
        return {Subject::given, trim(display(order.zaco1)), {display(order.zaco2)}};
    // No phrase and one empty detail: the title starts blank.
    return {};
}

bool accept_order(Transfer& transfer, const OrderDialog& dialog)
{
    constexpr std::string_view picture = "9 999 999 999.99";
    // The five title lines take rows 13 to 17, so the amount and date stand on row 18, or on row
    // 11 without a title.
    const int last = dialog.has_title ? 18 : 11;
    const bool to_office = transfer.komu == Transfer::Payee::tax_office || !dialog.has_title;
    Form form{{9, 5, last + 1, 75},
              "Polecenie przelewu " + (to_office ? "do urze`du skarbowego"_t : "dla kontrahenta"_t),
              confirm_hints};
    if (dialog.has_title) {
        form.label(11, 6, fit_centre(dialog.payee, 68), Colour::bold);
        form.label(13, 23, "Tytul`em:"_t);
        if (dialog.has_phrase)
            form.field(13, 32, "", transfer.za_co.front());
        for (std::size_t line = 1; line < transfer.za_co.size(); ++line)
            form.field(13 + static_cast<int>(line), 16, "", transfer.za_co[line]);
    }
    // The amount can be changed just when the transfer allows it, and must not be negative.
    form.field(last, 16, transfer.zmiana_wplaty ? "Podaj kwote`:  "_t : "   Na kwote`: "_t, transfer.kwota)
        .picture(picture)
        .editable([&] { return transfer.zmiana_wplaty; })
        .leave([&] { return transfer.kwota >= zero_zl; });
    form.field(last, 48, "Data:  ", transfer.data).editable([&] { return dialog.may_change_date; }).leave([&] {
        return !transfer.data.empty();
    });
    form.accept([&] {
        // Zero is questioned where the user could have entered another amount; a fixed zero passes
        // without a question.
        return !transfer.zmiana_wplaty || transfer.kwota != zero_zl || confirm(true, "Czy akceptujesz zerowa` wartos`c` ?"_t);
    });
    form.abandon(leave_form);
    return form.run() != key::esc;
}

void register_order(Transfer& transfer)
{
    // A transfer without a contractor is not registered, and its odnosnik stays as it was.
    if (blank(transfer.kontrahent))
        return;
    // Keeps the reference of the new entry, or an empty one when Add_przel returns none. The first
    // two title lines must exist.
    transfer.odnosnik = Add_przel({.co = registered::transfer,
                                   .oper_kier = std::string{side::payable},
                                   .kontrahent = transfer.kontrahent,
                                   .data = transfer.data,
                                   .wartosc = transfer.kwota,
                                   .waluta = transfer.waluta,
                                   .tytulem = trim(transfer.za_co[0]) + " " + trim(transfer.za_co[1])})
                            .value_or("");
}

}
