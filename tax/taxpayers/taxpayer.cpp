#include "tax/taxpayers/taxpayer.h"

#include "platform/text/text.h"
#include "tables/pit_malz.h"
#include "tables/podatnik.h"

namespace dorva {

std::string full_name(const table::Podatnik& taxpayer)
{
    return trim(taxpayer.imie1()) + ' ' + trim(taxpayer.nazwisko());
}

bool jest_malz(std::string_view taxpayer)
{
    table::PitMalz couple;
    return couple.by_taxpayer.seek(taxpayer) || couple.by_spouse.seek(taxpayer);
}

}
