// Questions that the operator may have switched off by the setting p_query.
#pragma once

#include "platform/text/text.h"

#include <string>

namespace dorva {

// Yes without asking when p_query is 1.
bool ask(const std::string& question, bool preselected = true, const Lines& explanation = {});
void report_success(const std::string& text); // only when p_query is above 2

// Ends a check: says why not, and is false.
//     return day <= today || refuse({"..."});
bool refuse(const Lines& why);

// May the user leave? For Screen::may_leave and Form::abandon.
bool leave_screen(); // "Czy kontynuowac` przegla`d ?"
bool leave_form();   // "Czy kontynuowac` ?"

}
