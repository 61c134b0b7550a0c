// The settings that follow from the records of the current enterprise and establishment.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace dorva {

namespace table {
struct Przeds;
struct Zaklad;
}

void p_parametry(const table::Przeds& enterprise); // fills them from its record

bool servable(const table::Przeds& enterprise); // SSSelekcja: does the running program serve it? For lists of enterprises

// "skrot, nazwa, miasto...", at most 74 characters.
std::string display_name(const table::Przeds& enterprise);
std::string display_name(const table::Zaklad& establishment);

int ile_zakl(std::string_view przeds); // establishments of an enterprise
struct EstablishmentName {
    std::string zaklad, skrot;
};
std::vector<EstablishmentName> dajZaklady(); // those of the current enterprise, by symbol

}
