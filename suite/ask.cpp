#include "suite/ask.h"

#include "platform/console/dialog.h"
#include "suite/parameters.h"

namespace dorva {

bool ask(const std::string& question, bool preselected, const Lines& explanation)
{
    return p_query() <= 1 || confirm(preselected, question, explanation);
}

void report_success(const std::string& text)
{
    if (p_query() > 2)
        message(text);
}

bool refuse(const Lines& why)
{
    message(why);
    return false;
}

bool leave_screen()
{
    return p_query() <= 1 || !confirm(false, "Czy kontynuowac` przegla`d ?"_t);
}

bool leave_form()
{
    return p_query() <= 1 || !confirm(false, "Czy kontynuowac` ?"_t);
}

}
