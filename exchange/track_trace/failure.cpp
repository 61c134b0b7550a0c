/*
 * Shows a failure as one message of number, text, blank line and details, all fitted to one width.
 */
#include "exchange/track_trace/failure.h"

#include "exchange/error_texts.h"
#include "platform/console/dialog.h"

namespace dorva {

void ttr_kom3(int number, const Lines& details)
{
    Lines lines{ttr_dajblad(number), ""};
    if (number > 0)
        lines.insert(lines.begin(), "Bl`a`d: #"_t + std::to_string(number));
    std::ranges::transform(details, std::back_inserter(lines), display);
    // The longest line sets the width, up to 65: 80 characters give 65.
    const std::size_t width = std::min<std::size_t>(std::ranges::max(lines, {}, &std::string::size).size(), 65);
    for (std::string& line : lines)
        line = fit(line, width);
    message(lines);
}

}
