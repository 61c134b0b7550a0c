// A program in place of an outside one, which does what the test has told it, in that order. Its paths are those of the
// system, from its own folder; "$1" to "$9" in them are its arguments.
//
//     StandIn program{"BRVSTVAT/BrvStVAT.bat"};
//     program.keeps("$3").writes("$4", answer);
//     ...
//     EXPECT_EQ(program.kept(), request);
#pragma once

#include "platform/files/files.h"

#include <filesystem>
#include <string>

class StandIn {
public:
    explicit StandIn(const std::string& program) : path_{dorva::real_path(program)} // replaces an earlier one
    {
        dorva::make_folders(std::filesystem::path{path_}.parent_path().string());
        for (const char* ending : {"", ".steps", ".arguments", ".kept"})
            std::filesystem::remove(path_ + ending);
        std::filesystem::create_symlink(dorva::program_folder() + "stand_in", path_);
    }

    StandIn& copies(const std::string& from, const std::string& to) { return step("copy\n" + from + '\n' + to); } // a folder too
    StandIn& keeps(const std::string& file) { return copies(file, path_ + ".kept"); }
    StandIn& writes(const std::string& file, std::string_view text)
    {
        const std::string prepared = path_ + '.' + std::to_string(++texts_);
        dorva::write_file(prepared, text);
        return copies(prepared, file);
    }
    StandIn& exits(int code) { return step("exit\n" + std::to_string(code)); }
    StandIn& dies() { return step("die"); }
    StandIn& interrupts_its_caller() { return step("interrupt"); } // as Ctrl+C does; then it ends

    // Of its last run.
    bool ran() const { return dorva::file_exists(path_ + ".arguments"); }
    dorva::Lines arguments() const { return dorva::read_lines(path_ + ".arguments").value_or(dorva::Lines{}); }
    std::string kept() const { return dorva::read_file(path_ + ".kept").value_or(""); }

private:
    StandIn& step(const std::string& words)
    {
        dorva::append_to_file(path_ + ".steps", words + '\n');
        return *this;
    }

    std::string path_;
    int texts_ = 0;
};
