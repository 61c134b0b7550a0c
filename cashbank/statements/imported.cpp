/*
 * Brings the statements of a bank file into the import tables and removes them again. File2Bazy
 * reads and sorts the file, has each statement judged as known, doubtful or fresh, and asks the
 * user its questions before any change is open. Then it locks the tables, checks that the answers
 * still fit the data, and writes the joined runs in one change. If they no longer fit, it starts
 * again from the file. erase_import works inside a caller's change, usun_wyc_b opens its own.
 */
#include "cashbank/statements/imported.h"

#include "cashbank/statements/recorded.h"
#include "cashbank/statements/repeats.h"
#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/parameters.h"

namespace dorva {

namespace {

constexpr Text import_all_the_same = "Czy mimo to zaimportowac` wycia`g ?"_t;

// The oldest statement comes first, whatever the order in the file. Empty, after a message, when the file is of no use.
std::vector<mt940::Statement> statements_in(const std::string& path, const table::Kasa& kasa)
{
    // A file that cannot be read gives two messages, one about the path and one with the fault for
    // this kind of statement, and then an empty result.
    mt940::Contents contents;
    if (const auto bytes = read_file(path)) {
        contents = mt940::contents_of(*bytes, {kasa.typwycbank(), kasa.konto(), kasa.waluta(), p_nazwa_z()});
    } else {
        message({file_exists(path) ? "Brak mox`liwos`ci otwarcia pliku:"_t : "Na dysku nie znaleziono pliku:"_t, path});
        contents.fault = mt940::fault_of_unread_file(kasa.typwycbank());
    }
    if (!contents.fault.empty())
        message(contents.fault);
    // Stable, so statements that close on the same day keep their order in the file.
    std::ranges::stable_sort(contents.statements, {}, &mt940::Statement::data_k);
    return std::move(contents.statements);
}

// Compares the fields of the register on which statements_in depends. While they are equal,
// statements read earlier still hold for the register as it is now.
bool reads_files_alike(const table::Kasa& one, const table::Kasa& other)
{
    return one.typwycbank() == other.typwycbank() && one.konto() == other.konto() && one.waluta() == other.waluta();
}

void tell_known(const std::vector<Finding>& findings)
{
    constexpr std::size_t most_named = 8;
    Lines lines;
    std::size_t count = 0;
    // The count goes on past the eight that are named. With 11 known statements among 12, eight
    // are listed, the next line reports 3 more, and the last says that the rest will be imported.
    for (const Finding& finding : findings)
        if (finding.verdict == Finding::known && ++count <= most_named)
            lines.push_back(finding.reason.front());
    if (count == 0)
        return;
    if (count > most_named)
        lines.push_back("Liczba dalszych takich wycia`go`w: "_t + std::to_string(count - most_named));
    if (count < findings.size())
        lines.push_back("Import obejmie tylko pozostal`e wycia`gi z pliku."_t);
    message(lines);
}

// The operations have to lead from the opening to the closing balance.
bool accepts_balances(const mt940::Statement& run)
{
    const Money computed = run.computed_closing();
    return computed == run.saldo_k || confirm(false, import_all_the_same,
                                              {"Operacje wycia`gu nie zgadzaja` sie` z jego saldami!"_t,
                                               "Saldo pocza`tkowe i operacje: "_t + transform(computed),
                                               "Saldo kon`cowe na wycia`gu:    "_t + transform(run.saldo_k),
                                               "Ro`x`nica:                     "_t + transform(run.saldo_k - computed)});
}

// Only a doubtful statement leads to a question; a fresh one is taken and a known one dropped
// without asking.
bool is_wanted(const mt940::Statement& statement, const Finding& finding)
{
    if (finding.verdict != Finding::doubtful)
        return finding.verdict == Finding::fresh;
    Lines doubt = finding.reason;
    doubt.insert(doubt.begin(), "Wycia`g o numerze "_t + shortened(statement.numer, 20) + " (" + statement.data_p.text() + " - " +
                                    statement.data_k.text() + ")");
    return confirm(false, import_all_the_same, doubt);
}

// The wanted statements, each unbroken run of them joined.
std::vector<mt940::Statement> wanted_runs(std::span<const mt940::Statement> file, const std::vector<Finding>& findings)
{
    // The findings run parallel to the file. If only the third of four statements is unwanted, the
    // first two are joined and the fourth stands alone. The step ++end skips the unwanted one, so
    // no statement is asked about twice.
    std::vector<mt940::Statement> runs;
    for (std::size_t begin = 0, end = 0; begin < file.size(); begin = ++end) {
        while (end < file.size() && is_wanted(file[end], findings[end]))
            ++end;
        if (end > begin)
            runs.push_back(mt940::joined(file.subspan(begin, end - begin)));
    }
    return runs;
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
        // These four fields are the key by which of_statement finds the operations, so they must
        // equal those of the import.
        line.przeds = imported.przeds;
        line.zaklad = imported.zaklad;
        line.numer_ks = imported.numer_ks;
        line.numer = imported.numer;
        // Numbered from 1 in the order of the statement, also across statements that were joined.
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

// The questions are asked again when another station has changed the bank, or what it has of these statements, in the meantime.
bool File2Bazy(const table::Kasa& kasa, table::WycBank& imported, const std::string& path)
{
    table::Kasa bank{kasa};
    while (refresh_bank(bank)) {
        // A copy detached from the record, to be compared after the next refresh and the locking.
        const auto asked_for = detached(bank);
        const std::vector<mt940::Statement> file = statements_in(path, bank);
        const std::vector<Finding> findings = find_repeats(bank, file);
        tell_known(findings);
        std::vector<mt940::Statement> runs = wanted_runs(file, findings);
        std::erase_if(runs, [](const mt940::Statement& run) { return !accepts_balances(run); });
        if (runs.empty() || !refresh_bank(bank))
            return false;

        table::WycBank written;
        table::WycBPo operation;
        // Held in an optional so that it can be ended early, before a message is shown.
        std::optional<Transaction> change{std::in_place};
        if (!change->lock(bank) || !change->lock_all(operation))
            return false;
        // Another station may have worked while the user was answering. Under the locks the
        // findings are computed again; if they differ, the change is dropped with this turn of the
        // loop and the file is read and asked about afresh.
        if (!reads_files_alike(bank, asked_for) || find_repeats(bank, file) != findings)
            continue;
        std::vector<RecordNumber> records;
        for (const mt940::Statement& run : runs) {
            const auto naming = free_naming(bank, run);
            if (!naming) {
                // Ends the change before the message and gives up the runs already appended, so no
                // part of the file stays behind.
                change.reset();
                return refuse(known_statement(run, false).reason);
            }
            if (!append_import(*change, bank, written, run, *naming))
                return false;
            records.push_back(written.number());
        }
        // The caller's cursor moves only after the commit; until then the new records were written
        // through a cursor of their own. There is a first record, because empty runs have returned
        // above.
        return change->commit() && imported.go(records.front());
    }
    return false;
}

bool erase_import(Transaction& change, table::WycBank& imported)
{
    table::WycBPo operation;
    // The operations go first, while the import still supplies the key of their range. Nothing is
    // final until the caller commits.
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
    // Without the reservation nothing is erased.
    return reserved && erase_import(change, imported) && change.commit();
}

}
