/*
 * Shows the lines as one text and gives the viewer an action that prints them one by one.
 */
#include "platform/print/viewer.h"

#include "platform/console/text_editor.h"
#include "platform/print/job.h"

namespace dorva {

void view_report(const Lines& report, const std::string& title)
{
    view_text(join(report, "\n"), title, [&] {
        print_out({}, [&](PrintJob& job) {
            for (const std::string& line : report)
                job.line(line);
        });
    });
}

}
