/*
 * Checks what a document owes at the end of a given day and which later payments and corrections
 * lower it. Each state is turned into one text: the amount to pay, then the later entries with
 * day, amount and number.
 */
#include "settlements/interest/document_state.h"

#include "tests/settlements/interest/debts.h"

using namespace dorva;

namespace {

struct StateOnDay : Debts {
    static std::string state(std::string_view number, Date day, bool with_corrections = true, std::string_view symbol = "Fa ")
    {
        EXPECT_TRUE(find(number, symbol));
        const DocumentState found = Daj_stan(rozrach, day, with_corrections);
        std::string text = str(found.to_pay);
        for (const Reduction& entry : found.later)
            text += ", " + first(entry.day.text(), 5) + " " + str(entry.kwota) + trim(entry.nr_dowodu);
        return text;
    }
};

TEST_F(StateOnDay, CountsPaymentsUpToTheDayAndListsTheOthers)
{
    invoice("1", 1000);
    pay_on({2023, 9, 20}, 300);
    pay_on(due, 100);
    pay_on({2023, 9, 5}, 400);
    EXPECT_EQ(state("1", {2023, 7, 31}), "0");
    EXPECT_EQ(state("1", due - 1), "1000, 31.08 100, 05.09 400, 20.09 300");
    EXPECT_EQ(state("1", due), "900, 05.09 400, 20.09 300");
    EXPECT_EQ(state("1", end_of_october), "200");
}

TEST_F(StateOnDay, CountsCorrectionsButNotInterest)
{
    invoice("1", 1000);
    add(correction("A", -200, "1"), {2023, 9, 10});
    add(correction("B", 50, "1"), {2023, 8, 20});
    pay_on({2023, 9, 15}, 50);
    add(correction("C", 70, "1"), {2023, 9, 12});
    pay_on({2023, 9, 16}, 70);
    auto interest = correction("1", 9, "1");
    interest.dokument = "Oo ";
    add(interest);

    // 1050 is 1000 with the raising correction B, issued before the day. `pay_on` pays the
    // document added last, so the 50 of 15 September belongs to B. C, issued on 12 September,
    // shows neither its 70 nor its payment.
    EXPECT_EQ(state("1", due), "1050, 10.09 200A, 15.09 50B");
    EXPECT_EQ(state("1", due, false), "1000");
    EXPECT_EQ(state("1", end_of_october), "800");
    EXPECT_EQ(state("A", end_of_october, true, "Kf "), "0") << "it counts in its base";
    EXPECT_EQ(state("B", due, true, "Kf "), "50, 15.09 50");
}

}
