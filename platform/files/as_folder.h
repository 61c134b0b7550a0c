// Folders as users type them.
#pragma once

#include "platform/text/text.h"

namespace dorva {

// With a final separator, unless it is blank.
inline std::string as_folder(std::string path)
{
    if (!blank(path) && !path.ends_with('\\') && !path.ends_with('/'))
        path += '\\';
    return path;
}

}
