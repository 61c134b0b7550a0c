/*
 * Divides the amount of a posted line among cost centres and checks the stored shares, the dialog
 * and the printout. The fixture posts "Pk 1" and leaves the cursor line on its first line; the
 * tests then open fk_koszty_ on that line, or let do_efki open the same dialog after a posting.
 * Shares refer to their line by the header's reference and the line number, and to a centre by its
 * reference, so a change of either on another station has to be noticed before a share is stored.
 */
#include "accounting/cost_centres/split_print.h"
#include "tests/accounting/posting/journal.h"
#include "tests/support/meanwhile.h"
#include "tests/support/printed.h"

namespace {

// "Pk 1" has 100.00 on the cost account and on 700.
struct Split : Journal {
    Split()
    {
        add<table::FkM>({{"grupa", "K1"}, {"nazwa", "Biuro"}, {"odnosnik", "     1"}});
        add<table::FkM>({{"grupa", "K2"}, {"nazwa", "Hala"}, {"odnosnik", "     2"}});
        do_efki(costs("1"));
        line.go(1);
        fk_koszty = 3;
    }
    static PostingRequest costs(std::string number)
    {
        PostingRequest request = transfer(number, 100);
        request.ready_lines.front().konto = "400";
        return request;
    }
    // The centre is aligned to six places to match the reference in FkM; a number without a centre
    // is accepted, and the printing test uses one.
    static void add_share(std::string line, std::string centre, std::string amount)
    {
        add<table::FkPozM>({{"odnosnik", "     1"}, {"nr_poz", line}, {"odn_m", fit_right(centre, 6)}, {"kwota", amount}});
    }
    static Lines shares()
    {
        Lines all;
        table::FkPozM share;
        for (Range records = share.all(); records.next();)
            all.push_back(trim(share.odn_m()) + ": " + str(share.kwota()));
        return all;
    }

    table::FkPoz line;
    SplitDocument document{{2024, 5, 15}, "Pk ", "1"};
};

// Only the line on 400 leads to the question, not the one on 700.
TEST_F(Split, FollowsALineOnACostAccountWithTheCentresOfItsYear)
{
    fk_koszty = 2;
    // Today lies in 2025, where K2 has the reference 7, but the posting belongs to 2024. The share
    // must get the reference 2.
    qen_data = {2025, 1, 10};
    add<table::FkM>({{"rok", "2025"}, {"grupa", "K2"}, {"odnosnik", "     7"}});
    sees("Czy rozksie`gowac` kwote`"_t).answer("Tak");
    sees("Nie wprowadzono x`adnej pozycji !"_t).answer("Tak").press({key::esc}).answer("Nie").answer("Tak");
    sees("100.00").type("K2").go_to("Kwota:").type("60").press({key::ctrl_w, key::esc});
    // 60 of 100.00 is not enough, so closing warns. The next share is proposed with the missing
    // 40.00, and the dialog then closes without a warning.
    sees("Niezgodnos`c` kwot !"_t).press({key::enter, key::ins}).answer("Tak").type("K1").press({key::ctrl_w, key::f2});
    sees("40.00").press({key::ctrl_w, key::enter}).look([&] { EXPECT_FALSE(console.shows("Niezgodno")); }).press({key::enter});
    do_efki(costs("2"));
    EXPECT_THAT(shares(), ElementsAre("2: 60", "1: 40"));
    EXPECT_EQ(documents().back(), "Pk 2: 400 w 100.00, 700 m 100.00");
}

// The totals follow each step: 70 + 20 + 5 = 95.00; 99.00 after the 20 becomes 24; then 100 - 29 =
// 71.00 is still to be divided once the 70 is deleted. The share of 8 added by another station
// makes it 24 + 5 + 8 = 37.00.
TEST_F(Split, IsSearchedEditedAndRemoved)
{
    p_query = 1;
    add_share("  1", "2", "70");
    add_share("  1", "1", "20");
    add_share("  1", "2", "5");
    add_share("  2", "1", "1");
    sees("95.00").type("K1").press({key::f4}).go_to("Kwota:").type("24").press({key::ctrl_w});
    sees("99.00").press({key::up, key::del}).answer("Tak");
    sees("71.00").look([] { add_share("  1", "1", "8"); }).idle().press({key::f2});
    sees("37.00").look([] { EXPECT_THAT(shares(), ElementsAre("1: 24", "2: 5", "1: 1", "1: 8")); });
    console.press({key::f8}).answer("Tak").answer("Nie");
    EXPECT_FALSE(fk_koszty_(line, document, SplitMode::edit));
    EXPECT_THAT(shares(), ElementsAre("1: 1"));

    is_told("Brak pozycji kosztowych !");
    fk_koszty_(line, document, SplitMode::view);
    line.go(2);
    // In view mode Del and Ins bring no question and change nothing.
    sees("Biuro").press({key::del, key::ins, key::enter});
    EXPECT_FALSE(fk_koszty_(line, document, SplitMode::view));
}

// The rename removes "Pk 1" while its split is being entered, so the share would belong to no
// line. Saving has to look the line up again.
TEST_F(Split, IsNotStoredForALineThatHasBeenRemovedMeanwhile)
{
    p_query = 1;
    PostingRequest renamed = transfer("2");
    renamed.renamed_from = {"Pk ", "1"};
    console.answer("Tak").type("K1").look([&] { do_efki(renamed); }).press({key::ctrl_w});
    is_told("zmieniony na innym stanowisku").press({key::esc}).answer("Nie");
    fk_koszty_(line, document, SplitMode::edit);
    EXPECT_THAT(shares(), ElementsAre());
}

// The freed reference 2 goes to a new centre K3. Finding some centre under that number is not
// enough; the share meant for K2 must not end up with K3.
TEST_F(Split, IsNotStoredForACentreThatHasBeenDeletedMeanwhile)
{
    p_query = 1;
    const auto give_its_number_to_another = [] {
        table::FkM centre;
        const bool is_erased = centre.go(2) && erase_record(centre);
        add<table::FkM>({{"grupa", "K3"}, {"odnosnik", "     2"}});
        return is_erased;
    };
    test::meanwhile(console.answer("Tak").type("K2").press({key::enter}), give_its_number_to_another).press({key::ctrl_w});
    line.go(1);
    is_told("usunie`to na innym stanowisku"_t).press({key::esc}).answer("Nie");
    fk_koszty_(line, document, SplitMode::edit);
    EXPECT_THAT(shares(), ElementsAre());
}

TEST_F(Split, IsPrintedForALineOrTheDocument)
{
    p_10_cali = true;
    add_share("  1", "1", "60");
    // Centre 9 does not exist; its share is printed with an empty name and still counts in the
    // sum.
    add_share("  1", "9", "40");
    add_share("  2", "2", "7");
    // Blanks and hyphens are taken out, so the expected text does not depend on column widths.
    const auto page = [] { return replaced(squeezed(printed()), "-", ""); };
    print_to_file(console);
    // The whole document sums both sides, 100.00 and 7.00, and their total, 107.00. F6 in the
    // dialog prints the current line alone, so its credit sum is 0.00.
    dr_koszty(SplitOf::document, line, document);
    EXPECT_THAT(page(), HasSubstr("|1|400|K1|60.00|0.00||\n||||40.00|0.00||\n|+++++|\n|2|700|K2|0.00|7.00||\n|+++++|\n"
                                  "|||Suma|100.00|7.00||\n|++++|\n|||Suma(Wn+M|107.00||\n\\/"));
    print_to_file(console.press({key::f6})).press({key::esc});
    fk_koszty_(line, document, SplitMode::view);
    const std::string one = page();
    EXPECT_THAT(one, HasSubstr("Dokument:Pk1Data:15.05.2024Kwota:100.00"));
    EXPECT_THAT(one, HasSubstr("|||Suma|100.00|0.00||"));
}

}
