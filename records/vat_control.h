// The reference numbers of VAT documents must never go back. A control file of the enterprise keeps the last one that each
// establishment has saved. All functions work on the current establishment, and report a failure before they return false.
#pragma once

#include <optional>
#include <string_view>

namespace dorva {

bool osp_odczyt(std::string_view odnosnik); // may this reference be saved? Only one above the last may
bool osp_zapisz(std::string_view odnosnik); // notes a saved reference, and keeps the one before it
bool osp_odwroc();                          // goes back to the one before

// Takes the highest reference of the document headers for the last one. With `only_if_last`, does so only when the file names that.
bool osp_odsw(std::optional<std::string_view> only_if_last = {});

bool osp_usun(bool report_success = false); // forgets the references of the establishment
bool osp_del_pl();                          // deletes the whole file, after a question; false also when the user declines

}
