/*
 * Runs the secondary windows of a contractor's form: additional data, address for letters, full
 * name and the reason for entering personal data. The two larger forms bind their fields straight
 * to the record they are given, so typed values are in it even when the user gives up. Callers
 * therefore pass a copy and take it over only on true. The full name and the reason are edited in
 * a local string instead and written back at the end. The read-only view of the additional data
 * prints the values itself, without a form.
 */
#include "contractors/contractor_details.h"

#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/keyboard.h"
#include "platform/console/text_editor.h"
#include "platform/text/number.h"
#include "records/dictionaries.h"
#include "records/identifiers.h"
#include "suite/ask.h"
#include "tables/kontrahe.h"

namespace dorva {

namespace {

// A condition for `editable` that makes a field show its value without accepting input.
constexpr bool never()
{
    return false;
}

// Builds a leave rule for a numeric field. It keeps a reference to the field, so the record must
// outlive the form; reading through as_text lets one rule serve fields of different numeric types.
std::function<bool()> not_negative(const Field& number, Text refusal)
{
    return [&number, refusal] {
        const bool is_right = number_from(number.as_text()) >= 0;
        if (!is_right)
            message(refusal);
        return is_right;
    };
}

// The position is the stored value of konc_blok: 0, 1 or 2. Reordering the texts would change the
// meaning of stored records.
const Lines blockings{"Nie blokowac`"_t, "Po zapytaniu", "Blokowac`"_t}; // of a contractor without a concession

struct AdditionalData : Form {
    // Only `blocking` is a copy, because the choice counts from 1 while konc_blok counts from 0: a
    // stored 2 becomes 3 and selects the third text. The other values are edited in the record
    // directly.
    explicit AdditionalData(table::Kontrahe& record)
        : Form{{3, 3, 22, 75}, "Dodatkowe dane kontrahenta", confirm_hints}, blocking{record.konc_blok() + 1}
    {
        field(5, 6, "Data:   ", record.data);
        field(5, 27, "Kontrahent obje`ty RODO: "_t, record.rodo);
        // The label takes eight characters from column 6, so the value begins in column 14, where
        // the second line of remarks is placed too. Its 61 characters end in column 74, just
        // inside the frame in column 75.
        field(6, 6, "Uwagi:  ", record.uwagi1).picture("@S61");
        field(7, 14, "", record.uwagi2).picture("@S61");
        // An unchanged PESEL passes without validation, so a contractor with an old irregular
        // number can still be edited.
        field(8, 6, "PESEL:              ", record.pesel).leave([&](const std::string& before) {
            return record.pesel() == before || vPesel(record.pesel());
        });
        field(9, 6, "Nr dow. tox`samos`ci: "_t, record.dow_os);
        field(10, 6, "Data wydania:       ", record.data_wyd);
        field(11, 6, "Organ wydaja`cy:     "_t, record.organ_wyd);
        field(12, 6, "GLN:    ", record.iln);
        field(12, 29, "Kod kraju: ", record.kod_kraju);
        field(13, 6, "Termin pl`atnos`ci (dni): "_t, record.termin_pla)
            .leave(not_negative(record.termin_pla, "Termnin pl`atnos`ci nie mox`e byc` mniejszy nix` 0!"_t));
        field(13, 35, "Forma pl`atnos`ci: "_t, record.forma_pl).on(key::f2, [&] { daj_forknt(record.forma_pl); }).leave([&] {
            return ok_forknt(record.forma_pl);
        });
        field(14, 6, "Limit salda opakowan`:   "_t, record.op_limit)
            .leave(not_negative(record.op_limit, "Limit nie mox`e byc mniejszy nix` ZERO !"_t));
        field(15, 6, "Procent salda opakowan`: "_t, record.op_limit_p)
            .leave(not_negative(record.op_limit_p, "Procent limitu nie mox`e byc mniejszy nix` ZERO !"_t));
        field(16, 6, "Data wax`nos`ci koncesji: "_t, record.konc_datak);
        field(17, 6, "Opis koncesji: ", record.konc_opis).picture("@S50");
        choice(18, 6, "Sposo`b blokowania kontrahenta bez koncesji: "_t, blocking, blockings);
        field(19, 6, "Symbol sklepu (PSS Kalmora): ", record.symb_sklep);
        field(19, 44, "Kod zagraniczny: ", record.kod_zagr);
        field(20, 6, "Identyf. EOID: ", record.eu_id);
        accept([&] { return ok_forknt(record.forma_pl); }); // a stored form of payment may have left the dictionary since
    }

    int blocking; // counted from 1
};

}

bool kontr_dod(table::Kontrahe& edited)
{
    AdditionalData form{edited};
    if (form.run() == key::esc)
        return false;
    // Turns the choice back into the stored count from 0. This happens only after a confirmed
    // form, unlike the fields, which have already changed the record.
    edited.konc_blok = form.blocking - 1;
    return true;
}

void show_dod(const table::Kontrahe& contractor)
{
    Window window{{3, 5, 20, 75}, "Dodatkowe dane kontrahenta"};
    int row = 4;
    // Moves down before printing, so the first value is in row 5. The fifteen calls below end in
    // row 19, above the frame in row 20; another line needs a taller window.
    const auto tell = [&](Text label, int column, std::string_view value) {
        window.print(++row, 6, label);
        window.print(row, column, value, Colour::bold);
    };
    // Keeps a remark within 61 characters: a text of 62 is cut to 57 and gets the four characters
    // " ...", which makes 61 again.
    const auto remark = [](const std::string& text) { return text.size() > 61 ? first(text, 57) + " ..." : text; };
    // The cast turns a negative value into a very large one, so a single comparison with the size
    // of `blockings` catches values on both sides; such a value is shown as blank.
    const auto blocking = static_cast<std::size_t>(contractor.konc_blok());
    tell("E-mail: "_t, 14, contractor.email());
    tell("Data: "_t, 14, contractor.data().text());
    tell("Uwagi: "_t, 14, remark(trim(contractor.uwagi1())));
    tell(""_t, 14, remark(trim(contractor.uwagi2())));
    tell("PESEL: "_t, 26, contractor.pesel());
    tell("Nr dow. tox`samos`ci: "_t, 26, contractor.dow_os());
    tell("Data wydania: "_t, 26, contractor.data_wyd().text());
    tell("Organ wydaja`cy: "_t, 26, contractor.organ_wyd());
    tell("GLN: "_t, 14, contractor.iln());
    tell("Termin pl`atnos`ci (dni): "_t, 30, str(contractor.termin_pla(), 3));
    tell("Limit salda opakowan`: "_t, 28, str(contractor.op_limit(), 13, 2));
    tell("Procent salda opakowan`: "_t, 30, str(contractor.op_limit_p(), 6, 2));
    tell("Opis koncesji: "_t, 21, shortened(trim(contractor.konc_opis()), 50));
    tell("Sposo`b blokowania kontrahenta bez koncesji: "_t, 51, blocking < blockings.size() ? blockings[blocking] : "");
    tell("Symbol sklepu (PSS Kalmora): "_t, 35, contractor.symb_sklep());
    // `row` is still that of the shop symbol, so the foreign code stands beside it.
    window.labelled(row, 44, "Kod zagraniczny: ", contractor.kod_zagr());
    const Hints hints{"Nacis`nij dowolny klawisz"_t};
    read_key();
}

// False means either that the user declined the opening question or left the form with Esc. In the
// first case the record is unchanged, in the second it may hold typed or cleared values.
bool adr_koresp(table::Kontrahe& edited)
{
    if (!ask("Przeprowadzic` edycje` danych teleadresowych do korespondencji?"_t))
        return false;

    Form form{{11, 1, 21, 78}, "Adres do korespondencji", "Enter/Ctrl_W-Potwierdzenie,F8-Wyczyszczenie danych,Esc-Rezygnacja"};
    form.field(13, 2, "Skro`t: "_t, edited.skrot).editable(never);
    form.field(14, 2, "Nazwa: ", edited.nazwa).editable(never);
    form.field(15, 2, "NIP: ", edited.nip).editable(never);
    form.field(15, 27, "Regon: ", edited.regon).editable(never);
    form.field(16, 2, "Ulica: ", edited.korulica);
    form.field(16, 38, "Nr domu: ", edited.kornr_d);
    form.field(16, 57, "Nr mieszkania: ", edited.kornr_m);
    form.field(17, 2, "Miejscowos`c`:"_t, edited.kormiasto);
    form.field(17, 50, "Numer licencji: ", edited.numer_lic);
    form.field(18, 2, "Kod: ", edited.korkod).picture(postal_picture);
    form.field(18, 16, "Poczta: ", edited.korpoczta);
    form.field(19, 2, "Skrytka: ", edited.korskrytka);
    form.field(19, 34, "Tel: ", edited.kortel);
    form.field(19, 56, "Fax: ", edited.korfax);
    form.field(20, 2, "Nazwa alternatywna: ", edited.koralias).picture("@S46");
    // Clears the same eleven fields that can be edited above, including the licence number and the
    // alternative name. A new editable field has to be added to this list as well. The clearing
    // acts on the record at once, and the form still has to be confirmed.
    form.on(key::f8, [&] {
        if (ask("Chcesz wyczys`cic` dane teleadresowe ?"_t, false))
            for (TextField* field :
                 {&edited.korulica, &edited.kornr_d, &edited.kornr_m, &edited.kormiasto, &edited.numer_lic, &edited.korkod,
                  &edited.korpoczta, &edited.korskrytka, &edited.kortel, &edited.korfax, &edited.koralias})
                *field = "";
    });
    form.abandon(leave_form);
    return form.run() != key::esc;
}

bool ed_duza_nazwa(table::Kontrahe& edited)
{
    // The editor works on a string of its own, so an abandoned edit does not touch the record.
    std::string name = edited.nazwapelna();
    const bool changed = edit_text(name, "Pel`na nazwa kontrahenta: "_t + trim(edited.skrot()));
    if (changed)
        edited.nazwapelna = name;
    return changed;
}

bool PowodWpr(std::string& reason, std::string_view what)
{
    // The offered reason is brought to 50 characters first, which also fixes the length of what
    // the field can return.
    std::string typed = fit(reason, 50);
    Form form{{8, 5, 11, 75}, "Powo`d wprowadzenia nowego "_t + std::string{what}, confirm_hints};
    // Leaving the field needs a confirmation, worded by whether the text is blank. Agreeing to
    // leave with a blank text ends in false below, like Esc, and `reason` keeps its old value.
    form.field(10, 7, "Powo`d: "_t, typed).leave([&] {
        return confirm(true, blank(typed) ? "Tres`c` powodu jest pusta, dane nie zostana` zapisane.Czy wyjs`c` bez zapisu?"_t
                                          : "Czy ostatecznie zatwierdzasz powo`d wprowadzenia danych ?"_t);
    });
    if (form.run() == key::esc || blank(typed))
        return false;
    reason = typed;
    return true;
}

}
