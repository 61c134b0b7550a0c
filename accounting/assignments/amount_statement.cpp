/*
 * Turns the assignments of one key into posting lines: kwotaFK values each, and amounts with the
 * same account and side are summed.
 */
#include "accounting/assignments/amount_statement.h"

#include "suite/parameters.h"

namespace dorva {

void AmountStatement::zest_kwot(const table::AccountAssignment& assignments, std::string_view klucz, AmountSource& source)
{
    table::AccountAssignment each{assignments};
    Range own = each.by_key_and_operation.range(p_przds, p_zkld, qen_data().year_key(), klucz, first(source.rodzaj, 1));
    while (own.next()) {
        const Money amount = kwotaFK(each.kod_kwoty(), each.procent(), source);
        if (amount == zero_zl)
            continue;
        const Side side = each.strona() == "m" ? Side::credit : Side::debit;
        // The size of lines_ before the push is the index of the line about to be added, so later
        // amounts of this pair find it.
        const auto [place, is_new] = places_.try_emplace({each.konto(), side}, lines_.size());
        if (is_new)
            lines_.push_back({each.konto(), side, zero_zl, 100, trim(dajNKwoty(each.operacja(), each.kod_kwoty()))});
        lines_[place->second].kwota += amount;
    }
}

}
