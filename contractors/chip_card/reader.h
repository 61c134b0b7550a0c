// A reader of chip cards, which types a contractor's data like a keyboard: faster than a person, each field ended by the key
// Down. The file "czytkart" says that there is one.
#pragma once

#include <optional>
#include <string>

namespace dorva {

class Window;

struct ChipCard {
    std::string skrot, nazwa, ulica, nr_d, kod, miasto, nip, tel, regon, osoba; // as they came, of any length
};

// Waits for a card, and shows its fields while they arrive in their places of the window whose data begin in `row`. Nothing
// after Esc, or after a pause inside a field.
std::optional<ChipCard> czyt_karte(Window& window, int row);

// Called with a digit that was just typed. When the keys that follow at once make a NIP with it, takes them and gives its ten
// digits; else it leaves them to be read.
std::optional<std::string> nip_z_czyt(char digit);

void par_czyt_kart(); // the form of the reader's settings

}
