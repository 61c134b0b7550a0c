// Receipts and payouts on paper, filled into the templates Wplata.txt and Wyplata.txt. Those files explain their codes.
#pragma once

#include "tables/kasa.h"
#include "tables/kasa_obr.h"

namespace dorva {

class PrintJob;

// Asks for the number of copies and the device. False, after a message, when the document has no template.
bool Druk_dok(const table::Kasa& kasa, const table::KasaObr& document);

// Prints copies into a running job. False when the template cannot be read.
bool K_Drukuj(PrintJob& job, std::string_view file, int copies, const table::Kasa& kasa, const table::KasaObr& document);

std::string_view template_for(std::string_view direction); // empty for a type without a direction
bool has_room_for_document(const PrintJob& job);           // on its current page

}
