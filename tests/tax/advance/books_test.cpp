/*
 * Checks how the entries of the tax book, the monthly totals of full accounts and the taxpayer's
 * own sheet become yearly figures. A test first gives the owner shares, then books entries, then
 * asks for sums by month or through a month. Shares decide how much of an enterprise counts, and
 * they can change in the middle of a month. Messages and answers are scripted on the console
 * before the call that brings them up.
 */
#include "tables/fk_nagl.h"
#include "tax/health/income.h"
#include "tests/support/tax_books.h"

using namespace dorva;

namespace {

struct Books : TaxBooks {
    static void contribution(Date day, double amount, int kind, std::string_view whose, std::string_view przeds = main_firm)
    {
        book(
            day,
            [&](Entry& entry) {
                // One amount goes into both columns. In the sums below an owner's entry of kind 0
                // lands among the social contributions and one of kind 1 among the health
                // contributions.
                entry.zus_wlas = entry.inne_u = round2(amount);
                entry.rodz_zus = kind;
                entry.wlasciciel = whose;
            },
            przeds);
    }
    static void take_stock(Date day, double value)
    {
        book(day, [&](Entry& entry) {
            // The mark makes the entry a stock-taking, whose value is kept in the zakup column but
            // isn't summed as a purchase.
            entry.remanent = "a";
            entry.zakup = round2(value);
        });
    }
    // Needs a share in 2024 to be there first, as at(0) throws on an empty list.
    static Ownership ownership() { return ownerships_of(owner, 2024).at(0); }
};

TEST_F(Books, CountContributionsAndSoldAssetsByTheirUse)
{
    own(2024);
    book({2024, 3, 1}, 1000, 100);
    book({2023, 3, 1}, 7, 7);
    book({2024, 3, 2}, [](Entry& entry) {
        entry.sprz_srtr = true;
        entry.uslugi = round2(500);
        entry.inne_u = round2(20);
        entry.badan_odl = round2(3);
    });
    take_stock({2024, 3, 3}, 9000);
    contribution({2024, 3, 4}, 40, 0, owner);
    contribution({2024, 3, 5}, 30, 1, owner);
    contribution({2024, 3, 6}, 8, 1, "   2");

    const BookSums tax = sum_prz_new(main_firm, 2024, owner).value();
    EXPECT_EQ(tax.first.through(12).revenue(), round2(1500));
    // The cost of the sold asset and the owner's social 40 count, and so do the 8 paid for another
    // person. The owner's health 30 is kept apart, and neither the stock of 9000 nor the 3 in
    // badan_odl is a cost.
    EXPECT_EQ(tax.first[3].costs(), round2(100 + 20 + 40 + 8));
    EXPECT_EQ(tax.social[3], round2(40));
    EXPECT_EQ(tax.health[3], round2(30));

    const BookSums health = sum_prz_new(main_firm, 2024, owner, BookUse::health_contribution).value();
    // For the health contribution the sold asset drops out with its revenue of 500 and its cost of
    // 20, which leaves 1000 - 100.
    EXPECT_EQ(health.first[3].income(), round2(900));
    EXPECT_EQ(health.first[3].badan_odl, round2(3));
    EXPECT_EQ(health.social[3], round2(40));
    EXPECT_EQ(health.health[3], zero_zl);

    const BookSums monthly = sum_prz_mc(main_firm, 2024, owner, BookUse::health_contribution).value();
    // The monthly sums leave out the asset's revenue but still take off its cost of 20. For the
    // income tax both functions agree.
    EXPECT_EQ(monthly.first[3].income(), round2(900 - 20));
    EXPECT_EQ(monthly.first[3].inne_u, round2(100));
    EXPECT_EQ(monthly.social[3], round2(40));
    EXPECT_EQ(sum_prz_mc(main_firm, 2024, owner, BookUse::income_tax)->first[3].income(), tax.first[3].income());

    EXPECT_EQ(sum_prz_new(main_firm, 2024, owner, BookUse::income_tax, "B")->first[3].revenue(), zero_zl);
    // There is an entry in 2023 but no share, so the user is told and no sums come back.
    is_told("Nie odnaleziono udzial`ow podatnika o numerze 1"_t);
    EXPECT_FALSE(sum_prz_new(main_firm, 2023, owner));
}

TEST_F(Books, OfASecondEnterpriseAreWeighedByTheShareOfEachDay)
{
    own(2024);
    add_firm("   5");
    own(2024, "   5", {1, 2});
    // One half holds until 14 April and one third from the 15th on. From June the share is 0/0, so
    // the entry of 1 June adds nothing.
    change_share(2024, "   5", 4, 4, {{1, 2}, 15, {1, 3}});
    change_share(2024, "   5", 5, 5, {{1, 3}});
    change_share(2024, "   5", 6, 12, {});
    book({2024, 1, 9}, 100, 0);
    contribution({2024, 1, 9}, 11, 1, owner);
    contribution({2024, 2, 9}, 22, 1, owner, "   5");
    for (const Date day : {Date{2024, 3, 31}, {2024, 4, 14}, {2024, 4, 15}, {2024, 5, 1}, {2024, 6, 1}})
        book(day, 100.01, 0, "   5");
    totals(
        2024, 4, [](table::ZakladS& month) { month.fk_kosztp = round2(30); }, "   5");

    const TaxYear year = tax_year(2024);
    // Computing a second enterprise must leave the current one as it was.
    EXPECT_EQ(p_przds(), main_firm);
    const OwnedEnterprise& second = year.enterprises.at(1);
    EXPECT_EQ(second.through(3).revenue, round2(50.01));
    // The four entries of 100.01 up to 14 April...
    EXPECT_EQ(second.through(4).revenue, round2(100.01 + 33.34));
    EXPECT_EQ(second.through(12).revenue, round2(100.01 + 66.67)); // each run is rounded once; 0/0 is no share
    // The monthly total has no day, and its 30 are taken at the share that ends April: one third
    // is 10.
    EXPECT_EQ(second.through(12).costs, round2(10));
    // Health contributions are the owner's own and aren't weighed: the 22 booked in the half-owned
    // enterprise count in full.
    EXPECT_EQ(year.through({2024, 1}).booked_health, round2(11));
    EXPECT_EQ(year.through({2024, 2}).booked_health, round2(33));
}

TEST_F(Books, AndFullAccountsAreAddedOnlyWhenTheUserAgrees)
{
    own(2024);
    book({2024, 2, 1}, 100, 0);
    totals(2024, 2, [](table::ZakladS& month) { month.fk_przych = round2(50); });
    EXPECT_TRUE(licz_poprzednie(owner, 2024, 1));
    // The totals of February lie outside a request through January, so the question first comes
    // here. A refusal gives no result at all, while consent adds 50 to the booked 100.
    sees("dla miesia`ca \"luty\""_t).answer("Nie");
    EXPECT_FALSE(licz_poprzednie(owner, 2024, 2));
    console.answer("Tak");
    EXPECT_EQ(licz_poprzednie(owner, 2024, 2)->at(0).through(2).revenue, round2(150));
}

TEST_F(Books, LeaveOutAnEnterpriseThatIsGoneOrKeepsNone)
{
    add_firm("   5");
    table::Przeds firm;
    firm.by_number.seek("   5");
    change(firm, [](table::Przeds& firm) { firm.forma_ksg = "1"; });
    own(2024, "   5");
    // Enterprise 6 is owned but was never added, which brings up the message. Enterprise 5 drops
    // out by its form. The result is an empty list and not a failure.
    own(2024, "   6");
    is_told("Niepoprawny indeks.");
    EXPECT_TRUE(licz_poprzednie(owner, 2024, 12)->empty());
}

TEST_F(Books, NameAnEnterpriseWhoseJournalHasNotReachedTheMonthlyTotals)
{
    add_firm("   5");
    own(2024, "   5");
    table::Przeds firm;
    firm.by_number.seek("   5");
    change(firm, [](table::Przeds& firm) { firm.forma_ksg = "2", firm.fk = "1"; });
    // The journal lies in the folder of the enterprise itself. One document there, with no monthly
    // totals, is enough for the message, yet the enterprise stays in the list.
    table::FkNagl document{folder_of_enterprise("   5")};
    Transaction posting;
    ASSERT_TRUE(posting.append(document));
    document.przeds = "   5";
    document.data_ksg = Date{2024, 1, 10};
    ASSERT_TRUE(posting.commit());
    is_told("jako wspo`l`wl`asnos`c`"_t);
    EXPECT_EQ(licz_poprzednie(owner, 2024, 11)->size(), 1u);

    // An amount in the row for November quiets the message for November, but not for December.
    sheet(2024, 11, [](table::PodatnS& row) { row.wsp_p1 = round2(100); }); // he has followed the advice
    EXPECT_EQ(licz_poprzednie(owner, 2024, 11)->size(), 1u);
    is_told("jako wspo`l`wl`asnos`c`"_t);
    EXPECT_EQ(licz_poprzednie(owner, 2024, 12)->size(), 1u);

    change(firm, [](table::Przeds& firm) { firm.forma_ksg = "1"; }); // flat-rate income has a health contribution of its own
    EXPECT_TRUE(skl_zdr_dz(owner, {2024, 12})->enterprises.empty());

    totals(
        2024, 1, [](table::ZakladS& month) { month.fk_koszt = round2(30); }, "   5");
    // With totals for a single month no message is expected any more.
    EXPECT_EQ(licz_poprzednie(owner, 2024, 12)->size(), 1u);
}

TEST_F(Books, AddTheStockDifferencesToTheCosts)
{
    own(2024);
    take_stock({2024, 1, 1}, 10'000);
    take_stock({2024, 3, 31}, 7'000);
    take_stock({2024, 3, 31}, 5'000);
    take_stock({2025, 1, 1}, 1);
    // Two stock-takings of one day are added: 10 000 - (7 000 + 5 000) = -2 000. The one of
    // January 2025 belongs to the next year.
    EXPECT_EQ(Rozlicz_remanent(ownership(), 2024, 3), round2(-2'000));
    EXPECT_EQ(Rozlicz_remanent(ownership(), 2024, 3, true), zero_zl);
    EXPECT_EQ(tax_year(2024).enterprises.at(0).through(12).costs, round2(-2'000));
}

TEST_F(Books, WarnWhenTheShareChangedWithoutAStockTaking)
{
    own(2024, main_firm, {1, 2});
    change_share(2024, main_firm, 7, 12, {{1, 4}});
    take_stock({2024, 1, 1}, 1000);
    take_stock({2024, 6, 30}, 800);
    take_stock({2024, 12, 31}, 400);
    // The stock of 30 June doesn't count as one for the change on 1 July. The difference before it
    // is halved, (1000 - 800) / 2, and the one after it quartered, (800 - 400) / 4.
    is_told("w dniu 01.07.2024");
    EXPECT_EQ(Rozlicz_remanent(ownership(), 2024, 12), round2(100 + 100));

    // 2/4 is the same share as 1/2, so the change now falls on 20 July.
    change_share(2024, main_firm, 7, 7, {{2, 4}, 20, {1, 4}});
    is_told("w dniu 20.07.2024");
    Rozlicz_remanent(ownership(), 2024, 12);

    change_share(2024, main_firm, 7, 7, {{1, 4}});
    // A stock-taking on the very day of the change is what keeps the message away.
    take_stock({2024, 7, 1}, 800);
    EXPECT_EQ(Rozlicz_remanent(ownership(), 2024, 12), round2(200));
}

TEST_F(Books, NumberTheEstablishments)
{
    // Digits stand for themselves. Letters get their ASCII code less 55, which leaves a gap
    // between Z at 35 and a at 42. A blank counts as 0.
    for (const auto& [symbol, number] : {std::pair{"0", 0}, {"9", 9}, {"A", 10}, {"Z", 35}, {"a", 42}, {"z", 67}}) {
        EXPECT_EQ(zakl_zn2nr(symbol), number);
        EXPECT_EQ(zakl_nr2zn(number), symbol);
    }
    EXPECT_EQ(zakl_zn2nr(" "), 0);
    EXPECT_EQ(nr_ost_zakl(), 0);
}

TEST_F(Books, SheetIsSummedByRunsOfOnePercentage)
{
    for (int month = 1; month <= 3; ++month)
        sheet(2024, month, [&](Row& row) {
            row.wsp_p1 = row.najem = row.wolne_zaw = round2(1000.01);
            row.wsp_pr1 = row.najem_ud = row.wol_udz = month < 3 ? 50 : 30;
            row.c1997_85 = row.zal_d = row.ubezp_zdr = round2(100.40);
            row.remanent = round2(10'000);
            row.wsk_proc = month == 1 ? 25.9 : 0.5;
        });
    const SheetSums sums = SheetYear{owner, 2024}.through(3);
    // January and February share 50 percent and are rounded together: 2000.02 / 2 = 1000.01.
    // Rounded one by one they would give 1000.02. March adds 30 percent, 300.00.
    EXPECT_EQ(sums.wsp_p1(), round2(1000.01 + 300));
    EXPECT_EQ(sums.najem(), sums.wsp_p1());
    EXPECT_EQ(sums.wolne_zaw(), zero_zl);
    // The three amounts are added first, 301.20, and then cut to whole zloty.
    EXPECT_EQ(sums.c1997_85(), round2(301));
    // This is a tenth of 25 percent of 10 000: 25.9 counts by its whole part and 0.5 as nothing.
    EXPECT_EQ(sums.liquidation_tax, round2(250));
    EXPECT_EQ(sum_zal_s(owner, 2024, 2), round2(200.80));
    EXPECT_EQ(sum_zal_s(owner, 2024, 0), zero_zl);

    ASSERT_TRUE(_ustaw_pod(owner, 2024, {TaxForm::linear}));
    // Under the linear form rental income is left out.
    EXPECT_EQ((SheetYear{owner, 2024}.through(3).najem()), zero_zl);
}

}
