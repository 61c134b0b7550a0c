/*
 * Keeps the cost centres of one year, on a screen of their own or in a picker that returns one of
 * them. Both open the tables first and then build a CentreList on the caller's cursor, so the row
 * on which the user stands is the one that is edited, deleted or picked. The list goes by symbol
 * or by name, with a separate selection for each. Adding, editing and deleting pass
 * may_change_year before they reach the upkeep functions.
 */
#include "accounting/cost_centres/cost_centres.h"

#include "accounting/accounts/year_status.h"
#include "accounting/cost_centres/centre_turnovers.h"
#include "accounting/cost_centres/centre_upkeep.h"
#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "platform/table/transaction.h"
#include "suite/ask.h"
#include "suite/memo.h"
#include "suite/settings/accounting_settings.h"
#include "tables/fk_poz_m.h"
#include "tables/fk_stat.h"

namespace dorva {

namespace {

// What the dictionary and the picker share. Each binds Enter and its further keys itself.
class CentreList {
public:
    CentreList(table::FkM& centre, std::string_view year, std::string_view hints);
    Screen& screen() { return screen_; }

    void edit();
    void remove();
    void remove_matching();

private:
    void show_for_column(int column);
    void add_first();

    table::FkM& centre_;
    const std::string year_;
    const Loaded settings_{fk, p_przds(), p_zkld()};
    Browse list_{centre_};
    // Declared after year_ and list_, because its initialiser uses both and members are built in
    // the order of declaration.
    Screen screen_;
    int column_ = 0;
    std::string selected_[2]; // in each column
};

CentreList::CentreList(table::FkM& centre, std::string_view year, std::string_view hints)
    : centre_{centre}, year_{year}, screen_{list_, "Miejsca powstawania koszto`w. Rok "_t + year_, hints}
{
    list_.column("Symbol", centre_.grupa).entered([this] { show_for_column(0); });
    list_.column("Nazwa", centre_.nazwa).entered([this] { show_for_column(1); });
    show_for_column(0);

    screen_.on({key::f2}, [this] { Daj_sumy(centre_); });
    screen_.on({key::f3}, [this] { list_.select_by("Warunek selekcji: "); });
    screen_.on({key::ctrl_f5}, [this] { edit_memo(centre_.opis, "Symbol: " + trim(centre_.grupa())); });
    screen_.on({key::f4}, [this] { edit(); });
    screen_.on({key::ins}, [this] {
        if (may_change_year(year_) && ask("Czy dodac` nowe miejsce ?"_t))
            Edytuj_miejsce(centre_, year_, true);
    });
    screen_.when_empty([this] { add_first(); });
}

// Each column keeps its own selection, so one made on symbols is not applied to names. When the
// column does not change, as in the constructor's call, the selection just saved is put back.
void CentreList::show_for_column(int column)
{
    // Must come before column_ changes, or the old selection would be stored under the new column.
    selected_[column_] = list_.selected();
    column_ = column;
    Order& order = column == 0 ? centre_.by_symbol : centre_.by_name;
    list_.show(order.range(p_przds, books_keeper(), year_), column == 0 ? "Symbol" : "Nazwa");
    list_.select(selected_[column]);
}

void CentreList::add_first()
{
    list_.select(""); // the last centre of a selection may have been deleted
    // Giving up the form brings the question back while the year has no centre; a refusal ends the
    // loop.
    while (list_.range().empty() && may_change_year(year_) &&
           confirm(true, "Czy dodac` nowe miejsce ?"_t, {"W roku " + year_ + " brak miejsc powstawania koszto`w !"_t}))
        Edytuj_miejsce(centre_, year_, true);
}

void CentreList::edit()
{
    if (!may_change_year(year_))
        return;
    // Held until the function returns, so it spans both the question and the form.
    const Reservation reserved{centre_};
    if (reserved && ask("Czy dokonac` edycji miejsca ?"_t))
        Edytuj_miejsce(centre_, year_, false);
}

void CentreList::remove()
{
    if (!may_change_year(year_))
        return;
    const Reservation reserved{centre_};
    if (!reserved || !confirm(false, "Czy usuna`c` miejsce ?"_t))
        return;
    // The notice lives only inside this lambda, so it is gone before success is reported.
    const auto removed = [this] {
        const Notice notice{"usuwanie miejsca powstawania koszto`w ..."_t};
        return Usun_miejsce(centre_);
    };
    if (removed())
        report_success("Miejsce zostal`o usunie`te !"_t);
}

void CentreList::remove_matching()
{
    // The current centre may be among those deleted, hence the move to the first row of the range.
    if (confirm(true, "Czy usuna`c` wszystkie niewykorzystane miejsca?"_t) && may_change_year(year_) && All_Usun_miejsce(year_))
        Range{list_.range()}.first();
}

bool open_with_its_tables(table::FkM& centre)
{
    table::FkStat status;
    table::FkObrM turnover;
    table::FkPozM split;
    return open_tables({&status, &centre, &turnover, &split});
}

}

// Enter edits here but chooses in the picker, so CentreList leaves it unbound. The deleting keys
// are bound only here, which keeps deletion out of the picker.
void Koszty()
{
    table::FkM centre;
    if (!open_with_its_tables(centre))
        return;
    CentreList list{centre, working_year(), "F2-Stan,F3-Sel,F4/Enter-Edycja,Ins-Dodaj,Del/F8-Kasuj,Esc/Ctrl_W-Koniec"};
    list.screen().on({key::enter}, [&] { list.edit(); });
    list.screen().on({key::del}, [&] { list.remove(); });
    list.screen().on({key::f8}, [&] { list.remove_matching(); });
    list.screen().may_leave(leave_screen).run();
}

std::optional<CostCentre> Koszty(std::string_view year, std::string_view symbol, bool always_list)
{
    table::FkM centre;
    if (!open_with_its_tables(centre))
        return {};
    const std::string typed = first(symbol, static_cast<std::size_t>(centre.grupa.width()));
    // With "MA" typed and a centre "MAG1" in the year, the cursor stops on it and no list is
    // shown.
    if (always_list || !centre.by_symbol.seek(p_przds, books_keeper(), year, beginning(typed))) {
        centre.by_symbol.seek_from(p_przds, books_keeper(), year, typed);
        CentreList list{centre, year, "F2-Stan,Enter-Wybo`r,F3-Sel,F4-Edycja,Ins-Dodaj,Esc/Ctrl_W-Rezygnacja"_t};
        if (list.screen().ends_on({key::enter}).run() != key::enter)
            return {};
    }
    // Found at once or chosen with Enter, the centre is the one under the cursor.
    return CostCentre{centre.grupa(), centre.nazwa(), centre.odnosnik(), centre.number()};
}

}
