// Descriptions of economic events.
#pragma once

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
// Picks a description; `code` preselects one. Nothing when the user gives up.
std::optional<EventDescription> jaki_opis(std::string_view code = {});

bool test_opis(std::string_view code);      // is it used by any document?
void sprop2rok();                           // once a year: offers to copy last year's descriptions
bool opisyzroku(table::Opis& descriptions); // copies those of a year that the user chooses into the working year

}
