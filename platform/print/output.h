// Where printouts go. Text printouts and forms share it: both can be shown as text and drawn on pages.
#pragma once

#include "platform/print/job.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace dorva {

class Pdf;

inline constexpr char page_break = '\f';

struct Printout {
    std::size_t pages;
    std::function<void(Pdf& pdf, std::size_t page)> draw; // counted from 0
    std::function<std::string()> text;                    // for the screen and text files, with page breaks
};

// Asks the user unless the target is settled; nothing when he gives up. A file name gets `ending` when it has none of its own.
std::optional<PrintTarget> settled(const PrintTarget& target, std::string_view ending = ".txt");

bool deliver(const Printout& printout, const PrintTarget& target); // false after a message

bool save_printout(std::string_view path, std::string_view content); // false after a message that says why

}
