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
    const Date day = document.data_ksg();
    const SoughtMoney near = widened({document.kontrahent(), kasa.waluta(), day, day}), all = widened(near);
    MoneyEntries entries = book(all), sent = find_cash_documents(all, was_sent),
                 unsent = find_cash_documents(near, std::not_fn(was_sent));
    match(sent, entries);
    const auto found = match(unsent, entries);
    const auto own = std::ranges::find(found, document.number(), &SameMoney::document);
    return own == found.end() ? 0 : own->entry;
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
