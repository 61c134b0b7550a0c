// What a terminal of 80 by 25 characters shows after the bytes that ncurses sends to an xterm.
#pragma once

#include <algorithm>
#include <array>
#include <string>
#include <string_view>
#include <vector>

// Turns the bytes of a terminal session into a grid of coloured letters, which a test reads back
// as plain text or as a list of highlighted stretches. The stream is cut into characters, which
// are stamped on the grid in the pen's colours, and escape sequences, which move the cursor,
// change the pen or shift rows. A piece cut off at the end of one call waits in waiting_ for the
// next, so output may come in chunks, as long as they come in order.
class Display {
public:
    static constexpr int height = 25, width = 80;

    // A stretch of one row that the cursor of a menu, a list or a form lights up.
    struct Highlight {
        std::string text, row;
        std::string before; // all of the screen up to it
        bool is_field;
    };

    void take(std::string_view bytes)
    {
        waiting_ += bytes;
        std::string_view rest = waiting_;
        // Both takers return 0 for an unfinished piece, which ends the loop with that piece still
        // in `rest`. After "ab\x1B[3" the two letters are on the screen and "\x1B[3" is kept
        // until, say, "8;5;16m" completes it.
        while (const std::size_t used = rest.empty() ? 0 : rest.front() == '\x1B' ? take_sequence(rest) : take_character(rest))
            rest.remove_prefix(used);
        // `rest` points into waiting_, so it is copied to a string of its own before waiting_ is
        // replaced.
        waiting_ = std::string{rest};
    }

    std::string text() const // UTF-8, a line for each row
    {
        std::string all;
        for (const Row& row : rows_)
            all += letters(row.begin(), row.end()) + '\n';
        return all;
    }

    // A highlight ends with its row at the latest: a bar over two rows gives two entries, from top
    // to bottom. Its first cell alone decides whether it is a field.
    std::vector<Highlight> highlights() const
    {
        const auto lit = [](const Cell& cell) { return cell.ink == cursor_ink; };
        std::vector<Highlight> found;
        std::string above;
        for (const Row& row : rows_) {
            const std::string whole = letters(row.begin(), row.end());
            for (auto end = row.begin(), begin = end; (begin = std::find_if(end, row.end(), lit)) != row.end();) {
                end = std::find_if_not(begin, row.end(), lit);
                found.push_back({letters(begin, end), whole, above + letters(row.begin(), begin), begin->ground == field_ground});
            }
            above += whole + '\n';
        }
        return found;
    }

private:
    static constexpr int cursor_ink = 16, field_ground = 253; // of the console's palette

    struct Cell {
        std::string letter = " ";
        int ink = 0, ground = 0;
    };
    using Row = std::array<Cell, width>;

    static std::string letters(Row::const_iterator begin, Row::const_iterator end)
    {
        std::string text;
        std::for_each(begin, end, [&](const Cell& cell) { text += cell.letter; });
        return text;
    }

    // Both return the number of bytes they have used, 0 when more must come.
    std::size_t take_character(std::string_view bytes)
    {
        const auto lead = static_cast<unsigned char>(bytes.front());
        // The lead byte tells the length in UTF-8: "ł" is C5 82 and takes 2 bytes, the line of a
        // frame begins with E2 and takes 3.
        const std::size_t length = lead >= 0xE0 ? 3 : lead >= 0xC0 ? 2 : 1;
        if (bytes.size() < length)
            return 0;
        if (lead == '\r')
            go(row_, 0);
        else if (lead == '\n')
            row_ == bottom_ ? scroll(top_, 1) : go(row_ + 1, column_);
        else if (lead == '\b')
            go(row_, column_ - 1);
        else if (lead >= ' ') {
            // The letter stays in the pen because the command 'b' puts the last one again.
            pen_.letter = bytes.substr(0, length);
            put();
        }
        return length;
    }

    std::size_t take_sequence(std::string_view bytes)
    {
        if (bytes.size() < 2)
            return 0;
        if (bytes[1] == 'M')
            row_ == top_ ? scroll(top_, -1) : go(row_ - 1, column_);
        if (bytes[1] != '[') {
            const std::size_t length = bytes[1] == '(' ? 3 : 2;
            return length <= bytes.size() ? length : 0;
        }
        // The first byte that cannot belong to a parameter is the command. "\x1B[12;40H" gives 'H'
        // with {12, 40}, which is row 11 and column 39 counted from 0.
        const std::size_t end = bytes.find_first_not_of("0123456789;?> !", 2);
        if (end == bytes.npos)
            return 0;
        std::vector<int> numbers{0};
        for (const char sign : bytes.substr(2, end - 2)) {
            if (sign == ';')
                numbers.push_back(0);
            else if (sign >= '0' && sign <= '9')
                numbers.back() = numbers.back() * 10 + (sign - '0');
            else
                return end + 1; // a mode of the terminal
        }
        obey(bytes[end], numbers);
        return end + 1;
    }

    void obey(char command, const std::vector<int>& numbers)
    {
        // A missing number arrives as 0 and means one step. 'K' looks at the number itself, since
        // 0 and 1 erase different halves of the row there.
        const int count = std::max(numbers.front(), 1);
        Row& row = rows_.at(row_);
        // column_ equals the width after a letter in the last column, so it is pulled back to a
        // real cell.
        const auto here = row.begin() + std::min(column_, width - 1);
        const auto behind = here + std::min<std::ptrdiff_t>(count, row.end() - here);
        // Erased cells take the pen's colours, so blanks cleared with the cursor's ink count as
        // highlighted too.
        const Cell blank{" ", pen_.ink, pen_.ground};
        switch (command) {
        case 'A':
            return go(row_ - count, column_);
        case 'B':
            return go(row_ + count, column_);
        case 'C':
            return go(row_, column_ + count);
        case 'D':
            return go(row_, column_ - count);
        case 'G':
            return go(row_, count - 1);
        case 'd':
            return go(count - 1, column_);
        case 'H':
            return go(count - 1, numbers.size() > 1 ? numbers[1] - 1 : 0);
        case 'J':
            std::for_each(rows_.begin() + row_ + 1, rows_.end(), [&](Row& below) { below.fill(blank); });
            return std::fill(here, row.end(), blank);
        case 'K':
            return numbers.front() == 1 ? std::fill(row.begin(), here + 1, blank) : std::fill(here, row.end(), blank);
        case 'X':
            return std::fill(here, behind, blank);
        case 'P':
            // shift_left returns the end of what it has moved. With 5 cells from the cursor on and
            // a count of 2, 3 cells move left and the last 2 are blanked.
            return std::fill(std::shift_left(here, row.end(), behind - here), row.end(), blank);
        case '@':
            std::shift_right(here, row.end(), behind - here);
            return std::fill(here, behind, blank);
        case 'r':
            top_ = count - 1;
            bottom_ = numbers.size() > 1 ? numbers[1] - 1 : height - 1;
            return go(0, 0);
        case 'S':
            return scroll(top_, count);
        case 'T':
            return scroll(top_, -count);
        case 'M':
            // Deleting and inserting rows is a scroll that starts at the cursor's row, so the rows
            // above it stay.
            return scroll(row_, count);
        case 'L':
            return scroll(row_, -count);
        case 'b':
            for (int i = 0; i < count; ++i)
                put();
            return;
        case 'm':
            return set_colours(numbers);
        }
    }

    void set_colours(const std::vector<int>& numbers)
    {
        // 38;5;n sets the ink and 48;5;n the ground. A leading 0 or 39 resets both, and an
        // attribute such as a lone 1 for bold leaves the pen as it is.
        if (numbers.size() == 3 && numbers[1] == 5)
            (numbers[0] == 38 ? pen_.ink : pen_.ground) = numbers[2];
        else if (numbers[0] == 0 || numbers[0] == 39)
            pen_.ink = pen_.ground = 0;
    }

    // The rows from `first` to the bottom of the scrolling region move up; down when the count is negative.
    void scroll(int first, int count)
    {
        const auto begin = rows_.begin() + first, end = rows_.begin() + bottom_ + 1;
        Row empty;
        empty.fill({" ", pen_.ink, pen_.ground});
        // When the count reaches the size of the region, the shifts move nothing and return the
        // end that lets the fill clear all of it.
        if (count > 0)
            std::fill(std::shift_left(begin, end, count), end, empty);
        else
            std::fill(begin, std::shift_right(begin, end, -count), empty);
    }

    void put()
    {
        // The wrap waits for the next letter, so a row filled to its last column does not yet move
        // the cursor down.
        if (column_ == width)
            go(row_ + 1, 0);
        rows_.at(row_).at(column_++) = pen_;
    }

    void go(int row, int column)
    {
        row_ = std::clamp(row, 0, height - 1);
        column_ = std::clamp(column, 0, width - 1);
    }

    std::array<Row, height> rows_;
    int row_ = 0, column_ = 0;
    int top_ = 0, bottom_ = height - 1; // the scrolling region
    Cell pen_;
    std::string waiting_;
};
