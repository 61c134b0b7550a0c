// INI files. Sections and keys are found in any letter case; saving keeps untouched lines, and their order.
#pragma once

#include "platform/text/text.h"

#include <string>
#include <string_view>
#include <vector>

namespace dorva {

class IniFile {
public:
    explicit IniFile(std::string_view path);       // reads it; a missing or damaged one is empty
    static IniFile of_text(std::string_view text); // lines ended by LF; it has no file to be saved to

    // `preset` is returned for a missing and for an empty value.
    std::string text(std::string_view section, std::string_view key, std::string_view preset = {}) const;
    double number(std::string_view section, std::string_view key, double preset = 0) const;
    bool has(std::string_view section, std::string_view key) const;
    Lines sections() const;

    void set(std::string_view section, std::string_view key, std::string_view value);
    void set(std::string_view section, std::string_view key, double value);
    bool remove_section(std::string_view section);
    bool save() const;

private:
    IniFile() = default;
    void take(const Lines& lines);

    struct Line {
        std::string section, key, text; // `text` as in the file; without a key a comment, blank or section line
    };
    std::size_t place(std::string_view section, std::string_view key = {}) const; // in lines_, its size for none
    std::string path_;
    std::vector<Line> lines_;
};

}
