// Files and folders. Paths are the suite's own: backslashes or slashes, any letter case, a drive counts for nothing,
// relative ones start at the main data folder. A file is found whatever the case of its name; a new one gets the name
// given. Names are display text here and UTF-8 on the disk. Folders are given with a final separator.
#pragma once

#include "platform/text/text.h"

#include <optional>
#include <string>
#include <string_view>

namespace dorva {

// The main data folder of the installation; all relative paths start there. New files and folders get its access
// rights, so that all its users can work with them.
void set_main_folder(std::string_view folder);
std::string main_folder();
std::string program_folder();   // of the running program
std::string templates_folder(); // what a new installation starts with, installed with the library

// Gives a file or folder that was just made below the main folder the group of that folder, and its owner when root has
// made it. The functions below do so by themselves. The name is one that real_path() has given.
void share_with_operators(const std::string& name);

// The path as the operating system takes it: the existing file in whatever case, else the name for a new one.
std::string real_path(std::string_view path);

std::string as_folder(std::string path); // as a user has typed it, with a final separator unless it is blank

// Data folder of an enterprise; the rule is set by suite/. No number: the current one.
std::string enterprise_folder(std::string_view przeds = {});
void set_enterprise_folder(std::string (*rule)(std::string_view przeds));

std::optional<std::string> read_file(std::string_view path);
std::optional<Lines> read_lines(std::string_view path);        // all lines, ended by LF or CR LF (read_line)
bool write_file(std::string_view path, std::string_view text); // replaces the file in one step: never half a file
bool write_lines(std::string_view path, const Lines& lines);   // each ended by CR LF
bool append_to_file(std::string_view path, std::string_view text);
bool create_new_file(std::string_view path, std::string_view text = {}); // false when it exists, in one step

bool file_exists(std::string_view path);
bool folder_exists(std::string_view path);
std::string file_system_of(std::string_view path); // "ext4", "nfs4"; empty when the system does not tell
enum class Existing { replace, refuse };
bool copy_file(std::string_view from, std::string_view to, Existing existing = Existing::replace);
// Copies many small files with their folders, except those that exist already. One call of flush_files() afterwards makes all of
// them safe from a power cut.
bool copy_missing(std::string_view from, std::string_view to);
bool flush_files();
bool move_file(std::string_view from, std::string_view to);
bool remove_files(std::string_view path_or_mask); // * and ?; true when nothing is left, a missing file is no failure

// Why the last of the calls above failed, as the number that messages name: 2 no file, 3 no path, 5 no rights, 19
// write-protected, 29 write, 30 read, 32 in use ... 0 when it went well.
int file_error();

bool make_folders(std::string_view path);   // all levels; true when it is there
bool remove_folder(std::string_view path);  // an empty one
Lines files_like(std::string_view mask);    // names without folder, sorted; plain files
Lines files_below(std::string_view folder); // plain files of all levels, each with its path from there
Lines folders_in(std::string_view folder);  // names, sorted, without . and ..

std::string process_name(); // stem of temporary names, unique to this running program, without a dot

}
