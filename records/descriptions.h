// Descriptions of economic events.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

void edit_opis(); // the register
struct EventDescription {
    std::string code, text;
};
// Picks a description; `code` preselects one. Nothing when the user gives up.
std::optional<EventDescription> jaki_opis(std::string_view code = {});
std::string Daj_szcz(); // the user types the detailed part of a description; blanks when he gives up

bool test_opis(std::string_view code); // is it used by any document?
void sprop2rok();                      // once a year: offers to copy last year's descriptions

}
