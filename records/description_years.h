// Descriptions of economic events that are kept for each year apart. The functions take the table of common descriptions or
// an enterprise's own, and find by themselves the first year that is kept apart (zgwarpocz).
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

class Range;
namespace table {
struct Opis;
}

Range descriptions_of_working_year(table::Opis& descriptions); // sorted by their text
std::string zgqendata(const table::Opis& descriptions);        // the year that a new description gets, or blanks

// A code for a new description, to be asked for while the table is locked. Nothing when all 9999 are taken.
std::optional<std::string> free_code(const table::Opis& descriptions);

bool opzgrocz(const table::Opis& descriptions);     // true when the descriptions are kept for each year apart
bool sa_zdarzenia(const table::Opis& descriptions); // true when there are descriptions of earlier years, or without a year

// Copies into the working year the descriptions of a year that the user chooses, or those without a year. False when the user
// gives up or the copy fails. The list of years opens on `start`, a year or `before_years`, when it has that entry.
inline constexpr std::string_view before_years = "poprzednie";
bool opisyzroku(table::Opis& descriptions, std::string_view start = {});
void sprop2rok(); // offers, once a year, to copy last year's descriptions

}
