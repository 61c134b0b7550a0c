/*
 * Finds, writes and clears cross-reference records through one table of holders, which ties a
 * module code to its program, to its column of the record and to the order that seeks by that
 * column. The public functions first choose a holder, and find() then opens the table and places
 * the cursor. Those that change a record go on in a Transaction.
 */
#include "records/references.h"

#include "platform/table/transaction.h"
#include "suite/program.h"
#include "tables/odnosnik.h"

#include <algorithm>

namespace dorva {

namespace {

using table::Odnosnik;

// A module program that has codes of documents.
struct Holder {
    std::string_view module, program;
    TextField Odnosnik::*code;
    Order Odnosnik::*order;
};

// The member pointers let the same functions serve every module: for "Fk" the code is read and
// written in fk and sought in by_accounting_reference. Column and order of a row have to belong
// together.
constexpr Holder holders[]{
    {module_code::vat, program::vat, &Odnosnik::vat, &Odnosnik::by_vat_reference},
    {module_code::accounting, program::accounting, &Odnosnik::fk, &Odnosnik::by_accounting_reference},
    {module_code::ledger, program::ledger, &Odnosnik::vivuvu, &Odnosnik::by_ledger_reference},
    {module_code::settlements, program::settlements, &Odnosnik::rozrach, &Odnosnik::by_settlement_reference},
    {module_code::flat_rate, program::flat_rate, &Odnosnik::vizivor, &Odnosnik::by_flat_rate_reference},
    {module_code::sales, program::sales, &Odnosnik::sp_mg, &Odnosnik::by_sales_reference},
    {module_code::office, "BIURO", &Odnosnik::biuro, &Odnosnik::by_office_reference},
};

// `what` chooses the member to compare, so one search serves both module codes and program names.
// Null when nothing matches.
const Holder* holder_with(std::string_view Holder::*what, std::string_view value)
{
    const auto found = std::ranges::find(holders, value, what);
    return found == std::end(holders) ? nullptr : found;
}

const Holder* named(std::string_view module)
{
    return holder_with(&Holder::module, module);
}

// An empty or unknown module falls back to the holder of the running program; null when that is
// not in the table either.
const Holder* named_or_running(std::string_view module)
{
    const Holder* holder = named(module);
    return holder ? holder : holder_with(&Holder::program, qenconfig());
}

// A null holder or a blank code ends the checks before the table is opened. On true the cursor
// stands on the record.
bool find(Odnosnik& document, const Holder* holder, std::string_view code)
{
    return holder && !blank(code) && open_tables({&document}) && (document.*holder->order).seek(p_zkld, code);
}

// The record must already be locked or appended by `change`. With 500 stored, an amount of 300
// leaves 500, and one of 800 makes it 800.
bool write(Transaction& change, Odnosnik& document, const Holder& holder, std::string_view code, Money amount)
{
    document.*holder.code = code;
    document.operator_ = qenoperator();
    document.maxkw = std::max(document.maxkw(), amount);
    return change.commit();
}

}

bool o_DodajOdnosnik(std::string_view kod_wewn, std::string_view modul, Money kwota)
{
    const Holder* holder = named_or_running(modul);
    Odnosnik document;
    if (!holder || blank(kod_wewn) || !open_tables({&document}))
        return false;
    Transaction change;
    if (!change.lock_all(document, Refused::silent)) // two stations may register the same one
        return false;
    // The search has to follow the lock: an earlier one could miss a record appended meanwhile,
    // and the code would be entered twice.
    const bool is_known = find(document, holder, kod_wewn);
    if (is_known ? !change.lock(document) : !change.append(document))
        return false;
    // A known record keeps the module that first registered it, which o_ZwrocSkod gives back.
    if (!is_known) {
        document.zaklad = p_zkld();
        document.skad = holder->module;
    }
    return write(change, document, *holder, kod_wewn, kwota);
}

// `program` is looked up among module codes. With "Va" there, kod_mod "12" and modul "Fk", the
// record with vat code 12 gets kod_wewn in fk.
bool o_DopiszOdnosnik(std::string_view kod_wewn, std::string_view modul, std::string_view kod_mod, std::string_view program,
                      Money kwota)
{
    const Holder* added = named(modul);
    Odnosnik document;
    if (!added || !find(document, named_or_running(program), kod_mod))
        return false;
    Transaction change;
    return change.lock(document, Refused::silent) && write(change, document, *added, kod_wewn, kwota);
}

bool o_UsunOdnosnik(std::string_view kod_wewn, std::string_view program, bool caly_rekord)
{
    const Holder* holder = named_or_running(program);
    Odnosnik document;
    if (!find(document, holder, kod_wewn))
        return false;
    Transaction change;
    if (!change.lock(document, Refused::silent))
        return false;
    document.*holder->code = "";
    // The code is cleared before this test, so a record that held only this one now has none left
    // and is erased.
    if (caly_rekord || std::ranges::all_of(holders, [&](const Holder& one) { return (document.*one.code).empty(); }))
        change.erase(document);
    return change.commit();
}

std::string o_ZwrocOdnosnik(std::string_view kod_mod, std::string_view modul, std::string_view program)
{
    const Holder* wanted = named(modul);
    Odnosnik document;
    return wanted && find(document, named_or_running(program), kod_mod) ? (document.*wanted->code)() : "";
}

std::string o_ZwrocSkod(std::string_view kod_mod, std::string_view program)
{
    Odnosnik document;
    return find(document, named_or_running(program), kod_mod) ? document.skad() : "";
}

std::string o_ZwrocOperatora(std::string_view kod_mod, std::string_view program)
{
    Odnosnik document;
    return find(document, named_or_running(program), kod_mod) ? document.operator_() : "";
}

// nullopt tells an unregistered document from one whose amount is zero.
std::optional<Money> o_ZwrocMaxKW(std::string_view kod_mod, std::string_view program)
{
    Odnosnik document;
    return find(document, named_or_running(program), kod_mod) ? std::optional{document.maxkw()} : std::nullopt;
}

}
