/*
 * Edits, checks, stores and deletes account assignments in the table that the given cursor belongs
 * to. EdytKontTow fills a detached record and, if wanted, has ok_konto check it for a repeat.
 * store_assignment checks again under a lock of the table, because another station may have
 * written while the form was open. delKTow removes everything under one key in a single
 * transaction.
 */
#include "accounting/assignments/assignments.h"

#include "accounting/accounts/account_number.h"
#include "accounting/accounts/accounts.h"
#include "accounting/accounts/chart.h"
#include "accounting/assignments/amount_codes.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/menu.h"
#include "platform/table/transaction.h"
#include "suite/ask.h"

namespace dorva {

namespace {

using Assignment = table::AccountAssignment;

bool is_no_account(std::string_view number)
{
    return blank(number) || number == std::string(account_width, '0');
}

// The range leaves out side and percentage, so a debit and a credit with the same account,
// operation and amount repeat each other. An edited record skips itself by its number; for a new
// one any match counts.
bool repeats_another(const Assignment& stored, const Assignment& edited, bool is_new)
{
    Assignment other{stored};
    return !other.by_key_and_account
                .range(p_przds, p_zkld, edited.rok, edited.klucz, edited.konto, edited.operacja, edited.kod_kwoty)
                .where([&] { return is_new || other.number() != stored.number(); })
                .empty();
}

}

bool is_of_assets(const Assignment& assignments)
{
    // Any table other than these two is taken for that of the assets.
    return upper(assignments.name()) != "MATKONTA" && upper(assignments.name()) != "GRKONTA";
}

bool EdytKontTow(const Assignment& stored, Assignment& edited, bool czy_nowe, bool czy_unikalne)
{
    // The form changes this copy, so Esc leaves the caller's record as it was.
    auto entered = detached(edited);
    std::string account = entered.konto();
    bool is_credit = entered.strona() == "m";
    int operation = NrOp(entered.operacja()), code = entered.kod_kwoty();
    Lines amounts = TabNazwKwot(operation);

    Form form{{3, 5, 8, 74}, "Wprowadz` dane konta"_t, choice_hints};
    auto& number = form.field(5, 9, "Numer: ", account).picture(account_picture(account));
    // The picture is made from the account, so it is renewed wherever the account may have been
    // replaced.
    number.on(key::f2, [&] {
        account = slownik_kont(entered.rok(), account);
        number.picture(account_picture(account));
    });
    number.leave([&] {
        const bool is_usable = TowPlKonta(entered.rok(), account);
        number.picture(account_picture(account));
        return is_usable;
    });
    form.choice(5, 38, "Strona: ", is_credit, {"Ma", "Wn"});
    if (is_of_assets(stored)) {
        form.label(6, 9, "Rodzaj operacji:");
        form.label(6, 27, "Amortyzacja", Colour::bold);
    } else {
        form.choice(6, 9, "Rodzaj operacji: ", operation, {"Sprzedax`"_t, "Zakup", "Wewne`trzne"_t})
            .leave([&](const int& before) {
                if (operation != before) {
                    // A code is a place in the list of its operation, so after a change the old
                    // number would name another quantity. The list is refilled first, and the code
                    // stays at least 1 whatever the menu returns.
                    amounts = TabNazwKwot(operation);
                    code = std::max(1, menu(amounts, "Kwota:"));
                }
                return true;
            });
    }
    form.field(6, 41, "Procent: ", entered.procent).picture("9999.999").leave([&] { return entered.procent() > 0; });
    form.choice(7, 9, "Kwota: ", code, amounts).options([&] { return amounts; });
    // The fields are copied before the check, since ok_konto reads them from the record.
    form.accept([&] {
        entered.konto = account;
        entered.strona = is_credit ? "m" : "w";
        entered.operacja = SymbNrOp(operation);
        entered.kod_kwoty = code;
        return !czy_unikalne || ok_konto(stored, entered, czy_nowe);
    });
    if (form.run() == key::esc)
        return false;
    edited.take(entered);
    return true;
}

bool ok_konto(const Assignment& stored, const Assignment& edited, bool czy_nowe)
{
    return !repeats_another(stored, edited, czy_nowe) ||
           refuse({"Powia`zanie konta z towarem,"_t, "o zadanych parametrach jux` istnieje !"_t});
}

bool store_assignment(Assignment& stored, const Assignment& edited, bool czy_nowe)
{
    // The whole table is locked before the search for a repeat, so none can be added between the
    // search and the commit. The append or the record lock comes next, as take() writes to the
    // record under the cursor.
    Transaction change;
    if (!change.lock_all(stored) || repeats_another(stored, edited, czy_nowe) ||
        !(czy_nowe ? change.append(stored) : change.lock(stored)))
        return false;
    stored.take(edited);
    return change.commit();
}

// A number found in the chart passes without a list. Otherwise the user picks one, and a pick that
// is blank or all zeros is still refused.
bool TowPlKonta(std::string_view year, std::string& number)
{
    if (table::FkKonta account; !is_no_account(number) && find_account(account, year, number))
        return true;
    return Pl_kont(year, number, {.always_list = true}) &&
           (!is_no_account(number) || refuse({"Numer konta nie mox`e byc` pusty"_t, "i nie mox`e zawierac` samych zer !"_t}));
}

std::string slownik_kont(std::string_view year, std::string number)
{
    Pl_kont(year, number, {.always_list = true});
    return number;
}

bool delKTow(Assignment& assignments, std::string_view klucz, std::string_view czego)
{
    Range own = assignments.by_key_and_account.range(p_przds, p_zkld, qen_data().year_key(), klucz);
    // Nothing to delete is a success, and needs no reservation of the table.
    if (own.empty())
        return true;
    const auto reserved = Reservation::of_table(assignments, Refused::silent);
    if (!reserved)
        return false;
    std::optional<Notice> notice;
    if (own.count() > 1)
        notice.emplace("usuwanie rekordo`w bazy "_t + upper(assignments.name()), "Usuwanie kont \xB3 " + std::string{czego});
    Transaction change;
    // A failed erase skips the commit, which keeps the deletion all or nothing.
    return erase_all(change, own) && change.commit();
}

}
