/*
 * Uses the existence of a .ktr file, one for each report name in the staging folder, as a lock.
 * ControlFile creates it and removes it again, while jpkdelblok lets a user delete one that stayed
 * behind.
 */
#include "jpk/control_file.h"

#include "jpk/report.h"
#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "suite/ask.h"
#include "suite/parameters.h"

namespace dorva {

namespace {

std::string path_of(std::string_view report)
{
    return staging_folder() + std::string{report} + ".ktr";
}

bool create(const std::string& path)
{
    if (create_new_file(path, "Operator: " + trim(qenoperator())))
        return true;
    // Read before the next file call, so that it still tells of the failed creation.
    const bool was_opened = file_error() == write_error;
    constexpr Text not_now = "Nie mox`na wykonac` raportu w danej chwili."_t;
    if (file_exists(path))
        return refuse({not_now, "Inny ux`ytkownik utworzyl` plik kontrolny"_t, " i wykonuje raport dla tego zakl`adu."_t});
    return refuse({not_now, was_opened ? "Pro`ba zapisu do pliku kontrolnego nie powiodl`a sie`"_t
                                       : "Pro`ba utworzenia pliku kontrolnego nie powiodl`a sie`"_t});
}

}

// path_ is declared before held_ and so is ready when create() uses it. A bad report name stops
// before any file is made.
ControlFile::ControlFile(std::string_view report) : path_{path_of(report)}, held_{check_report_name(report) && create(path_)} {}

ControlFile::~ControlFile()
{
    // Only the maker removes the file; an operator who was refused must leave that of the other in
    // place.
    if (held_)
        remove_files(path_);
}

bool jpkdelblok(std::string_view report)
{
    if (!check_report_name(report))
        return false;
    const std::string path = path_of(report);
    if (!file_exists(path))
        return refuse({"Brak pliku kontrolnego: " + path});
    const bool removed = confirm(false, "Chcesz usuna`c` plik kontrolny?"_t) && remove_files(path);
    message(removed ? "Plik kontrolny zostal` usunie`ty!"_t : "Plik kontrolny nie zostal` usunie`ty!"_t);
    return removed;
}

}
