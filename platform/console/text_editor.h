// The viewer of long texts with a key for printing. The plain viewer and the editor are among the dialogs (dialog.h).
#pragma once

#include <functional>
#include <string>

namespace dorva {

void view_text(const std::string& text, const std::string& title, const std::function<void()>& print); // F6 calls `print`

}
