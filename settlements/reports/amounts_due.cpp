#include "settlements/reports/amounts_due.h"

#include "documents/types.h"
#include "settlements/register/amounts.h"

#include <charconv>

namespace dorva {

namespace {

using table::Rozrach;

bool has_known_type(const Rozrach& document)
{
    table::Dokument type{dokument};
    return find_document_type(type, document);
}

bool names_a_base(const Rozrach& document)
{
    return !document.dokument_r.empty() && !document.nr_dow_r.empty() && !is_interest_or_note(document.dokument()) &&
           acts_as_correction(document);
}

// Finds the document in whose line a correction is shown. False when the base is not registered or is a correction itself: the
// correction then has a line of its own.
bool find_carrier(const Rozrach& correction, Rozrach& base)
{
    return names_a_base(correction) && find_base_of(correction, base) && !names_a_base(base);
}

// In the functions below an empty day means now.

// The value less the document's own payments. An offset document has no link number and is never owed.
Money own_state(const Rozrach& document, Date day)
{
    if (day.empty())
        return document.do_zaplaty();
    if (document.rozr_odn.empty() || document.data_dok() > day)
        return zero_zl;
    if (!acts_as_correction(document))
        return Daj_stan(document, day, false).to_pay;
    Reductions payments = ust_l_zapl(document, false);
    std::erase_if(payments, [day](const Reduction& payment) { return payment.day > day; });
    return document.wartosc() - zapl_do(payments);
}

// The amount that a correction shows in a line of its own, and not in that of its base.
Money apart(const Rozrach& correction, Date day, bool corrections_in_base)
{
    const bool is_later = !day.empty() && correction.data_dok() > day;
    return corrections_in_base || is_later ? zero_zl : correction.wartosc();
}

Money shown(const Rozrach& document, Date day, bool corrections_in_base)
{
    if (!has_known_type(document))
        return zero_zl;
    Rozrach other{document};
    if (find_carrier(document, other))
        return apart(document, day, corrections_in_base);
    Money amount = own_state(document, day);
    if (!names_a_base(document))
        for (Range corrections = corrections_of(document, other); corrections.next();)
            if (names_a_base(other))
                amount += own_state(other, day) - apart(other, day, corrections_in_base);
    return amount;
}

// 0 for a link that is blank or no number.
unsigned link_number(const TextField& link)
{
    const std::string text = link();
    const char* const end = text.data() + text.size();
    unsigned number = 0;
    return std::from_chars(text.data() + std::min(text.find_first_not_of(' '), text.size()), end, number).ptr == end ? number : 0;
}

}

Money poz_do_zap(const Rozrach& document, bool corrections_in_base)
{
    return shown(document, {}, corrections_in_base);
}

Money Daj_st_z_kor(const Rozrach& document, Date day, bool payments_only)
{
    if (!payments_only)
        return shown(document, day, rr_uwz_kor());
    return has_known_type(document) ? own_state(document, day) : zero_zl;
}

Money zapl_do(const Reductions& payments)
{
    Money sum;
    for (const Reduction& payment : payments)
        sum += payment.kwota;
    return sum;
}

void SumOfStates::take(const table::Platnosc& payment)
{
    paid(link_number(payment.rozr_odn)) += payment.kwota();
}

bool SumOfStates::is_paid(const Rozrach& document)
{
    const unsigned link = link_number(document.rozr_odn);
    return link != 0 && paid(link) != zero_zl;
}

SumOfStates::Type SumOfStates::type_of(const Rozrach& document)
{
    if (latest_ != types_.end() && document.dokument() == latest_->first) // as nearly always
        return latest_->second;
    const auto [known, is_new] = types_.try_emplace(document.dokument(), Type::unknown);
    latest_ = known;
    if (is_new)
        if (table::Dokument type; find_document_type(type, document))
            known->second = type.oper_kier() != "i" && !is_payment_type(type) ? Type::debt : Type::other;
    return known->second;
}

// Nearly all documents are debts with a link number, whose payments have been added up already.
Money SumOfStates::state_of(const Rozrach& document)
{
    const unsigned link = link_number(document.rozr_odn);
    if (link == 0 || type_of(document) != Type::debt)
        return own_state(document, day_);
    return document.wartosc() - paid(link);
}

Money SumOfStates::share_of(const Rozrach& document)
{
    if (document.data_dok() > day_)
        return zero_zl;
    const auto is_listed = [this](const Rozrach& each) { return period_.has(each.data_dok()) && type_of(each) != Type::unknown; };
    if (!find_carrier(document, base_))
        return is_listed(document) ? state_of(document) : zero_zl;
    const Money by_itself = apart(document, day_, rr_uwz_kor());
    return (is_listed(document) ? by_itself : zero_zl) + (is_listed(base_) ? state_of(document) - by_itself : zero_zl);
}

}
