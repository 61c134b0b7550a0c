/*
 * Checks the view of registered demands: reprinting, listing, totals, deletion and notes. Entries
 * come either from real demand letters or straight from Add_przel when only their fields matter.
 * The keys are queued before View_przel is called, and the closing Esc is among them, because the
 * view goes on reading keys until it is left.
 */
#include "tests/settlements/demands/overdue.h"

#include "cashbank/transfers/register_entry.h"
#include "settlements/demands/register_view.h"

using namespace dorva;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

struct DemandRegister : Overdue {
    static void enter(std::string_view kind, std::string_view contractor, Date day, double amount)
    {
        // The amount is part of the title, so a test can tell by "Title 2" which entry the view
        // stands on.
        ASSERT_TRUE(Add_przel({kind, "s", fit_right(contractor, 6), day, zl(amount), "PLN", "Title " + str(amount)}));
    }
};

}

TEST_F(DemandRegister, ReprintsALetterAsItWas)
{
    write_file("rozrwez3.txt", "Third #05 #12\r\n#15\r\n");
    const MarkedDocuments documents{owes("1", "1", 100), owes("1", "2", 50)};
    console.answer("Tak").press({key::space, key::ctrl_w}).answer("Tak");
    print();
    druk_przel(documents);
    const Lines letter = pages();
    ASSERT_THAT(letter, ElementsAre(HasSubstr("Third")));
    // Paid after the letter was printed; a reprint must still ask for the 150.00 of that day.
    pay(50);

    sees("Wezwanie za dok.: Fa 1, Fa 2");
    sees("Kowalski").press({key::f7});
    // The first reprint is compared while the view is still open, and then the template is
    // removed. The second has to fall back on another template but keeps the amount, and neither
    // reprint adds an entry.
    print().look([&] { EXPECT_EQ(pages(), letter); }).look([] { remove_files("rozrwez3.txt"); }).press({key::f7});
    print().press({key::esc});
    View_przel("2", "s");
    EXPECT_THAT(pages(), ElementsAre(AllOf(HasSubstr("WEZWANIE"), HasSubstr("150.00 PLN"))));
    EXPECT_THAT(registered(), ElementsAre("2 s 1 150.00 PLN"));
}

TEST_F(DemandRegister, ListsDemandsWithTheirDocuments)
{
    demand({owes("1", "1/A", 100), owes("1", "2/A", 50), owes("2", "3/A", 7)});
    // Prints the list for one contractor, or for all if none is given. The pages are joined
    // because a list may take more than one.
    const auto list = [&](std::string_view contractor) {
        console.press({key::f6, key::ctrl_w});
        print().press({key::esc, key::esc});
        View_przel("2", "s", contractor);
        return join(pages(), "");
    };
    // 100 + 50 + 7 = 157. Two of these documents share one letter, yet each is listed with its own
    // amount.
    EXPECT_THAT(list(""), AllOf(HasSubstr("Nowak"), HasSubstr("Fa  2/A"), HasSubstr(" 50.00"), HasSubstr("157.00")));
    EXPECT_THAT(list("     2"), AllOf(HasSubstr("Kontrahent: Nowak"), HasSubstr("Fa 3/A"), Not(HasSubstr("1/A"))));
}

TEST_F(DemandRegister, TotalsEachCurrencyApart)
{
    enter("3", "1", due, 100);
    enter("3", "2", due, 140);
    // enter() knows only PLN, so the entry in euro is added directly. Summed without regard to
    // currency, the list would show 262.40 and not 240.00.
    ASSERT_TRUE(Add_przel({"3", "s", "     1", due, zl(22.4), "EUR", "In euro"}));
    console.press({key::f6, key::ctrl_w});
    print().press({key::esc, key::esc});
    View_przel("3", "s");
    EXPECT_THAT(join(pages(), ""), AllOf(HasSubstr("240.00"), Not(HasSubstr("262.40"))));
}

TEST_F(DemandRegister, DeletesOneEntryOrAllOfTheListWhateverIsSelected)
{
    enter("3", "1", {2022, 1, 1}, 1);
    enter("3", "1", {2023, 1, 1}, 2);
    enter("3", "1", {2024, 1, 1}, 3);
    enter("3", "2", {2023, 1, 1}, 4);
    enter("2", "1", {2023, 1, 1}, 5);
    // Del takes away only the first entry. F3 then brings up the one of 2024, but F8 deletes the
    // whole list, with the entry of 2023 in it. Another contractor's entry and one of another kind
    // are not part of the list and stay.
    sees("Wezwania(odsetki)-Nal. K: Kowalski").press({key::del}).answer("Tak");
    sees("Title 2").press({key::f3}).type("2024").press({key::enter});
    sees("Title 3").press({key::f8}).answer("Tak");
    is_told("Brak danych !");
    View_przel("3", "s", "     1");
    EXPECT_THAT(registered(), ElementsAre("3 s 2 4.00 PLN", "2 s 1 5.00 PLN"));
    EXPECT_FALSE(View_przel("3", "s", "     1")); // nothing is left, so no key is read
}

TEST_F(DemandRegister, KeepsNotesButNotInPlaceOfTheDocumentsOfADemand)
{
    enter("3", "1", due, 1);
    enter("2", "1", due, 2);
    // In the first view the note is typed and saved. In the second, Ctrl+F5 must open nothing: an
    // editor would use up the last Esc, and the view would be left without a key.
    console.press({key::ctrl_f5}).type("phoned").press({key::ctrl_w, key::esc, key::ctrl_f5, key::esc});
    View_przel("3", "s");
    View_przel("2", "s");
    table::Przelwez entry;
    entry.go(1);
    EXPECT_EQ(entry.opis(), "phoned");
}
