/*
 * Reads name = value lines and makes them the defaults of the stored settings. use_presets() first
 * puts the declared defaults back, then use_line() handles one line at a time and returns the text
 * of a complaint or nothing. A faulty line does not stop those after it, and of two lines for one
 * setting the later one counts.
 */
#include "platform/files/presets.h"

#include "platform/files/files.h"
#include "platform/files/settings.h"

namespace dorva {

namespace {

// A text stands between its quotes as it is, so that a path needs no doubled backslashes.
std::optional<SettingValue> value_of(const std::string& written)
{
    // read_value() undoes escapes, so doubling first makes it return what was typed: in "C:\new"
    // the \n stays a backslash and an n.
    return read_value(replaced(written, "\\", "\\\\"));
}

// What is wrong with the line; empty when it was taken.
Text use_line(const std::string& line, const std::vector<AnySetting*>& settings)
{
    const auto equals = line.find('=');
    if (equals == line.npos)
        return "brak znaku ="_t;
    const auto setting = std::ranges::find(settings, lower(trim(first(line, equals))), &AnySetting::name);
    if (setting == settings.end())
        return "nie ma takiego ustawienia"_t;
    const auto value = value_of(trim(part(line, equals + 1)));
    return value && (*setting)->preset(value) ? Text{} : "niepoprawna wartos`c`"_t;
}

}

Lines use_presets(std::string_view utf8)
{
    const std::vector<AnySetting*> settings = stored_settings();
    // Without this, a preset whose line has been taken out of the text would stay in force.
    for (AnySetting* setting : settings)
        setting->preset({});

    constexpr std::string_view byte_order_mark = "\xEF\xBB\xBF";
    if (utf8.starts_with(byte_order_mark))
        utf8.remove_prefix(byte_order_mark.size());
    Lines complaints;
    int number = 0;
    for (const std::string& written : split(utf8, "\n")) {
        // Counted before blank lines and comments are skipped, so that the number matches the line
        // in an editor.
        ++number;
        const std::string line = trim(from_utf8(replaced(replaced(written, "\r", ""), "\t", " ")));
        if (line.empty() || line.starts_with('#'))
            continue;
        if (const Text fault = use_line(line, settings); !fault.empty())
            complaints.push_back("Plik " + std::string{presets_file} + ", wiersz " + std::to_string(number) + ": " + fault +
                                 ": " + line);
    }
    return complaints;
}

Lines read_presets()
{
    const auto text = read_file(presets_file);
    Lines complaints = use_presets(text.value_or(""));
    if (!text && file_exists(presets_file))
        complaints.push_back("Nie mox`na odczytac` pliku "_t + std::string{presets_file} + " !");
    return complaints;
}

}
