/*
 * Keeps the user's choice of rates as a text file of rate numbers and as loaded_order, the copy in
 * memory that the query functions share. ini_rykol has to fill that copy before lengths and
 * positions mean anything; ry_wer_kol drops the rates without a percentage from it, not from the
 * file. rybrowskol gathers the rates that have a percentage and lets OrderEditor work on an order
 * of its own, which replaces loaded_order when the screen is left with a successful save.
 */
#include "tax/law/rate_order.h"

#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/screen.h"
#include "platform/files/files.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "tables/rycz_sta.h"
#include "tax/law/flat_rates.h"

#include <algorithm>
#include <charconv>

namespace dorva {

namespace {

constexpr Text source_of_rates = "Stawki nowego roku dorva-setup wczytuje z pliku rycz_sta.tsv."_t;

RateOrder loaded_order;

std::string order_folder()
{
    return folder_of_settings() + "STAWKI\\";
}

// A rate number on each line.
std::string order_file()
{
    return order_folder() + "ry" + replaced(p_przds(), " ", "_") + p_zkld() + '.' + part(qen_data().year_key(), 1);
}

// A missing file gives an empty order. A line that does not begin with a number is skipped, and
// text behind the number is ignored.
RateOrder read_order()
{
    RateOrder order;
    for (const std::string& line : read_lines(order_file()).value_or(Lines{}))
        if (int rate = 0; std::from_chars(line.data(), line.data() + line.size(), rate).ec == std::errc{})
            order.push_back(rate);
    return order;
}

bool write_order(const RateOrder& order)
{
    Lines lines;
    for (const int rate : order)
        lines.push_back(std::to_string(rate));
    return make_folders(order_folder()) && write_lines(order_file(), lines);
}

int position_in(const RateOrder& order, int rate)
{
    const auto found = std::ranges::find(order, rate);
    return found != order.end() ? static_cast<int>(found - order.begin()) + 1 : 0;
}

// Once rate 0 is in the order, the keys keep it last.
class OrderEditor {
public:
    OrderEditor(const table::RyczSta& year, RateOrder active) : year_{year}, active_{std::move(active)} {}
    void run();

private:
    int rate() const { return active_[row_]; }
    std::string percent() const { return str(year_.rycz[rate()](), 5, 2); }
    bool has(int rate) const { return position_in(order_, rate) != 0; }

    void read();
    bool save() const;
    void toggle();
    void complete();
    void insert();

    // Stands on the record of the working year; percent() reads through it, so the cursor must not
    // move while the screen is open.
    const table::RyczSta& year_;
    RateOrder active_; // the rates that have a percentage, ascending
    RateOrder order_;
    std::size_t row_ = 0;
    int typed_position_ = 0;
};

void OrderEditor::run()
{
    read();
    Browse list{[&] { return active_.size(); }, row_, 3, 16};
    list.column("Stawki", [&] { return "Stawka " + str(rate()); });
    list.column("Procent;%", [&] { return percent(); });
    list.column("Kolejnos`c`;stawek"_t, [&] { return has(rate()) ? mark_sign() + str(position_in(order_, rate()), 3) : "    "; });

    Screen screen{list, "Stawki ryczal`tu"_t,
                  "Ins-Zazn,Ctrl_Ins-Wstaw,F2-Zapis,Ctrl_F2-Odczyt,Enter/Ctrl_W/Ctrl_Enter-Wyjs`cie z zapisem,Esc-Wyjs`cie"_t};
    screen.details([](Window& panel) {
        panel.print(19, 2, fit_centre("W oknie przegla`du wys`wietlane sa` tylko stawki"_t, 76));
        panel.print(20, 2, fit_centre("uaktywnione w module ZIZIVAZE !", 76));
        caption("Wybierz stawki");
    });
    screen.on({key::enter, key::ctrl_w, key::ctrl_enter}, [&] {
        if (!save())
            return;
        loaded_order = order_;
        screen.leave();
    });
    screen.on({key::ins}, [&] {
        toggle();
        list.move(1);
    });
    screen.on({key::ctrl_ins}, [&] { insert(); });
    screen.on({key::plus}, [&] { complete(); });
    screen.on({key::minus}, [&] { order_.clear(); });
    screen.on({key::f2}, [&] { save(); });
    screen.on({key::ctrl_f2}, [&] { read(); });
    screen.run();
}

void OrderEditor::read()
{
    order_ = read_order();
    // The file may name rates that have no percentage now; no row of the list could show them.
    std::erase_if(order_, [&](int rate) { return position_in(active_, rate) == 0; });
}

bool OrderEditor::save() const
{
    const bool saved = write_order(order_);
    message(saved ? "Stawki zostal`y zapisane !"_t : "Stawki nie zostal`y zapisane !"_t);
    return saved;
}

void OrderEditor::toggle()
{
    // A rate in the order is taken out; an absent one goes to the end, but before rate 0: with 5
    // added, 2 3 0 becomes 2 3 5 0.
    if (std::erase(order_, rate()) == 0)
        order_.insert(order_.end() - (has(0) ? 1 : 0), rate());
}

void OrderEditor::complete()
{
    // Rate 0 is cut off first so that the missing rates can be added behind the chosen ones: with
    // 0 1 2 3 active, 3 0 becomes 3, then 3 1 2, then 3 1 2 0.
    order_.erase(std::ranges::find(order_, 0), order_.end());
    for (const int rate : active_)
        if (rate != 0 && !has(rate))
            order_.push_back(rate);
    // active_ is ascending and not empty, so rate 0 can only be its first.
    if (active_.front() == 0)
        order_.push_back(0);
}

void OrderEditor::insert()
{
    if (rate() == 0 || has(rate()))
        return;
    // Counts the places before rate 0. The new rate takes the typed place and pushes the rest
    // back: 5 at place 1 of 4 2 0 gives 5 4 2 0.
    const int last = static_cast<int>(order_.size()) - (!order_.empty() && order_.back() == 0 ? 1 : 0);
    if (last == 0) // there is only one place to choose from
        return toggle();
    Form form{{10, 20, 14, 59}, "Podaj numer", confirm_hints};
    form.label(12, 23, "Stawka " + str(rate()) + ":       %");
    form.label(12, 33, percent(), Colour::bold);
    form.field(13, 23, "Podaj numer pomie`dzy   1 .. "_t + str(last) + "  ", typed_position_).picture("99").leave([&] {
        return typed_position_ >= 1 && typed_position_ <= last;
    });
    if (form.run() != key::esc)
        order_.insert(order_.begin() + typed_position_ - 1, rate());
}

}

void ini_rykol()
{
    loaded_order = read_order();
}

RateOrder ry_wer_kol()
{
    // The range is tested first because the number comes from a file and indexes ry_staw. A
    // percentage that rounds to 0.00 counts as none.
    std::erase_if(loaded_order,
                  [](int rate) { return is_flat_rate(rate) && round_to(ry_staw[static_cast<std::size_t>(rate)], 2) == 0; });
    return loaded_order;
}

int len_kolej()
{
    return static_cast<int>(loaded_order.size());
}

int ry_kolej(int position)
{
    // at() throws for a position outside the order, 0 included, since position - 1 then wraps to a
    // huge index.
    return loaded_order.at(static_cast<std::size_t>(position - 1));
}

int ry_ascan(int rate)
{
    return position_in(loaded_order, rate);
}

bool rybrowskol()
{
    const int year = qen_data().year();
    if (year < 2022)
        return refuse({"Opcja ustalania kolejnos`ci stawek doste`pna jest od roku 2022."_t});
    table::RyczSta rates;
    if (!open_tables({&rates}))
        return false;
    if (!rates.by_year.seek(year))
        return refuse({"Brak zdefiniowanych stawek na rok " + str(year, 4) + ".",
                       "Przejdz` do modul`u ZIZIVAZE i zdefiniuj stawki."_t, source_of_rates});
    RateOrder active;
    for (int rate = 0; rate < flat_rate_count; ++rate)
        if (rates.rycz[rate]() > 0)
            active.push_back(rate);
    if (active.empty())
        return refuse({"Brak okres`lenia procentu dla stawek na rok "_t + str(year, 4) + ".",
                       "Przejdz` do modul`u ZIZIVAZE i zdefiniuj procenty dla stawek."_t, source_of_rates});
    OrderEditor{rates, std::move(active)}.run();
    return true;
}

}
