// Text printouts: lines with page titles, footers and page breaks, to the viewer, a file or the printer.
//
//     PrintJob job{{.file = "ZEST_SAM"}};   // asks where to; Stop when the operator gives up
//     job.title = {"Zestawienie"_t, "----"};
//     job.line(...);                        // Esc interrupts by Stop
//     job.finish();                         // without it (Stop, an exception) the job is closed as it stands
#pragma once

#include "platform/text/text.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace dorva {

// Printer codes inside lines. They take no column; each device translates or drops them.
namespace print {
inline constexpr Text bold_on{"\x01"
                              "B",
                              2},
    bold_off{"\x01"
             "b",
             2};
inline constexpr Text underline_on{"\x01"
                                   "U",
                                   2},
    underline_off{"\x01"
                  "u",
                  2};
inline constexpr Text small_on{"\x01"
                               "S",
                               2},
    small_off{"\x01"
              "s",
              2};
std::size_t width(std::string_view line); // columns of a line with codes
}

class PrintJob {
public:
    enum class Device { ask, screen, file, printer };
    struct Start {
        Device device = Device::ask;
        std::string file; // name proposed when the user chooses a file
        int left_margin = 0, top_margin = 0;
    };
    PrintJob();
    explicit PrintJob(Start start);
    ~PrintJob();
    PrintJob(const PrintJob&) = delete;
    PrintJob& operator=(const PrintJob&) = delete;

    // Read at each use; they may change between lines.
    Lines title, footer;
    bool numbered = false; // the page number follows the first title line

    void line(std::string_view text);
    // Stay together on a page. `footer_totals` rebuilds the totals in the footer of a page that ends here: of the rows above.
    void lines(const Lines& together, const std::function<void()>& footer_totals = {});
    void letter_line(std::string_view text); // outside titles and footers, but counted
    void print_title();
    void print_footer();
    void end_page();
    bool finish(); // the last footer, then the job is delivered; false, after a message, when the device refuses

    int lines_on_page() const;
    int page() const;

private:
    struct State;
    std::unique_ptr<State> state_;
};

}
