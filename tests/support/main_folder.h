// An empty main data folder for the time of a test.
#pragma once

#include "platform/files/files.h"

#include <filesystem>
#include <string>

#include <stdlib.h>

class MainFolder {
public:
    MainFolder()
    {
        path_ = (place() / "dorva-XXXXXX").string();
        if (!::mkdtemp(path_.data()))
            throw std::runtime_error{"no folder for the test: " + path_};
        dorva::set_main_folder(path_);
    }
    ~MainFolder() { std::filesystem::remove_all(path_); }
    MainFolder(const MainFolder&) = delete;
    MainFolder& operator=(const MainFolder&) = delete;

    std::filesystem::path path() const { return path_; }

private:
    // In memory when there is enough: every change waits for the disk.
    static std::filesystem::path place()
    {
        const std::filesystem::path memory{"/dev/shm"};
        const bool is_enough = is_directory(memory) && space(memory).available > (256u << 20);
        return is_enough ? memory : std::filesystem::temp_directory_path();
    }

    std::string path_;
};
