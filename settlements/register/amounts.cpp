/*
 * Moves amounts between documents, their payments and their corrections. A set-off is not read
 * from a record but derived: value less payments, less do_zaplaty, is what has moved away.
 * take_back_corrections() and the VAT calculations rest on that, so payments on file and
 * do_zaplaty must change in step. settle_corrections() moves refunds to a base, and
 * take_back_corrections() brings them home. Documents are related by name, and find_base_of()
 * chooses among namesakes of several years.
 */
#include "settlements/register/amounts.h"

#include "documents/types.h"
#include "platform/table/transaction.h"
#include "suite/settings/program_options.h"
#include "suite/side.h"

#include <algorithm>
#include <vector>

namespace dorva {

namespace {

struct Owed {
    Money amount, vat;
};

// The document's value and VAT less its payments, as if there were no corrections.
Owed unpaid(const table::Rozrach& document)
{
    Owed owed{document.wartosc(), document.kw_podatku()};
    table::Platnosc payment;
    for (Range payments = payments_of(document, payment); payments.next();) {
        owed.amount -= payment.kwota();
        owed.vat -= payment.kw_podatku();
    }
    return owed;
}

// What set-offs between corrections and bases have moved from this document to others.
Money moved_from(const table::Rozrach& document)
{
    // The sign follows the document. A correction of -100 that still has -40 to pay gives -60; its
    // base of 200, now at 140, gives +60. Within a family these cancel out.
    return unpaid(document).amount - document.do_zaplaty();
}

// The share of a correction's VAT that has gone to its base with the amount.
Money vat_moved_from(const table::Rozrach& correction)
{
    const Money value = correction.wartosc();
    // Takes VAT in proportion to the amount moved: with a value of -123, VAT of -23 and -61.50
    // moved, it is -11.50. within() keeps the share between 0 and 1, and the test of the value
    // also prevents a division by 0.
    return value < zero_zl ? round2(correction.kw_podatku() * (within(moved_from(correction), value) / double{value})) : zero_zl;
}

// The VAT that no split payment and no correction has taken off. Settling a document wipes kw_pod_doz, so whatever reopens the
// document starts from this.
Money unsettled_vat(const table::Rozrach& document)
{
    // What the document itself gave away as a correction comes off first. The shares of its own
    // corrections are negative, so adding them lowers the VAT: 46 and -11.50 leave 34.50.
    Money vat = unpaid(document).vat - vat_moved_from(document);
    table::Rozrach correction;
    for (Range corrections = corrections_of(document, correction); corrections.next();)
        vat += vat_moved_from(correction);
    return vat;
}

bool has_refund_left(const table::Rozrach& correction)
{
    // Both must be negative. A positive document below 0 is overpaid, and that is not a refund to
    // set off.
    return correction.wartosc() < zero_zl && correction.do_zaplaty() < zero_zl;
}

void set_off(table::Rozrach& correction, table::Rozrach& base)
{
    const Money owed = base.do_zaplaty();
    if (owed <= zero_zl || !has_refund_left(correction)) // another station has done it while a lock was awaited
        return;
    // With 100 owed and a correction of -30, the base takes all: the correction goes to 0 and the
    // base to 70. With only 20 owed, the part is -20: the base goes to 0 and -10 stays on the
    // correction. The VAT comes from the side that is used up.
    const bool base_takes_all = owed + correction.do_zaplaty() >= zero_zl;
    const Owed part = base_takes_all ? Owed{correction.do_zaplaty(), correction.kw_pod_doz()} : Owed{-owed, -base.kw_pod_doz()};
    correction.do_zaplaty -= part.amount;
    correction.kw_pod_doz -= part.vat;
    base.do_zaplaty += part.amount;
    base.kw_pod_doz += part.vat;
    bound_vat(correction);
    bound_vat(base);
}

// The documents with the name that the correction gives, of whatever year.
Range bases(const table::Rozrach& correction, table::Rozrach& base)
{
    return base.by_number
        .range(correction.przeds, correction.zaklad, correction.oper_kier, correction.dokument_r, correction.nr_dow_r,
               correction.kontrahent)
        .where([&base, currency = correction.waluta(), self = correction.number()] {
            // A correction may bear the very name that it refers to; it must not become its own
            // base.
            return base.waluta() == currency && base.number() != self;
        });
}

Range corrections(const table::Rozrach& base, table::Rozrach& correction)
{
    return correction.by_base_document
        .range(base.przeds, base.zaklad, base.kontrahent, base.oper_kier, base.dokument, base.nr_dowodu)
        .where([&correction, currency = base.waluta(), self = base.number()] {
            // Naming a base is not enough: the document must also act as a correction.
            return correction.waluta() == currency && correction.number() != self && acts_as_correction(correction);
        });
}

bool corrects(const table::Rozrach& correction, RecordNumber document)
{
    // Runs the full search for the base, because a name may fit documents of several years and
    // only one of them is the base.
    table::Rozrach base;
    return find_base_of(correction, base) && base.number() == document;
}

// The bases and corrections that may share amounts with the document; those of the right year come first.
std::vector<RecordNumber> relatives(const table::Rozrach& document)
{
    table::Rozrach other;
    std::vector<RecordNumber> likely, further;
    if (acts_as_correction(document))
        for (Range all = bases(document, other); all.next();)
            (corrects(document, other.number()) ? likely : further).push_back(other.number());
    for (Range all = corrections(document, other); all.next();)
        (corrects(other, document.number()) ? likely : further).push_back(other.number());
    likely.insert(likely.end(), further.begin(), further.end());
    return likely;
}

}

bool is_prepayment(const table::Platnosc& payment)
{
    return payment.oper_kier() == side::prepayment_received || payment.oper_kier() == side::prepayment_made;
}

bool lock_documents(Transaction& change, std::vector<RecordNumber> numbers)
{
    // The list is a copy, so sorting leaves the caller's order alone. Locking stops at the first
    // refusal.
    std::ranges::sort(numbers);
    table::Rozrach document;
    return std::ranges::all_of(numbers, [&](RecordNumber number) { return document.go(number) && change.lock(document); });
}

void settle(table::Platnosc& payment, table::Rozrach& document)
{
    // Filing comes first: it clears the VAT of a payment that is not split, and lower_by() then
    // subtracts what is left in that field.
    file_under(payment, document);
    lower_by(payment, document);
}

void file_under(table::Platnosc& payment, const table::Rozrach& document)
{
    payment.przeds = document.przeds;
    payment.zaklad = document.zaklad;
    payment.oper_kier = document.oper_kier;
    payment.kontrahent = document.kontrahent;
    payment.dokument = document.dokument;
    payment.nr_dowodu = document.nr_dowodu;
    payment.waluta = document.waluta;
    payment.rozr_odn = document.rozr_odn;
    payment.vat_odn = document.vat_odn;
    if (!payment.split_pay())
        payment.kw_podatku = zero_zl;
}

void lower_by(const table::Platnosc& payment, table::Rozrach& document)
{
    document.do_zaplaty -= payment.kwota();
    document.kw_pod_doz -= payment.kw_podatku();
    bound_vat(document);
}

void take_back(const table::Platnosc& payment, table::Rozrach& document)
{
    // Must be worked out before do_zaplaty grows, because moved_from() compares that field with
    // the payments on file. The payment is still among them, so its VAT has been subtracted and is
    // added again here.
    const Money vat = unsettled_vat(document) + payment.kw_podatku();
    document.do_zaplaty += payment.kwota();
    document.kw_pod_doz = vat;
    bound_vat(document);
}

void bound_vat(table::Rozrach& document)
{
    // Owed means on the same side of 0 as the value: below 0 for a negative document, above 0
    // otherwise.
    const auto is_owed = [&](Money amount) { return document.wartosc() < zero_zl ? amount < zero_zl : amount > zero_zl; };
    if (!is_owed(document.do_zaplaty()) || !is_owed(document.kw_pod_doz()))
        document.kw_pod_doz = zero_zl;
}

Money vat_to_pay(const table::Rozrach& document)
{
    // With 30 to pay and 46 in the VAT field, the answer is 30.
    return within(document.kw_pod_doz(), document.do_zaplaty());
}

Money within(Money amount, Money limit)
{
    // Works for limits of both signs: 15 within 10 gives 10, -15 within -10 gives -10, and -5
    // within 10 gives 0.
    return std::clamp(amount, std::min(limit, zero_zl), std::max(limit, zero_zl));
}

bool is_old_zloty_trifle(const table::Rozrach& document)
{
    constexpr Money trifle = Money::from_grosze(100'00);
    // A document without a date is not taken for an old one.
    return !document.data_dok.empty() && document.data_dok().year() < 1995 &&
           abs(document.do_zaplaty() - document.wartosc()) < trifle;
}

Money value_less_payments(const table::Rozrach& document)
{
    return unpaid(document).amount;
}

// The link decides, not the currency: another program may have stored a payment in another one.
Range payments_of(const table::Rozrach& document, table::Platnosc& payment)
{
    return payment.by_contractor_and_number
        .range(document.przeds, document.zaklad, document.oper_kier, document.kontrahent, document.dokument, document.nr_dowodu)
        .where([&payment, link = document.rozr_odn()] { return payment.rozr_odn() == link; });
}

bool find_document_of(const table::Platnosc& payment, table::Rozrach& document)
{
    Range documents = document.by_contractor_and_number.range(payment.przeds, payment.zaklad, payment.kontrahent,
                                                              payment.oper_kier, payment.dokument, payment.nr_dowodu);
    // The link decides among documents that share the same name.
    return documents.where([&document, link = payment.rozr_odn()] { return document.rozr_odn() == link; }).first();
}

bool refers_to(const table::Rozrach& correction, const table::Rozrach& base)
{
    return correction.dokument_r() == base.dokument() && correction.nr_dow_r() == base.nr_dowodu() &&
           correction.kontrahent() == base.kontrahent() && correction.oper_kier() == base.oper_kier() &&
           correction.waluta() == base.waluta();
}

bool find_base_of(const table::Rozrach& correction, table::Rozrach& base)
{
    RecordNumber found = 0;
    Date last;
    for (Range all = bases(correction, base); all.next();) {
        // A namesake younger than the correction counts with an empty date. For a correction of
        // 2023 and namesakes of 2021, 2022 and 2024, the one of 2022 wins. When all are younger,
        // the first one found stays.
        const Date day = base.data_dok() <= correction.data_dok() ? base.data_dok() : Date{};
        if (found == 0 || day > last) {
            found = base.number();
            last = day;
        }
    }
    // The loop has moved the cursor on, so it must go back to the record chosen.
    return found != 0 && base.go(found);
}

Range corrections_of(const table::Rozrach& base, table::Rozrach& correction)
{
    // corrections() finds by name, and corrects() drops those whose base is a namesake of another
    // year.
    return corrections(base, correction).where([&correction, number = base.number()] { return corrects(correction, number); });
}

bool is_correction(const table::Rozrach& document)
{
    table::Dokument type;
    return find_document_type(type, document) && type.rozrach() == settlement_meaning::correction;
}

bool acts_as_correction(const table::Rozrach& document)
{
    return (document.wartosc() < zero_zl && !document.nr_dow_r.empty()) || is_correction(document);
}

std::vector<RecordNumber> correction_family(const table::Rozrach& member)
{
    // Works on copies, so that the caller's cursor stays where it is.
    table::Rozrach document{member}, other{member};
    std::vector<RecordNumber> family{member.number()};
    const auto is_new = [&] { return std::ranges::find(family, other.number()) == family.end(); };
    // Climbs from correction to base, putting each base in front. is_new() ends the climb when two
    // documents name each other.
    while (acts_as_correction(document) && find_base_of(document, other) && is_new()) {
        family.insert(family.begin(), other.number());
        document.go(other.number());
    }
    // The list grows while it is walked, so corrections of corrections are found too; is_new()
    // keeps out repeats.
    for (std::size_t i = 0; i < family.size() && document.go(family[i]); ++i)
        for (Range all = corrections_of(document, other); all.next();)
            if (is_new())
                family.push_back(other.number());
    return family;
}

bool settle_corrections(Transaction& change, table::Rozrach& document)
{
    // The base is the document itself unless that is a correction, in which case find_base_of()
    // moves the cursor. With an unregistered base there is nothing to set off, which counts as
    // success.
    table::Rozrach base{document}, correction;
    if (!corrections_count() || (acts_as_correction(document) && !find_base_of(document, base)))
        return true;
    // Money that was paid for a lowering correction is set off with it. When that payment goes, the base has got too much.
    if (document.wartosc() < zero_zl && document.do_zaplaty() > zero_zl && base.number() != document.number() &&
        moved_from(document) < zero_zl && !take_back_corrections(change, document))
        return false;
    Range open = corrections_of(base, correction).where([&] { return has_refund_left(correction); });
    // Goes on until the base is paid up: 100 to pay with corrections of -30 and -90 becomes 70,
    // then 0, and -20 stays on the second. A correction deleted meanwhile is passed over; a
    // refused lock on an existing one ends the work.
    while (base.do_zaplaty() > zero_zl && open.next()) {
        if (change.lock(base) && change.lock(correction)) {
            if (refers_to(correction, base)) // another station may have renamed either document meanwhile
                set_off(correction, base);
        } else if (base.deleted()) // by another station: look for the base anew
            return settle_corrections(change, document);
        else if (!correction.deleted())
            return false;
    }
    return true;
}

// What was moved from the document may by now lie on another correction of its base, or on a namesake of another year. So the
// search goes on to the relatives of those that it has found, the nearest first.
bool take_back_corrections(Transaction& change, table::Rozrach& document)
{
    // Counts down to 0 as the parts come home, keeping its sign: positive for a base, negative for
    // a correction.
    Money moved = moved_from(document);
    table::Rozrach member, other;
    std::vector<RecordNumber> family{document.number()}, changed;
    for (std::size_t i = 0; i < family.size() && moved != zero_zl; ++i) {
        member.go(family[i]);
        for (const RecordNumber number : relatives(member)) {
            if (std::ranges::find(family, number) != family.end())
                continue;
            if (!other.go(number) || !change.lock(other))
                return false;
            if (!refers_to(other, member) && !refers_to(member, other)) // another station has renamed it
                continue;
            // Joins the family even when it has nothing to give, because its own relatives may
            // have.
            family.push_back(number);
            // Takes no more than the other document received and no more than is still missing.
            // With 60 missing on a base and a correction of -100 standing at -40, the part is 60:
            // the correction returns to -100 and the base rises by 60.
            const Money part = within(-moved_from(other), moved);
            if (part == zero_zl)
                continue;
            other.do_zaplaty -= part;
            document.do_zaplaty += part;
            moved -= part;
            // A remaining difference this small on an old document is dropped by restoring its
            // full value.
            if (is_old_zloty_trifle(other))
                other.do_zaplaty = other.wartosc;
            changed.insert(changed.end(), {number, document.number()});
        }
    }
    // VAT waits until the amounts are final, since unsettled_vat() reads do_zaplaty of the
    // document and of its corrections. A number listed twice does no harm: the result does not
    // depend on the old kw_pod_doz.
    for (const RecordNumber number : changed)
        if (other.go(number)) {
            other.kw_pod_doz = unsettled_vat(other);
            bound_vat(other);
        }
    return true;
}

bool erase_payment(Transaction& change, table::Platnosc& payment, table::Rozrach& document)
{
    // The order matters. take_back() counts on the payment being on file; settle_corrections()
    // needs it gone, or a payment of 100 would look like 100 received from other documents.
    take_back(payment, document);
    change.erase(payment);
    return settle_corrections(change, document);
}

}
