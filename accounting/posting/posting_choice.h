// Does an amount go on to the books? That depends on which books the enterprise keeps and on the settings, which may ask.
#pragma once

#include "platform/files/settings.h"
#include "platform/text/text.h"

#include <string>

namespace dorva {

bool keeps_book();     // the revenue-and-expense book: its program is installed, and the enterprise has one
bool may_go_to_book(); // and the settings of the settlements leave a road to it
// With a warning that the amount is there already, the question is asked whatever the settings, and "Nie" is proposed.
bool goes_to_book(const std::string& question, const Lines& warning = {});

bool keeps_full_accounting(); // its program is installed, and the enterprise has such books
bool has_posting_road();      // the settings of the settlements leave a road to the journal
bool may_go_to_journal();     // both
bool goes_to_journal(const std::string& question, const Lines& about = {});

// Has the description of an economic event picked and gives its code. `last`, a setting of `set`, is offered first and keeps
// the choice.
std::string choose_event(SettingSet& set, Setting<std::string>& last);

}
