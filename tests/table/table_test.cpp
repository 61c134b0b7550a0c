/*
 * Checks cursors on small tables: stored values, orders and ranges, transactions, and how a path
 * finds its file. The tests mostly add records through the fixture, change them in a Transaction
 * and look at the result through the same or a second cursor. A stored Document has to be locked
 * or appended before its fields are assigned, and a Transaction that ends without commit() takes
 * its changes back. Scopes in braces therefore matter here: they decide when a change is undone.
 */
#include "platform/table/transaction.h"
#include "platform/table/upkeep.h"
#include "tests/table/fixture.h"

#include <gtest/gtest.h>

namespace dorva {
namespace {

using test::Document;
using test::TableTest;

TEST_F(TableTest, KeepsValuesOfEveryType)
{
    Document document;
    ASSERT_TRUE(create_table(document));
    add(document, "   1", "FV", "zal`a`cznik"_t, Money::from_grosze(-123456), Date{2024, 2, 29});
    {
        Transaction change;
        ASSERT_TRUE(change.lock(document));
        document.rate = 12.345;
        document.pieces = 42;
        document.paid = true;
        document.notes = std::string(2000, 'x') + "\r\nkoniec";
        ASSERT_TRUE(change.commit());
    }
    close_tables();

    // A second cursor, made after close_tables(), reads the record back, so the values can't come
    // from what the first cursor holds.
    Document read;
    ASSERT_TRUE(read.by_name.seek("   1", "FV"));
    EXPECT_EQ(read.title(), fit("zal`a`cznik"_t, 20));
    EXPECT_EQ(read.amount(), Money::from_grosze(-123456));
    // The extra parentheses keep the commas inside the braces from splitting the macro's
    // arguments.
    EXPECT_EQ(read.due(), (Date{2024, 2, 29}));
    EXPECT_EQ(read.rate(), 12.345);
    EXPECT_EQ(read.pieces(), 42);
    EXPECT_TRUE(read.paid());
    EXPECT_EQ(read.notes(), std::string(2000, 'x') + "\r\nkoniec");

    // Off a record the fields can still be read and give blanks: a title of 20 spaces, zero, an
    // empty date and empty notes.
    read.leave();
    EXPECT_EQ(read.title(), std::string(20, ' '));
    EXPECT_EQ(read.amount(), zero_zl);
    EXPECT_TRUE(read.due().empty());
    EXPECT_EQ(read.notes(), "");
}

TEST_F(TableTest, SeeksAndWalksOrders)
{
    Document document;
    ASSERT_TRUE(create_table(document));
    const std::string titles[] = {"Zebra", "l`ubin"_t, "lubin", "mokra", "L`o`dz`"_t, "A"};
    // The amount follows from the length of the title: "A" gets -3 grosze, the titles of five
    // letters 1, and the one of four letters 0, which the filter on by_amount drops below.
    for (const std::string& title : titles)
        add(document, "   1", "FV", title, Money::from_grosze(std::ssize(title) - 4));
    add(document, "   2", "FV", "other");

    std::string met;
    Range all = document.by_name.range("   1", "FV");
    while (all.next())
        met += trim(document.title()) + " ";
    // Capitals sort before small letters, and the Polish l with a stroke comes right after the
    // plain l. The walk ends off any record.
    EXPECT_EQ(met, "A L`o`dz` Zebra lubin l`ubin mokra "_t);
    EXPECT_FALSE(document.at_record());
    EXPECT_EQ(all.count(), 6u);

    met.clear();
    // Four titles share the amount of 1 grosz. Walked backwards they come in the reverse of the
    // order in which they were added, and "A" with its -3 comes last.
    Range by_amount = all.sorted_by(document.by_amount).where([&] { return document.amount() != zero_zl; });
    while (by_amount.previous())
        met += trim(document.title()) + " ";
    EXPECT_EQ(met, "mokra lubin l`ubin Zebra A "_t);

    EXPECT_TRUE(document.by_name.seek_last("   1"));
    EXPECT_EQ(trim(document.title()), "mokra");
    // Past the last record of firm 1 the order goes on to firm 2, so a caller without a range has
    // to check the firm itself.
    EXPECT_FALSE(document.by_name.next() && document.firm() == "   1");
    EXPECT_TRUE(document.by_name.seek("   1", "FV", beginning("lu")));
    EXPECT_EQ(trim(document.title()), "lubin");
    // A whole value must match, unlike beginning("lu") above, and a failed seek leaves the cursor
    // at no record. seek_from() is content with the next greater key, here "lubin", so one step
    // back gives "Zebra".
    EXPECT_FALSE(document.by_name.seek("   1", "FV", "lu"));
    EXPECT_FALSE(document.at_record());
    EXPECT_TRUE(document.by_name.seek_from("   1", "FV", "lu"));
    EXPECT_TRUE(document.by_name.previous());
    EXPECT_EQ(trim(document.title()), "Zebra");
}

TEST_F(TableTest, LooseChangesLeaveNoTrace)
{
    Document document;
    ASSERT_TRUE(create_table(document));
    add(document, "   1", "FV", "one", Money::from_grosze(100));
    Document other{document};
    {
        Transaction change;
        ASSERT_TRUE(document.by_name.seek("   1") && change.lock(document));
        document.title = "two";
        // Uncommitted changes already show in the orders, also to another cursor: the new title is
        // found and the old one isn't.
        EXPECT_TRUE(other.by_name.seek("   1", "FV", "two"));
        EXPECT_FALSE(other.by_name.seek("   1", "FV", "one"));
        ASSERT_TRUE(change.append(other));
        other.firm = "   1";
        EXPECT_EQ(document.by_name.range("   1").count(), 2u);
    }
    // The scope ended without commit(), so the title is restored, the appended record is gone and
    // its cursor stands nowhere.
    EXPECT_EQ(trim(document.title()), "one");
    EXPECT_FALSE(other.at_record());
    EXPECT_EQ(document.by_name.range("   1").count(), 1u);
    EXPECT_THROW(document.title = "three", std::logic_error);
}

TEST_F(TableTest, WalksARangeThatItChanges)
{
    Document document;
    ASSERT_TRUE(create_table(document));
    for (int i = 0; i < 30; ++i)
        add(document, "   1", "FV", "x", {}, Date{2024, 1, 1 + i});
    int met = 0;
    Range due = document.by_due.range("   1");
    Transaction change;
    // Moving a date by 15 days puts the record further along the order being walked: 1 January
    // becomes 16 January. Each of the 30 must still be met once, and with every third erased 20
    // remain.
    while (due.next()) {
        ++met;
        ASSERT_TRUE(change.lock(document));
        if (met % 3 == 0)
            change.erase(document);
        else
            document.due = document.due() + 15;
    }
    EXPECT_EQ(met, 30);
    EXPECT_EQ(due.count(), 20u);
}

// Cursors ask for their table by the same path, while another file has come to lie there.
TEST_F(TableTest, APathLeadsToTheFileThatIsThereNow)
{
    namespace fs = std::filesystem;
    const auto enter = [&](const std::string& office) { set_main_folder((folder / office).string()); };
    const auto first_title = [] {
        Document document{"data"};
        return document.go(1) ? trim(document.title()) : "none";
    };
    for (const std::string office : {"one", "two"}) {
        fs::create_directories(folder / office / "data");
        enter(office);
        Document document{"data"};
        ASSERT_TRUE(create_table(document));
        add(document, "   1", "FV", office);
    }
    EXPECT_EQ(first_title(), "two");
    enter("one");
    EXPECT_EQ(first_title(), "one");

    // This cursor is opened before the tables are closed and the file is renamed to other letter
    // case. It must find its record again, as must a new cursor for the same path.
    Document stays{"data"};
    ASSERT_TRUE(stays.go(1));
    close_tables();
    fs::rename(folder / "one/data/DOCUMENT.dbf", folder / "one/data/document.DBF");
    EXPECT_EQ(first_title(), "one");
    EXPECT_TRUE(stays.go(1));
}

// Else a change would go on with a record that another station has removed.
TEST_F(TableTest, DeletedRecordsCannotBeLocked)
{
    Document document;
    ASSERT_TRUE(create_table(document));
    add(document, "   1", "FV", "x");
    {
        Transaction change;
        ASSERT_TRUE(change.lock(document));
        change.erase(document);
        ASSERT_TRUE(change.commit());
    }
    Transaction change;
    // A deleted record keeps its number and can be gone to, but lock() refuses it.
    EXPECT_TRUE(document.go(1));
    EXPECT_FALSE(change.lock(document));
}

TEST_F(TableTest, TemporaryTablesNeedNoFile)
{
    struct Sums : Table {
        Sums() : Table{"SUMS", Home::temporary} {}
        // A defaulted copy would copy the fields themselves. Here their initializers run again,
        // with the this of the new object. The order uses key, so key has to be declared before
        // it.
        Sums(const Sums& other) : Table{other} {}
        TextField key{this, "key", 5};
        MoneyField sum{this, "sum"};
        Order by_key{this, 1, "one", {key}};
    };
    Sums sums;
    for (const char* key : {"b", "a", "b", "c", "a", "b"}) {
        // The key is appended when first met and its sum raised after that, which gives 2 for a, 3
        // for b and 1 for c.
        if (!sums.by_key.seek(key)) {
            sums.append();
            sums.key = key;
        }
        sums.sum += Money::from_grosze(1);
    }
    std::string met;
    for (Range all = sums.by_key.range(); all.next();)
        met += trim(sums.key()) + std::to_string(sums.sum().grosze());
    EXPECT_EQ(met, "a2b3c1");
    // Another object of the same type starts without records.
    EXPECT_FALSE(Sums{}.by_key.seek());
}

TEST_F(TableTest, DetachedRecordsAreEditedAndTaken)
{
    Document document;
    ASSERT_TRUE(create_table(document));
    add(document, "   1", "FV", "one", Money::from_grosze(100));
    // The detached copy takes assignments without a lock. take() then carries them into the locked
    // record.
    auto edited = detached(document);
    edited.title = "two";
    edited.notes = "remark";
    EXPECT_FALSE(document.equals(edited));
    Transaction change;
    ASSERT_TRUE(change.lock(document));
    document.take(edited);
    ASSERT_TRUE(change.commit());
    EXPECT_EQ(document.notes(), "remark");
    EXPECT_TRUE(document.equals(edited));
}

}
}
