// The columns of the monthly sheet and of its report. They follow the declaration form, so each year has its own.
#pragma once

#include "platform/text/text.h"
#include "tables/podatn_s.h"

#include <string>
#include <variant>
#include <vector>

namespace dorva {

struct SheetColumn {
    using Row = table::PodatnS;
    enum class Check {
        none,
        not_negative,
        percent,     // 0 to 100
        count,       // 0 to 99
        digits,      // a text of digits only
        nip,         // not a reserved one, unless the user insists
        whole_zloty, // only warns: the declaration has no place for the grosze
    };

    int first_year, last_year;
    std::variant<MoneyField Row::*, NumberField Row::*, WholeField Row::*, TextField Row::*, DateField Row::*> field;
    Text heading; // ";" begins a new line
    Check check = Check::none;

    Field& in(Row& row) const;
    bool shows(MoneyField Row::*amount) const { return field == decltype(field){amount}; }
    std::string picture() const;            // empty: by the field's type and width
    bool accepts(const Row& entered) const; // may talk to the user
};

// The columns of a year from left to right, behind that of the month.
std::vector<SheetColumn> sheet_columns(int year);
std::string month_caption(const table::PodatnS& row); // what the column of the month shows

}
