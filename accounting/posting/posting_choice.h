// Does an amount go on to the books? That depends on which books the enterprise keeps and on the settings, which may ask.
#pragma once

#include "platform/text/text.h"

#include <string>

namespace dorva {

bool may_go_to_ledger(); // the revenue-and-expense book
bool goes_to_ledger(const std::string& question);
bool goes_to_accounting(const std::string& question, const Lines& about = {});
bool may_go_to_accounting(); // the same without the question

std::string choose_event(); // the code of the description for an entry of that book; the one chosen last is offered first

}
