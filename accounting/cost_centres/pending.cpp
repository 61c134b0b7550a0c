/*
 * Answers one request only, a typed symbol with which a centre of the year begins; everything else
 * ends in not_built_yet, without a result.
 */
#include "accounting/cost_centres/cost_centres.h"

#include "suite/not_built_yet.h"
#include "tables/fk_m.h"

namespace dorva {

void Koszty()
{
    not_built_yet();
}

std::optional<CostCentre> Koszty(std::string_view year, std::string_view symbol, bool always_list)
{
    table::FkM centre;
    if (!always_list && centre.by_symbol.seek(p_przds, books_keeper(), year, beginning(symbol)))
        return CostCentre{centre.grupa(), centre.nazwa(), centre.odnosnik()};
    not_built_yet();
    return {};
}

}
