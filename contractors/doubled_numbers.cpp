/*
 * Finds contractors of one enterprise who share an internal number, prints them and, if the user
 * agrees, gives the later ones new numbers. kon_nr_wew() runs the steps in order: wstep() collects
 * the findings, print_list() shows them and napraw() changes the tables. The findings are copies
 * of record data, so renumber() compares them with the table again before it writes. sa_bledy()
 * only searches.
 */
#include "contractors/doubled_numbers.h"

#include "contractors/contractors.h"
#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/enterprise_folder.h"
#include "suite/parameters.h"
#include "tables/przeds.h"

namespace dorva {

namespace {

// A copy of what the list and the repair need, as the cursor that found the record moves on.
// `keeps_number` marks the oldest holder, who is printed with the others but not renumbered.
struct Doubled {
    RecordNumber record;
    std::string skrot, nazwa, kontrahent;
    bool keeps_number;
};

struct Enterprise {
    std::string przeds, heading;
    std::vector<Doubled> doubled{};
};

struct Findings {
    std::vector<Enterprise> enterprises{}; // only those with doubled numbers
    bool complete = false;                 // no table failed to open, and the user did not interrupt
};

std::vector<Enterprise> enterprises_of(Enterprises which)
{
    if (which == Enterprises::current)
        return {{p_przds(), "P: " + p_nazwa_p()}};
    std::vector<Enterprise> all;
    table::Przeds record;
    for (Range records = record.by_number.range(); records.next();) {
        const std::string name = join({trim(record.skrot()), trim(record.nazwa()), trim(record.miasto())}, ", ");
        // Enterprises without a folder are passed over here, because a table that fails to open in
        // find_doubled() ends the whole search.
        if (folder_exists(folder_of_enterprise(record.przeds())))
            all.push_back({record.przeds(), "P: " + first(name, 71) + "..."});
    }
    return all;
}

// Equal numbers are neighbours in their order, the oldest record first.
bool find_doubled(Enterprise& enterprise, Progress& progress)
{
    table::Kontrahe contractor{folder_of_enterprise(enterprise.przeds)};
    if (!open_tables({&contractor}))
        return false;
    const auto note = [&](const table::Kontrahe& found, bool keeps_number) {
        enterprise.doubled.push_back({found.number(), found.skrot(), found.nazwa(), found.kontrahent(), keeps_number});
    };
    Range all = contractor.by_number.range(enterprise.przeds);
    const std::size_t total = all.count();
    // A second cursor, so that going back to the oldest record does not disturb the walk through
    // `all`.
    table::Kontrahe oldest{contractor};
    std::string number;
    RecordNumber unnoted = 0; // the oldest record with that number, until it is listed
    for (std::size_t done = 0; all.next(); progress.show(++done, total)) {
        if (progress.interrupted())
            return false;
        // If records 3, 8 and 9 share a number, record 3 is only remembered in `unnoted`. Record 8
        // lists 3 as the keeper and then itself; record 9 lists only itself, since `unnoted` is 0
        // by then. A number met once is never listed.
        if (contractor.kontrahent() != number) {
            number = contractor.kontrahent();
            unnoted = contractor.number();
            continue;
        }
        if (unnoted && oldest.go(std::exchange(unnoted, 0)))
            note(oldest, true);
        note(contractor, false);
    }
    return true;
}

Findings wstep(Enterprises which)
{
    Progress progress{"kontrola powielania sie` numeru wewne`trznego kontrahenta ..."_t};
    Findings findings;
    for (Enterprise& enterprise : enterprises_of(which)) {
        const bool searched = find_doubled(enterprise, progress);
        // Stored before `searched` is tested, so doubled numbers found ahead of an interruption
        // are kept.
        if (!enterprise.doubled.empty())
            findings.enterprises.push_back(std::move(enterprise));
        if (!searched)
            return findings;
    }
    findings.complete = true;
    return findings;
}

void print_list(const std::vector<Enterprise>& enterprises)
{
    const TableFrame columns{{kontrahe.skrot.width(), kontrahe.nazwa.width(), kontrahe.kontrahent.width(), 7}};
    print_out({.device = PrintTarget::Device::screen}, [&](PrintJob& job) {
        job.numbered = true;
        job.footer = {columns.bottom(), closing_line()};
        for (const Enterprise& enterprise : enterprises) {
            const Lines head{enterprise.heading,
                             "",
                             "Lista kontrahento`w o powielonych numerach wewne`trznych."_t,
                             columns.top(),
                             columns.row({"Skro`t"_t, "Nazwa", "Nr wew", "Nr rek"}),
                             columns.rule()};
            constexpr int lines_of_section = 14; // with the end of the one before, a row and the footer
            // With 60 lines to a page, a section may start below 46 lines already printed, but
            // after 47 it goes to a new page. The head is printed directly only when the section
            // continues a page; otherwise it comes from job.title, set below.
            if (job.lines_on_page() + lines_of_section > p_licz_wie()) {
                job.end_page();
            } else if (!job.title.empty()) {
                job.lines({columns.bottom(), "", ""});
                job.lines(head);
            }
            job.title = head;
            job.title.insert(job.title.begin(), "Str: ");
            for (const Doubled& row : enterprise.doubled)
                job.line(columns.row({row.skrot, row.nazwa, row.kontrahent, str(row.record, 7)}));
        }
    });
}

// One change. Returns why it could not give all numbers; those given before the numbers ran out stay.
Lines renumber(const Enterprise& enterprise)
{
    const Lines not_done{"Przypisanie nowych numero`w dla kontraheto`w"_t, "nie zostal`o wykonane!"_t};
    table::Kontrahe contractor{folder_of_enterprise(enterprise.przeds)};
    Transaction change;
    if (!change.lock_all(contractor))
        return not_done;
    // The highest number in use, read under the lock on the whole table, so another station cannot
    // take the next ones meanwhile. After 417 the rows get "   418", "   419" and so on.
    double last = contractor.by_number.seek_last(enterprise.przeds) ? number_from(contractor.kontrahent()) : -1;
    Lines failure;
    for (const Doubled& row : enterprise.doubled) {
        // Another station may have deleted or renumbered contractors since they were listed.
        const bool is_still_doubled = !row.keeps_number && contractor.by_number.seek(enterprise.przeds, row.kontrahent) &&
                                      contractor.number() != row.record && contractor.go(row.record) && !contractor.deleted() &&
                                      contractor.kontrahent() == row.kontrahent;
        // The seek finds the oldest present holder of the number, and a row that is itself that
        // holder is skipped. If records 3, 8 and 9 were listed and 3 has been deleted since, 8
        // keeps the number and only 9 gets a new one.
        if (!is_still_doubled)
            continue;
        if (last >= last_contractor_number) {
            failure = {"Zostal` przekroczony maksymalny zakres"_t, "dla wewne`trznego numeru kontrahenta !"_t};
            // Leaves the loop but not the function, so that the commit below still saves the
            // numbers already given.
            break;
        }
        // The lock comes after the checks because they move the cursor; by now it stands on the
        // row to be changed.
        if (!change.lock(contractor))
            return not_done;
        contractor.kontrahent = str(++last, 6);
    }
    return change.commit() ? failure : not_done;
}

bool napraw(const std::vector<Enterprise>& enterprises)
{
    // Each enterprise is a change of its own: a failure stops the work, and those renumbered
    // before it stay so.
    for (const Enterprise& enterprise : enterprises)
        if (const Lines failure = renumber(enterprise); !failure.empty())
            return refuse(failure);
    message("Przypisanie nowych numero`w przebiegl`o poprawnie !"_t);
    return true;
}

}

bool sa_bledy(Enterprises which)
{
    // Numbers found before an interruption count too, since wstep() keeps them.
    return !wstep(which).enterprises.empty();
}

bool kon_nr_wew(Enterprises which)
{
    if (!confirm(true, "Czy przeprowadzic` kontrole` ?"_t, {"Kontrola powielania sie` numero`w wewne`trznych kontrahento`w !"_t}))
        return false;
    const auto [enterprises, complete] = wstep(which);
    // After a search cut short nothing is printed or renumbered, even if doubled numbers were
    // found.
    if (!complete)
        return false;
    if (enterprises.empty()) {
        message("Kontrola nie wykazal`a powielonych numero`w wewne`trznych kontrahento`w !"_t);
        return true;
    }
    print_list(enterprises);
    // True only when the user agrees and napraw() gets through every enterprise; declining leaves
    // the printed list as the only result.
    return confirm(false, "Czy przypisac` unikalne numery ?"_t,
                   {"Powielone numery wewne`trzne kontrahento`w zostana` zasta`pione unikalnymi !"_t}) &&
           napraw(enterprises);
}

}
