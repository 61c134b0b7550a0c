/*
 * Adds rows from a tab-separated UTF-8 file to a table, for years that the table does not have
 * yet. The first line that is neither blank nor begins with # names the fields, and later ones
 * give values. read_figures checks the whole file before add_figures starts its transaction, so a
 * bad line changes nothing. add_scales does this for tax bands and warns about skipped years whose
 * scale is unfinished.
 */
#include "start/figures.h"

#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/files/settings.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "tables/dochodow.h"
#include "tax/law/scale.h"

namespace dorva {

namespace {

struct Figures {
    // In the order of the file's columns. They belong to the table passed in, which must outlive
    // them.
    std::vector<Field*> fields;
    std::vector<Lines> rows;
};

bool can_hold(const Field& field, const std::string& text)
{
    if (field.type() == 'D')
        return text.empty() || !Date::from_text(text).empty();
    if (field.type() == 'N') {
        const auto value = read_value(text);
        // A number too wide for its field comes back from str as asterisks: 123456 does not fit a
        // width of 5.
        return value && std::holds_alternative<double>(*value) &&
               !str(number_from(text), field.width(), field.decimals()).starts_with('*');
    }
    return std::ssize(text) <= field.width();
}

bool read_line(Figures& figures, Table& table, Lines values)
{
    if (figures.fields.empty()) {
        for (const std::string& name : values)
            figures.fields.push_back(table.field(name));
        return std::ranges::count(figures.fields, nullptr) == 0;
    }
    if (values.size() != figures.fields.size())
        return false;
    for (std::size_t i = 0; i < values.size(); ++i) {
        if (!can_hold(*figures.fields[i], values[i]))
            return false;
        if (figures.fields[i]->type() == 'D')
            values[i] = Date::from_text(values[i]).key();
    }
    figures.rows.push_back(std::move(values));
    return true;
}

std::optional<Figures> read_figures(Table& table, std::string_view file)
{
    const std::optional<Lines> lines = read_lines(file);
    if (!lines) {
        message({"Nie mox`na odczytac` pliku:"_t, std::string{file}});
        return {};
    }
    Figures figures;
    // Counts blank and # lines too, so the message gives the line's true place in the file.
    int number = 0;
    for (const std::string& line : *lines) {
        ++number;
        if (!blank(line) && !line.starts_with('#') && !read_line(figures, table, split(from_utf8(line) + '\t', "\t"))) {
            message({"Bl`e`dny wiersz "_t + std::to_string(number) + " pliku:", std::string{file}});
            return {};
        }
    }
    return figures;
}

}

bool add_figures(Table& table, std::string_view file, std::set<int>* skipped)
{
    const std::optional<Figures> figures = read_figures(table, file);
    // A readable file without rows counts as success, an unreadable or faulty one as failure.
    if (!figures || figures->rows.empty())
        return figures.has_value();
    Transaction change;
    if (!open_tables({&table}) || !change.lock_all(table))
        return false;
    // The year must be the first column. The set is complete before the first append, so a new
    // year may have several rows: with 2023 in the table, rows for 2023, 2024 and 2024 lead to one
    // skipped and two added.
    std::set<std::string> known_years;
    for (Range records = table.all(); records.next();)
        known_years.insert(trim(figures->fields.front()->as_text()));
    for (const Lines& row : figures->rows) {
        if (known_years.contains(trim(row.front()))) {
            if (skipped)
                skipped->insert(static_cast<int>(number_from(row.front())));
            continue;
        }
        if (!change.append(table))
            return false;
        for (std::size_t i = 0; i < row.size(); ++i)
            figures->fields[i]->from_text(row[i]);
    }
    return change.commit();
}

bool add_scales(std::string_view file)
{
    table::Dochodow bands;
    std::set<int> skipped;
    if (!add_figures(bands, file, &skipped))
        return false;
    // Bands exist but cannot be used yet; a year with a usable scale is skipped without a message.
    const auto is_only_begun = [](const Scale& scale) { return !scale.bands.empty() && !scale.is_usable(); };
    for (const int year : skipped)
        if (is_only_begun(stored_scale(year)) || is_only_begun(stored_scale(year, ScalePeriod::second)))
            message({"Pominie`to progi podatkowe na rok "_t + str(year, 4) + " z pliku dochodow.tsv:",
                     "w danych sa` jux` progi tego roku, a ostatni z nich ma stawke` 0 %."_t,
                     "Uzupel`nij je w opcji \"Progi podatkowe\" albo usun` i powto`rz dorva-setup."_t});
    return true;
}

}
