/*
 * Drives the screen on which registers are listed, added, edited, corrected and deleted, mostly by
 * scripted keys run through Kasa() with the kind of register, "k" or "b". Each test then compares
 * the stored register, its balance and the log with what the keys should have caused. Some tests
 * book documents from within a look or from other stations, to check that an edit in progress does
 * not overwrite them. After the screen closes, kasa may have to be refreshed or sought again
 * before it is read.
 */
#include "cashbank/registers/register_screen.h"

#include "tables/wyc_b_po.h"
#include "tables/wyc_bank.h"
#include "tables/wyciag.h"
#include "tests/cashbank/cash_desk.h"
#include "tests/support/stations.h"

namespace {

struct Registers : CashDesk {
    Registers() { p_query = 1; }

    static std::size_t statement_records()
    {
        // Fresh table objects do the counting, so no current record of a test is moved.
        return table::Wyciag{}.count() + table::WycBank{}.count() + table::WycBPo{}.count();
    }
};

TEST_F(Registers, FirstBankIsOfferedAndKeepsItsKindOfStatements)
{
    // The name Glowna is accepted although the cash desk already bears it: names, like numbers,
    // are kept apart by kind.
    sees("Brak zdefiniowanych banko`w !"_t).answer("Tak").type("Glowna").press({key::enter}).type("Rachunek");
    console.go_to("Wycia`g bankowy:"_t).press({key::space}).go_to("Otwarcie VAT:").type("23");
    // Bpd is not taken for this bank in PLN, so Bp is chosen from what is offered.
    console.go_to("Dokument przyje`cia:"_t).type("Bpd").press({key::enter}).answer("Bp ").press({key::ctrl_w});
    sees("MT940 - ING");
    sees("Stan VAT: ******").press({key::esc});
    Kasa("b");
    ASSERT_TRUE(kasa.by_number.seek(p_przds, p_zkld, "b", "   1")) << "banks are numbered apart";
    EXPECT_EQ(kasa.dok_przyj() + balance(), "Bp 0 VAT 23");
    EXPECT_THAT(logged(), ElementsAre("7500 ok !", "7505                   -> MT940 - ING"));
}

TEST_F(Registers, ChangeOfTheOpeningMovesTheBalanceAndDocumentsFixTheCurrency)
{
    add_register("k", "Inna");
    // Adding Inna made it the current register, so the test returns to the first one.
    kasa.go(1);
    book({{"Kp", 1, 50}});
    console.press({key::ctrl_page_up, key::f4, key::ctrl_y}).type("Inna").press({key::enter});
    sees("jux` istnieje"_t).answer("Nie").press({key::enter, key::enter}).type("EUR"); // lands in the account
    // The opening rises by 50 while a receipt of 1 arrives during the edit. Both have to count:
    // 150 + 50 + 1 = 201. Writing back the balance read at the start of the edit would lose the 1.
    console.go_to("Otwarcie:").type("150").look([&] { book({{"Kp", 2, 1}}); }).press({key::ctrl_w, key::shift_f6});
    is_told("Aktualny stan kasy wynosi:   201.00").press({key::esc});
    Kasa("k");
    kasa.refresh();
    EXPECT_EQ(trim(kasa.skrot()) + kasa.waluta(), "GlownaPLN");
    EXPECT_THAT(logged(), ElementsAre("7503 z          100.00  na          150.00", "7500 ok !"));
}

TEST_F(Registers, LoseTheSelectionsOfBothColumnsAfterTheirDocuments)
{
    add_register("k", "Inna");
    console.press({key::f3}).type("In").press({key::enter, key::right}).press({key::enter, key::esc, key::left});
    sees("Glowna").press({key::esc});
    Kasa("k");
}

TEST_F(Registers, TypedBalanceIsLoggedAndTheCorrectionUndoesIt)
{
    kas_wys = 2;
    // No documents exist, so the balance that fits is the opening 100. The typed 7 and its
    // correction are logged under different codes.
    console.press({key::shift_f6}).type("7").press({key::enter});
    sees("Stan:                   7.00").press({key::f9}).answer("Tak").answer("Tak").press({key::esc});
    Kasa("k");
    EXPECT_THAT(logged(),
                ElementsAre("7501 z          100.00  na            7.00", "7502 z            7.00  na          100.00"));
}

TEST_F(Registers, DoNotLoseAReceiptThatAnotherStationBooksMeanwhile)
{
    kas_wys = 2;
    // Each station calls hold() first and books its receipt after the test releases it, which
    // fixes the moment of the booking.
    test::HoldingStation first{[&](const auto&hold) {
        return hold() && (book({{"Kp", 1, 5}}), true);
    }},
        second{[&](const auto&hold) {
            return hold() && (book({{"Kp", 2, 5}}), true);
        }};
    kasa.refresh();
    // The copy is made while the register has no documents. The receipt booked next forbids a new
    // currency, so Zastap() must check the present state and not the copy.
    auto in_euro = detached(kasa);
    in_euro.waluta = "EUR";
    ASSERT_TRUE(first.release());
    is_told("dokumenty w walucie PLN");
    EXPECT_FALSE(Zastap(false, in_euro, kasa));

    // The screen opens at 105, and the second receipt comes before Enter. The message has to tell
    // of the move to 110, and the receipt must survive.
    console.press({key::shift_f6}).look([&] { EXPECT_TRUE(second.release()); }).press({key::enter});
    is_told("z 105.00 na 110.00").press({key::esc, key::esc});
    Kasa("k");
    EXPECT_EQ(balance(), "110");
}

TEST_F(Registers, DeletedBankTakesItsDocumentsAndStatementsAlong)
{
    const Fields of_first_bank{{"numer_ks", "   1"}};
    // One record in each of the three statement tables, under number 1. The cash desk deleted next
    // has that number too, but the records belong to a bank.
    put<table::Wyciag>(of_first_bank);
    put<table::WycBank>(of_first_bank);
    put<table::WycBPo>(of_first_bank);
    ASSERT_TRUE(Usun_poz(kasa));
    EXPECT_EQ(statement_records(), 3u) << "a cash desk of the same number has none";

    // The first bank receives number 1 and thereby owns the statement records made above.
    add_register("b", "Bank");
    std::vector<Entry> entries;
    for (int number = 1; number <= 250; ++number)
        entries.push_back({"Bp", number, 1});
    book(entries);
    console.press({key::del});
    sees("wszystkie dokumenty: 250").answer("Tak").interrupt();
    // A deletion stopped half way must keep the register and leave it consistent: flaw() adds no
    // text and one register is counted. The second deletion finishes the rest.
    sees("Czy przerwac` usuwanie ?"_t).answer("Tak").look([&] { EXPECT_EQ(flaw() + str(kasa.count()), "1"); });
    console.press({key::del}).answer("Tak");
    sees("Brak zdefiniowanych").answer("Nie");
    Kasa("b");
    EXPECT_EQ(kasa.count() + document.count() + statement_records(), 0u);
}

TEST_F(Registers, AreNumberedUpTo9999)
{
    set(kasa, "numer_ks", "9998");
    // The highest number is 9998, so this register takes 9999, the last that fits the four places.
    // The next add is refused.
    add_register("k", "Ostatnia");
    EXPECT_EQ(kasa.numer_ks(), "9999");
    is_told("Brak mox`liwos`ci dodania"_t);
    EXPECT_FALSE(Zastap(true, kasa, kasa));
}

}
