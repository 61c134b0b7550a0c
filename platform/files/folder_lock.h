// A folder that one station at a time works in, because the files there have fixed names.
#pragma once

#include <chrono>
#include <memory>
#include <string_view>

namespace dorva {

// Tries to lock the folder once, or for as long as `patience`. False when another station has it, or there is no such folder.
// Within one program every further lock of the folder is granted. The lock of a program that dies is released.
class FolderLock {
public:
    explicit FolderLock(std::string_view folder, std::chrono::milliseconds patience = {});
    explicit operator bool() const { return held_ != nullptr; }

private:
    std::shared_ptr<void> held_;
};

// Tells other stations that this one works in a folder, until it names another one or ends. Any number of stations may do so;
// such a folder is not for a FolderLock.
void work_in_folder(std::string_view folder);
bool another_station_works_in(std::string_view folder); // one station at a time may ask

}
