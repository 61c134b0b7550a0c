/*
 * Shows, edits, pays and prints a year of simplified advances. podat_upr picks the taxpayer and
 * opens SimplifiedScreen on his monthly rows; from there F4 leads to edit, F3 to pay and F6 to
 * wydr_pupr. A month's tax is a twelfth of the yearly tax on the base in its row, less the health
 * contribution that may be deducted. It is worked out afresh from the row when needed, while the
 * base, the contribution and the paid advance are stored.
 */
#include "tax/advance/simplified.h"

#include "platform/console/dialog.h"
#include "platform/console/edit_cell.h"
#include "platform/console/keyboard.h"
#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "platform/table/transaction.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/settings/program_options.h"
#include "tables/podatnik.h"
#include "tax/advance/advance.h"
#include "tax/advance/remittance.h"
#include "tax/taxpayers/monthly_rows.h"
#include "tax/taxpayers/taxpayer.h"

namespace dorva {

namespace {

using Row = table::PodatnS;

constexpr std::string_view picture = "999 999 999.99";

double twelfth_of_tax(const Row& row)
{
    return Podatek(row.rok(), row.p_upr_pods(), row.podatnik()) / 12;
}

// The contributions of the months before this row's, which health_by_choice takes off the yearly
// limit. A second Row walks the table, so the caller's row keeps its place. Month order lets the
// loop end at the first row that is not earlier; January gives 0.
Money health_paid_before(const Row& row)
{
    Money paid;
    Row earlier;
    for (Range months = earlier.by_month.range(row.podatnik, row.rok()); months.next() && earlier.miesiac() < row.miesiac();)
        paid += earlier.ubezp_zdr();
    return paid;
}

// By how much the month's contribution lowers the tax of a taxpayer who has chosen to deduct it. From 2022 it does so only under
// the linear tax, where it is deducted from the income within a yearly limit.
Money health_by_choice(const Row& row)
{
    const Law& law = law_of(row.rok(), row.miesiac());
    if (!row.zdr_w_kosz())
        return zero_zl;
    if (law.health_lowers_tax)
        return row.ubezp_zdr();
    if (!czy_liniowy(row.podatnik(), row.rok()))
        return zero_zl;
    return linear_tax_on(std::min(row.ubezp_zdr(), law.health_limit - health_paid_before(row)));
}

// In the years in which the law deducted the health contribution from the tax, the payment and the printout deduct it whatever
// the taxpayer has chosen.
Money health_deducted(const Row& row)
{
    return law_of(row.rok()).health_lowers_tax ? row.ubezp_zdr() : health_by_choice(row);
}

Money shown_tax(const Row& row, Money health)
{
    return round2(twelfth_of_tax(row)) - health;
}

// Unlike shown_tax, this brings the twelfth to whole zloty before the contribution is taken off. A
// twelfth of 100.40 without a contribution is shown as 100.40 but payable as 100.00. pay and
// podsumy use this figure.
Money payable_tax(const Row& row, Money health)
{
    return round2(round_to(whole_zloty(twelfth_of_tax(row)) - health, 1));
}

std::string month_of(const Row& row)
{
    return fit(row.miesiac() >= 1 && row.miesiac() <= 12 ? capitalised(month_name(row.miesiac())) : "", 11);
}

std::string title_of(int year)
{
    return "Podatek uproszczony za rok: " + str(year, 4);
}

Lines report_title(std::string_view number, int year, const TableFrame& table)
{
    table::Podatnik taxpayer;
    taxpayer.by_number.seek(number);
    const std::string name = "Podatnik: " + all_names(taxpayer);
    const auto headings = [&](Lines cells) {
        // The widths are the table's 11 and 14, plus 2 each. With six bars that makes 13 + 4 * 16
        // + 6 = 83, the width in which the year's title is centred.
        for (std::size_t column = 0; column < cells.size(); ++column)
            cells[column] = fit_centre(cells[column], column == 0 ? 13 : 16);
        const std::string down{frame().down};
        return down + join(cells, down) + down;
    };
    return {fit(name, 73) + Date::today().text(),
            "",
            fit_centre(title_of(year), 83),
            "",
            table.top(),
            headings({"", "Podstawa", "Skl`adki na"_t, "Wyliczony", "Wpl`acona zali-"_t}),
            headings({"Miesia`c"_t, "wyliczenia", "ubezpieczenie", "podatek", "czka na podatek"}),
            headings({"", "podatku", "zdrowotne", "", "dochodowy"}),
            table.rule()};
}

// Holds the state of one run. The taxpayer is kept by reference and must outlive the object. list_
// is built on row_, which the column functions read too, so row_ must be declared first.
class SimplifiedScreen {
public:
    SimplifiedScreen(const table::Podatnik& taxpayer, int month) : taxpayer_{taxpayer}, month_{month} {}
    bool run();

private:
    // The order in which add_columns adds the columns; run compares the cursor's column with these
    // values and shows paid + 1 as their number.
    enum Column { month, base, health, tax, paid };

    bool has_scale(TaxForm form) const;
    void add_columns(bool with_tax);
    Colour kolor_mies() const;
    void edit(int typed = key::none);
    void pay();

    const table::Podatnik& taxpayer_;
    std::string number_ = taxpayer_.podatnik();
    int year_ = qen_data().year(), month_;
    Remittance remittance_; // keeps the way and the day of payment from one F3 to the next
    Row row_;
    Browse list_{row_};
};

bool SimplifiedScreen::run()
{
    if (!row_.by_month.seek(number_, year_)) {
        message(months_not_made);
        return true;
    }
    const TaxForm form = stored_tax_form(row_);
    if (!is_simplified(form))
        return refuse(
            {"Dla podatnika: " + trim(taxpayer_.nazwisko()) + " nie wybrano", "uproszczonego sposobu rozliczania podatku !"});
    // A missing scale does not stop the screen: the tax column then reads "Nieobliczany", and the
    // other columns work as usual.
    add_columns(has_scale(form));
    row_.by_month.seek(number_, year_, month_);
    list_.show(row_.by_month.range(number_, year_));

    const std::string hints = "Enter/F4-Edycja,F6-Wydruk,F2-Podstawa z 2 poprzednich lat,F3-Przelew"_t +
                              (rows_are_coloured() ? ",Ctrl+K-Opis koloro`w"_t : ""_t) + ",Esc/Ctrl_W-Wyjs`cie"_t;
    Screen screen{list_, title_of(year_), hints};
    screen.details([&](Window& window) {
        window.print(0, 69, str(list_.current_column() + 1, 3) + " / " + str(paid + 1, 3), Colour::field);
        caption("Podatnik " + full_name(taxpayer_));
    });
    screen.when_empty([] { message("Brak danych !"); });
    screen.may_leave(leave_screen);
    // The tax is computed and the paid advance is entered through F3, so the list lets the user
    // edit just the base and the contribution.
    const Condition editable = [&] { return list_.current_column() == base || list_.current_column() == health; };
    screen.offer({
        {{}, {key::enter, key::f4}, editable, [&] { edit(); }},
        {{}, {Screen::any_character}, editable, [&] { edit(read_key()); }},
        {{}, {key::f3}, {}, [&] { pay(); }},
        {{}, {key::f6}, {}, [&] { wydr_pupr(number_, year_); }},
        {{},
         {key::ctrl_k},
         rows_are_coloured,
         [] {
             show_legend({{Colour::note, "Wybrany miesia`c"_t},
                          {Colour::open, "Miesia`c poprzednio wyliczony"_t},
                          {Colour::plain, "Miesia`ce nieprzeliczone"_t}});
         }},
    });
    screen.run();
    return true;
}

bool SimplifiedScreen::has_scale(TaxForm form) const
{
    // The linear tax is tested first because it needs no scale, and so brings no message about
    // one.
    return is_linear(form) || stored_scale(year_, scale_period(year_)).is_usable() ||
           refuse({"Nie okres`lono progo`w podatkowych na rok: "_t + str(year_, 4), "Podatek nie be`dzie wyliczony !"_t});
}

void SimplifiedScreen::add_columns(bool with_tax)
{
    const auto sum_of = [this](Money SimplifiedSums::*column) {
        // Called after add_columns has returned, so it must copy column and not refer to it. A
        // call reads the year again, which brings in the latest edits. The tax is computed for its
        // own footing alone, so the other footings do without a scale.
        return [this, column] { return transform(podsumy(number_, year_, column == &SimplifiedSums::tax).*column, picture); };
    };
    const auto not_computed = [] { return std::string{"Nieobliczany"}; };
    list_.column("Miesia`c; ; "_t, [&] { return month_of(row_); });
    list_.column("Podstawa;wyliczenia;podatku", row_.p_upr_pods).picture(picture).footing([] { return "         Suma:"; });
    list_.column("Skl`adki na;ubezpieczenie;zdrowotne"_t, row_.ubezp_zdr)
        .picture(picture)
        .footing(sum_of(&SimplifiedSums::health));
    if (with_tax)
        list_.column("Wyliczony;podatek; ", [&] { return shown_tax(row_, health_by_choice(row_)); })
            .picture(picture)
            .footing(sum_of(&SimplifiedSums::tax));
    else
        list_.column("Wyliczony;podatek; ", not_computed).footing(not_computed);
    list_.column("Wpl`acona zaliczka;na podatek;dochodowy"_t, row_.zal_d)
        .picture(picture)
        .footing(sum_of(&SimplifiedSums::advances));
    list_.freeze(1);
    list_.colour([&] { return kolor_mies(); });
}

Colour SimplifiedScreen::kolor_mies() const
{
    // Must agree with the legend in run: when the screen is opened for May, May is Colour::note,
    // January to April are Colour::open and the later months are plain.
    if (!rows_are_coloured() || row_.miesiac() > month_)
        return Colour::plain;
    return row_.miesiac() == month_ ? Colour::note : Colour::open;
}

void SimplifiedScreen::edit(int typed)
{
    const Reservation reserved{row_};
    if (!reserved)
        return;
    // The character that opened the cell has already been read, so it is put back for edit_cell.
    if (typed != key::none)
        push_key(typed);
    // The base goes through zm_podst, which changes the later months too; the contribution belongs
    // to this month alone. entered is a copy, so leaving the cell without saving changes nothing.
    if (list_.current_column() == base) {
        Money entered = row_.p_upr_pods();
        if (!edit_cell(
                list_, entered, [&] { return spr_podst(entered); }, [&] { podst2lata(year_, entered); }))
            return;
        zm_podst(row_, [&](Row& row) { row.p_upr_pods = whole_zloty(entered); });
    } else {
        Money entered = row_.ubezp_zdr();
        if (!edit_cell(list_, entered, [&] { return spr_kwote(entered); }))
            return;
        change_record(row_, [&] { row_.ubezp_zdr = entered; });
    }
    push_key(key::right);
}

// The month for which the screen was opened is paid, wherever the cursor stands.
void SimplifiedScreen::pay()
{
    if (!has_scales(number_, {year_}))
        return;
    Row row;
    row.by_month.seek(number_, year_, month_);
    // A contribution above the twelfth gives 0, not a negative payment.
    remittance_.kwota = row.at_record() ? std::max(payable_tax(row, health_deducted(row)), zero_zl) : zero_zl;
    par_dekl(remittance_, true);
    // par_dekl may have changed the amount, so the sheet and the transfer take it from
    // remittance_. The transfer is offered even when the user declines to store the advance.
    wpisz_zaliczke(number_, {year_, month_}, remittance_.kwota);
    pay_advance(number_, {year_, month_}, remittance_.kwota, remittance_.data_przek, is_linear(stored_tax_form(row)),
                "Drukowac` polecenie przelewu za miesia`c "_t + trim(month_name(month_)) + " ?");
}

}

bool podat_upr(std::string_view number, int month)
{
    if (qen_data().year() < 2007)
        return refuse({"Uproszczony sposo`b rozliczenia podatku dochodowego"_t, "zostal` wprowadzony od roku 2007 !"_t});
    table::Podatnik taxpayer;
    if (!taxpayer.by_number.seek(number.empty() ? std::string_view{p_pdtnk()} : number))
        return refuse({"Brak podatnika o odnosniku: \"" + std::string{number} + "\"!"});
    // podst2lata gives Dekl_m no taxpayer, so the current one must be the one on the screen. The
    // former one comes back when the screen closes.
    const Temporarily current{p_pdtnk, taxpayer.podatnik()};
    return SimplifiedScreen{taxpayer, month}.run();
}

void podst2lata(int year, Money& base)
{
    // For 2024 this tries 2022 and, when that gives 0, 2021. base changes after a yes alone; edit
    // passes its entered amount here, so the figure lands in the cell being edited.
    int earlier = year - 2;
    Money found = Dekl_m({.base_of_year = earlier});
    if (found == zero_zl)
        found = Dekl_m({.base_of_year = --earlier});
    if (found <= zero_zl)
        return message(Lines{"Brak danych z poprzednich lat do obliczenia podstawy podatku",
                             "lub podstawa podatku w poprzednich latach wynosil`a ZERO!"_t});
    if (confirm(true, "Wprowadzic` ja` jako podstawe` podatku w roku "_t + str(year, 4) + "?",
                {"Podstawa podatku w roku " + str(earlier, 4) + " wynosil`a: "_t + trim(str(found, 15, 2))}))
        base = found;
}

// Locks the row, lets the caller edit it and copies the edited base to the following months, up to
// December or the first gap. A lock that fails leaves before the commit, so the months change
// together or not at all.
void zm_podst(Row& row, const std::function<void(Row&)>& edit)
{
    Row later;
    int month = row.miesiac() + 1;
    {
        Transaction change;
        if (!change.lock(row))
            return;
        edit(row);
        // month stops at the first missing one. With October edited, November present and December
        // missing, November gets the base, the change is committed and month is 12, which brings
        // the message below. After a full run it is 13.
        for (; month <= 12 && later.by_month.seek(row.podatnik, row.rok(), month); ++month) {
            if (!change.lock(later))
                return;
            later.p_upr_pods = whole_zloty(row.p_upr_pods());
        }
        if (!change.commit())
            return;
    }
    if (month <= 12)
        message("Uszkodzona baza lub indeks !");
}

bool spr_podst(Money base)
{
    return whole_zloty(base) >= zero_zl || refuse({"Podstawa naliczenia podatku nie mox`e byc` mniejsza od ZERA !"_t});
}

bool spr_kwote(Money amount)
{
    return amount >= zero_zl || refuse({"Wprowadzana kwota nie mox`e byc` mniejsza od ZERA !"_t});
}

Money upr_za_rok(std::string_view taxpayer, int year)
{
    Row january;
    // zm_podst copies forwards alone, so January keeps its base when a later month gets a new one.
    january.by_month.seek(taxpayer, year, 1);
    return january.p_upr_pods();
}

SimplifiedSums podsumy(std::string_view taxpayer, int year, bool with_tax)
{
    SimplifiedSums sums;
    Row row;
    if (!row.by_month.seek(taxpayer, year, 1))
        return sums;
    for (Range months = row.by_month.range(taxpayer, year); months.next();) {
        sums.tax += with_tax ? payable_tax(row, health_by_choice(row)) : zero_zl;
        sums.health += row.ubezp_zdr();
        sums.advances += row.zal_d();
    }
    return sums;
}

bool wydr_pupr(std::string_view taxpayer, int year)
{
    Row row;
    if (!row.by_month.seek(taxpayer, year, 1))
        return refuse({"Bak danych do wydrukowania zestawienia !"});
    // Checked before the job starts, so a refusal prints nothing.
    if (!has_scales(taxpayer, {year}))
        return false;

    print_out({}, [&](PrintJob& job) {
        const TableFrame table{{11, 14, 14, 14, 14}}, summed{{14, 14, 14}};
        const auto text = [](Money amount) { return transform(amount, picture); };
        job.title = report_title(taxpayer, year, table);
        job.footer = {std::string(31, ' ') + summed.bottom()};
        // Summed from the printed figures and not taken from podsumy, whose tax is rounded
        // otherwise, so the total matches the lines above it.
        SimplifiedSums sums;
        for (Range months = row.by_month.range(taxpayer, year); months.next();) {
            const Money tax = shown_tax(row, health_deducted(row));
            sums = {sums.tax + tax, sums.health + row.ubezp_zdr(), sums.advances + row.zal_d()};
            job.line(table.row({month_of(row), text(row.p_upr_pods()), text(row.ubezp_zdr()), text(tax), text(row.zal_d())}));
        }
        // The first two columns take 1 + 13 + 1 + 16 = 31 characters. Up to there the table is
        // closed; from there on the rule continues into the smaller frame with the three sums.
        job.lines({first(table.bottom(), 31) + part(table.rule(), 31),
                   fit_right("Suma: ", 30) + " " + summed.row({text(sums.health), text(sums.tax), text(sums.advances)})});
    });
    return true;
}

}
