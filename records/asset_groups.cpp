/*
 * Lets the user look through the asset groups in four sort orders and hands back a short symbol.
 * gr_krst opens the table and runs the list; after a choice it copies out the description and
 * offers the group's rates, each only if the caller gave a place for it. The list, the detail
 * panel and the results share one record, which must still stand on the chosen group when the
 * screen closes.
 */
#include "records/asset_groups.h"

#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "suite/ask.h"
#include "suite/log.h"
#include "tables/st_krst.h"

namespace dorva {

namespace {

constexpr int table_not_opened = 8401; // in the operations log
constexpr std::size_t symbol_width = 3;
constexpr std::string_view percent = "99.9";

void show_opis(Window& panel, const table::StKrst& group)
{
    constexpr int top = 18, left = 3;
    Lines description = wrap(trim(display(group.nazwa())), screen_columns - 6);
    // Wrapping may give fewer or more than two lines; after this both indexes below exist, and
    // further text is dropped.
    description.resize(2);
    panel.print(top, left, description[0], Colour::bold);
    panel.print(top + 1, left, description[1], Colour::bold);
    panel.print(top + 2, left, "Stopa amortyzacji od:         do:");
    panel.print(top + 2, left + 23, transform(group.stopa_od(), percent), Colour::bold);
    panel.print(top + 2, left + 35, transform(group.stopa_do(), percent), Colour::bold);
}

// False: the user has left without choosing.
bool pick(table::StKrst& group, const AssetGroupChoice& choice)
{
    Browse list{group, 3, 15};
    // Gives back an action instead of sorting at once, so that entering a column lists the groups
    // in its order. The action refers to the list and the order and must not outlive them.
    const auto sorted_by = [&list](Order& order, Text caption) {
        return [&list, &order, caption] { list.show(order.range(), caption); };
    };
    const auto by_symbol = sorted_by(group.by_symbol, "Wg KS`T"_t);
    list.column("KS`T"_t, group.grupa).entered(by_symbol);
    list.column("Opis", [&] { return display(group.nazwa()); }).width(42).entered(sorted_by(group.by_name, "Wg opisu"_t));
    list.column("Stopa od", group.stopa_od).picture(percent).entered(sorted_by(group.by_lowest_rate, "Wg stopy od"_t));
    list.column("Stopa do", group.stopa_do).picture(percent).entered(sorted_by(group.by_highest_rate, "Wg stopy do"_t));
    list.freeze(1);
    if (!blank(choice.g_krst))
        group.by_symbol.seek_from(choice.g_krst);
    by_symbol();

    Screen screen{list, "Przegla`d grup KS`T"_t, choice.czy_otwierac ? "Enter/Esc-Wyjs`cie"_t : "Enter-Wybo`r, Esc-Wyjs`cie"_t};
    bool chosen = false;
    screen.on({key::enter}, [&] {
        // Enter on an empty list leaves the screen without a choice, so no result is read from a
        // record that is not there.
        chosen = !list.empty();
        screen.leave();
    });
    screen.details([&](Window& panel) { show_opis(panel, group); }).may_leave(leave_screen).run();
    return chosen;
}

// Asks nothing when the group has a single rate and the asset has it already. With rates 10 and 20
// there are three buttons: answer 2 takes rates[1], which is 20, and an answer outside 1 to 2
// leaves the rate alone.
void offer_rates(const table::StKrst& group, double& rate)
{
    std::vector<double> rates{group.stopa_od()};
    if (group.stopa_do() != group.stopa_od())
        rates.push_back(group.stopa_do());
    else if (rate == group.stopa_od())
        return;
    Lines buttons;
    for (const double each : rates)
        buttons.push_back(str(each, 4, 1));
    buttons.push_back("Bez zmian " + str(rate));
    const int answer = choose("Wybierz podpowiadana` wartos`c` stopy amortyzacji"_t, buttons);
    if (answer >= 1 && answer <= std::ssize(rates))
        rate = rates[static_cast<std::size_t>(answer - 1)];
}

}

std::string gr_krst(const AssetGroupChoice& choice)
{
    table::StKrst group;
    std::string symbol;
    if (!open_tables({&group})) {
        message({"Brak mox`liwos`ci otwarcia bazy danych"_t, "ST_KRST"});
        log_operation(table_not_opened, "ST_KRST");
    } else if (pick(group, choice)) {
        symbol = trim(group.grupa());
        if (choice.krst_nazwa)
            *choice.krst_nazwa = display(group.nazwa());
        if (choice.h_stopa_am)
            offer_rates(group, *choice.h_stopa_am);
    }
    // Only the part up to and including the dash is returned: 1-11 becomes 1- and is then fitted
    // to three characters.
    if (const auto dash = symbol.find('-'); dash != symbol.npos)
        symbol.resize(dash + 1);
    return fit(symbol, symbol_width);
}

}
