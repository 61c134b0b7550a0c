#include "platform/print/frame.h"

#include "platform/print/job.h"
#include "platform/print/settings.h"

#include <array>
#include <bit>

namespace dorva {

namespace {

using Characters = std::array<char, sizeof(FrameCharacters)>;
constexpr Characters boxes{'\xC4', '\xCD', '\xB3', '\xDA', '\xBF', '\xC0', '\xD9', '\xC2', '\xC1', '\xC3', '\xB4', '\xC5'};
constexpr Characters plain{'-', '=', '|', '/', '\\', '\\', '/', '-', '-', '|', '|', '+'};

}

const FrameCharacters& frame()
{
    static constexpr auto of_boxes = std::bit_cast<FrameCharacters>(boxes), of_plain = std::bit_cast<FrameCharacters>(plain);
    return p_graf() ? of_boxes : of_plain;
}

char in_frame_style(char drawn)
{
    const auto box = std::ranges::find(boxes, drawn);
    return p_graf() || box == boxes.end() ? drawn : plain[static_cast<std::size_t>(box - boxes.begin())];
}

std::string TableFrame::across(char left, char joint, char right) const
{
    std::string line(1, left);
    for (const int width : widths_)
        line.append(static_cast<std::size_t>(width) + 2 * margin_, frame().across) += joint;
    line.back() = right;
    return line;
}

std::string TableFrame::top() const
{
    return across(frame().top_left, frame().top_joint, frame().top_right);
}

std::string TableFrame::rule() const
{
    return across(frame().left_joint, frame().cross, frame().right_joint);
}

std::string TableFrame::rule(const TableFrame& below) const
{
    const std::string upper = row({}), lower = below.row({});
    std::string line = rule();
    for (std::size_t i = 1; i + 1 < line.size(); ++i)
        if (upper[i] != lower.at(i))
            line[i] = upper[i] == ' ' ? frame().top_joint : frame().bottom_joint;
    return line;
}

std::string TableFrame::bottom() const
{
    return across(frame().bottom_left, frame().bottom_joint, frame().bottom_right);
}

std::string TableFrame::row(const Lines& cells) const
{
    std::string line(1, frame().down);
    for (std::size_t i = 0; i < widths_.size(); ++i) {
        const auto width = static_cast<std::size_t>(widths_[i]);
        const std::string cell = i < cells.size() ? cells[i] : "";
        const std::size_t used = print::width(cell);
        line.append(margin_, ' ');
        line += used > width ? first(print::without_codes(cell), width) : cell + std::string(width - used, ' ');
        line.append(margin_, ' ');
        line += frame().down;
    }
    return line;
}

}
