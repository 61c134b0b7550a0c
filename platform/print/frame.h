// Frames of printed tables, of box characters or plain ones as the setting p_graf says.
#pragma once

#include "platform/text/text.h"

#include <vector>

namespace dorva {

struct FrameCharacters {
    char across, double_across, down;
    char top_left, top_right, bottom_left, bottom_right;
    char top_joint, bottom_joint, left_joint, right_joint, cross;
};
const FrameCharacters& frame();
char in_frame_style(char drawn); // a box character as frame() has it; any other stays

// A table of columns with these widths, and `margin` blanks on either side of each cell.
class TableFrame {
public:
    explicit TableFrame(std::vector<int> widths, std::size_t margin = 1) : widths_{std::move(widths)}, margin_{margin} {}

    std::string top() const;
    std::string row(const Lines& cells) const; // each cut or filled to its column
    std::string rule() const;
    std::string rule(const TableFrame& below) const; // towards rows of the same length that have other columns
    std::string bottom() const;

private:
    std::string across(char left, char joint, char right) const;
    std::vector<int> widths_;
    std::size_t margin_;
};

}
