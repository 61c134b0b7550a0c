#include "enterprise/removal.h"

#include "enterprise/folders.h"
#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/files/settings.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "records/archive.h"
#include "suite/enterprise_folder.h"
#include "suite/log.h"
#include "tables/catalogue.h"
#include "tables/keduzakl.h"
#include "tables/poz_fakt.h"
#include "tables/przeds.h"
#include "tables/wlasnosc.h"
#include "tables/zaklad.h"

#include <algorithm>

namespace dorva {

namespace {

constexpr int enterprise_removed = 1005, establishment_removed = 1006; // in the operations log

bool erase(Transaction& change, Range records)
{
    Table& table = records.table();
    while (records.next()) {
        if (!change.lock(table))
            return false;
        change.erase(table);
    }
    return true;
}

// Enterprises

// Stands beside a folder for as long as it takes to remove it: "PRZEDS\P0012.del".
std::string note_of_removal(const std::string& folder)
{
    return first(folder, folder.size() - 1) + ".del";
}

bool erase_records(table::Przeds& enterprise)
{
    const std::string number = enterprise.przeds(), folder = folder_of_enterprise(number);
    table::Zaklad establishments{folder}; // whoever works in the enterprise has them open
    table::Wlasnosc shares;
    table::Keduzakl payer;
    const bool is_there = file_exists(folder + "ZAKLAD.dbf");
    if (is_there && !open_tables({&establishments}))
        return false;
    Transaction change;
    if ((is_there && !change.lock_out(establishments)) || !change.lock(enterprise) || !del_archiw(enterprise) ||
        !erase(change, shares.by_enterprise.range(number)) || !erase(change, payer.by_payer.range("P", number)))
        return false;
    log_operation(enterprise_removed, "p: " + number + " Skro`t: "_t + enterprise.skrot());
    change.erase(enterprise);
    return change.commit();
}

// Establishments

// All of them have the field "zaklad", some only that: the folder holds a single enterprise. `layouts` gets the files that
// print formats name.
bool erase_records(const table::Zaklad& establishment, Lines& layouts)
{
    const std::string przeds = establishment.przeds(), zaklad = establishment.zaklad();
    const Tables tables = enterprise_tables(folder_of_enterprise(przeds));
    if (!open_tables(tables))
        return false;
    Progress progress;
    std::size_t done = 0;
    Transaction change;
    for (const auto& table : tables) {
        progress.show(++done, tables.size());
        const Field *number = table->field("przeds"), *symbol = table->field("zaklad");
        if (!symbol)
            continue;
        if (table->name() == "ZAKLAD" ? !change.lock_out(*table) : !change.lock_all(*table))
            return false;
        const auto* format = dynamic_cast<const table::PrintFormat*>(table.get());
        const auto belongs = [&] {
            const bool does = symbol->as_text() == zaklad && (!number || number->as_text() == przeds);
            if (does && format)
                layouts.push_back(trim(format->plik()));
            return does;
        };
        if (!erase(change, table->all().where(belongs)))
            return false;
    }
    log_operation(establishment_removed, "p: " + przeds + "z: " + zaklad + " Skro`t: "_t + establishment.skrot());
    return change.commit();
}

// Those that no print format of the enterprise names any more.
void remove_layouts(const std::string& folder, const Lines& layouts)
{
    table::PozFakt formats{folder};
    table::PozFa1 further_formats{folder};
    for (const std::string& layout : layouts) {
        const auto is_used = [&](auto& table) {
            return !table.all().where([&] { return lower(trim(table.plik())) == lower(layout); }).empty();
        };
        if (!layout.empty() && !is_used(formats) && !is_used(further_formats))
            remove_files(folder + layout + ".txt");
    }
}

}

bool Usun_prz(table::Przeds& enterprise)
{
    const std::string number = enterprise.przeds(), folder = folder_of_enterprise(number), note = note_of_removal(folder),
                      name = "Przedsie`biorstwo nr \""_t + trim(number) + '"';
    const Reservation alone{przeds}; // one station at a time makes and removes folders
    if (!alone)
        return false;
    bool all = true;
    {
        const Notice notice{"usuwanie przedsie`biorstwa ..."_t};
        create_new_file(note);
        const bool erased = erase_records(enterprise);
        if (erased) {
            close_tables();
            all = usun_kat_p(folder);
        }
        remove_files(note);
        if (!erased) {
            message(name + " nie zostal`o usunie`te !"_t);
            return false;
        }
    }
    if (all)
        message(name + " zostal`o usunie`te."_t);
    else
        message({name + " nie zostal`o usunie`te cal`kowicie."_t, "Pozostal`e pliki lub katalogi nalex`y skasowac`"_t,
                 "po wyjs`ciu z systemu DORVA !"_t, "W tym celu nalex`y usuna`c wraz z zawartos`cia`"_t,
                 "podkatalog " + folder + " katalogu DORVA"});
    return true;
}

void finish_removals()
{
    for (const std::string& note : files_like("PRZEDS\\P????.del")) {
        const Reservation alone{przeds, Refused::silent};
        if (!alone)
            return; // somebody is about it
        const std::string number = str(number_from(note.substr(1, 4)), 4);
        if (!table::Przeds{}.by_number.seek(number))
            usun_kat_p(folder_of_enterprise(number));
        remove_files("PRZEDS\\" + note);
    }
}

bool Usun_zak(const table::Zaklad& establishment)
{
    const std::string przeds = establishment.przeds(), zaklad = establishment.zaklad(), folder = folder_of_enterprise(przeds);
    Lines layouts;
    {
        const Notice notice{"usuwanie zakl`adu ..."_t};
        if (!erase_records(establishment, layouts)) {
            message({"Zakl`ad nie zostal` usunie`ty."_t, "Operacje` nalex`y ponowic` po zakon`czeniu pracy"_t,
                     "przez pozostal`ych ux`ytkowniko`w systemu !"_t});
            return false;
        }
        remove_layouts(folder, layouts);
        forget_settings(przeds, zaklad);
    }
    if (set_del_za(przeds, zaklad))
        message({"Zakl`ad zostal` usunie`ty."_t, "Zaleca sie` przeprowadzenie porza`dkowania danych."_t});
    else
        message("Zakl`ad nie zostal` usunie`ty cal`kowicie."_t);
    return true;
}

void forget_settings(std::string_view przeds, std::string_view zaklad)
{
    const std::string folder = folder_of_enterprise(przeds) + std::string{settings_folder} + '\\',
                      owner = replaced(std::string{przeds}, " ", "_") + std::string{zaklad};
    for (const std::string& name : files_like(folder + "*" + owner + ".*"))
        if (name.find(owner + '.') != name.npos) // not those of "a" for "A"
            remove_files(folder + name);
}

}
