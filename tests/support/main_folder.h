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
        path_ = (std::filesystem::temp_directory_path() / "dorva-XXXXXX").string();
        if (!::mkdtemp(path_.data()))
            throw std::runtime_error{"no folder for the test: " + path_};
        dorva::set_main_folder(path_);
    }
    ~MainFolder() { std::filesystem::remove_all(path_); }
    MainFolder(const MainFolder&) = delete;
    MainFolder& operator=(const MainFolder&) = delete;

    std::filesystem::path path() const { return path_; }

private:
    std::string path_;
};
