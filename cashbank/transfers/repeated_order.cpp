#include "cashbank/transfers/repeated_order.h"

#include "accounting/posting/book.h"
#include "cashbank/registers/balances.h"
#include "cashbank/registers/registers.h"
#include "cashbank/registers/turnover.h"
#include "cashbank/transfers/transfer.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "suite/parameters.h"
#include "tables/platnosc.h"
#include "tables/rozrach.h"

namespace dorva {

namespace {

constexpr int few_days = 5; // what is paid every week is new

Money owed_for_invoices(const std::string& kontrahent)
{
    table::Rozrach document;
    Money owed;
    for (Range all = document.by_contractor_and_number.range(p_przds, p_zkld, kontrahent, side::payable); all.next();)
        if (is_pln(document.waluta()) && !is_interest_or_note(document.dokument()))
            owed += document.do_zaplaty();
    return owed;
}

// The payment may have been typed before its order was written.
bool find_payment(table::Platnosc& payment, const BookEntry& order)
{
    return payment.by_contractor_and_date
        .range_between({p_przds, p_zkld, side::payable, order.kontrahent, order.data - few_days},
                       {p_przds, p_zkld, side::payable, order.kontrahent, order.data + few_days})
        .where([&] {
            return payment.kwota() == order.wartosc && payment.dok_komp.empty() && !is_interest_or_note(payment.dokument());
        })
        .first();
}

}

bool is_new_money(const Transfer& transfer)
{
    if (blank(transfer.kontrahent))
        return true;
    table::Kasa kasa;
    table::KasaObr document;
    const auto is_alike = [&] {
        return document.kwota() == transfer.kwota && direction_of(kasa, document.dokument()) == direction::payout;
    };
    for (Range registers = kasa.by_number.range(p_przds, p_zkld); registers.next();)
        if (same_currency(kasa.waluta(), transfer.waluta) &&
            selected_documents(document, kasa, {transfer.data - few_days, transfer.data + few_days, transfer.kontrahent})
                .where(is_alike)
                .last())
            return confirm(false, "Czy przesl`ac` te` kwote` drugi raz ?"_t,
                           {words_for(kasa.typ()).name + " " + trim(kasa.skrot()) + ": " + trim(document.dokument()) + " " +
                                shortened(trim(document.nr_dowodu()), 20) + " z dnia " + document.data_ksg().text(),
                            "to jux` wypl`ata "_t + amount_text(document.kwota()) + " dla tego kontrahenta."_t,
                            "Jes`li przelew jest wystawiony ponownie, odpowiedz \"Nie\" !"_t});
    return true;
}

Lines find_booked_cost(const BookEntry& entry)
{
    constexpr Text booked_with_document = "Koszt jest ksie`gowany z dokumentem. Przelew doda go drugi raz !"_t;
    if (const Money owed = owed_for_invoices(entry.kontrahent); owed >= entry.wartosc)
        return {"Kontrahent ma niezapl`acone dokumenty na kwote` "_t + amount_text(owed) + ".", booked_with_document};
    if (table::Platnosc payment; find_payment(payment, entry))
        return {"Te` kwote` za "_t + trim(payment.dokument()) + " " + shortened(trim(payment.nr_dowodu()), 20) +
                    " zapl`acono "_t + payment.data_zapl().text() + ".",
                booked_with_document};
    for (const BookedAmount& earlier : booked_under({{}, {}, entry.kontrahent, entry.data.year()})) // orders have no number there
        if (earlier.amount == entry.wartosc && std::abs(earlier.day - entry.data) <= few_days)
            return {"W ksie`dze jest jux` taki zapis z dnia "_t + earlier.day.text() + ".",
                    "Zaksie`gowanie doda drugi zapis, a poprzedni pozostanie !"_t};
    return {};
}

}
