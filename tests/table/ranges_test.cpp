#include "platform/table/upkeep.h"
#include "tests/table/fixture.h"

namespace dorva::test {
namespace {

class Ranges : public TableTest {
protected:
    Ranges()
    {
        EXPECT_TRUE(create_table(document));
        add(document, "   1", "FV", "Kot", Money::from_grosze(300), {2024, 5, 2});
        add(document, "   1", "FV", "L`uk"_t, Money::from_grosze(100), {2024, 6, 1});
        add(document, "   1", "KP", "Lis", Money::from_grosze(200), {2024, 5, 1});
        add(document, "   2", "FV", "Kos", Money::from_grosze(400), {2024, 5, 3});
    }
    std::string titles(Range range)
    {
        std::string all;
        for (bool any = range.first(); any; any = range.next())
            all += trim(document.title()) + " ";
        return all;
    }

    Document document;
};

TEST_F(Ranges, SortedOtherwiseFollowTheTable)
{
    Range bills = document.by_name.range("   1", "FV").sorted_by(document.by_due);
    EXPECT_EQ(titles(bills), "Kot L`uk "_t);
    add(document, "   1", "FV", "Jez`"_t, {}, {2024, 5, 20});
    EXPECT_EQ(titles(bills), "Kot Jez` L`uk "_t);
    Transaction change;
    ASSERT_TRUE(document.go(1) && change.lock(document));
    document.due = Date{2025, 1, 1};
    EXPECT_EQ(titles(bills), "Jez` L`uk Kot "_t);
}

TEST_F(Ranges, GoOnInTheirOwnTableWhenTheCursorHasBeenInAnother)
{
    Range bills = document.by_name.range("   1", "FV");
    ASSERT_TRUE(bills.next());
    std::filesystem::create_directory(folder / "other");
    set_main_folder((folder / "other").string());
    ASSERT_TRUE(create_table(document));
    add(document, "   1", "FV", "Obcy");
    add(document, "   1", "FV", "Obcy");
    set_main_folder(folder.string());
    ASSERT_TRUE(bills.next());
    EXPECT_EQ(trim(document.title()), "L`uk"_t);
}

TEST_F(Ranges, FindWhatTheUserTypes)
{
    Range bills = document.by_name.range("   1", "FV");
    EXPECT_EQ(titles(bills.beginning_with("")), "Kot L`uk "_t);
    EXPECT_EQ(titles(bills.beginning_with("L`"_t)), "L`uk "_t);
    EXPECT_EQ(titles(bills.beginning_with("L")), "");

    // In another order he types what follows the parts that all records share.
    Range by_due = document.by_name.range("   1").sorted_by(document.by_due);
    EXPECT_EQ(titles(by_due.beginning_with("202405")), "Lis Kot ");
    EXPECT_EQ(titles(by_due.beginning_with("202405").beginning_with("02")), "Kot ");
}

}
}
