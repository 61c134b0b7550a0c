// The screen before it reaches the terminal: cells in layers, one layer for every window. For the console's own parts;
// everything else writes through Window.
#pragma once

#include "platform/console/window.h"

#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace dorva::console {

// What a cell is; the palette makes a colour of it. The first ones are those of `Colour`.
enum class Look : std::uint8_t {
    plain,
    bold,
    field,
    cursor,
    alert,
    open,
    note,
    negative,
    border,
    title,
    heading, // of columns
    input,   // where a value can be typed
    active,  // ... and the one being typed into
    button,
    key, // name of a key in a hint
    dim, // cannot be chosen now
};
constexpr Look look(Colour colour)
{
    return static_cast<Look>(colour);
}

// The row with the cursor, and the cell under it. A pane without focus keeps its row marked.
enum class Emphasis : std::uint8_t { none, row, cursor };

struct Cell {
    char letter = ' ';
    Window::Kind kind = Window::Kind::screen;
    Look look = Look::plain;
    Emphasis emphasis = Emphasis::none;
    friend bool operator==(const Cell&, const Cell&) = default;
};
using Frame = std::array<std::array<Cell, screen_columns>, screen_rows>;

namespace box { // lines of code page 852
inline constexpr char horizontal = '\xC4', vertical = '\xB3';
inline constexpr char top_left = '\xDA', top_right = '\xBF', bottom_left = '\xC0', bottom_right = '\xD9';
inline constexpr char tee_down = '\xC2', tee_up = '\xC1', tee_right = '\xC3', tee_left = '\xB4';
inline constexpr char up = 24, down = 25, right = 26, left = 27;
}

class Layer {
public:
    Layer(Area area, Window::Kind kind); // above all others
    ~Layer();
    Layer(const Layer&) = delete;
    Layer& operator=(const Layer&) = delete;

    // Writes at a place of the screen, cut at the layer's edges. Returns the column after the text.
    int print(int row, int column, std::string_view text, Look look = Look::plain, Emphasis emphasis = Emphasis::none);
    void fill(Area part, char letter = ' ', Look look = Look::plain);
    void frame(Area part);

    // A single row or two have no frame: a cell of a list, edited in place.
    bool framed() const { return area.bottom - area.top > 1; }

    const Area area;
    const Window::Kind kind;

private:
    friend Frame compose(int rows);
    friend void dorva::caption(std::string_view text, std::string_view typed);
    struct Caption {
        bool set = false;
        std::string text, typed;
    };
    std::vector<Cell> cells_;
    Caption caption_;
};

// All layers over each other, with caption and status line. On 24 rows these two share the last one.
Frame compose(int rows = screen_rows);

// The single hints of the line now shown.
struct Hint {
    std::string keys, action; // "F4/Enter", "Edycja"
};
std::vector<Hint> current_hints();

}
