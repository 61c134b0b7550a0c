// Text printouts: lines with page titles, footers and page breaks, to the viewer, a file or the printer.
//
//     return print_out({.file = "ZEST_SAM"}, [&](PrintJob& job) { // asks where to
//         job.title = {"Zestawienie samochodo`w"_t, "P: " + p_nazwa_p()};
//         job.line(...);
//     });
#pragma once

#include "platform/text/text.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace dorva {

// Printer codes inside lines: a mark and a letter. They take no column; each device translates or drops them.
namespace print {
inline constexpr char mark = '\1';
inline constexpr Text bold_on{"\1B", 2}, bold_off{"\1b", 2};
inline constexpr Text underline_on{"\1U", 2}, underline_off{"\1u", 2};
inline constexpr Text small_on{"\1S", 2}, small_off{"\1s", 2};

std::string bold(std::string_view text);
std::string without_codes(std::string_view line);
std::size_t width(std::string_view line); // columns of a line with codes
}

struct PrintTarget {
    enum class Device { ask, screen, file, printer };
    Device device = Device::ask;
    std::string file{};  // its name; when the user is asked, the one proposed to him
    int left_margin = 0; // in columns
    bool chosen = false; // by the user, who is then told where his file lies
};

class PrintJob {
public:
    ~PrintJob();
    PrintJob(const PrintJob&) = delete;
    PrintJob& operator=(const PrintJob&) = delete;

    // On every page. They are read at each use and may change between lines.
    Lines title, footer;
    bool numbered = false;               // the page number follows the first title line
    std::function<void()> before_footer; // brings totals in the footer up to date: they are of the lines already printed

    std::function<void()> delivered; // runs when the device has taken the printout, also one that was interrupted

    // Printed below the title, which comes by itself. Lines given together stay on one page. Esc interrupts by Stop.
    void line(std::string_view text);
    void lines(const Lines& together);
    void letter_line(std::string_view text); // outside title and footer, but counted: letter heads
    void print_title();                      // at once; this page then gets no automatic title
    void print_footer();
    void end_page();

    int lines_on_page() const;
    int page() const;

private:
    friend bool print_out(const PrintTarget&, const std::function<void(PrintJob&)>&);
    PrintJob();
    void add(const Lines& together, std::size_t spare);
    void finish();
    struct State;
    std::unique_ptr<State> state_;
};

// Writes a printout and delivers it. True when all of it is where the user wanted it. False when the user cancelled
// the choice of the device or interrupted by Esc (Stop; what was written is delivered with a note), or, after a message,
// when the device refused.
// After any other exception nothing is delivered. Printouts may be made inside each other.
bool print_out(const PrintTarget& target, const std::function<void(PrintJob&)>& write);

std::string closing_line(); // the last line of the suite's printouts

}
