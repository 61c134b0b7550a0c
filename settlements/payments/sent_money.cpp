#include "settlements/payments/sent_money.h"

#include "cashbank/documents/sending.h"
#include "cashbank/registers/balances.h"
#include "contractors/contractors.h"
#include "settlements/payments/contractor_money.h"
#include "settlements/payments/prepayments.h"
#include "tables/fk_nagl.h"

#include <algorithm>

namespace dorva {

namespace {

// 0 when there is none.
RecordNumber find_entry(const table::Kasa& kasa, const table::KasaObr& document, const Book& book, const CashTest& was_sent)
{
    if (!is_contractor(document.kontrahent()))
        return 0;
    const SoughtMoney of_day{document.kontrahent(), kasa.waluta(), document.data_ksg(), document.data_ksg()};
    const Money amount = effect_of(direction_of(kasa, document.dokument()), document.kwota());
    const auto all = find_same_money(of_day, amount, book, was_sent);
    const auto own = std::ranges::find(all, document.number(), &SameMoney::document);
    return own == all.end() ? 0 : own->entry;
}

}

Lines find_paid_already(const table::Kasa& kasa, const table::KasaObr& document)
{
    table::Platnosc payment;
    if (!payment.go(find_entry(kasa, document, find_payments, was_sent_to_settlements)))
        return {};
    return {"W rozrachunkach jest jux` zapl`ata "_t + payment.dokument() + " " + shortened(trim(payment.nr_dowodu()), 20) +
                " z dnia " + day_of_money(payment).text(),
            "na te` sama` kwote`. Przesl`anie doda druga` zapl`ate` !"_t};
}

Lines find_posted_already(const table::Kasa& kasa, const table::KasaObr& document)
{
    table::FkNagl posted;
    return posted.go(find_entry(kasa, document, find_postings, was_sent_to_accounting)) ? warning_of(posted) : Lines{};
}

}
