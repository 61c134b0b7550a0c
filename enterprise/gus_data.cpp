/*
 * Looks up a firm in the GUS register by the NIP in the edited record and copies the answer into
 * its fields. Without an answer the record stays as it was.
 */
#include "enterprise/gus_data.h"

#include "contractors/verification/gus.h"
#include "tables/przeds.h"

namespace dorva {

namespace {

std::string BezZerPocz(std::string_view number) // without its leading zeros
{
    // "000123" gives "123". In "000" nothing is found, and min() turns npos into the length, so
    // the result is empty.
    return trim(part(number, std::min(number.find_first_not_of('0'), number.size())));
}

}

bool PrzdsZInter(table::Firm& edited)
{
    const auto answer = KontZInter(Sought::enterprise, edited.nip());
    if (!answer)
        return false;
    take_from_gus(edited, *answer);
    // The rest of a name that is longer than nazwa. If that field were 100 wide, a name of 120
    // characters would leave its last 20 here.
    edited.nazwa2 = part(answer->name, static_cast<std::size_t>(edited.nazwa.width()));
    edited.poczta = first(answer->post_office, 19); // as much as the form shows
    edited.gmina = answer->commune;
    edited.powiat = answer->county;
    edited.wojewodz = answer->voivodeship;
    edited.kraj = answer->country;
    edited.kod_kraju = answer->country_code;
    edited.fax = answer->fax;
    edited.data_rozp = Date::from_key(answer->started);
    edited.data_rej = Date::from_key(answer->registered);
    edited.organ_rej = answer->authority;
    edited.nazwa_rej = answer->register_name;
    edited.numer_rej = BezZerPocz(answer->number_in_register);
    if (auto* enterprise = dynamic_cast<table::EnterpriseRecord*>(&edited))
        enterprise->nazwa_skr = first(answer->short_name, 47);
    return true;
}

}
