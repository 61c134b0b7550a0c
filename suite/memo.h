// Descriptions of any length.
#pragma once

#include <string>

namespace dorva {

class MemoField;

// Edits and stores the long text of the cursor's record. While another station edits in the table, the text is only shown.
// True when a change was stored.
bool edit_memo(MemoField& field, const std::string& title);

}
