#include "settlements/payments/repeated_payment.h"

#include "accounting/accounts/books.h"
#include "accounting/posting/earlier_postings.h"
#include "accounting/posting/posting_choice.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "settlements/register/amounts.h"
#include "tables/fk_poz.h"

namespace dorva {

namespace {

bool is_of_payment_type(const table::FkNagl& header)
{
    table::Dokument type;
    return find_document_type(type, header.przeds(), books_keeper(), header.dokument()) && is_payment_type(type);
}

// Those of the payment's day that have put its amount, or its exchange difference, on the contractor's account.
EarlierPostings postings_like(const table::Rozrach& document, const table::Platnosc& payment, std::optional<Money> difference)
{
    table::FkNagl header;
    table::FkPoz line;
    const auto has_amount = [&] {
        if (line.kontrahent() != document.kontrahent())
            return false;
        if (difference)
            return line.wart_w_dew.empty() && abs(line.kwota()) == abs(*difference);
        return abs(is_pln(payment.waluta()) ? line.kwota() : line.wart_w_dew()) == abs(payment.kwota()) &&
               is_of_payment_type(header);
    };
    EarlierPostings found;
    for (Range all = header.by_external_document.range(document.przeds, document.zaklad, document.dokument, document.nr_dowodu);
         all.next();)
        if (header.data_ksg() == payment.data_zapl() && header.data_zewn() == document.data_dok() &&
            line.by_reference.range(header.przeds, header.zaklad, header.odnosnik).where(has_amount).first())
            found.emplace_back(header);
    return found;
}

}

std::vector<Money> other_payments(const table::Rozrach& document, const table::Platnosc& payment)
{
    std::vector<Money> amounts;
    table::Platnosc other;
    for (Range all = payments_of(document, other); all.next();)
        if (other.number() != payment.number() && (other.kwota() < zero_zl) == (payment.kwota() < zero_zl))
            amounts.push_back(abs(other.kwota()));
    return amounts;
}

bool goes_to_accounting_once(const std::string& question, const table::Rozrach& document, const table::Platnosc& payment,
                             std::optional<Money> difference)
{
    if (!may_go_to_accounting())
        return false;
    table::Platnosc other;
    const auto is_alike = [&] { return other.data_zapl() == payment.data_zapl() && abs(other.kwota()) == abs(payment.kwota()); };
    const EarlierPostings posted = postings_like(document, payment, difference);
    if (posted.empty() || posted.size() < payments_of(document, other).where(is_alike).count())
        return goes_to_accounting(question);
    return confirm(false, question,
                   {"W FK jest jux` zapis "_t + shortened(posted.back().name(), 30) + " z dnia " + payment.data_zapl().text(),
                    "na te` sama` kwote`. Przesl`anie doda drugi zapis !"_t});
}

}
