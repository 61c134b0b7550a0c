// A file in the staging folder that lets one operator at a time prepare a report of an establishment.
#pragma once

#include <string>
#include <string_view>

namespace dorva {

// Makes the file (plik_kontr), and removes it at the end of the scope. False, with a message, when it is there already or cannot
// be made. The file of a program that was killed stays.
class ControlFile {
public:
    explicit ControlFile(std::string_view report); // "JPK_WB"
    ~ControlFile();
    ControlFile(const ControlFile&) = delete;
    ControlFile& operator=(const ControlFile&) = delete;
    explicit operator bool() const { return held_; }

private:
    std::string path_;
    bool held_;
};

bool jpkdelblok(std::string_view report); // removes a file that was left, after a question; false when none was removed

}
