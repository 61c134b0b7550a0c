/*
 * Compares balances and printed lists over 200,000 documents with three yardsticks: fixed limits,
 * the same work on half the data, and SQLite on a copy of the rows. Half of the documents are
 * added and timed first, then the rest, so the growth shows within one run. The results of both
 * databases must agree before their times are told. Stopping a balance with Esc is tried last.
 */
#include "bench/bench.h"

#include "bench/sqlite.h"
#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/files/process.h"
#include "settlements/register/amounts.h"
#include "settlements/reports/balance.h"
#include "settlements/reports/lists.h"

namespace dorva::bench {

namespace {

constexpr int documents = 200'000, contractors = 5'000;
const Date first_day{2024, 1, 1}, last_day{2024, 12, 31};
// Leads to 30 November 2024. On half the data half as many days are used, which leads to 16 June,
// so that the work on the full data is about double.
constexpr int days_to_past_day = 334;
constexpr double twice = 2.5; // with room for the noise between two moments of a run; a square law would give 4

// Every fiftieth document corrects the one before it; every invoice has a payment.
void add_document(int number)
{
    const bool corrects = number % 50 == 0;
    // A correction takes the contractor and currency of its invoice: 50 corrects 49, and both
    // belong to contractor 50.
    const int invoice = corrects ? number - 1 : number;
    rozrach.oper_kier = "s";
    rozrach.kontrahent = str(1 + invoice % contractors, 6);
    rozrach.dokument = corrects ? "Kf" : "Fa";
    rozrach.nr_dowodu = str(number, 7);
    rozrach.waluta = invoice % 10 == 3 ? "EUR" : "PLN";
    // Numbers rise with the dates: 100,000 falls on 1 July and 200,000 on 31 December. The first
    // half of the documents is thus the first half of the year. The product stays at 73 million,
    // which fits an int.
    rozrach.data_dok = first_day + number * 365 / documents;
    rozrach.do_zaplaty = rozrach.wartosc = round2(corrects ? -100 : 1000 + number % 97);
    rozrach.rozr_odn = str(number, 6);
    if (corrects) {
        rozrach.dokument_r = "Fa";
        rozrach.nr_dow_r = str(invoice, 7);
    } else
        add(platnosc, 1, [&](int) {
            // Payments come up to 29 days after the invoice, but are held within the year.
            platnosc.data_zapl = std::min(rozrach.data_dok() + number % 30, last_day);
            // Less than the smallest invoice, 1000, so every invoice remains partly unpaid and has
            // something to show in a balance.
            platnosc.kwota = round2(400);
            settle(platnosc, rozrach);
        });
}

// The same rows, with an index that holds all that the query needs of the payments.
void copy_to(Database& rival)
{
    // The transaction opened here is closed after the index is made, so the copy is one commit
    // instead of 400,000 or so.
    rival.run("BEGIN; CREATE TABLE documents(side, contractor, symbol, number, currency, day, value, link);"
              "CREATE TABLE payments(link, day, amount)");
    Statement document{rival, "INSERT INTO documents VALUES(?,?,?,?,?,?,?,?)"};
    for (Range all = rozrach.all(); all.next();)
        document
            .with({&rozrach.oper_kier, &rozrach.kontrahent, &rozrach.dokument, &rozrach.nr_dowodu, &rozrach.waluta,
                   &rozrach.data_dok, &rozrach.wartosc, &rozrach.rozr_odn})
            .next();
    Statement payment{rival, "INSERT INTO payments VALUES(?,?,?)"};
    for (Range all = platnosc.all(); all.next();)
        payment.with({&platnosc.rozr_odn, &platnosc.data_zapl, &platnosc.kwota}).next();
    // Made after the rows are in, which costs less than keeping it up to date through every
    // insert.
    rival.run("CREATE INDEX by_link ON payments(link, day, amount); COMMIT");
}

SideTotals balance_in(Database& rival, Date day)
{
    // For each document the payments up to the day are subtracted from its value. Without coalesce
    // a document with no payment would give NULL, and sum would leave it out.
    Statement query{rival, "SELECT currency, sum(value - (SELECT coalesce(sum(amount), 0) FROM payments p "
                           "WHERE p.link = d.link AND p.day <= ?2)) "
                           "FROM documents d WHERE day BETWEEN ?1 AND ?2 GROUP BY side, currency"};
    SideTotals totals;
    // Each row sets the total of its currency instead of adding to it. That holds because all
    // documents are on one side, so each currency comes once.
    for (query.with_texts({first_day.key(), day.key()}); query.next();)
        totals[query.text(0)].receivable = query.money(1);
    return totals;
}

SideTotals balance(std::string_view contractor, Date day)
{
    Progress progress;
    return balance_of(contractor, {.period = days_of_working_year(), .day = day}, progress);
}

// Goes on from the question about the period.
Taken time_of_list(ScriptedConsole& console, SettlementList list)
{
    Taken taken;
    // Clears the printouts of earlier lists, so each timing starts with none there.
    remove_files("wydruki/*");
    // The first Ctrl+W accepts the period; the watch starts before the second, so choosing the
    // text file counts as part of the list.
    console.press({key::ctrl_w}).look(start_watch).press({key::ctrl_w}).answer("Plik tekstowy").press({key::ctrl_w});
    // The queue is only filled here; taken gets its value during g_rozrach, before the function
    // returns it.
    console.look([&] { taken = read_watch(); }).press({key::enter, key::esc});
    g_rozrach(list, "s");
    return taken;
}

void run(ScriptedConsole& console)
{
    start(program::settlements, last_day);
    add(kontrahe, contractors, [](int number) {
        kontrahe.kontrahent = str(number, 6);
        kontrahe.skrot = "K" + str(number);
    });
    add(rozrach, documents / 2, add_document);
    const Taken half_balance = time_of([] { balance("", first_day + days_to_past_day / 2); }, 9);
    const Taken half_list = time_of_list(console, SettlementList::documents);
    // add counts from 1 again, so the offset carries the numbers on from 100,001.
    add(rozrach, documents / 2, [](int number) { add_document(documents / 2 + number); });
    Database rival{"rival.sqlite"};
    copy_to(rival);

    const Date day = first_day + days_to_past_day;
    SideTotals ours, theirs;
    const auto [whole_balance, query] = times_of([&] { ours = balance("", day); }, [&] { theirs = balance_in(rival, day); }, 9);
    // A faster answer means nothing unless it is the same answer, so both currencies are compared
    // first.
    for (const char* currency : {"PLN", "EUR"})
        demand(ours[currency].receivable == theirs[currency].receivable);
    tell("the balance of all contractors on a past day", 1s, whole_balance);
    // Factor 1 allows the balance no more time than the query in SQLite takes.
    tell("the same", {1, "SQLite", query}, whole_balance);
    tell("the same", {twice, "half the data", half_balance}, whole_balance);
    measure(
        "the balance of one contractor", 20ms, [&] { balance("    17", day); }, 3);

    const Taken whole_list = time_of_list(console, SettlementList::documents);
    tell("the list of all documents, to a file", 3s, whole_list);
    tell("the same", {twice, "half the data", half_list}, whole_list);
    tell("the balance confirmations of all contractors, to a file", {twice, "the list of all documents", whole_list},
         time_of_list(console, SettlementList::balance_confirmations));
    // Queued ahead of the keys that time_of_list adds, since the contractor is picked before the
    // common questions.
    console.press({key::ctrl_w, key::f7, key::down, key::down, key::ins, key::enter});
    tell("the list of one contractor, to a file", 20ms, time_of_list(console, SettlementList::documents_by_contractor));

    console.interrupt();
    // Only Stop counts as success: a balance that runs to its end reaches demand(false).
    measure("Esc stops the balance", at_once, [&] {
        try {
            balance("", day);
            demand(false);
        } catch (const Stop&) {
        }
    });
}

const Benchmark benchmark{"200,000 documents of 5,000 contractors, and as many payments", run};

}

}
