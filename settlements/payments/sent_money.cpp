#include "settlements/payments/sent_money.h"

#include "cashbank/documents/sending.h"
#include "cashbank/transfers/transfer.h"
#include "contractors/contractors.h"
#include "settlements/payments/contractor_money.h"
#include "settlements/payments/prepayments.h"
#include "settlements/payments/repeated_payment.h"
#include "tables/fk_nagl.h"

#include <algorithm>

namespace dorva {

namespace {

// For money without a cash document `money.record` is 0. So is the result when there is no entry.
RecordNumber find_entry(const SoughtMoney& of_day, const MoneyEntry& money, const Book& book, const CashTest& was_sent)
{
    if (!is_contractor(of_day.kontrahent))
        return 0;
    const SoughtMoney near = widened(of_day), all = widened(near);
    MoneyEntries entries = book(all), sent = find_cash_documents(all, was_sent),
                 unsent = find_cash_documents(near, std::not_fn(was_sent));
    if (money.record == 0)
        unsent.push_back(money);
    match(sent, entries);
    const auto found = match(unsent, entries);
    const auto own = std::ranges::find(found, money.record, &SameMoney::document);
    return own == found.end() ? 0 : own->entry;
}

RecordNumber find_entry(const table::Kasa& kasa, const table::KasaObr& document, const Book& book, const CashTest& was_sent)
{
    const Date day = document.data_ksg();
    return find_entry({document.kontrahent(), kasa.waluta(), day, day}, {document.number(), day, document.kwota()}, book,
                      was_sent);
}

Lines warning_of_posting(RecordNumber entry)
{
    table::FkNagl posted;
    return posted.go(entry) ? warning_of(posted) : Lines{};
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
    const Lines same_money = warning_of_posting(find_entry(kasa, document, find_postings, was_sent_to_accounting));
    return same_money.empty() && is_contractor(document.kontrahent()) ? find_left_over_posting(kasa, document) : same_money;
}

Lines find_posted_already(const Transfer& order, RecordNumber document)
{
    return warning_of_posting(find_entry({order.kontrahent, order.waluta, order.data, order.data},
                                         {document, order.data, -order.kwota}, find_postings, was_sent_to_accounting));
}

}
