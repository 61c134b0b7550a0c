/*
 * Shows modal boxes over the current screen: messages, questions with buttons, notices, progress
 * bars and colour legends. Texts are first wrapped to the screen, then measured, and a centred
 * window is made to fit them. Messages, questions and legends wait for a key, while a notice or a
 * progress bar returns at once and therefore pushes the screen to the terminal itself. The window
 * belongs to the object or the scope that opened it, so its end takes the box away.
 */
#include "platform/console/dialog.h"

#include "platform/console/canvas.h"
#include "platform/console/keyboard.h"
#include "platform/console/keys.h"
#include "platform/console/menu.h"
#include "platform/console/text_editor.h"

#include <algorithm>
#include <chrono>
#include <numeric>

namespace dorva {

namespace {

using console::Emphasis;
using console::Look;
using std::chrono::milliseconds;
using std::chrono::steady_clock;

// A box adds 6 columns for frame and margins, so even the widest text leaves one column of the
// screen free on either side.
constexpr int text_width = screen_columns - 8;

int longest(const Lines& lines)
{
    return std::accumulate(lines.begin(), lines.end(), 0,
                           [](int width, const std::string& line) { return std::max(width, static_cast<int>(line.size())); });
}

Lines wrapped(const Lines& lines)
{
    Lines result;
    // Lines that fit are passed on untouched, so blank lines and spacing survive; only longer ones
    // go through wrap.
    for (const std::string& line : lines)
        if (line.size() <= text_width)
            result.push_back(line);
        else
            for (std::string& part : wrap(line, text_width))
                result.push_back(std::move(part));
    return result;
}

Area centred(int height, int width)
{
    // On 25 rows a box of 7 gets top (25 - 7) / 2 = 9 and ends at row 15. One taller than the
    // screen starts at row 0 instead of above it.
    const int top = std::max(0, (full_screen.bottom + 1 - height) / 2), left = (screen_columns - width) / 2;
    return {top, left, top + height - 1, left + width - 1};
}

// A centred window for a text, with room below it; a blank row above and below where the screen has them.
struct Box {
    // The height is the text plus 4 when the screen has room, and never less than the text plus 2
    // for the frame. On 25 rows, 3 lines give 7 rows, while 22 lines give 25, the height of the
    // screen.
    Box(int rows, int width, int rows_below = 0, std::string_view title = {}, Window::Kind kind = Window::Kind::menu)
        : window{centred(std::min(rows + rows_below + 4, std::max(rows + rows_below + 2, full_screen.bottom + 1)),
                         std::max(width, static_cast<int>(title.size())) + 6),
                 title, kind}
    {
        const Area area = window.area();
        // Half of the spare rows go above the text: 7 rows with 3 lines start it at the third row,
        // under frame and blank; 25 rows with 22 lines start it right under the frame.
        next_row = area.top + (area.bottom - area.top + 1 - rows - rows_below) / 2;
        left = area.left + 3;
    }

    void write(const Lines& lines, Colour colour = Colour::plain)
    {
        for (const std::string& line : lines)
            window.print(next_row++, left, line, colour);
    }

    Window window;
    int next_row, left;
};

}

void message(const std::string& text)
{
    message(Lines{text});
}

void message(const Lines& lines)
{
    console::said(join(lines, "\n"));
    const Lines shown = wrapped(lines);
    // A box needs two rows for its frame, so with 25 rows 23 lines still fit; from 24 on the text
    // opens in the viewer, which can show more than a screen.
    if (shown.size() > static_cast<std::size_t>(full_screen.bottom - 1))
        return view_text(join(shown, "\n"), {});
    Box box{static_cast<int>(shown.size()), longest(shown)};
    box.write(shown);
    const Hints hints{"Enter-Dalej"};
    console::drop_typed_ahead();
    const auto seen = steady_clock::now() + milliseconds{500}; // fast fingers type on for a while
    // For half a second characters are swallowed, while a key such as Enter closes at once. The
    // time is looked at after a key has come, so the first character after that moment closes the
    // message.
    while (key::is_character(read_key()) && steady_clock::now() < seen) {
    }
}

bool confirm(bool preselected, const std::string& question, const Lines& explanation)
{
    // Esc gives 0 and "Nie" gives 2, so both mean no.
    return choose(question, {"Tak", "Nie"}, preselected ? 1 : 2, explanation) == 1;
}

int choose(const std::string& prompt, const Lines& buttons, int preselected, const Lines& explanation)
{
    console::said(prompt);
    Lines above = wrapped(explanation);
    if (!above.empty())
        above.emplace_back();
    const Lines question = wrapped({prompt});

    // In a row when there is room, else below each other.
    constexpr int gap = 2;
    // Each button is its text with a blank on both sides: "Tak" and "Nie" take 5 columns each and
    // the gap 2, so the row is 12 wide.
    const int count = static_cast<int>(buttons.size()), widest = longest(buttons) + 2;
    int width = (count - 1) * gap;
    for (const std::string& button : buttons)
        width += static_cast<int>(button.size()) + 2;
    const bool stacked = width > text_width;
    width = stacked ? widest : width;

    // Below the question come a blank row and the buttons, one row of them or as many as there
    // are.
    Box box{static_cast<int>(above.size() + question.size()), std::max({longest(above), longest(question), width}),
            stacked ? count + 1 : 2};
    box.write(above);
    box.write(question, Colour::bold);
    const Hints hints{"Enter-Wybo`r,Esc-Rezygnacja"_t};
    const Area area = box.window.area();
    const int left = area.left + (area.right - area.left + 1 - width) / 2;

    // A preselection out of range goes to the nearest button.
    int chosen = std::clamp(preselected, 1, std::max(1, count));
    while (true) {
        // The buttons are drawn anew on every turn, since the emphasis moves with the choice.
        // write() has left next_row just below the question.
        int row = box.next_row + 1, column = left;
        for (int i = 1; i <= count; ++i) {
            const std::string text = " " + buttons[static_cast<std::size_t>(i - 1)] + " ";
            // print returns the column after the text, which is where the gap to the next button
            // starts. Stacked buttons are padded to one width.
            const int end = box.window.layer().print(row, column, stacked ? fit(text, static_cast<std::size_t>(widest)) : text,
                                                     Look::button, i == chosen ? Emphasis::cursor : Emphasis::none);
            row += stacked ? 1 : 0;
            column = stacked ? left : end + gap;
        }

        const console::Choices choices{console::Choices::Kind::answers, [&] { return buttons; },
                                       static_cast<std::size_t>(chosen - 1)};
        switch (const int key = console::read_choice(choices)) {
        case key::enter:
            return chosen;
        case key::esc:
            return 0;
        case key::left:
        case key::up:
            chosen = std::max(1, chosen - 1);
            break;
        case key::right:
        case key::down:
            chosen = std::min(count, chosen + 1);
            break;
        case key::tab:
            // Tab goes round, from the third of three back to 3 % 3 + 1 = 1, while the arrows stop
            // at the ends.
            chosen = chosen % count + 1;
            break;
        default: // a letter only moves: typing on while the question comes up answers nothing
            if (key::is_character(key))
                chosen = next_beginning_with(buttons, chosen, static_cast<char>(key));
        }
    }
}

Notice::Notice(const std::string& text, const std::string& title)
{
    const Lines lines = wrapped({text});
    const int width = std::max(longest(lines), static_cast<int>(title.size())) + 6;
    const Area area = centred(static_cast<int>(lines.size()) + 4, width);
    window_ = std::make_unique<Window>(area, title, Window::Kind::menu);
    int row = area.top + 2;
    for (const std::string& line : lines)
        window_->print(row++, area.left + 3, line);
    // No key is read here, so the notice has to be sent to the terminal before the caller starts
    // its work.
    console::show_now();
}

Notice::~Notice() = default;

struct Progress::State {
    static constexpr int width = 60, height = 6;
    // How many bars are open now, shared by all objects. It gives each its place: the first takes
    // rows 4 to 9, a nested one 10 to 15.
    static inline int open = 0;

    explicit State(const std::string& title)
        : window{{4 + height * open, (screen_columns - width) / 2, 3 + height * (open + 1), (screen_columns + width) / 2 - 1},
                 title.empty() ? "Prosze` czekac`"_t : std::string_view{title},
                 Window::Kind::menu}
    {
        // Counted only after the window has used the old number for its place.
        ++open;
    }
    ~State() { --open; }
    State(const State&) = delete;
    State& operator=(const State&) = delete;

    // Looking at the clock is cheap, the terminal is not.
    static bool due(steady_clock::time_point& next)
    {
        // Moves the time forward only when it says yes, so a refused call does not postpone the
        // next one. A default time lies in the past and is due at once.
        const auto now = steady_clock::now();
        if (now < next)
            return false;
        next = now + milliseconds{50};
        return true;
    }

    Window window;
    std::size_t share = 101; // of a hundred; nothing shown yet
    std::string caption{};
    // Drawing and looking for Esc have a clock each, so that neither uses up the other's turn.
    steady_clock::time_point next_show{}, next_look{};
};

Progress::Progress(const std::string& title) : state_{std::make_unique<State>(title)}
{
    show(0, 0);
    state_->next_show = {}; // the first step shows at once
}

// Defined here because State is complete only in this file, and unique_ptr needs that to delete
// it.
Progress::~Progress() = default;

void Progress::show(std::size_t done, std::size_t total, std::string_view caption)
{
    // A total of 0 shows 0%, and a count beyond the total stays at 100%.
    const std::size_t share = total == 0 ? 0 : 100 * std::min(done, total) / total;
    // The comparison comes before the clock, so an unchanged share does not use up the 50
    // milliseconds. What is skipped is not stored, and a later call with it still counts as new.
    if ((share == state_->share && caption == state_->caption) || !State::due(state_->next_show))
        return;
    state_->share = share;
    state_->caption = caption;

    Window& window = state_->window;
    const int row = window.area().top + 2, left = window.area().left + 3;
    // Of 60 columns 6 go to frame and margins and 5 to the percentage, which leaves 49 for the
    // bar; at 50% 49 * 50 / 100 = 24 of them are filled.
    constexpr std::size_t length = State::width - 11;
    const std::size_t filled = length * share / 100;
    window.print(row, left, fit(caption, State::width - 6));
    const int column = window.print(row + 1, left, std::string(filled, '\xDB') + std::string(length - filled, '\xB0'));
    window.print(row + 1, column, fit_right(std::to_string(share) + "%", 5));
    window.print(row + 2, left, "Esc-Przerwanie");
    console::show_now();
}

bool Progress::interrupted()
{
    // Between two looks the answer is false without asking the keyboard, which keeps the call
    // cheap inside a loop over records.
    return State::due(state_->next_look) && console::esc_pressed();
}

void show_legend(const std::vector<Legend>& colours)
{
    std::size_t width = 0;
    for (const Legend& legend : colours)
        width = std::max(width, legend.text.size() + 2);
    Box box{static_cast<int>(colours.size()), static_cast<int>(width), 0, "Opis koloro`w"_t, Window::Kind::list};
    // Padding to the common width makes every colour a bar of equal length, with a blank on both
    // sides of the longest text.
    for (const Legend& legend : colours)
        box.write({fit(" " + legend.text, width)}, legend.colour);
    const Hints hints{"Enter-Dalej"};
    read_key();
}

std::string mark_if(bool marked)
{
    return marked ? mark_sign() : " ";
}

std::string mark_sign()
{
    return "\xFE";
}

}
