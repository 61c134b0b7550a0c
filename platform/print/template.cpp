/*
 * Loads text files that the user may edit and prints them with values in place of their marks.
 * Both ways of loading bring the text through text_of() and take() into parts_, where a part is a
 * list of lines; after a failed load parts_ stays empty and the object tests false. print() goes
 * through one part line by line, and filled() asks the caller's function for the value of a mark,
 * unless it is a printer code.
 */
#include "platform/print/template.h"

#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/print/job.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <utility>

namespace dorva {

namespace {

using Marks = TemplateKind::Marks;

// A code with its marks, at its place in a line.
struct Mark {
    std::size_t begin, length;
    std::string_view code;
};

// The code is a view into `line`, without its marks. In "Suma {{7,10}} z" the braces begin at 5
// and close at 11, so the length is 8 and the code is "7,10".
std::optional<Mark> next_mark(std::string_view line, Marks marks)
{
    const auto begin = line.find(marks == Marks::braces ? "{{" : "#");
    if (begin == line.npos)
        return {};
    if (marks == Marks::braces) {
        const auto end = line.find("}}");
        if (end == line.npos || end < begin) // damaged; the constructor has told
            return {};
        return Mark{begin, end + 2 - begin, line.substr(begin + 2, end - begin - 2)};
    }
    // Near the end of a line substr() gives what is left, and the length follows it: a last "#7"
    // is a mark of two characters with the code "7".
    const std::string_view code = line.substr(begin + 1, marks == Marks::two_digits ? 2 : 3);
    return Mark{begin, code.size() + 1, code};
}

bool well_formed(std::string_view line)
{
    // Whole marks are cut off from the left. A "{{" that then remains has no "}}" behind it, or a
    // stray one before it. A "}}" without any "{{" passes.
    while (const auto mark = next_mark(line, Marks::braces))
        line.remove_prefix(mark->begin + mark->length);
    return line.find("{{") == line.npos;
}

int leading_number(std::string_view text)
{
    text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
    int number = -1;
    // Reading stops at the first character that is no digit, so "7,10,n" gives 7. Without digits,
    // or on overflow, the -1 stays; a negative number is raised to -1 below.
    std::from_chars(text.data(), text.data() + text.size(), number);
    return std::max(number, -1);
}

// What {{dev_b_on}} and its like stand for. The pitch is the device's own choice.
std::optional<std::string> printer_code(std::string_view name)
{
    constexpr std::array<std::pair<std::string_view, Text>, 14> codes{{
        {"dev_b_on", print::bold_on},
        {"dev_b_off", print::bold_off},
        {"dev_u_on", print::underline_on},
        {"dev_u_off", print::underline_off},
        {"dev_s_on", print::small_on},
        {"dev_s_off", print::small_off},
        {"dev_d_on", {}},
        {"dev_d_off", {}},
        {"dev_e_on", {}},
        {"dev_e_off", {}},
        {"dev_pica", {}},
        {"dev_elite", {}},
        {"dev_cond", {}},
        {"dev_default", {}},
    }};
    const std::string wanted = lower(name);
    const auto found = std::ranges::find(codes, std::string_view{wanted}, &std::pair<std::string_view, Text>::first);
    // A known name without a sequence gives an empty string, not nullopt, so filled() takes its
    // mark out of the text and does not ask the caller about it.
    return found == codes.end() ? std::nullopt : std::optional<std::string>{found->second};
}

std::string text_of(const std::string& file)
{
    const std::string text = replaced(template_text(file), "\r\n", "\n");
    // Needs the line ends already turned into "\n": a "{{;}}" at the end of a line goes together
    // with that line end, which joins the next line to it. A tab becomes eight blanks wherever it
    // stands.
    return replaced(replaced(text, "{{;}}\n", ""), "\t", std::string(8, ' '));
}

// Puts the lines of a value below each other, the first behind what is there already.
void put_value(Lines& lines, const std::string& value)
{
    // Measured before anything is added, as the further lines are filled with blanks up to this
    // column. Behind "Adres: " the value "Polna 1\nLublin" puts "Lublin" after seven blanks on the
    // second line.
    const std::size_t column = print::width(lines.front());
    const Lines parts = split(value, "\n");
    lines.resize(std::max(lines.size(), parts.size()));
    for (std::size_t i = 0; i < parts.size(); ++i) {
        const std::size_t used = print::width(lines[i]);
        lines[i] += std::string(used < column ? column - used : 0, ' ') + parts[i];
    }
}

}

// Read as UTF-8, the letters of code page 852 would become question marks.
std::string template_text(const std::string& file)
{
    const std::string typed = from_utf8(file);
    // Question marks that the user typed stand in both texts; only additional ones show that the
    // bytes were not UTF-8.
    const bool is_utf8 = std::ranges::count(typed, '?') == std::ranges::count(file, '?');
    return display(is_utf8 ? typed : file);
}

Template::Template(std::string_view path, const TemplateKind& kind) : kind_{kind}
{
    const std::string name{path};
    const auto file = read_file(path);
    if (!file) {
        message(file_exists(path) ? "Bl`a`d odczytu pliku tekstowego o nazwie: "_t + name + " !"
                                  : "Brak pliku tekstowego o nazwie: " + name + " !");
        return;
    }
    const std::string text = text_of(*file);
    const Lines parts = split(text, "~~");
    // A text that begins with "~~" has an empty first part and is refused like an empty file.
    if (parts.empty() || parts.front().empty() || (kind.needs_end && text.find("~~") == text.npos)) {
        message({"Plik tekstowy o nazwie: " + name + " jest uszkodzony !",
                 parts.empty() || parts.front().empty() ? "Nie ma w nim tekstu do wydruku."_t
                                                        : "Brak w nim znaku ~~, kto`ry kon`czy drukowana` cze`s`c`."_t});
        return;
    }
    take(parts, path);
}

Template Template::of_form(std::string_view path, Marks marks, const std::string& when_missing)
{
    Template form{{.marks = marks}};
    const auto file = read_file(path);
    if (!file) {
        message(file_exists(path) ? "Brak mox`liwos`ci otwarcia pliku \""_t + std::string{path} + "\"." : when_missing);
        return form;
    }
    std::string text = text_of(*file);
    // "A\nB~~" keeps "A\n". When "~~" is on the first line, rfind() gives npos and npos + 1 is 0,
    // so the whole text goes and the form stays without parts.
    if (const auto cut = text.find("~~"); cut != text.npos && marks != Marks::braces)
        text.erase(text.rfind('\n', cut) + 1); // with the whole of its line
    if (!text.empty())
        form.take({text}, path);
    return form;
}

void Template::take(const Lines& parts, std::string_view path)
{
    const std::string name{path};
    // A later part starts with the line end that stood behind "~~"; it is dropped, or the part
    // would begin with an empty line.
    for (const std::string& part : parts)
        parts_.push_back(split(&part != &parts.front() && part.starts_with('\n') ? part.substr(1) : part, "\n"));

    // Only the first part is checked, and a damaged line is reported but kept.
    if (kind_.marks == Marks::braces)
        for (std::size_t i = 0; i < parts_.front().size(); ++i)
            if (!well_formed(parts_.front()[i]))
                message("Z`le wprowadzone dane w pliku \""_t + name.substr(name.find_last_of("\\/") + 1) + "\" (linia " +
                        std::to_string(i + 1) + ").");
}

void Template::print(PrintJob& job, const Values& values, std::size_t part) const
{
    Lines printed;
    for (const std::string& line : lines(part))
        for (std::string& text : filled(line, values))
            printed.push_back(std::move(text));
    job.lines(printed);
}

const Lines& Template::lines(std::size_t part) const
{
    // Static, because a reference to it is returned. A part that the file does not have thus
    // prints nothing.
    static const Lines none;
    return part < parts_.size() ? parts_[part] : none;
}

Lines Template::filled(std::string_view line, const Values& values) const
{
    // The first line grows from the template, further ones come only from values of several lines.
    // Each round takes at least one character off `line`, so the loop ends, and marks within a
    // value are not replaced again.
    Lines result(1);
    while (const auto mark = next_mark(line, kind_.marks)) {
        const TemplateCode code{leading_number(mark->code), mark->code};
        auto value = kind_.marks == Marks::braces ? printer_code(code.text) : std::nullopt;
        if (!value)
            value = values(code);
        std::size_t covered = mark->length;
        const bool hidden = kind_.hides_empty && value && value->empty() && code.number != 0;
        result.front() += hidden ? std::string(mark->begin, ' ') : first(line, mark->begin);
        if (!value) {
            result.front() += line.substr(mark->begin, covered);
        } else {
            // A short value is filled with blanks to the length of its mark, before its first line
            // end; a longer one also covers the template behind the mark. For "#07", "5" becomes
            // "5  ", while "123.45" takes three characters more.
            if (kind_.overwrites && !(kind_.drops_empty && value->empty())) {
                const std::size_t width = print::width(first(*value, value->find('\n')));
                if (width < covered)
                    value->insert(std::min(value->find('\n'), value->size()), covered - width, ' ');
                covered = std::max(covered, width);
            }
            put_value(result, *value);
        }
        line.remove_prefix(std::min(mark->begin + covered, line.size()));
    }
    // In a line without marks `line` is still whole here, so ends_with_code leaves such a line
    // blank.
    if (!kind_.ends_with_code)
        result.front() += line;
    return result;
}

}
