/*
 * Runs the console on a real terminal through ncurses. Bytes from stdin go through take_input()
 * into the key decoder, read_ahead() hands out the decoded keys, and read() adds showing the
 * screen and waiting. Signal handlers just set a flag and write a byte into a pipe that poll()
 * watches beside stdin, so a resize or an ending signal is dealt with in the normal flow of the
 * wait. Ending signals and a lost stdin both lead to the ProgramEnd thrown by read_ahead(), after
 * the keys already decoded are used up.
 */
#include "platform/console/terminal.h"

#include "platform/console/internal/key_decoder.h"
#include "platform/console/internal/palette.h"
#include "platform/console/keyboard.h"
#include "platform/console/keys.h"
#include "platform/files/process.h"

#include <algorithm>
#include <array>
#include <cerrno>
#include <clocale>
#include <csignal>
#include <cstdlib>
#include <map>
#include <utility>

#include <fcntl.h>
#include <poll.h>
#include <sys/ioctl.h>
#include <unistd.h>

#define NCURSES_NOMACROS
#include <curses.h>

namespace dorva {

namespace {

using console::Caret;
using std::chrono::milliseconds;
using std::chrono::steady_clock;

constexpr milliseconds rest_of_sequence{20}, rest_of_paste{1000}; // terminals send a key's bytes together

constexpr milliseconds between_shows{50};

constexpr std::array ending_signals{SIGHUP, SIGTERM, SIGINT};

// Written by the signal handler, hence the one plain type that a handler may portably store to.
volatile std::sig_atomic_t closed = 0, resized = 0;
int wake_up = -1; // a signal that comes just before a wait ends it

void on_signal(int number)
{
    // write() may change errno, and the interrupted code may be just about to test it, as
    // take_input() does after its read.
    const int error = errno;
    (number == SIGWINCH ? resized : closed) = 1;
    // Sends the terminating zero of the empty literal; the byte's value does not matter. A failed
    // write to a full pipe can be ignored, since the bytes already in it end the wait too.
    [[maybe_unused]] const auto written = write(wake_up, "", 1);
    errno = error;
}

// What a character of code page 852 looks like; the first 32 are signs.
std::array<wchar_t, 256> make_letters()
{
    constexpr std::wstring_view signs = L" ☺☻♥♦♣♠•◘○◙♂♀♪♫☼►◄↕‼¶§▬↨↑↓→←∟↔▲▼";
    std::array<wchar_t, 256> letters{};
    // mbtowc() reads UTF-8 only under a UTF-8 locale, so the constructor has to call setlocale()
    // first. Code 127 keeps the blank set at the start of its turn.
    for (std::size_t code = 0; code < letters.size(); ++code) {
        letters[code] = L' ';
        if (code < signs.size())
            letters[code] = signs[code];
        else if (code != 127)
            std::mbtowc(&letters[code], to_utf8(std::string(1, static_cast<char>(code))).c_str(), 4);
    }
    return letters;
}

void send(const char* sequence)
{
    std::fputs(sequence, stdout);
    std::fflush(stdout);
}

}

class Terminal::Device : public console::Device {
public:
    Device()
    {
        // Non-blocking for both ends: the handler must not hang on a full pipe, and the loop that
        // empties the pipe must stop when nothing is left.
        if (pipe2(wake_, O_CLOEXEC | O_NONBLOCK) != 0)
            throw ProgramEnd{1, "Brak zasobo`w systemu."_t};
        // Has to be set before the handlers are installed below, as they write to it.
        wake_up = wake_[1];
        std::setlocale(LC_CTYPE, "C.UTF-8");
        screen_ = isatty(STDIN_FILENO) ? newterm(nullptr, stdout, stdin) : nullptr;
        if (!screen_)
            throw ProgramEnd{1, "Program wymaga terminala."};
        // In raw mode Ctrl+C and its like arrive as bytes and not as signals, and nonl() keeps
        // Enter apart from a line feed.
        raw();
        noecho();
        nonl();
        start_color();
        letters_ = make_letters();

        struct sigaction action {};
        action.sa_handler = on_signal;
        action.sa_flags = SA_RESTART; // only the wait for a key ends by a signal
        for (int number : ending_signals)
            sigaction(number, &action, nullptr);
        sigaction(SIGWINCH, &action, nullptr);

        // Pasted text comes marked, and Ctrl+Enter as itself, where the terminal can do it.
        send(linux_console_ ? "\x1B[?2004h" : "\x1B[?2004h\x1B[>4;1m");
    }

    ~Device() override
    {
        show_cursor(Cursor::line);
        send(linux_console_ ? "\x1B[?2004l" : "\x1B[?2004l\x1B[>4m\x1B[0 q");
        endwin();
        delscreen(screen_);
        // The handlers go before the pipe is closed; a late signal would otherwise write to a
        // closed descriptor.
        for (int number : ending_signals)
            std::signal(number, SIG_DFL);
        std::signal(SIGWINCH, SIG_DFL);
        close(wake_[0]);
        close(wake_[1]);
    }

    void show() override { show({}); }

    int read(std::optional<Caret> caret, std::optional<milliseconds> limit) override
    {
        // While keys are waiting the screen is shown now and then: it keeps pace with them over any connection.
        int key = read_ahead();
        if (key == key::none || steady_clock::now() - shown_ > between_shows)
            show(caret);
        const auto end = steady_clock::now() + limit.value_or(milliseconds{0});
        while (key == key::none) {
            // Rounded up, so that a rest of 0.4 ms waits 1 ms; rounded down it would be 0 and
            // count as the end of the limit too early.
            const auto rest = std::chrono::ceil<milliseconds>(end - steady_clock::now());
            if (limit && rest <= milliseconds{0})
                return key::none;
            // A signal may end the wait without input. The calls below then notice the flags:
            // read_ahead() throws when closed is set, and a resize shows the screen again.
            if (wait_for_input(limit ? std::optional{rest} : std::nullopt))
                take_input(false);
            key = read_ahead();
            if (resized)
                show(caret);
        }
        return key;
    }

    int read_ahead() override
    {
        while (true) {
            if (const int key = decoder_.next(); key != key::none) {
                if (too_small()) // nobody sees what it would do
                    continue;
                return key;
            }
            if (closed)
                throw ProgramEnd{};
            // Input that is already there came before the program asked for it and is marked as
            // typed ahead. An unfinished sequence gets a short extra wait; if nothing follows,
            // no_more() tells the decoder to settle with what it has, and the loop asks it again.
            if (wait_for_input(milliseconds{0}))
                take_input(true);
            else if (!decoder_.unfinished())
                return key::none;
            else if (wait_for_input(decoder_.pasting() ? rest_of_paste : rest_of_sequence))
                take_input(false);
            else
                decoder_.no_more();
        }
    }

private:
    enum class Cursor { hidden, block, line };

    void show(std::optional<Caret> caret)
    {
        // The flag is cleared before the size is read, so a signal that arrives during resize()
        // sets it again and is not lost.
        if (std::exchange(resized, 0))
            resize();
        if (too_small())
            return show_too_small();
        // A terminal one line short of the full screen is still served; compose() is told the
        // number of rows and joins the two bottom lines.
        const int rows = std::min(LINES, screen_rows);
        const console::Frame frame = console::compose(rows);
        std::array<cchar_t, screen_columns> line;
        for (int row = 0; row < rows; ++row) {
            const auto& cells = frame[static_cast<std::size_t>(row)];
            std::transform(cells.begin(), cells.end(), line.begin(),
                           [this](const console::Cell& cell) { return character(cell); });
            mvadd_wchnstr(row, 0, line.data(), screen_columns);
        }
        if (caret)
            move(caret->row, caret->column);
        show_cursor(!caret ? Cursor::hidden : caret->overwrite ? Cursor::block : Cursor::line);
        refresh();
        shown_ = steady_clock::now();
    }

    // A block overwrites, a line inserts.
    void show_cursor(Cursor cursor)
    {
        // Sends nothing when the shape stays the same, which spares output at each show.
        if (std::exchange(cursor_, cursor) == cursor)
            return;
        curs_set(cursor == Cursor::hidden ? 0 : 1);
        if (cursor != Cursor::hidden)
            send(cursor == Cursor::block ? (linux_console_ ? "\x1B[?8c" : "\x1B[2 q")
                                         : (linux_console_ ? "\x1B[?0c" : "\x1B[4 q"));
    }

    // True when there is something to read. A signal ends the wait too.
    bool wait_for_input(std::optional<milliseconds> limit)
    {
        std::array<pollfd, 2> sources{{{STDIN_FILENO, POLLIN, 0}, {wake_[0], POLLIN, 0}}};
        // A signal can make poll() fail with EINTR; its byte then stays in the pipe and ends the
        // next wait at once.
        if (poll(sources.data(), sources.size(), limit ? static_cast<int>(limit->count()) : -1) <= 0)
            return false;
        std::array<char, 64> signals;
        // Empties the pipe, because a byte left in it would make the following polls return
        // immediately.
        while (::read(wake_[0], signals.data(), signals.size()) > 0) {
        }
        // Any event counts, not just POLLIN: after a hang-up take_input() must run to find the end
        // of the input.
        return sources[0].revents != 0;
    }

    void take_input(bool typed_ahead)
    {
        std::array<char, 4096> bytes;
        const auto count = ::read(STDIN_FILENO, bytes.data(), bytes.size());
        // Zero bytes mean the end of input. EINTR and EAGAIN are passing states; other errors are
        // treated like a closed terminal.
        if (count > 0)
            decoder_.take({bytes.data(), static_cast<std::size_t>(count)}, typed_ahead);
        else if (count == 0 || (errno != EINTR && errno != EAGAIN))
            closed = 1;
    }

    static bool too_small() { return LINES < screen_rows - 1 || COLS < screen_columns; }

    void resize()
    {
        winsize size{};
        if (ioctl(STDOUT_FILENO, TIOCGWINSZ, &size) == 0 && size.ws_row > 0 && size.ws_col > 0)
            resizeterm(size.ws_row, size.ws_col);
        // clear() also makes the next refresh repaint the whole screen, whose old contents cannot
        // be relied on after a change of size.
        bkgdset(' ');
        clear();
    }

    void show_too_small()
    {
        erase();
        mvaddnstr(0, 0, "Za małe okno: potrzeba 80 x 25 znaków.", -1);
        show_cursor(Cursor::hidden);
        refresh();
    }

    cchar_t character(const console::Cell& cell)
    {
        const console::Paint paint = console::paint(cell, COLORS >= 256);
        // Colour pairs are numbered on first use: the first combination gets 1, the second 2. Pair
        // 0 is left out because curses keeps it for the default colours.
        const auto [pair, added] = pairs_.try_emplace({paint.text, paint.ground}, static_cast<short>(pairs_.size() + 1));
        if (added)
            init_pair(pair->second, paint.text, paint.ground);
        const wchar_t text[]{letters_[static_cast<unsigned char>(cell.letter)], L'\0'};
        // Without colours a ground other than black is shown reversed, so that it still stands
        // out.
        const attr_t without_colours = !has_colors() && paint.ground != COLOR_BLACK ? A_REVERSE : A_NORMAL;
        cchar_t result;
        setcchar(&result, text, (paint.bold ? A_BOLD : A_NORMAL) | without_colours, pair->second, nullptr);
        return result;
    }

    SCREEN* screen_;
    int wake_[2]{-1, -1};
    std::array<wchar_t, 256> letters_;
    std::map<std::pair<short, short>, short> pairs_;
    // Must be declared before decoder_, whose initializer uses it. The test for a missing TERM
    // keeps a null pointer out of the string_view.
    bool linux_console_ = std::string_view{std::getenv("TERM") ? std::getenv("TERM") : ""} == "linux";
    steady_clock::time_point shown_{};
    Cursor cursor_ = Cursor::line;
    console::KeyDecoder decoder_{linux_console_ ? console::KeyDecoder::Terminal::linux_console
                                                : console::KeyDecoder::Terminal::usual};
};

// The device must exist before it is connected; as members are destroyed in reverse order, the
// connection also ends before the device does.
Terminal::Terminal() : device_{std::make_unique<Device>()}, connected_{std::make_unique<console::Connected>(*device_)} {}

Terminal::~Terminal() = default;

}
