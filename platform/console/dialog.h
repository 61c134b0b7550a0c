// Messages, questions, notices, progress and legends. All are modal, centred over whatever is open,
// and leave the screen as they found it.
#pragma once

#include "platform/console/window.h"
#include "platform/text/text.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace dorva {

// Any key closes the message, except keys typed before the user can have seen it.
void message(const std::string& text);
void message(const Lines& lines);

bool confirm(bool preselected, const std::string& question, const Lines& explanation = {}); // Esc is no

// A row of buttons; the number of the chosen one from 1, 0 on Esc.
int choose(const std::string& prompt, const Lines& buttons, int preselected = 1, const Lines& explanation = {});

// A text that stays on the screen while the object lives, also under dialogs opened meanwhile.
class Notice {
public:
    explicit Notice(const std::string& text, const std::string& title = {});
    ~Notice();
    Notice(const Notice&) = delete;
    Notice& operator=(const Notice&) = delete;

private:
    std::unique_ptr<Window> window_;
};

// A progress bar. A nested Progress shows a second bar. show() is cheap enough for every record.
class Progress {
public:
    explicit Progress(const std::string& title = {});
    ~Progress();
    Progress(const Progress&) = delete;
    Progress& operator=(const Progress&) = delete;
    void show(std::size_t done, std::size_t total, std::string_view caption = {});
    bool interrupted(); // Esc was pressed since the last call

private:
    struct State;
    std::unique_ptr<State> state_;
};

// What the colours of rows mean.
struct Legend {
    Colour colour;
    std::string text;
};
void show_legend(const std::vector<Legend>& colours);

// Mark of a chosen row or an overdue document, one column.
std::string mark_sign();
std::string mark_if(bool marked); // that sign, or a blank

}
