#include "start/installation.h"

#include "cashbank/statements/file_choice.h"
#include "contractors/verification/registers.h"
#include "currency/currencies.h"
#include "documents/standard_types.h"
#include "enterprise/pattern.h"
#include "enterprise/registration.h"
#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/table/errors.h"
#include "platform/table/transaction.h"
#include "platform/table/upkeep.h"
#include "records/dictionaries.h"
#include "start/figures.h"
#include "suite/enterprise_folder.h"
#include "suite/program.h"
#include "tables/catalogue.h"
#include "tables/doki_ksef.h"
#include "tables/dokument.h"
#include "tables/forma_pl.h"
#include "tables/kontrahe.h"
#include "tables/poz_fakt.h"
#include "tables/przeds.h"
#include "tables/wal_slo.h"
#include "xml/ksef_settings.h"

#include <algorithm>
#include <array>
#include <iterator>
#include <set>

namespace dorva {

namespace {

bool add_enterprise(Transaction& change, table::Przeds& enterprise)
{
    if (!change.append(enterprise))
        return false;
    enterprise.przeds = "   0";
    enterprise.skrot = unnamed_enterprise;
    enterprise.nazwa = "Nazwa aktualnego przeds.";
    enterprise.czy_vat = true;
    enterprise.forma_ksg = "0";
    enterprise.uekwart = 1;
    return true;
}

bool add_contractor(Transaction& change, table::Kontrahe& contractor)
{
    if (!change.append(contractor))
        return false;
    contractor.przeds = "   0";
    contractor.kontrahent = "     0";
    contractor.wybrany = true;
    return true;
}

template <class Row> bool fill(std::string_view folder, bool (*add)(Transaction&, Row&))
{
    Row table{folder};
    if (!open_tables({&table}))
        return false;
    if (table.count() > 0)
        return true;
    Transaction change;
    return change.lock_all(table) && (table.count() > 0 || add(change, table)) && change.commit();
}

// What the tables of a new installation hold: a line for each function that fills an empty one. Every new enterprise gets
// the records of the pattern folder.
bool fill_tables()
{
    return fill(pattern_folder, add_contractor) &&     //
           fill(pattern_folder, add_document_types) && //
           fill(pattern_folder, add_print_formats) &&  //
           fill("", add_enterprise) &&                 //
           fill("", add_currencies) &&                 //
           fill("", add_payment_forms);
}

bool make_missing(const Tables& tables, const std::string& folder)
{
    return std::ranges::all_of(tables, [&](const std::unique_ptr<Table>& table) {
        return file_exists(folder + std::string{table->name()} + ".dbf") || create_table(*table);
    });
}

bool make_tables()
{
    const std::string pattern{pattern_folder};
    Tables e_invoices;
    for (const std::string_view name : {"DOKI_IMP", "DOKI_EXP"})
        e_invoices.push_back(std::make_unique<table::DokiKsef>(name, pattern));
    return make_missing(enterprise_tables(pattern), pattern) && make_missing(e_invoices, pattern) &&
           make_missing(main_tables(), "");
}

// Some damage to an index shows in no read. Tables that the catalogue lacks get their indexes back when they are first used.
bool renew_indexes()
{
    Lines folders{""};
    for (const std::string& name : folders_in("PRZEDS"))
        folders.push_back("PRZEDS\\" + name + '\\'); // each by its name, since it may be a link
    std::set<std::string> discarded;
    try {
        for (const std::string& folder : folders)
            std::ranges::move(discard_indexes(folder), std::inserter(discarded, discarded.end()));
    } catch (const TableError& failure) {
        message(failure.what());
        return false;
    }
    bool all_made = true;
    for (const std::string& folder : folders)
        for (const auto& table : folder.empty() ? main_tables() : enterprise_tables(folder))
            if (discarded.contains(real_path(folder + std::string{table->name()} + ".dbf")))
                all_made &= make_index(*table);
    return all_made;
}

// Letters, forms and the presets, which the user may change afterwards. Every new enterprise gets those of the pattern folder.
bool copy_templates()
{
    const std::string all = templates_folder();
    const auto copy = [](const std::string& from, const std::string& to) {
        return std::ranges::all_of(files_below(from),
                                   [&](const std::string& name) { return copy_missing(from + name, to + name); });
    };
    return copy(all + "main/", "") && copy(all + "enterprise/", std::string{pattern_folder});
}

// A file of figures is named after the table of the main folder that it fills.
bool add_all_figures()
{
    return std::ranges::all_of(main_tables(), [](const std::unique_ptr<Table>& table) {
        const std::string name = lower(table->name()), file = templates_folder() + "figures/" + name + ".tsv";
        return !file_exists(file) || (name == "dochodow" ? add_scales(file) : add_figures(*table, file));
    });
}

// This installation uses all programs of the suite.
void mark_programs()
{
    for (const Module& module : modules())
        create_new_file(module.mark());
}

bool complete_enterprises()
{
    const Temporarily as_supervisor{qenconfig, std::string{program::supervisor}}; // no other program takes over document types
    table::Przeds enterprise;
    Range all = enterprise.by_number.range();
    while (all.next()) {
        const std::string number = enterprise.przeds();
        if (number != "   0" && !folder_exists(folder_of_enterprise(number)))
            continue;
        if (!(is_complete(enterprise) ? copy_pattern(number) : complete_enterprise(enterprise)))
            return false;
    }
    return true;
}

}

bool lies_on_this_machine()
{
    constexpr std::array<std::string_view, 12> networks{"nfs",  "nfs4", "cifs",       "smb3",        "smbfs",          "afs",
                                                        "ceph", "coda", "fuse.sshfs", "fuse.rclone", "fuse.glusterfs", "ncpfs"};
    if (std::ranges::find(networks, file_system_of(main_folder())) == networks.end())
        return true;
    message({"Katalog danych lex`y na dysku sieciowym:"_t, from_utf8(main_folder()),
             "Program pracuje tylko na dysku tego komputera."_t, "Pozostal`e stanowiska l`a`cza` sie` z nim przez terminal."_t});
    return false;
}

bool awaits_its_enterprise()
{
    set_folders();
    if (!file_exists("przeds.dbf") || !file_exists(lower(program::supervisor) + ".mem"))
        return false;
    table::Przeds enterprise;
    return open_tables({&enterprise}) && enterprise.all().where([&] { return enterprise.skrot() != unnamed_enterprise; }).empty();
}

bool complete_installation()
{
    set_folders();
    const bool writable = make_folders(pattern_folder) && make_folders("PRZELEWY") && make_folders(statement_folder) &&
                          make_folders(ksef_folder) && make_folders("PLIKI_JPK") &&
                          std::ranges::all_of(register_folder::all, make_folders);
    if (writable && !lies_on_this_machine())
        return false;
    if (!writable || !copy_templates()) {
        message({"Nieudana pro`ba zapisu w katalogu:"_t, from_utf8(main_folder())});
        return false;
    }
    mark_programs();
    const bool are_renewed = renew_indexes(); // first: a damaged index would show a table as empty
    return make_tables() && fill_tables() && add_all_figures() && complete_enterprises() && are_renewed;
}

}
