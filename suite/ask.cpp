/*
 * Lets the setting p_query decide how much the operator is asked and told. Up to 1, ask() and the
 * two leave functions go on without a question; successes are reported only above 2, so at 2 there
 * are questions but no such reports.
 */
#include "suite/ask.h"

#include "platform/console/dialog.h"
#include "suite/parameters.h"

namespace dorva {

bool ask(const std::string& question, bool preselected, const Lines& explanation)
{
    return p_query() <= 1 || confirm(preselected, question, explanation);
}

bool ask_by_setting(int setting, const std::string& question)
{
    constexpr int always = 1, asks = 3;
    return setting == always || (setting == asks && confirm(true, question));
}

bool ask_to_add(bool is_empty, const std::string& question, const std::string& there_is_none)
{
    return is_empty ? confirm(true, question, {there_is_none}) : ask(question);
}

bool reports_successes()
{
    return p_query() > 2;
}

void report_success(const std::string& text)
{
    if (reports_successes())
        message(text);
}

void report_success(const Lines& lines)
{
    if (reports_successes())
        message(lines);
}

bool refuse(const Lines& why)
{
    message(why);
    return false;
}

bool leave_screen()
{
    // The question is whether to go on, so the answer is turned round: a yes returns false and the
    // screen stays.
    return p_query() <= 1 || !confirm(false, "Czy kontynuowac` przegla`d ?"_t);
}

bool leave_form()
{
    return p_query() <= 1 || !confirm(false, "Czy kontynuowac` ?"_t);
}

}
