// The fields of a contractor that users can print, and select by, in reports of their own.
#pragma once

#include "contractors/contractors.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace dorva {

class Report;

// Adds every field of a contractor as a column of a report; the report moves `contractor` from row to row.
void Przygkontr(Report& report, table::Kontrahe& contractor, std::string_view kind = contractor_kind::all);

// Adds the main fields only, for a report on records that each name a contractor.
void Dod_dan_kontrah(Report& report, table::Kontrahe& contractor);

// For the condition of such a column: the user picks a contractor, whose value of the column is taken.
//     report.column("Skro`t kontrahenta"_t, contractor.skrot).picker(DajKontr(contractor.skrot));
using ValuePicker = std::function<std::optional<std::string>()>;
ValuePicker DajKontr(const Field& field, std::string_view kind = contractor_kind::all);
ValuePicker DajKontr(table::Kontrahe& contractor, std::function<std::string()> value,
                     std::string_view kind = contractor_kind::all);

}
