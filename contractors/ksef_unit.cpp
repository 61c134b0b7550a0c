/*
 * Edits a contractor's place under a parent contractor and keeps the parent's stored number of
 * sub-units in step with it. dane_ksef reserves the record and runs a form that works on a
 * detached copy; on acceptance the form turns its screen variables back into fields and passes the
 * new and the earlier copy to store. There the unit is written first and the old and the new
 * parent are counted afterwards, inside one transaction, so that the relation and the counts are
 * committed together. untie_deleted uses the same counting after a deletion.
 */
#include "contractors/ksef_unit.h"

#include "contractors/contractor_editor.h"
#include "contractors/contractors.h"
#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "records/archive.h"
#include "records/identifiers.h"
#include "suite/ask.h"
#include "suite/parameters.h"

namespace dorva {

namespace {

// The form offers 0, 1 and 2 for a contractor without sub-units, so a parent with one sub-unit
// holds 3.
constexpr int highest_flag = 2; // of podrzedny; what is above it counts sub-units
constexpr std::size_t nip_width = 10;

// A role is stored by its place in this list, so the order must agree with the numbers in the
// texts.
const Lines roles{"  0: Brak",
                  "  1: Faktor",
                  "  2: Odbiorca",
                  "  3: Podmiot pierwotny",
                  "  4: Dodatkowy nabywca",
                  "  5: Wystawca faktury",
                  "  6: Dokonuja`cy pl`atnos`ci"_t,
                  "  7: JST - wystawca",
                  "  8: JST - odbiorca",
                  "  9: Czl`onek GV - wystawca"_t,
                  " 10: Czl`onek GV - odbiorca"_t,
                  " 11: Pracownik"};

constexpr Text not_a_parent = "Nie mox`e byc` wybrany jako kontrahent nadrze`dny."_t;
constexpr Text not_stored = "Dane nie be`da` zapisane."_t;

// Empty when `parent` can be the parent of `unit`.
Lines objection_to(const table::Kontrahe& parent, const table::Kontrahe& unit)
{
    if (parent.kontrahent() == unit.kontrahent())
        return {"Wybrany kontrahent jest tym samym kontrahentem.", not_a_parent};
    // Keeps the relation one level deep. The other half of that rule is in the form, which gives a
    // unit with sub-units no field for a parent.
    if (!parent.knt_glow.empty())
        return {"Wybrany kontrahent jest jux` kontrahentem podrze`dnym."_t, not_a_parent};
    return {};
}

// Changes a stored contractor, whose earlier state goes to the archive.
bool revise(Transaction& change, table::Kontrahe& contractor, const std::function<void(table::Kontrahe&)>& edit)
{
    if (!change.lock(contractor))
        return false;
    // Copied under the lock, so that the archive gets the state that this change replaces.
    const auto before = detached(contractor);
    auto edited = before;
    edit(edited);
    return zmiany2bazy(contractor, edited, before);
}

// Sets the count of the parent with this number, if there is one, after a sub-unit has come or gone.
bool count_sub_units(Transaction& change, std::string_view number)
{
    // A blank number, or one that nobody has, is a success with nothing to do. The sub-units are
    // counted anew through by_parent instead of adding or taking one, so the unit must be written
    // or erased before this call.
    table::Kontrahe parent, unit;
    return blank(number) || !parent.by_number.seek(p_przds, number) || revise(change, parent, [&](table::Kontrahe& edited) {
               edited.podrzedny = podrzedny_of_parent(unit.by_parent.range(p_przds, number).count());
           });
}

// When one parent replaces another, the message says that it is about the old one.
Lines parent_not_stored(const std::string& number, bool is_replaced)
{
    const std::string whose = "Dane kontrahenta nadrze`dnego"_t, which = "o numerze wewne`trznym: "_t + trim(number);
    if (is_replaced)
        return {whose, which + ",", "kto`rego przypisanie jest usuwane,"_t, "nie zostal`y zapisane."_t};
    return {whose, which + " nie zostal`y zapisane."_t};
}

// Stores the sub-unit and the counts of its old and new parent in one change. Returns why it could not.
Lines store(const table::Kontrahe& edited, const table::Kontrahe& before, RecordNumber place)
{
    const Lines failed{"Dane kontrahenta nie zostal`y zapisane."_t};
    table::Kontrahe unit, parent;
    Transaction change;
    // The form's copy may be old by now. If the contractor has become a parent since, or has
    // ceased to be one, the form showed the wrong fields and nothing is stored.
    if (!unit.go(place) || !change.lock(unit) || is_parent_unit(unit) != is_parent_unit(before))
        return failed;
    // Taken from the locked record before it is overwritten, because this parent must be counted
    // again.
    const std::string old_parent = unit.knt_glow();
    const bool moves = edited.knt_glow() != before.knt_glow();
    if (moves && !edited.knt_glow.empty()) {
        if (!parent.by_number.seek(p_przds, edited.knt_glow))
            return {"Nie znalezion kontrahenta nadrze`dnego"_t, "o numerze wewne`trznym: "_t + trim(edited.knt_glow()) + ".",
                    not_stored};
        // Locked before the check, so that the new parent cannot itself become a sub-unit between
        // the check and the commit.
        if (!change.lock(parent))
            return {not_stored};
        if (Lines objection = objection_to(parent, unit); !objection.empty())
            return objection;
    }
    if (!zmiany2bazy(unit, edited, before))
        return failed;
    if (moves) {
        // True when one parent gives way to another, false when a parent is merely added or
        // removed.
        const bool is_replaced = !blank(old_parent) && !edited.knt_glow.empty();
        if (!count_sub_units(change, old_parent))
            return parent_not_stored(old_parent, is_replaced);
        if (!count_sub_units(change, edited.knt_glow()))
            return is_replaced ? failed : parent_not_stored(edited.knt_glow(), false);
    }
    return change.commit() ? Lines{} : failed;
}

// The form edits some fields in another shape than the record has: the parent by its code, the
// identifier without a dash, the choices counted from 1. finish() converts them back, so a change
// to one of these shapes needs its counterpart there.
class UnitForm : public Form {
public:
    explicit UnitForm(const table::Kontrahe& contractor);

private:
    void add_parent();
    bool ok_knt_nadrz(const table::Kontrahe& chosen);
    void daj_nip4id();
    bool finish();

    const RecordNumber place_;
    // Must stay ahead of the members below, which are initialised from it in the order of
    // declaration.
    const table::Kontrahe before_;
    table::Kontrahe edited_ = before_;
    std::string parent_code_, parent_ = before_.knt_glow();
    // The dash is at place 10, counted from 0, so "1234567890-00001" becomes "123456789000001".
    std::string identifier_ = first(before_.id_wew(), nip_width) + part(before_.id_wew(), nip_width + 1); // without its dash
    // For a parent the flag is not on the form: a podrzedny of 5 becomes 6 here and 5 again in
    // finish().
    int role_ = before_.rola() + 1, flag_ = before_.podrzedny() + 1;                                      // choices count from 1
};

UnitForm::UnitForm(const table::Kontrahe& contractor)
    : Form{{11, 1, 20, 78},
           "Dane jednostki podrze`dnej KSeF"_t,
           "F2-Lista/Dodanie NIP do ID Wew,F2/F3/F4-Lista kontrahento`w,\x18\x19-Wybo`r pozycji,"
           "\x1B\x1ASPACE-Zmiana,Ctrl_W/Esc-Wyjs`cie"_t},
      place_{contractor.number()}, before_{detached(contractor)}
{
    const auto fixed = [this](int row, Text text, int column, std::string_view value) {
        label(row, 3, text);
        label(row, column, value, Colour::bold);
    };
    fixed(13, "Kontrahent:"_t, 15, before_.skrot());
    field(14, 3, "Numer klienta: ", edited_.nr_klienta);
    // A parent gets fixed texts here and in row 19, since an entry would give it a parent of its
    // own or overwrite the count in podrzedny.
    if (is_parent_unit(before_))
        fixed(15, "Kontr. nadrze`dny: "_t, 25, "Brak");
    else
        add_parent();
    field(16, 3, "Identyfikator wewne`trzny: "_t, identifier_).picture("@R 9999999999-99999").on(key::f2, [this] {
        daj_nip4id();
    });
    choice(17, 3, "Rola podmiotu podrze`dnego: "_t, role_, roles);
    field(18, 3, "Jednostka samorza`du terytorialnego (JST): "_t, edited_.jst);
    if (is_parent_unit(before_))
        fixed(19, "Czy jednostka podrze`dna: "_t, 28, "Jednostka nadrze`dna"_t);
    else
        choice(19, 3, "Czy jednostka podrze`dna: "_t, flag_, {"Nie", "Po zapytaniu", "Tak"});
    abandon([] { return confirm(true, "Chcesz wyjs`c` bez zapisania danych?"_t); });
    accept([this] { return finish(); });
}

void UnitForm::add_parent()
{
    // When no parent is found, the code stays empty and the field starts blank.
    if (table::Kontrahe parent; parent.by_number.seek(p_przds, parent_))
        parent_code_ = parent.skrot();
    contractor_field(*this, 15, 3, "Kontr. nadrze`dny: "_t, parent_code_, parent_,
                     {.fits = [this](const table::Kontrahe& chosen) { return ok_knt_nadrz(chosen); }});
}

// Takes the chosen contractor as the parent, the built-in one for none. The identifier holds the old parent's NIP and goes.
bool UnitForm::ok_knt_nadrz(const table::Kontrahe& chosen)
{
    // The built-in contractor means "no parent": it skips the objections and is stored as an empty
    // number.
    const bool is_somebody = is_contractor(chosen.kontrahent());
    if (const Lines objection = objection_to(chosen, before_); is_somebody && !objection.empty())
        return refuse(objection);
    const std::string number = is_somebody ? chosen.kontrahent() : "";
    // Choosing the same parent again keeps the identifier. Otherwise it becomes blanks of the same
    // length, which finish() stores as an empty text.
    if (!same(number, edited_.knt_glow()))
        identifier_ = fit("", identifier_.size());
    edited_.knt_glow = number;
    return true;
}

// Begins the identifier with the parent's NIP.
void UnitForm::daj_nip4id()
{
    // "PL 123-456-78-90" becomes "1234567890" and replaces the first ten characters; what follows
    // them stays. Without a parent nothing changes.
    if (table::Kontrahe parent; parent.by_number.seek(p_przds, edited_.knt_glow))
        identifier_.replace(0, nip_width, fit(without(" -/\\", replaced(parent.nip(), "PL", "")), nip_width));
}

bool UnitForm::finish()
{
    edited_.rola = role_ - 1;
    edited_.podrzedny = flag_ - 1;
    // A blank identifier is stored empty, not as a lone dash.
    edited_.id_wew = blank(identifier_) ? "" : first(identifier_, nip_width) + '-' + part(identifier_, nip_width);
    // An unchanged record is accepted without opening a transaction.
    const Lines failure = edited_.equals(before_) ? Lines{} : store(edited_, before_, place_);
    return failure.empty() || refuse(failure);
}

}

void dane_ksef(table::Kontrahe& contractor)
{
    const Reservation reserved{contractor};
    if (!reserved || !is_still_there(contractor))
        return;
    const RecordNumber place = contractor.number();
    UnitForm{contractor}.run();
    contractor.go(place); // the choice of a parent moves the register's cursor
}

bool is_parent_unit(const table::Kontrahe& contractor)
{
    return contractor.podrzedny() > highest_flag;
}

int podrzedny_of_parent(std::size_t sub_units)
{
    // One sub-unit gives 3, four give 6. When the last one goes, the field returns to 0, which the
    // form shows as "Nie", whatever it held before the contractor became a parent.
    return sub_units > 0 ? highest_flag + static_cast<int>(sub_units) : 0;
}

bool untie_deleted(Transaction& change, const table::Kontrahe& deleted)
{
    // Runs after the erasure, so `deleted` must still hold the number and the parent of the erased
    // contractor. The identifier of a sub-unit is emptied with its parent, whose NIP it begins
    // with.
    table::Kontrahe unit;
    if (!unit.by_number.seek(p_przds, deleted.kontrahent)) // else the number was doubled, and still names somebody
        for (Range units = unit.by_parent.range(p_przds, deleted.kontrahent); units.next();)
            if (!revise(change, unit, [](table::Kontrahe& edited) { edited.knt_glow = edited.id_wew = ""; }))
                return false;
    // For a contractor without a parent the number is blank, which counts as success.
    return count_sub_units(change, deleted.knt_glow());
}

}
