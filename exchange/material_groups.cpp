/*
 * Walks through the groups of one material and stops at the first that the caller's test accepts;
 * nothing is returned when none does.
 */
#include "exchange/material_groups.h"

#include "suite/parameters.h"
#include "tables/matgrupy.h"

namespace dorva {

std::optional<std::string> find_group(std::string_view material, const std::function<bool(const std::string&)>& wanted)
{
    table::Matgrupy member;
    for (Range groups = member.by_material.range(p_przds, p_zkld, material); groups.next();)
        if (member.material() == material && wanted(member.grupa()))
            return member.grupa();
    return {};
}

}
