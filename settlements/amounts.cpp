/*
 * Keeps the amount still to be paid of a document, and the VAT within it, in step with its
 * payments and corrections. A payment is settled and taken back by plain subtraction and addition,
 * while a correction passes its negative amount to the base document and can fetch it back. The
 * searches link the records by their shared key fields and narrow the result further where those
 * fields are not unique. Only the base of a correction is locked here; the records passed in are
 * changed without a lock.
 */
#include "settlements/amounts.h"

#include "documents/types.h"
#include "platform/table/transaction.h"

namespace dorva {

namespace {

struct Owed {
    Money amount, vat;
};

// What the base of a correction has taken over from it.
Owed given_to_base(const table::Rozrach& correction)
{
    // What has left the correction went either to payments or to the base, so the payments are
    // taken off. With a value of -100, -20 still open and payments of -30, the base got -80 + 30 =
    // -50.
    Owed given{correction.wartosc() - correction.do_zaplaty(), correction.kw_podatku() - correction.kw_pod_doz()};
    table::Platnosc payment;
    Range payments = payments_of(correction, payment);
    while (payments.next()) {
        given.amount -= payment.kwota();
        given.vat -= payment.kw_podatku();
    }
    return given;
}

// Until 1995 amounts were in old zloty, 10000 to one: differences below a hundred of them are nothing.
void round_old_zloty(table::Rozrach& document)
{
    constexpr Money trifle = Money::from_grosze(100'00);
    // A difference of exactly 100.00 stays, and so does one on a document without a date.
    if (!document.data_dok.empty() && document.data_dok().year() < 1995 &&
        abs(document.do_zaplaty() - document.wartosc()) < trifle)
        document.do_zaplaty = document.wartosc;
}

// Interest documents name a base too, but take nothing off it.
bool has_base(const table::Rozrach& correction, table::Rozrach& base)
{
    return is_correction(correction) && find_base_of(correction, base);
}

}

bool is_prepayment(const table::Platnosc& payment)
{
    return payment.oper_kier() == "S" || payment.oper_kier() == "Z";
}

void settle(table::Platnosc& payment, table::Rozrach& document)
{
    // These copied fields are the link between the two records: payments_of and find_document_of
    // compare them all, so a payment that misses one would not be found again.
    payment.przeds = document.przeds;
    payment.zaklad = document.zaklad;
    payment.oper_kier = document.oper_kier;
    payment.kontrahent = document.kontrahent;
    payment.dokument = document.dokument;
    payment.nr_dowodu = document.nr_dowodu;
    payment.waluta = document.waluta;
    payment.rozr_odn = document.rozr_odn;
    // Must come before the subtraction. A payment of 50 without split payment, on a document with
    // 123 open and 23 of it VAT, leaves 73 and still 23; take_back later adds the same zero.
    if (!payment.split_pay())
        payment.kw_podatku = zero_zl;
    document.do_zaplaty -= payment.kwota();
    document.kw_pod_doz -= payment.kw_podatku();
}

// Reverses settle only while the payment still holds the amounts that were subtracted, so call it
// before they are edited.
void take_back(const table::Platnosc& payment, table::Rozrach& document)
{
    document.do_zaplaty += payment.kwota();
    document.kw_pod_doz += payment.kw_podatku();
}

Range payments_of(const table::Rozrach& document, table::Platnosc& payment)
{
    // The link is copied now, but `payment` is held by reference and moves with the range, so it
    // must outlive the range.
    return payment.by_contractor_and_number
        .range(document.przeds, document.zaklad, document.oper_kier, document.kontrahent, document.dokument, document.nr_dowodu,
               document.waluta)
        .where([&payment, link = document.rozr_odn()] { return payment.rozr_odn() == link; });
}

bool find_document_of(const table::Platnosc& payment, table::Rozrach& document)
{
    // The contractor comes before the side here, unlike in payments_of: the values have to follow
    // the order of this table's index.
    Range documents =
        document.by_contractor_and_number.range(payment.przeds, payment.zaklad, payment.kontrahent, payment.oper_kier,
                                                payment.dokument, payment.nr_dowodu, payment.waluta);
    return documents.where([&document, link = payment.rozr_odn()] { return document.rozr_odn() == link; }).first();
}

bool find_base_of(const table::Rozrach& correction, table::Rozrach& base)
{
    Range documents = base.by_number.range(correction.przeds, correction.zaklad, correction.oper_kier, correction.dokument_r,
                                           correction.nr_dow_r, correction.kontrahent);
    // A correction may carry the same symbol and number as its base, so its own record is left
    // out.
    documents = documents.where([&base, currency = correction.waluta(), self = correction.number()] {
        return base.waluta() == currency && base.number() != self;
    });
    RecordNumber found = 0;
    Date last;
    while (documents.next()) {
        // Picks the latest document dated no later than the correction. For a correction of 10
        // March, bases of 1 February, 5 March and 20 March give 5 March. A later one counts as
        // undated, and wins only if nothing better turns up.
        const Date day = base.data_dok() <= correction.data_dok() ? base.data_dok() : Date{};
        if (found == 0 || day > last) {
            found = base.number();
            last = day;
        }
    }
    // The loop has moved `base` past the chosen record, so it goes back there.
    return found != 0 && base.go(found);
}

Range corrections_of(const table::Rozrach& base, table::Rozrach& correction)
{
    return correction.by_base_document
        .range(base.przeds, base.zaklad, base.kontrahent, base.oper_kier, base.dokument, base.nr_dowodu)
        .where([&correction, number = base.number()] {
            // Several documents can share a symbol and number, so each candidate is traced to the
            // base that find_base_of would choose. That search moves its second argument, hence a
            // separate object.
            table::Rozrach corrected{correction};
            return has_base(correction, corrected) && corrected.number() == number;
        });
}

// The settings of the document type decide, not the sign of the amount. An unknown type is no
// correction.
bool is_correction(const table::Rozrach& document)
{
    table::Dokument type;
    return find_document_type(type, document.przeds(), document.zaklad(), document.dokument()) &&
           type.rozrach() == settlement_meaning::correction;
}

bool settle_correction(Transaction& change, table::Rozrach& correction)
{
    table::Rozrach base;
    // Only a correction that still has a negative amount can lower its base. Having nothing to do
    // is success; false means that the base could not be locked, and then neither record has
    // changed.
    if (correction.do_zaplaty() >= zero_zl || !has_base(correction, base))
        return true;
    if (!change.lock(base))
        return false;
    const Owed together{base.do_zaplaty() + correction.do_zaplaty(), base.kw_pod_doz() + correction.kw_pod_doz()};
    // The sum stays on one side and the other becomes zero. A base of 100 with a correction of -30
    // gives 70 and 0; a base of 20 gives 0 and -10. The VAT follows the side that keeps the
    // amount.
    const bool fits = together.amount >= zero_zl;
    base.do_zaplaty = fits ? together.amount : zero_zl;
    base.kw_pod_doz = fits ? together.vat : zero_zl;
    correction.do_zaplaty = fits ? zero_zl : together.amount;
    correction.kw_pod_doz = fits ? zero_zl : together.vat;
    return true;
}

bool take_back_correction(Transaction& change, table::Rozrach& correction)
{
    table::Rozrach base;
    // Worked out before the correction changes, as it is derived from its open amount. If a
    // correction of -30 has -10 left, -20 was given: the correction returns to -30 and the base
    // rises from 0 to 20.
    const Owed given = given_to_base(correction);
    if (given.amount == zero_zl || !has_base(correction, base))
        return true;
    if (!change.lock(base))
        return false;
    correction.do_zaplaty += given.amount;
    correction.kw_pod_doz += given.vat;
    base.do_zaplaty -= given.amount;
    base.kw_pod_doz -= given.vat;
    round_old_zloty(base);
    return true;
}

}
