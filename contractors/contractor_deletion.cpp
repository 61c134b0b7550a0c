/*
 * Erases contractors that nothing refers to, either the one under the cursor or a whole kind in
 * one run. Both ways reserve the table first and then go through `erase`, to which they hand their
 * own test of whether the contractor is needed. That test also leaves its finding in a variable of
 * the caller, which is how a needed contractor is told from a failed lock afterwards. One
 * ContractorDocuments serves a whole run, so its sorted tables are reused from contractor to
 * contractor.
 */
#include "contractors/contractor_deletion.h"

#include "contractors/contractor_documents.h"
#include "contractors/contractor_lists.h"
#include "contractors/ksef_unit.h"
#include "platform/console/dialog.h"
#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "records/archive.h"
#include "suite/log.h"

namespace dorva {

namespace {

// Deletes the record and its earlier states. False: one of them could not be locked, or the contractor is needed. The need is
// checked again once the contractor is locked, because every change that begins to use a contractor takes the same lock.
bool erase(table::Kontrahe& contractor, Refused refused, const Condition& is_needed)
{
    // This first test spares a needed contractor the lock, and with it the question that a refused
    // lock may bring.
    if (is_needed())
        return false;
    // The log text is composed while the record still exists, since it is written after the
    // commit.
    const std::string remark = contractor.skrot() + " Nr " + contractor.kontrahent() + " Przeds: " + p_przds();
    Transaction change;
    if (!change.lock(contractor, refused) || is_needed() || !del_archiw(contractor))
        return false;
    change.erase(contractor);
    // A failure to untie skips the commit, and the log receives only deletions that were
    // committed.
    const bool erased = untie_deleted(change, contractor) && change.commit();
    if (erased)
        log_operation(1208, remark);
    return erased;
}

}

bool del_kontrah(table::Kontrahe& contractor)
{
    const Reservation reserved{contractor};
    if (!reserved)
        return false;
    ContractorDocuments documents;
    std::optional<std::string> table;
    // Runs up to twice within `erase`. Each run overwrites `table`, so afterwards it holds the
    // result of the latest search.
    const auto is_used = [&] {
        const Notice notice{"usuwanie wybranego kontrahenta ..."};
        table = documents.first_table(contractor);
        return table.has_value();
    };
    const bool erased = erase(contractor, Refused::asks, is_used);
    // A table name means that documents stopped the deletion. Without one, a false result came
    // from a lock or a later step, and the message further down reports it.
    if (table) {
        if (confirm(true, "Chcesz zobaczyc` pel`na` liste` dokumento`w?"_t,
                    {"Znaleziono dokumenty, na kto`rych wyste`puje kontrahent"_t}))
            documents.daj_k_doki(contractor);
        message({"Kontrahent wyste`puje w bazie \""_t + *table + ".DBF\" .", "Usunie`cie nie jest mox`liwe  !"_t});
        return false;
    }
    message("Kontrahent " + std::string{erased ? "" : "nie "} + "zostal` usunie`ty !"_t);
    return erased;
}

void All_del_kontrah(std::string_view kind)
{
    table::Kontrahe contractor;
    const Reservation reserved{contractor};
    if (!reserved)
        return;
    ContractorDocuments documents;
    // The reasons are tried in this order and the first one found goes into the report. An empty
    // string means that nothing needs the contractor.
    const auto find_need = [&]() -> std::string {
        if (documents.first_table(contractor))
            return "wykorzystany";
        if (is_parent_unit(contractor))
            return "nadrze`dny KSeF"_t;
        return contractor.knt_glow.empty() ? ""_t : "podrze`dny KSeF"_t;
    };
    const auto try_to_erase = [&]() -> std::string {
        std::string need;
        // `need` is new for each contractor and filled by the test inside `erase`. If it is still
        // empty after a failure, the contractor was free and the report shows a lock error.
        if (erase(contractor, Refused::silent, [&] { return !(need = find_need()).empty(); }))
            return "usunie`ty"_t;
        return need.empty() ? std::string{"bl`a`d blokady"_t} : need;
    };

    // The last column holds the outcome; the longest ones, such as "nadrze`dny KSeF", have 15
    // characters as written here.
    const TableFrame frame{{6, contractor.skrot.width(), contractor.nazwa.width(), 15}};
    Lines rows;
    std::size_t erased = 0;
    {
        Progress progress{"usuwanie kontrahento`w ..."_t};
        Range contractors = contractor_orders[0].range(contractor, kind);
        const std::size_t total = contractors.count();
        // The count of progress is in the loop's step, so the record skipped by `continue` is
        // counted too and the display can reach `total`.
        for (std::size_t done = 0; contractors.next() && !progress.interrupted(); progress.show(++done, total)) {
            if (contractor.kontrahent() == no_contractor)
                continue;
            // Short code and name are copied before the attempt, because the declarations run from
            // left to right and the last one may delete the record.
            const std::string skrot = contractor.skrot(), name = contractor.nazwa(), outcome = try_to_erase();
            rows.push_back(frame.row({str(rows.size() + 1, 6), skrot, name, outcome}));
            // Adds 1 for a deleted record and 0 for one that stays; the cursor must still stand on
            // the record just tried.
            erased += contractor.deleted();
        }
    }

    const std::string whose = kind.empty() ? "" : " " + std::string{names_of(kind).genitive};
    const std::string count = str(erased) + " kontrahento`w"_t;
    message("Usunie`to "_t + count + whose + " !");
    // The report is also printed after an interruption, with the rows gathered until then.
    print_out({.device = PrintTarget::Device::screen}, [&](PrintJob& job) {
        job.title = {"Przebieg kasowania kontrahento`w"_t + whose + ":", frame.top(),
                     frame.row({"Lp", "Skro`t"_t, "Nazwa kontrahenta", "Status kasow."}), frame.rule()};
        job.footer = {frame.bottom(), closing_line()};
        for (const std::string& row : rows)
            job.line(row);
        job.lines({frame.rule(), frame.row({"", "", "Usunie`to: "_t + count, ""})});
    });
}

}
