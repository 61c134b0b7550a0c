// How fast a cash desk with 200,000 documents is: bench-cash FOLDER. The folder holds a new installation (dorva-setup FOLDER).
#include "cashbank/documents/document_screen.h"
#include "cashbank/registers/balances.h"
#include "cashbank/registers/registers.h"
#include "cashbank/registers/turnover.h"
#include "enterprise/enterprise_parameters.h"
#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/files/files.h"
#include "platform/files/presets.h"
#include "platform/text/number.h"
#include "suite/enterprise_folder.h"
#include "suite/program.h"
#include "tables/przeds.h"

#include <algorithm>
#include <chrono>
#include <iostream>
#include <stdexcept>

using namespace dorva;

namespace {

using Clock = std::chrono::steady_clock;
const Date day{2024, 12, 15};

void demand(bool done)
{
    if (!done)
        throw std::runtime_error{"the data cannot be written"};
}

double milliseconds_since(Clock::time_point begin)
{
    return std::chrono::duration<double, std::milli>{Clock::now() - begin}.count();
}

void tell(std::string_view what, double milliseconds)
{
    std::cout << str(milliseconds, 10, 2) << " ms  " << what << '\n';
}

// Tells the median.
void measure(std::string_view what, int times, const std::function<bool()>& work)
{
    std::vector<double> taken;
    for (int i = 0; i < times; ++i) {
        const auto begin = Clock::now();
        demand(work());
        taken.push_back(milliseconds_since(begin));
    }
    std::ranges::sort(taken);
    tell(what, taken[taken.size() / 2]);
}

void next_receipt(table::KasaObr& document)
{
    static int number = 0;
    document.dokument = "Kp";
    document.nr_dowodu = document.numer = str(++number, 6);
    document.data_ksg = day - number % 340;
    document.kwota = round2(number % 1000 + 0.5);
}

}

int main(int count, char** arguments)
{
    ScriptedConsole console;
    set_main_folder(count > 1 ? arguments[1] : ".");
    set_folders();
    read_presets();
    qenconfig = std::string{program::settlements};
    table::Przeds enterprise;
    demand(enterprise.by_number.seek(p_przds) && make_current(enterprise, p_zkld(), day));
    p_query = 1;

    table::Kasa kasa;
    table::KasaObr document;
    auto edited = detached(kasa);
    edited.typ = register_kind::cash_desk;
    demand(Zastap(true, edited, kasa));
    const auto save = [&] { return save_cash_document(kasa, document, {DocumentChange::add, next_receipt}); };
    measure("saving a document in an empty register", 100, save);
    measure("10,000 documents in one change", 20, [&] {
        Transaction change;
        for (int i = 0; i < 10'000; ++i)
            demand(Obr_zamien(change, kasa, document, {DocumentChange::add, next_receipt}));
        return change.commit();
    });
    measure("saving a document among 200,000", 100, save);
    measure("the balance before a period", 3, [&] { return Stan_poprzedni(kasa, "", day.month_begin()).has_value(); });
    measure("the count for a correction", 3, [&] { return turnover_of(kasa, {}, "").complete; });

    constexpr int keys = 100;
    Clock::time_point begin;
    const auto lap = [&](std::string_view what, int times) {
        console.look([&begin, what, times] {
            tell(what, milliseconds_since(begin) / times);
            begin = Clock::now();
        });
    };
    console.look([&] { begin = Clock::now(); }).press({key::enter});
    lap("opening a month", 1);
    for (int i = 0; i < keys; ++i)
        console.press({key::page_down});
    lap("a page down", keys);
    console.press({key::esc});
    Dokumenty(kasa);
}
