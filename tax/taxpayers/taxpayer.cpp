/*
 * Builds a taxpayer's name for display and looks up whether the taxpayer belongs to a couple.
 */
#include "tax/taxpayers/taxpayer.h"

#include "platform/text/text.h"
#include "tables/pit_malz.h"
#include "tables/podatnik.h"

namespace dorva {

std::string full_name(const table::Podatnik& taxpayer)
{
    return trim(taxpayer.imie1()) + ' ' + trim(taxpayer.nazwisko());
}

std::string all_names(const table::Podatnik& taxpayer)
{
    Lines names;
    // Empty names are left out, so a missing second name leaves no double space.
    for (const TextField* name : {&taxpayer.imie1, &taxpayer.imie2, &taxpayer.nazwisko})
        if (!name->empty())
            names.push_back(trim((*name)()));
    return join(names, " ");
}

bool jest_malz(std::string_view taxpayer)
{
    table::PitMalz couple;
    // Either partner may be the one entered as spouse.
    return couple.by_taxpayer.seek(taxpayer) || couple.by_spouse.seek(taxpayer);
}

}
