/*
 * Keeps typed settings in memory and in text files of name=value lines. A setting registers with
 * its set and a set with all_sets(), which is how loading, saving and presets reach them. load()
 * goes back to the defaults, lays the file's values over them and notes the result in seen_;
 * save() compares with seen_ to find what this program changed and merges that into the file as it
 * is by then. A set needs load() before save(), since load() gives it its file.
 */
#include "platform/files/settings.h"

#include "platform/files/files.h"
#include "platform/files/folder_lock.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>
#include <optional>

namespace dorva {

namespace {

// A line per value, name=value: 12.5, true, false, 31.12.2024 or "a text".
std::string written(const std::string& text)
{
    // Backslashes are doubled first; done later, this would also double those that stand for line
    // ends. read_text() is the reverse.
    return '"' + replaced(replaced(replaced(text, "\\", "\\\\"), "\n", "\\n"), "\r", "\\r") + '"';
}

std::string written(double number)
{
    char digits[32];
    return {digits, std::to_chars(digits, std::end(digits), number).ptr};
}

std::string written(bool value)
{
    return value ? "true" : "false";
}

std::string written(Date date)
{
    return date.text();
}

std::string read_text(std::string_view written)
{
    std::string text;
    for (std::size_t i = 0; i < written.size(); ++i) {
        const bool is_pair = written[i] == '\\' && i + 1 < written.size();
        const char letter = written[is_pair ? ++i : i];
        text += is_pair && letter == 'n' ? '\n' : is_pair && letter == 'r' ? '\r' : letter;
    }
    return text;
}

std::vector<SettingSet*>& all_sets()
{
    // Made at the first call, so a set constructed during static initialisation finds the list
    // ready, whichever source file comes first.
    static std::vector<SettingSet*> sets;
    return sets;
}

template <class T> std::optional<T> of_type(const SettingValue& value)
{
    if constexpr (std::is_same_v<T, int>) {
        using Range = std::numeric_limits<int>;
        // Files know only doubles, so an int is read as one and checked against its range before
        // the cast, which would be undefined outside it. 14.9 gives 14, and 3000000000 gives none.
        const auto number = of_type<double>(value);
        return number && *number >= Range::min() && *number <= Range::max() ? std::optional{static_cast<int>(*number)}
                                                                            : std::nullopt;
    } else {
        const T* found = std::get_if<T>(&value);
        return found ? std::optional{*found} : std::nullopt;
    }
}

SettingValues read_text_of_values(std::string_view text)
{
    SettingValues values;
    // A last line without its end may have been cut off, so its value is not to be trusted.
    for (auto end = text.find('\n'); end != text.npos; end = text.find('\n')) {
        auto line = text.substr(0, end);
        text.remove_prefix(end + 1);
        if (line.ends_with('\r'))
            line.remove_suffix(1);
        const auto equals = line.find('=');
        if (equals == line.npos)
            continue;
        if (auto value = read_value(line.substr(equals + 1)))
            values.insert_or_assign(lower(line.substr(0, equals)), std::move(*value));
    }
    return values;
}

}

std::optional<SettingValue> read_value(std::string_view written)
{
    if (written == "true" || written == "false")
        return written == "true";
    if (written.size() > 1 && written.front() == '"' && written.back() == '"')
        return read_text(written.substr(1, written.size() - 2));
    // An empty result counts as a date only if the text is exactly what an empty date is written
    // as; anything else goes on to be tried as a number.
    if (const Date date = Date::from_text(written); !date.empty() || written == date.text())
        return date;
    double number = 0;
    const auto* const end = written.data() + written.size();
    const auto [stop, failure] = std::from_chars(written.data(), end, number);
    // The number must fill the whole text, so 12x gives none. from_chars also accepts inf and nan,
    // which are refused here.
    if (failure == std::errc{} && stop == end && std::isfinite(number))
        return number;
    return {};
}

SettingValues read_values(std::string_view path)
{
    return read_text_of_values(read_file(path).value_or(""));
}

bool write_values(std::string_view path, const SettingValues& values)
{
    std::string text;
    for (const auto& [name, value] : values)
        text += name + '=' + std::visit([](const auto& content) { return written(content); }, value) + '\n';
    return write_file(path, text);
}

SettingSet::SettingSet(std::string_view stem, Scope scope, std::string_view extension)
    : stem_{stem}, scope_{scope}, extension_{extension}
{
    all_sets().push_back(this);
}

SettingSet::~SettingSet()
{
    std::erase(all_sets(), this);
}

std::vector<AnySetting*> stored_settings()
{
    std::vector<AnySetting*> settings;
    for (const SettingSet* set : all_sets())
        if (set->scope_ != SettingSet::Scope::run)
            settings.insert(settings.end(), set->settings_.begin(), set->settings_.end());
    return settings;
}

std::string folder_of_settings(std::string_view przeds)
{
    return enterprise_folder(przeds) + std::string{settings_folder} + '\\';
}

std::string SettingSet::path(std::string_view przeds, std::string_view zaklad) const
{
    if (scope_ == Scope::installation)
        return stem_ + extension_;
    if (scope_ == Scope::run || zaklad.empty())
        return {};
    return folder_of_settings(przeds) + stem_ + replaced(std::string{przeds}, " ", "_") + std::string{zaklad} + extension_;
}

void SettingSet::load(std::string_view przeds, std::string_view zaklad)
{
    // Settings that the file does not name would otherwise keep their values from the set's
    // previous file.
    release();
    loaded_ = true;
    file_ = path(przeds, zaklad);
    if (file_.empty())
        return;
    const SettingValues values = read_values(file_);
    for (auto* setting : settings_)
        if (const auto found = values.find(setting->name()); found != values.end()) {
            setting->restore(found->second);
            // Noted after restore(), not as read: a value of a wrong type has become the default
            // by now, and that must not look like a change made by the program.
            seen_[setting->name()] = setting->stored();
        }
}

bool SettingSet::save()
{
    if (file_.empty() || !write(file_, true))
        return false;
    for (const auto* setting : settings_)
        seen_[setting->name()] = setting->stored();
    return true;
}

bool SettingSet::save_as(const std::string& file) const
{
    return write(file, false);
}

bool SettingSet::write(const std::string& file, bool changes_only) const
{
    // A setting without an entry in seen_ had its default, so it counts as changed once it differs
    // from that.
    const auto is_due = [&](const AnySetting* setting) {
        const auto seen = seen_.find(setting->name());
        const bool is_changed = seen == seen_.end() ? !setting->has_default() : seen->second != setting->stored();
        return is_changed || !changes_only || std::ranges::count(always_saved_, setting) > 0;
    };
    const std::string folder = file.substr(0, file.find_last_of("\\/") + 1);
    if (!make_folders(folder))
        return false;
    // Held to the end of the function, so that reading, merging and writing form one turn and
    // another station's save does not fall between them.
    const FolderLock turn{folder, std::chrono::seconds{2}}; // a station that hangs with this lock must not stop the others
    const auto before = read_file(file);
    if (!before && file_exists(file))
        return false; // it may hold more than this program knows
    SettingValues values = read_text_of_values(before.value_or(""));
    // A setting that the file already names is written even when back at its default: with 21 in
    // the file and a default of 14, a change to 14 must replace the 21. One that the file lacks is
    // left out while it has its default.
    for (const auto* setting : settings_)
        if (values.contains(setting->name()) ? is_due(setting) : !setting->has_default())
            values.insert_or_assign(setting->name(), setting->stored());
    return write_values(file, values);
}

void SettingSet::release()
{
    loaded_ = false;
    file_.clear();
    seen_.clear();
    for (auto* setting : settings_)
        setting->reset();
}

AnySetting::AnySetting(SettingSet& set, std::string_view name) : name_{name}
{
    // The derived part does not exist yet, so the pointer may be stored here but no virtual method
    // called. Nothing takes it out again: a setting has to live as long as its set is in use.
    set.settings_.push_back(this);
}

template <class T>
Setting<T>::Setting(SettingSet& set, std::string_view name, Default declared) noexcept
    : AnySetting{set, name}, declared_{declared}, default_{declared}, value_{declared}
{
}

template <class T> Setting<T>::~Setting() = default;

template <class T> SettingValue Setting<T>::stored() const
{
    if constexpr (std::is_same_v<T, int>)
        return static_cast<double>(value_);
    else
        return value_;
}

template <class T> void Setting<T>::restore(const SettingValue& value)
{
    value_ = of_type<T>(value).value_or(default_);
}

template <class T> bool Setting<T>::preset(const std::optional<SettingValue>& value)
{
    const std::optional<T> wanted = value ? of_type<T>(*value) : declared_;
    if (!wanted)
        return false;
    // Must come before default_ changes, as has_default() compares with it. With a preset of 21
    // for a declared 14, a value of 14 moves to 21, while one of 30 stays.
    if (has_default())
        value_ = *wanted;
    default_ = *wanted;
    return true;
}

// The member templates are defined in this file alone, so another type of setting needs a line
// here and its extern line in the header.
template class Setting<int>;
template class Setting<double>;
template class Setting<bool>;
template class Setting<std::string>;
template class Setting<Date>;

Loaded::Loaded(SettingSet& set, std::string_view przeds, std::string_view zaklad) : set_{set}
{
    // changed_ stays false, so the destructor leaves the set alone and edits made within the scope
    // remain.
    if (set.loaded_ && set.file_ == set.path(przeds, zaklad))
        return;
    changed_ = true;
    was_loaded_ = set.loaded_;
    file_ = set.file_;
    // Has to be taken before load(), which clears seen_ and resets the values. The values kept
    // below include edits not yet saved.
    seen_ = std::move(set.seen_);
    for (const auto* setting : set.settings_)
        values_.insert_or_assign(setting->name(), setting->stored());
    set.load(przeds, zaklad);
}

Loaded::~Loaded()
{
    if (!changed_)
        return;
    set_.loaded_ = was_loaded_;
    set_.file_ = file_;
    // With the old seen_ back beside the old values, edits that were unsaved before the scope
    // still count as changes for the next save().
    set_.seen_ = std::move(seen_);
    for (auto* setting : set_.settings_)
        setting->restore(values_.at(setting->name()));
}

}
