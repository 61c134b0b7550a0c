/*
 * Works out what was to pay of a document on a given day and what changed it later. Payments and
 * corrections are gathered into one list by day; entries up to the day are taken off the value,
 * and the others are kept as later reductions. debt_of() asks for the due day and so yields the
 * input of the interest formula.
 */
#include "settlements/interest/document_state.h"

#include "documents/types.h"
#include "settlements/register/amounts.h"

#include <algorithm>

namespace dorva {

namespace {

bool has_state(const table::Rozrach& document, const table::Dokument& type)
{
    // One filled field of the base is enough to make it a correction of something. A lowering
    // correction without a base keeps a state of its own.
    const bool counts_in_base = type.rozrach() == settlement_meaning::correction && document.wartosc() <= zero_zl &&
                                !(document.dokument_r.empty() && document.nr_dow_r.empty());
    return type.oper_kier() != "i" && type.rozrach() != settlement_meaning::payment && !counts_in_base;
}

// The documents of whatever type that name this one as their base, but for interest.
Range amendments_of(const table::Rozrach& document, table::Rozrach& other)
{
    return other.by_base_document
        .range(document.przeds, document.zaklad, document.kontrahent, document.oper_kier, document.dokument, document.nr_dowodu)
        .where([&other, number = document.number()] {
            if (is_interest_or_note(other.dokument()))
                return false;
            table::Rozrach base;
            // The base is looked up and compared by record number, since another document may bear
            // the same name.
            return find_base_of(other, base) && base.number() == number;
        });
}

}

Reductions ust_l_zapl(const table::Rozrach& document, bool with_corrections, const ChargedApart& apart)
{
    Reductions all;
    table::Platnosc payment;
    // `entry` is taken by value: it may come from the back of `all`, and a push_back would leave a
    // reference to it dangling.
    const auto add_payments = [&](const table::Rozrach& paid, Reduction entry) {
        for (Range payments = payments_of(paid, payment); payments.next();) {
            entry.day = payment.data_zapl();
            entry.kwota = payment.kwota();
            all.push_back(entry);
        }
    };
    add_payments(document, {});
    if (with_corrections) {
        table::Rozrach other;
        for (Range corrections = amendments_of(document, other); corrections.next();) {
            if (apart && other.wartosc() > zero_zl && apart(other))
                continue;
            // The sign turns round: a correction of -100 takes 100 off what is to pay, one of +50
            // adds 50.
            all.push_back({other.data_dok(), -other.wartosc(), other.dokument(), other.nr_dowodu(), other.data_dok(),
                           other.wartosc() >= zero_zl});
            add_payments(other, all.back());
        }
    }
    std::ranges::stable_sort(all, {}, &Reduction::day);
    return all;
}

DocumentState Daj_stan(const table::Rozrach& document, Date day, bool with_corrections, const ChargedApart& apart)
{
    table::Dokument type;
    if (document.data_dok() > day || !find_document_type(type, document) || !has_state(document, type))
        return {};
    DocumentState state{document.wartosc()};
    for (const Reduction& entry : ust_l_zapl(document, with_corrections, apart)) {
        // The payments of a prepayment document itself do not lower it; its corrections and their
        // payments do.
        if (entry.dokument.empty() && type.rozrach() == settlement_meaning::prepayment)
            continue;
        if (entry.day <= day)
            state.to_pay -= entry.kwota;
        else if (!entry.of_increase || entry.data_dok <= day)
            state.later.push_back(entry);
    }
    return state;
}

Debt debt_of(const table::Rozrach& document, const ChargedApart& apart)
{
    const DocumentState state = Daj_stan(document, document.data_plat(), true, apart);
    return {document.data_plat(), state.to_pay, state.later};
}

}
