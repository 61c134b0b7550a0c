/*
 * Decides whether payroll uses the suite's enterprises by two tests: its folder list must name a
 * path for the suite, and its PRZEDS table must be placed there.
 */
#include "enterprise/payroll_link.h"

#include "platform/console/dialog.h"
#include "platform/table/private_copy.h"
#include "suite/settings/host_settings.h"
#include "tables/place.h"

namespace dorva {

namespace {

constexpr RecordNumber path_of_suite = 5; // among the folders of the payroll product

// A table that cannot be opened counts as a yes, as in czy_mpfir().
bool uses_enterprises_of_suite()
{
    table::Place entry;
    if (!open_tables({&entry}))
        return true;
    return entry.all().where([&] { return entry.base_name().starts_with("PRZEDS"); }).first() &&
           entry.base_path() == payroll::folder_of_suite && entry.podkatalog();
}

}

bool czy_mpfir()
{
    const PrivateCopy copy{"place.dbp", table::PlaceDbp{}.name()};
    table::PlaceDbp folders{copy.folder()};
    if (!copy || !open_tables({&folders})) {
        message(copy ? "Bl`a`d otwarcia bazy PLACE.DBP !"_t : "Bla`d DOSa przy pro`bie otwarcia bazy PLACE.DBP!"_t);
        return true;
    }
    if (!folders.go(path_of_suite))
        return true;
    // A blank path or a bare "\" means not connected, and the second test is skipped.
    const std::string path = trim(folders.path_text());
    return !path.empty() && path != "\\" && uses_enterprises_of_suite();
}

}
