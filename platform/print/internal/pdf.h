// PDF files of A4 pages. Places are in points from the top left corner of the page. For what the printouts have in common;
// nothing else knows how such a file is made.
#pragma once

#include <memory>
#include <string_view>

namespace dorva {

class Pdf {
public:
    enum class Font { text, bold, columns, bold_columns }; // the latter two: all characters equally wide

    Pdf();
    ~Pdf();
    Pdf(const Pdf&) = delete;
    Pdf& operator=(const Pdf&) = delete;

    static constexpr double column = 0.602; // width of a character of `columns`, as a share of the size
    static constexpr double short_side = 595.276, long_side = 841.89;
    void page(bool upright = true);

    // `y` is the line on which the letters stand; `stretch` makes them wider or narrower.
    void text(double x, double y, std::string_view text, Font font, double size, double stretch = 1);
    void line(double x, double y, double to_x, double to_y, double thickness = 0.5);

    bool save(std::string_view path); // false after a message

private:
    struct State;
    std::unique_ptr<State> state_;
};

}
