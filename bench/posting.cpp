// How fast documents are posted among 200,000 journal lines and 100,000 entries of the book: bench-posting FOLDER. The folder
// holds a new installation (dorva-setup FOLDER).
#include "accounting/posting/posting.h"
#include "accounting/posting/book.h"
#include "enterprise/enterprise_parameters.h"
#include "platform/console/scripted_console.h"
#include "platform/files/files.h"
#include "platform/files/presets.h"
#include "platform/table/transaction.h"
#include "platform/text/number.h"
#include "suite/enterprise_folder.h"
#include "suite/program.h"
#include "tables/fk_konta.h"
#include "tables/fk_nagl.h"
#include "tables/fk_poz.h"
#include "tables/przeds.h"
#include "tables/vivuvu.h"

#include <algorithm>
#include <chrono>
#include <iostream>
#include <stdexcept>

using namespace dorva;

namespace {

const Date day{2024, 12, 15};
const Lines accounts{"100", "200", "400", "700"};

void demand(bool done)
{
    if (!done)
        throw std::runtime_error{"the data cannot be written"};
}

template <class Row> void add(Row& record, int count, const std::function<void(int)>& fill)
{
    Transaction change;
    for (int i = 0; i < count; ++i) {
        demand(change.append(record));
        record.przeds = p_przds();
        record.zaklad = p_zkld();
        fill(i);
    }
    demand(change.commit());
}

void fill_books()
{
    constexpr int before = 1'000; // leaves room for the documents that are there
    table::FkNagl header;
    add(header, 50'000, [&](int i) {
        header.odnosnik = str(before + i, 6);
        header.dokument = "Pk";
        header.nr_dowodu = fit_right(str(i) + "/24", 50);
        header.data_ksg = day - i % 340;
    });
    table::FkPoz line;
    add(line, 200'000, [&](int i) {
        line.odnosnik = str(before + i / 4, 6);
        line.nr_poz = str(i % 4 + 1, 3);
        line.konto = accounts[static_cast<std::size_t>(i % 4)];
        line.data_ksg = day - i / 4 % 340;
    });
    table::Vivuvu entry;
    add(entry, 100'000, [&](int i) {
        entry.lp = before + i / 2;
        entry.data = Date{2023 + i % 2, 1, 1} + i / 300;
    });
}

void measure(std::string_view what, const std::function<bool()>& work)
{
    std::vector<double> times;
    for (int i = 0; i < 101; ++i) {
        const auto begin = std::chrono::steady_clock::now();
        demand(work());
        times.push_back(std::chrono::duration<double, std::milli>{std::chrono::steady_clock::now() - begin}.count());
    }
    std::ranges::sort(times);
    std::cout << str(times[times.size() / 2], 10, 1) << " ms  " << what << '\n';
}

void post_some(std::string_view title)
{
    static int number = 0;
    std::cout << title << '\n';
    PostingRequest request{.operacja = "d", .dokument = "Pk ", .amounts = SingleAmount{}, .only_ready_lines = true};
    request.event = PostedEvent{};
    for (const std::string& account : accounts)
        request.ready_lines.push_back({account, account < "4" ? Side::debit : Side::credit, round2(100)});
    measure("a document of four lines", [&] {
        request.nr_dowodu = "B" + str(++number);
        return do_efki(request).written;
    });
    measure("an entry of the book",
            [] { return ksieguj({.data = day, .kolumna = book_column::sales, .wartosc = round2(100)}) > 0; });
}

}

int main(int count, char** arguments)
{
    ScriptedConsole console;
    set_main_folder(count > 1 ? arguments[1] : ".");
    set_folders();
    read_presets();
    qenconfig = std::string{program::settlements};
    _brv_vivuvu = true;
    table::Przeds enterprise;
    demand(enterprise.by_number.seek(p_przds) && make_current(enterprise, p_zkld(), day));
    table::FkKonta account;
    add(account, 4, [&](int i) {
        account.rok = day.year_key();
        account.typ_konta = "a";
        account.konto = accounts[static_cast<std::size_t>(i)];
    });
    post_some("Empty books");
    fill_books();
    post_some("Full books");
}
