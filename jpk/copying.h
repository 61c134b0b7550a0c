// Copying an audit file from the target folder of the communication programs to a folder of the user's choice.
#pragma once

#include <string>

namespace dorva {

// Offers the files whose names begin with `report` ("JPK_WB"). False when there are none, or their folder is not known. A missing
// folder is made after a question, by make_folders (mkdir).
bool jpk_kopiuj(const std::string& report);

}
