/*
 * Runs the recalculation of what documents still owe (obl_do_zapl) and the removal of settled
 * documents (Usun_rozr) against a scripted console. A test enters documents and payments, queues
 * the answers in the order of the dialogue, and starts the operation last, because the operation
 * consumes that queue. The outcome is then read back from the tables as one string of amounts and,
 * for removals, one of log entries.
 */
#include "settlements/reports/recalculation.h"
#include "settlements/reports/settled_documents.h"
#include "tables/raport.h"
#include "tests/settlements/reports/accounts.h"
#include "tests/support/records.h"
#include "tests/support/stations.h"

namespace {

struct Upkeep : Accounts {
    // Of all documents, in the order of their entry.
    static std::string amounts()
    {
        Lines all;
        table::Rozrach document;
        for (Range records = document.all(); records.next();)
            all.push_back(trim(document.dokument()) + trim(document.nr_dowodu()) + "=" + str(document.do_zaplaty()));
        return join(all, " ");
    }
    static std::string log()
    {
        Lines all;
        table::Raport entry;
        for (Range records = entry.all(); records.next();)
            if (entry.operation() == 7000 || entry.operation() == 7001)
                all.push_back(str(entry.operation()) + " " + trim(entry.remarks()));
        return join(all, "; ");
    }

    void recalculate(std::string_view number, std::string_view symbol, std::string_view with_corrections)
    {
        ASSERT_TRUE(find(number, symbol));
        console.answer("Tak");
        if (!with_corrections.empty())
            console.answer(with_corrections);
        obl_do_zapl(rozrach);
    }
    static void spoil(std::string_view number, std::string_view symbol)
    {
        Transaction change;
        ASSERT_TRUE(find(number, symbol) && change.lock(rozrach));
        rozrach.do_zaplaty = zl(7);
        ASSERT_TRUE(change.commit());
    }

    static void add_paid(std::string_view number, Date paid_on = {2023, 2, 1})
    {
        add(entry("Fa ", number, 100), {2023, 1, 10});
        pay_on(paid_on, 100, number);
    }
    // Fills in the form for all of 2023.
    ScriptedConsole& limits(std::string_view contractor, std::string_view asks)
    {
        // Answers to later questions are chained to the returned console, in the order they will
        // be asked. With T the run asks about documents one by one, with N it asks no such
        // question.
        return enter("Data:", {2023, 12, 31})
            .go_to("Kontrahent:")
            .type(contractor)
            .go_to("Czy rozr")
            .type(asks)
            .press({key::ctrl_w});
    }
};

TEST_F(Upkeep, RecalculationRepairsWithOrWithoutCorrections)
{
    add_history();
    // Without its corrections the invoice goes from 500 back to 600, and Kf 1 gets its own -100
    // back instead of 0.
    recalculate("1", "Fa ", "Nie");
    EXPECT_EQ(amounts(), "Fa1=600 Kf1=-100");
    pay_on({2024, 4, 1}, -30, "1", "Kf ");
    // The payment of -30 leaves Kf 1 at -70, and that rest moves to the invoice: 600 - 70 = 530.
    recalculate("1", "Fa ", "Tak");
    EXPECT_EQ(amounts(), "Fa1=530 Kf1=0");
    spoil("1", "Fa ");
    spoil("1", "Kf ");
    add(correction("2", 40, "1"), {2024, 4, 2});
    // Started from a correction, the run still repairs the invoice and the other correction: 530 +
    // 40 = 570.
    recalculate("1", "Kf ", "Tak");
    EXPECT_EQ(amounts(), "Fa1=570 Kf1=0 Kf2=0");
}

TEST_F(Upkeep, RecalculationChangesNothingWhenADocumentIsBusy)
{
    add_history();
    // The lock is on the correction, yet the invoice must keep its 500 too; a run that got through
    // would leave 600 and -100.
    test::HoldingStation other{[](const auto& hold) {
        Transaction change;
        return find("1", "Kf ") && change.lock(rozrach) && hold();
    }};
    ASSERT_TRUE(find("1"));
    console.answer("Tak").answer("Nie").press({key::enter});
    obl_do_zapl(rozrach);
    EXPECT_TRUE(other.release());
    EXPECT_THAT(console.messages().back(), HasSubstr("zablokowane"));
    EXPECT_EQ(amounts(), "Fa1=500 Kf1=0");
}

TEST_F(Upkeep, AnInvoiceGoesOnlyWithItsCorrections)
{
    add_paid("paid");
    add_paid("late", {2024, 1, 1});
    for (const char* number : {"corrected", "open", "later", "offset"})
        add(entry("Fa ", number, 100), {2023, 3, 1});
    add(correction("corrected", -100, "corrected"), {2023, 4, 1});
    add(correction("open", -30, "open"), {2023, 4, 1});
    add(correction("later", -100, "later"), {2024, 4, 1});
    add(entry("Fo ", "offset", 150), {2023, 3, 1});
    offset({2023, 5, 1}, 100, "offset", "offset");

    // Nie keeps Fa paid, Tak removes Fa corrected with its Kf, and Rezygnacja ends the run at the
    // next question, hence the count of 2.
    limits("*", "T").answer("Nie");
    sees("Razem z nim zostana` usunie`te: Kf -corrected"_t).answer("Tak").answer("Rezygnacja").press({key::enter});
    Usun_rozr("s");
    EXPECT_THAT(console.messages().back(), HasSubstr("z ewidencji: 2 !"));

    limits("*", "N").press({key::enter});
    Usun_rozr("s");
    // Ten documents were entered and the offset added two; two went in the first run and three in
    // this one, which leaves seven. Falate and Falater are at 0 but were settled in 2024, after
    // the limit.
    EXPECT_EQ(amounts(), "Falate=0 Faopen=70 Falater=0 Kfopen=0 Kflater=0 Fooffset=50 KmK1=0");
    EXPECT_THAT(console.messages().back(), HasSubstr("z ewidencji: 3 !"));
    EXPECT_EQ(log(), "7000 Dok.: Fa -corrected; 7000 Dok.: Kf -corrected; 7001 okres do: 31.12.2023");
}

TEST_F(Upkeep, TheUserAnswersForEachDocument)
{
    for (const char* number : {"1", "2", "3", "4"})
        add_paid(number);
    add(for_nowak(entry("Fa ", "5", 10)), {2023, 1, 10});
    pay_on({2023, 1, 10}, 10, "5");

    limits("Kowalski", "T").answer("Tak").answer("Rezygnacja").press({key::enter});
    Usun_rozr("s");
    EXPECT_THAT(console.messages().back(), HasSubstr("przerwany"));
    // Nie keeps Fa 2, and Wszystkie at Fa 3 takes Fa 4 along without asking. Fa 5 belongs to
    // another contractor.
    limits("Kowalski", "T").answer("Nie").answer("Wszystkie").press({key::enter});
    Usun_rozr("s");
    EXPECT_EQ(amounts(), "Fa2=0 Fa5=0");
    EXPECT_EQ(log(), "7000 Dok.: Fa -1");

    console.press({key::enter});
    Usun_rozr("z");
    EXPECT_EQ(console.messages().back(), "W ewidencji zobowia`zan` brak danych !"_t);
}

TEST_F(Upkeep, AStopAtABusyPaymentKeepsTheDocumentWhole)
{
    add(entry("Fa ", "1", 100), {2023, 1, 10});
    pay_on({2023, 2, 1}, 30, "1");
    pay_on({2023, 2, 2}, 70, "1");
    test::HoldingStation other{[](const auto& hold) {
        Transaction change;
        // The second payment is the one held, so the run may already have dealt with the first
        // when it is stopped; both must be there afterwards.
        return change.lock(platnosc, 2) && hold();
    }};
    limits("*", "N").answer("Nie").answer("Tak").press({key::enter});
    Usun_rozr("s");
    EXPECT_TRUE(other.release());
    EXPECT_EQ(amounts(), "Fa1=0");
    EXPECT_EQ(platnosc.count(), 2u);
}

}
