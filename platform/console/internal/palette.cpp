#include "platform/console/internal/palette.h"

#include <array>

namespace dorva::console {

namespace {

struct Shade {
    short many, few; // of 256 colours, of 8
};

constexpr short black = 0, red = 1, magenta = 5, white = 7;

// Grounds of screen, list, menu, form.
struct Grounds {
    Shade ground, row;
};
constexpr std::array<Grounds, 4> grounds{{
    {{235, 0}, {238, 4}},
    {{235, 0}, {238, 4}},
    {{24, 4}, {31, 6}},
    {{237, 4}, {239, 6}},
}};

struct Ink {
    Shade text;
    bool bold;
};
constexpr Ink ink(Look look)
{
    switch (look) {
    case Look::plain:
        return {{252, 7}, false};
    case Look::bold:
        return {{230, 7}, true};
    case Look::field:
        return {{159, 6}, true};
    case Look::cursor:
        return {{230, 7}, true};
    case Look::alert:
        return {{210, 1}, true};
    case Look::open:
        return {{221, 3}, true};
    case Look::note:
        return {{114, 2}, true};
    case Look::negative:
        return {{177, 5}, true};
    case Look::border:
        return {{245, 7}, false};
    case Look::title:
        return {{255, 0}, true};
    case Look::heading:
        return {{110, 6}, false};
    case Look::input:
        return {{255, 7}, false};
    case Look::active:
        return {{16, 0}, false};
    case Look::button:
        return {{252, 7}, false};
    case Look::key:
        return {{222, 3}, true};
    case Look::dim:
        return {{109, 0}, true};
    }
    return {};
}

}

Paint paint(const Cell& cell, bool many_colours)
{
    const Grounds& under = grounds[static_cast<std::size_t>(cell.kind)];
    const Ink letters = ink(cell.look);
    auto pick = [&](Shade shade) { return many_colours ? shade.many : shade.few; };
    const bool bold = letters.bold && !many_colours;
    const bool dark = letters.text.few == red || letters.text.few == magenta;

    // Under the cursor the colours change places, so a mark stays the mark it is.
    if (cell.emphasis == Emphasis::cursor || cell.look == Look::cursor)
        return {pick({16, dark ? white : black}), pick(letters.text), false};
    const Shade ground = cell.emphasis == Emphasis::row ? under.row : under.ground;
    if (dark && !many_colours && ground.few != black) // red and magenta cannot be read on blue or cyan
        return {letters.text.few, white, false};
    switch (cell.look) {
    case Look::title:
        return {pick(letters.text), pick({60, 6}), many_colours};
    case Look::input:
        return {pick(letters.text), pick({240, 0}), bold};
    case Look::active:
        return {pick(letters.text), pick({253, 7}), false};
    case Look::button:
        return {pick(letters.text), pick({31, 0}), false};
    default:
        return {pick(letters.text), pick(ground), bold};
    }
}

}
