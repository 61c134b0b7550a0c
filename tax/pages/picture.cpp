/*
 * Turns a drawn page into lines for the printer. painted amends the drawing, converts it to the
 * code page and hands its lines from the top down to one Painter, which copies frame and text and
 * puts a value or a box number in place of each run of marks. The Painter carries the next
 * position and the next box number from line to line, so each line has to be painted once and in
 * order. Styles are gathered by column in a StyledLine beside the text and become printer codes at
 * the very end, because codes put in earlier would shift the columns.
 */
#include "tax/pages/picture.h"

#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "platform/text/number.h"
#include "suite/settings/ledger_settings.h"
#include "tax/pages/declaration_templates.h"

namespace dorva {

namespace {

// A run of one of these takes one position of the form, however long it is, so two neighbouring
// fields with the same mark need some other character between them. None of them can stand as
// ordinary text before the '|' of a line.
constexpr std::string_view field_marks = "~>^#@$?=";
constexpr char box_number = '&';
// Looked for after the conversion, so a plain '*' in a drawing is printed as a small stop too.
constexpr char small_stop = '*'; // what "·" becomes in the code page

// A line, and the style of each of its columns.
class StyledLine {
public:
    // Single bits, so that a column can have several styles at once: bold and underlined together
    // are 3.
    enum Style { bold = 1, underlined = 2, small = 4 };

    // Each column begins with 0, which is no style.
    explicit StyledLine(std::size_t width) : styles_(width) {}

    // Columns count from 0, begin is included and end is not; an empty range changes nothing. The
    // other bits of a column stay, so making it bold keeps its underline. A column beyond the
    // width throws std::out_of_range.
    void set(Style style, std::size_t begin, std::size_t end, bool on = true)
    {
        for (std::size_t column = begin; column < end; ++column)
            styles_.at(column) = on ? styles_.at(column) | style : styles_.at(column) & ~style;
    }

    // The text may be no longer than the width given to the constructor, as styles_ is read here
    // without a check of the range.
    std::string with_codes(std::string_view text) const
    {
        std::string line;
        int before = 0;
        for (std::size_t column = 0; column < text.size(); ++column) {
            (line += switches(before, styles_[column])) += text[column];
            before = styles_[column];
        }
        // Whatever the last column left on is switched off, or it would run on into the next line.
        return line + switches(before, 0);
    }

private:
    // Gives codes just for the bits that differ: from 1 to 3 underline_on alone, from 3 to 4
    // underline_off, bold_off and small_on, between equal styles nothing. A run of columns in one
    // style therefore gets its codes once, at its ends.
    static std::string switches(int from, int to)
    {
        const auto code = [&](Style style, Text on, Text off) { return !((from ^ to) & style) ? Text{} : to & style ? on : off; };
        return code(underlined, print::underline_on, print::underline_off) + code(bold, print::bold_on, print::bold_off) +
               code(small, print::small_on, print::small_off);
    }

    std::vector<int> styles_;
};

// Holds references to the values and the style, so both must outlive it. A new page needs a new
// Painter, since the counters cannot be set back.
class Painter {
public:
    Painter(int position, const FormValues& values, const PictureStyle& style)
        : values_{values}, style_{style}, position_{position}, box_{style.first_box}
    {
    }

    // Expects one byte for each column. The length of text is also the column reached in drawn, so
    // each branch of the loop has to add exactly end - begin characters; otherwise the rest of the
    // line would be read from the wrong place.
    std::string line(std::string_view drawn)
    {
        // Without a '|' find gives npos, and the whole line is drawn. The upright of a frame is a
        // different character and does not end the line.
        const std::size_t width = std::min(drawn.find('|'), drawn.size());
        StyledLine styled{width};
        std::string text;
        while (text.size() < width) {
            // The run of equal characters that starts at begin, cut off at the '|'. "###.@@" gives
            // the runs 0 to 3, 3 to 4 and 4 to 6, the end not included.
            const std::size_t begin = text.size(), end = std::min(drawn.find_first_not_of(drawn[begin], begin), width);
            const char mark = drawn[begin];
            if (field_marks.find(mark) != field_marks.npos) {
                // The point between zloty and grosze is ordinary text and would stay thin between
                // two bold fields. In "###.@@" the grosze begin at column 4, and bold is set from
                // column 3. After "zł, " the text ends with a space and the field alone is set.
                const bool behind_point = mark == '@' && text.ends_with('.');
                styled.set(StyledLine::bold, behind_point ? begin - 1 : begin, end, style_.bold);
                text += field(mark, values_[position_++], end - begin);
            } else if (mark == box_number) {
                styled.set(StyledLine::small, begin, end);
                text += str(box_++, static_cast<int>(end - begin));
            } else if (mark == small_stop) {
                // The digits before the stop become small with it: with one frame character and
                // "12" in text, columns 1 to 3 are set. If text holds nothing but digits, npos + 1
                // is 0 and the style starts at the first column.
                styled.set(StyledLine::small, text.find_last_not_of("0123456789") + 1, end);
                text += '.';
            } else {
                text.append(end - begin, in_frame_style(mark));
            }
        }
        // The notes follow the fields so that they win over the bold set there; among themselves a
        // later note wins over an earlier one.
        for (const std::string& note : split(trim(part(drawn, width + 1)), " "))
            obey(note, styled);
        return styled.with_codes(text);
    }

private:
    // The marks ~ > ^ $ and ? print the text of the value, while @ and = print its number, as #
    // does except for minus_zero. A value that has no number counts as 0 there.
    std::string field(char mark, const PrintValue& value, std::size_t width) const
    {
        const std::string text = display(value_text(value));
        const double number = value_number(value).value_or(0);
        switch (mark) {
        case '~':
            return aligned(trim(text), width, kkk_justuj());
        case '>':
            return fit_right(text, width);
        case '^':
            return fit_centre(text, width);
        case '#':
            // minus_zero goes out as the text it is, because zloty receives only the number and
            // could not tell this case from another.
            return number_in_field(text == FormValues::minus_zero ? text : style_.zloty(number), width);
        case '@':
            return str_zero(number, static_cast<int>(width));
        case '$':
            return number_in_field(text, width);
        case '=':
            return str(number, static_cast<int>(width), 8);
        default:
            // Gives one character whatever the width, so a box to tick has to be drawn with a
            // single '?'. Any text but "@1" leaves the box blank.
            return text == "@1" ? "X" : " ";
        }
    }

    // A note is a letter and two columns, counted from 1 and both included. In "u4-126" the first
    // stoul stops at the '-' and gives 4, so begin is 3; end is 126, which set leaves out, and
    // columns 3 to 125 counted from 0 are underlined. Without a '-' the second stoul meets the
    // letter and throws std::invalid_argument.
    void obey(const std::string& note, StyledLine& styled) const
    {
        const char letter = note.front();
        // 'v' and 'n' count as bold as well. They differ from 'b' in the last argument of set: 'v'
        // takes over the bold of the fields, 'n' switches it off.
        const auto style = letter == 'u' ? StyledLine::underlined : letter == 's' ? StyledLine::small : StyledLine::bold;
        styled.set(style, std::stoul(note.substr(1)) - 1, std::stoul(note.substr(note.find('-') + 1)),
                   letter == 'v' ? style_.bold : letter != 'n');
    }

    const FormValues& values_;
    const PictureStyle& style_;
    int position_, box_;
};

}

// kkk_bold is asked once, when the style is made, and any answer but 1 makes the fields bold.
// zloty_picture is asked again for each amount.
PictureStyle::PictureStyle() : bold{kkk_bold() != 1}, zloty{[](double whole) { return transform(whole, zloty_picture()); }} {}

Lines painted(const Picture& picture, const FormValues& dane, const PictureStyle& style)
{
    Painter painter{picture.first_position, dane, style};
    std::string drawing{picture.drawing.substr(1)};
    // Works on the UTF-8 text, so the amendments must be in UTF-8 too, and each one sees what
    // those before it have made. Marks and notes are still plain text here and can be amended like
    // words. Equal lengths keep the columns, and with them the notes, in place.
    for (const auto& [text, by] : picture.amendments)
        drawing = replaced(drawing, text, by);
    // Converted before it is painted, because Painter takes a byte for a column: "ł" has two bytes
    // in UTF-8 and would push the rest of its line to the right.
    Lines lines = split(from_utf8(drawing), "\n");
    for (std::string& line : lines)
        line = painter.line(line);
    return lines;
}

}
