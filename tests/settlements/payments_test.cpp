/*
 * Plays a user at the payment screen who marks several invoices, pays less than their sum and
 * leaves the rest as an advance. The test queues keys and expected screen texts in the order of
 * the dialog, and pay() then runs the screen through all of them. Afterwards written() and owed()
 * read the payments and the amounts still to pay back from the tables.
 */
#include "settlements/payments.h"

#include "start/settlement_settings.h"
#include "tests/settlements/register.h"

using namespace dorva;

namespace {

// Three invoices of Kowalski in zloty, due 100, 200 and 300, and three in euro.
struct Payments : Register {
    Payments()
    {
        p_query = 2;
        for (const int number : {1, 2, 3}) {
            auto invoice = entry("Fa ", std::to_string(number), 100 * number);
            invoice.kw_podatku = zl(18.7 * number);
            invoice.vat_odn = "    " + std::to_string(70 + number);
            EXPECT_TRUE(zapis_rozr(invoice));
            invoice = entry("Fe ", std::to_string(number), 0);
            // The invoices in euro have their amount in wartosc_n, and their value in zloty is 0.
            invoice.waluta = "EUR";
            invoice.wartosc_n = zl(10 * number);
            EXPECT_TRUE(zapis_rozr(invoice));
        }
    }

    // Opens the screen for Kowalski and leaves it behind the payment.
    void pay(std::string_view side = "s")
    {
        console.press({key::esc, key::enter});
        zaplata(side);
    }
    ScriptedConsole& kowalski() { return console.type("Kowalski").press({key::ctrl_w}); }

    // What is still to pay of the invoices.
    std::string owed(std::string_view symbol = "Fa ")
    {
        Lines amounts;
        for (const char* number : {"1", "2", "3"})
            amounts.push_back(str(to_pay(number, symbol)));
        return join(amounts, " ");
    }
    // All records, in the order in which they were written.
    static std::string written()
    {
        Lines records;
        table::Platnosc record;
        for (Range all = record.all(); all.next();)
            records.push_back(record.oper_kier() + trim(record.dokument()) + trim(record.nr_dowodu()) + " " +
                              str(record.kwota()) + " " + record.waluta() +
                              (record.split_pay() ? " VAT " + str(record.kw_podatku()) : ""));
        return join(records, ", ");
    }
    // The text is copied into the callback, because that runs later, when the characters behind
    // `said` may be gone.
    void expect(std::string_view said)
    {
        console.look([this, said = std::string{said}] { EXPECT_TRUE(console.shows(said)) << said; });
    }
};

// The three invoices make 600, of which 500 is paid. 50, 60 and 70 are given to them, so 500 - 180
// = 320 is left and becomes a record of its own. The invoices then owe 100 - 50, 200 - 60 and 300
// - 70.
TEST_F(Payments, PayInvoicesInPartAndInAdvance)
{
    kowalski().press({key::enter, key::ins, key::ins, key::ins, key::enter});
    expect("600.00    Waluta: PLN");
    console.type("500").press({key::enter});
    expect("100.00 \xB3             200.00");
    console.type("50").press({key::enter}).type("60").press({key::enter}).type("70").press({key::enter, key::ctrl_w});
    expect("Do rozdysponowania pozostal`a kwota: 320.00"_t);
    console.press({key::right, key::enter}).press({key::enter, key::enter});
    pay();
    EXPECT_EQ(written(), "sFa1 50 PLN, sFa2 60 PLN, sFa3 70 PLN, SPo 320 PLN");
    EXPECT_EQ(owed(), "50 140 230");
}

}
