/*
 * Keeps the one shared set of surroundings; without a report function a failure is dropped
 * silently.
 */
#include "platform/table/errors.h"

namespace dorva {

TableSurroundings& table_surroundings()
{
    static TableSurroundings surroundings;
    return surroundings;
}

void report_failure(const std::string& text)
{
    if (table_surroundings().report)
        table_surroundings().report(text);
}

}
