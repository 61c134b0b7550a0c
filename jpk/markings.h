// JPK_V7 markings of a document, and its meaning in KSeF.
#pragma once

#include <string>

namespace dorva {

struct Markings {
    std::string goods, procedures; // codes, each followed by "|"
    std::string document, ksef;    // one code or none
};

// The user sets them. False: they are as they were.
bool JPK_oz_vsp(Markings& markings);  // of a sale
bool JPK_oz_vzak(Markings& markings); // of a purchase

}
