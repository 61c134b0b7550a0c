// Colours of the terminal for what a cell is.
#pragma once

#include "platform/console/canvas.h"

namespace dorva::console {

struct Paint {
    short text, ground;
    bool bold;
};

// With 256 colours all terminals show the same shades; with 8 the nearest ones, whose shades are the terminal's own.
Paint paint(const Cell& cell, bool many_colours);

}
