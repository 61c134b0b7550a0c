// A page for a line printer, drawn as it is printed. Its fields take the positions of the form one after the other, and each
// is as wide as its marks:
//
//     ~~~~  a text, aligned as the user likes     ####  whole zloty           ?     a box to tick
//     >>>>  a text at the right                   @@    grosze                ====  a share with eight decimals
//     ^^^^  a centred text                        $$$$  a number as it is     &&&   the next box number; takes no position
//
// "12·" is printed as "12." in small print. A line may end with "|" and styles of its columns, as "b2-126 u4-126":
// b bold, u underlined, s small, v bold when the fields are, n never bold.
#pragma once

#include "platform/print/graphic_form.h"
#include "platform/text/text.h"

#include <functional>
#include <span>

namespace dorva {

struct Amendment {
    std::string_view text, by; // equally long
};

struct Picture {
    int first_position;
    std::string_view drawing;                // in UTF-8, beginning with a line end
    std::span<const Amendment> amendments{}; // in their order, for a page that takes over the drawing of an earlier form
};

// By default as the user has chosen.
struct PictureStyle {
    PictureStyle();

    bool bold; // of the fields
    std::function<std::string(double)> zloty;
    int first_box = 1;
};

// The picture with the values in their places. Frames are of plain characters when p_graf says so.
Lines painted(const Picture& picture, const FormValues& dane, const PictureStyle& style = {});

}
