// Businesses in the register of the statistical office (GUS), found by their NIP.
#pragma once

#include "platform/text/text.h"

#include <optional>

namespace dorva {

namespace table {
struct Kontrahe;
}

// One activity of a business. Dates are YYYYMMDD or empty.
struct GusAnswer {
    std::string nip, regon, name, short_name;
    std::string post_code, post_office, town, street, house, flat, commune, county, voivodeship, country, country_code;
    std::string email, second_email, www, telephone, fax;
    std::string started, registered, suspended, resumed, closed;
    std::string authority, register_name, number_in_register;
};

enum class Sought { contractor, enterprise }; // changes only the wording

// Asks for a NIP, offering `nip`, until the register answers or the user gives up. The user picks one of several activities (a
// menu, whose handler does the work of obs_kntGUS), and is warned of a closed or suspended business.
std::optional<GusAnswer> KontZInter(Sought sought = Sought::contractor, std::string_view nip = {});

// Fills what contractors and enterprises have in common. A short code that is there stays.
template <class Record> void take_from_gus(Record& record, const GusAnswer& answer)
{
    if (record.skrot.empty())
        record.skrot = answer.name;
    record.nip = answer.nip;
    record.regon = answer.regon;
    record.nazwa = answer.name;
    record.kod = replaced(answer.post_code, "-", "");
    record.poczta = answer.post_office;
    record.miasto = answer.town;
    record.ulica = answer.street;
    record.nr_d = answer.house;
    record.nr_m = answer.flat;
    record.email = answer.email;
    record.tel = answer.telephone;
}

bool DaneZInter(table::Kontrahe& edited); // fills a detached contractor from the register; false: it is unchanged

Lines podz_nazwe(std::string name, std::size_t width); // at most three lines of this width

}
