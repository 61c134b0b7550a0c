/*
 * Looks accounts up in the chart of a year and vets a number before an account gets it. The
 * lookups fill a record that the caller passes in and start their keys with p_przds and
 * books_keeper(), so with common books all establishments reach the same chart. The flag tests
 * read that record as it stands, so it must be positioned first. Z_valid_a tests the level of a
 * number and then leaves the question whether it is free to Spr_konto.
 */
#include "accounting/accounts/accounts.h"

#include "accounting/accounts/account_number.h"
#include "accounting/accounts/books.h"
#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "suite/ask.h"

namespace dorva {

bool find_account(table::FkKonta& account, std::string_view year, std::string_view number)
{
    return account.by_number.seek(p_przds, books_keeper(), year, number);
}

Range analytic_accounts(table::FkKonta& account, std::string_view year, std::string_view beginning_with)
{
    return account.by_level_and_number.range(p_przds, books_keeper(), year, account_level::analytic, beginning(beginning_with));
}

Range settlement_accounts(table::FkKonta& account, std::string_view year, std::string_view contractor)
{
    return account.by_contractor.range(p_przds, books_keeper(), year, "T", contractor);
}

bool is_settlement_account(const table::FkKonta& account)
{
    return account.rozrach() == "T";
}

bool is_cost_account(const table::FkKonta& account)
{
    return account.krag() == "T";
}

bool is_blocked(const table::FkKonta& account)
{
    return account.blokada_k() == "T";
}

bool czy_rozrach(std::string_view year, std::string_view number)
{
    table::FkKonta account;
    if (find_account(account, year, number))
        return is_settlement_account(account);
    return refuse({"Konto o nr: " + Zwroc_konto(number) + " nie istnieje",
                   "w planie kont na rok obrachunkowy " + std::string{year} + " !"});
}

bool Spr_konto(std::string_view year, std::string_view number, bool is_new, RecordNumber renumbered)
{
    if (!is_new)
        return true;
    const std::string exists = " istnieje jux` konto o nr: "_t + Zwroc_konto(number) + " !";
    table::FkKonta account;
    // The result is kept because the lookup in the next year reuses the same record. A hit on the
    // renumbered record itself is refused too, but with a message of its own.
    const bool taken = find_account(account, year, number);
    if (taken)
        message(account.number() == renumbered ? "Nie zmieniono numeru konta !"
                                               : "W planie kont na rok " + std::string{year} + exists);
    // For year 2023 this looks in 2024; a hit there warns and leaves the result alone.
    if (const std::string next = str(number_from(year) + 1, 4); find_account(account, next, number))
        message({"W planie kont na rok naste`pny: "_t + next, exists});
    return !taken;
}

bool Z_valid_a(std::string_view year, std::string_view number, bool is_new, std::string_view kind, RecordNumber renumbered)
{
    // The last letter of a kind gives the level, so a kind that ends in neither letter takes
    // numbers of both levels.
    if (kind.ends_with(account_level::analytic) && is_synthetic(number))
        return refuse({"Wprowadzanie kont syntetycznych nie jest mox`liwe !"_t});
    if (kind.ends_with(account_level::synthetic) && !is_synthetic(number))
        return refuse({"Wprowadzanie kont analitycznych nie jest mox`liwe !"_t});
    return Spr_konto(year, number, is_new, renumbered);
}

}
