#include "settlements/payments/repeated_payment.h"

#include "accounting/accounts/books.h"
#include "accounting/posting/earlier_postings.h"
#include "accounting/posting/posting_choice.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "settlements/payments/prepayments.h"
#include "settlements/register/amounts.h"
#include "tables/fk_poz.h"

#include <algorithm>
#include <utility>

namespace dorva {

namespace {

bool is_of_payment_type(const table::FkNagl& header)
{
    table::Dokument type;
    return find_document_type(type, header.przeds(), books_keeper(), header.dokument()) && is_payment_type(type);
}

// Whether the posting has put the payment's amount, or its exchange difference, on the contractor's account.
bool has_amount(const table::FkNagl& header, const table::Platnosc& payment, std::optional<Money> difference = {})
{
    table::FkPoz line;
    const auto fits = [&] {
        if (line.kontrahent() != payment.kontrahent())
            return false;
        if (difference)
            return line.wart_w_dew.empty() && abs(line.kwota()) == abs(*difference);
        return abs(is_pln(payment.waluta()) ? line.kwota() : line.wart_w_dew()) == abs(payment.kwota()) &&
               is_of_payment_type(header);
    };
    return line.by_reference.range(header.przeds, header.zaklad, header.odnosnik).where(fits).first();
}

// Those of the payment's day and amount that name the document.
EarlierPostings postings_like(const table::Rozrach& document, const table::Platnosc& payment, std::optional<Money> difference)
{
    table::FkNagl header;
    EarlierPostings found;
    for (Range all = header.by_external_document.range(document.przeds, document.zaklad, document.dokument, document.nr_dowodu);
         all.next();)
        if (header.data_ksg() == payment.data_zapl() && header.data_zewn() == document.data_dok() &&
            has_amount(header, payment, difference))
            found.emplace_back(header);
    return found;
}

// The amounts of the contractor's payments and prepayments of the same day, currency and direction, itself included.
std::vector<Money> amounts_of_that_day(const table::Platnosc& payment)
{
    std::vector<Money> amounts;
    table::Platnosc other;
    for (const std::string& side : {payment.oper_kier(), upper(payment.oper_kier())})
        for (Range all =
                 other.by_contractor_and_date.range(payment.przeds, payment.zaklad, side, payment.kontrahent, payment.data_zapl);
             all.next();)
            if (same_currency(other.waluta(), payment.waluta()) && (other.kwota() < zero_zl) == (payment.kwota() < zero_zl) &&
                !was_prepaid_on_another_day(other))
                amounts.push_back(other.kwota());
    return amounts;
}

// A posting keeps the name of the document that it was made for, also when its payment stands under another one by now.
bool are_all_posted(const table::Platnosc& payment)
{
    table::FkNagl header;
    Range of_that_day = header.by_date.range(payment.przeds, payment.zaklad, payment.data_zapl);
    return std::cmp_greater_equal(of_that_day.where([&] { return has_amount(header, payment); }).count(),
                                  std::ranges::count(amounts_of_that_day(payment), payment.kwota()));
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

Money paid_that_day(const table::Platnosc& payment)
{
    Money sum;
    for (const Money amount : amounts_of_that_day(payment))
        sum += abs(amount);
    return sum;
}

bool goes_to_accounting_once(const std::string& question, const table::Rozrach& document, const table::Platnosc& payment,
                             std::optional<Money> difference)
{
    if (!may_go_to_accounting())
        return false;
    table::Platnosc other;
    const auto is_alike = [&] {
        return other.data_zapl() == payment.data_zapl() && abs(other.kwota()) == abs(payment.kwota()) &&
               !was_prepaid_on_another_day(other);
    };
    const EarlierPostings posted = postings_like(document, payment, difference);
    if (posted.empty() || posted.size() < payments_of(document, other).where(is_alike).count() ||
        (!difference && !are_all_posted(payment)))
        return goes_to_accounting(question);
    return confirm(false, question,
                   {"W FK jest jux` zapis "_t + shortened(posted.back().name(), 30) + " z dnia " + payment.data_zapl().text(),
                    "na te` sama` kwote`. Przesl`anie doda drugi zapis !"_t});
}

}
