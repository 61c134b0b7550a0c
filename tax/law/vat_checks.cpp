/*
 * Guards VAT entry in two ways: czy_mozna() decides whether a month may be changed, and
 * dobry_vat() turns the description of a rate into its letter. The month check goes from the
 * totals record through a question and reopen() to jpk_vamozna(), which has the last word when
 * nothing before it has refused. The rate check tries the typed text first and falls back to the
 * picker.
 */
#include "tax/law/vat_checks.h"

#include "jpk/reported_month.h"
#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/period.h"
#include "suite/program.h"
#include "suite/vat_rates.h"
#include "tables/stan_mag.h"
#include "tables/sumy_vat.h"

#include <algorithm>

namespace dorva {

namespace {

namespace status {
constexpr int open = 0, computed = 1, closed = 2;
}

constexpr std::string_view vat_register_only = "L";

// A month that another station has closed meanwhile stays closed. False when the record cannot be written.
bool reopen(table::SumyVat& totals)
{
    Transaction change;
    if (!change.lock(totals))
        return false;
    if (totals.status() != status::closed) {
        totals.status = status::open;
        totals.stat_pods = 0;
    }
    return change.commit();
}

}

bool czy_mozna(int year, int month, bool transferring)
{
    table::SumyVat totals;
    if (!totals.by_month.seek(p_przds, year, month))
        return jpk_vamozna(year, month);

    const std::string name = capitalised(rtrim(month_name(month))) + str(year, 5);
    const std::string margin(10, ' ');
    const bool is_computed = totals.status() == status::computed;
    if (is_computed && !transferring &&
        !confirm(true, "Czy chcesz przeprowadzic` edycje` rejestro`w ?"_t,
                 {margin + name + " zostal` jux` obliczony !"_t + margin}))
        return false;
    // An open month with stat_pods above 0 passes through here without a question, so that its
    // counter goes back to 0.
    if ((is_computed || (totals.status() == status::open && totals.stat_pods() > 0)) && !reopen(totals))
        return false;
    // reopen() also succeeds on a month that it found closed under the lock, so the status has to
    // be tested after it.
    if (totals.status() == status::closed)
        return refuse({name + (transferring ? " jest zamknie`ty. Przepisanie do ewidencji VAT niemox`liwe !"_t
                                            : " zostal` jux` zamknie`ty !"_t)});
    return jpk_vamozna(year, month);
}

bool dobry_vat(std::string& description, std::string& letter, const VatChoice& choice)
{
    const auto typed = std::ranges::find_if(
        vat_rates(), [&](const VatRate& rate) { return rate.active && same(rate.description, description); });
    const bool is_left_out = choice.may_be_empty && blank(description);
    if (typed != vat_rates().end() && typed->letter == vat_register_only && qenconfig() == program::sales)
        message("Stawka ux`ywana wyl`a`cznie w module VAT !"_t);
    else if (typed != vat_rates().end() || is_left_out) {
        // The blank case comes first because `typed` may then be end(), which must not be
        // dereferenced.
        letter = is_left_out ? " " : typed->letter;
        if (choice.validates)
            return true;
    }

    const auto picked = pick_vat_rate(!choice.card          ? " "
                                      : choice.may_be_empty ? choice.card->vat_symb_2()
                                                            : choice.card->vat_symbol());
    if (!picked)
        return false;
    letter = *picked;
    const std::string text = vat_description(letter);
    // The field keeps its width, and a longer text is not cut: 4 characters in a field of 10 are
    // filled up to 10, while 14 make it 14.
    description = fit(text, std::max(text.size(), description.size()));
    return true;
}

}
