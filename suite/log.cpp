/*
 * Writes each log entry in a transaction of its own, stamped with date, time, operator and
 * program. A TableError ends here as a message, so it does not disturb the operation already done.
 */
#include "suite/log.h"

#include "platform/console/dialog.h"
#include "platform/table/errors.h"
#include "platform/table/transaction.h"
#include "suite/parameters.h"
#include "tables/raport.h"

#include <ctime>

namespace dorva {

std::string time_of_day()
{
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    // Eight characters and the closing zero; strftime returns 8, which becomes the length of the
    // string.
    char text[9];
    return {text, std::strftime(text, sizeof text, "%H:%M:%S", &local)};
}

void log_operation(int code, std::string_view remark)
{
    try {
        table::Raport line{raport};
        Transaction change;
        if (change.append(line)) {
            line.data = Date::today();
            line.time = time_of_day();
            line.operator_ = qenoperator();
            line.operation = code;
            line.remarks = remark;
            line.modul = qenconfig();
        }
        static_cast<void>(change.commit()); // also without a line: an inner part that ends otherwise undoes the whole
    } catch (const TableError& failure) {
        message(failure.what());
    }
}

}
