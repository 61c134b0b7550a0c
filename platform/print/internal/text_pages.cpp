/*
 * Lays out pages of text lines on a grid of equal cells and hands them on as a Printout that can
 * be drawn or read as text. One grid is worked out from the longest line and the longest page, so
 * the whole printout has one line height and one orientation. Drawing a page makes a new Pen,
 * which walks down the lines and obeys the printer codes in them; the text form drops the codes.
 * Both share one unchanging copy of the pages.
 */
#include "platform/print/internal/text_pages.h"

#include "platform/print/internal/pdf.h"
#include "platform/print/settings.h"

#include <algorithm>

namespace dorva {

namespace {

// Letters as large as lets every line and every page fit, each in a cell without a gap so that frames close.
struct Grid {
    static constexpr double margin = 28, tallest_line = 12;

    Grid(std::size_t columns, std::size_t rows, bool upright) : upright{upright}
    {
        constexpr double em_line = 1.164; // frames close with lines of this height
        const double across = (upright ? Pdf::short_side : Pdf::long_side) - 2 * margin;
        const double down = (upright ? Pdf::long_side : Pdf::short_side) - 2 * margin;
        const double widest_column = 72.0 / (p_druk() == 1 ? 10 : p_druk() == 2 ? 12 : 17);
        // With 720 down and 72 rows a line is 10 high and the letters 10 / 1.164 = 8.59; with 50
        // rows the 14.4 is cut to 12.
        line = std::min(tallest_line, down / static_cast<double>(rows));
        size = line / em_line;
        column = std::min({size * Pdf::column, widest_column, across / static_cast<double>(columns)});
        // At most 1: letters are squeezed to fit the column, not widened.
        stretch = column / (size * Pdf::column);
    }

    bool upright;
    double line, column, size, stretch;
};

Grid grid_for(const std::vector<Lines>& pages)
{
    // Both start at 1 or more because Grid divides by them.
    std::size_t columns = 1, rows = static_cast<std::size_t>(std::max(1, p_licz_wie()));
    for (const Lines& page : pages) {
        rows = std::max(rows, page.size());
        for (const std::string& line : page)
            columns = std::max(columns, print::width(line));
    }
    const Grid upright{columns, rows, true}, across{columns, rows, false};
    return across.column > upright.column ? across : upright;
}

class Pen {
public:
    Pen(Pdf& pdf, const Grid& grid) : pdf_{pdf}, grid_{grid} {}

    void write(std::string_view line)
    {
        y_ += grid_.line;
        double x = Grid::margin;
        while (!line.empty()) {
            if (line.front() == print::mark) {
                obey(first(line, 2));
                // A mark that ends the line has no letter after it; min keeps the cut within the
                // line.
                line.remove_prefix(std::min<std::size_t>(2, line.size()));
                continue;
            }
            const std::string_view run = line.substr(0, line.find(print::mark));
            const double end = x + grid_.column * static_cast<double>(run.size());
            // Blank runs are not drawn, but x still moves on and underlining still runs beneath
            // them.
            if (!blank(run))
                pdf_.text(x, y_, run, bold_ ? Pdf::Font::bold_columns : Pdf::Font::columns, grid_.size * share_,
                          grid_.stretch / share_);
            if (underlined_)
                pdf_.line(x, y_ + grid_.size * 0.12, end, y_ + grid_.size * 0.12);
            x = end;
            line.remove_prefix(run.size());
        }
    }

private:
    void obey(std::string_view code)
    {
        if (code == print::bold_on || code == print::bold_off)
            bold_ = code == print::bold_on;
        else if (code == print::underline_on || code == print::underline_off)
            underlined_ = code == print::underline_on;
        else
            share_ = code == print::small_on ? 0.8 : 1;
    }

    Pdf& pdf_;
    const Grid& grid_;
    double y_ = Grid::margin;
    bool bold_ = false, underlined_ = false;
    double share_ = 1; // small print is lower, but as wide
};

std::vector<Lines> without_codes(std::vector<Lines> pages)
{
    for (Lines& page : pages)
        for (std::string& line : page)
            line = print::without_codes(line);
    return pages;
}

}

Printout text_printout(std::vector<Lines> pages)
{
    // Has to come before the pages are moved away in the next step.
    const Grid grid = grid_for(pages);
    const auto kept = std::make_shared<const std::vector<Lines>>(std::move(pages));
    return {
        kept->size(),
        [kept, grid](Pdf& pdf, std::size_t page) {
            pdf.page(grid.upright);
            Pen pen{pdf, grid};
            for (const std::string& line : (*kept)[page])
                pen.write(line);
        },
        [kept] { return without_codes(*kept); },
    };
}

}
