/*
 * Builds an enterprise's folder from the pattern folder and gives the pattern's records an
 * enterprise and establishment of their own. copy_pattern() brings the files, after which
 * Zm_pola_pz() can renumber the records that came inside them; Standardy() instead appends
 * standard records to a table that is already there. Both work on records within a Transaction and
 * reach commit() only when no record has failed.
 */
#include "enterprise/pattern.h"

#include "enterprise/folders.h"
#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/files/settings.h"
#include "platform/table/private_copy.h"
#include "platform/table/transaction.h"
#include "suite/ask.h"
#include "suite/enterprise_folder.h"
#include "tables/catalogue.h"

#include <algorithm>

namespace dorva {

namespace {

// File names are appended to it directly, so it has to end with a backslash.
const std::string pattern{pattern_folder};

// Hands the result through, so that making and renaming a folder can both be tested inside a
// condition.
bool check_folder(bool is_made, const std::string& folder)
{
    if (!is_made)
        message({"Nieudana pro`ba utworzenia katalogu:"_t, folder});
    return is_made;
}

bool copy(const std::string& name, const std::string& folder)
{
    if (copy_missing(pattern + name, folder + name))
        return true;
    // The pattern file is looked up again only to choose the message: if it exists, writing
    // failed, otherwise the pattern lacks it.
    message({file_exists(pattern + name) ? "Nieudana pro`ba zapisu pliku \""_t + folder + name + "\" !"
                                         : "Brak pliku \"" + upper(pattern + name) + "\" !",
             "Kopiowanie baz wzorcowych przerwane."});
    return false;
}

// Tables come from the catalogue, not from the disk, so one that the pattern lacks is reported by
// copy() instead of being silently left out.
Lines pattern_files()
{
    Lines files = files_below(pattern);
    std::erase_if(files, [](const std::string& name) { // tables are named below; their orders are made anew
        return std::ranges::any_of(std::array{".dbf", ".dbt", ".cdx"},
                                   [&](const char* kind) { return contains_ignoring_case(name, kind); });
    });
    for (const auto& table : enterprise_tables()) {
        const std::string name{table->name()};
        // A table with a memo field needs two files. NAME.dbt goes before NAME.dbf, so a copy that
        // stops between them leaves no table without its memos.
        if (std::ranges::any_of(table->fields(), [](const Field* field) { return field->type() == 'M'; }))
            files.push_back(name + ".dbt");
        files.push_back(name + ".dbf");
    }
    return files;
}

bool fill(const std::string& folder)
{
    const std::string e_invoices = folder + "KSEF_XML\\";
    // KSEF_XML and EKSPORT are not listed themselves: they come into being as parents of the
    // folders below them.
    for (const std::string& needed : {folder + std::string{settings_folder}, folder + "WYDRUKI", e_invoices + "IMPORT",
                                      e_invoices + "EKSPORT\\SYNCHR", e_invoices + "EKSPORT\\PRZETW"})
        if (!check_folder(make_folders(needed), needed))
            return false;
    if (!std::ranges::all_of(pattern_files(), [&](const std::string& name) { return copy(name, folder); }))
        return false;
    for (const std::string name : {"DOKI_IMP.dbf", "DOKI_EXP.dbf"})
        if (!copy_missing(pattern + name, e_invoices + name))
            message((file_exists(pattern + name) ? "Niudana pro`ba kopiowania bazy: "_t : "Brak wzorca bazy: "_t) +
                    name); // the enterprise works without e-invoices
    // A failed flush counts as an incomplete folder, which keeps copy_pattern() from renaming it.
    return flush_files();
}

std::string standards_file(const Table& table, Standards place)
{
    return std::string{table.name()} + (place == Standards::pattern_folder ? ".DBF" : ".wzr");
}

std::string standards_path(const Table& table, Standards place)
{
    return (place == Standards::pattern_folder ? pattern : program_folder()) + standards_file(table, place);
}

bool report_unreadable(const Table& table, Standards place)
{
    return refuse(
        {"Bl`a`d otwarcia bazy \""_t + standards_file(table, place) + "\".", "Biex`a`ca operacja nie jest mox`liwa !"_t});
}

// A cursor on the table of the same name in another folder.
std::unique_ptr<Table> table_like(const Table& table, const std::string& folder)
{
    Tables tables = enterprise_tables(folder);
    // The name must be one from the catalogue, since the result of the search is used without a
    // check.
    return std::move(*std::ranges::find(tables, table.name(), &Table::name));
}

bool append_all(Table& table, Table& standards, std::string_view przeds, std::string_view zaklad)
{
    Transaction change;
    for (Range records = standards.all(); records.next();) {
        if (!change.append(table))
            return false;
        // Taking the whole record also brings the pattern's numbers, so the two fields are set
        // afterwards.
        table.take(standards);
        table.field("przeds")->from_text(przeds);
        table.field("zaklad")->from_text(zaklad);
    }
    return change.commit();
}

}

bool copy_pattern(std::string_view przeds)
{
    const std::string folder = folder_of_enterprise(przeds);
    if (folder_exists(folder))
        return fill(folder);
    // A new folder is filled under another name, so that an interrupted copy never passes for a whole one.
    const std::string unfinished = first(folder, folder.size() - 1) + ".new\\";
    // Remains of an interrupted attempt go first, because copy_missing() would keep a half-written
    // file. Dropping the last backslash turns "X\" into "X.new\".
    usun_kat_p(unfinished);
    if (fill(unfinished) && check_folder(move_file(unfinished, folder), folder))
        return true;
    usun_kat_p(unfinished); // the disk may be full
    return false;
}

bool Zm_pola_pz(Table& table, std::string_view przeds, std::string_view zaklad)
{
    constexpr std::string_view of_pattern = "   0"; // the first enterprise has this number too, and its records are live ones
    Field* const number = table.field("przeds");
    // A table without this field has nothing to renumber, which counts as success.
    if (!number || przeds == of_pattern)
        return true;
    Transaction change;
    if (!change.lock_all(table))
        return false;
    Range records = table.all();
    // For przeds "  12" and zaklad "0", a record with "   0" becomes "  12" and "0", while one
    // with "   7" stays as it is.
    while (records.next())
        if (number->as_text() == of_pattern) {
            if (!change.lock(table))
                return false;
            number->from_text(przeds);
            if (Field* symbol = table.field("zaklad"))
                symbol->from_text(zaklad);
        }
    return change.commit();
}

// Tests only that the file exists; opening it can still fail, so Standardy() checks that
// separately.
bool has_standards(const Table& table, Standards place)
{
    return file_exists(standards_path(table, place)) || report_unreadable(table, place);
}

bool Standardy(Table& table, std::string_view przeds, std::string_view zaklad, Standards place)
{
    if (!has_standards(table, place))
        return false;
    if (place == Standards::pattern_folder)
        return append_all(table, *table_like(table, pattern), przeds, zaklad);

    // The copy bears the table's own name, under which the cursor looks for it, instead of
    // NAME.wzr. Declared before the cursor, it also outlives it.
    const PrivateCopy copy{standards_path(table, place), table.name()};
    const auto standards = table_like(table, copy.folder());
    return copy && open_tables({standards.get()}) ? append_all(table, *standards, przeds, zaklad)
                                                  : report_unreadable(table, place);
}

}
