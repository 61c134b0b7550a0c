// Messages, questions, notices, progress, menus and the ready dialogs. All are modal, centred over whatever is open,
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

// KOM3: any key closes the message, except keys typed before the user can have seen it.
void message(const std::string& text);
void message(const Lines& lines);

bool confirm(bool preselected, const std::string& question, const Lines& explanation = {}); // DECYZJA: Esc is no

// _ALERT: a row of buttons; the number of the chosen one from 1, 0 on Esc.
int choose(const std::string& prompt, const Lines& buttons, int preselected = 1, const Lines& explanation = {});

// KOM4: a text that stays on the screen while the object lives, also under dialogs opened meanwhile.
class Notice {
public:
    explicit Notice(const std::string& text, const std::string& title = {});
    ~Notice();
    Notice(const Notice&) = delete;
    Notice& operator=(const Notice&) = delete;

private:
    std::unique_ptr<Window> window_;
};

// INITPROGRES, GOPROGRES, PRZERWANIE. A nested Progress shows a second bar. show() is cheap enough for every record.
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

// MENU: a pop-up list.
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
int choose_page(const std::string& title, int pages, int preselected = 1); // KTORA_STRONA: the page to print, 0 for none

// SZUK_ACHOICE: the next line that begins with the letter in either case, wrapping at the end; else `line`. Lines count from 1.
int next_beginning_with(const Lines& lines, int line, char letter);

// EDYT_OPIS: long text. Ctrl+W accepts; true when it was changed.
bool edit_text(std::string& text, const std::string& title);
void view_text(const std::string& text, const std::string& title); // any length and width
void view_file(const std::string& path);

// LEGENDA: what the colours of rows mean.
struct Legend {
    Colour colour;
    std::string text;
};
void show_legend(const std::vector<Legend>& colours);

std::optional<std::string> pick_folder(const std::string& start);

// Mark of a chosen row or an overdue document, one column.
std::string mark_sign();

}
