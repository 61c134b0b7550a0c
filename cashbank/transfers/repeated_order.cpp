/*
 * Searches the registers of the current establishment for a payout that resembles the transfer,
 * and leaves the decision to the user when there is one. The first register with a match ends the
 * search with the user's answer. Without a match the money counts as new.
 */
#include "cashbank/transfers/repeated_order.h"

#include "cashbank/registers/balances.h"
#include "cashbank/registers/registers.h"
#include "cashbank/registers/turnover.h"
#include "cashbank/transfers/transfer.h"
#include "currency/rates.h"
#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "suite/parameters.h"

namespace dorva {

bool is_new_money(const Transfer& transfer)
{
    if (blank(transfer.kontrahent))
        return true;
    table::Kasa kasa;
    table::KasaObr document;
    // Refers to kasa and document themselves, so each call judges the records on which the two
    // cursors stand at that moment. The amounts must be equal exactly.
    const auto is_alike = [&] {
        return document.kwota() == transfer.kwota && direction_of(kasa, document.dokument()) == direction::payout;
    };
    for (Range registers = kasa.by_number.range(p_przds, p_zkld); registers.next();)
        if (same_currency(kasa.waluta(), transfer.waluta) &&
            selected_documents(document, kasa,
                               {transfer.data - days_between_books, transfer.data + days_between_books, transfer.kontrahent})
                .where(is_alike)
                .last())
            return confirm(false, "Czy przesl`ac` te` kwote` drugi raz ?"_t,
                           {place_and_name(kasa, document),
                            "to jux` wypl`ata "_t + amount_text(document.kwota()) + " dla tego kontrahenta."_t,
                            "Jes`li przelew jest wystawiony ponownie, odpowiedz \"Nie\" !"_t});
    return true;
}

}
