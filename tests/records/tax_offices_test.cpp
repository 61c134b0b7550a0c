#include "records/tax_offices.h"

#include "tables/skarbowy.h"
#include "tables/zaklad.h"
#include "tests/support/installation.h"

#include <gtest/gtest.h>

namespace dorva {
namespace {

struct TaxOffices : testing::Test, Installation {
    TaxOffices() { p_query = 1; }

    void add(const Lines& names)
    {
        Transaction change;
        for (const std::string& name : names) {
            ASSERT_TRUE(change.append(skarbowy));
            skarbowy.skarbowy = fit_right(std::to_string(++count_), 3);
            skarbowy.nazwa = name;
        }
        ASSERT_TRUE(change.commit());
    }
    // Of an establishment without an office, in whose form the keys of the script are pressed.
    std::string chosen()
    {
        auto edited = detached(zaklad);
        edited.skarbowy = "";
        std::string name;
        Form form{full_screen};
        tax_office_field(form, 3, 3, "Urzad: ", name, edited.skarbowy);
        form.run();
        return edited.skarbowy() + ' ' + trim(name);
    }

private:
    int count_ = 0;
};

TEST_F(TaxOffices, AreKeptInTheirRegister)
{
    console.press({key::enter}).type("Opole").press({key::enter}).type("1601").press({key::ctrl_w}); // the list is empty
    console.press({key::ins})
        .type("Brzeg")
        .press({key::ctrl_w, key::f4})
        .press({key::page_down})
        .type("12 34")
        .press({key::ctrl_w});
    console.look([&] { EXPECT_TRUE(console.shows("Numer rachunku: 12 34")); }).press({key::esc});
    edit_skarb();
    EXPECT_TRUE(console.finished());
    EXPECT_EQ(trim(name_of_tax_office("  1")), "Opole");
    EXPECT_EQ(trim(name_of_tax_office("  2")), "Brzeg");
}

TEST_F(TaxOffices, AreTypedOrChosen)
{
    add({"Opole", "Brzeg", "Nysa", "Nysa"});
    console.type("Nysa").press({key::enter});
    EXPECT_EQ(chosen(), "  3 Nysa");
    console.type("Prudnik").press({key::enter, key::down, key::enter}); // unknown: the list opens
    EXPECT_EQ(chosen(), "  3 Nysa");
    console.type("Nysa").press({key::f2, key::down, key::esc, key::enter});
    EXPECT_EQ(chosen(), "  4 Nysa");
}

TEST_F(TaxOffices, StayAsLongAsAnyRecordNeedsThem)
{
    add({"Opole", "Brzeg"});
    add_enterprise("   1");
    table::Zaklad establishment{enterprise_folder("   1")};
    Transaction change;
    ASSERT_TRUE(establishment.by_symbol.seek("   1") && change.lock(establishment));
    establishment.skarbowy = "  1";
    ASSERT_TRUE(change.commit());

    console
        .press({key::down, key::del, key::left, key::enter, key::enter}) // of an establishment
        .press({key::up, key::del, key::left, key::enter, key::esc});
    edit_skarb();
    EXPECT_EQ(console.messages().size(), 3u);
    EXPECT_TRUE(skarbowy.by_code.seek("  1"));
    EXPECT_FALSE(skarbowy.by_code.seek("  2"));
}

}
}
