/*
 * Lists the assignments of one key and lets the user add, edit and delete them in place. The list
 * is a range over the shared cursor assignments_, picked by klucz_ and by_operation_, so a change
 * of either must be followed by show(). Adding and editing work on a detached copy, which passes
 * through EdytKontTow and is then written by store_assignment. ShKonta runs the keys and gathers
 * whether an account was added or replaced.
 */
#include "accounting/assignments/assignment_pane.h"

#include "accounting/accounts/account_number.h"
#include "accounting/assignments/amount_codes.h"
#include "accounting/assignments/assignments.h"
#include "platform/table/transaction.h"
#include "suite/ask.h"
#include "suite/parameters.h"

namespace dorva {

namespace {

constexpr int top = screen_rows - 13, bottom = screen_rows - 5;

bool erase(table::AccountAssignment& assignment)
{
    const Reservation reserved{assignment};
    return reserved && erase_record(assignment);
}

}

AssignmentPane::AssignmentPane(table::AccountAssignment& assignments, std::string_view klucz)
    : assignments_{assignments}, list_{assignments, top, bottom}
{
    // The new order is stored and compared with the old one, so moving between columns of the same
    // order does not build the range again.
    const auto sort = [this](bool by_operation) {
        return [this, by_operation] {
            if (std::exchange(by_operation_, by_operation) != by_operation)
                show();
        };
    };
    const auto& row = assignments;
    list_.column("Konto", [&row] { return Zwroc_konto(row.konto()); }).entered(sort(false));
    list_.column("Operacja", [&row] { return fit(NazwaOperacji(row.operacja()), 11); }).entered(sort(true));
    list_.column("Kwota", [&row] { return fit(trim(dajNKwoty(row.operacja(), row.kod_kwoty())), 38); }).entered(sort(false));
    list_.column("Procent", row.procent).entered(sort(false));
    list_.column("Strona", [&row] { return row.strona() == "w"   ? "Wn"
                                           : row.strona() == "m" ? "Ma"
                                                                 : "  "; })
        .entered(sort(false));
    list_.freeze(1);
    FreshShKonta(klucz);
}

void AssignmentPane::FreshShKonta(std::string_view klucz)
{
    klucz_ = klucz;
    show();
}

bool AssignmentPane::ShKonta(bool stat_koniec)
{
    bool has_new_account = false;
    Screen screen{list_,
                  {},
                  "Ctrl+F1-Informacja,Tab/Ctrl+W/Esc-"_t + (stat_koniec ? "Koniec"_t : "Go`rne okno"_t) +
                      ",Ins-Dodanie konta,Enter/F4-Edycja konta,Del-Usuwanie konta",
                  {top - 1, full_screen.left, full_screen.bottom, full_screen.right}};
    // With |= the call is always made, and a true from an earlier key survives a later false.
    screen.on({key::ins}, [&] { has_new_account |= add(); }).when_empty(key::ins);
    screen.on({key::enter, key::f4}, [&] { has_new_account |= edit(); });
    screen.on({key::del}, [&] { remove(); });
    screen.ends_on({key::tab}).run();
    return has_new_account;
}

void AssignmentPane::show()
{
    // Both orders begin with the same four key parts, so one set of arguments serves either.
    Order& order = by_operation_ ? assignments_.by_key_and_operation : assignments_.by_key_and_account;
    list_.show(order.range(p_przds, p_zkld, qen_data().year_key(), klucz_), by_operation_ ? "Wg operacji" : "Wg numeru konta");
}

bool AssignmentPane::add()
{
    const Text question = "Czy dodac` nowe konto ?"_t;
    if (!ask_to_add(list_.empty(), question, "Rejestr kont jest pusty !"))
        return false;
    auto added = detached(assignments_);
    added.przeds = p_przds();
    added.zaklad = p_zkld();
    added.rok = qen_data().year_key();
    added.klucz = klucz_;
    // All zeros count as no account in TowPlKonta, so the form does not take this start value as a
    // usable number.
    added.konto = std::string(account_width, '0');
    added.strona = "m";
    added.operacja = is_of_assets(assignments_) ? "a" : "s";
    added.kod_kwoty = 1;
    added.procent = 100;
    // The refusal appears only when the form was accepted but the record was not stored; leaving
    // the form ends quietly.
    return EdytKontTow(assignments_, added, true) &&
           (store_assignment(assignments_, added, true) || refuse({"Konto nie be`dzie wprowadzone !"_t}));
}

bool AssignmentPane::edit()
{
    const Reservation reserved{assignments_};
    auto edited = detached(assignments_);
    // Kept because the form overwrites the copy: a new percentage or side alone returns false, a
    // new account true.
    const std::string account = edited.konto();
    if (!reserved || !EdytKontTow(assignments_, edited, false))
        return false;
    if (store_assignment(assignments_, edited, false))
        return edited.konto() != account;
    // A failed store gives no reason, so the check is made again for its message.
    ok_konto(assignments_, edited, false); // tells when another station has added the same one
    return false;
}

void AssignmentPane::remove()
{
    // Read while the cursor is still on the record, as the message comes after the deletion.
    const std::string account = rtrim(Zwroc_konto(assignments_.konto()));
    if (ask("Czy usuna`c` wybrane konto ?"_t, false) && erase(assignments_))
        report_success(
            {"Przypisanie "_t + (is_of_assets(assignments_) ? "s`rodek"_t : "towar"_t) + "-konto dla konta nr \"" + account + '"',
             "zostal`o usunie`te !"_t});
}

}
