// The printed list of taxpayers, each with the shares in his enterprises.
#pragma once

#include <optional>
#include <string>

namespace dorva {

void Pod_wyd(); // the dialog that makes and prints it

// Pickers for conditions on its columns: a value of the tax office or enterprise that the user chooses, or none.
enum class OfficeValue { name, town };
enum class EnterpriseValue { short_name, name };
std::optional<std::string> Pod_skarbowy(OfficeValue wanted);
std::optional<std::string> Pod_przeds(EnterpriseValue wanted);

}
