// Descriptions of any length.
#pragma once

#include <string>

namespace dorva {

class MemoField;

// Edits that of the cursor's record. One station at a time writes in a table; the others read.
void edit_memo(MemoField& field, const std::string& title);

}
