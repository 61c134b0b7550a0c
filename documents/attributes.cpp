/*
 * Keeps one table that gives each coded attribute of a document type its label, its codes and a
 * text for each code, and serves forms, panels and reports from it. A field finds its entry by
 * name, its code becomes an option number counted from 1, and that number leads back to a code or
 * a text. The form changes the record it is given and opens no transaction, so saving is left to
 * the caller.
 */
#include "documents/attributes.h"

#include "currency/currencies.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/keyboard.h"
#include "platform/text/number.h"

#include <algorithm>
#include <deque>
#include <vector>

namespace dorva {

namespace {

// One position counts in both codes and options, so the two need equal lengths: with codes "10"
// and options Tak and Nie, code 1 is option 1 and code 0 is option 2. An entry without options is
// free text.
struct Attribute {
    Text label;
    std::string_view field, codes; // a code for each option
    std::vector<Text> options;
    int otherwise = 1; // the option for any other code, also for none
};

const std::vector<Attribute>& attributes()
{
    static const std::vector<Attribute> all{
        {"Kierunek operacji:"_t, "oper_kier", "szi", {"Sprzedax`"_t, "Zakup"_t, "Brak kier."_t}, 3},
        {"Znaczenie w obrocie towarowym:"_t,
         "magazyn",
         "01234567",
         {"Nie ma"_t, "Obro`t wewne`trzny"_t, "Obro`t wew. ujemny"_t, "Obro`t zewne`trzny"_t, "Obro`t zew. ujemny"_t,
          "Dokument obcy"_t, "Dokument oferty"_t, "Zamo`wienie"_t}},
        {"Znaczenie w rozrachunkach:"_t,
         "rozrach",
         "012345",
         {"Nie ma"_t, "Dokument zwykl`y"_t, "Dokument korekty"_t, "Dokument zapl`aty"_t, "Dokument przedpl`aty"_t,
          "Dokument ratalny"_t}},
        {"Znaczenie w ksie`dze lub ewidencji ryczal`tu:"_t, "vivuvu", "01", {"Nie ma"_t, "Ma"_t}, 2},
        {"Znaczenie w module FK:"_t, "fk", "01", {"Nie ma"_t, "Ma"_t}, 2},
        {"Znaczenie w module VAT:"_t, "vat", "012", {"Dokument zwykl`y"_t, "Dokument korekty"_t, "Dokument kaucyjny"_t}},
        {"Dewizowy:"_t, "dewizy", "10", {"Tak"_t, "Nie"_t}, 2},
        {"Znaczenie fiskalne:"_t, "fiskalny", "0123", {"Brak"_t, "Paragon"_t, "Odbio`r z kasy"_t, "Obro`t opakowaniami"_t}},
        {"Ceny sprzedax`y na dokumencie:"_t, "bru_net", "0123", {"Wg parametro`w OT"_t, "Po zapytaniu"_t, "NETTO"_t, "BRUTTO"_t}},
        {"Uproszczony sposo`b wys`wietlania dat:"_t, "czy_upr", "TF", {"Tak"_t, "Nie"_t}, 2},
        {"Waluta na dokumencie:"_t, "waluta", "", {}},
        {"Wybo`r kursu waluty:"_t,
         "kurs_walut",
         "0123",
         {"Po zapytaniu"_t, "Kurs zakupu"_t, "Kurs sprzedax`y"_t, "Kurs s`redni"_t}},
        {"Edycja daty dostawy w nagl`o`wku dok.:"_t, "dostawa", "01", {"Nie edytowac`"_t, "Edytowac`"_t}},
        {"Wprowadzanie proporcji zakupo`w mieszanych (VAT):"_t, "zakupmiesz", "01", {"Nie"_t, "Tak"_t}},
        {"Uwzgle`dnic` w pliku JPK_FA:"_t, "uwzg_jpkfa", "TF", {"Tak"_t, "Nie"_t}, 2},
        {"Uwzgle`dnic` w KSeF:"_t, "uwzg_ksef", "012", {"Nie uwzgle`dniac`"_t, "Po zapytaniu"_t, "Uwzgle`dniac`"_t}},
    };
    return all;
}

// One attribute takes one row: sixteen entries from row 6 end at row 21, so a longer table also
// needs a larger area.
constexpr Area area{4, 2, 22, 77};
constexpr int first_row = 6, label_column = 4, value_column = 55;

std::string title(const table::Dokument& type)
{
    return "Atrybuty dokumentu " + type.dokument();
}

// The field must have an entry in the table, because the result of the search is dereferenced
// without a test for the end.
const Attribute& attribute_in(const Field& field)
{
    return *std::ranges::find_if(attributes(), [&](const Attribute& one) { return upper(one.field) == field.name(); });
}

// The number of the option for the code in a field.
int option_in(const Field& field)
{
    // Direction "i" is at position 2 of "szi" and gives option 3; a dewizy code of "x" is not
    // found and gives its otherwise, option 2.
    const Attribute& attribute = attribute_in(field);
    const std::size_t found = attribute.codes.find(field.as_text());
    return found == attribute.codes.npos ? attribute.otherwise : static_cast<int>(found) + 1;
}

void set_option(Field& field, int option)
{
    field.from_text(attribute_in(field).codes.substr(static_cast<std::size_t>(option) - 1, 1));
}

// A field as a form edits it: by options.
struct Option {
    Field* field;
};

// The form handles the option's number as text while the record receives the code: choosing "2"
// for dewizy stores "0".
Edited edited_value(Option& option)
{
    return {'N',
            2,
            0,
            [field = option.field] { return std::to_string(option_in(*field)); },
            [field = option.field](std::string_view chosen) { set_option(*field, static_cast<int>(number_from(chosen))); },
            &option};
}

}

void show_attributes(const table::Dokument& type)
{
    Window window{area, title(type)};
    const Hints hints{"Nacis`nij dowolny klawisz ... "_t};
    int row = first_row;
    for (const Attribute& attribute : attributes()) {
        window.print(row, label_column, attribute.label);
        window.print(row++, value_column, attribute_text(*type.field(attribute.field)), Colour::bold);
    }
    read_key();
}

void edit_attributes(table::Dokument& type)
{
    // Runs on leaving any of the choices, not just the settlement one, because a new direction can
    // break the rule as well. It corrects the record itself and returns true, so leaving the item
    // is never refused.
    const auto only_sales_have_instalments = [&] {
        if (type.rozrach() == settlement_meaning::instalments && type.oper_kier() != "s") {
            message({"Brak mox`liwosci ustawienia dokumentu ratalnego dla kierunko`w operacji"_t, "innych nix` sprzedax` !"_t,
                     "Znaczenie w rozrachunkach zostal`o zmienione na \"Dokument zwykl`y\"."_t});
            type.rozrach = settlement_meaning::regular;
        }
        return true;
    };
    Form form{area, title(type), "\x18\x19-Wybo`r pozycji,F2-Lista,\x1B\x1A SPACE-Zmiana wartos`ci pola,Esc/Ctrl_W-Koniec"_t};
    // A deque keeps references to its elements valid while it grows at the end; edited_value
    // passes on the address of its Option, which a growing vector would move.
    std::deque<Option> chosen;
    int row = first_row;
    for (const Attribute& attribute : attributes()) {
        // Just waluta comes here; it is typed or picked with F2, and a pick without a result keeps
        // the old value.
        if (attribute.options.empty()) {
            form.field(row, label_column, attribute.label, type.waluta)
                .at(row, value_column)
                .picture("XXX")
                .on(key::f2, [&] { type.waluta = pick_currency(type.waluta()).value_or(type.waluta()); })
                .leave([&] { return ok_slo_wal(type.waluta); });
        } else {
            Field& field = *type.field(attribute.field);
            set_option(field, option_in(field)); // a blank or unknown code becomes that of the option shown for it
            form.choice(row, label_column, attribute.label, chosen.emplace_back(&field),
                        {attribute.options.begin(), attribute.options.end()})
                .at(row, value_column)
                .leave(only_sales_have_instalments);
        }
        ++row;
    }
    form.on(key::esc, [&] { form.end(key::ctrl_w); }); // what was chosen holds
    const bool has_register = !blank(type.rodz_ewid()) && !blank(type.nr_ewid());
    // The old direction is taken after the loop above has replaced unknown codes, so that
    // replacement does not count as a change. The question comes up only for a type tied to a
    // register, and a refusal restores the direction alone.
    form.accept([&, before = type.oper_kier()] {
        if (!has_register || type.oper_kier() == before ||
            confirm(false, "Czy zmienic` kierunek dokumentu ?"_t,
                    {"Z wybranym dokumentem jest skojarzony rejestr VAT."_t,
                     "Zmiana kierunku spowoduje, x`e dok. nie be`dzie widziany w module VAT !"_t}))
            return true;
        type.oper_kier = before;
        return false;
    });
    form.run();
}

std::string attribute_text(const Field& field)
{
    const Attribute& attribute = attribute_in(field);
    return attribute.options.empty() ? field.as_text()
                                     : std::string{attribute.options[static_cast<std::size_t>(option_in(field)) - 1]};
}

// Pairs exact codes with texts and has no label for an unknown code, unlike attribute_text, which
// falls back to the otherwise option. An entry without options gives an empty list.
Report::Labels attribute_labels(const Field& field)
{
    const Attribute& attribute = attribute_in(field);
    Report::Labels labels;
    for (std::size_t i = 0; i < attribute.options.size(); ++i)
        labels.emplace_back(attribute.codes.substr(i, 1), attribute.options[i]);
    return labels;
}

}
