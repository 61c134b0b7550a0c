// Makes an installation, or completes one: dorva-setup FOLDER
#include "platform/console/keyboard.h"
#include "platform/console/keys.h"
#include "platform/files/files.h"
#include "platform/text/text.h"
#include "start/installation.h"

#include <iostream>

using namespace dorva;

namespace {

// Fills a data folder from the command line, without a screen. main checks the argument, connects
// PlainText as the console, so that messages raised during the installation come out as lines, and
// turns the outcome into an exit code.
constexpr int done = 0, failed = 1, misused = 2; // exit codes

void say(std::string_view text, std::ostream& stream = std::cerr)
{
    stream << to_utf8(text) << '\n';
}

// Messages become lines of text; nobody is asked anything.
class PlainText : public console::Device {
public:
    void show() override {}
    int read(std::optional<console::Caret>, std::optional<std::chrono::milliseconds> limit) override
    {
        // Without a limit the caller waits until a key comes, and none ever will, so Esc answers
        // at once; with a limit it looks as if the time had run out.
        return limit ? key::none : key::esc;
    }
    int read_ahead() override { return key::none; }
    void said(std::string_view text) override { say(text); }
};

}

int main(int argc, char** argv)
{
    // A folder whose name begins with "-" counts as an option; written as ./-name it gets through.
    if (argc != 2 || std::string_view{argv[1]}.starts_with('-')) {
        const bool asked = argc == 2 && (std::string_view{argv[1]} == "--help" || std::string_view{argv[1]} == "-h");
        say("Ux`ycie: dorva-setup KATALOG\nZakl`ada w katalogu dane systemu DORVA albo uzupel`nia ich braki."_t,
            asked ? std::cout : std::cerr);
        return asked ? done : misused;
    }
    PlainText device;
    // Declared after `device` and therefore destroyed before it, so the connection never outlives
    // the device.
    const console::Connected connected{device};
    try {
        // complete_installation() takes no argument, so the folder must be set first.
        set_main_folder(argv[1]);
        if (complete_installation()) {
            // say encodes to UTF-8, so the path is first brought to the display page; otherwise it
            // would be encoded twice.
            say("Instalacja jest gotowa: "_t + from_utf8(main_folder()), std::cout);
            return done;
        }
    } catch (const std::exception& failure) {
        say(failure.what());
    }
    // Reached both after an exception and when complete_installation() returns false.
    say("Instalacja nie jest kompletna."_t);
    return failed;
}
