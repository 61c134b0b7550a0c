// Questions that the operator may have switched off by the setting p_query.
#pragma once

#include "platform/text/text.h"

#include <string>

namespace dorva {

// A yes-or-no question; true without asking when p_query is 1.
bool ask(const std::string& question, bool preselected = true, const Lines& explanation = {});
// For settings with the values 1 always, 3 asks, else never. A question proposes "Tak".
bool ask_by_setting(int setting, const std::string& question);
// Before an entry is added to a register. An empty one asks in any case, and says why.
bool ask_to_add(bool is_empty, const std::string& question, const std::string& there_is_none);

bool reports_successes();                     // p_query is above 2
void report_success(const std::string& text); // only then
void report_success(const Lines& lines);

// Shows the reason and returns false, to end a check:
//     return day <= today || refuse({"..."});
bool refuse(const Lines& why);

// Ask whether the user wants to go on, and return true when not. For Screen::may_leave and Form::abandon.
bool leave_screen(); // "Czy kontynuowac` przegla`d ?"
bool leave_form();   // "Czy kontynuowac` ?"

}
