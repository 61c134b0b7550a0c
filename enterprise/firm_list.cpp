/*
 * Builds the browsing list that the lists of enterprises and of establishments share, and decides
 * by the code of the running program what may be done in it. The constructor lays out the columns
 * and their orders over the caller's record; the offer_ functions then add keys to the screen, and
 * run() shows it. The actions read the record and the marks when a key is pressed, so the caller
 * must keep these alive as long as the list.
 */
#include "enterprise/firm_list.h"

#include "enterprise/enterprise_form.h"
#include "enterprise/firm_card.h"
#include "enterprise/parameters_form.h"
#include "platform/console/dialog.h"
#include "records/bank_accounts.h"
#include "suite/operator.h"
#include "suite/program.h"
#include "suite/settings/program_options.h"
#include "tables/przeds.h"
#include "tax/taxpayers/ownership.h"

#include <algorithm>

namespace dorva {

namespace {

constexpr int top = 2, bottom = 9; // the data of the current record stand below

// What a program may do in these lists. One that is not named here only shows and chooses.
struct Host {
    std::string_view code{};
    bool keeps_registers = false, adds_older_establishments = false, knows_details = true;
};
// DYSTRYB stands here only to lose knows_details. A program missing from the table gets Host{}: no
// right to add or edit, but the details.
constexpr Host hosts[]{
    {program::supervisor, true, true}, {"PODATEK", true, true},          {"BANK", true, true}, {"UMZLEC", true, true},
    {"POMOST", true, false},           {"DYSTRYB", false, false, false},
};

Host host()
{
    const auto found = std::ranges::find(hosts, qenconfig(), &Host::code);
    return found == std::end(hosts) ? Host{} : *found;
}

std::string name_in_short(const table::Firm& record)
{
    // The three characters after the sixtieth tell whether the name goes on: one of 75 letters
    // ends in dots, one of 60 or fewer in three blanks.
    constexpr std::size_t shown = 60;
    const std::string name = record.nazwa();
    return first(name, shown) + (blank(part(name, shown)) ? "   " : "...");
}

}

bool is_supervisor()
{
    return qenconfig() == program::supervisor;
}

bool keeps_registers()
{
    return host().keeps_registers;
}

bool adds_establishments(Screens screens)
{
    // The older screens follow a column of their own in `hosts`: POMOST keeps registers, yet adds
    // no establishments there.
    return screens == Screens::older ? host().adds_older_establishments : host().keeps_registers;
}

bool knows_details()
{
    return host().knows_details;
}

const FirmList::Kind FirmList::enterprises{"Lista przedsie`biorstw"_t, "Nazwa przedsie`biorstwa"_t,
                                           "Aktualne przedsie`biorstwo"_t, "Pozostal`e przedsie`biorstwa"_t};
const FirmList::Kind FirmList::establishments{"Lista zakl`ado`w"_t, "Nazwa zakl`adu"_t, "Aktualny zakl`ad"_t,
                                              "Pozostal`e zakl`ady"_t};

FirmList::FirmList(const Kind& kind, Screens screens, table::Firm& record, const TextField& symbol, std::array<Range, 3> ranges,
                   Condition is_current, Lines* marked)
    : kind_{kind}, screens_{screens}, record_{record}, symbol_{symbol}, marked_{marked}, list_{record, top, bottom},
      screen_{list_, kind.title}
{
    // The action takes copies of range and caption, because `ranges` is gone once the constructor
    // ends. It also holds `this`, so the list must stay where it was built.
    const auto sorted_by = [this](const Range& range, Text caption) { return [=, this] { list_.show(range, caption); }; };
    if (marked)
        list_.column(" ", [this] { return mark_if(std::ranges::count(*marked_, symbol_())); });
    list_.column("Skro`t"_t, record.skrot).entered(sorted_by(ranges[0], "Wg skro`tu"_t));
    list_.column(kind.name, [this] { return name_in_short(record_); }).entered(sorted_by(ranges[1], "Wg nazwy"_t));
    list_.column("Nr", symbol).entered(sorted_by(ranges[2], "Wg wew. numeru"_t));
    if (!is_older() && rows_are_coloured())
        list_.colour([is_current = std::move(is_current)] { return is_current() ? Colour::open : Colour::plain; });
    list_.show(ranges[0], "Wg skro`tu"_t);
    // With marks, column 0 holds the mark and the short name is column 1. Either way the cursor
    // starts on the short name, which is also the first order shown.
    list_.go_to_column(marked ? 1 : 0);
    screen_.details([this](Window& panel) { Show_dorv(panel, panel.area().top + 1, record_); });
}

bool FirmList::may_change_data(const table::Przeds& enterprise) const
{
    return is_older() || !is_supervisor() || allowed_enterprise(enterprise.przeds());
}

void FirmList::offer_data(Screen::Action edit)
{
    const Text parameters = !keeps_registers() ? "F3/F4-Pokax` parametry/dane"_t : is_older() ? "F3-Par"_t : "F3-Parametry"_t;
    screen_.offer({
        {"Ctrl+F1-Informacja", {}, [this] { return !is_older(); }},
        {is_older() ? "Ctrl_F2-B" : "Ctrl+F2-Banki", {key::ctrl_f2}, {}, [this] { Pok_banki(record_); }},
        {parameters, {key::f3}, knows_details, [this] { Zmien_vat(record_, screens_); }},
        {is_older() && is_supervisor() ? "F4-Ed" : "F4-Edycja", {key::f4}, keeps_registers, std::move(edit)},
    });
    // F4 has two actions: the offered one edits, under the condition keeps_registers, and this one
    // has no condition and only shows the data.
    screen_.on({key::f4}, [this] { view_dorv(record_, screens_); });
}

void FirmList::offer_owners(const table::Przeds& enterprise)
{
    // The action holds a reference to `enterprise` and reads it when F7 is pressed, so that table
    // has to outlive the screen.
    screen_.offer({{"F7-Wl`as`ciciel"_t, {key::f7}, knows_details, [this, &enterprise] {
                        if (may_change_data(enterprise))
                            Wlasnosc(enterprise, keeps_registers());
                    }}});
}

// Needs a list that was built with `marked`, since both actions work on marked_ directly.
void FirmList::offer_marks(Text hint, int key, Text hint_of_clearing)
{
    screen_.offer({
        {hint, {key}, {}, [this] { mark(); }},
        {hint_of_clearing, {key::alt_minus}, {}, [this] { marked_->clear(); }},
    });
}

void FirmList::mark()
{
    // A second mark on the same symbol takes it out, so each symbol is held once at most. At 200
    // symbols a new one is refused with a message, while unmarking still works. The list moves on
    // a row in all three cases.
    constexpr std::size_t most = 200;
    if (const auto found = std::ranges::find(*marked_, symbol_()); found != marked_->end())
        marked_->erase(found);
    else if (marked_->size() < most)
        marked_->push_back(symbol_());
    else
        message("Brak mox`liwos`ci zaznaczenia kolejnego elementu !"_t);
    list_.move(1);
}

void FirmList::offer_colours()
{
    screen_.offer({{"Ctrl+K-Opis koloro`w"_t, {key::ctrl_k}, rows_are_coloured, [this] {
                        show_legend({{Colour::open, kind_.current}, {Colour::plain, kind_.others}});
                    }}});
}

int FirmList::run(Text hint)
{
    screen_.hints(hint);
    return screen_.run();
}

}
