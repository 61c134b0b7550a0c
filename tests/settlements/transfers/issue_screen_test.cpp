/*
 * Drives the transfer screen przel_zus() through a scripted console. Each test first queues keys,
 * typed text and answers, and only then makes the call, which plays them back, so the order of the
 * queued lines is the order of events on the screen. What comes out is read from
 * PRZELEWY\przelew.txt, from registered_transfers() or from the messages named in is_told.
 */
#include "settlements/transfers/issue_screen.h"

#include "tests/cashbank/suppliers.h"

namespace dorva {
namespace {

struct Issuing : Suppliers {
    ScriptedConsole& pick(std::string_view skrot) { return console.press({key::ctrl_y}).type(skrot).press({key::enter}); }
    ScriptedConsole& pay(std::string_view amount)
    {
        return console.go_to("Kwota:").type(amount).press({key::enter}).answer("Nie przesyl`ac`"_t);
    }
    static Lines records() { return split(read_file("PRZELEWY\\przelew.txt").value_or(""), "\r\n"); }
};

TEST_F(Issuing, PutsSeveralTransfersIntoOneFile)
{
    rr_przel_f = 2;
    add_supplier("     3", "BRAK", "Bez konta", "");
    pick("ZAK").answer("Tak");
    pay("1230");
    // A contractor without an account gets only the message. No amount is queued for him, and the
    // file ends up with three records, not four.
    pick("BRAK");
    is_told("BRAK nie posiada x`adnego konta bankowego!"_t);
    pick("NOWAK");
    pay("0.29");
    pick("ZAK");
    pay("5").press({key::ctrl_w});
    // ZAK is paid twice and NOWAK once, so three records go to two contractors, and the closing
    // message is expected to say 2.
    is_told("Plik przelewu przelew.txt zostal` utworzony !"_t)
        .look([&] { EXPECT_TRUE(console.shows("przelewy wynosi: 2")); })
        .answer("Nie");
    przel_zus();

    // The third field of a record is the amount in hundredths: 1230 gives 123000 and 5 gives 500.
    // 0.29 is there because 0.29 * 100 lies just below 29 in binary floating point, so cutting off
    // the fraction would give 28.
    Lines amounts;
    for (const std::string& record : records())
        amounts.push_back(split(record, ",").at(2));
    EXPECT_EQ(amounts, (Lines{"123000", "29", "500"}));
    EXPECT_EQ(registered_transfers().size(), 3u);
}

TEST_F(Issuing, KeepsTheEarlierTransfersWhenOneIsGivenUp)
{
    rr_przel_f = 2;
    pick("ZAK").answer("Tak");
    pay("10");
    // Esc instead of an amount gives up the second transfer only. The file is still completed,
    // with the one record of ZAK.
    pick("NOWAK").press({key::esc});
    is_told("Wczes`niejsze przelewy pozostaja` w pliku przelew.txt."_t);
    is_told("zostal` utworzony"_t).answer("Nie");
    przel_zus();
    EXPECT_EQ(records().size(), 1u);
}

TEST_F(Issuing, OffersTheWhiteListAtEveryThirtiethContractor)
{
    rr_przel_f = 2;
    // 10 to 40 makes 31 contractors. The thirtieth is number 39, since 39 - 10 + 1 = 30, and the
    // question about the list must come right after his amount.
    for (int number = 10; number <= 40; ++number) {
        add_supplier(str(number, 6), "D" + str(number), "Dostawca", "83101010230000261395100000");
        pick("D" + str(number));
        if (number == 10)
            console.answer("Tak");
        pay("1");
        if (number == 39)
            console.look([&] { EXPECT_TRUE(console.shows("liczbe` 30."_t)); }).answer("Nie");
    }
    console.press({key::esc});
    // The count starts again after the question at thirty, so only contractor 40 is left in it,
    // though the file holds all 31 records. The blank after the 1 keeps 10 to 19 from matching.
    is_told("zostal` utworzony"_t).look([&] { EXPECT_TRUE(console.shows("przelewy wynosi: 1 ")); }).answer("Nie");
    przel_zus();
    EXPECT_EQ(records().size(), 31u);
}

TEST_F(Issuing, FindsAnAccountThatBeginsWithPlOnTheWhiteList)
{
    ASSERT_TRUE(create_new_file("BLPLIKI.TST"));
    // The list holds the account as 26 bare digits. An account written with PL in front matches it
    // only when the letters are left out of the comparison.
    ASSERT_TRUE(write_lines("BIALISTA/BiaLiWyn.ini", {"[LiczbaKontrahentow]", "Liczba=1", "[DanePodstawowe_1]", "NIP=5260250995",
                                                      "[NumeryKont_1]", "Konto_1=27114020040000300201355387"}));
    rr_przel_f = 2;
    pick("ZAK").answer("Nie");
    pay("10");
    is_told("zostal` utworzony"_t).press({key::esc}).answer("Tak");
    is_told("TRYB TESTOWY").answer("Weryfikacja").look([&] { EXPECT_TRUE(console.shows("poprawne")); });
    console.press({key::esc}).answer("Rezygnacja");
    przel_zus();
}

TEST_F(Issuing, PrintsAnOrderForTheTypedAmount)
{
    rr_kasa = 2;
    pick("NOWAK").go_to("Podaj kwote`:"_t).type("12.5");
    accept();
    into_file().press({key::esc});
    przel_zus();
    EXPECT_EQ(registered_transfers(), Lines{"15.05.2024 12.5 PLN Realizacji zapl`aty"_t});
}

}
}
