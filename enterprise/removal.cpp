#include "enterprise/removal.h"

#include "enterprise/folders.h"
#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/files/folder_lock.h"
#include "platform/files/settings.h"
#include "platform/table/errors.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "records/archive.h"
#include "suite/ask.h"
#include "suite/enterprise_folder.h"
#include "suite/log.h"
#include "tables/catalogue.h"
#include "tables/keduzakl.h"
#include "tables/poz_fakt.h"
#include "tables/przeds.h"
#include "tables/wlasnosc.h"
#include "tables/zaklad.h"

namespace dorva {

namespace {

constexpr int enterprise_removed = 1005, establishment_removed = 1006; // in the operations log

// A marker file that exists until all data are gone: "PRZEDS\P0012.del" for enterprise 12, "PRZEDS\P0012A.del" for its
// establishment A.
std::string note_of_removal(std::string_view przeds, std::string_view zaklad)
{
    const std::string folder = folder_of_enterprise(przeds);
    return first(folder, folder.size() - 1) + std::string{zaklad} + ".del";
}

// Deletes in batches, as a change is held in memory. False: another station has locked a record.
bool erase(Range records)
{
    constexpr int at_once = 5000;
    Table& table = records.table();
    bool more = records.next();
    while (more) {
        Transaction change;
        for (int erased = 0; more && erased < at_once; ++erased, more = records.next()) {
            if (!change.lock(table))
                return false;
            change.erase(table);
        }
        if (!change.commit())
            return false;
    }
    return true;
}

// A name from a table must not lead to another folder, nor stand for several files.
bool is_plain_name(std::string_view name)
{
    return !name.empty() && name.find_first_of("\\/:*?") == name.npos;
}

// Removes the layout files that no print format of the enterprise names any more.
void remove_layouts(const std::string& folder, const Lines& layouts)
{
    table::PozFakt formats{folder};
    table::PozFa1 further_formats{folder};
    for (const std::string& layout : layouts) {
        const auto is_used = [&](auto& table) {
            return !table.all().where([&] { return lower(trim(table.plik())) == lower(layout); }).empty();
        };
        if (is_plain_name(layout) && !is_used(formats) && !is_used(further_formats))
            remove_files(folder + layout + ".txt");
    }
}

void remove_settings(std::string_view przeds, std::string_view zaklad)
{
    const std::string folder = folder_of_enterprise(przeds) + std::string{settings_folder} + '\\',
                      owner = replaced(std::string{przeds}, " ", "_") + std::string{zaklad};
    for (const std::string& name : files_like(folder + "*" + owner + ".*"))
        if (name.find(owner + '.') != name.npos) // masks ignore case, but "a" and "A" are two establishments
            remove_files(folder + name);
}

// Records are found by the symbol of the establishment, and by the enterprise too in tables that have that field.
bool remove_data_of_establishment(const std::string& przeds, const std::string& zaklad)
{
    const std::string folder = folder_of_enterprise(przeds);
    const Tables tables = enterprise_tables(folder);
    if (!open_tables(tables))
        return false;
    Progress progress;
    std::size_t done = 0;
    Lines layouts;
    for (const auto& table : tables) {
        progress.show(done++, tables.size(), table->name());
        const Field *number = table->field("przeds"), *symbol = table->field("zaklad");
        if (!symbol)
            continue;
        const Range records =
            table->all().where([&] { return symbol->as_text() == zaklad && (!number || number->as_text() == przeds); });
        if (const auto* format = dynamic_cast<const table::PrintFormat*>(table.get()))
            for (Range all = table->all(); all.next();)
                layouts.push_back(trim(format->plik()));
        if (!erase(records))
            return false;
    }
    remove_layouts(folder, layouts);
    remove_settings(przeds, zaklad);
    return set_del_za(przeds, zaklad);
}

// Removes the data of an establishment, or with an empty symbol of an enterprise, whose record is already deleted.
bool remove_data(const std::string& przeds, const std::string& zaklad)
{
    const Notice notice{zaklad.empty() ? "usuwanie przedsie`biorstwa ..."_t : "usuwanie zakl`adu ..."_t};
    if (!zaklad.empty())
        return remove_data_of_establishment(przeds, zaklad);
    close_tables();
    return usun_kat_p(folder_of_enterprise(przeds));
}

bool is_registered(const std::string& przeds, const std::string& zaklad)
{
    return table::Przeds{}.by_number.seek(przeds) &&
           (zaklad.empty() || table::Zaklad{folder_of_enterprise(przeds)}.by_symbol.seek(przeds, zaklad));
}

// A host outside the suite keeps no earlier states.
template <class Row> bool erase_earlier_states(const Row& record)
{
    return !jaki_system() || del_archiw(record);
}

// With the table of establishments locked out no station can enter the enterprise; this waits for those that are in it.
bool is_left_by_others(std::string_view przeds)
{
    const auto& go_on_trying = table_surroundings().go_on_trying;
    while (another_station_works_in(folder_of_enterprise(przeds)))
        if (!go_on_trying || !go_on_trying("W tym przedsie`biorstwie pracuje inne stanowisko."_t))
            return false;
    return true;
}

bool unregister(table::Przeds& enterprise)
{
    const std::string number = enterprise.przeds(), folder = folder_of_enterprise(number);
    table::Zaklad establishments{folder};
    table::Wlasnosc shares;
    table::Keduzakl payer;
    const bool has_any = file_exists(folder + "ZAKLAD.dbf");
    if (has_any && !open_tables({&establishments}))
        return false;
    Transaction change;
    if ((has_any && !change.lock_out(establishments)) || !is_left_by_others(number) || !change.lock(enterprise) ||
        !erase_earlier_states(enterprise) || !erase(shares.by_enterprise.range(number)) ||
        !erase(payer.by_payer.range("P", number)))
        return false;
    log_operation(enterprise_removed, "p: " + number + " Skro`t: "_t + enterprise.skrot());
    change.erase(enterprise);
    return change.commit();
}

bool unregister(table::Zaklad& establishment)
{
    Transaction change;
    if (!change.lock_out(establishment) || !is_left_by_others(establishment.przeds()) || !change.lock(establishment) ||
        !erase_earlier_states(establishment))
        return false;
    log_operation(establishment_removed,
                  "p: " + establishment.przeds() + "z: " + establishment.zaklad() + " Skro`t: "_t + establishment.skrot());
    change.erase(establishment);
    return change.commit();
}

enum class Outcome { refused, incomplete, complete };

template <class Row> Outcome remove(Row& record, const std::string& zaklad)
{
    const std::string przeds = record.przeds(), note = note_of_removal(przeds, zaklad);
    const auto alone = Reservation::of_table(dorva::przeds); // one station at a time makes and removes folders
    if (!alone)
        return Outcome::refused;
    create_new_file(note);
    const bool gone = unregister(record), is_clean = gone && remove_data(przeds, zaklad);
    if (gone && zaklad.empty()) // the user is told to remove what is left of an enterprise
        remove_files(note_of_removal(przeds, "*"));
    else if (!gone || is_clean)
        remove_files(note);
    return is_clean ? Outcome::complete : gone ? Outcome::incomplete : Outcome::refused;
}

// Tells the user the outcome. True: the record is gone.
bool report(Outcome outcome, Text removed, Text not_removed)
{
    if (outcome == Outcome::complete)
        message({removed + '.', "Zaleca sie` przeprowadzenie porza`dkowania danych."_t});
    else if (outcome == Outcome::incomplete) // finish_removals() removes the rest
        message(not_removed + " cal`kowicie."_t);
    else
        message({not_removed + '.', "Operacje` nalex`y ponowic` po zakon`czeniu pracy"_t,
                 "przez pozostal`ych ux`ytkowniko`w systemu !"_t});
    return outcome != Outcome::refused;
}

// Hosts outside the suite keep files of rates for each enterprise.
void remove_rate_files(const std::string& przeds)
{
    remove_files(std::string{settings_folder} + "\\STAWKI\\???" + replaced(przeds, " ", "_") + ".*");
}

}

bool Usun_prz(table::Przeds& enterprise, Screens screens)
{
    const std::string number = enterprise.przeds(), name = "Przedsie`biorstwo nr \""_t + trim(number) + '"';
    const Outcome outcome = remove(enterprise, "");
    if (screens == Screens::older && outcome != Outcome::refused)
        remove_rate_files(number);
    // What is left of an enterprise has no record to repeat the removal on, so both generations name its folder.
    if (screens == Screens::older && outcome != Outcome::incomplete)
        return report(outcome, "Przedsie`biorstwo zostal`o usunie`te"_t, "Przedsie`biorstwo nie zostal`o usunie`te"_t);
    switch (outcome) {
    case Outcome::refused:
        message(name + " nie zostal`o usunie`te !"_t);
        return false;
    case Outcome::incomplete:
        message({name + " nie zostal`o usunie`te cal`kowicie."_t, "Pozostal`e pliki lub katalogi nalex`y skasowac`"_t,
                 "po wyjs`ciu z systemu DORVA !"_t, "W tym celu nalex`y usuna`c wraz z zawartos`cia`"_t,
                 "podkatalog " + folder_of_enterprise(number) + " katalogu DORVA"});
        return true;
    case Outcome::complete:
        message(name + " zostal`o usunie`te."_t);
    }
    return true;
}

bool may_be_removed(const table::Zaklad& establishment)
{
    if (establishment.zaklad() == "0")
        return refuse({"Usunie`cie pierwszego zakl`adu jest niemox`liwe !"_t});
    table::Przeds enterprise;
    return !enterprise.by_number.seek(establishment.przeds()) || enterprise.fk_wsp_zak() != establishment.zaklad() ||
           refuse({"Usunie`cie zakl`adu prowadza`cego wspo`lna` ksie`gowos`c` jest niemox`liwe !"_t,
                   "Najpierw zmien` w przedsie`biorstwie (F4, potem F3) parametr:"_t,
                   "\"Wspo`lna` ksie`gowos`c` FK przedsie`biorstwa prowadzi zakl`ad\"."_t});
}

bool Usun_zak(table::Zaklad& establishment)
{
    return may_be_removed(establishment) && report(remove(establishment, establishment.zaklad()), "Zakl`ad zostal` usunie`ty"_t,
                                                   "Zakl`ad nie zostal` usunie`ty"_t);
}

void finish_removals()
{
    for (const std::string& note : files_like("PRZEDS\\P????*.del")) {
        const auto alone = Reservation::of_table(przeds, Refused::silent);
        if (!alone)
            return; // another station is removing them
        const std::string number = str(number_from(note.substr(1, 4)), 4), symbol = part(note, 5, note.size() - 9);
        if (is_registered(number, symbol) || remove_data(number, symbol))
            remove_files("PRZEDS\\" + note);
    }
}

bool is_being_removed(std::string_view przeds, std::string_view zaklad)
{
    return file_exists(note_of_removal(przeds, zaklad));
}

}
