// Files and folders. Paths are the suite's own: backslashes or slashes, any letter case, relative ones from the main
// data folder. A file is found whatever the case of its name; a new one gets the name given.
#pragma once

#include "platform/text/text.h"

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

// The main data folder of the installation; all relative paths start there.
void set_main_folder(std::string_view folder);
std::string main_folder();
std::string program_folder(); // of the running program and the files installed beside it, with a final separator

// The name that the system's own calls take: the existing file in whatever case, else the name for a new one.
std::string real_path(std::string_view path);

// Data folder of an enterprise, with a final separator; the rule is set by enterprise/. No number: the current one.
std::string enterprise_folder(std::string_view przeds = {});
void set_enterprise_folder(std::string (*rule)(std::string_view przeds));

std::optional<std::string> read_file(std::string_view path);
std::optional<Lines> read_lines(std::string_view path);
bool write_file(std::string_view path, std::string_view text); // a new file beside it takes the place: never half a file
bool write_lines(std::string_view path, const Lines& lines);
bool append_to_file(std::string_view path, std::string_view text);
bool create_new_file(std::string_view path, std::string_view text = {}); // false when it exists, in one step

bool file_exists(std::string_view path);
bool folder_exists(std::string_view path);
enum class Existing { replace, refuse };
bool copy_file(std::string_view from, std::string_view to, Existing existing = Existing::replace);
bool move_file(std::string_view from, std::string_view to);
bool remove_files(std::string_view path_or_mask); // * and ?; true when nothing is left, a missing file is no failure

bool make_folders(std::string_view path);  // all levels
bool remove_folder(std::string_view path); // an empty one
Lines files_like(std::string_view mask);   // names without folder, sorted; plain files
Lines folders_in(std::string_view folder); // names, without . and ..

std::string process_name(); // stem of temporary names, unique to this running program, without a dot

}
