/*
 * Tests the two writers of simplified bookkeeping: ksieguj, which puts an entry in the book and
 * adds it to the totals of its month, and vizivoruj, which does so for flat-rate income and its
 * quarter or month. Both return the position of the new entry, or 0 when they refuse. The tests
 * call them and then read the entry and the totals back from the tables, since the two must change
 * together or not at all. A refusal shows a message, so the key that closes it must be queued
 * before the call. One test runs both writers on two stations at once.
 */
#include "accounting/posting/book.h"

#include "accounting/posting/flat_rate.h"
#include "platform/table/errors.h"
#include "platform/text/number.h"
#include "suite/settings/ledger_settings.h"
#include "tables/ryczal_s.h"
#include "tables/vivuvu.h"
#include "tables/vizivor.h"
#include "tables/zaklad_s.h"
#include "tests/support/installation.h"
#include "tests/support/stations.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace dorva;
using testing::HasSubstr;

namespace {

Money zl(double amount)
{
    return round2(amount);
}

// "zakup=100 koszt=100": those that are not 0.
std::string amounts(const Table& record)
{
    Lines all;
    // Only numeric fields with two decimals are money here, which leaves out positions, months and
    // statuses. The order is that of the table's fields, so expected strings must follow it.
    for (const Field* field : record.fields())
        if (field->type() == 'N' && field->decimals() == 2 && !field->empty())
            all.push_back(lower(field->name()) + "=" + str(number_from(field->as_text())));
    return join(all, " ");
}

struct Book : testing::Test, Installation {
    Book()
    {
        // ksieguj refuses to write while this is off.
        _brv_vivuvu = true;
        kk.load(p_przds(), p_zkld());
    }
    ~Book() override
    {
        EXPECT_TRUE(console.finished());
        kk.release();
    }

    static BookEntry sale(Date day) { return {.data = day, .kolumna = book_column::sales, .wartosc = zl(10)}; }
    // Moves the one shared totals record, so a reference from an earlier call then shows the new
    // month.
    table::ZakladS& month(int number, int year = 2024)
    {
        totals.by_month.seek(p_przds, p_zkld, year, number);
        return totals;
    }
    // The record has to be locked before it is changed. A failed ASSERT leaves only this function,
    // not the test that called it.
    template <class Row> static void set_status(Row& period, int status)
    {
        Transaction change;
        ASSERT_TRUE(change.lock(period));
        period.status = status;
        ASSERT_TRUE(change.commit());
    }
    // Enter is queued before the write, because the message waits for it inside the call.
    void expect_refusal(const std::function<int()>& write, std::string_view said)
    {
        console.press({key::enter});
        EXPECT_EQ(write(), 0);
        EXPECT_THAT(console.messages().back(), HasSubstr(std::string{said}));
    }

    table::Vivuvu record;
    table::ZakladS totals;
};

TEST_F(Book, PutsAmountsIntoTheirColumnsAndTheTotals)
{
    // Every single entry also carries 7 in wart_dod, so the cases show which columns take it: 9
    // books it as ubocz_u, 20 as uslugi, while 10 ignores it.
    const auto single = [](int code) { return BookEntry{.data = {}, .kolumna = code, .wartosc = zl(100), .wart_dod = zl(7)}; };
    const auto with = [](BookEntry entry, auto member, auto value) { return entry.*member = value, entry; };
    // The codes in a list are numbered differently from those of a single entry: 10 is zakup here
    // but ubocz_u there. Column 7 comes twice and adds up, 1 + 10 = 11, and column 9 passes only
    // because its amount is zero.
    const std::vector<ColumnAmount> list{{7, zl(1)},  {8, zl(2)},  {10, zl(3)}, {11, zl(4)}, {12, zl(5)}, {13, zl(6)},
                                         {14, zl(7)}, {16, zl(8)}, {21, zl(9)}, {7, zl(10)}, {9, zero_zl}};
    const struct {
        BookEntry entry;
        // Without a fourth value the month is expected to gain what the entry shows, followed by
        // the costs. Column 11 needs its own text since koszt comes before obrotowy, and column 19
        // since the month takes only its dod.
        std::string columns, costs, month = columns;
    } cases[]{
        {single(7), "handel=100", ""},
        {with(single(8), &BookEntry::czy_zak_16, true), "uslugi=100", ""},
        {single(9), "zakup=100 ubocz_u=7", " koszt=107"},
        {with(single(9), &BookEntry::czy_zak_16, true), "zakup=100 inne_u=7", " koszt=100"},
        {single(10), "ubocz_u=100", " koszt=100"},
        {single(11), "obrotowy=100", "", "koszt=100 obrotowy=100"},
        {single(13), "reprezent=100", " koszt=100"},
        {single(14), "wynagr_got=100", " koszt=100"},
        {single(15), "dod=100", " koszt=100"},
        {with(single(16), &BookEntry::rubr_dod, zl(3)), "inne_u=100 dod=3", " koszt=100"},
        {with(single(19), &BookEntry::rubr_dod, zl(3)), "zakup=100 ubocz_u=7 dod=3", "", "dod=3"},
        {single(20), "handel=100 uslugi=7", ""},
        {single(21), "badania=100 badan_odl=7", ""},
        {single(22), "zus_wlas=100", ""},
        {single(23), "", "", "wlasciciel=100"},
        {{.data = {}, .columns = list},
         "handel=11 uslugi=2 zakup=3 ubocz_u=4 reprezent=5 wynagr_got=6 inne_u=7 dod=8 badania=9 badan_odl=9",
         " koszt=33"},
    };
    int year = 2000;
    for (auto [entry, columns, costs, in_month] : cases) {
        // Each case gets a year of its own, beginning with 2001, so its totals start empty and its
        // position is 1.
        entry.data = {++year, 5, 10};
        ASSERT_EQ(ksieguj(entry), 1);
        record.all().last();
        EXPECT_EQ(amounts(record), columns);
        EXPECT_EQ(record.remanent(), entry.kolumna == book_column::stock_taking ? "e" : " ");
        EXPECT_EQ(amounts(month(5, year)), in_month + costs) << entry.kolumna;
        EXPECT_EQ(totals.status(), 1);
    }
}

TEST_F(Book, NumbersEntriesThroughTheYearUpToTheirMonth)
{
    // The day within a month does not matter: 5 January follows 20 January. The February entry
    // gets 3, behind the two of January, although December already has a 3. A new year starts
    // again at 1.
    const std::pair<Date, int> cases[]{{{2024, 1, 20}, 1}, {{2024, 1, 5}, 2},  {{2024, 12, 31}, 3},
                                       {{2025, 3, 1}, 1},  {{2024, 12, 1}, 4}, {{2024, 2, 1}, 3}};
    for (const auto& [day, position] : cases)
        EXPECT_EQ(ksieguj(sale(day)), position) << day.text();
}

TEST_F(Book, RefusesAndLeavesNothingBehind)
{
    // This entry makes January exist, so that it can be closed. Status 3 in June is not a valid
    // one and leads to the message with the table's name.
    ASSERT_EQ(ksieguj(sale({2024, 1, 1})), 1);
    set_status(month(1), 2);
    set_status(month(6), 3);
    // Without this privilege a month is refused while an earlier one is open, as March is here
    // because of February.
    kk_uprzywi = false;
    const Date open{2024, 2, 1};
    const std::pair<BookEntry, Text> cases[]{
        {sale({}), "daty do f. ksie`guja`cej"_t},
        {sale({2024, 1, 2}), "Styczen` 2024 zostal` zamknie`ty !"_t},
        {sale({2024, 6, 2}), "ZAKLAD_S.DBF"_t},
        {sale({2024, 3, 2}), "Nie zamknie`to poprzednich miesie`cy !"_t},
        {{.data = open, .kolumna = 7, .wartosc = zl(999'999'999.99)}, "Przekroczenie zakresu pola !"_t},
        {{.data = open, .kolumna = 12}, "Niewl`as`ciwa kolumna"_t},
        {{.data = open, .columns = {{{7, zl(1)}, {9, zl(1)}}}}, "Niewl`as`ciwa kolumna"_t},
    };
    for (const auto& each : cases)
        expect_refusal([&] { return ksieguj(each.first); }, each.second);
    // Only the January entry exists and February has no amounts. The next entry gets position 2,
    // so the refusals used up no number.
    EXPECT_EQ(record.count(), 1u);
    EXPECT_EQ(amounts(month(2)), "");
    EXPECT_EQ(ksieguj(sale(open)), 2);
    _brv_vivuvu = false;
    expect_refusal([&] { return ksieguj(sale(open)); }, "nie zainstalowano");
}

TEST_F(Book, WritesTheMarksOfItsCallerWithTheEntryAndRemovesItWithItsTotals)
{
    const BookEntry entry{.data = {2024, 3, 31}, .kolumna = book_column::other_costs, .wartosc = zl(115)};
    // The callback runs inside the transaction of ksieguj and gets the new position. If it returns
    // false, the entry, the totals and its own mark are all dropped. The flag is copied because
    // the returned function outlives this call.
    const auto mark = [&](bool succeeds) {
        return [&, succeeds](Transaction& change, int position) {
            if (!change.lock(month(3)))
                return false;
            totals.auto_lp = position;
            return succeeds;
        };
    };
    EXPECT_EQ(ksieguj(entry, mark(false)), 0);
    EXPECT_EQ(amounts(month(3)) + str(record.count()), "0");
    EXPECT_EQ(ksieguj(entry, mark(true)), 1);
    EXPECT_EQ(ksieguj(entry, mark(true)), 2);
    EXPECT_EQ(amounts(month(3)), "inne_u=230 koszt=230");
    EXPECT_EQ(totals.auto_lp(), 2);

    // The commit comes only if the removal was allowed; a closed month refuses it, and its totals
    // stay at 115.
    const auto remove_last = [&] {
        Transaction change;
        return record.all().last() && remove_book_entry(change, record) && change.commit();
    };
    EXPECT_TRUE(remove_last());
    set_status(month(3), 2);
    EXPECT_FALSE(remove_last());
    EXPECT_EQ(amounts(month(3)), "inne_u=115 koszt=115");
}

TEST_F(Book, AndRegisterGiveTwoStationsDistinctPositions)
{
    const auto write = [] {
        // A station that finds a record locked keeps trying instead of asking, as nobody is there
        // to answer.
        table_surroundings().go_on_trying = [](const std::string&) { return true; };
        for (int i = 0; i < 20; ++i)
            if (!ksieguj(sale({2026, 5, 1})) || !vizivoruj({.data_przch = {2026, 5, 1}, .przych = {zl(1)}}))
                return false;
        return true;
    };
    test::Station one{write}, two{write};
    ASSERT_TRUE(one.ends_well() && two.ends_well());
    table::Vizivor income;
    table::RyczalS period;
    ASSERT_TRUE(record.all().last() && income.all().last() && period.all().last());
    // Two stations with 20 rounds each make 40 entries; had two shared a position, the last would
    // be below 40. The totals prove that no addition was lost: 40 times 10 and 40 times 1.
    EXPECT_EQ(std::pair(record.lp(), income.lp()), std::pair(40, 40));
    EXPECT_EQ(amounts(month(5, 2026)) + " " + amounts(period), "handel=400 przych_0=40");
}

struct FlatRate : Book {
    // The four amounts differ, so a mix-up of rates would show.
    static FlatRateEntry income(int month)
    {
        return {.data_przch = {2024, month, 10}, .nr_dow_spr = "F1", .przych = {zl(1), zl(2), zl(3), zl(4)}};
    }
    table::Vizivor entry;
    table::RyczalS period;
};

TEST_F(FlatRate, AddsIncomeToItsQuarterOrMonthButNoStockTaking)
{
    p_rycz_okr = 1;
    FlatRateEntry stock = income(5);
    stock.czy_spis = true;
    // A braced list is evaluated from left to right, so May is written before April. April still
    // gets 1, as later months do not count.
    EXPECT_EQ((std::vector{vizivoruj(income(5)), vizivoruj(income(4)), vizivoruj(stock)}), (std::vector{1, 1, 2}));
    entry.go(3);
    // A stock-taking keeps one sum in przych_3: 2 + 3 + 4 = 9, without rate 0. It is not added to
    // the period, which holds just twice the income.
    EXPECT_EQ(trim(entry.nr_dow_spr()) + entry.status_poz() + amounts(entry), "REMANENTrprzych_3=9");
    period.go(1);
    // April and May share one record, kept under the quarter's last month, 6.
    EXPECT_EQ(str(period.miesiac()) + " " + amounts(period), "6 przych_0=2 przych_1=4 przych_2=6 przych_3=8");

    set_status(period, 2);
    expect_refusal([] { return vizivoruj(income(4)); }, "kwiecien` 2024 zostal` zamknie`ty."_t);
    // By months, April has its own record and the closed quarter no longer stops it.
    p_rycz_okr = 2;
    EXPECT_EQ(vizivoruj(income(4)), 2);
    EXPECT_TRUE(period.go(2) && period.miesiac() == 4);
}

TEST_F(FlatRate, RefusesWhatIsOutOfRange)
{
    expect_refusal([] { return vizivoruj({}); }, "Nie podano daty");
    FlatRateEntry large = income(5);
    // With 2 + 3 + 4 the sum comes to 999,999,999.99, which is already refused. After the swap the
    // sum is only 10.
    large.przych[9] = zl(999'999'990.99);
    expect_refusal([&] { return vizivoruj(large); }, "Przekroczenie zakresu liczb !");
    std::swap(large.przych[0], large.przych[9]); // the rate 0 is not in the sum
    EXPECT_EQ(vizivoruj(large), 1);
    {
        // The block ends the transaction, and with it the lock, before the next entry is written.
        Transaction change;
        ASSERT_TRUE(period.go(1) && change.lock(period));
        // The entry itself is in range, but its 4 for this rate would bring the period to
        // 999,999,999,999.99.
        period.przych[3] = zl(999'999'999'995.99);
        ASSERT_TRUE(change.commit());
    }
    expect_refusal([] { return vizivoruj(income(5)); }, "VIZIVOR_S");
    EXPECT_EQ(entry.count(), 1u);
    // The 2 comes from the first entry; a refused one that had reached the period would have made
    // it 4.
    EXPECT_TRUE(period.go(1) && period.przych[1]() == zl(2));
}

}
