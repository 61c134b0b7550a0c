#include "settlements/payments/payment_steps.h"

#include "accounting/posting/posting.h"
#include "cashbank/registers/posting.h"
#include "cashbank/transfers/transfers.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "settlements/interest/interest_notes.h"
#include "settlements/payments/exchange_differences.h"
#include "settlements/payments/payments.h"
#include "settlements/register/ledger_posting.h"
#include "settlements/register/posting_choice.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/settings/settlement_settings.h"
#include "tables/rozrach.h"

#include <algorithm>
#include <functional>

namespace dorva {

namespace {

bool is_prepayment(const Payment& payment)
{
    return payment.zaplaty.front().document == 0;
}

// Those of the paid documents that fit, with what each got.
Payment part_for(const Payment& payment, const std::function<bool(const table::Rozrach&)>& fits)
{
    table::Rozrach document;
    Payment result = payment;
    std::erase_if(result.zaplaty, [&](const Payment::Part& part) { return !document.go(part.document) || !fits(document); });
    return result;
}

std::optional<Converted> in_zloty(const Payment& payment)
{
    if (is_pln(payment.waluta))
        return Converted{payment.kwota(), 1};
    return przelicz_na_zl(payment.kwota(), {payment.waluta, payment.data_zapl, RateFor::income_tax, rr_waldzis()},
                          payment.oper_kier);
}

void post_to_accounting(const Payment& payment, bool in_register)
{
    if (!goes_to_accounting("Czy przesl`ac` dane do FK ?"_t))
        return;
    const auto zloty = in_zloty(payment);
    if (!zloty)
        return;
    PostingRequest request{.operacja = "r",
                           .kontrahent = payment.kontrahent,
                           .dokument = {},
                           .nr_dowodu = {},
                           .data_ksg = payment.data_zapl,
                           .dok_zewn = {},
                           .nr_zewn = {},
                           .data_zewn = {},
                           .waluta = payment.waluta,
                           .wart_w_dew = is_pln(payment.waluta) ? zero_zl : payment.kwota(),
                           .amounts = SettlementAmounts{.wartosc = zloty->amount},
                           .roads = settlement_roads(),
                           .czy_zapl = lower(payment.oper_kier)};
    if (table::Rozrach document; is_prepayment(payment)) {
        request.dok_zewn = settlement_type::prepayment.symbol(payment.oper_kier);
    } else if (payment.zaplaty.size() == 1 && document.go(payment.zaplaty.front().document)) {
        request.dok_zewn = document.dokument();
        request.nr_zewn = document.nr_dowodu();
        request.data_zewn = document.data_dok();
    }
    if (in_register && payment.split_pay) {
        auto& amounts = std::get<SettlementAmounts>(request.amounts);
        const bool received = payment.oper_kier == "s";
        (received ? amounts.wart_wpl : amounts.wart_wyp) = zloty->amount;
        (received ? amounts.vat_wpl : amounts.vat_wyp) = round2(payment.kw_podatku() * zloty->rate);
    }
    do_efki(request);
}

// The money for documents and a prepayment go on apart.
void pass_on(const Payment& payment)
{
    for (const bool in_advance : {false, true}) {
        Payment passed = payment;
        std::erase_if(passed.zaplaty, [=](const Payment::Part& part) { return (part.document == 0) != in_advance; });
        if (!passed.zaplaty.empty())
            post_to_accounting(passed, rr_kasa() <= 1 && inkasuj(passed).posted);
    }
}

void offer_acknowledgement(const Payment& payment)
{
    if (payment.oper_kier == "s" && ask(is_prepayment(payment) ? "Czy drukowac` potwierdzenie przedpl`aty nalex`nos`ci ?"_t
                                                               : "Czy drukowac` potwierdzenie zapl`aty nalex`nos`ci ?"_t,
                                        false))
        dr_potwier(payment);
}

void post_interest(const Payment& payment)
{
    const Payment interest =
        part_for(payment, [](const table::Rozrach& document) { return settlement_type::interest.has(document.dokument()); });
    if (interest.zaplaty.empty() || !goes_to_ledger("Czy zaksie`gowac` odsetki (ksie`ga przych.-rozch.) ?"_t))
        return;
    const auto zloty = in_zloty(interest);
    table::Rozrach document;
    for (const Payment::Part& part : interest.zaplaty)
        if (zloty && document.go(part.document))
            z_do_ksieg({.oper_kier = document.oper_kier(),
                        .dokument = document.dokument(),
                        .nr_dowodu = trim(document.nr_dowodu()),
                        .kontrahent = document.kontrahent(),
                        .kwota = round2(part.kwota * zloty->rate)});
}

void offer_interest(const Payment& payment)
{
    const Payment late = part_for(payment, [&](const table::Rozrach& document) {
        return payment.data_zapl > document.data_plat() && !settlement_type::interest.has(document.dokument()) &&
               !is_interest_note(document.dokument());
    });
    if (!late.zaplaty.empty() && confirm(false, "Czy naliczac` odsetki dla wybranego rozrachunku ?"_t,
                                         {"Data zapl`aty jest po`z`niejsza nix` data pl`atnos`ci dokumentu !"_t}))
        odsetki_(late);
}

void offer_differences(const Payment& payment)
{
    if (is_pln(payment.waluta))
        return;
    const Payment foreign = part_for(payment, [](const table::Rozrach& document) {
        table::Dokument type;
        return find_document_type(type, document.przeds(), document.zaklad(), document.dokument()) && type.dewizy() == "1";
    });
    if (!foreign.zaplaty.empty() &&
        ask("Czy rozliczyc` ro`x`nice kursowe ?"_t, true, {"Zapl`acony dokument jest dokumentem dewizowym !"_t}))
        Roznice(foreign);
}

}

bool make_transfer(Payment& payment)
{
    constexpr int printed = 1, asks = 3;
    const bool on_paper =
        rr_przel_f() == printed || (rr_przel_f() == asks && confirm(true, "Dokument przelewu w formie wydruku ?"));
    return on_paper ? dr_przel(payment) : pisz_przel(payment);
}

void offer_transfer(Payment& payment)
{
    if (!issues_transfers() || payment.oper_kier != "z" || !is_pln(payment.waluta) || payment.kwota() <= zero_zl)
        return;
    if (is_prepayment(payment) ? confirm(true, "Czy po zrealizowaniu przedpl`aty drukowac` polecenie przelewu ?"_t)
                               : confirm(false, "Czy po zapl`acie przygotowac` polecenie przelewu ?"_t))
        make_transfer(payment);
}

void follow_payment(const Payment& payment, bool booked)
{
    if (!booked && issues_transfers())
        offer_acknowledgement(payment);
    if (!booked)
        pass_on(payment);
    post_interest(payment);
    if (charges_interest())
        offer_interest(payment);
    if (settles_differences())
        offer_differences(payment);
}

}
