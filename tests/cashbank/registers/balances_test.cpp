/*
 * Checks that a register's balance and its VAT balance follow its cash documents as these are
 * added, changed, deleted and recounted, and that document numbers and types keep their own rules.
 * The tests share the current records kasa and document, so a change or deletion works on the
 * document booked just before. Console answers are scripted ahead of the call that consumes them.
 * The last test runs several stations at once on random work and then asks flaw() for
 * contradictions.
 */
#include "cashbank/registers/corrections.h"
#include "cashbank/registers/turnover.h"
#include "documents/editor.h"
#include "documents/types.h"
#include "tests/cashbank/cash_desk.h"
#include "tests/support/meanwhile.h"
#include "tests/support/stations.h"

#include <random>

namespace {

struct Balances : CashDesk {
    // One random operation among few numbers, so that stations often want the same one.
    void work(std::mt19937& chance)
    {
        // Gives 0 to kinds - 1, so any(2) is a coin toss and 1 + any(12) a number from 1 to 12.
        const auto any = [&](int kinds) { return static_cast<int>(chance() % static_cast<unsigned>(kinds)); };
        kasa.go(static_cast<RecordNumber>(1 + any(2)));
        const Entry entry{any(2) ? "Kp" : "Kw",   1 + any(12), (1 + any(9999)) / 100.0,
                          {2023 + any(2), 5, 10}, "     1",    1.0 * any(3)};
        // Steps onto one of the first eight documents of the register by date: steps = 0 moves
        // once, steps = 7 eight times. A shorter register ends the loop early.
        Range own = in_register(document.by_date, kasa);
        for (int steps = any(8); steps >= 0 && own.next();)
            --steps;
        // With no document to work on, 0 forces an add. Otherwise 0 and 1 add, 2 changes, 3
        // deletes and 4 rewrites the opening amount of the register.
        const int what = document.at_record() ? any(5) : 0;
        if (what == 4) {
            auto edited = detached(kasa);
            edited.otwarcie = zl(entry.amount);
            Zastap(false, edited, kasa);
        } else if (what == 3) {
            Dok_Usun(kasa, document);
        } else {
            save_cash_document(kasa, document, {what == 2 ? DocumentChange::change : DocumentChange::add, entry});
        }
    }
    void answer_anything(std::mt19937& chance)
    {
        // Each look presses one random key and then queues the next look, so the script does not
        // run out however many questions come. The generator is held by reference and has to
        // outlive the script.
        console.look([&] {
            console.press({chance() % 2 ? key::enter : key::left});
            answer_anything(chance);
        });
    }
};

TEST_F(Balances, FollowEachDocumentAndOnlyASplitPaymentHasVat)
{
    // The register opens with 100: 100 + 120 - 100 = 120, and VAT 20 - 10 = 10.
    book({{"Kp", 1, 120, {2024, 5, 10}, "     1", 20}, {"Kw", 7, 100, {2024, 5, 10}, "     1", 10}});
    EXPECT_EQ(balance(), "120 VAT 10");
    // The payout drops from 100 to 80, which gives 220 - 80 = 140. Without split payment its VAT
    // of 10 no longer counts, so the VAT balance returns to 20.
    EXPECT_TRUE(save_cash_document(kasa, document, {DocumentChange::change, [](table::KasaObr& changed) {
                                                        changed.kwota = zl(80);
                                                        changed.split_pay = false;
                                                    }}));
    EXPECT_EQ(balance(), "140 VAT 20");
    EXPECT_TRUE(Dok_Usun(kasa, document));
    EXPECT_EQ(balance(), "220 VAT 20");
    book({{"Kw", 3, 1}, {"???", 1, 50}});
    EXPECT_EQ(balance(), "219 VAT 20") << "a document without a type moves nothing";
    // Payout 7 is deleted by now and payout 3 was booked after it, yet the last number of the type
    // stays at 7.
    EXPECT_TRUE(find_document_type(dokument, p_przds(), p_zkld(), "Kw ") && dokument.nr_dow_os() == 7) << "never lowered";
}

TEST_F(Balances, TakeANumberOnceInARegisterYearAndType)
{
    book({{"Kp", 1, 10}, {"Kw", 1, 10}, {"Kp", 1, 10, {2025, 1, 2}}});
    is_told("1/05/24 w roku 2024 zostal` jux` wprowadzony !"_t);
    // The document at hand is the receipt of 2025. The change keeps its type and number but moves
    // it into 2024, where receipt 1 exists.
    EXPECT_FALSE(save_cash_document(kasa, document, {DocumentChange::change, Entry{"Kp", 1, 10}})) << "moved into that year";
    {
        Transaction change;
        EXPECT_FALSE(Obr_zamien(change, kasa, document, {DocumentChange::add, Entry{"Kp", 1, 10}}));
    }
    // Another register may use receipt 1 of the same year again.
    add_register("k", "Druga");
    book({{"Kp", 1, 10}});
}

TEST_F(Balances, RaiseTheLastNumberForADocumentThatIsRenumbered)
{
    book({{"Kp", 1, 50}});
    // Renumbering from 1 to 4 has to carry the last number of the type along, just as adding
    // number 4 would.
    EXPECT_TRUE(save_cash_document(kasa, document, {DocumentChange::change, Entry{"Kp", 4, 50}}));
    EXPECT_EQ(flaw(), "");
}

TEST_F(Balances, AskBeforeAPayoutLeavesTooLittle)
{
    set(kasa, "limit", "80");
    // 100 - 20 leaves exactly 80. The change to 25 below would leave 75, which is 5 under the
    // limit and brings up the question.
    EXPECT_TRUE(save_cash_document(kasa, document, {DocumentChange::add, Entry{"Kw", 1, 20}})) << "the limit itself may be left";
    sees("Wartos`c` limitu: 80.00  Przekroczenie: 5.00"_t).answer("Nie");
    EXPECT_FALSE(save_cash_document(kasa, document, {DocumentChange::change, Entry{"Kw", 1, 25}}));

    const RecordNumber desk = kasa.number();
    const auto books = [&](Entry entry) { return [=, this] { return kasa.go(desk) && (book({entry}), true); }; };
    // The balance is 80, so a payout of 30 leaves 50, 30 short. While that question stands,
    // another payout of 5 makes it 35 short, and the question has to come again. The receipt of 20
    // then improves matters, and 80 - 5 + 20 - 30 = 65.
    test::meanwhile(sees("Przekroczenie: 30.00"), books({"Kw", 3, 5})).answer("Tak");
    test::meanwhile(sees("Przekroczenie: 35.00"), books({"Kp", 1, 20})).answer("Tak"); // a receipt raises no question
    ASSERT_TRUE(kasa.go(desk));
    EXPECT_TRUE(save_cash_document(kasa, document, {DocumentChange::add, Entry{"Kw", 2, 30}}));
    EXPECT_EQ(balance(), "65");
}

TEST_F(Balances, AreCorrectedWithWhatWasBookedDuringTheQuestion)
{
    add_register("b", "Bank", 100);
    // Counted from the documents, the balance is 100 + 50 - 20 = 130 and the VAT 23 - 10 = 13. The
    // stored values 1 and 2 set below are wrong on purpose.
    book({{"Kp", 1, 50, {2023, 1, 1}, "     1", 23}, {"Kw", 1, 20, {2024, 5, 1}, "     1", 10}});
    set(kasa, "stan", "1");
    set(kasa, "vat_stan", "2");
    // The receipt of 5 is saved through a second record object while the question is open. It
    // raises the stored 1 to 6 and the counted 130 to 135, so the correction has to ask again and
    // log 6.00 as the old value.
    sees("130.00").look([&] {
        table::Kasa same{kasa};
        ASSERT_TRUE(save_cash_document(same, document, {DocumentChange::add, Entry{"Kp", 2, 5}}));
    });
    console.answer("Tak");
    sees("135.00").answer("Tak");
    correct_balance(kasa);
    EXPECT_EQ(logged().back(), "7502 z            6.00  na          135.00");

    // A document without a type must not enter the VAT count either: the result below is 13, not
    // 22 or 4.
    book({{"???", 1, 9, {2024, 5, 1}, "     1", 9}});
    sees("Brak w bazie dokumento`w!"_t).answer("Nie");
    wyl_st_vat(kasa);
    EXPECT_EQ(balance(), "135 VAT 2") << "a count that was stopped offers nothing";
    console.answer("Tak").answer("Tak");
    is_told("Stan konta VAT zostal` zaktualizowany!"_t);
    wyl_st_vat(kasa);
    EXPECT_EQ(balance(), "135 VAT 13");
}

TEST_F(Balances, BeforeADayLeaveThatDayOut)
{
    book({{"Kp", 1, 50, {2024, 4, 30}}, {"Kw", 1, 20, {2023, 4, 1}, "     2"}, {"Kp", 2, 7, {2024, 5, 1}}});
    // The opening amount is not part of the result: 50 - 20 = 30, without the 100. The receipt of
    // 1 May itself is left out, and the payout of 2023 counts although it lies in another year.
    EXPECT_EQ(Stan_poprzedni(kasa, "", {2024, 5, 1}), zl(30));
    EXPECT_EQ(Stan_poprzedni(kasa, "     2", {2024, 5, 1}), zl(-20));
    console.interrupt();
    // An interrupted count gives no value rather than a partial sum.
    EXPECT_EQ(Stan_poprzedni(kasa, "", {2024, 5, 1}), std::nullopt);
}

TEST_F(Balances, KeepATypeInUseFromChangingItsDirection)
{
    p_query = 1;
    book({{"Kp", 1, 50}});
    // Type Kp already has a booked document, so turning its direction round would contradict the
    // balance. The edit has to be refused and then abandoned.
    console.type("Kp").press({key::f4, key::ctrl_w}).answer("Tak").go_to("Kierunek").press({key::space, key::ctrl_w});
    is_told("brak mox`liwos`ci zmiany kierunku"_t).press({key::enter}).answer("Nie").press({key::ctrl_w, key::esc});
    edyc_dok();
}

// Stations wait for each other's locks, give up, and die in the middle of their work.
TEST_F(Balances, HoldWhenStationsDie)
{
    // The second register makes both record numbers that work() picks, 1 and 2, exist.
    add_register("b", "Bank");
    for (unsigned round = 0; round < 4; ++round) {
        std::vector<test::Station> stations;
        for (unsigned station = 0; station < 3; ++station)
            stations.emplace_back([&] {
                // Each station of each round gets its own seed (0, 1, 2, 10, 11 and so on), so its
                // choices repeat from run to run, though the interleaving does not.
                std::mt19937 chance{round * 10 + station};
                answer_anything(chance);
                while (true)
                    work(chance);
                return true;
            });
        std::this_thread::sleep_for(std::chrono::milliseconds{400 + 37 * round});
        // Destroying the stations ends them wherever they are. Only then is the data examined,
        // after a pause that differs by round: 400, 437, 474 and 511 ms.
        stations.clear();
        ASSERT_EQ(flaw(), "") << "round " << round;
    }
    EXPECT_TRUE(document.go(1)) << "they have done nothing";
}

}
