/*
 * Works out again what is still to pay, for a document alone or for a base with its corrections.
 * obl_do_zapl asks its questions first and fixes the list of records; recalculate then locks them,
 * computes the amounts and writes them in one transaction. No amount is written before the locks
 * are held and the list is confirmed.
 */
#include "settlements/reports/recalculation.h"

#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "settlements/register/amounts.h"
#include "suite/settings/settlement_settings.h"

#include <algorithm>
#include <ranges>
#include <utility>
#include <vector>

namespace dorva {

namespace {

// False when a document is busy, or another station has added or removed a correction.
bool recalculate(table::Rozrach& document, const std::vector<RecordNumber>& family, bool corrections_in_base)
{
    const Reservation reserved{document, Refused::silent};
    if (!reserved)
        return false;
    Transaction change;
    std::vector<Money> amounts;
    for (const RecordNumber number : family) {
        if (!document.go(number) || !change.lock(document, Refused::silent))
            return false;
        amounts.push_back(document.rozr_odn.empty() ? zero_zl : value_less_payments(document));
    }
    // Read again under the locks, because the questions gave other stations time to change the
    // family; the order does not matter.
    if (!std::ranges::is_permutation(correction_family(document), family))
        return false;
    // The base comes first in `family`. With amounts 1000, -200 and 50 it gets 850, and both
    // corrections get 0.
    if (corrections_in_base)
        for (Money& correction : amounts | std::views::drop(1))
            amounts.front() += std::exchange(correction, zero_zl);
    for (std::size_t i = 0; i < family.size(); ++i) {
        document.go(family[i]);
        document.do_zaplaty = amounts[i];
        bound_vat(document);
    }
    return change.commit();
}

}

void obl_do_zapl(table::Rozrach& document)
{
    if (!confirm(false, "Wyliczyc` kwote` \"do zapl`aty\" dla rozrachunku?"_t))
        return;
    const auto family = document.rozr_odn.empty() ? std::vector{document.number()} : correction_family(document);
    const bool corrections_in_base =
        family.size() > 1 && confirm(rr_uwz_kor(), "Uwzgle`dnic` wartos`c` z korekt w rozarchunku?"_t);
    // A second object walks the family, so the caller's `document` keeps its place.
    table::Rozrach member{document};
    if (!recalculate(member, family, corrections_in_base))
        message({"Kwota \"do zapl`aty\" nie zostal`a wyliczona."_t, "Dane sa` zablokowane przez innego ux`ytkownika !"_t});
    document.refresh();
}

}
