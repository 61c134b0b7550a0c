/*
 * Restores path settings, builds file paths for an enterprise and prepares an exchange by making
 * its folder before loading its settings.
 */
#include "exchange/setup.h"

#include "platform/files/files.h"
#include "suite/parameters.h"

namespace dorva {

void PathSetting::restore(const SettingValue& value)
{
    // A stored value of another type than text becomes an empty path.
    const std::string* text = std::get_if<std::string>(&value);
    *this = text ? *text : std::string{};
}

std::string EnterpriseSettings::path(std::string_view przeds, std::string_view zaklad) const
{
    return enterprise_folder(przeds) + replaced(file_name_, "?", zaklad);
}

ExchangeStart start_exchange(SettingSet& settings, const std::string& folder)
{
    if (!make_folders(folder)) {
        // Without the folder the set is left unloaded.
        settings.release();
        return {1004, "Brak katalogu roboczego \"" + folder + '"'};
    }
    settings.load(p_przds(), p_zkld());
    return {};
}

}
