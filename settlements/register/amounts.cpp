#include "settlements/register/amounts.h"

#include "documents/types.h"
#include "platform/table/transaction.h"
#include "suite/settings/program_options.h"

#include <algorithm>
#include <vector>

namespace dorva {

namespace {

struct Owed {
    Money amount, vat;
};

// What corrections have moved from this document to others.
Owed moved_from(const table::Rozrach& document)
{
    Owed moved{document.wartosc() - document.do_zaplaty(), document.kw_podatku() - document.kw_pod_doz()};
    table::Platnosc payment;
    Range payments = payments_of(document, payment);
    while (payments.next()) {
        moved.amount -= payment.kwota();
        moved.vat -= payment.kw_podatku();
    }
    return moved;
}

void move(const Owed& part, table::Rozrach& from, table::Rozrach& to)
{
    from.do_zaplaty -= part.amount;
    from.kw_pod_doz -= part.vat;
    to.do_zaplaty += part.amount;
    to.kw_pod_doz += part.vat;
}

bool is_to_be_taken_off(const table::Rozrach& correction)
{
    return correction.wartosc() < zero_zl && correction.do_zaplaty() < zero_zl;
}

void take_off(table::Rozrach& correction, table::Rozrach& base)
{
    const Money owed = base.do_zaplaty();
    if (owed <= zero_zl || !is_to_be_taken_off(correction)) // another station was quicker
        return;
    const bool fits = owed + correction.do_zaplaty() >= zero_zl;
    move(fits ? Owed{correction.do_zaplaty(), correction.kw_pod_doz()} : Owed{-owed, -base.kw_pod_doz()}, correction, base);
}

// As much of it as the other one has got.
Money common(Money moved, Money moved_by_other)
{
    return moved > zero_zl ? std::clamp(-moved_by_other, zero_zl, moved) : std::clamp(-moved_by_other, moved, zero_zl);
}

// Until 1995 amounts were in old zloty, 10000 to one: differences below a hundred of them are nothing.
void round_old_zloty(table::Rozrach& document)
{
    constexpr Money trifle = Money::from_grosze(100'00);
    if (!document.data_dok.empty() && document.data_dok().year() < 1995 &&
        abs(document.do_zaplaty() - document.wartosc()) < trifle)
        document.do_zaplaty = document.wartosc;
}

// By name alone: also those of other years.
Range bases(const table::Rozrach& correction, table::Rozrach& base)
{
    return base.by_number
        .range(correction.przeds, correction.zaklad, correction.oper_kier, correction.dokument_r, correction.nr_dow_r,
               correction.kontrahent)
        .where([&base, currency = correction.waluta(), self = correction.number()] {
            return base.waluta() == currency && base.number() != self;
        });
}

Range corrections(const table::Rozrach& base, table::Rozrach& correction)
{
    return correction.by_base_document
        .range(base.przeds, base.zaklad, base.kontrahent, base.oper_kier, base.dokument, base.nr_dowodu)
        .where([&correction, currency = base.waluta(), self = base.number()] {
            return correction.waluta() == currency && correction.number() != self && is_correction(correction);
        });
}

bool corrects(const table::Rozrach& correction, RecordNumber document)
{
    table::Rozrach base;
    return find_base_of(correction, base) && base.number() == document;
}

// A record that has been waited for may have got another name meanwhile.
bool names(const table::Rozrach& correction, const table::Rozrach& base)
{
    return correction.dokument_r() == base.dokument() && correction.nr_dow_r() == base.nr_dowodu() &&
           correction.kontrahent() == base.kontrahent() && correction.oper_kier() == base.oper_kier() &&
           correction.waluta() == base.waluta();
}

// Whatever can have got amounts from the document, the likeliest first.
std::vector<RecordNumber> relatives(const table::Rozrach& document)
{
    table::Rozrach other;
    std::vector<RecordNumber> likely, further;
    if (is_correction(document))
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
    return payment.oper_kier() == "S" || payment.oper_kier() == "Z";
}

void settle(table::Platnosc& payment, table::Rozrach& document)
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
    document.do_zaplaty -= payment.kwota();
    document.kw_pod_doz -= payment.kw_podatku();
}

void take_back(const table::Platnosc& payment, table::Rozrach& document)
{
    document.do_zaplaty += payment.kwota();
    document.kw_pod_doz += payment.kw_podatku();
}

Money vat_to_pay(const table::Rozrach& document)
{
    const Money owed = document.do_zaplaty();
    const auto [least, most] = std::minmax(owed, zero_zl);
    return std::clamp(document.kw_pod_doz(), least, most);
}

Range payments_of(const table::Rozrach& document, table::Platnosc& payment)
{
    return payment.by_contractor_and_number
        .range(document.przeds, document.zaklad, document.oper_kier, document.kontrahent, document.dokument, document.nr_dowodu,
               document.waluta)
        .where([&payment, link = document.rozr_odn()] { return payment.rozr_odn() == link; });
}

bool find_document_of(const table::Platnosc& payment, table::Rozrach& document)
{
    Range documents =
        document.by_contractor_and_number.range(payment.przeds, payment.zaklad, payment.kontrahent, payment.oper_kier,
                                                payment.dokument, payment.nr_dowodu, payment.waluta);
    return documents.where([&document, link = payment.rozr_odn()] { return document.rozr_odn() == link; }).first();
}

bool find_base_of(const table::Rozrach& correction, table::Rozrach& base)
{
    RecordNumber found = 0;
    Date last;
    for (Range all = bases(correction, base); all.next();) {
        const Date day = base.data_dok() <= correction.data_dok() ? base.data_dok() : Date{};
        if (found == 0 || day > last) {
            found = base.number();
            last = day;
        }
    }
    return found != 0 && base.go(found);
}

Range corrections_of(const table::Rozrach& base, table::Rozrach& correction)
{
    return corrections(base, correction).where([&correction, number = base.number()] { return corrects(correction, number); });
}

bool is_correction(const table::Rozrach& document)
{
    table::Dokument type;
    return find_document_type(type, document.przeds(), document.zaklad(), document.dokument()) &&
           type.rozrach() == settlement_meaning::correction;
}

bool settle_corrections(Transaction& change, table::Rozrach& document)
{
    table::Rozrach base{document}, correction;
    if (!corrections_count() || (is_correction(document) && !find_base_of(document, base)))
        return true;
    Range open = corrections_of(base, correction).where([&] { return is_to_be_taken_off(correction); });
    while (base.do_zaplaty() > zero_zl && open.next()) {
        if (change.lock(base) && change.lock(correction)) {
            if (names(correction, base))
                take_off(correction, base);
        } else if (base.deleted()) // another station was quicker
            return settle_corrections(change, document);
        else if (!correction.deleted())
            return false;
    }
    return true;
}

// Amounts may have come to rest between two corrections of a document, or two documents of one name: the whole family is asked,
// the nearest first, and again when it has grown while a lock was awaited.
bool take_back_corrections(Transaction& change, table::Rozrach& document)
{
    Owed moved = moved_from(document);
    table::Rozrach member, other;
    std::vector<RecordNumber> family{document.number()};
    for (std::size_t known = 0; moved.amount != zero_zl && known != family.size();) {
        known = family.size();
        for (std::size_t i = 0; i < family.size() && moved.amount != zero_zl; ++i) {
            member.go(family[i]);
            for (const RecordNumber number : relatives(member)) {
                if (std::ranges::find(family, number) != family.end())
                    continue;
                if (!other.go(number) || !change.lock(other))
                    return false;
                if (!names(other, member) && !names(member, other))
                    continue;
                family.push_back(number);
                const Owed its = moved_from(other), part{common(moved.amount, its.amount), common(moved.vat, its.vat)};
                move(part, other, document);
                moved.amount -= part.amount;
                moved.vat -= part.vat;
                round_old_zloty(other);
            }
        }
    }
    return true;
}

}
