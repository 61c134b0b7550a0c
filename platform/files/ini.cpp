/*
 * Holds an INI file as a list of lines, where the original text stands beside the section and key
 * found in it. take() builds the list, and place() searches it from the top for reading and
 * changing alike, so the first of two equal keys counts. Changes stay in memory until save()
 * writes the texts back in their order.
 */
#include "platform/files/ini.h"

#include "platform/files/files.h"
#include "platform/text/number.h"

#include <algorithm>

namespace dorva {

namespace {

std::string_view stripped(std::string_view text)
{
    const auto begin = text.find_first_not_of(" \t");
    return begin == text.npos ? std::string_view{} : text.substr(begin, text.find_last_not_of(" \t") - begin + 1);
}

bool same_name(std::string_view a, std::string_view b)
{
    return lower(a) == lower(b);
}

}

IniFile::IniFile(std::string_view path) : path_{path}
{
    const auto lines = read_lines(path);
    if (!lines && file_exists(path))
        path_.clear(); // not to be replaced by what little is known of it
    take(lines.value_or(Lines{}));
}

IniFile IniFile::of_text(std::string_view text)
{
    IniFile file;
    file.take(split(text, "\n"));
    return file;
}

void IniFile::take(const Lines& lines)
{
    // Carried from line to line until the next header; lines ahead of the first header belong to
    // the section with the empty name.
    std::string section;
    for (const std::string& line : lines) {
        std::string_view content = line;
        if (lines_.empty() && content.starts_with("\xEF\xBB\xBF")) // the mark of a UTF-8 file
            content.remove_prefix(3);
        content = stripped(content);
        const auto equals = content.find('=');
        std::string_view key;
        // In "[Main]" the bracket closes at position 5, so 4 characters are taken; without a
        // closing bracket the rest of the line is the name. Being tested before '=', a header may
        // contain that sign.
        if (content.starts_with('['))
            section = stripped(content.substr(1, content.find(']') - 1));
        else if (equals != content.npos && !content.starts_with(';') && !content.starts_with('#'))
            key = stripped(content.substr(0, equals));
        lines_.push_back({section, std::string{key}, line});
    }
}

std::size_t IniFile::place(std::string_view section, std::string_view key) const
{
    const auto found = std::ranges::find_if(
        lines_, [&](const Line& line) { return same_name(line.section, section) && same_name(line.key, key); });
    return static_cast<std::size_t>(found - lines_.begin());
}

std::string IniFile::text(std::string_view section, std::string_view key, std::string_view preset) const
{
    const auto at = place(section, key);
    if (at == lines_.size())
        return std::string{preset};
    // Cut at the first '=', so the value may contain more of them: a=b=c gives b=c.
    const std::string_view line = lines_[at].text;
    const auto value = stripped(line.substr(line.find('=') + 1));
    return std::string{value.empty() ? preset : value};
}

double IniFile::number(std::string_view section, std::string_view key, double preset) const
{
    const std::string value = text(section, key);
    return value.empty() ? preset : number_from(value);
}

bool IniFile::has(std::string_view section, std::string_view key) const
{
    return place(section, key) != lines_.size();
}

Lines IniFile::sections() const
{
    Lines names;
    for (const Line& line : lines_)
        if (!line.section.empty() && (names.empty() || !same_name(names.back(), line.section)))
            names.push_back(line.section);
    return names;
}

void IniFile::set(std::string_view section, std::string_view key, std::string_view value)
{
    // An entry must stay on one line, or the rest of its value would be read back as lines of
    // their own. A CR LF inside the value becomes one space.
    const std::string on_one_line = replaced(replaced(std::string{value}, "\r", ""), "\n", " ");
    if (const auto at = place(section, key); at != lines_.size()) {
        lines_[at].text = lines_[at].key + '=' + on_one_line;
        return;
    }
    if (place(section) == lines_.size()) {
        // The separating blank line belongs to the section before it, so remove_section() on the
        // new section leaves it in place.
        if (!lines_.empty())
            lines_.push_back({lines_.back().section, "", ""});
        lines_.push_back({std::string{section}, "", '[' + std::string{section} + ']'});
    }
    // With the lines [A], x=1, a blank one and [B], a new key of A goes behind x=1 and ahead of
    // the blank line. For a named section the walk ends at its header at the latest.
    auto behind = lines_.end(); // the section's last line that is not blank
    while (!same_name((behind - 1)->section, section) || stripped((behind - 1)->text).empty())
        --behind;
    lines_.insert(behind, {std::string{section}, std::string{key}, std::string{key} + '=' + on_one_line});
}

void IniFile::set(std::string_view section, std::string_view key, double value)
{
    set(section, key, str(value));
}

bool IniFile::remove_section(std::string_view section)
{
    return std::erase_if(lines_, [&](const Line& line) { return same_name(line.section, section); }) != 0;
}

bool IniFile::save() const
{
    Lines lines;
    for (const Line& line : lines_)
        lines.push_back(line.text);
    return !path_.empty() && write_lines(path_, lines);
}

}
