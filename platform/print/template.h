// Text templates: letters and forms in files that the user may edit. Marks in them stand for values, "~~" ends the part that
// is printed. TemplateKind holds the differences between templates; a printout supplies only the values:
//
//     const Template form{"Wplata.txt", {.overwrites = true}};
//     if (!form)
//         return false; // the user was told why
//     return print_out({}, [&](PrintJob& job) {
//         form.print(job, [&](const TemplateCode& code) -> std::optional<std::string> {
//             switch (code.number) {
//             case 1: return trim(zaklad.skrot());
//             ...
//             default: return "";
//             }
//         });
//     });
#pragma once

#include "platform/text/text.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace dorva {

class PrintJob;

// The text of a template's file. Editors write UTF-8 today; an older file is in code page 852.
std::string template_text(const std::string& file);

struct TemplateKind {
    enum class Marks {
        two_digits,   // #07
        three_digits, // #007
        braces,       // {{7,10,n}}
    };
    Marks marks = Marks::two_digits;
    bool overwrites = false;     // a value takes the place of as many characters as it is long; otherwise the line grows
    bool drops_empty = false;    // ... but an empty one takes its code away, in place of leaving blanks there
    bool ends_with_code = false; // what stands behind the last code of a line is not printed
    bool hides_empty = false;    // the text before an empty value is left blank, but for code 0
    bool needs_end = true;       // a file without "~~" is damaged; otherwise all of it is printed
};

struct TemplateCode {
    int number;            // -1 when the code is not a number
    std::string_view text; // as it stands in the template, without its marks
};

class Template {
public:
    // std::nullopt leaves the code in the text. A value with '\n' continues on the next lines, in the same column.
    using Values = std::function<std::optional<std::string>(const TemplateCode& code)>;

    Template(std::string_view path, const TemplateKind& kind); // tells the user when it is missing or damaged
    // The same for declarations and other papers that word their messages differently. An empty file gives none.
    static Template of_form(std::string_view path, TemplateKind::Marks marks, const std::string& when_missing);
    explicit operator bool() const { return !parts_.empty(); }

    void print(PrintJob& job, const Values& values, std::size_t part = 0) const;

    // For printouts that treat a line in a way of their own. The parts lie between the "~~".
    const Lines& lines(std::size_t part = 0) const;
    Lines filled(std::string_view line, const Values& values) const;

private:
    explicit Template(const TemplateKind& kind) : kind_{kind} {}
    void take(const Lines& parts, std::string_view path);

    TemplateKind kind_;
    std::vector<Lines> parts_;
};

}
