/*
 * Runs the screen of document types: a list, a panel with details of the current type, and keys
 * for editing, deleting, copying, renumbering and printing. edit_types owns the list's record and
 * hands it to the actions on a chosen type, while those on the whole set use cursors of their own
 * and leave the list where it is. An establishment first gets its standard set with F7; until then
 * add refuses new types. Each change of the whole set has a single commit at its end.
 */
#include "documents/editor.h"

#include "currency/rates.h"
#include "documents/attributes.h"
#include "documents/deletion.h"
#include "documents/print_formats.h"
#include "documents/type_form.h"
#include "documents/types.h"
#include "documents/vat_registers.h"
#include "enterprise/pattern.h"
#include "platform/console/dialog.h"
#include "platform/console/screen.h"
#include "platform/print/report.h"
#include "platform/table/transaction.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "tables/poz_fakt.h"

namespace dorva {

namespace {

// Serves both the screen and the list in print_list, so a column changed here changes in both.
void show_types(Browse& list, const table::Dokument& type)
{
    list.column("Symbol", type.dokument);
    list.column("Nazwa dokumentu", [&] { return display(type.nazwa_dok()); });
    list.column("Ost.nr", type.nr_dow_os);
    list.column("Typ ewidencji VAT", [&] { return Rodz_ewid(type.rodz_ewid()); });
    // The description is padded to the field's full width, so that the numbers behind it line up.
    list.column("Nazwa rejestru VAT / Nr wew. ewidencji", [&] {
        return fit(display(type.opis_ewid()), static_cast<std::size_t>(type.opis_ewid.width())) + ' ' + type.nr_ewid();
    });
}

// Searches with a cursor of its own, because add and copy_standard_types call it while the list
// stands on its record. Types without the dorvowy mark do not count.
bool has_standard_types()
{
    table::Dokument type;
    return !type.by_symbol.range(p_przds, p_zkld).where([&] { return type.dorvowy(); }).empty();
}

void show_details(Window& panel, const table::Dokument& type, const TypeVariant& variant)
{
    constexpr int left = 4, formats = 34, legend = 57;
    const int top = panel.area().top + 1;
    panel.print(top, left, "Szablon nr dokumentu");
    panel.print(top + 1, left, first(type.szablon(), static_cast<std::size_t>(variant.template_columns)), Colour::bold);
    panel.labelled(top + 2, left, "Symbol waluty  ", type.waluta());
    // For a blank or Polish currency the label stays and its value is empty, whatever code
    // kurs_walut holds.
    const bool is_foreign = !blank(type.waluta()) && !is_pln(type.waluta());
    panel.labelled(top + 3, left, "Kurs  ", is_foreign ? attribute_text(type.kurs_walut) : "");

    const TextField* const codes[]{&type.rodz_fa, &type.rodz_fa_2, &type.rodz_fa_3, &type.rodz_fa_4};
    // Places the heading so that the last format lands on top + 4: with four formats it stands on
    // top, with two on top + 2. The array above allows for four at most.
    int row = top + 4 - variant.formats;
    panel.print(row, formats, "Nazwa formatu");
    for (int i = 0; i < variant.formats; ++i) {
        ++row;
        panel.labelled(row, formats, std::to_string(i + 1) + ". ", format_name((*codes[i])()));
    }

    // These are the marks that numbering.cpp replaces in a template, so a mark changed there has
    // to change here too.
    constexpr std::string_view signs[]{"*    - cyfra numeru", "#    - dowolny znak", "!!   - 2 cyfry roku", "!!!! - 4 cyfry roku",
                                       "@@   - 2 cyfry mies"};
    for (row = top; const std::string_view sign : signs)
        panel.print(row++, legend, sign);
}

// Two checks protect a type: one of the standard set is refused here, and kas_dokum refuses one
// that is in use.
void remove(table::Dokument& type)
{
    if (type.dorvowy())
        message("Kasowac` mox`na tylko dokumenty niestandardowe !"_t);
    else if (confirm(false, "Czy skasowac` wskazany dokument ?"_t))
        kas_dokum(type);
}

void add(table::Dokument& type, const TypeVariant& variant)
{
    if (!has_standard_types())
        message("Wybrany zakl`ad nie posiada jeszcze standardowego zestawu dokumento`w !"_t);
    else if (ask("Czy dodac` nowy dokument ?"_t))
        edycja1_d(type, TypeFrom::nothing, variant);
}

void copy_standard_types()
{
    if (has_standard_types())
        return message("Wybrany zakl`ad posiada jux` standardowy zestaw dokumento`w !"_t);
    if (!ask("Czy dla wybranego zakl`adu skopiowac` standardowy zestaw dokumento`w ?"_t))
        return;
    const auto copy = [] {
        const Notice notice{"kopiowanie standardowego zestawu dokumento`w ..."_t};
        table::Dokument types;
        table::PozFakt formats;
        if (!has_standards(types) || !has_standards(formats))
            return false;
        Transaction change;
        // The test for a standard set is repeated under the lock, because another user may have
        // copied it while the question was open. Each step runs only if the one before succeeded,
        // so a failure skips the commit for both tables.
        return change.lock_all(types) && !has_standard_types() && Standardy(types, p_przds(), p_zkld()) &&
               Standardy(formats, p_przds(), p_zkld()) && change.commit();
    };
    if (copy())
        report_success("Standardowy zestaw dokumento`w zostal` skopiowany !"_t);
}

void begin_numbers_anew()
{
    if (!confirm(false, "Czy wszystkim dokumentom nadac` ostatni nr ro`wny 0 ?"_t))
        return;
    const auto clear = [] {
        const Notice notice{"zerowanie ostatnich nr dowodo`w ..."_t};
        table::Dokument type;
        Transaction change;
        // Takes in the establishment's types whether standard or not, and locks each before
        // changing it. One failed lock returns ahead of the single commit, so the zeros already
        // set are not committed.
        Range all = type.by_symbol.range(p_przds, p_zkld);
        while (all.next()) {
            if (!change.lock(type))
                return false;
            type.nr_dow_os = 0;
        }
        return change.commit();
    };
    if (clear())
        report_success("Ostatnie numery wszystkich dokumento`w zostal`y wyzerowane !"_t);
}

void print_list()
{
    table::Dokument type;
    table::PozFakt format;
    Report report{".dok", {"Wykaz dokumento`w"_t, "P: " + p_nazwa_p(), "Z: " + p_nazwa_z()}};
    report.order("Symbolu dok.", [&] { return type.by_symbol.range(p_przds, p_zkld); });
    report.order("Kierunku (s/z/i) i symbolu dok.", [&] { return type.by_direction.range(p_przds, p_zkld); });
    report.list([&](Browse& list) { show_types(list, type); });
    // Follows the first format code alone, so the two format columns say nothing of rodz_fa_2 to
    // rodz_fa_4.
    report.related([&] { format.by_code.seek(p_przds, p_zkld, type.rodz_fa); });
    report.caption([&] { return "Dok: " + type.dokument(); });

    report.column("Symbol dok.", type.dokument);
    report.column("Nazwa dok.", [&] { return display(type.nazwa_dok()); });
    report.column("Typ ewidencji", [&] { return Rodz_ewid(type.rodz_ewid()); });
    report.column("Nazwa rejestru VAT", [&] { return display(type.opis_ewid()); });
    report.column("Nr ewid.", type.nr_ewid);
    report.column("Ost. nr dok.", type.nr_dow_os).not_totalled();
    report.column("Szablon", type.szablon);
    report.column("Dorvowy", type.dorvowy);
    report.column("Nazwa formatu", [&] { return display(format.nazwa_fa()); });
    report.column("Nazwa pliku formatu", format.plik);
    report.column("Kierunek dok.", type.oper_kier).labels({{"s", "Sprzedax`"_t}, {"z", "Zakup"}, {"i", "Inny"}});
    // The field has to be listed in attributes.cpp, where its labels come from.
    const auto coded = [&](Text heading, const TextField& field) {
        report.column(heading, field).labels(attribute_labels(field));
    };
    coded("Status w module OBRO`T TOWAROWY"_t, type.magazyn);
    coded("Status w module ROZRACHUNKI"_t, type.rozrach);
    coded("Znaczenie w module KSIE`GA"_t, type.vivuvu);
    coded("Znaczenie w module FK"_t, type.fk);
    coded("Czy dok. dewizowy ?"_t, type.dewizy);
    // Labels match exact codes, so an empty field is given as "0" to come out as Brak.
    report.column("Znaczenie fiskalne", [&] { return type.fiskalny.empty() ? std::string{"0"} : type.fiskalny(); })
        .labels(attribute_labels(type.fiskalny));
    report.print({"Symbol dok.", "Nazwa dok."});
}

void edit_types(const TypeVariant& variant)
{
    table::Dokument type;
    if (!open_tables({&type, &poz_fakt}))
        return;
    Browse list{type, 3, 13};
    show_types(list, type);
    list.freeze(1);
    list.show(type.by_symbol.range(p_przds, p_zkld), "Wg symbolu dokumentu");

    Screen screen{list, "Dokumenty",
                  "F2-Atr,F3-Sel,F6-Wydr,F7-Stand,Enter/F4-Edyt,Ins-Dod,Ctrl+Ins-Tworzenie dokumentu na podstawie "
                  "biex`a`cego,Alt+F4-Edycja danych dodatkowych,Del/F8-Kas,F9-Nr,Esc/Ctrl_W-Wyjs`cie"_t};
    screen.details([&](Window& panel) { show_details(panel, type, variant); });
    screen.may_leave(leave_screen);
    // Binds keys that need at least one type in the list. Ins and F7 are bound without this
    // condition below, since F7 is what fills an empty list.
    const auto on_type = [&](std::initializer_list<int> keys, std::function<void()> action) {
        screen.on(keys, std::move(action), [&] { return !list.empty(); });
    };
    on_type({key::f2}, [&] { show_attributes(type); });
    on_type({key::f3}, [&] { list.select(); });
    on_type({key::enter, key::f4}, [&] {
        // Reserved before the question and held until edycja1_d returns; if the reservation fails,
        // nothing is asked.
        const Reservation reserved{type};
        if (reserved && ask("Czy dokonac` edycji dokumentu ?"_t))
            edycja1_d(type, TypeFrom::record, variant);
    });
    on_type({key::alt_f4}, [&] {
        if (ask("Czy dokonac` edycji daych dodatkowych dokumentu ?"_t))
            ed_dok_dod(type);
    });
    on_type({key::del, key::f8}, [&] { remove(type); });
    on_type({key::ctrl_ins}, [&] {
        if (ask("Czy utworzyc` nowy dokument na podstawie biex`a`cego ?"_t))
            edycja1_d(type, TypeFrom::current, variant);
    });
    on_type({key::f6}, print_list);
    on_type({key::f9}, begin_numbers_anew);
    screen.on({key::ins}, [&] { add(type, variant); });
    screen.on({key::f7}, copy_standard_types);
    screen.run();
}

}

void edyc_dok()
{
    // Any value but 4 gives the variant with two formats.
    edit_types(p_formaty() == 4 ? four_formats : two_formats);
}

void t_edyc_dok()
{
    edit_types(four_formats);
}

}
