/*
 * Lets the user change a tax scale on screen while its bands keep adjoining each other. Tablica
 * runs a ScaleEditor, whose band_ is both the cursor of the list and the record that the commands
 * work on. Edits and deletions ask the user first, lock afterwards, and go on only if what was
 * shown is still stored. Neighbours finds the bands on either side, and their bounds are moved in
 * the same transaction as the band itself, so that both changes are committed together.
 */
#include "tax/law/scale_editor.h"

#include "platform/console/dialog.h"
#include "platform/console/edit_cell.h"
#include "platform/console/keyboard.h"
#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "platform/table/transaction.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "tables/dochodow.h"
#include "tax/law/scale.h"

namespace dorva {

namespace {

using table::Dochodow;

constexpr std::string_view amount_picture = "999 999 999.99", percent_picture = "99.99 %";
// highest is the largest amount that the picture can show, and the end given to a band that takes
// all the rest; grosz is the step from one band to the next.
constexpr Money grosz = Money::from_grosze(1), highest = Money::from_grosze(999'999'999'99);

constexpr Text changed_elsewhere = "Progi zostal`y w tym czasie zmienione na innym stanowisku !"_t;

// With the rate 0 the scale still counts as missing, until a percentage has been entered.
constexpr Band starting_band{zero_zl, Money::from_grosze(1'00), zero_zl, 0}; // for the user to widen
// The fixed amount of the upper band is the tax at its beginning: 120 000 * 12 % - 3 600 = 10 800.
constexpr Band second_scale_of_2022[]{
    {zero_zl, Money::from_grosze(120'000'00), Money::from_grosze(-3'600'00), 0.12},
    {Money::from_grosze(120'000'01), highest, Money::from_grosze(10'800'00), 0.32},
};

ScalePeriod period_of(const Dochodow& band)
{
    return band.okres.empty() ? ScalePeriod::first : ScalePeriod::second;
}

std::string period_name(const Dochodow& band)
{
    return band.okres.empty() ? "    I" : band.okres();
}

// The bands before and after one in its own scale; a cursor stands on no record where there is none.
struct Neighbours {
    explicit Neighbours(const Dochodow& band) : before{band}, after{band}
    {
        // The index runs on into other years and the other scale, so the adjoining record need not
        // be a neighbour.
        const auto is_of_the_scale = [&](const Dochodow& other) {
            return other.rok() == band.rok() && other.okres() == band.okres();
        };
        if (!before.by_period_and_upper_bound.previous() || !is_of_the_scale(before))
            before.leave();
        if (!after.by_period_and_upper_bound.next() || !is_of_the_scale(after))
            after.leave();
    }

    [[nodiscard]] bool lock(Transaction& change)
    {
        return (!before.at_record() || change.lock(before)) && (!after.at_record() || change.lock(after));
    }
    void end_before_at(Money end)
    {
        if (before.at_record())
            before.koniec = end;
    }
    void begin_after_at(Money beginning)
    {
        if (after.at_record())
            after.poczatek = beginning;
    }

    Dochodow before, after;
};

enum class Cell { period, from, to, fixed, percent }; // in the order of the columns

double value_of(const Dochodow& band, Cell cell)
{
    // The table holds a fraction, the screen a percentage: 0.12 is shown as 12.00.
    if (cell == Cell::percent)
        return round_to(band.stala_2() * 100, 2);
    return cell == Cell::from ? band.poczatek() : cell == Cell::to ? band.koniec() : band.stala_1();
}

// A moved bound must leave something of the band and of its neighbour.
bool is_acceptable(const Dochodow& band, Cell cell, double value)
{
    const Money amount = round2(value);
    if (abs(amount) > highest + grosz)
        return false;
    const Neighbours around{band};
    // Strictly above the beginning of the band before, because that band will end one grosz lower:
    // if it begins at 0.00, the smallest bound is 0.01, which leaves it 0.00 to 0.00.
    if (cell == Cell::from)
        return amount <= band.koniec() && (!around.before.at_record() || amount > around.before.poczatek());
    if (cell == Cell::to)
        return amount >= band.poczatek() && (!around.after.at_record() || amount < around.after.koniec());
    // The fixed amount may be negative, as it is in a first band with a tax-free amount; a
    // percentage may not.
    return cell == Cell::fixed || amount >= zero_zl;
}

class ScaleEditor {
public:
    void run();

private:
    Range bands(Dochodow& cursor) const { return cursor.by_period_and_upper_bound.range(year_); }
    // Without the period column the list begins with Cell::from, hence the 1.
    Cell current_cell() const { return static_cast<Cell>(list_.current_column() + (has_periods_ ? 0 : 1)); }
    [[nodiscard]] bool append(Transaction& change, ScalePeriod period, const Band& band);

    void begin_scale(ScalePeriod period);
    void edit();
    void add();
    void remove();
    void write_second_scale();
    void print() const;

    int year_ = qen_data().year();
    bool has_periods_ = year_ == year_of_two_scales;
    Dochodow band_;
    // Members are initialised in the order of their declaration: has_periods_ needs year_, and the
    // list needs band_.
    Browse list_{band_};
};

void ScaleEditor::run()
{
    if (!open_tables({&band_}))
        return;
    if (has_periods_)
        list_.column("Okres", [&] { return period_name(band_); });
    list_.column("Od", band_.poczatek).picture(amount_picture);
    list_.column("Do", band_.koniec).picture(amount_picture);
    list_.column("Kwota stal`a"_t, band_.stala_1).picture(amount_picture);
    list_.column("Procent", [&] { return value_of(band_, Cell::percent); }).picture(percent_picture);
    list_.show(bands(band_));

    Screen screen{list_,
                  "Progi podatkowe " + str(year_, 4) + (has_periods_ ? " (I - okres pocza`tkowy, II - nowe stawki)"_t : ""_t),
                  "F4/Enter-Edycja,Ins-Dodaj," + (has_periods_ ? "Ctrl+Ins-Dodanie tablicy progo`w dla stawki 12%,"_t : ""_t) +
                      "Del-Kasuj,F6-Wydruk,Esc/Ctrl_W-Koniec"};
    screen.when_empty([&] {
        if (confirm(true, "Czy dodac` nowa` pozycje` ?"_t,
                    {"Brak wprowadzonych stawek podatkowych na rok " + str(year_, 4) + " !"}))
            begin_scale(ScalePeriod::first);
    });
    if (has_periods_)
        screen.on({key::ctrl_ins}, [&] { write_second_scale(); });
    screen.on({key::enter, key::f4}, [&] { edit(); });
    for (int digit = '0'; digit <= '9'; ++digit)
        screen.on({digit}, [this, digit] {
            // The digit goes back to the keyboard so that it becomes the first character of the
            // edited value. In the period column edit() returns at once, and a digit put back
            // there would only call this handler again.
            if (current_cell() != Cell::period)
                push_key(digit);
            edit();
        });
    screen.on({key::ins}, [&] { add(); });
    screen.on({key::del}, [&] { remove(); });
    screen.on({key::f6}, [&] { print(); });
    screen.may_leave(leave_screen);
    screen.run();
}

// Leaves band_ on the new record, so a caller must take what it needs from the old one beforehand.
// Committing is left to the caller.
bool ScaleEditor::append(Transaction& change, ScalePeriod period, const Band& band)
{
    if (!change.append(band_))
        return false;
    band_.rok = year_;
    band_.okres = period_code(period);
    band_.poczatek = band.from;
    band_.koniec = band.to;
    band_.stala_1 = band.fixed;
    band_.stala_2 = band.rate;
    return true;
}

// Does nothing when another station has begun the scale meanwhile.
void ScaleEditor::begin_scale(ScalePeriod period)
{
    Transaction change;
    // The emptiness is tested under the lock, so that no other station can begin the scale between
    // the test and the append.
    if (change.lock_all(band_) && stored_scale(year_, period).bands.empty() && append(change, period, starting_band))
        (void)change.commit();
}

void ScaleEditor::edit()
{
    const Cell cell = current_cell();
    if (cell == Cell::period)
        return;
    band_.refresh();
    const double shown = value_of(band_, cell);
    double value = shown;
    if (!edit_cell(list_, value, [&] { return is_acceptable(band_, cell, value); }))
        return;
    {
        // The inner block ends the transaction before the message below is shown.
        Transaction change;
        if (!change.lock_all(band_) || !change.lock(band_))
            return;
        // The neighbours may have moved even if this cell has not, so the bound is tested again.
        if (value_of(band_, cell) == shown && is_acceptable(band_, cell, value)) {
            Neighbours around{band_};
            if (!around.lock(change))
                return;
            const Money amount = round2(value);
            if (cell == Cell::from) {
                band_.poczatek = amount;
                around.end_before_at(amount - grosz);
            } else if (cell == Cell::to) {
                band_.koniec = amount;
                around.begin_after_at(amount + grosz);
            } else if (cell == Cell::fixed)
                band_.stala_1 = amount;
            else
                band_.stala_2 = round_to(value / 100, 4);
            (void)change.commit();
            return;
        }
    }
    message(changed_elsewhere);
}

void ScaleEditor::add()
{
    const ScalePeriod period = period_of(band_);
    const bool is_first_of_two = has_periods_ && period == ScalePeriod::first;
    const Lines advice{"Uwaga !!!", "Jex`eli chcesz dopisac` pozycje` ze stawka` 12%,"_t,
                       "przed nacis`nie`ciem klawisza <Ins>, ustaw sie`"_t, "na ostatniej pozycji w przegla`darce lub"_t,
                       "nacis`nij klawisze <Ctrl>+<Ins>."_t};
    if (!confirm(true, "Czy chcesz dopisac` pozycje` ?"_t, is_first_of_two ? advice : Lines{}))
        return;
    // On the last band of the first scale, when it reaches highest, no amount is left for another
    // band, so Ins starts the second scale if there is none yet.
    if (is_first_of_two && band_.koniec() >= highest && stored_scale(year_, ScalePeriod::second).bands.empty())
        return begin_scale(ScalePeriod::second);
    {
        Transaction change;
        if (!change.lock_all(band_) || !change.lock(band_))
            return;
        // Between two bands the new one takes the first grosz of the upper one; behind the last it takes all the rest.
        Neighbours around{band_};
        const bool is_last = !around.after.at_record();
        const Money from = band_.koniec() + grosz;
        // After a band ending at 1 000.00, with the next one 1 000.01 to 5 000.00, the new band is
        // 1 000.01 to 1 000.01 and the next begins at 1 000.02. A next band of a single grosz
        // would be left empty, so that case is refused.
        if (is_last ? from <= highest : from < around.after.koniec()) {
            if (!around.lock(change) || !append(change, period, {from, is_last ? highest : from, zero_zl, 0}))
                return;
            around.begin_after_at(from + grosz);
            (void)change.commit();
            return;
        }
    }
    message({"Nie mox`na dopisac` kolejnego rekordu."_t, "W ostatnim rekordzie wpisana jest maksymalna wartos`c`."_t});
}

void ScaleEditor::remove()
{
    const Dochodow shown = detached(band_);
    if (!confirm(false, "Czy chcesz usuna`c` wskazana` pozycje` ?"_t))
        return;
    {
        Transaction change;
        if (!change.lock_all(band_) || !change.lock(band_))
            return;
        if (band_.equals(shown)) {
            Neighbours around{band_};
            if (!around.lock(change))
                return;
            // The next band takes over the span, or the previous one when the last is deleted. The
            // bounds are read from band_, so this comes before the erasure. Deleting a single band
            // leaves the scale empty.
            if (around.after.at_record())
                around.begin_after_at(band_.poczatek());
            else
                around.end_before_at(band_.koniec());
            change.erase(band_);
            (void)change.commit();
            return;
        }
    }
    message(changed_elsewhere);
}

void ScaleEditor::write_second_scale()
{
    if (!confirm(true, "Chcesz dodac` tablice` progo`w z dla stawki 12%?"_t))
        return;
    Dochodow old;
    Transaction change;
    // An existing second scale is replaced: erasing and appending lie in one transaction, and each
    // failure returns before the commit.
    if (!change.lock_all(band_) ||
        !erase_all(change, old.by_period_and_upper_bound.range(year_, period_code(ScalePeriod::second))))
        return;
    for (const Band& band : second_scale_of_2022)
        if (!append(change, ScalePeriod::second, band))
            return;
    (void)change.commit();
}

void ScaleEditor::print() const
{
    // A separate cursor, so that printing does not move the list.
    Dochodow band;
    const auto percent = [&] { return value_of(band, Cell::percent); };
    // One percentage with decimals, such as 8.50, gives the whole column the wider picture; 12 and
    // 32 alone are printed without decimals.
    const bool all_are_whole = bands(band).where([&] { return percent() != whole(percent()); }).empty();
    const std::string_view rate_picture = all_are_whole ? "99 %" : percent_picture;
    const int rate_width = static_cast<int>(rate_picture.size());

    const auto with_period = [&](auto cells) { // the first cell, the period, is printed only for two scales
        if (!has_periods_)
            cells.erase(cells.begin());
        return cells;
    };
    const TableFrame table{with_period(std::vector{5, 14, 14, 14, rate_width})};
    print_out({}, [&](PrintJob& job) {
        job.numbered = true;
        job.title = {"Progi podatkowe na rok " + str(year_, 4) + "           Str.: ", table.top(),
                     table.row(with_period(Lines{"Okres", fit_centre("Od", 14), fit_centre("Do", 14),
                                                 fit_centre("Kwota stal`a"_t, 14), fit_centre("%", rate_picture.size())})),
                     table.rule()};
        job.footer = {table.bottom(), closing_line()};
        for (Range all = bands(band); all.next();)
            job.line(table.row(with_period(
                Lines{period_name(band), transform(band.poczatek(), amount_picture), transform(band.koniec(), amount_picture),
                      transform(band.stala_1(), amount_picture), transform(percent(), rate_picture)})));
    });
}

}

void Tablica()
{
    ScaleEditor{}.run();
}

}
