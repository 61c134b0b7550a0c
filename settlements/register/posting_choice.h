// Do amounts of settlements go on to the books of the enterprise? As it keeps them and the settings say, perhaps after a question.
#pragma once

#include "platform/text/text.h"

#include <string>

namespace dorva {

bool goes_to_ledger(const std::string& question); // the revenue-and-expense book
bool goes_to_accounting(const std::string& question, const Lines& about = {});

}
