// The current enterprise and establishment, and the settings that follow from their records.
#pragma once

#include "platform/text/date.h"
#include "suite/period.h"

#include <string>
#include <string_view>
#include <vector>

namespace dorva {

namespace table {
struct Firm;
struct Przeds;
}

void p_parametry(const table::Przeds& enterprise); // fills them from its record

// Makes an enterprise the current one, with this establishment or else its first, for this station and its next start.
// False, with a message: its tables cannot be opened, and everything is as before.
bool make_current(const table::Przeds& enterprise, std::string_view symbol = {}, Date day = working_day());

bool servable(const table::Przeds& enterprise); // SSSelekcja: does the running program serve it? For lists of enterprises

// "skrot, nazwa, miasto...", at most 74 characters.
std::string display_name(const table::Firm& firm); // an enterprise or an establishment

int ile_zakl(std::string_view przeds); // establishments of an enterprise
struct EstablishmentName {
    std::string zaklad, skrot;
};
std::vector<EstablishmentName> dajZaklady(std::string_view przeds); // those of an enterprise, by symbol

}
