// Long paths in messages.
#pragma once

#include <string>

namespace dorva {

// At most `width` characters: of a longer text "..." and its end.
inline std::string end_of(const std::string& text, std::size_t width)
{
    return text.size() <= width ? text : "..." + text.substr(text.size() - (width - 3));
}

}
