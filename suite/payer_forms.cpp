/*
 * Edits a payer's further data, which lie in one record under the payer's kind and number, through
 * forms that a PayerForm describes. run() draws the frame, lets the form lay out its items over a
 * detached copy, and hands the confirmed copy to a callback. For a payer with a number that
 * callback is store(), which writes the record in a transaction; for a draft it only updates the
 * caller's record, and store_payer_draft() writes it once the number is known. The row count in a
 * PayerForm must match the items that its layout adds, since the frame is sized before they exist.
 */
#include "suite/payer_forms.h"

#include "platform/console/form.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "tables/kedudane.h"
#include "tables/keduzakl.h"
#include "tables/slownik.h"

#include <optional>

namespace dorva {

namespace {

// Adds items one below the other, their values in one column.
class Rows {
public:
    explicit Rows(Form& form) : form_{form} {}

    template <class T> Item<T>& add(Text label, T& value) { return form_.field(row_++, payer_column, aligned(label), value); }
    void add(Text label, WholeField& value, const Codes& codes)
    {
        form_.coded(row_++, payer_column, aligned(label), value, codes);
    }
    // The row counts as used whatever the caller puts there, so the items after it keep their
    // places.
    int skip() { return row_++; } // gives a row to the caller

    // The one width for labels is what lines the values up: they begin at column 5 + 31 = 36.
    static std::string aligned(Text label) { return fit_right(label + ": ", 31); }

private:
    Form& form_;
    int row_ = first_payer_row;
};

// Writes the edited copy under its own key. The record is looked up afresh, because the copy is
// detached from the table: one that exists is locked, otherwise one is appended, and a refusal of
// either ends the attempt with false.
bool store(const table::Keduzakl& edited, const std::function<bool(Transaction&)>& store_too = {})
{
    table::Keduzakl record;
    Transaction change;
    if (record.by_payer.seek(edited.prz_pod, edited.przeds) ? !change.lock(record) : !change.append(record))
        return false;
    // The copy brings its key fields along, which an appended record needs in order to be found
    // again. store_too works in the same transaction before the commit, so when it returns false
    // neither its part nor this record is committed.
    record.take(edited);
    return (!store_too || store_too(change)) && change.commit();
}

// Without `keep` the form is only shown.
bool run(const PayerForm& which, table::Keduzakl& edited, const std::function<bool()>& keep)
{
    // Leaves one blank row above and below the items: with 14 rows they fill 5 to 18, and the
    // frame runs from 3 to 20.
    Form form{{first_payer_row - 2, 2, first_payer_row + which.rows + 1, 77}, which.title, confirm_hints};
    which.lay_out(form, edited);
    // A form that is only viewed stores nothing, hence false, the same answer as after Esc.
    if (!keep) {
        form.view();
        return false;
    }
    return form.accept(keep).run() != key::esc;
}

// Either file is enough. The answer decides whether the business form has its three additional
// rows.
bool has_payroll_program()
{
    return file_exists("bravilo.mem") || file_exists("kortal.mem");
}

// A stored branch that the dictionary lacks gives way to its first one. Without a dictionary the code is only shown.
void add_health_fund(Form& form, int row, TextField& code)
{
    // Pairs each code with its whole line, the code being the last three characters. The cut
    // cannot fail, since dajkodkas() puts at least " - " after the name.
    Codes branches;
    for (const std::string& branch : dajkodkas())
        branches.emplace_back(branch.substr(branch.size() - 3), branch);
    if (branches.empty())
        return form.label(row, payer_column, Rows::aligned("Oddzial` NFZ"_t) + code());
    // The replacement changes the edited copy only; it reaches the table if the user confirms the
    // form, and is dropped on Esc.
    if (std::ranges::count(branches, code(), &Codes::value_type::first) == 0)
        code = branches.front().first;
    form.coded(row, payer_column, "Oddzial` NFZ: "_t, code, branches); // too wide for the column of values
}

}

// Shows or edits one part of a payer's record. A payer without a record is no error: the key is
// set on the copy after the search, so that store() can append the first one.
bool edit_payer_data(const Payer& payer, const PayerForm& which, bool editable)
{
    table::Keduzakl record;
    if (!open_tables({&record}))
        return false;
    // Taken for editing only, and held until the function returns, so it covers the whole time the
    // form is open. If it can't be had, no form appears.
    std::optional<Reservation> alone;
    if (editable && !alone.emplace(record))
        return false;
    record.by_payer.seek(payer.kind, payer.number);
    table::Keduzakl edited = detached(record);
    edited.prz_pod = std::string{payer.kind};
    edited.przeds = payer.number;
    if (!editable)
        return run(which, edited, {});
    return run(which, edited, [&] { return store(edited, which.store_too); });
}

// Works on a copy of the draft, so Esc leaves the draft as it was. Confirming also copies the kind
// into it, and a filled prz_pod is how store_payer_draft() knows that some form was confirmed.
bool edit_payer_draft(table::Keduzakl& draft, char kind, const PayerForm& which)
{
    table::Keduzakl edited = detached(draft);
    edited.prz_pod = std::string{kind};
    return run(which, edited, [&] {
        draft.take(edited);
        return true;
    });
}

// Puts the number on a copy, as the caller's draft is constant. A draft without a kind counts as
// success and writes nothing.
bool store_payer_draft(const table::Keduzakl& draft, std::string_view number)
{
    table::Keduzakl numbered = detached(draft);
    numbered.przeds = number;
    return draft.prz_pod.empty() || store(numbered);
}

PayerForm payer_address_form()
{
    // The 14 counts the items below and sizes the frame, so it has to change with them.
    return {"Dane pl`atnika - adres do korespondencji"_t, 14, [](Form& form, table::Keduzakl& edited) {
                Rows rows{form};
                rows.add("Jednostka dzial`. gospodarczej"_t, edited.jeddzgosp, {{"0", "Nie"}, {"1", "Tak"}});
                rows.add("Kod pocztowy"_t, edited.kod1).picture(postal_picture);
                rows.add("Miejscowos`c`"_t, edited.miasto1);
                rows.add("Ulica"_t, edited.ulica1);
                rows.add("Numer domu"_t, edited.nr_d1);
                rows.add("Numer lokalu"_t, edited.nr_m1);
                rows.add("Numer do teletransmisji"_t, edited.tel_tel);
                rows.add("Skrytka pocztowa"_t, edited.skrytka1);
                rows.add("Numer telefonu"_t, edited.tel1);
                rows.add("Numer faksu"_t, edited.fax1);
                // The picture shows 40 characters at a time and scrolls a longer value; from
                // column 36 they end at 75, still inside the frame's edge at 77.
                rows.add("e-mail"_t, edited.email1).picture("@S40");
                rows.add("NIP"_t, edited.b_rach_nip);
                rows.add("REGON"_t, edited.b_rach_reg);
                rows.add("Nazwa skro`cona"_t, edited.b_rach_naz).picture("@S40");
            }};
}

PayerForm payer_registration_form()
{
    return {"Dane pl`atnika - zgl`oszenie osoby fizycznej"_t, 8, [](Form& form, table::Keduzakl& edited) {
                // Proposed on the copy before the item shows it, so an untouched proposal is
                // stored on confirmation too.
                if (edited.zgloszenie.empty())
                    edited.zgloszenie = "1";
                Rows rows{form};
                rows.add("Dowo`d osobisty"_t, edited.dow_osob);
                rows.add("Paszport"_t, edited.paszport);
                rows.add("Obywatelstwo"_t, edited.obywatel);
                rows.add("Kod uprawnienia"_t, edited.upr_dzial);
                rows.add("Data powstania obowia`zku"_t, edited.data_obow);
                rows.add("Data wyrejestrowania"_t, edited.data_wyrej);
                rows.add("Kod wyrejestrowania"_t, edited.kod_wyrej);
                rows.add("Rodzaj zgl`oszenia"_t, edited.zgloszenie).picture("9");
            }};
}

// The dates are captured by reference and must outlive the returned form, whose layout runs only
// later.
PayerForm payer_business_form(Date& began, Date& ended)
{
    // Asked once and captured, so the frame's height and the rows laid out later can't disagree:
    // 13 items, or 16 with the fund's three.
    const bool with_fund = has_payroll_program();
    return {"Dane pl`atnika - zgl`oszenie pl`atnika skl`adek"_t, with_fund ? 16 : 13,
            [&began, &ended, with_fund](Form& form, table::Keduzakl& edited) {
                if (edited.zgloszenie.empty())
                    edited.zgloszenie = "1";
                if (edited.termin.empty())
                    edited.termin = "3";
                Rows rows{form};
                rows.add("Rozpocze`cie dzial`alnos`ci"_t, began);
                rows.add("Zakon`czenie dzial`alnos`ci"_t, ended);
                rows.add("Jednostka budx`etowa"_t, edited.czy_bud501);
                rows.add("Jednostka budx`etowa (14)"_t, edited.czy_bud14);
                rows.add("Organ zal`ox`ycielski"_t, edited.organ_zal).picture("@S40");
                rows.add("Wpis do rejestru"_t, edited.czy_rej);
                rows.add("Data otrzymania statusu"_t, edited.pocz_zpchr);
                rows.add("Data powstania obowia`zku"_t, edited.data_obow);
                rows.add("Data utraty statusu"_t, edited.kon_zpchr);
                rows.add("Data wyrejestrowania"_t, edited.data_wyrej);
                rows.add("Kod wyrejestrowania"_t, edited.kod_wyrej);
                rows.add("Rodzaj zgl`oszenia"_t, edited.zgloszenie).picture("9");
                rows.add("Termin"_t, edited.termin).picture("9");
                if (with_fund) {
                    // Takes exactly one row, whether the branches can be chosen or the code is
                    // only shown.
                    add_health_fund(form, rows.skip(), edited.kod_nfz);
                    rows.add("Kod gminy (GUS)"_t, edited.gus_gminy);
                    rows.add("Kod statusu"_t, edited.kod_status);
                }
            }};
}

// Goes from the form field's code to the dictionary group that the field names, then reads on from
// the group's heading while the first character of the entry's code stays the same. Names are
// fitted to one width, so the codes stand below each other.
Lines dajkodkas()
{
    constexpr std::string_view health_fund = "110001"; // among the fields of the social-insurance forms
    table::Kedudane field;
    table::Slownik entry;
    Lines branches;
    // Anything that can't be opened or found gives an empty list, which the form takes as having
    // no dictionary. The test for an empty kod_sl also protects the front() calls below.
    if (!open_tables({&field, &entry}) || !field.by_code.seek(health_fund) || field.kod_sl.empty() ||
        !entry.by_code.seek(field.kod_sl))
        return branches;
    // The record found is the heading of its group.
    while (entry.by_code.next() && entry.kod().front() == field.kod_sl().front())
        branches.push_back(fit(' ' + display(entry.nazwa()), static_cast<std::size_t>(entry.nazwa.width())) + " - " +
                           first(entry.kod_kedu(), 3));
    return branches;
}

// Assigns five values while adding their items, so they replace what the copy held; the short
// name, identity card, passport and REGON keep their stored values. The identity is captured by
// value, so the caller's own may be gone when the form runs.
PayerForm former_identity_form(const Identity& before)
{
    return {"Dane pl`atnika - poprzednie dane identyfikacyjne"_t, 9, [before](Form& form, table::Keduzakl& edited) {
                Rows rows{form};
                rows.add("Imie`"_t, edited.old_imie = before.first_name);
                rows.add("Nazwisko"_t, edited.old_nazw = before.surname);
                rows.add("Nazwa skro`cona"_t, edited.old_skrot).picture("@S40");
                rows.add("Data urodzenia"_t, edited.old_d_ur = before.born);
                rows.add("PESEL"_t, edited.old_pesel = before.pesel).picture("99999999999");
                rows.add("Dowo`d osobisty"_t, edited.old_dowod);
                rows.add("Paszport"_t, edited.old_paszp);
                rows.add("NIP"_t, edited.old_nip = before.nip);
                rows.add("REGON"_t, edited.old_regon);
            }};
}

}
