// The terminal of a program.
#pragma once

#include <memory>

namespace dorva {

namespace console {
class Connected;
}

// Opens the terminal for the life of the object; main() holds one. A closed terminal ends the program by ProgramEnd.
class Terminal {
public:
    Terminal();
    ~Terminal();
    Terminal(const Terminal&) = delete;
    Terminal& operator=(const Terminal&) = delete;

private:
    class Device;
    std::unique_ptr<Device> device_;
    std::unique_ptr<console::Connected> connected_;
};

}
