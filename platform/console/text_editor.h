// Long texts, read and edited.
#pragma once

#include <functional>
#include <string>

namespace dorva {

// Edits a long text. Ctrl+W accepts; true when it was changed.
bool edit_text(std::string& text, const std::string& title);
void view_text(const std::string& text, const std::string& title);                                     // any length and width
void view_text(const std::string& text, const std::string& title, const std::function<void()>& print); // F6 calls `print`
void view_file(const std::string& path);

}
