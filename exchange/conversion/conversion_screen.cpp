/*
 * Shows the conversion table as a menu, lets its entries be edited and stores them in the settings
 * of the running program. variant_of_running_program() picks the setting and the editable source
 * types for both reading and saving. fxml_par1() changes a working copy and keeps the table as
 * first shown, and save() compares the two to find what the user changed. Nothing is stored before
 * the user confirms it.
 */
#include "exchange/conversion/conversion_screen.h"

#include "exchange/conversion/conversion_form.h"
#include "exchange/e_commerce.h"
#include "platform/console/keys.h"
#include "platform/console/menu.h"
#include "suite/ask.h"
#include "suite/program.h"

namespace dorva {

namespace {

constexpr Text not_saved = "Ustawienia konwersji nie zostal`y zapamie`tane!"_t;

// The stored setting must belong to the set named beside it, because save() changes the one and
// writes the other.
struct Variant {
    SettingSet& settings;
    Setting<std::string>& stored;
    std::string_view editable; // codes of source types
};

Variant variant_of_running_program()
{
    return qenconfig() == program::supervisor ? Variant{eh, eh_i_imkonw, "ZA"} : Variant{fxml, fxml_imkon, "FV WZ PW WW ZA"};
}

// Stores the entries that the user has changed; another station may have saved the others. False when the file cannot be written.
bool save(const ConversionTable& edited, const ConversionTable& shown, const Variant& variant)
{
    // Loads the set again, so that merging starts from what is stored now and not from what the
    // screen showed at first.
    const Loaded settings{variant.settings, p_przds(), p_zkld()};
    const std::string before = variant.stored();
    ConversionTable table = daj_t_konw(before);
    for (std::size_t line = 0; line < table.size(); ++line)
        if (edited[line] != shown[line])
            table[line] = edited[line];
    variant.stored = konw2string(table);
    if (!variant.settings.save()) {
        // Puts the old text back, so that the value in memory does not differ from the file that
        // could not be written.
        variant.stored = before;
        return refuse({not_saved});
    }
    report_success("Ustawienia konwersji zostal`y zapamie`tane!"_t);
    return true;
}

}

ConversionTable daj_t_konw()
{
    const Variant variant = variant_of_running_program();
    const Loaded settings{variant.settings, p_przds(), p_zkld()};
    return daj_t_konw(variant.stored());
}

void fxml_par1()
{
    const Variant variant = variant_of_running_program();
    const ConversionTable defaults = daj_t_konw(konw2string());
    // Entries begin with the two-letter code of their source type; the codes are read from the
    // defaults, so the table must have the same order of lines.
    const auto code_of = [&](std::size_t line) { return first(defaults[line], 2); };
    const ConversionTable shown = daj_t_konw();
    ConversionTable table = shown;

    Menu list;
    list.title = "Definiowanie konwersji dokumento`w"_t;
    list.hints = "F4-Edycja parametro`w,F2-Parametry domys`lne,Ctrl+Enter/Ctrl_W-Wyjs`cie z zapisem"_t;
    list.end_keys = {key::f4, key::f2, key::ctrl_enter, key::ctrl_w};
    for (std::size_t line = 0; line < table.size(); ++line)
        list.enabled.push_back(variant.editable.find(code_of(line)) != std::string_view::npos);

    while (true) {
        // Made anew in each round, since an edit or the defaults may have changed the table.
        list.lines = daj_doki_mem(table);
        list.preselected = list.run();
        switch (list.ended_by) {
        case key::esc:
            if (ask("Chcesz wyjs`c` bez zapisania parametro`w ?"_t))
                return report_success(not_saved);
            break;
        case key::ctrl_enter:
        case key::ctrl_w:
            // Answering no leaves the screen without saving, while a failed save returns to the
            // list with the edits intact.
            if (!ask("Zapisac` ustawienia konwersji dla dokumento`w ?"_t))
                return report_success(not_saved);
            if (save(table, shown, variant))
                return;
            break;
        case key::f2:
            if (ask("Wprowadzic` parametry domys`lne konwersji ?"_t)) {
                // Replaces the working copy alone; the stored table changes when the user saves.
                table = defaults;
                list.preselected = 1;
                report_success("Parametry domys`lne zostal`y wprowadzone !"_t);
            }
            break;
        default:
            // The menu counts its lines from 1, the table from 0.
            const auto line = static_cast<std::size_t>(list.preselected - 1);
            if (ask("Edytowac` parametry konwersji dla dokumento`w typu: \""_t + code_of(line) + "\" ?"))
                ed_par_konw(table[line]);
        }
    }
}

}
