#include "settlements/reports/recalculation.h"

#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "settlements/register/amounts.h"
#include "suite/settings/settlement_settings.h"

#include <algorithm>
#include <span>
#include <utility>
#include <vector>

namespace dorva {

namespace {

struct Amounts {
    Money stored; // do_zaplaty
    Money own;    // the value less the payments
};

// The register sets a correction off only as far as the base is unpaid, and never one that raises it. So amounts can be right
// although something is left on a correction. The base comes first.
bool are_rightly_set_off(std::span<const Amounts> family)
{
    Money missing;
    for (const Amounts& document : family)
        missing += document.own - document.stored;
    const bool base_is_open = family.front().stored > zero_zl;
    return missing == zero_zl && std::ranges::all_of(family.subspan(1), [&](const Amounts& correction) {
               return within(correction.stored, correction.own) == correction.stored &&
                      !(base_is_open && correction.stored < zero_zl);
           });
}

// The corrections give their amounts to the base.
void fold_into_base(std::span<Amounts> family)
{
    for (Amounts& correction : family.subspan(1))
        family.front().own += std::exchange(correction.own, zero_zl);
}

// False when a document is busy, or another station has added or removed a correction.
bool recalculate(table::Rozrach& document, const std::vector<RecordNumber>& family, bool corrections_in_base)
{
    const Reservation reserved{document, Refused::silent};
    if (!reserved)
        return false;
    Transaction change;
    std::vector<Amounts> amounts;
    for (const RecordNumber number : family) {
        if (!document.go(number) || !change.lock(document, Refused::silent))
            return false;
        amounts.push_back({document.do_zaplaty(), document.rozr_odn.empty() ? zero_zl : value_less_payments(document)});
    }
    if (!std::ranges::is_permutation(correction_family(document), family))
        return false;
    if (corrections_in_base) {
        if (are_rightly_set_off(amounts))
            return true;
        fold_into_base(amounts);
    }
    for (std::size_t i = 0; i < family.size(); ++i)
        if (amounts[i].stored != amounts[i].own && document.go(family[i])) {
            document.do_zaplaty = amounts[i].own;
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
    table::Rozrach member{document};
    if (!recalculate(member, family, corrections_in_base))
        message({"Kwota \"do zapl`aty\" nie zostal`a wyliczona."_t, "Dane sa` zablokowane przez innego ux`ytkownika !"_t});
    document.refresh();
}

}
