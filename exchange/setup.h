// What the settings of all exchanges have in common.
#pragma once

#include "platform/files/files.h"
#include "platform/files/settings.h"

namespace dorva {

// Names a file or folder. A stored value that is no text leaves it empty: the default might be the wrong place to write to.
class PathSetting : public Setting<std::string> {
public:
    using Setting::Setting;
    using Setting::operator=;
    void restore(const SettingValue& value) override;
};

// A set whose file lies below the folder of an enterprise. A "?" in its name stands for the establishment.
class EnterpriseSettings : public SettingSet {
public:
    explicit EnterpriseSettings(std::string_view file) : SettingSet{file, Scope::establishment}, file_name_{file} {}
    std::string path(std::string_view przeds = {}, std::string_view zaklad = {}) const override;

private:
    std::string file_name_;
};

struct ExchangeStart {
    int error = 0; // 1004: the working folder cannot be made
    std::string detail{};
    explicit operator bool() const { return error == 0; }
};
// Makes the working folder of an exchange and loads its settings, which keep their defaults when the folder cannot be made.
ExchangeStart start_exchange(SettingSet& settings, const std::string& folder);

}
