/*
 * Compares the ways of computing what is owed: per document, as of a day, and as a balance by
 * currency. The setting rr_uwz_kor decides whether a correction is shown within its base document
 * or on its own line, which may shift amounts between lines but must not change their sum. Most
 * figures come from walking the documents of a period with the shared rozrach cursor and adding up
 * a function of the current record.
 */
#include "settlements/reports/amounts_due.h"

#include "platform/console/dialog.h"
#include "settlements/reports/balance.h"
#include "tests/settlements/reports/accounts.h"
#include "tests/support/records.h"

namespace {

struct AmountsDue : Accounts {
    // Every kind of document that could be counted twice, or not at all.
    void add_hard_cases()
    {
        add_history();
        add(correction("raises", 250, "1"), {2024, 4, 2});
        pay_on({2024, 4, 20}, 50, "raises", "Kf ");
        add(correction("of a correction", -20, "1"), {2024, 4, 3});
        // Moves the link from the invoice to another correction, so the -20 no longer reduces
        // invoice 1 and stays open by itself.
        rename_base("Kf ", "raises");
        add(entry("Fa ", "2", 300), {2024, 2, 1});
        pay_on({2024, 2, 2}, 280, "2");
        // Only 20 of invoice 2 is unpaid, so the correction of -70 uses that up and leaves -50;
        // the later refund of 30 brings it to -20.
        add(correction("refunded", -70, "2"), {2024, 3, 1});
        pay_on({2024, 4, 5}, -30, "refunded", "Kf ");
        add(entry("Fa ", "3", 90), {2024, 2, 1});
        pay_on({2024, 2, 1}, 90, "3");
        add(correction("orphan", -15, "3"), {2024, 3, 5});
        // No document has this number, so the -15 must still count although its base cannot be
        // found.
        rename_base("Fa ", "gone");
        add(entry("Oo ", "interest", 12), {2024, 4, 6});
        rename_base("Fa ", "1");
        add(entry("Fo ", "4", 60), {2024, 1, 5});
        offset({2024, 4, 10}, 60, "1", "4");
    }
    // Of the document under the cursor; amounts that were set off are given back first.
    static void rename_base(std::string_view symbol, std::string_view number)
    {
        Transaction change;
        // The set-off amounts are taken back while the old link is still in place, as the next
        // lines overwrite it.
        ASSERT_TRUE(change.lock(rozrach) && take_back_corrections(change, rozrach));
        rozrach.dokument_r = symbol;
        rozrach.nr_dow_r = number;
        ASSERT_TRUE(change.commit());
    }
    static Money sum(const Days& period, const std::function<Money()>& amount)
    {
        Money total;
        // The walk moves rozrach itself, so amount takes no argument and reads the current record.
        for (Range all = documents_in(period, rozrach, "     1", "s"); all.next();)
            total += amount();
        return total;
    }
};

TEST_F(AmountsDue, ACorrectionIsShownInItsBaseOrApart)
{
    add_history();
    const auto lines = [](Date day) {
        std::vector<double> amounts;
        for (const char* symbol : {"Fa ", "Kf "}) {
            find("1", symbol);
            // For the invoice and then its correction: the amount open now, the amount open on the
            // day, and the same with corrections kept apart.
            amounts.insert(amounts.end(), {poz_do_zap(rozrach), Daj_st_z_kor(rozrach, day), Daj_st_z_kor(rozrach, day, true)});
        }
        return amounts;
    };
    // The invoice has 1000 - 400 = 600 open, or 500 with the correction taken in, which then shows
    // 0. The third figure stays at 600 and -100 under either setting.
    EXPECT_EQ(lines({2024, 3, 10}), (std::vector<double>{500, 500, 600, 0, 0, -100}));
    rr_uwz_kor = false;
    EXPECT_EQ(lines({2024, 3, 10}), (std::vector<double>{600, 600, 600, -100, -100, -100}));
    // The day before the invoice was issued both dated amounts are 0, while the undated one
    // ignores the day.
    EXPECT_EQ(lines({2024, 1, 9}), (std::vector<double>{600, 0, 0, -100, 0, 0}));
}

TEST_F(AmountsDue, EveryDocumentCountsOnceWhateverTheSetting)
{
    add_hard_cases();
    const Days year = days_of_working_year();
    const Money open = sum(year, [] { return rozrach.do_zaplaty(); });
    // In order: invoice 1, the raising correction after its payment, the correction of a
    // correction, the refunded one, the orphan, the interest, and the offset of 60 against invoice
    // 1.
    EXPECT_EQ(open, zl(500 + 200 - 20 - 20 - 15 + 12 - 60));
    for (const bool in_base : {true, false}) {
        rr_uwz_kor = in_base;
        EXPECT_EQ(sum(year, [] { return poz_do_zap(rozrach); }), open);
        EXPECT_EQ(sum(year, [&] { return Daj_st_z_kor(rozrach, year.to); }), open);
        // On 2 April the raise of 250 is still unpaid and the refund has not been made, hence -50.
        // The correction of 3 April, the interest and the offset come later and must not count.
        EXPECT_EQ(sum(year, [] { return Daj_st_z_kor(rozrach, {2024, 4, 2}); }), zl(500 + 250 - 50 - 15));
    }
}

TEST_F(AmountsDue, TheAmountPaidHasThePaymentsAndRefundsOfCorrections)
{
    // Both invoices are paid in full, then one is raised by 200 and the other lowered by 300; each
    // difference is settled on 20 February.
    for (const auto& [number, corrected_by] : {std::pair{"1", 200}, {"2", -300}}) {
        add(entry("Fa ", number, 1000), {2024, 1, 10});
        pay_on({2024, 1, 20}, 1000, number);
        add(correction(number, corrected_by, number), {2024, 2, 10});
        pay_on({2024, 2, 20}, corrected_by, number, "Kf ");
    }
    for (const bool in_base : {true, false})
        for (const auto& [day, paid] : {std::pair{Date{2024, 2, 19}, 2000}, {{2024, 2, 20}, 1900}}) {
            rr_uwz_kor = in_base;
            // Value less what is open gives the amount paid: 2000 on the 19th, and 2000 + 200 -
            // 300 = 1900 a day later.
            EXPECT_EQ(sum(days_of_working_year(), [&] { return rozrach.wartosc() - Daj_st_z_kor(rozrach, day, true); }),
                      zl(paid));
        }
}

TEST_F(AmountsDue, TheBalanceHasAPrepaymentFromItsOwnDayUntilItPaysADocument)
{
    const auto expect_owed = [](Date day, double prepaid, double invoiced) {
        Progress progress;
        const SideAmounts sides = balance_of("", {.period = days_of_working_year(), .day = day}, progress)["PLN"];
        EXPECT_EQ(sides.payable, zl(prepaid)) << day.text();
        EXPECT_EQ(sides.receivable, zl(invoiced)) << day.text();
    };
    prepay(25, {2024, 4, 4});
    expect_owed({2024, 4, 3}, 0, 0);
    expect_owed({2024, 4, 4}, 25, 0);

    console.press({key::enter, key::enter}); // realises it
    add(entry("Fa ", "1", 20), {2024, 5, 10});
    expect_owed({2024, 4, 3}, 0, 0);
    // The invoice of 10 May uses 20 of the prepayment, but until that day the whole 25 still
    // counts as prepaid; afterwards 5 is left.
    expect_owed({2024, 5, 9}, 25, 0);
    expect_owed({2024, 5, 10}, 5, 0);

    console.answer("Nie");
    add(entry("Fa ", "paid before it was issued", 30), {2024, 6, 10});
    pay_on({2024, 6, 7}, 30, "paid before it was issued");
    expect_owed({2024, 6, 6}, 5, 0);
    // The 30 paid on 7 June counts as prepaid until the invoice of 10 June exists: 5 + 30 = 35.
    expect_owed({2024, 6, 9}, 35, 0);
    expect_owed({2024, 6, 10}, 5, 0);
}

TEST_F(AmountsDue, TheBalanceIsTheSumOfTheLinesForAnyPeriodAndDay)
{
    add_hard_cases();
    add(entry("Fa ", "redated", 100), {2024, 3, 4});
    // Dated before its base, so on some days, and in the period that starts in March, only one of
    // the two is in view.
    add(correction("older", -40, "redated"), {2024, 2, 20});
    ASSERT_TRUE(find("redated")); // another establishment uses the same link numbers
    // The rows share the link number of the invoice but belong to another establishment; the
    // amount of 7 would show up in the balance if they were matched by link alone.
    const Fields elsewhere{{"zaklad", "9"},  {"oper_kier", "s"}, {"dokument", "Fa"}, {"rozr_odn", rozrach.rozr_odn()},
                           {"wartosc", "7"}, {"kwota", "7"}};
    put<table::Rozrach>(elsewhere);
    put<table::Platnosc>(elsewhere);
    Progress progress;
    for (const bool in_base : {true, false})
        for (const Days period : {days_of_working_year(), Days{{2024, 1, 1}, {2024, 1, 31}}, Days{{2024, 3, 1}, {2024, 4, 2}}})
            for (Date day = period.from; day < Date{2024, 5, 1}; day = day + 8) {
                rr_uwz_kor = in_base;
                const Money lines = sum(period, [&] { return Daj_st_z_kor(rozrach, day); });
                // Both give the same result because these receivables belong to contractor 1, the
                // one that sum walks.
                for (const char* whose : {"", "     1"})
                    EXPECT_EQ(balance_of(whose, {.period = period, .day = day}, progress)["PLN"].receivable, lines)
                        << in_base << ' ' << period.from.text() << ' ' << day.text();
            }
}

}
