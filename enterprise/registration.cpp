#include "enterprise/registration.h"

#include "contractors/picks.h"
#include "enterprise/descriptions_place.h"
#include "enterprise/enterprise_parameters.h"
#include "enterprise/firm_names.h"
#include "enterprise/folders.h"
#include "enterprise/monthly_totals.h"
#include "enterprise/pattern.h"
#include "enterprise/removal.h"
#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "records/archive.h"
#include "suite/enterprise_folder.h"
#include "suite/parameters.h"
#include "suite/payer_forms.h"
#include "suite/period.h"
#include "suite/program.h"
#include "tables/catalogue.h"
#include "tables/dokument.h"
#include "tables/poz_fakt.h"
#include "tables/przeds.h"
#include "tables/zaklad.h"

#include <algorithm>

namespace dorva {

namespace {

// One more than the highest; when those are used up, the first that is free.
std::string free_number()
{
    constexpr int last = 9999;
    table::Przeds taken;
    taken.by_number.seek_last();
    if (const int next = static_cast<int>(number_from(taken.przeds())) + 1; next < last)
        return str(next, 4);
    for (int number = 0; number <= last; ++number)
        if (!taken.by_number.seek(str(number, 4)))
            return str(number, 4);
    return {};
}

// The folder of a free number may still hold somebody's books, so it is emptied only when the user agrees.
bool make_room(const std::string& przeds)
{
    const std::string folder = folder_of_enterprise(przeds), shown = first(folder, folder.size() - 1);
    const auto holds_files = [&] { return !files_like(folder + "*").empty(); };
    if (!holds_files())
        return true;
    if (!confirm(false, "Czy usuna`c` zawartos`c` katalogu ?"_t,
                 {"Istnieje jux` niepusty katalog \""_t + shown + '"', "dla wprowadzanego przedsie`biorstwa !"_t}))
        return false;
    close_tables();
    if (usun_kat_p(folder) || !holds_files()) // subfolders of the user's own stay
        return true;
    message("Nie mox`na usuna`c` zawartos`ci katalogu \""_t + shown + "\" !");
    return false;
}

// Document types, print formats and the built-in contractor are the supervisor's business. After another program the user copies
// the types and formats from their list; the older screens take them from the host's own files.
bool is_taken_over(const Table& table, Screens screens)
{
    constexpr std::string_view standard[]{"DOKUMENT", "POZ_FAKT", "POZ_FA1"};
    const bool is_supervisor = qenconfig() == program::supervisor;
    if (std::ranges::count(standard, table.name()) > 0)
        return is_supervisor && screens == Screens::current;
    return is_supervisor || table.name() != "KONTRAHE";
}

// The supervisor's older screens copy document types and print formats after the establishment is stored; it stays when that fails.
void copy_standards_of_host(const std::string& przeds, const std::string& zaklad)
{
    table::Dokument types{folder_of_enterprise(przeds)};
    table::PozFakt formats{folder_of_enterprise(przeds)};
    if (qenconfig() == program::supervisor && Standardy(types, przeds, zaklad, Standards::program_folder))
        Standardy(formats, przeds, zaklad, Standards::program_folder);
}

// What the older screens store as the first establishment, until the enterprise is chosen or edited.
table::Przeds stock_establishment(const std::string& przeds)
{
    table::Przeds data;
    data.detach();
    data.przeds = przeds;
    data.skrot = "zakl`. nr 0"_t;
    data.nazwa = " Zakl`ad nr 0, przeds nr "_t + przeds;
    data.miasto = p_miasto();
    data.poczta = p_miasto();
    data.kod = p_kod();
    return data;
}

// Renumbers the records copied from the pattern, and fills in the first establishment.
bool take_over_pattern(const table::Przeds& enterprise, Screens screens = Screens::current)
{
    const std::string number = enterprise.przeds();
    const Tables tables = enterprise_tables(folder_of_enterprise(number));
    if (!open_tables(tables))
        return false;
    Transaction change;
    return std::ranges::all_of(
               tables, [&](const auto& table) { return !is_taken_over(*table, screens) || Zm_pola_pz(*table, number, "0"); }) &&
           match_only_establishment(screens == Screens::older ? stock_establishment(number) : detached(enterprise)) &&
           Dod_sum_zakl(working_day().year(), number, "0") && change.commit();
}

// Stores the establishment under the first free symbol, with its monthly totals and the standard records of these tables.
bool register_establishment(table::Zaklad& place, const table::Zaklad& data, const std::vector<Table*>& standard)
{
    const std::string number = data.przeds();
    table::Zaklad taken{folder_of_enterprise(number)};
    Transaction change;
    if (!change.append(place))
        return false;
    const auto symbol = std::ranges::find_if(establishment_symbols, [&](char each) {
        const std::string_view symbol{&each, 1};
        return !taken.by_symbol.seek(number, symbol) && !is_being_removed(number, symbol);
    });
    if (symbol == establishment_symbols.end())
        return false;
    place.take(data);
    place.zaklad = std::string_view{&*symbol, 1};
    return Dod_sum_zakl(working_day().year(), number, place.zaklad()) &&
           std::ranges::all_of(standard, [&](Table* table) { return Standardy(*table, number, place.zaklad()); }) &&
           change.commit();
}

}

// Enterprises

bool add_enterprise(table::Przeds& place, const table::Przeds& data, const table::Keduzakl* payer, Screens screens)
{
    const auto alone = Reservation::of_table(przeds); // one station at a time makes and removes folders
    if (!alone)
        return false;
    finish_removals(); // the number of a removed enterprise is free before its data are gone
    const std::string number = free_number();
    if (number.empty()) {
        message("Nie mox`na dodac` nowego przedsie`biorstwa !"_t);
        return false;
    }
    const Notice notice{screens == Screens::older ? "tworzenie nowego przedsie`biorstwa ..."_t
                                                  : "tworzenie przedsie`biorstwa: \""_t + trim(data.skrot()) + '"'};
    if (!make_room(number) || !copy_pattern(number))
        return false;
    const auto store = [&] {
        Transaction change;
        if (!change.append(place))
            return false;
        place.take(data);
        place.przeds = number;
        if (!place.zgpodkat())
            place.zgroczne = "";
        return take_over_pattern(place, screens) && (!payer || store_payer_draft(*payer, number)) && change.commit();
    };
    if (!store()) {
        close_tables();
        usun_kat_p(folder_of_enterprise(number));
        return false;
    }
    if (screens == Screens::older)
        copy_standards_of_host(number, "0");
    return true;
}

bool change_enterprise(table::Przeds& enterprise, table::Przeds& edited, const table::Przeds& before)
{
    const bool moving = ask_about_descriptions(edited, before);
    const auto store = [&] {
        std::optional<Notice> notice;
        if (moving)
            notice.emplace("przeniesienie zdarzen` gospodarczych..."_t);
        Transaction change;
        if (edited.knt_odwrob() != before.knt_odwrob()) {
            const Temporarily own_register{p_przds, enterprise.przeds()};
            if (!lock_contractor(change, edited.knt_odwrob()))
                return false;
        }
        if (!change.lock(enterprise))
            return false;
        // Another station may have moved the descriptions already, and the books may refer to them by now.
        const bool has_own_already = enterprise.zgpodkat();
        return zmiany2bazy(enterprise, edited, before) && match_only_establishment(enterprise) &&
               (!moving || has_own_already || carry_descriptions(enterprise)) && change.commit();
    };
    if (!store()) {
        if (moving)
            message({"Przeniesienie opiso`w zdarzen` gospodarczych"_t, "z katalogu glo`wnego do podkatalogu przedsie`biorstwa"_t,
                     "nie powiodl`o sie` !"_t});
        return false;
    }
    if (enterprise.przeds() == p_przds())
        p_parametry(enterprise);
    return true;
}

bool is_complete(const table::Przeds& enterprise)
{
    const std::string folder = folder_of_enterprise(enterprise.przeds());
    table::Zaklad establishment{folder};
    return file_exists(folder + "ZAKLAD.dbf") && open_tables({&establishment}) &&
           establishment.by_symbol.seek(enterprise.przeds());
}

bool complete_enterprise(const table::Przeds& enterprise)
{
    const auto alone = Reservation::of_table(przeds);
    const Notice notice{"tworzenie podkatalogu \""_t + folder_of_enterprise(enterprise.przeds()) + "\"..."};
    return alone && table::Przeds{}.by_number.seek(enterprise.przeds()) && copy_pattern(enterprise.przeds()) &&
           take_over_pattern(enterprise);
}

// Establishments

bool match_only_establishment(const table::Przeds& enterprise)
{
    table::Zaklad establishment{folder_of_enterprise(enterprise.przeds())};
    Range all = establishment.by_symbol.range(enterprise.przeds);
    if (all.count() > 1)
        return true;
    const bool is_new = !all.first();
    const table::Zaklad before = detached(establishment);
    table::Zaklad data = detached(establishment);
    data.take(enterprise);
    data.data_wpisu = before.data_wpisu();
    if (is_new)
        data.zaklad = "0";
    if (data.equals(before))
        return true;
    Transaction change;
    return (is_new ? change.append(establishment) : change.lock(establishment)) && zmiany2bazy(establishment, data, before) &&
           change.commit();
}

bool add_establishment(table::Zaklad& place, const table::Zaklad& data, Screens screens)
{
    const Notice notice{"tworzenie nowego zakl`adu ..."_t};
    const std::string number = data.przeds(), folder = folder_of_enterprise(number);
    table::Dokument types{folder};
    table::PozFakt formats{folder};
    table::PozFa1 further_formats{folder};
    // In other programs the user copies the document types later, from their list.
    std::vector<Table*> standard;
    if (qenconfig() == program::supervisor && screens == Screens::current)
        standard = {&types, &formats, &further_formats};
    if (!std::ranges::all_of(standard, [](const Table* table) { return has_standards(*table); }))
        return false;
    if (!register_establishment(place, data, standard))
        return false;
    if (screens == Screens::older)
        copy_standards_of_host(number, place.zaklad());
    return true;
}

bool change_establishment(table::Zaklad& establishment, const table::Zaklad& edited, const table::Zaklad& before)
{
    Transaction change;
    return change.lock(establishment) && zmiany2bazy(establishment, edited, before) && change.commit();
}

}
