// Contractors in lists that users make: the fields that can be printed and demanded.
#pragma once

#include "contractors/contractors.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace dorva {

class Report;

// All of a contractor's fields, as columns of a list that puts this cursor on him.
void Przygkontr(Report& report, table::Kontrahe& contractor, std::string_view kind = contractor_kind::all);

// For a column of a contractor's values, where a condition wants one: the user picks a contractor, and gets his.
//     report.column("Skro`t kontrahenta"_t, contractor.skrot).picker(DajKontr(contractor.skrot));
using ValuePicker = std::function<std::optional<std::string>()>;
ValuePicker DajKontr(const Field& field, std::string_view kind = contractor_kind::all);
ValuePicker DajKontr(table::Kontrahe& contractor, std::function<std::string()> value,
                     std::string_view kind = contractor_kind::all);

}
