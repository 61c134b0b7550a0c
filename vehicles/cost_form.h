// An operating-cost item of a vehicle on the screen.
#pragma once

#include "vehicles/items.h"

namespace dorva {

class Window;

bool costs_have_document_types(); // in full accounting always, else by a setting

// Changes the cursor's item (`zmiana`) or adds one, which begins with that item's contractor and description. True when saved.
bool edycja_p_sam(table::ZestSam& cost, const VehicleMonth& month, bool zmiana);

void rzuc_opis_a(Window& panel, const table::ZestSam& cost); // shows an item below the list

std::string cost_description(const table::ZestSam& cost); // the text of the description, and the detail

}
