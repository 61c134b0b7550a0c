#pragma once

#include "contractors/contractors.h"
#include "platform/console/form.h"

namespace dorva {

// A contractor_field() with a label before the name too: "Kontrahent: ALFA       Nazwa: Alfa sp. z o.o."
template <class Number>
Item<std::string>& contractor_line(Form& form, int row, int column, std::string& skrot, Number& number,
                                   const ContractorPick& pick = {})
{
    constexpr int to_code = 12, to_second_label = 23;
    const std::string_view label = "Kontrahent:       "; // its width places the name, and so makes room for "Nazwa:"
    auto& item = contractor_field(form, row, column, label, skrot, number, pick).at(row, column + to_code);
    form.label(row, column + to_second_label, "Nazwa:");
    return item;
}

}
