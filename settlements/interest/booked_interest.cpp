/*
 * Finds how much of an interest payment the revenue-and-expense book holds already, so that the
 * same money is not entered twice. Book entries count with a minus and the register's payments
 * with a plus, in zloty; what is left over has yet to be booked, and the rest of the payment is
 * the answer.
 */
#include "settlements/interest/booked_interest.h"

#include "accounting/posting/book.h"
#include "currency/conversion.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "settlements/register/amounts.h"
#include "settlements/register/ledger_posting.h"
#include "settlements/reports/list_period.h"

namespace dorva {

BookedInterest find_booked_interest(const table::Rozrach& interest, Money paid, Date day)
{
    constexpr int some_weeks = 31;
    const Date since = interest.data_dok() - some_weeks; // interest that is charged again has another day
    const auto in_zloty = [&](Money amount, const std::string& currency, Date day_of_rate) {
        return expected_zloty(amount, {currency, day_of_rate, RateFor::income_tax}, interest.oper_kier());
    };
    // What was paid less what was booked. A note that is issued again has the next number, so notes are also counted together.
    Money own, together;
    const auto count = [&](std::string_view symbol, std::string_view number, Money amount) {
        const bool is_own = trim(number) == trim(interest.nr_dowodu()); // the book has no leading blanks
        // A note with another number still counts in `together`. If note 5 was booked with 100,
        // then issued again as 6 and paid with 100, `own` is 100 but `together` is 0, so both have
        // to limit what is left.
        if (!same(symbol, interest.dokument()) || !(is_own || is_interest_note(interest.dokument())))
            return false;
        own += is_own ? amount : zero_zl;
        together += amount;
        return true;
    };

    PostedDocuments entries;
    for (const PostedDocument& entry : booked_between(since, every_day.to, interest.kontrahent()))
        if (count(entry.dokument, entry.nr_dowodu, -entry.amount))
            entries.push_back(entry);
    // Without an entry in the book the answer is zero, and the payments need not be read.
    if (entries.empty())
        return {};
    table::Platnosc payment;
    for (Range payments = payments_in({since, every_day.to}, payment, interest.kontrahent(), interest.oper_kier());
         payments.next();)
        count(payment.dokument(), payment.nr_dowodu(), in_zloty(payment.kwota(), payment.waluta(), payment.data_zapl()));

    // Nothing left means that the whole payment is in the book; a partly booked one gives an
    // amount but no warning.
    const Money value = in_zloty(paid, interest.waluta(), day), left = within(within(own, value), together);
    return {value - left, left == zero_zl ? second_entry_warning(entries) : Lines{}};
}

}
