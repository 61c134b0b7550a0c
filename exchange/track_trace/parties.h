// The parties of a track-and-trace report, with the names and addresses that they had on the days that the document names.
// Data that are missing throw a ReportFailure.
#pragma once

#include "platform/files/json.h"
#include "tables/naglowek.h"

namespace dorva {

Json Mag2Obj(const table::Naglowek& document);                                // our wholesale warehouse
Json MagDet2Obj(const table::Naglowek& document, std::string_view warehouse); // our retail warehouse, by its number
Json MagKnt2Obj(const table::Naglowek& document);                             // the contractor's warehouse
Json Kontr2Obj(const table::Naglowek& document);                              // the contractor as trading partner
Json Przeds2Obj(const table::Naglowek& document);                             // our establishment as trading partner
Json Pracow2Obj();                                                            // the operator

}
