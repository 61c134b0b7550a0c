#include "cashbank/statements/imported.h"

#include "cashbank/statements/mt940.h"
#include "cashbank/statements/recorded.h"
#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/parameters.h"

namespace dorva {

namespace {

// A statement belongs to the year in which it ends. The one over New Year may still carry a number of the old year, which the
// bank gives again next December.
template <class Stored> bool is_of_same_year(const Stored& stored, const mt940::Statement& statement)
{
    const bool overlaps = stored.data_p() <= statement.data_k && statement.data_p <= stored.data_k();
    return stored.data_k().year() == statement.data_k.year() && (stored.data_p().year() == statement.data_p.year() || overlaps);
}

struct Naming {
    std::string numer{}, nazwa{};
    Lines refusal{};
};

// Is the statement new to the account, and what will it be called? Banks count anew every year, but names are unique in an
// account: a number that another year has used gets the year behind it, or if need be the month too.
Naming spr_nr(const table::Kasa& kasa, const mt940::Statement& statement)
{
    table::WycBank imported;
    table::Wyciag recorded;
    const auto refused = [&](Text how) { return Naming{.refusal = {"Wycia`g o numerze "_t + statement.numer + how}}; };
    const Naming imported_before = refused(" zostal` jux` zaimportowany!"_t);
    const std::string year = "/" + statement.data_k.year_key();
    std::optional<Naming> free;
    for (const std::string& suffix : {std::string{}, year, "/" + str_zero(statement.data_k.month(), 2) + year}) {
        const auto fitted = [&](const Field& field) {
            return first(statement.numer, static_cast<std::size_t>(field.width()) - suffix.size()) + suffix;
        };
        const Naming naming{fitted(imported.numer), fitted(imported.nazwa)};
        const Range imports = of_account(imported.by_number, kasa, naming.numer);
        const Range records = of_account(recorded.by_name, kasa, naming.nazwa);
        if (!imports.where([&] { return same(imported.nazwa(), naming.nazwa) && is_of_same_year(imported, statement); }).empty())
            return imported_before;
        if (!records.where([&] { return is_of_same_year(recorded, statement); }).empty())
            return refused(" zostal` jux` utworzony!"_t);
        if (!free && imports.empty() && records.empty())
            free = naming;
    }
    return free.value_or(imported_before);
}

bool adds_up_or_is_accepted(const mt940::Statement& statement)
{
    const Money computed = statement.computed_closing();
    return computed == statement.saldo_k ||
           confirm(false, "Czy mimo to zaimportowac` wycia`g ?"_t,
                   {"Operacje wycia`gu nie zgadzaja` sie` z jego saldami!"_t,
                    "Saldo pocza`tkowe i operacje: "_t + transform(computed),
                    "Saldo kon`cowe na wycia`gu:    "_t + transform(statement.saldo_k),
                    "Ro`x`nica:                     "_t + transform(statement.saldo_k - computed)});
}

bool append_import(Transaction& change, const table::Kasa& kasa, table::WycBank& imported, const mt940::Statement& statement,
                   const Naming& naming)
{
    if (!change.append(imported))
        return false;
    imported.przeds = kasa.przeds;
    imported.zaklad = kasa.zaklad;
    imported.numer_ks = kasa.numer_ks;
    imported.typ = kasa.typwycbank;
    imported.numer = naming.numer;
    imported.nazwa = naming.nazwa;
    imported.nr_rach = statement.nr_rach;
    imported.waluta = statement.waluta;
    imported.data_p = statement.data_p;
    imported.data_k = statement.data_k;
    imported.saldo_p = statement.saldo_p;
    imported.saldo_k = statement.saldo_k;

    table::WycBPo line;
    int count = 0;
    for (const mt940::Operation& operation : statement.operations) {
        if (!change.append(line))
            return false;
        line.przeds = imported.przeds;
        line.zaklad = imported.zaklad;
        line.numer_ks = imported.numer_ks;
        line.numer = imported.numer;
        line.lp = str(++count, line.lp.width());
        line.data_ksg = operation.data_ksg;
        line.kwota = operation.kwota;
        line.kw_podatku = operation.kw_podatku;
        line.opis_oper = operation.opis_oper;
        line.szczegoly = operation.szczegoly;
        line.nr_rach = operation.nr_rach;
        line.kontr_naz = operation.kontr_naz;
        line.dok_nr = operation.dok_nr;
    }
    return true;
}

}

bool File2Bazy(const table::Kasa& kasa, table::WycBank& imported, const std::string& path)
{
    const auto bytes = read_file(path);
    if (!bytes) {
        message({file_exists(path) ? "Brak mox`liwos`ci otwarcia pliku:"_t : "Na dysku nie znaleziono pliku:"_t, path});
        const Lines fault = mt940::fault_of_unread_file(kasa.typwycbank());
        return !fault.empty() && refuse(fault);
    }
    const auto [statement, fault] = mt940::read(*bytes, {kasa.typwycbank(), kasa.konto(), kasa.waluta(), p_nazwa_z()});
    if (!fault.empty())
        return refuse(fault);

    Naming naming = spr_nr(kasa, statement);
    if (naming.refusal.empty()) {
        if (!adds_up_or_is_accepted(statement))
            return false;
        table::WycBank written;
        table::WycBPo operation;
        Transaction change;
        if (!change.lock_all(operation))
            return false;
        naming = spr_nr(kasa, statement); // another station may have imported the same file meanwhile
        if (naming.refusal.empty())
            return append_import(change, kasa, written, statement, naming) && change.commit() && imported.go(written.number());
    }
    return refuse(naming.refusal);
}

bool erase_import(Transaction& change, table::WycBank& imported)
{
    table::WycBPo operation;
    if (!change.lock_all(operation) || !change.lock(imported) ||
        !erase_all(change, of_statement(operation.by_statement_and_line, imported)))
        return false;
    change.erase(imported);
    return true;
}

bool usun_wyc_b(table::WycBank& imported)
{
    const Reservation reserved{imported};
    const Notice notice{"usuwanie pozycji wycia`gu..."_t};
    Transaction change;
    return reserved && erase_import(change, imported) && change.commit();
}

}
