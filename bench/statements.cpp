// How fast a statement of 10,000 operations is, with 50,000 contractors: bench-statements FOLDER. The folder holds a new
// installation (dorva-setup FOLDER).
#include "cashbank/registers/registers.h"
#include "cashbank/statements/booking.h"
#include "cashbank/statements/matching.h"
#include "enterprise/enterprise_parameters.h"
#include "platform/console/keys.h"
#include "platform/console/scripted_console.h"
#include "platform/files/files.h"
#include "platform/files/presets.h"
#include "platform/text/number.h"
#include "suite/enterprise_folder.h"
#include "suite/program.h"
#include "tables/przeds.h"

#include <chrono>
#include <iostream>
#include <stdexcept>

using namespace dorva;

namespace {

constexpr int contractors = 50'000, operations = 10'000;

void demand(bool done)
{
    if (!done)
        throw std::runtime_error{"the data cannot be written"};
}

void measure(std::string_view what, const std::function<bool()>& work)
{
    const auto begin = std::chrono::steady_clock::now();
    demand(work());
    const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - begin;
    std::cout << str(taken.count(), 10, 2) << " ms  " << what << '\n';
}

std::string account_of(int contractor)
{
    return "61109010140000071219" + str_zero(contractor, 6);
}

void add_contractors()
{
    table::Kontrahe contractor;
    Transaction change;
    for (int number = 1; number <= contractors; ++number) {
        demand(change.append(contractor));
        contractor.przeds = p_przds();
        contractor.kontrahent = contractor.skrot = str(number, 6);
        contractor.konto[number % contractor.konto.count] = account_of(number);
    }
    demand(change.commit() && contractor.by_number.seek(p_przds)); // the first seek makes the orders of a new table
}

// Receipts and payouts of the same amount take turns.
std::string statement_file()
{
    std::string file = "\r\n:20:1\r\n:25:" + account_of(0) + "\r\n:28C:1\r\n:60F:C240501PLN0,00\r\n";
    for (int i = 0; i < operations; ++i)
        file += ":61:24052005" + str_zero(1 + i * 30 / operations, 2) + (i % 2 == 0 ? "C" : "D") +
                "N123,45NTRFNONREF\r\n:86:020^00PRZELEW^20Faktura " + str(i) + "\r\n^32Kontrahent^38" +
                account_of(1 + i * 7919 % contractors) + "\r\n";
    return file + ":62F:C240531PLN0,00\r\n";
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
    demand(enterprise.by_number.seek(p_przds) && make_current(enterprise, p_zkld(), {2024, 5, 31}));

    table::Kasa kasa;
    auto edited = detached(kasa);
    edited.typ = register_kind::bank;
    edited.konto = account_of(0);
    edited.typwycbank = 4;
    demand(Zastap(true, edited, kasa) && write_file("WYCIAGI\\long.sta", statement_file()));
    add_contractors();

    table::WycBank imported;
    table::WycBPo operation;
    measure("import", [&] { return File2Bazy(kasa, imported, "WYCIAGI\\long.sta"); });
    console.answer("Wszystkie").press({key::enter});
    measure("matching by account", [&] { return koj_kontr({imported, operation}); });
    console.press({key::enter});
    measure("documents", [&] { return kop_wyciag(kasa, imported, {"Bp ", {"******", 1}}, {"Bw ", {"******", 1}}); });
}
