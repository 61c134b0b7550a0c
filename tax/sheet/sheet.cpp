/*
 * Shows the monthly rows of a taxpayer's working year as a table and lets the user edit single
 * cells or copy one down the months. The list, the colours, the key conditions and the edits share
 * row_, which is the record under the cursor. run opens the tables and makes the rows before it
 * builds the columns and binds the keys. Editing works on a detached copy and copying on a second
 * Row, so row_ stays the row that the user sees.
 */
#include "tax/sheet/sheet.h"

#include "platform/console/dialog.h"
#include "platform/console/edit_cell.h"
#include "platform/console/keyboard.h"
#include "platform/table/transaction.h"
#include "suite/ask.h"
#include "suite/program.h"
#include "suite/settings/program_options.h"
#include "tables/podatnik.h"
#include "tax/health/sheet_keys.h"
#include "tax/sheet/columns.h"
#include "tax/sheet/contribution_shift.h"
#include "tax/sheet/sheet_report.h"
#include "tax/taxpayers/monthly_rows.h"
#include "tax/taxpayers/taxpayer.h"
#include "tax/taxpayers/taxpayer_year.h"

namespace dorva {

namespace {

using Row = table::PodatnS;

constexpr int january = 1, december = 12;

// The yearly health contribution has its place in December alone.
Colour kol_zdr_r(const Row& row)
{
    if (!rows_are_coloured())
        return Colour::plain;
    return row.miesiac() == december ? Colour::open : Colour::alert;
}

std::string value_text(const Field& field)
{
    return trim(cell(field, field.type() == 'N' ? "999 999 999.99" : ""));
}

class Sheet {
public:
    explicit Sheet(table::Podatnik& taxpayer) : taxpayer_{taxpayer} {}
    void run();

private:
    bool make_rows();
    void add_columns();
    void show_place(Window& window) const;
    std::string hints() const;

    bool on_month() const { return list_.current_column() == 0; }
    // List column 0 is the month caption and has no SheetColumn, so list column 1 is columns_[0].
    // Callers must rule out on_month() first: there the index would be -1 turned into a huge
    // unsigned number.
    const SheetColumn& column() const { return columns_[static_cast<std::size_t>(list_.current_column() - 1)]; }
    // The yearly contribution can be typed only in December's row; the other columns of the sheet
    // are open in every month.
    bool is_editable() const { return !on_month() && (!column().shows(&Row::ubez_zdr_r) || row_.miesiac() == december); }
    bool is_copyable() const { return !on_month() && !column().shows(&Row::zal_d); }

    void edit(int typed = key::none);
    void copy(int first_month, Text where);
    Lines write_from(int first_month, const std::string& value);

    table::Podatnik& taxpayer_;
    int year_ = qen_data().year();
    bool has_legend_ = rows_are_coloured() && qenconfig() != program::flat_rate;
    // Decides both whether the F2 and Shift+F2 keys are bound and whether their hints are shown,
    // so the two cannot disagree.
    bool computes_health_ = year_ >= 2022 && (qenconfig() == program::ledger || qenconfig() == program::accounting ||
                                              qenconfig() == program::flat_rate);
    // The order of these members matters: year_ must be set before the columns are made from it,
    // and row_ must exist before the list is bound to it.
    std::vector<SheetColumn> columns_ = sheet_columns(year_);
    Row row_;
    Browse list_{row_};
};

void Sheet::run()
{
    // The tables must be open before make_rows looks for rows; if either step fails, no screen
    // appears.
    if (!open_tables({&row_}) || !make_rows())
        return;
    add_columns();
    list_.show(row_.by_month.range(taxpayer_.podatnik, year_));

    Screen screen{list_, "Parametry miesie`czne. Rok "_t + str(year_, 4), hints()};
    screen.details([&](Window& window) { show_place(window); });
    screen.when_empty([] { message("Brak danych !"); });
    screen.may_leave(leave_screen);
    const auto editable = [&] { return is_editable(); };
    screen.on(
        {key::enter, key::f4}, [&] { edit(); }, editable);
    // The character that woke this handler is read here and handed to edit, which puts it back for
    // the cell to receive.
    screen.on(
        {Screen::any_character}, [&] { edit(read_key()); }, editable);
    screen.on({key::f6}, [&] { Par_wyd_p(taxpayer_, year_); });
    screen.on(
        {key::f7}, [&] { copy(january, "dla wszystkich miesie`cy ?"_t); }, [&] { return is_copyable(); });
    // Starts behind the current month, whose value is the source: on March it fills April to
    // December. December has no month behind it, hence the extra condition.
    screen.on(
        {key::f8}, [&] { copy(row_.miesiac() + 1, "od wybranego miesia`ca do grudnia ?"_t); },
        [&] { return is_copyable() && row_.miesiac() != december; });
    // Bound in every year, as przes_sklzdr does its own check; only the hint depends on
    // may_shift_contributions.
    screen.on({key::ctrl_f2}, [&] { przes_sklzdr(taxpayer_, year_, row_.miesiac()); });
    if (computes_health_) {
        screen.on({key::f2}, [&] { store_monthly_contribution(taxpayer_, row_); });
        screen.on({key::shift_f2}, [&] { store_yearly_contribution(taxpayer_, year_); });
    }
    if (has_legend_)
        screen.on({key::ctrl_k}, [] {
            show_legend(
                {{Colour::plain, "Miesia`c rozliczany"_t}, {Colour::alert, "Rozliczenie kwartalne - miesia`c nie rozliczany"_t}});
        });
    screen.run();
}

// Makes the year's rows, with the form of taxation and the options in each. Rows that exist are shown even when that fails.
bool Sheet::make_rows()
{
    const std::string number = taxpayer_.podatnik();
    settle_year(number, year_);
    // The outcome of settle_year is not consulted. Only a year without a single row ends in the
    // message and keeps the sheet closed.
    return row_.by_month.seek(number, year_) || refuse({months_not_made});
}

void Sheet::add_columns()
{
    list_.column("  Miesia`c; ; ; ; "_t, [&] { return month_caption(row_); });
    list_.freeze(1);
    for (const SheetColumn& column : columns_) {
        // The column is bound to the field inside row_, so it follows whichever record the list
        // loads there.
        Browse::Column& shown = list_.column(column.heading, column.in(row_)).picture(column.picture());
        if (column.shows(&Row::zal_d))
            shown.colour([&] { return kolor_zal(row_); });
        else if (column.shows(&Row::ubez_zdr_r))
            shown.colour([&] { return kol_zdr_r(row_); });
    }
}

void Sheet::show_place(Window& window) const
{
    // Counts from 1 and includes the month's column: with 20 entries in columns_, the month is 1
    // of 21 and the last column 21 of 21.
    window.print(0, 69, str(list_.current_column() + 1, 3) + " / " + str(static_cast<int>(columns_.size()) + 1, 3),
                 Colour::field);
    caption("Podatnik " + full_name(taxpayer_));
}

std::string Sheet::hints() const
{
    // Each optional hint brings its own comma, so one that is left out leaves no gap in the line.
    const auto when = [](bool offered, Text hint) { return offered ? hint + ',' : ""; };
    return "Enter/F4-Edycja,F6-Wydruk,F7/F8-Kopia," + when(computes_health_, "F2-Skl`adka zdrowotna"_t) +
           when(has_legend_, "Ctrl+K-Opis koloro`w"_t) +
           when(may_shift_contributions(taxpayer_, year_),
                "Ctrl+F2-przesunie`cie skl`adek zdrowotnych na naste`pne miesia`ce"_t) +
           when(computes_health_, "Shift+F2-Roczna skl`adka zdrowotna"_t) + "Esc/Ctrl_W-Wyjs`cie"_t;
}

// A character that started the edit begins the new value, also when a warning comes between.
void Sheet::edit(int typed)
{
    const SheetColumn& edited = column();
    if (edited.shows(&Row::zal_d))
        we_zal_d(row_);
    // Held until the function returns, so the row stays reserved while the user is typing.
    const Reservation reserved{row_};
    if (!reserved)
        return;
    // Put back only now, because a message shown earlier would have taken the key as its answer.
    if (typed != key::none)
        push_key(typed);
    // The check sees the new value together with the row's other fields, while row_ keeps the old
    // one should the entry be given up.
    auto entered = detached(row_);
    if (!edit_cell(list_, edited.in(entered), [&] { return edited.accepts(entered); }))
        return;
    // Only the edited field is carried over, and as text, so the same line serves amounts,
    // numbers, texts and dates.
    change_record(row_, [&] { edited.in(row_).from_text(edited.in(entered).as_text()); });
    // Steps on to the next column, so a row can be typed from left to right.
    push_key(key::right);
}

void Sheet::copy(int first_month, Text where)
{
    const Field& source = column().in(row_);
    const std::string value = source.as_text();
    if (!confirm(false, "Skopiowac` dana` "_t + where, {"Wartos`c` danej: "_t + value_text(source) + " !"}))
        return;
    // An empty list means that every month was written and the change committed.
    const Lines unchanged = write_from(first_month, value);
    if (unchanged.empty())
        report_success("Dana zostal`a skopiowana !"_t);
    else
        message(wrap("Dana nie zostal`a skopiowana do miesie`cy: "_t + join(unchanged, ", ") + " !", 60));
}

// Writes the current column up to December, or up to a month that another station holds. Gives the months left unchanged.
Lines Sheet::write_from(int first_month, const std::string& value)
{
    const Hints working{"Kopiowanie danej ..."};
    // A buffer of its own, so that walking through the months does not move row_, from which the
    // screen is drawn.
    Row target;
    // The refusal is silent because the caller's message will name the months; without the
    // reservation all of them count as unchanged.
    const auto reserved = Reservation::of_table(target, Refused::silent);
    Transaction change;
    Lines all, unchanged;
    Range months = target.by_month.range_between({taxpayer_.podatnik, year_, first_month}, {taxpayer_.podatnik, year_, december});
    while (months.next()) {
        all.push_back(trim(month_caption(target)));
        // The first month that cannot be locked makes `unchanged` non-empty, which stops all later
        // writes. Copying from February with April held writes February and March, and lists April
        // to December.
        if (reserved && unchanged.empty() && change.lock(target))
            column().in(target).from_text(value);
        else
            unchanged.push_back(all.back());
    }
    // When the commit fails even the months written above are lost, so the full list is reported.
    return change.commit() ? unchanged : all;
}

}

void par_podatn(table::Podatnik& taxpayer)
{
    Sheet{taxpayer}.run();
}

}
