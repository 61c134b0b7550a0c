#include "enterprise/pattern.h"

#include "enterprise/folders.h"
#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/files/settings.h"
#include "platform/table/transaction.h"
#include "suite/enterprise_folder.h"
#include "tables/catalogue.h"

#include <algorithm>

namespace dorva {

namespace {

const std::string pattern{pattern_folder};

bool made(bool well, const std::string& folder)
{
    if (!well)
        message({"Nieudana pro`ba utworzenia katalogu:"_t, folder});
    return well;
}

bool copy(const std::string& name, const std::string& folder)
{
    if (copy_missing(pattern + name, folder + name))
        return true;
    message({file_exists(pattern + name) ? "Nieudana pro`ba zapisu pliku \""_t + folder + name + "\" !"
                                         : "Brak pliku \"" + upper(pattern + name) + "\" !",
             "Kopiowanie baz wzorcowych przerwane."});
    return false;
}

Lines pattern_files()
{
    Lines files = files_below(pattern);
    std::erase_if(files, [](const std::string& name) { // tables are named below; their orders are made anew
        return std::ranges::any_of(std::array{".dbf", ".dbt", ".cdx"},
                                   [&](const char* kind) { return contains_ignoring_case(name, kind); });
    });
    for (const auto& table : enterprise_tables()) {
        const std::string name{table->name()};
        if (std::ranges::any_of(table->fields(), [](const Field* field) { return field->type() == 'M'; }))
            files.push_back(name + ".dbt");
        files.push_back(name + ".dbf");
    }
    return files;
}

bool fill(const std::string& folder)
{
    const std::string e_invoices = folder + "KSEF_XML\\";
    for (const std::string& needed : {folder + std::string{settings_folder}, folder + "WYDRUKI", e_invoices + "IMPORT",
                                      e_invoices + "EKSPORT\\SYNCHR", e_invoices + "EKSPORT\\PRZETW"})
        if (!made(make_folders(needed), needed))
            return false;
    if (!std::ranges::all_of(pattern_files(), [&](const std::string& name) { return copy(name, folder); }))
        return false;
    for (const std::string name : {"DOKI_IMP.dbf", "DOKI_EXP.dbf"})
        if (!copy_missing(pattern + name, e_invoices + name))
            message((file_exists(pattern + name) ? "Niudana pro`ba kopiowania bazy: "_t : "Brak wzorca bazy: "_t) +
                    name); // the enterprise works without e-invoices
    return flush_files();
}

}

bool copy_pattern(std::string_view przeds)
{
    const std::string folder = folder_of_enterprise(przeds);
    if (folder_exists(folder))
        return fill(folder);
    // A new one gets its name when it is complete: what was cut short is begun anew.
    const std::string unfinished = first(folder, folder.size() - 1) + ".new\\";
    usun_kat_p(unfinished);
    if (fill(unfinished) && made(move_file(unfinished, folder), folder))
        return true;
    usun_kat_p(unfinished); // its room on the disk may be wanted
    return false;
}

bool Zm_pola_pz(Table& table, std::string_view przeds, std::string_view zaklad)
{
    Field* const number = table.field("przeds");
    if (!number)
        return true;
    Transaction change;
    if (!change.lock_all(table))
        return false;
    Range records = table.all();
    while (records.next())
        if (number->as_text() == "   0") {
            if (!change.lock(table))
                return false;
            number->from_text(przeds);
            if (Field* symbol = table.field("zaklad"))
                symbol->from_text(zaklad);
        }
    return change.commit();
}

bool Standardy(Table& table, std::string_view przeds, std::string_view zaklad)
{
    const Tables patterns = enterprise_tables(pattern);
    Table& standard = **std::ranges::find_if(patterns, [&](const auto& one) { return one->name() == table.name(); });
    Transaction change;
    Range records = standard.all();
    while (records.next()) {
        if (!change.append(table))
            return false;
        table.take(standard);
        table.field("przeds")->from_text(przeds);
        table.field("zaklad")->from_text(zaklad);
    }
    return change.commit();
}

}
