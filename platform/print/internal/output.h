// Where printouts go. Text printouts and forms share it: both can be shown as text and drawn on pages.
#pragma once

#include "platform/print/job.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace dorva {

class Pdf;

struct Printout {
    std::size_t pages;
    std::function<void(Pdf& pdf, std::size_t page)> draw; // counted from 0
    std::function<std::vector<Lines>()> text;             // pages for the screen and text files
};

// Asks the user unless the target is settled; nothing when he gives up.
std::optional<PrintTarget> settled(const PrintTarget& target);

bool deliver(const Printout& printout, const PrintTarget& target); // false after a message

bool save_printout(std::string_view path, std::string_view content); // false after a message that says why

}
