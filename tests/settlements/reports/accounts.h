// A register with the history of one invoice, and ways to print it.
#pragma once

#include "settlements/offsets/offsets.h"
#include "suite/settings/settlement_settings.h"
#include "tests/settlements/register.h"
#include "tests/support/printed.h"

#include <gmock/gmock.h>

using namespace dorva;
using testing::HasSubstr;
using testing::Not;

struct Accounts : Register {
    Accounts() { p_graf = false; }

    static void add(SettlementEntry document, Date day)
    {
        // Issue and due day are the same, so one date places the document in time for a report.
        document.data_dok = document.data_plat = day;
        ASSERT_TRUE(zapis_rozr(document));
    }
    static SettlementEntry in_euro(std::string_view number, double value)
    {
        SettlementEntry invoice = entry("Fe ", number, 0);
        invoice.waluta = "EUR";
        // Replaces the zero given to entry; both value fields get the same figure.
        invoice.wartosc = invoice.wartosc_n = zl(value);
        return invoice;
    }
    static SettlementEntry for_nowak(SettlementEntry document)
    {
        document.kontrahent = "     2";
        return document;
    }
    static void pay_on(Date day, double amount, std::string_view number, std::string_view symbol = "Fa ")
    {
        // The document must be found first, because pay works on the record under the cursor.
        ASSERT_TRUE(find(number, symbol));
        pay(amount, 0, day);
    }
    // Between an invoice "Fa" and a purchase "Fo" of Kowalski.
    static void offset(Date day, double amount, std::string_view sale, std::string_view purchase)
    {
        Offset offset{.dokument = "Km ", .nr_dowodu = "K1", .data_komp = day, .kwota = zl(amount), .waluta = "PLN"};
        for (OffsetSide& side : offset.sides) {
            // The sides come with their direction already set: "s" takes the invoice, the other
            // the purchase. The contractor and the mark are read from whichever record was just
            // found.
            ASSERT_TRUE(side.oper_kier == "s" ? find(sale) : find(purchase, "Fo "));
            side.kontrahent = rozrach.kontrahent();
            side.tab_dok = {as_marked(rozrach)};
        }
        ASSERT_TRUE(save_offset(offset));
    }

    // 1000 in January, 400 paid in February, 100 taken off in March.
    static void add_history()
    {
        // What is owed goes from 1000 to 600 and then 500, which the reports have to reproduce for
        // a day in each month.
        add(entry("Fa ", "1", 1000), {2024, 1, 10});
        pay_on({2024, 2, 10}, 400, "1");
        add(correction("1", -100, "1"), {2024, 3, 10});
    }

    // The dots are left out when typing: 31.01.2024 is entered as 31012024. The returned console
    // lets a test append further keys.
    ScriptedConsole& enter(std::string_view label, Date day) { return console.go_to(label).type(replaced(day.text(), ".", "")); }
    ScriptedConsole& to_file() { return console.answer("Plik tekstowy").press({key::ctrl_w, key::enter}); }

    // Blanks are squeezed out and page breaks become "<page>", so expected texts are written
    // without spaces and tests can split the result into pages.
    static std::string printout() { return replaced(squeezed(printed()), "\f", "<page>"); }
};
