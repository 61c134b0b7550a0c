/*
 * Shows long texts in a window, to be edited or just read. edit_text() works on a copy with plain
 * \n line ends: EditedText::act() applies a key to the text or the place in it, a change lays the
 * rows out again, and the loop redraws from the first visible row. The caller's string is written
 * only when a changed text is accepted. view_text() has no caret; it moves the top left corner of
 * the view and brings it back into range after each key.
 */
#include "platform/console/text_editor.h"

#include "platform/console/canvas.h"
#include "platform/console/dialog.h"
#include "platform/console/keyboard.h"
#include "platform/console/keys.h"
#include "platform/files/files.h"

#include <algorithm>

namespace dorva {

namespace {

using console::Caret;
using console::Look;

constexpr Area editor_area{2, 2, 20, 77};
constexpr int text_top = editor_area.top + 2, text_left = editor_area.left + 2;
// Comes to 16 rows, 4 to 19, and 72 columns from column 4 on. The column after them, 76, stays
// free for the blank at which a row is broken and for the caret behind a full row.
constexpr int text_rows = editor_area.bottom - text_top;
constexpr std::size_t text_columns = editor_area.right - text_left - 1;

// A text as rows on the screen: long lines go on in the next row, broken behind a blank where there is one.
class EditedText {
public:
    explicit EditedText(std::string text) : text_{std::move(text)} { lay_out(); }

    const std::string& text() const { return text_; }
    bool overwrites() const { return overwrites_; }
    std::size_t row() const { return row_of(place_); }
    std::size_t column() const { return place_ - rows_[row()].begin; }
    std::string row_text(std::size_t row) const
    {
        return row < rows_.size() ? text_.substr(rows_[row].begin, rows_[row].length) : "";
    }

    // Moves go through go() or go_to_row() and changes through replace(), and these keep the place
    // within the text; the branches may therefore ask for places that lie outside.
    void act(int key)
    {
        const std::size_t row = this->row();
        switch (key) {
        case key::left:
            // The place is unsigned: 0 - 1 would wrap to a huge number, and go() would cut that to
            // the end of the text.
            return go(place_ == 0 ? 0 : place_ - 1);
        case key::right:
            return go(place_ + 1);
        case key::home:
            return go(rows_[row].begin);
        case key::end:
            return go(row_end(row));
        case key::up:
            return go_to_row(static_cast<int>(row) - 1);
        case key::down:
            return go_to_row(static_cast<int>(row) + 1);
        case key::page_up:
            // A page is 15 rows, one less than is visible, so one row of the old page remains as a
            // guide.
            return go_to_row(static_cast<int>(row) - text_rows + 1);
        case key::page_down:
            return go_to_row(static_cast<int>(row) + text_rows - 1);
        case key::ctrl_page_up:
            return go(0);
        case key::ctrl_page_down:
            return go(text_.size());
        case key::ins:
            overwrites_ = !overwrites_;
            return;
        case key::backspace:
            if (place_ > 0)
                replace(place_ - 1, 1, "");
            return;
        // At the end of the text nothing is removed, as replace() skips a removal that starts
        // there.
        case key::del:
            return replace(place_, 1, "");
        case key::ctrl_y:
            // Deletes up to the line's end, past the breaks on the screen, but leaves the \n
            // itself; on an empty line nothing is removed.
            return replace(place_, std::min(text_.find('\n', place_), text_.size()) - place_, "");
        case key::enter:
        case key::pasted_line:
            return replace(place_, 0, "\n");
        case key::tab:
            return replace(place_, 0, "    ");
        default:
            if (key::is_character(key)) {
                // A line end is not overwritten, nor is there anything to overwrite at the end of
                // the text; in both cases the character is inserted, so lines do not run together.
                const bool over = overwrites_ && place_ < text_.size() && text_[place_] != '\n';
                replace(place_, over ? 1 : 0, std::string(1, static_cast<char>(key)));
            }
        }
    }

private:
    struct Row {
        std::size_t begin, length;
    };

    void lay_out()
    {
        rows_.clear();
        std::size_t begin = 0;
        while (true) {
            // Without a further \n find() gives npos, which min() turns into the end of the text.
            const std::size_t line_end = std::min(text_.find('\n', begin), text_.size());
            while (line_end - begin > text_columns) {
                // The search starts one column past the width, so a blank there still ends the
                // row: with the last blank at offset 72 the row has length 73 and the next begins
                // at 73. A blank before the row's begin belongs to an earlier row; then the word
                // is cut after 72 characters.
                const std::size_t blank = text_.rfind(' ', begin + text_columns);
                const std::size_t end = blank == text_.npos || blank < begin ? begin + text_columns : blank + 1;
                rows_.push_back({begin, end - begin});
                begin = end;
            }
            // Added for empty lines as well, so there is at least one row. The text "a\n" gives
            // the rows {0, 1} and {2, 0}, and the caret can stand behind the last \n.
            rows_.push_back({begin, line_end - begin});
            if (line_end == text_.size())
                return;
            begin = line_end + 1;
        }
    }

    std::size_t row_of(std::size_t place) const
    {
        // Finds the first row that begins behind the place and steps back by one. The first row
        // begins at 0, so stepping back is possible for any place.
        const auto next =
            std::upper_bound(rows_.begin(), rows_.end(), place, [](std::size_t p, const Row& row) { return p < row.begin; });
        return static_cast<std::size_t>(next - rows_.begin()) - 1;
    }

    std::size_t row_end(std::size_t row) const // the last place that still belongs to the row
    {
        const std::size_t end = rows_[row].begin + rows_[row].length;
        // Where a long line goes on, the end of a row is already the begin of the next: a row of 0
        // to 72 gives 72, since place 73 would show up one row lower. Before a \n the next row
        // begins at end + 1, and the end itself belongs to the row.
        return row + 1 < rows_.size() && rows_[row + 1].begin == end ? end - 1 : end;
    }

    void go(std::size_t place)
    {
        place_ = std::min(place, text_.size());
        wanted_column_ = column();
    }

    void go_to_row(int row)
    {
        const auto target = static_cast<std::size_t>(std::clamp(row, 0, static_cast<int>(rows_.size()) - 1));
        // wanted_column_ is left alone here, unlike in go(): from column 30 over a row of 5
        // letters the caret goes to 5 and, on a longer row, back to 30.
        place_ = std::min(rows_[target].begin + wanted_column_, row_end(target));
    }

    void replace(std::size_t from, std::size_t count, std::string_view by)
    {
        if (from < text_.size() || count == 0)
            text_.replace(from, count, by);
        // Must come before go(), which works out the column from the rows.
        lay_out();
        go(from + by.size());
    }

    std::string text_;
    std::vector<Row> rows_;
    std::size_t place_ = 0, wanted_column_ = 0;
    bool overwrites_ = false;
};

}

bool edit_text(std::string& text, const std::string& title)
{
    // An empty title would leave the window untitled; a blank keeps the title row.
    Window window{editor_area, title.empty() ? " " : title};
    const Hints hints{"Ctrl_W-Zapis,Esc-Rezygnacja,Ins-Wstawianie/zaste`powanie,Ctrl+PgUp-Pocza`tek,Ctrl+PgDn-Koniec"_t};
    // Also the yardstick for a change: compared in this form, differing line ends alone do not
    // count as an edit.
    const std::string before = replaced(text, "\r\n", "\n");
    EditedText edited{before};
    std::size_t first = 0;
    while (true) {
        // Scrolls no further than needed to keep the caret visible. With the caret in row 20 the
        // value must lie from 5 to 20: a view starting at 0 moves to 5, one starting at 8 stays.
        first = std::clamp(first, edited.row() < text_rows ? 0 : edited.row() - text_rows + 1, edited.row());
        for (int row = 0; row < text_rows; ++row)
            window.layer().print(text_top + row, text_left,
                                 fit(edited.row_text(first + static_cast<std::size_t>(row)), text_columns + 1), Look::input);
        const Caret caret{text_top + static_cast<int>(edited.row() - first), text_left + static_cast<int>(edited.column()),
                          edited.overwrites(), true};
        const int key = console::read_key(caret);
        if (key == key::ctrl_w || key == key::ctrl_enter) {
            if (edited.text() == before)
                return false;
            // If the text held a \r\n anywhere, all its line ends are written back as \r\n.
            text = text.find("\r\n") == text.npos ? edited.text() : replaced(edited.text(), "\n", "\r\n");
            return true;
        }
        if (key == key::esc)
            return false;
        edited.act(key);
    }
}

void view_text(const std::string& text, const std::string& title)
{
    view_text(text, title, nullptr);
}

void view_text(const std::string& text, const std::string& title, const std::function<void()>& print)
{
    const Lines lines = split(replaced(replaced(text, "\r\n", "\n"), "\t", "    "), "\n");
    std::size_t longest = 0;
    for (const std::string& line : lines)
        longest = std::max(longest, line.size());
    Window window{full_screen, title, Window::Kind::list};
    const Hints hints{(print ? "F6-Wydruk," : "") +
                      "Esc-Wyjs`cie,\x18\x19\x1B\x1A-Przesuwanie,PgUp/PgDn-Strona,Ctrl+PgUp-Pocza`tek,Ctrl+PgDn-Koniec"_t};
    const int top = full_screen.top + (title.empty() ? 1 : 2), rows = full_screen.bottom - top, columns = screen_columns - 2;
    // The top row at which the last line stands at the bottom of the window; 0 when the whole text
    // fits.
    const int last_row = std::max(0, static_cast<int>(lines.size()) - rows);
    const int last_column = std::max(0, static_cast<int>(longest) - columns);
    int row = 0, column = 0;
    while (true) {
        // Rows behind the end are printed as blanks, as the window keeps what was drawn before.
        for (int i = 0; i < rows; ++i) {
            const auto line = static_cast<std::size_t>(row + i);
            window.print(top + i, 1,
                         fit(line < lines.size() ? part(lines[line], static_cast<std::size_t>(column)) : "",
                             static_cast<std::size_t>(columns)));
        }
        switch (read_key()) {
        case key::esc:
        case key::enter:
        case key::ctrl_w:
        case key::ctrl_enter:
            return;
        case key::f6:
            // Without a callback F6 does nothing, and the hint above does not offer it.
            if (print)
                print();
            break;
        case key::up:
            --row;
            break;
        case key::down:
            ++row;
            break;
        case key::page_up:
            row -= rows - 1;
            break;
        case key::page_down:
        case key::space:
            row += rows - 1;
            break;
        case key::ctrl_page_up:
            row = 0;
            break;
        case key::ctrl_page_down:
            row = last_row;
            break;
        case key::left:
            column -= 8;
            break;
        case key::right:
            column += 8;
            break;
        case key::home:
            column = 0;
            break;
        case key::end:
            column = last_column;
            break;
        default:
            break;
        }
        // The keys above change the position freely; this puts it back in range before the next
        // drawing, so paging past either end stops there.
        row = std::clamp(row, 0, last_row);
        column = std::clamp(column, 0, last_column);
    }
}

void view_file(const std::string& path)
{
    if (const auto text = read_file(path))
        view_text(*text, path);
    else
        message("Nie mox`na odczytac` pliku "_t + path);
}

}
