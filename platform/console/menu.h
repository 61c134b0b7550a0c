// Pop-up lists to choose from. They are modal and leave the screen as they found it.
#pragma once

#include "platform/console/window.h"
#include "platform/text/text.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace dorva {

// A pop-up list.
struct Menu {
    Lines lines;
    std::string title;
    int preselected = 1;
    std::optional<int> row, column; // default: centred
    int last_row = full_screen.bottom;
    std::vector<bool> enabled; // by line; lines beyond its end are enabled
    std::string hints;
    std::vector<int> end_keys;                      // further keys that take the highlighted line; `ended_by` tells which
    std::function<void(int line)> moved;            // describes the line under the cursor
    std::function<bool(int key, int line)> pressed; // true: it has handled the key, and the list stays; may change `lines`
    int ended_by = 0;

    int run(); // the chosen line from 1, 0 on Esc
};
int menu(const Lines& lines, const std::string& title = {}, int preselected = 1);
int choose_page(const std::string& title, int pages, int preselected = 1); // the page to print, 0 for none

// The next line that begins with the letter in either case, wrapping at the end; else `line`. Lines count from 1.
int next_beginning_with(const Lines& lines, int line, char letter);

}
