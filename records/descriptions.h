// Descriptions of economic events: short texts with a code, which entries of the books keep. They are common to all enterprises
// or an enterprise has its own (p_zgpodkat), and either kind may be kept for each year apart; such a description is of a year,
// any other of none.
#pragma once

#include "platform/table/order.h"

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

namespace table {
struct Opis;
}

void edit_opis(); // the register

struct EventDescription {
    std::string code, text;
};
// Picks a description of the working year; the list begins with that of a code, or with the first text from a given one on.
// Whatever key closes it, the description under the cursor is taken: there is nothing only when the list stays empty.
std::optional<EventDescription> jaki_opis(std::string_view code = {});
std::optional<EventDescription> find_opis(std::string_view text);

// The functions below take the common descriptions or an enterprise's own.
Range descriptions_of_working_year(table::Opis& descriptions); // by their text
std::string zgqendata(table::Opis& descriptions);              // the year that new ones get, or blanks

// Copies those of a year that the user chooses, or those of none, into the working year. False: he chose nothing, or it failed.
enum class FirstOffered { latest_year, no_year };
bool opisyzroku(table::Opis& descriptions, FirstOffered first = FirstOffered::latest_year);
void sprop2rok(); // once a year: offers to copy last year's

}
