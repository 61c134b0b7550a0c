/*
 * Measures whether posting slows down as the books fill. A document of four lines and an entry of
 * the book are each posted 101 times while the books are almost empty, and again after fill_books
 * has added 50,000 documents and 100,000 entries; the later times are judged by the early ones as
 * well as by fixed limits. Accounts must exist before the first posting. Last comes an invoice
 * whose contractor already has 20,000 entries to look through.
 */
#include "bench/bench.h"

#include "accounting/posting/book.h"
#include "accounting/posting/posting.h"
#include "settlements/register/document_posting.h"
#include "tables/fk_konta.h"
#include "tables/fk_nagl.h"
#include "tables/fk_poz.h"
#include "tables/kontrahe.h"
#include "tables/vivuvu.h"

namespace dorva::bench {

namespace {

const Date day{2024, 12, 15};
constexpr const char* accounts[]{"100", "200", "400", "700"};

void fill_books()
{
    constexpr int before = 1'000; // leaves room for the documents that are there
    table::FkNagl header;
    // The keys run from 1001 to 51000, above those of the 101 documents posted earlier.
    add(header, 50'000, [&](int number) {
        header.odnosnik = str(before + number, 6);
        header.dokument = "Pk";
        header.nr_dowodu = fit_right(str(number) + "/24", 50);
        header.data_ksg = day - number % 340;
    });
    table::FkPoz line;
    add(line, 200'000, [&](int number) {
        const int document = (number + 3) / 4;
        line.odnosnik = str(before + document, 6);
        line.nr_poz = str(number % 4 + 1, 3);
        line.konto = accounts[number % 4];
        line.data_ksg = day - document % 340;
    });
    table::Vivuvu entry;
    add(entry, 100'000, [&](int number) {
        // Neighbours share a number but not a year: 2 and 3 both get 1001, one in 2023 and one in
        // 2024. The day moves on by at most 333, so it stays within its year.
        entry.lp = before + number / 2;
        entry.data = Date{2023 + number % 2, 1, 1} + number / 300;
    });
}

void post_document()
{
    // Kept between the early and the late timing, so no document is posted under a number already
    // used.
    static int number = 0;
    PostingRequest request{.operacja = "d", .dokument = "Pk ", .amounts = SingleAmount{}, .only_ready_lines = true};
    request.nr_dowodu = "B" + str(++number);
    request.event = PostedEvent{};
    // The copy into std::string matters: with plain pointers the comparison below would compare
    // addresses. Accounts 100 and 200 are debited and 400 and 700 credited, 200 on each side, so
    // the document balances.
    for (const std::string account : accounts)
        request.ready_lines.push_back({account, account < "4" ? Side::debit : Side::credit, round2(100)});
    demand(do_efki(request).written);
}

void post_entry()
{
    demand(ksieguj({.data = day, .kolumna = book_column::sales, .wartosc = round2(100)}) > 0);
}

void offer_invoice(ScriptedConsole& console)
{
    p_vivuvu = true;
    const std::string contractor = "     1";
    add(kontrahe, 1, [&](int) { kontrahe.kontrahent = contractor; });
    table::Vivuvu entry;
    // All entries have the invoice's contractor, symbol and amount, and differ from it in number,
    // so none can be ruled out by contractor alone.
    add(entry, 20'000, [&](int number) {
        entry.lp = number;
        entry.data = day - number % 340;
        entry.dokument = "Fa";
        entry.nr_dowodu = str(number);
        entry.kontrahent = contractor;
        entry.handel = round2(100);
    });
    SettlementEntry invoice;
    invoice.dokument = "Fa ";
    invoice.nr_dowodu = "1/24";
    invoice.kontrahent = contractor;
    invoice.wartosc = round2(100);
    invoice.data_dok = invoice.data_plat = day;
    // Registered outside the measurement; only the offer to post it is timed.
    const Registered saved = register_documents({invoice});
    measure("an invoice is offered: its contractor has 20,000 entries", 200ms, [&] {
        console.press({key::esc}); // answers the question
        post_document(saved);
        // The queued Esc must have been used, which proves that the question was really asked.
        demand(console.finished());
    });
}

void run(ScriptedConsole& console)
{
    _brv_vivuvu = true;
    start(program::settlements, day);
    table::FkKonta account;
    // The number starts at 1, hence the subtraction for the array.
    add(account, 4, [&](int number) {
        account.rok = day.year_key();
        account.typ_konta = "a";
        account.konto = accounts[number - 1];
    });

    constexpr int times = 101;
    const Taken early_document = time_of(post_document, times), early_entry = time_of(post_entry, times);
    fill_books();
    tell("the same", as_with_few(early_document), measure("a document of four lines is posted", 10ms, post_document, times));
    tell("the same", as_with_few(early_entry), measure("an entry of the book is posted", 10ms, post_entry, times));
    offer_invoice(console);
}

const Benchmark benchmark{"200,000 journal lines, 120,000 entries of the book", run};

}

}
