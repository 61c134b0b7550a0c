/*
 * Handles two independent classifications of a contractor: the kind, whose ten names are kept in
 * the settings, and the status, whose number and message are kept in the record. A kind appears in
 * three notations, as a choice from 1 to 10, as the stored symbol and as the symbol in reports,
 * and the functions here convert between them. Status numbers run from 0 to 3 and index both the
 * names and the row colours, so these lists must keep the same order.
 */
#include "contractors/statuses.h"

#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/text_editor.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/program.h"
#include "suite/settings/program_options.h"
#include "tables/kontrahe.h"

#include <algorithm>
#include <array>
#include <iterator>

namespace dorva {

// Kinds

constexpr std::size_t name_width = 17;

Lines kind_names()
{
    Lines names;
    for (const auto& name : p_kntst)
        names.push_back(trim(name()));
    return names;
}

void SlStKontr()
{
    if (!ask("Chcesz przeedytowac` statusy kontrahento`w ?"_t, false))
        return;
    Lines names = kind_names();
    Form form{{6, 20, 18, 60}, "Statusy kontrahento`w"_t, "Ctrl_W-Zapis,Esc-Rezygnacja"};
    // The fields edit the elements of `names` in place, so the list must hold ten names and must
    // not grow or shrink while the form exists.
    for (int i = 0; i < 10; ++i) {
        std::string& name = names[static_cast<std::size_t>(i)];
        name = fit(name, name_width);
        form.field(8 + i, 25, "Status " + str(i + 1, 2) + ":", name).at(8 + i, 36);
    }
    form.abandon([] { return confirm(true, "Chcesz wyjs`c` bez zapisania danych?"_t); });
    if (form.run() == key::esc || !confirm(true, "Zapamie`tac` dane?"_t))
        return;
    // The settings change just after the confirmation. The blank put in front of a name is trimmed
    // off again by kind_names().
    for (std::size_t i = 0; i < names.size(); ++i)
        p_kntst[i] = " " + trim(names[i]);
    if (!system_settings.save())
        message("Dane nie zostal`y zapisane !"_t);
}

int kind_number(std::string_view symbol)
{
    // A blank symbol gives 1 and "3" gives 4; NrStKontr() is the inverse.
    return static_cast<int>(number_from(symbol)) + 1;
}

std::string NrStKontr(int kind)
{
    return kind == 1 ? " " : std::to_string(kind - 1);
}

std::string ShStKontr(std::string_view symbol)
{
    // Counts from 0 here. A negative number turns into a huge unsigned one, so the single
    // comparison catches both ends.
    const auto kind = static_cast<std::size_t>(kind_number(symbol)) - 1;
    return kind < std::size(p_kntst) ? kind_names()[kind] : std::string{"Nieokres`lony"_t};
}

std::vector<std::pair<std::string, std::string>> KntStGen(bool with_space)
{
    std::vector<std::pair<std::string, std::string>> labels;
    for (const std::string& name : kind_names()) {
        // The number of labels made so far is the next symbol: "a" for the first, then "1" to "9".
        const std::string symbol = labels.empty() ? "a" : std::to_string(labels.size());
        labels.emplace_back(with_space ? symbol + ' ' : symbol, fit(name, name_width));
    }
    return labels;
}

std::string kind_in_reports(const table::ContractorRecord& contractor)
{
    // Must give the same symbols as KntStGen(), or the value would match no label of the column.
    return contractor.dostawca.empty() ? "a" : contractor.dostawca();
}

// Status

std::string daj_n_stat(int status)
{
    // Holds pointers, so that names changed in the settings are read at the time of the call.
    const std::array names{&p_st_podst, &p_st_info, &p_st_zapyt, &p_st_blok};
    return status >= 0 && status < 4 ? trim((*names[static_cast<std::size_t>(status)])()) : "";
}

void kontr_blok(table::Kontrahe& contractor)
{
    const Reservation reserved{contractor};
    if (!reserved)
        return;
    const int status = contractor.blokada();
    const std::string text = trim(contractor.blok_opis());
    const Lines choices{daj_n_stat(0), daj_n_stat(1), daj_n_stat(2), daj_n_stat(3), "Bez zmian"};
    // The list counts from 1 and the status from 0: status 2 preselects the third line, and "Bez
    // zmian", the fifth, gives 4 and leaves below.
    const int chosen = choose("Status klienta", choices, status + 1) - 1;
    if (chosen < 0 || chosen > 3)
        return;

    std::string new_text = chosen == 0 ? "" : text; // the basic status has no message
    if (chosen != 0)
        edit_text(new_text, "Tekst komunikatu dla statusu: \"" + daj_n_stat(chosen) + "\"");
    new_text = trim(new_text);
    // Nothing is written when both are as before. The basic status chosen again still clears a
    // message that was left in the record.
    if (chosen == status && new_text == text)
        return;

    const auto store = [&] {
        return change_record(contractor, [&] {
            contractor.blokada = chosen;
            contractor.blok_opis = new_text;
        });
    };
    if (!store())
        message("Zmiany statusu nie zostal`y zapisane!"_t);
    else if (chosen == status)
        message("Opis statusu zostal` zapisany!"_t);
    else
        message(chosen == 0 ? "Status zostal` usunie`ty!"_t : "Status zostal` zapisany!"_t);
}

namespace {
constexpr std::array status_colours{Colour::plain, Colour::note, Colour::open, Colour::alert};
}

bool statuses_are_coloured()
{
    constexpr std::array programs{program::settlements, program::sales, program::supervisor};
    return std::ranges::find(programs, std::string_view{qenconfig()}) != programs.end() && rows_are_coloured();
}

Colour ustaw_kolor(const table::ContractorRecord& contractor)
{
    // A value outside the four statuses, a negative one included, gets the plain colour.
    const auto status = static_cast<std::size_t>(contractor.blokada());
    return status < status_colours.size() && statuses_are_coloured() ? status_colours[status] : Colour::plain;
}

void show_status_colours()
{
    std::vector<Legend> legend;
    // The size before the insertion is the number of the status being added.
    for (const Colour colour : status_colours)
        legend.push_back({colour, "Status: \"" + daj_n_stat(static_cast<int>(legend.size())) + "\""});
    show_legend(legend);
}

}
