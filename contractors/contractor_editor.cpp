/*
 * Holds the edited contractor apart from the database until it is stored, with the items, keys and
 * checks that its forms have in common. The constructor takes one detached copy as the state
 * before and one to edit. passes_common_checks must run before store, since it moves the kind and
 * the street from their form variables into the edited record. The store then locks or appends a
 * record, applies the difference between the two copies and moves the caller's cursor only after
 * the commit.
 */
#include "contractors/contractor_editor.h"

#include "contractors/contractor_checks.h"
#include "contractors/contractor_details.h"
#include "contractors/statuses.h"
#include "platform/console/menu.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "records/archive.h"
#include "records/bank_accounts.h"
#include "records/next_number.h"
#include "suite/ask.h"
#include "suite/log.h"
#include "suite/operator.h"
#include "suite/parameters.h"

namespace dorva {

// The initialisers rely on the order of declaration in the class: cursor_ and is_new_ first, then
// before_, which reads both, then edited_ and what is derived from it. For a new contractor
// before_ is an empty record.
ContractorEditor::ContractorEditor(Area area, Text hints, table::Kontrahe& cursor, const table::Kontrahe* prepared)
    : Form{area, {}, hints}, cursor_{cursor}, is_new_{prepared != nullptr}, edited_{prepared ? *prepared : before_},
      kind_{kind_number(edited_.dostawca())}
{
    abandon(leave_form);
}

void ContractorEditor::add_kind_and_group(int row)
{
    choice(row, 29, "", kind_, kind_names()).editable([this] { return !restricted_; }).on(key::f2, [this] {
        // The menu gives 0 when nothing is chosen, and the kind then stays.
        if (const int chosen = menu(kind_names(), "Wybierz status", kind_))
            kind_ = chosen;
    });
    item(row, 56, edited_.grupa).leave([this] {
        correct_group();
        return true;
    });
    shown(row, 64, [this] { return edited_.czy_vat() ? "Tak" : "Nie"; });
    shown(row, 75, [this] { return edited_.wybrany() ? "Tak" : "Nie"; });
}

void ContractorEditor::post_office(int row, int column)
{
    // For a new contractor an empty post office is filled with the town on entry, and can still be
    // overtyped.
    item(row, column, edited_.poczta).enter([this] {
        if (is_new_ && edited_.poczta.empty())
            edited_.poczta = edited_.miasto;
    });
}

void ContractorEditor::discount(int row, int column)
{
    item(row, column, edited_.upust).picture("999.99").leave([this] { return edited_.upust() >= 0 && edited_.upust() <= 100; });
}

void ContractorEditor::credit_limit(int row, int column)
{
    item(row, column, edited_.limit_z).picture("999999999999.99").editable([this] {
        return !restricted_ && operator_level() >= 3;
    });
}

void ContractorEditor::add_common_keys()
{
    on(key::f2, [this] { Dod_banki(edited_); });
    opens(key::f4, kontr_dod);
    on(key::f3, [this] { edited_.czy_vat = !edited_.czy_vat(); });
    on(key::f8, [this] { edited_.wybrany = !edited_.wybrany(); });
}

// The window receives a copy, because its fields write into the record directly. Esc there thus
// leaves edited_ as it was.
void ContractorEditor::opens(int key, bool (*window)(table::Kontrahe&))
{
    on(key, [this, window] {
        auto copy = edited_;
        if (window(copy))
            edited_.take(copy);
    });
}

// An unknown group is replaced instead of refused: without the file kontrah9 a "7" becomes "1",
// with it "7" stays.
void ContractorEditor::correct_group()
{
    const std::string_view groups = file_exists("kontrah9") ? "123456789" : "123";
    if (groups.find(edited_.grupa()) == groups.npos)
        edited_.grupa = "1";
}

bool ContractorEditor::has_name() const
{
    return !edited_.nazwa.empty() || refuse({"Nazwa kontrahenta musi byc` wypel`niona !"_t});
}

bool ContractorEditor::passes_common_checks()
{
    correct_group();
    edited_.dostawca = NrStKontr(kind_);
    edited_.ulica = street_;
    // The second field takes what follows the width of the first. If that were 30, a street of 45
    // characters would leave its last 15 here.
    edited_.ulica2 = part(street_, static_cast<std::size_t>(edited_.ulica.width()));
    // Stops at the first failure, so the user meets one complaint at a time.
    return has_name() && Spr_nip(edited_.nip(), place_) && Spr_licencje(edited_.numer(), place_);
}

bool ContractorEditor::store()
{
    // A separate cursor does the writing, so a failure leaves cursor_ on its old record.
    table::Kontrahe stored{cursor_};
    Transaction change;
    if (is_new_ ? !change.append(stored) : !change.lock(stored))
        return false;
    if (is_new_) {
        edited_.przeds = p_przds();
        // The number is looked for after the append, inside the same transaction.
        edited_.kontrahent = Szukaj_odn(stored.by_number, stored.kontrahent, p_przds);
    }
    edited_.stat_ehan = ""; // marks the contractor as not yet sent to the web shops
    if (!zmiany2bazy(stored, edited_, before_) || !change.commit())
        return false;
    cursor_.go(stored.number());
    log_operation(is_new_ ? 1204 : 1206, stored.skrot() + " nr: " + stored.kontrahent() + " Przeds: " + p_przds());
    return true;
}

bool is_still_there(const table::Kontrahe& cursor)
{
    return cursor.at_record() && !cursor.deleted();
}

}
