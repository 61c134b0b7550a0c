// Layouts of a list: the proposed one, and those that users have saved.
#pragma once

#include "platform/print/internal/report_parts.h"

namespace dorva::report {

// As the caller proposes it: these columns from left to right, or all.
Layout first_layout(const Parts& parts, const Lines& headings);

// What the list no longer knows is left out of a saved layout, and the user is told.
Lines saved_layouts(const Parts& parts);
std::optional<Layout> read_layout(const Parts& parts, const std::string& name); // nothing, after a message, when it is damaged
bool write_layout(const Parts& parts, const Layout& layout);
bool remove_layout(const Parts& parts, const std::string& name);

}
