/*
 * Writes one long bank statement to a file and times its way through the program: import, matching
 * of operations to contractors by account, and the making of documents. Each stage works on what
 * the one before it has left in the tables, so their order is fixed.
 */
#include "bench/bench.h"

#include "cashbank/registers/registers.h"
#include "cashbank/statements/booking.h"
#include "cashbank/statements/matching.h"
#include "platform/files/files.h"

namespace dorva::bench {

namespace {

constexpr int contractors = 50'000, operations = 10'000;

std::string account_of(int contractor)
{
    return "61109010140000071219" + str_zero(contractor, 6);
}

// Receipts and payouts of the same amount take turns.
std::string statement_file()
{
    std::string file = "\r\n:20:1\r\n:25:" + account_of(0) + "\r\n:28C:1\r\n:60F:C240501PLN0,00\r\n";
    // Days run from 1 + 0 = 01 to 1 + 9,999 * 30 / 10,000 = 30. As 7919 shares no factor with
    // 50,000, the 10,000 operations name 10,000 different contractors.
    for (int i = 0; i < operations; ++i)
        file += ":61:24052005" + str_zero(1 + i * 30 / operations, 2) + (i % 2 == 0 ? "C" : "D") +
                "N123,45NTRFNONREF\r\n:86:020^00PRZELEW^20Faktura " + str(i) + "\r\n^32Kontrahent^38" +
                account_of(1 + i * 7919 % contractors) + "\r\n";
    // Half of the operations are receipts and half payouts of the same amount, so the closing
    // balance equals the opening one, zero.
    return file + ":62F:C240531PLN0,00\r\n";
}

void run(ScriptedConsole& console)
{
    start(program::settlements, {2024, 5, 31});
    table::Kasa kasa;
    auto edited = detached(kasa);
    edited.typ = register_kind::bank;
    edited.konto = account_of(0);
    edited.typwycbank = 4;
    demand(Zastap(true, edited, kasa) && write_file("WYCIAGI\\long.sta", statement_file()));
    table::Kontrahe contractor;
    add(contractor, contractors, [&](int number) {
        contractor.kontrahent = contractor.skrot = str(number, 6);
        // The account goes to a different slot from one contractor to the next, so matching cannot
        // succeed by looking at one slot alone.
        contractor.konto[number % contractor.konto.count] = account_of(number);
    });

    table::WycBank imported;
    table::WycBPo operation;
    measure("it is imported", 1s, [&] { demand(File2Bazy(kasa, imported, "WYCIAGI\\long.sta")); });
    console.answer("Wszystkie").press({key::enter});
    measure("its operations are matched by account", 1s, [&] { demand(koj_kontr({imported, operation})); });
    console.press({key::enter});
    measure("their documents are made", 3s, [&] {
        demand(kop_wyciag(kasa, imported, {"Bp ", {"******", 1}}, {"Bw ", {"******", 1}}));
    });
}

const Benchmark benchmark{"a bank statement of 10,000 operations, 50,000 contractors", run};

}

}
