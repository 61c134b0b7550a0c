// The markers that accounts carry in the CIT and JPK audit files. Their dictionary is only read here.
#pragma once

#include "platform/text/text.h"

#include <string>
#include <string_view>

namespace dorva {

// Sections of the dictionary. That of the general markers depends on the enterprise's kind of unit.
namespace marker_kind {
inline constexpr std::string_view general = "G", income_tax = "P";
}

bool SlowZnCJPK(std::string_view kind, std::string& marker);  // has one picked, beginning at `marker`; false on Esc
bool ok_znacznik(std::string_view kind, std::string& marker); // blank, known, or else picked

Lines marker_description(std::string_view text); // the lines below the list

}
