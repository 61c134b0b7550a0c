/*
 * Checks that changing a record keeps its earlier state, and that the state of a given day can be
 * found again. A test adds a current record, or archived ones directly, changes the current one by
 * way of zmiany2bazy(), and asks dane_arch() what held on a day. The global tables and their
 * cursors are shared by the helpers and the tests, so a helper works on the row that the step
 * before it left current.
 */
#include "records/archive.h"

#include "platform/table/transaction.h"
#include "tables/arch_knt.h"
#include "tables/przeds.h"
#include "tables/zaklad.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

namespace dorva {
namespace {

struct Archive : testing::Test, Installation {
    // Adds a contractor, or an earlier state of one; the cursor is then on it.
    template <class Row> static void add(Row& table, std::string_view number, std::string_view name, Date day = {})
    {
        Transaction change;
        ASSERT_TRUE(change.append(table));
        table.przeds = "   1";
        table.kontrahent = number;
        table.skrot = name;
        table.nazwa = name;
        table.data_wpisu = day;
        ASSERT_TRUE(change.commit());
    }

    // Works on the current contractor. Two detached copies are compared, so the change consists of
    // what differs between them; the row is locked before it is written, and any failure along the
    // chain gives false.
    static bool rename(std::string_view name)
    {
        const auto before = detached(kontrahe);
        auto edited = before;
        edited.nazwa = name;
        Transaction change;
        return change.lock(kontrahe) && zmiany2bazy(kontrahe, edited, before) && change.commit();
    }

    static std::string name_on(Date day) { return trim(dane_arch(kontrahe, day).nazwa()); }

    const Date today = Date::today();

    table::ArchKnt arch_knt;
};

TEST_F(Archive, KeepsTheStateThatWasValidBeforeTheDay)
{
    add(kontrahe, "     1", "Alfa");
    EXPECT_EQ(name_on(today - 1), "Alfa");

    // The second change adds no archive record, because the state from before today is already
    // kept. "Alfa i syn" held on no day before today and is lost.
    ASSERT_TRUE(rename("Alfa i syn") && rename("Alfa i synowie")); // twice on one day
    EXPECT_EQ(arch_knt.count(), 1u);
    EXPECT_EQ(name_on(today - 1), "Alfa");
    EXPECT_EQ(name_on(today), "Alfa i synowie");
    EXPECT_EQ(kontrahe.data_wpisu(), today);
}

TEST_F(Archive, FindsTheStateOfADay)
{
    // The date of an archived row is the day on which its state ceased to hold. So "first" answers
    // up to 9 March, "second" from 10 March to 1 May, and the current row from 2 May, its own
    // date.
    add(arch_knt, "     1", "first", Date{2024, 3, 10});
    add(arch_knt, "     1", "second", Date{2024, 5, 2});
    // Lies between the two dates but belongs to another contractor, so it must not be found and
    // must survive the deletion below.
    add(arch_knt, "     2", "other", Date{2024, 4, 1});
    add(kontrahe, "     1", "third", Date{2024, 5, 2});
    EXPECT_EQ(name_on(Date{2020, 1, 1}), "first");
    EXPECT_EQ(name_on(Date{2024, 3, 9}), "first");
    EXPECT_EQ(name_on(Date{2024, 3, 10}), "second");
    EXPECT_EQ(name_on(Date{2024, 5, 1}), "second");
    EXPECT_EQ(name_on(Date{2024, 5, 2}), "third");

    Transaction change;
    ASSERT_TRUE(del_archiw(kontrahe) && change.commit());
    EXPECT_EQ(arch_knt.count(), 1u);
    EXPECT_EQ(name_on(Date{2020, 1, 1}), "third"); // nothing older is known
}

TEST_F(Archive, KeepsNothingOfAnUnnamedRecord)
{
    // The question marks stand for a record not yet named; giving it a name is no change worth
    // keeping.
    add(kontrahe, "     0", "??????????");
    ASSERT_TRUE(rename("Sprzedax` detaliczna"_t));
    EXPECT_EQ(arch_knt.count(), 0u);
    EXPECT_EQ(trim(kontrahe.nazwa()), "Sprzedax` detaliczna"_t);
}

TEST_F(Archive, NeedsNoShortCode)
{
    add(kontrahe, "     1", "");
    ASSERT_TRUE(rename("Alfa"));
    // The empty name is the archived one: had nothing been kept, the current "Alfa" would come
    // back.
    EXPECT_EQ(name_on(today - 1), "");
}

TEST_F(Archive, ServesEnterprisesAndEstablishmentsToo)
{
    // Takes any table with a short code and a town. It is changed twice on one day, so yesterday's
    // state must be neither round's "Lublin"; what the town was before is not assumed.
    const auto recall = [&](auto& table, Order& order) {
        ASSERT_TRUE(order.seek());
        for (const std::string_view town : {"Radom", "Lublin"}) {
            const auto before = detached(table);
            auto edited = before;
            edited.skrot = "ALFA";
            edited.miasto = town;
            Transaction change;
            ASSERT_TRUE(change.lock(table) && zmiany2bazy(table, edited, before) && change.commit());
        }
        EXPECT_EQ(trim(dane_arch(table, today).miasto()), "Lublin");
        EXPECT_NE(trim(dane_arch(table, today - 1).miasto()), "Lublin");
    };
    recall(przeds, przeds.by_number);
    recall(zaklad, zaklad.by_symbol);
}

TEST_F(Archive, IsKeptOnlyByProgramsOfTheSuite)
{
    jaki_system = false;
    add(kontrahe, "     1", "Alfa");
    ASSERT_TRUE(rename("Beta"));
    EXPECT_EQ(arch_knt.count(), 0u);
    // With no archive kept, even a past day gets the current state.
    EXPECT_EQ(name_on(today - 1), "Beta");
    EXPECT_FALSE(del_archiw(kontrahe));
}

TEST_F(Archive, LeavesAloneWhatOthersChangedMeanwhile)
{
    add(kontrahe, "     1", "Alfa");
    const auto before = detached(kontrahe);
    auto edited = before;
    edited.nazwa = "Beta";
    {
        // Plays another station by changing the telephone after the copies were taken. As edited
        // and before agree on that field, the later write leaves it alone and changes only the
        // name.
        Transaction other_station;
        ASSERT_TRUE(other_station.lock(kontrahe));
        kontrahe.tel = "12 345";
        ASSERT_TRUE(other_station.commit());
    }
    Transaction change;
    ASSERT_TRUE(change.lock(kontrahe) && zmiany2bazy(kontrahe, edited, before) && change.commit());
    EXPECT_EQ(trim(kontrahe.nazwa()), "Beta");
    EXPECT_EQ(trim(kontrahe.tel()), "12 345");
}

TEST_F(Archive, ReportsNoChangeThatWasNotStored)
{
    add(kontrahe, "     1", "Alfa");
    const auto before = detached(kontrahe);
    auto edited = before;
    edited.nazwa = "Beta";
    {
        Transaction change;
        ASSERT_TRUE(change.lock(kontrahe));
        {
            // Destroyed without a commit, which gives up the outer transaction as well: nothing
            // can be written or committed in it afterwards, and the calls must say so by returning
            // false.
            Transaction given_up;
        }
        EXPECT_FALSE(zmiany2bazy(kontrahe, edited, before));
        EXPECT_FALSE(del_archiw(kontrahe));
        EXPECT_FALSE(change.commit());
    }
    EXPECT_EQ(trim(kontrahe.nazwa()), "Alfa");
    EXPECT_EQ(arch_knt.count(), 0u);
}

}
}
