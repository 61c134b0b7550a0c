// Descriptions of economic events: short texts with a code, which entries of the books keep. They are common to all enterprises,
// or an enterprise has its own (p_zgpodkat). Either kind may be kept for each year apart; such a description is of a year, any
// other of none.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

class Range;
namespace table {
struct Opis;
}

void edit_opis(); // the register

struct EventDescription {
    std::string code, text;
};
// Picks a description of the working year; the list begins with that of a code, or with the first text from a given one on.
// Whatever key closes it, the description under the cursor is taken; a blank one only when the list stays empty.
EventDescription jaki_opis(std::string_view code = {});
EventDescription find_opis(std::string_view text);
// The user types the detailed part of a description, or a line of remarks; blanks when he gives up.
std::string Daj_szcz(bool czy_uwagi = false);

// The functions below take the common descriptions or an enterprise's own. They find the first year of keeping by year
// themselves (zgwarpocz).
Range descriptions_of_working_year(table::Opis& descriptions);         // by their text
std::string zgqendata(const table::Opis& descriptions);                // the year that new ones get, or blanks
std::optional<std::string> free_code(const table::Opis& descriptions); // for a new one, when the table is locked; there are 9999

bool opzgrocz(const table::Opis& descriptions);     // are they kept for each year apart?
bool sa_zdarzenia(const table::Opis& descriptions); // are there any of earlier years, or of none?

// Copies those of a year that the user chooses, or those of none, into the working year. False: he chose nothing, or it failed.
bool opisyzroku(table::Opis& descriptions);
void sprop2rok(); // once a year: offers to copy last year's

}
