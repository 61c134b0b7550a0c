/*
 * Lists an enterprise's partners, a row for each partner and year, with the share of every month,
 * and lets them be marked, added, changed and removed. The constructor builds the list that both
 * modes share; view or edit then binds its keys and runs the screen. record_ is the row under the
 * cursor, and partner_ is looked up from it whenever it is needed. Changes are made under a
 * reservation or a transaction, because other stations may be working on the same shares.
 */
#include "tax/taxpayers/ownership.h"

#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/screen.h"
#include "platform/table/transaction.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/period.h"
#include "tables/podatnik.h"
#include "tables/przeds.h"
#include "tables/wlasnosc.h"
#include "tax/taxpayers/share_check.h"
#include "tax/taxpayers/share_form.h"
#include "tax/taxpayers/share_views.h"
#include "tax/taxpayers/taxpayer.h"
#include "tax/taxpayers/taxpayer_register.h"

namespace dorva {

namespace {

constexpr Text no_owners = "Wykaz wl`as`cicieli przedsie`biorstwa jest pusty !"_t;
constexpr Text add_question = "Czy dodac` nowego wspo`lnika ?"_t;

std::string taxpayer_line(const table::Podatnik& taxpayer)
{
    return "Podatnik " + full_name(taxpayer);
}

class Owners {
public:
    Owners(const table::Przeds& enterprise, bool marking);
    void view();
    void edit();

private:
    // Seeks anew at each call and returns the shared partner_, so the reference shows another
    // taxpayer once the list has drawn another row. Copy it to keep it.
    const table::Podatnik& partner(); // of the current row
    void mark();
    void change_share(bool to_year_end);
    bool year_is_free(const table::Podatnik& taxpayer, int year) const;
    bool add(const table::Podatnik& taxpayer, int year, const Fraction& share);
    bool add_partner();
    void add_year();
    void remove_year();
    void remove_all_years();

    const std::string przeds_;
    table::Przeds enterprise_;
    const Text marking_hint_;
    // Name, town and year are columns 0 to 2, so January is column 3; the column of marks in front
    // moves it to 4.
    const int first_month_column_;
    table::Wlasnosc record_;
    table::Podatnik partner_;
    Browse list_{record_, share_list_top, share_list_bottom};
    // The screen is built on list_ and the list on record_, so these must stay declared in this
    // order.
    Screen screen_;
};

Owners::Owners(const table::Przeds& enterprise, bool marking)
    : przeds_{enterprise.przeds()}, marking_hint_{marking ? "+-Zaznaczanie/Odznaczanie,"_t : ""_t},
      first_month_column_{marking ? 4 : 3}, screen_{list_, "Lista wl`as`cicieli przeds. o skro`cie : "_t + enterprise.skrot()}
{
    // Loads the enterprise's record for add, which locks it; add tests at_record in case the
    // number was not found.
    enterprise_.by_number.seek(przeds_);
    if (marking)
        list_.column(" ", [this] { return record_.wybrany.empty() ? " " : mark_sign(); });
    list_.column("Nazwisko i pierwsze imie` podatnika"_t, [this] { return partner().nazwisko() + partner().imie1(); });
    list_.column("Miejscowos`c`"_t, [this] { return partner().miasto(); });
    list_.column("Rok", record_.rok);
    for (int month = 1; month <= 12; ++month)
        list_.column(capitalised(trim(month_name(month))), [this, month] { return Show_udzial(share_in(record_, month)); });
    list_.show(record_.by_enterprise.range(przeds_));
    screen_.details([this](Window& panel) { Disp_udzial(panel, record_); });
    if (!marking)
        return;
    // The marks stay in view while the cursor starts behind them, on the name.
    list_.freeze(1);
    list_.go_to_column(1);
    // An empty action swallows the left arrow on column 1, which keeps the cursor off the marks;
    // further right the key works as usual.
    screen_.on(
        {key::left}, [] {}, [this] { return list_.current_column() <= 1; });
    screen_.on({key::plus}, [this] { mark(); });
}

void Owners::view()
{
    screen_.hints(marking_hint_ + "Esc/Ctrl_W/Enter-Koniec");
    screen_.when_empty([] { message(no_owners); });
    screen_.ends_on({key::enter});
    screen_.run();
}

void Owners::edit()
{
    screen_.hints("Ctrl+F1-Informacja,F4/Enter-Edycja udzial`o`w,Ins-Dodaj,Esc/Ctrl_W-Wyjs`cie,"_t + marking_hint_ +
                  "Ctrl+Ins-Nowy rok,Del/F8-Kasuj");
    // Enter changes the month under the cursor alone, F4 that month and the rest of the year.
    screen_.on({key::enter}, [this] { change_share(false); });
    screen_.on({key::f4}, [this] { change_share(true); });
    screen_.on({key::ins}, [this] {
        if (ask(add_question))
            add_partner();
    });
    screen_.on({key::ctrl_ins}, [this] { add_year(); });
    screen_.on({key::del}, [this] { remove_year(); });
    screen_.on({key::f8}, [this] { remove_all_years(); });
    screen_.when_empty([this] {
        // Repeats until a partner has been added or the user declines, so an entry given up
        // halfway leads back to the question.
        while (confirm(true, add_question, {no_owners}))
            if (add_partner())
                break;
    });
    // Leaving depends on the check of the enterprise's shares; view has no such condition, as it
    // changes none.
    screen_.may_leave([this] { return spr_udzialy(przeds_, record_); });
    screen_.run();
}

const table::Podatnik& Owners::partner()
{
    partner_.by_number.seek(record_.podatnik);
    return partner_;
}

void Owners::mark()
{
    // Kept for the message below, which stands outside the block so that the transaction and its
    // locks are gone before a key is awaited.
    const int year = record_.rok();
    {
        table::Wlasnosc other;
        Transaction change;
        // The lock on the table is needed because the rule concerns other rows: a lock on this one
        // would not stop a second mark in the same year.
        if (!change.lock_all(record_) || !change.lock(record_)) // two stations may be marking a partner each
            return;
        const bool was_marked = !record_.wybrany.empty();
        // Removing a mark needs no search. Setting one requires that no row of this enterprise and
        // year has it, so a year has at most one marked partner.
        if (was_marked || other.by_enterprise.range(przeds_, year).where([&] { return other.wybrany() == 1; }).empty()) {
            record_.wybrany = was_marked ? 0 : 1;
            return (void)change.commit();
        }
    }
    message("W roku " + str(year, 4) + " zaznaczono jux` podatnika!"_t);
}

// Of the month under the cursor; in the columns before the months, of the whole year.
void Owners::change_share(bool to_year_end)
{
    // Taken before the questions and held to the end, so the shares cannot change elsewhere
    // between the answer and the writing.
    const Reservation alone{record_};
    if (!alone)
        return;
    const Lines who{taxpayer_line(partner())};
    // With marks, column 4 gives 4 - 4 + 1 = 1, January. Without them, the year in column 2 gives
    // 2 - 3 + 1 = 0, which means the whole year.
    const int month = list_.current_column() - first_month_column_ + 1;
    if (month < 1) {
        if (ask("Czy zmienic` udzial` dla wszystkich miesie`cy ?"_t, true, who))
            Zmiana_udzialu(record_, {});
        return;
    }
    const std::string when = trim(month_name(month)) + (to_year_end ? " do kon`ca akt. roku"_t : " akt. roku"_t);
    if (!ask("Czy zmienic` udzial` "_t + (to_year_end ? "od " : "za ") + when + " ?", true, who))
        return;
    // Without a starting day nothing is changed.
    if (const auto day = data_pocz(record_, month, "Miesia`c "_t + when))
        Zmiana_udzialu(record_, {month, to_year_end, *day});
}

bool Owners::year_is_free(const table::Podatnik& taxpayer, int year) const
{
    // Searches through a temporary record, so the cursor's row stays where it is. A row that
    // exists leads to the message and to false.
    return !table::Wlasnosc{}.by_taxpayer.seek(taxpayer.podatnik, year, przeds_) ||
           refuse({taxpayer_line(taxpayer), "Udzial`y dla roku "_t + str(year, 4) + " jux` istnieja` !"_t});
}

// The cursor goes to the new row.
bool Owners::add(const table::Podatnik& taxpayer, int year, const Fraction& share)
{
    // Both are locked, because the number of a deleted taxpayer or enterprise is given out again.
    table::Podatnik held{taxpayer};
    // The steps run from left to right and the first failure skips the rest, the commit included.
    // The transaction ends with this statement, so the refusal below is shown after its locks are
    // released.
    if (Transaction change; (!enterprise_.at_record() || change.lock(enterprise_)) && change.lock(held) &&
                            dodaj_wlasn(przeds_, held.podatnik(), year, share) && change.commit())
        return record_.by_enterprise.seek(przeds_, year, held.podatnik);
    return refuse({"Udzial` nie zostal` zapisany !"_t});
}

bool Owners::add_partner()
{
    const int year = qen_data().year();
    table::Podatnik taxpayer;
    if (!fun_podatn(taxpayer, TaxpayersFor::choosing) || !year_is_free(taxpayer, year))
        return false;
    // The whole table is reserved while the user enters the share, since the row to be written
    // does not exist yet and cannot be locked itself.
    const auto alone = Reservation::of_table(record_);
    if (!alone)
        return false;
    // The entry form works on a detached row that proposes the whole enterprise, so record_ keeps
    // its values if the user gives up.
    table::Wlasnosc proposed = detached(record_);
    set_share(proposed, 1, {whole_enterprise});
    const auto share = ask_share(proposed, {});
    return share && add(taxpayer, year, *share);
}

void Owners::add_year()
{
    // A copy, because partner_ is overwritten each time the list looks up another row.
    const table::Podatnik taxpayer{partner()};
    if (!ask("Czy chcesz dodac` udzial`y dla nowego roku ?"_t, true, {taxpayer_line(taxpayer)}))
        return;
    int year = qen_data().year();
    Form form{{10, 5, 13, 75}, taxpayer_line(taxpayer), confirm_hints};
    form.field(12, 27, "Podaj nowy rok:  ", year).picture("9999").leave([&] { return year >= 1900; });
    form.abandon(leave_form);
    // A year that the partner already has makes this false, so the form is not left and another
    // year can be typed. The new year starts with the whole enterprise as its share.
    form.accept([&] { return year_is_free(taxpayer, year) && add(taxpayer, year, whole_enterprise); });
    form.run();
}

void Owners::remove_year()
{
    const Reservation alone{record_};
    // The question comes only once the row is reserved, so the row erased is the one that the user
    // was asked about.
    if (alone && confirm(false, "Czy usuna`c` wspo`lnika dla akt. roku ?"_t, {taxpayer_line(partner())}))
        erase_record(record_);
}

void Owners::remove_all_years()
{
    if (!confirm(false, "Czy usuna`c` wspo`lnika dla wszystkich lat ?"_t, {taxpayer_line(partner())}))
        return;
    // Reserved after the question, so that other stations are not kept from the table while the
    // user decides.
    const auto alone = Reservation::of_table(record_);
    if (!alone)
        return;
    const Notice notice{"usuwanie danych ..."};
    table::Wlasnosc year;
    Transaction change;
    // Walks the taxpayer's rows of all years, keeping only this enterprise's. The buffer is
    // separate because record_ still supplies the taxpayer's number.
    const Range years = year.by_taxpayer.range(record_.podatnik).where([&] { return year.przeds() == przeds_; });
    // The cursor's own row is among those erased, so the list is set on a row that the enterprise
    // still has.
    if (erase_all(change, years) && change.commit())
        record_.by_enterprise.seek(przeds_);
}

}

void Wlasnosc(const table::Przeds& enterprise, bool editable, bool marking)
{
    table::Wlasnosc shares;
    table::Podatnik taxpayers;
    // Must come before Owners is built, since its constructor already gives the list a range of
    // the shares.
    if (!open_tables({&shares, &taxpayers}))
        return;
    Owners owners{enterprise, marking};
    if (editable)
        owners.edit();
    else
        owners.view();
}

}
