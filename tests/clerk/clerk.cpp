/*
 * Runs a screen on a second thread and lets it and the clerk take turns, so that only one of them
 * works at a time. give hands over keys and the turn; the screen takes the keys through read and
 * passes the turn back when it wants more than there are, or when it closes. Then look works out
 * from the console's state what is in front, and the other methods decide by that. Because the
 * screen stands still meanwhile, its state can be read without holding the mutex.
 */
#include "tests/clerk/clerk.h"

#include "platform/console/canvas.h"
#include "platform/files/process.h"

#include <algorithm>
#include <span>
#include <stdexcept>
#include <tuple>
#include <utility>

using namespace dorva;

namespace {

// The windows of one kind, or all, as words with single blanks between them. The line of hints is left out.
std::string words_in(const console::Frame& frame, std::optional<Window::Kind> kind)
{
    // Without a kind each cell is compared with its own, so all windows pass. Borders and cells of
    // other windows act as blanks and keep words apart.
    std::string text;
    for (const auto& row : std::span{frame}.first(screen_rows - 1))
        for (const console::Cell& cell : row)
            if (cell.letter != ' ' && cell.look != console::Look::border && cell.kind == kind.value_or(cell.kind))
                text += cell.letter;
            else if (!text.empty() && text.back() != ' ')
                text += ' ';
    return to_utf8(rtrim(text));
}

// With nothing emphasised this is the number of rows, which is no valid index; point_at only
// compares it.
std::size_t line_under_cursor(const console::Frame& frame)
{
    const auto is_emphasised = [](const console::Cell& cell) { return cell.emphasis != console::Emphasis::none; };
    const auto line = std::ranges::find_if(frame, [&](const auto& row) { return std::ranges::any_of(row, is_emphasised); });
    return static_cast<std::size_t>(line - frame.begin());
}

// Blanks are dropped, so a row "Fa 1│ALFA" gives "Fa1" and "ALFA". With nothing emphasised there
// is still one empty cell.
Lines cells_under_cursor(const console::Frame& frame)
{
    Lines cells{""};
    for (const auto& row : frame)
        for (const console::Cell& cell : row)
            if (cell.emphasis != console::Emphasis::none && cell.letter == console::box::vertical)
                cells.emplace_back();
            else if (cell.emphasis != console::Emphasis::none && cell.letter != ' ')
                cells.back() += cell.letter;
    return cells;
}

}

Clerk::~Clerk()
{
    hang_up();
}

void Clerk::open(std::function<void()> screen)
{
    // The old thread must be joined first: assigning to a std::thread that is still joinable ends
    // the process.
    hang_up();
    keys_left_ = 1000;
    is_open_ = true;
    screen_ = std::thread{[this, screen] {
        std::unique_lock lock{mutex_};
        turn_passed_.wait(lock, [this] { return is_screens_turn_; });
        lock.unlock();
        // An exception that left the thread's function would end the process too, so it is kept in
        // failure_ for give to throw on the clerk's side.
        try {
            screen();
        } catch (const ProgramEnd& end) {
            failure_ = std::make_exception_ptr(std::runtime_error{"the program has ended: " + to_utf8(end.text)});
        } catch (const std::exception&) {
            failure_ = std::current_exception();
        }
        // Must come before the turn is passed: pass_turn then does not wait for another turn, and
        // the thread can end.
        is_open_ = false;
        pass_turn(false);
    }};
    give({});
}

// Returns when the turn has come back, or the screen has closed.
void Clerk::pass_turn(bool to_screen)
{
    std::unique_lock lock{mutex_};
    is_screens_turn_ = to_screen;
    turn_passed_.notify_one();
    turn_passed_.wait(lock, [&] { return is_screens_turn_ != to_screen || (!to_screen && !is_open_); });
}

// A screen that gets its turn without a key ends as if the terminal had been closed.
int Clerk::read(std::optional<console::Caret>, std::optional<std::chrono::milliseconds>)
{
    // The first test gives the turn back because the keys are used up. The second finds out
    // whether give has brought new ones or hang_up has returned the turn with none.
    if (keys_.empty())
        pass_turn(false);
    if (keys_.empty())
        throw ProgramEnd{};
    const int key = keys_.front();
    keys_.pop_front();
    return key;
}

// Loops because a screen may catch the ProgramEnd and ask for a key again. That ProgramEnd lands
// in failure_ like any other, so it is cleared here, or the next screen's first give would throw
// it.
void Clerk::hang_up()
{
    while (is_open_)
        pass_turn(true);
    if (screen_.joinable())
        screen_.join();
    failure_ = nullptr;
}

void Clerk::give(std::deque<int> keys)
{
    // Counts calls since open, not keys: a whole typed text costs one. This ends loops such as
    // move_to when the cursor never arrives.
    if (!is_open_ || --keys_left_ < 0)
        throw std::runtime_error{is_open_ ? "the clerk goes round in circles" : "the screen has closed too early"};
    keys_ = std::move(keys);
    pass_turn(true);
    keys_.clear();
    if (failure_)
        std::rethrow_exception(failure_);
    look();
}

void Clerk::look()
{
    const console::Choices* awaited = console::awaited_choices();
    const auto hints = console::current_hints();
    choices_.clear();
    if (awaited) {
        current_ = awaited->current;
        for (const std::string& choice : awaited->texts())
            choices_.push_back(to_utf8(trim(choice)));
    }
    if (!is_open_)
        front_ = Front::nothing;
    else if (awaited)
        front_ = awaited->kind == console::Choices::Kind::items ? Front::form : Front::question;
    else
        front_ = hints.size() == 1 && hints.front().action == "Dalej" ? Front::message : Front::list;

    // The labels of a form are enough, and row_ and line_ keep their old values. A form whose only
    // label is empty is read from the screen instead.
    if (front_ == Front::form && choices_ != Lines{""}) {
        text_ = join(choices_, " ");
        return;
    }
    const console::Frame frame = console::compose();
    const bool is_dialog = front_ == Front::message || front_ == Front::question;
    text_ = words_in(frame, is_dialog ? std::optional{Window::Kind::menu} : std::nullopt);
    row_ = front_ == Front::list ? cells_under_cursor(frame) : Lines{};
    line_ = line_under_cursor(frame);
}

std::string Clerk::screen() const
{
    std::string text;
    for (const auto& row : console::compose()) {
        for (const console::Cell& cell : row)
            text += cell.letter;
        text = rtrim(text) + '\n';
    }
    return to_utf8(text);
}

// The diary is written before the key is given, since look then replaces the text and the choices.
Clerk& Clerk::press(int key)
{
    if (front_ == Front::message)
        diary_.push_back(text_);
    else if (front_ == Front::question)
        diary_.push_back(text_ + " -> " + (key == key::enter ? proposed() : key == key::esc ? "Esc" : "Ctrl+W"));
    else if (front_ == Front::form && key == key::esc)
        diary_.push_back("Esc at " + proposed());
    give({key});
    return *this;
}

void Clerk::move_to(std::string_view choice)
{
    // A copy, because look refills choices_ after each key. If the list changes on the way,
    // another dialogue has come up, and the search fails instead of walking through the wrong one.
    const Lines choices = choices_;
    const auto found = std::ranges::find_if(choices, [&](const std::string& text) { return text.starts_with(choice); });
    const auto goal = static_cast<std::size_t>(found - choices.begin());
    while (found != choices.end() && choices_ == choices && current_ != goal)
        give({current_ < goal ? key::down : key::up});
    if (found == choices.end() || choices_ != choices)
        throw std::runtime_error{"the clerk does not get to \"" + std::string{choice} + '"'};
}

Clerk& Clerk::choose(std::string_view button)
{
    move_to(button);
    return press(key::enter);
}

Clerk& Clerk::go_to(std::string_view label)
{
    move_to(label);
    return *this;
}

Clerk& Clerk::type(std::string_view text)
{
    diary_.push_back((proposed().empty() ? "#" : proposed() + " ") + std::string{text});
    std::deque<int> keys{key::home, key::ctrl_y};
    keys.insert(keys.end(), text.begin(), text.end());
    give(keys);
    return *this;
}

// An open form that lies under the one in front has an active field too, so the last one on the screen is taken.
std::string Clerk::field() const
{
    std::string text;
    for (const auto& row : console::compose())
        if (std::ranges::count(row, console::Look::active, &console::Cell::look) > 0) {
            text.clear();
            for (const console::Cell& cell : row)
                if (cell.look == console::Look::active)
                    text += cell.letter;
        }
    return text;
}

Lines Clerk::point_at(const Lines& wanted)
{
    if (front_ != Front::list)
        throw std::runtime_error{"there is no list with " + join(wanted, " ")};
    const auto is_in_row = [&](const std::string& cells) {
        // Bars at both ends make whole cells match: "Fa1" is not found in "Fa11", yet "Fa
        // 1|24.05.2024" fits two neighbours.
        return ("|" + join(row_, "|") + "|").find("|" + replaced(cells, " ", "") + "|") != std::string::npos;
    };
    give({key::ctrl_page_up});
    while (!std::ranges::all_of(wanted, is_in_row)) {
        // The end of the list is reached when a key changes nothing. The row alone would not do,
        // as two neighbouring rows may read alike; then the line or the text differs.
        const std::tuple before{text_, row_, line_};
        give({key::down});
        if (std::tuple{text_, row_, line_} == before)
            return {};
    }
    diary_.push_back("Row " + join(wanted, " "));
    return row_;
}

bool Clerk::was_told(std::string_view text) const
{
    return std::ranges::any_of(diary_, [&](const std::string& line) { return line.find(text) != line.npos; });
}

std::string Clerk::take_diary()
{
    std::string text;
    // The exchange empties the diary, so was_told knows only what has come since the last call.
    for (const std::string& line : std::exchange(diary_, {}))
        text += "\n      " + line;
    return text;
}
