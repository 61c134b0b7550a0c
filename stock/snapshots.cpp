#include "stock/snapshots.h"

#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "platform/table/upkeep.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/settings/sales_settings.h"
#include "tables/stan_mag.h"
#include "tables/standzien.h"

#include <map>

namespace dorva {

namespace {

constexpr int no_snapshots = 1, without_question = 3; // values of sp_st_1
constexpr int daily = 1, weekly = 2, monthly = 3;     // of sp_st_2

bool is_snapshot_day(Date today)
{
    const Date a_sunday{1899, 12, 31};
    if (sp_st_2() == weekly)
        return (today - a_sunday) % 7 == (sp_st_3() == 7 ? 0 : sp_st_3());
    if (sp_st_2() == monthly)
        return today.day() == std::min(sp_st_3(), today.month_end().day());
    return sp_st_2() == daily;
}

bool czy_aktual(Date today) // is a snapshot due, and wanted?
{
    return sp_st_1() != no_snapshots && today > sp_st_4() && is_snapshot_day(today) &&
           (sp_st_1() == without_question || confirm(true, "Chcesz zapisac` stan magazynu na dzien`: "_t + today.text() + "?"));
}

bool zrob_baze(table::Standzien& month) // opens the month's table, which is made when it is missing
{
    return (make_folders(table::Standzien::folder()) && create_table(month)) ||
           refuse({"Bl`a`d otwarcia bazy:"_t, '"' + std::string{month.name()} + ".dbf\"",
                   "Biex`a`ca operacja nie jest mox`liwa !"_t});
}

struct Card {
    std::string filt, material;
    Money cena;
    int magazyn;
    auto operator<=>(const Card&) const = default;
};

Card card_of(const auto& record)
{
    return {record.filt(), record.material(), record.cena(), record.magazyn()};
}

struct Stock {
    double recorded = 0, now = 0; // a card that has been removed has none now
};

bool copy_changes(table::Standzien& month, Date today)
{
    Progress progress{"Kopiowanie stano`w magazynowych..."_t};
    Transaction change;
    if (!change.lock_all(month, Refused::silent))
        return false;

    std::map<Card, Stock> stocks;
    for (Range earlier = month.by_date.range(p_zkld); earlier.next();)
        stocks[card_of(month)].recorded = month.ilosc();
    table::StanMag stock_card;
    for (Range cards = stock_card.by_material_and_price.range(p_przds, p_zkld); cards.next();)
        stocks[card_of(stock_card)].now = stock_card.ilosc();

    std::size_t done = 0;
    for (const auto& [card, stock] : stocks) {
        if (progress.interrupted())
            return false;
        progress.show(++done, stocks.size());
        if (stock.now == stock.recorded)
            continue;
        if (!change.append(month))
            return false;
        month.zaklad = p_zkld();
        month.filt = card.filt;
        month.material = card.material;
        month.cena = card.cena;
        month.magazyn = card.magazyn;
        month.ilosc = stock.now;
        month.data_st = today;
    }
    return change.commit();
}

}

bool akt_sta_dz(Date today)
{
    const Loaded settings{sp, p_przds(), p_zkld()};
    if (sp_st_5() >= today)
        return true;
    bool is_up_to_date = true;
    if (czy_aktual(today)) {
        table::Standzien month{today};
        is_up_to_date = zrob_baze(month) && copy_changes(month, today);
    }
    sp_st_5 = today;
    sp.save();
    return is_up_to_date;
}

}
