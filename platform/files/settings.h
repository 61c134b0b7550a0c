// Settings live in sets. Each is declared once, with its set, default and meaning; saving, restoring and the repair of
// values of a wrong type come from the declaration. A value comes from the file of the set, else from the installation's
// presets (presets.h), else from the declaration.
//
//     GLOBAL(SettingSet rr, "rr", SettingSet::Scope::establishment);
//     GLOBAL(Setting<int> rr_dni, rr, "rr_dni", 14); // days added to give the payment date
//
//     if (rr_dni() > 0) ...            // `()` gives the value
//     Loaded cash{kas, przeds, zaklad}; // for this scope
#pragma once

#include "platform/global.h"
#include "platform/text/date.h"
#include "platform/text/text.h"

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

namespace dorva {

using SettingValue = std::variant<std::string, double, bool, Date>;
using SettingValues = std::map<std::string, SettingValue>; // names in lower case

// A file of named values. A missing or damaged one gives none; writing replaces the file whole.
SettingValues read_values(std::string_view path);
bool write_values(std::string_view path, const SettingValues& values);

std::optional<SettingValue> read_value(std::string_view written); // 12.5, true, false, 31.12.2024 or "a text"

// Name of the folder, below that of an enterprise, where the files of its establishments lie.
inline constexpr std::string_view settings_folder = "xpf";
std::string folder_of_settings(std::string_view przeds = {}); // its path; no number: of the current enterprise

class AnySetting;
std::vector<AnySetting*> stored_settings(); // of all sets that have a file

class SettingSet {
public:
    enum class Scope {
        installation,  // one file in the main folder, named by the stem
        establishment, // one file per enterprise and establishment, in the enterprise's folder
        run,           // of the running program alone: no file, no presets
    };
    SettingSet(std::string_view stem, Scope scope, std::string_view extension = ".mem");
    virtual ~SettingSet();
    SettingSet(const SettingSet&) = delete;

    // The defaults, and the file's values over them.
    void load(std::string_view przeds = {}, std::string_view zaklad = {});
    // Writes what the program has changed since it loaded or saved the set (save_to, bSaveTo). Whatever else the file holds stays,
    // for another station may have saved it. A setting that has never left its default is not written, so that it follows the presets.
    bool save();
    bool save_as(const std::string& file) const; // all values, to another file
    void release();                              // back to the defaults, not loaded
    bool loaded() const { return loaded_; }
    // The path of the set's file; empty when the set needs an establishment and none is given.
    virtual std::string path(std::string_view przeds = {}, std::string_view zaklad = {}) const;

private:
    friend class AnySetting;
    friend class Loaded;
    friend struct AlwaysSaved;
    friend std::vector<AnySetting*> stored_settings();
    std::string stem_;
    Scope scope_;
    std::string extension_;
    std::string file_;
    bool loaded_ = false;
    std::vector<AnySetting*> settings_;
    std::vector<const AnySetting*> always_saved_;
    SettingValues seen_; // in the file or saved by this program; any other setting had its default

    bool write(const std::string& file, bool changes_only) const;
};

// Settings that only make sense together: every save of their set writes them all, changed or not.
struct AlwaysSaved {
    AlwaysSaved(SettingSet& set, std::vector<const AnySetting*> settings) { set.always_saved_ = std::move(settings); }
};

class AnySetting {
public:
    AnySetting(const AnySetting&) = delete;
    AnySetting& operator=(const AnySetting&) = delete;
    const std::string& name() const { return name_; }
    virtual SettingValue stored() const = 0;
    virtual void restore(const SettingValue& value) = 0; // a value of another type gives the default
    virtual void reset() = 0;
    virtual bool has_default() const = 0;
    // Takes another default, or the declared one again. False for a value of another type.
    virtual bool preset(const std::optional<SettingValue>& value) = 0;

protected:
    AnySetting(SettingSet& set, std::string_view name);
    virtual ~AnySetting() = default;

private:
    std::string name_;
};

template <class T> class Setting : public AnySetting {
public:
    using Default = std::conditional_t<std::is_same_v<T, std::string>, std::string_view, T>;
    Setting(SettingSet& set, std::string_view name, Default declared = {}) noexcept;
    ~Setting() override;

    const T& operator()() const { return value_; }
    Setting& operator=(const T& value)
    {
        value_ = value;
        return *this;
    }
    T& edited() { return value_; } // for a field of a form

    SettingValue stored() const override;
    void restore(const SettingValue& value) override;
    void reset() override { value_ = default_; }
    bool has_default() const override { return value_ == default_; }
    bool preset(const std::optional<SettingValue>& value) override;

private:
    T declared_;
    T default_;
    T value_;
};
extern template class Setting<int>;
extern template class Setting<double>;
extern template class Setting<bool>;
extern template class Setting<std::string>;
extern template class Setting<Date>;

// Loads a set for a scope and puts back at its end what was there before, "not loaded" included. A set that is
// already loaded for the same establishment is left as it is.
class Loaded {
public:
    explicit Loaded(SettingSet& set, std::string_view przeds = {}, std::string_view zaklad = {});
    ~Loaded();
    Loaded(const Loaded&) = delete;
    Loaded& operator=(const Loaded&) = delete;

private:
    SettingSet& set_;
    bool changed_ = false;
    bool was_loaded_ = false;
    std::string file_;
    SettingValues values_, seen_;
};

// Another value for a scope: Temporarily day{qen_data, date};
template <class T> class Temporarily {
public:
    Temporarily(Setting<T>& setting, const T& value) : setting_{setting}, before_{setting()} { setting = value; }
    ~Temporarily() { setting_ = before_; }
    Temporarily(const Temporarily&) = delete;
    Temporarily& operator=(const Temporarily&) = delete;

private:
    Setting<T>& setting_;
    T before_;
};

}
