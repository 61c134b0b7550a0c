/*
 * Builds an enterprise's folder name from its trimmed number, padded with zeros to four places.
 * The functions given to the platform read the current enterprise at each call, so a change needs
 * no new set_folders().
 */
#include "suite/enterprise_folder.h"

#include "platform/files/files.h"
#include "platform/table/errors.h"
#include "suite/parameters.h"

namespace dorva {

std::string folder_of_enterprise(std::string_view przeds)
{
    return "PRZEDS\\P" + fit_right(trim(przeds), 4, '0') + '\\';
}

void set_folders()
{
    set_enterprise_folder([](std::string_view przeds) { return folder_of_enterprise(przeds.empty() ? p_przds() : przeds); });
    table_surroundings().enterprise_has_own = [] { return p_zgpodkat(); };
}

}
