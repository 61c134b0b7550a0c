// Windows: framed areas that restore what they covered when they close. Rows and columns are those of the screen, 25 by 80, from 0.
#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace dorva {

namespace console {
class Layer;
}

struct Area {
    int top, left, bottom, right; // corners inclusive
};

inline constexpr int screen_rows = 25, screen_columns = 80;
inline constexpr Area full_screen{0, 0, screen_rows - 3, screen_columns - 1}; // above the caption and the status line

enum class Colour {
    plain,
    bold,  // values beside labels, fixed values
    field, // what stands in the title row, what a lookup wrote into a field
    cursor,
    // marks of rows, each a colour of its own
    alert,    // overdue, blocked, selected
    open,     // open, questioned, current
    note,     // correction, information, chosen
    negative, // any other negative
};

class Window {
public:
    enum class Kind { screen, list, menu, form }; // each with colours of its own
    explicit Window(Area area, std::string_view title = {}, Kind kind = Kind::form);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    // Writes at a place of the screen; cut at the right edge. Returns the column after the text. The title row can be
    // written to as well.
    int print(int row, int column, std::string_view text, Colour colour = Colour::plain);
    int labelled(int row, int column, std::string_view label, std::string_view value); // the value follows in bold
    void clear(int top, int bottom);                                                   // content of these rows
    void title(std::string_view text);
    Area area() const;

    console::Layer& layer() { return *layer_; } // for browses and forms, which have looks of their own

private:
    std::unique_ptr<console::Layer> layer_;
    bool titled_;
};

// A line of key hints, "F4/Enter-Edycja,Del-Kasowanie,Esc-Koniec", shown while it lives. F12 lists them.
// Arrows are "\x18\x19" (up, down) and "\x1B\x1A" (left, right).
class Hints {
public:
    explicit Hints(std::string_view hints);
    ~Hints();
    Hints(const Hints&) = delete;
    Hints& operator=(const Hints&) = delete;
    void show(std::string_view hints);

private:
    std::string text_;
};

// The line above the status line: order and typed text of a search, running values of long runs.
void caption(std::string_view text, std::string_view typed = {});

}
