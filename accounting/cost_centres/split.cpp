/*
 * Lets the user divide the amount of one journal line into shares, each naming a cost centre, and
 * tells the caller whether the result was accepted. A setting, or a question to the user, decides
 * first whether editing is opened at all. SplitScreen lists the shares of the line, stores every
 * change of them in a transaction of its own, and shows their total beside what is left of the
 * amount. That total is counted when the screen starts and then adjusted after each commit, while
 * F2 counts it afresh.
 */
#include "accounting/cost_centres/split.h"

#include "accounting/accounts/account_number.h"
#include "accounting/cost_centres/cost_centres.h"
#include "accounting/cost_centres/split_print.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/screen.h"
#include "platform/table/transaction.h"
#include "suite/ask.h"
#include "suite/memo.h"
#include "suite/settings/accounting_settings.h"
#include "tables/fk_m.h"
#include "tables/fk_poz.h"
#include "tables/fk_poz_m.h"

namespace dorva {

namespace {

constexpr Text add_question = "Czy dodac` nowa` pozycje` ?"_t;

// A "w" of either case is Wn; any other value counts as Ma.
std::string side_name(const table::FkPoz& line)
{
    return lower(line.wn_ma()) == "w" ? "Wn" : "Ma";
}

// A record that cannot be reached gives false, so true means that it was read and found deleted.
template <class Row> bool is_deleted(RecordNumber number)
{
    Row row;
    return row.go(number) && row.deleted();
}

// When fk_koszty() is 2 the user is asked; a larger value means yes and a smaller one no, both
// without a question.
bool is_wanted(const table::FkPoz& line, const SplitDocument& document, std::string_view opis)
{
    constexpr int asks = 2;
    const Loaded settings{fk, p_przds(), p_zkld()};
    if (fk_koszty() != asks)
        return fk_koszty() > asks;
    const auto told = [](std::string label, std::string_view value) { return label + fit(value, 40); };
    Lines about{
        told("Konto     : ", Zwroc_konto(line.konto())), told("Strona    : ", side_name(line)),
        told("Kwota     : ", transform(line.kwota())),   told("Dokument  : ", document.dokument + " " + trim(document.nr_dowodu)),
        told("Data dok. : ", document.data_ksg.text()),  told("Nr pozycji: ", line.nr_poz())};
    if (!blank(opis))
        about.insert(about.end(), {" ", told("Opis poz. : ", trim(opis))});
    return confirm(true, "Czy rozksie`gowac` kwote` wg miejsc powstawania koszto`w ?"_t, about);
}

// A share is one part of the line's amount.
class SplitScreen {
public:
    SplitScreen(const table::FkPoz& line, const SplitDocument& document, SplitMode mode)
        : line_{line}, document_{document}, year_{accounting_year(document.data_ksg)}
    {
        list_.column("Symbol i nazwa miejsca powstawania koszto`w"_t,
                     [&] { return centre().grupa() + " " + first(centre().nazwa(), 40); });
        list_.column("Kwota"_t, share_.kwota);
        list_.show(shares(share_));
        screen_.details([&](Window& panel) { draw_total(panel); });
        screen_.on({key::ctrl_f5}, [&] { describe_centre(); });
        screen_.on({key::f6}, [&] { dr_koszty(SplitOf::line, line_, document_); });
        offer_search();
        if (mode == SplitMode::edit) {
            offer_changes();
        } else {
            screen_.hints("F6-Wydruk,Esc/Ctrl_W/Enter-Koniec"_t);
            screen_.ends_on({key::enter}).when_empty([] { message("Brak pozycji kosztowych !"_t); });
        }
    }

    // Only close() sets accepted_, and only edit mode binds keys to it, so viewing gives false.
    bool run()
    {
        Window heading{{2, 1, 5, 78}};
        // Each item starts at the column returned for the one before it, so values of different
        // length do not overlap.
        const auto draw = [&](int row, std::initializer_list<std::pair<std::string_view, std::string>> items) {
            int column = 3;
            for (const auto& [label, value] : items)
                column = heading.labelled(row, column, label, value);
        };
        draw(3,
             {{"Konto: ", Zwroc_konto(line_.konto())}, {" Strona: ", side_name(line_)}, {" Kwota: ", transform(line_.kwota())}});
        draw(4, {{"Dokument: ", first(document_.dokument + " " + trim(document_.nr_dowodu), 31)},
                 {" Data: ", document_.data_ksg.text()},
                 {" Nr pozycji: ", line_.nr_poz()}});
        // Counted before the screen runs, so that the panel has the total from its first drawing.
        count("odczyt danych ..."_t);
        screen_.run();
        return accepted_;
    }

private:
    // The range works on the row it is given: share_ for the list itself, a separate row for loops
    // that must not move the user's cursor.
    Range shares(table::FkPozM& share) const
    {
        return share.by_reference.range(line_.przeds, line_.zaklad, line_.odnosnik, line_.nr_poz);
    }

    // Seeks anew at each call, because the cursor of the shares may have moved. Code that reads
    // centre_ directly, as describe_centre does, has to call this first.
    table::FkM& centre() // of the current share
    {
        centre_.by_reference.seek(p_przds, books_keeper(), year_, share_.odn_m);
        return centre_;
    }

    // Negative when the shares exceed the amount: 100,00 split into 70,00 and 50,00 leaves -20,00.
    Money rest() const { return line_.kwota() - total_; }

    // False when the user interrupts or `visit` refuses.
    bool for_each_share(Text work, const std::function<bool(table::FkPozM&)>& visit) const
    {
        Progress progress{work};
        table::FkPozM share;
        Range all = shares(share);
        // The count is taken once, before the first step, so the progress keeps its full length
        // even while `visit` erases shares.
        for (std::size_t done = 0, count = all.count(); all.next(); progress.show(++done, count))
            if (progress.interrupted() || !visit(share))
                return false;
        return true;
    }

    // Sums into a local value and takes it over only after the last share, so an interrupted count
    // leaves the former total.
    void count(Text work)
    {
        Money sum;
        const auto add = [&](table::FkPozM& share) {
            sum += share.kwota();
            return true;
        };
        if (for_each_share(work, add))
            total_ = sum;
    }

    void draw_total(Window& panel)
    {
        panel.print(18, 3, "Suma:"_t);
        panel.print(18, 58, transform(total_), Colour::bold);
        panel.print(19, 3, "Ro`x`nica:"_t);
        panel.print(19, 58, transform(rest()), Colour::bold);
        panel.print(20, 3, "Opis:"_t);
        panel.print(20, 10, share_.tresc(), Colour::bold);
        caption("Wg symbolu miejsca"_t, sought_);
    }

    void describe_centre()
    {
        if (centre().at_record())
            edit_memo(centre_.opis, "Symbol: " + trim(centre_.grupa()));
    }

    // The shares stand in the order of their entry, so no order finds them by the symbol of their centre.
    void offer_search()
    {
        // Goes to the first share whose centre's symbol begins with the text typed so far. The
        // text is kept even when nothing matches, and the cursor then returns to the share where
        // it stood.
        const auto search = [this](std::string text) {
            sought_ = std::move(text);
            const RecordNumber before = share_.number();
            if (!shares(share_).where([&] { return centre().grupa().starts_with(sought_); }).first())
                share_.go(before);
        };
        // The handlers run long after this function has returned, so they hold copies of `letter`
        // and `search`; references would dangle.
        for (int letter = ' '; letter <= 255; ++letter)
            screen_.on({letter}, [=, this] { search(sought_ + static_cast<char>(letter)); });
        screen_.on({key::backspace}, [=, this] { search(first(sought_, sought_.size() - 1)); });
        screen_.on({key::f10}, [this] { sought_.clear(); });
    }

    void offer_changes()
    {
        screen_.hints("F2-Przelicz,F4-Edycja,F6-Wydruk,Ins-Dodaj,Del/F8-Kasuj,Esc/Ctrl_W/Enter-Koniec"_t);
        screen_.on({key::f2}, [&] {
            if (ask("Czy wykonac` przeliczenie kwot ?"_t))
                count("przeliczanie pozycji ..."_t);
        });
        screen_.on({key::f4}, [&] {
            if (!ask("Czy dokonac` edycji pozycji ?"_t))
                return;
            // Refreshed before the form opens, because the form starts from a copy of this row.
            share_.refresh();
            Ed_poz(share_.number(), share_.kwota());
        });
        screen_.on({key::ins}, [&] {
            if (ask(add_question))
                Ed_poz(0, zero_zl);
        });
        screen_.when_empty([&] {
            while (shares(share_).empty() && confirm(true, add_question, {"Nie wprowadzono x`adnej pozycji !"_t})) {
                // Without shares the total is zero, whatever was counted before, and store() will
                // add to it. The first share is then offered the whole amount of the line.
                total_ = zero_zl;
                Ed_poz(0, line_.kwota());
            }
        });
        screen_.on({key::del}, [&] {
            if (confirm(false, "Czy usuna`c` pozycje` ?"_t))
                remove_current();
        });
        screen_.on({key::f8}, [&] {
            if (confirm(false, "Czy usuna`c` wszystkie pozycje` ?"_t))
                remove_all();
        });
        screen_.on({key::esc}, [&] { close(false); });
        screen_.on({key::enter, key::ctrl_w, key::ctrl_enter}, [&] { close(true); });
    }

    void remove_current()
    {
        Transaction change;
        if (!change.lock(share_))
            return;
        // Read before the row is erased, and taken off the total only once the commit has
        // succeeded.
        const Money amount = share_.kwota();
        change.erase(share_);
        if (change.commit())
            total_ -= amount;
    }

    // All the shares go in one change. A refused lock or an interruption ends the function before
    // the commit, and the total keeps its value.
    void remove_all()
    {
        Transaction change;
        const auto remove = [&](table::FkPozM& share) {
            if (!change.lock(share))
                return false;
            change.erase(share);
            return true;
        };
        if (for_each_share("usuwanie pozycji ..."_t, remove) && change.commit())
            total_ = zero_zl;
    }

    // Esc comes with the answer no preselected, the other keys with yes. A difference in the
    // amounts adds a warning but does not prevent acceptance; a refusal keeps the screen open.
    void close(bool preselected)
    {
        accepted_ = confirm(preselected, "Czy akceptujesz dane ?"_t,
                            rest() == zero_zl ? Lines{} : Lines{"Uwaga !   Niezgodnos`c` kwot !"_t});
        if (accepted_)
            screen_.leave();
    }

    // The form of the share under the cursor, or of a new one (0).
    void Ed_poz(RecordNumber existing, Money amount)
    {
        // The form works on this copy; store() carries it into the table's row.
        auto edited = detached(share_);
        if (!existing)
            edited.clear();
        edited.kwota = amount;
        const auto symbol_width = static_cast<std::size_t>(centre_.grupa.width());
        std::string symbol = fit(existing ? centre().grupa() : "", symbol_width);
        RecordNumber picked_centre = 0;
        // Keeps the reference, which the share will store, and the record number, by which store()
        // locks the centre. While nothing has been picked the number stays 0 and no centre is
        // locked.
        const auto pick_centre = [&](bool always_list) {
            const std::optional<CostCentre> picked = Koszty(year_, symbol, always_list);
            if (picked) {
                symbol = fit(picked->symbol, symbol_width);
                edited.odn_m = picked->reference;
                picked_centre = picked->record;
            }
            return picked.has_value();
        };
        const auto has_amount = [&] { return !edited.kwota.empty(); };

        Form form{{10, 5, 15, 75},
                  existing ? "Edycja pozycji"_t : "Nowa pozycja"_t,
                  "F2-Miejsca"_t + (existing ? ""_t : "/Wpisz pozostal`a` kwote`"_t) +
                      ",Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"};
        // F2 opens the list in any case, while leaving the field accepts a centre whose symbol
        // begins with what was typed and opens the list only when there is none.
        form.field(12, 7, "Symbol: "_t, symbol).on(key::f2, [&] { pick_centre(true); }).leave([&] { return pick_centre(false); });
        auto& amount_item = form.field(13, 7, "Kwota:  "_t, edited.kwota).picture(money_picture).leave(has_amount);
        // Offered for a new share only, since the amount of an existing one is already in the
        // total. With a line of 100,00 and shares of 60,00 and 30,00 it fills in 10,00.
        if (!existing)
            amount_item.on(key::f2, [&] { edited.kwota = rest(); });
        form.field(14, 7, "Opis:   "_t, edited.tresc);
        form.abandon(leave_form);
        form.accept([&] {
            if (!has_amount())
                form.go_to(&edited.kwota);
            return has_amount();
        });
        // A failed store returns to the form with the values still in it. The loop ends when the
        // share is stored or the user presses Esc.
        while (form.run() != key::esc && !store(edited, existing, picked_centre))
            if (is_deleted<table::FkPoz>(line_.number()) || is_deleted<table::FkPozM>(existing))
                message("Dokument zostal` zmieniony na innym stanowisku."_t);
            else if (is_deleted<table::FkM>(picked_centre))
                message("Wybrane miejsce powstawania koszto`w usunie`to na innym stanowisku !"_t);
    }

    // The journal line and the centre are locked too: another station may be removing them.
    bool store(const table::FkPozM& edited, RecordNumber existing, RecordNumber picked_centre)
    {
        Transaction change;
        if (table::FkM centre; picked_centre && !change.lock(centre, picked_centre))
            return false;
        table::FkPoz line;
        table::FkPozM share;
        // The line is read again by its number into a row of its own, and a new share is appended
        // within the same change as the locks.
        if (!line.go(line_.number()) || !change.lock(line) ||
            !(existing ? share.go(existing) && change.lock(share) : change.append(share)))
            return false;
        // Has to stand before take(), which overwrites the old amount. A share changed from 40,00
        // to 55,00 adds 15,00 to the total.
        const Money added = edited.kwota() - share.kwota();
        share.take(edited);
        // Set after take(), because the copy made for a new share was cleared and carries no keys
        // of the line.
        share.przeds = line.przeds;
        share.zaklad = line.zaklad;
        share.odnosnik = line.odnosnik;
        share.nr_poz = line.nr_poz;
        share.data_ksg = document_.data_ksg;
        if (!change.commit())
            return false;
        // The list's cursor and the total follow only after the commit, so a failure leaves both
        // as they were.
        share_.go(share.number());
        total_ += added;
        return true;
    }

    // The line and the document are held by reference and must outlive the screen, which
    // fk_koszty_ ensures by building it within its own call.
    const table::FkPoz& line_;
    const SplitDocument& document_;
    const std::string year_;
    table::FkPozM share_;
    table::FkM centre_;
    Browse list_{share_, 7, 15};
    Screen screen_{list_, "Rozksie`gowanie kwoty wg miejsc powstawania koszto`w"_t};
    Money total_;
    std::string sought_;
    bool accepted_ = false;
};

}

// Viewing skips the question, and after a refusal no screen is built.
bool fk_koszty_(const table::FkPoz& line, const SplitDocument& document, SplitMode mode, std::string_view opis)
{
    return (mode == SplitMode::view || is_wanted(line, document, opis)) && SplitScreen{line, document, mode}.run();
}

}
