// What can go wrong with tables, and what the layer asks of its surroundings.
#pragma once

#include <functional>
#include <stdexcept>
#include <string>

namespace dorva {

// A table cannot be opened, is damaged, or the disk refuses. The text is ready to be shown.
class TableError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

struct TableSurroundings {
    std::function<bool()> enterprise_has_own;                  // tables of Home::either lie with the enterprise; set by suite/
    std::function<bool(const std::string& what)> go_on_trying; // a lock is refused; set by the console
    std::function<void(const std::string& text)> report;       // shows a failure; set by the console
    int lock_attempts = 2;                                     // before the question whether to go on; set at the start
    int lock_interval = 0;                                     // seconds between them
};
TableSurroundings& table_surroundings();

void report_failure(const std::string& text); // through the surroundings, when they can show it

}
