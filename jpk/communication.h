// The run of a communication program: JPK\JPK_WB.exe, for instance, which makes the XML file from the staged tables.
//
// The program lists what it has made in JPK_WB.rap in the staging folder, and its errors in JPK\LOGS\JPK_WB.ERR.
#pragma once

#include "platform/text/text.h"

namespace dorva {

// Runs the program of a report and shows its answer; true when it ended with 0 and left no errors. The arguments begin with
// the staging folder, the number of the character set, the subject's short name and the target folder, which must exist.
bool jpk_runlink(const std::string& report, Lines arguments);

// The short name of a subject as the name of its subfolder: without blanks, Polish letters and whatever has a meaning in a path.
std::string subject_folder_name(std::string_view short_name);

struct LogEntry {
    std::string text;
    bool is_file = false; // the text is the path of a file, whose content is the entry
    bool dated = true;    // it begins with the time and the operator
};
void pisz_error(const std::string& log, const LogEntry& entry); // appends to a log, which it empties first when it is too long

}
