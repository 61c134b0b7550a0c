#include "enterprise/registration.h"

#include "enterprise/descriptions_place.h"
#include "enterprise/enterprise_parameters.h"
#include "enterprise/enterprises.h"
#include "enterprise/folders.h"
#include "enterprise/pattern.h"
#include "enterprise/removal.h"
#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "records/archive.h"
#include "suite/enterprise_folder.h"
#include "suite/period.h"
#include "tables/catalogue.h"
#include "tables/dokument.h"
#include "tables/poz_fakt.h"
#include "tables/przeds.h"
#include "tables/zaklad.h"
#include "tables/zaklad_s.h"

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

bool has_establishment(std::string_view przeds)
{
    table::Zaklad establishment{folder_of_enterprise(przeds)};
    return file_exists(folder_of_enterprise(przeds) + "ZAKLAD.dbf") && open_tables({&establishment}) &&
           establishment.by_symbol.seek(przeds);
}

// A folder that nobody has registered may hold the books of an enterprise all the same: it is emptied if the user says so.
bool make_room(const std::string& przeds)
{
    const std::string folder = folder_of_enterprise(przeds), shown = first(folder, folder.size() - 1);
    if (!has_establishment(przeds))
        return true;
    if (!confirm(false, "Czy usuna`c` zawartos`c` katalogu ?"_t,
                 {"Istnieje jux` niepusty katalog \""_t + shown + '"', "dla wprowadzanego przedsie`biorstwa !"_t}))
        return false;
    close_tables();
    if (usun_kat_p(folder))
        return true;
    message("Nie mox`na usuna`c` zawartos`ci katalogu \""_t + shown + "\" !");
    return false;
}

// The records that came with the pattern become those of the enterprise.
bool take_over_pattern(const table::Przeds& enterprise)
{
    const std::string number = enterprise.przeds();
    const Tables tables = enterprise_tables(folder_of_enterprise(number));
    if (!open_tables(tables))
        return false;
    Transaction change;
    return std::ranges::all_of(tables, [&](const auto& table) { return Zm_pola_pz(*table, number, "0"); }) &&
           match_only_establishment(enterprise) && Dod_sum_zakl(working_day().year(), number, "0") && change.commit();
}

}

// Enterprises

bool add_enterprise(table::Przeds& place, const table::Przeds& data)
{
    const Reservation alone{przeds}; // one station at a time makes and removes folders
    if (!alone)
        return false;
    finish_removals(); // a removed one leaves its number first, its data after it
    const std::string number = free_number();
    if (number.empty()) {
        message("Nie mox`na dodac` nowego przedsie`biorstwa !"_t);
        return false;
    }
    const Notice notice{"tworzenie przedsie`biorstwa: \""_t + trim(data.skrot()) + '"'};
    if (!make_room(number) || !copy_pattern(number))
        return false;
    Transaction change;
    if (!change.append(place))
        return false;
    place.take(data);
    place.przeds = number;
    if (!place.zgpodkat())
        place.zgroczne = "";
    return take_over_pattern(place) && change.commit();
}

bool change_enterprise(table::Przeds& enterprise, table::Przeds& edited, const table::Przeds& before)
{
    const bool moving = descriptions_move(edited, before);
    const auto store = [&] {
        Transaction change;
        return change.lock(enterprise) && zmiany2bazy(enterprise, edited, before) && match_only_establishment(enterprise) &&
               (!moving || carry_descriptions(enterprise)) && change.commit();
    };
    if (!store()) {
        if (moving)
            message({"Przeniesienie opiso`w zdarzen` gospodarczych"_t, "z katalogu glo`wnego do podkatalogu przedsi`ebiorstwa"_t,
                     "nie powiodl`o sie` !"_t});
        return false;
    }
    if (enterprise.przeds() == p_przds())
        p_parametry(enterprise);
    return true;
}

bool is_complete(const table::Przeds& enterprise)
{
    return has_establishment(enterprise.przeds());
}

bool complete_enterprise(const table::Przeds& enterprise)
{
    const Reservation alone{przeds};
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

bool add_establishment(table::Zaklad& place, const table::Zaklad& data)
{
    const Notice notice{"tworzenie nowego zakl`adu ..."_t};
    const std::string number = data.przeds(), folder = folder_of_enterprise(number);
    table::Zaklad taken{folder};
    table::Dokument types{folder};
    table::PozFakt formats{folder};
    table::PozFa1 further_formats{folder};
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
    return Dod_sum_zakl(working_day().year(), number, place.zaklad()) && Standardy(types, number, place.zaklad()) &&
           Standardy(formats, number, place.zaklad()) && Standardy(further_formats, number, place.zaklad()) && change.commit();
}

bool change_establishment(table::Zaklad& establishment, const table::Zaklad& edited, const table::Zaklad& before)
{
    Transaction change;
    return change.lock(establishment) && zmiany2bazy(establishment, edited, before) && change.commit();
}

bool Dod_sum_zakl(int year, std::string_view przeds, std::string_view zaklad)
{
    table::ZakladS totals{folder_of_enterprise(przeds)};
    const auto add_missing = [&] {
        Transaction change;
        if (!change.lock_all(totals))
            return false;
        for (int month = 1; month <= 12; ++month)
            if (!totals.by_month.seek(przeds, zaklad, year, month)) {
                if (!change.append(totals))
                    return false;
                totals.przeds = przeds;
                totals.zaklad = zaklad;
                totals.rok = year;
                totals.miesiac = month;
            }
        return change.commit();
    };
    if (totals.by_month.range(przeds, zaklad, year).count() >= 12 || add_missing())
        return true;
    if (!Transaction::open())
        message("Bl`a`d dodania podsumowan` dla zakl`adu !"_t);
    return false;
}

}
