// The lines of a warehouse document that carry cigarettes, the materials of one group.
#pragma once

#include "platform/files/json.h"
#include "tables/naglowek.h"

#include <optional>

namespace dorva {

// The items of a report. A report of a sale gives the net price after the discount, any other the price as it stands.
// Throws a ReportFailure when there is no such line, or when one has no stock card.
Json Pozycje2Obj(const table::Naglowek& document, std::string_view group, bool is_sale);

std::optional<RecordNumber> SaPapierosy(const table::Naglowek& document, std::string_view group); // the first one in POZYCJE

// "Dokument Wz nr 12 z dnia 15.05.2024", for the details of a failure.
std::string named_in_failure(const auto& document)
{
    return "Dokument " + trim(document.dokument()) + " nr " + trim(document.nr_dowodu()) + " z dnia " +
           document.data_dok().text();
}

}
