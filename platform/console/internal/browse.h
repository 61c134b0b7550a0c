// The inside of a browse: what it walks over, and the part of it that is on the screen.
#pragma once

#include "platform/console/canvas.h"
#include "platform/console/screen.h"
#include "platform/text/text.h"

#include <array>
#include <cstdint>
#include <deque>
#include <optional>
#include <vector>

namespace dorva {

namespace console {

// The records of a range or the elements of a list. A row is known by its number; 0 is none.
class Rows {
public:
    virtual ~Rows() = default;
    virtual std::uint32_t current() const = 0; // where the program's own cursor stands
    virtual bool go(std::uint32_t row) = 0;
    virtual bool next() = 0; // from the row last met, also when that is gone
    virtual bool previous() = 0;
    virtual bool first() = 0;
    virtual bool last() = 0;
    virtual std::size_t count() const = 0;
    virtual std::uint64_t changes() const { return 0; }
};

}

struct Browse::Column::State {
    std::string heading;
    std::function<std::string(std::string_view)> value;
    std::vector<State*>& listed; // the columns shown
    std::string picture{};
    int width = 0;
    bool fixed = false; // in width; else it grows with the values met
    bool right = false;
    bool in_first_view = false;
    std::function<std::string()> footing{};
    std::function<Colour()> colour{}; // none: that of the row
    std::function<void()> entered{};
    Column handle{*this};

    std::string name() const { return trim(replaced(heading, ";", " ")); }
    std::string text() const { return value(picture); } // on the cursor's row
};

struct Browse::State {
    State(Table& records, int top, int bottom);
    State(std::unique_ptr<console::Rows> elements, int top, int bottom);

    // What it shows
    Table* table = nullptr;          // none for a list, as the ranges
    std::optional<Range> all, range; // range: the selected part
    std::unique_ptr<console::Rows> rows;
    std::deque<Column::State> columns;
    std::vector<Column::State*> listed;
    std::size_t frozen = 0;
    std::function<Colour()> colour;
    std::function<void()> moved;
    std::string hints;
    int top, bottom;

    // The part on the screen: neighbours, top to bottom, and the cursor
    struct Cell {
        std::string text;
        Colour colour;
    };
    struct Row {
        std::uint32_t number;
        Colour colour = Colour::plain;
        std::vector<std::optional<Cell>> cells{}; // read when they come to be seen
    };
    std::deque<Row> shown;
    std::array<bool, 2> at_end{}; // above and below: no further rows
    std::size_t current = 0;
    std::size_t column = 0;
    std::size_t first_column = 0;      // of those that are not frozen
    Area cursor{};                     // the cell under it
    std::string seen;                  // the current row as the user sees it
    std::uint64_t changes = 0;         // of the table, when the rows were read
    std::optional<std::uint32_t> told; // the row that `moved` heard of last

    // Search
    std::string caption, typed, behind, selected;
    const Column::State* sought_column = nullptr; // the last search by column
    std::string sought;

    std::uint32_t number() const { return shown.empty() ? 0 : shown[current].number; }
    void settle();     // reads the rows anew, round the program's cursor
    void put_cursor(); // the program's one, on the current row
    void step(int by);
    bool move_by(int pressed);
    void enter_column(std::size_t to);
    void show(const Range& part);
    bool search_by(int pressed);
    bool find(std::string_view text);
    std::string lead() const;
    std::optional<std::string> seek(std::string_view text); // as it stands in the keys; the cursor is there
    void go_near(std::string_view text);
    void draw(console::Layer& layer, bool focused);
    std::vector<const Column::State*> named() const;
    void tell() const; // all of the current row, whatever its width

private:
    struct Place { // of a column on the screen
        std::size_t column;
        int left, width;
        bool gives_way; // narrower than its values
    };
    std::size_t heading_lines() const;
    bool has_footing() const;
    std::size_t height() const;
    void show_round(std::uint32_t number, std::size_t line);
    std::size_t scroll(bool down, std::size_t by);
    void page(bool down);
    std::size_t held(int room) const;
    std::vector<int> widths(int room) const;
    std::vector<Place> places(int left, int right) const;
    std::vector<Place> read_cells(int left, int right);
    bool read(Row& row, const std::vector<Place>& places);
};

}
