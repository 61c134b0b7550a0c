#include "enterprise/pattern.h"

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

bool make_folder(const std::string& folder)
{
    if (make_folders(folder))
        return true;
    message({"Nieudana pro`ba utworzenia katalogu:"_t, folder});
    return false;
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
    Lines files = files_like(pattern + "*.txt");
    for (const auto& table : enterprise_tables()) {
        const std::string name{table->name()};
        if (std::ranges::any_of(table->fields(), [](const Field* field) { return field->type() == 'M'; }))
            files.push_back(name + ".dbt");
        files.push_back(name + ".dbf");
    }
    return files;
}

}

bool copy_pattern(std::string_view przeds)
{
    const std::string folder = folder_of_enterprise(przeds), e_invoices = folder + "KSEF_XML\\";
    for (const std::string& needed : {folder + std::string{settings_folder}, folder + "WYDRUKI", e_invoices + "IMPORT",
                                      e_invoices + "EKSPORT\\SYNCHR", e_invoices + "EKSPORT\\PRZETW"})
        if (!make_folder(needed))
            return false;
    if (!std::ranges::all_of(pattern_files(), [&](const std::string& name) { return copy(name, folder); }))
        return false;
    for (const std::string name : {"DOKI_IMP.dbf", "DOKI_EXP.dbf"})
        if (!copy_missing(pattern + name, e_invoices + name))
            message("Brak wzorca bazy: " + name); // the enterprise works without e-invoices
    return flush_files();
}

bool Zm_pola_pz(Table& table, std::string_view przeds, std::string_view zaklad)
{
    Transaction change;
    if (!change.lock_all(table))
        return false;
    Range records = table.all();
    while (records.next())
        if (table.field("przeds")->as_text() == "   0") {
            if (!change.lock(table))
                return false;
            table.field("przeds")->from_text(przeds);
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
