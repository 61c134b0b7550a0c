// The current enterprise and establishment, and the settings that follow from their records.
#pragma once

#include "platform/text/date.h"
#include "suite/period.h"

#include <string>
#include <string_view>
#include <vector>

namespace dorva {

namespace table {
struct Przeds;
}

void p_parametry(const table::Przeds& enterprise); // fills those settings from the record

// Makes an enterprise the current one, with this establishment or else its first, for this station and its next start.
// False, with a message: its tables cannot be opened, and everything is as before.
bool make_current(const table::Przeds& enterprise, std::string_view symbol = {}, Date day = working_day());

// The first two steps of make_current(), which save and draw nothing.
bool open_enterprise(const table::Przeds& enterprise, std::string_view symbol = {}); // sets p_przds and p_zkld, opens the tables
void take_parameters(const table::Przeds& enterprise, Date day = working_day());     // the settings, names and working date

// The current enterprise and establishment at a glance, for programs outside the library.
struct EnterpriseParameters {
    std::string przeds, nazwa_p, zkld, nazwa_z; // each member is the setting p_ of its name
    bool art_30_31, zakl_30_, vat, vizivor, vivuvu, fk;
};
EnterpriseParameters daj_par_przds();

bool servable(const table::Przeds& enterprise); // whether the running program serves it; for lists of enterprises

int ile_zakl(std::string_view przeds); // how many establishments an enterprise has
struct EstablishmentName {
    std::string zaklad, skrot;
};
std::vector<EstablishmentName> dajZaklady(std::string_view przeds); // the establishments of an enterprise, by symbol

}
