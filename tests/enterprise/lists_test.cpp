#include "enterprise/enterprises.h"

#include "platform/files/files.h"
#include "suite/enterprise_folder.h"
#include "suite/operator.h"
#include "tables/upr_oper.h"
#include "tests/enterprise/office.h"

namespace dorva {
namespace {

struct Lists : Office {
    Lists()
    {
        EXPECT_EQ(add("ALFA"_t), "   1");
        EXPECT_EQ(add("BETA"_t), "   2");
        EXPECT_EQ(add_establishment("   2", "FILIA 1"_t), "1");
        EXPECT_EQ(add_establishment("   2", "FILIA 2"_t), "2");
    }
    static std::string current() { return trim(p_przds()) + p_zkld(); }
    void choose()
    {
        wyb_zakl();
        EXPECT_TRUE(console.finished());
    }
};

TEST_F(Lists, GoOverToWhateverIsChosen)
{
    console.type("alf").press({key::enter});
    choose();
    EXPECT_EQ(current(), "10");
    EXPECT_EQ(p_nazwa_p(), "ALFA, ALFA Sp. z o.o., ...");

    console.press({key::down, key::esc}); // Esc chooses as well
    console.look([&] { EXPECT_TRUE(console.shows("Lista zakl`ado`w"_t)); }).type("filia 2").press({key::enter});
    choose();
    EXPECT_EQ(current(), "22");
    EXPECT_EQ(first(p_nazwa_z(), 7), "FILIA 2");

    console.press({key::right, key::right}).look([&] { EXPECT_TRUE(console.shows("Wg wew. numeru")); }).type("1");
    console.press({key::ctrl_w});
    choose();
    EXPECT_EQ(current(), "10");

    EXPECT_TRUE(zmien_p_z("   2", "1"));
    EXPECT_FALSE(zmien_p_z("   2", "7") || zmien_p_z("   9", "0") || zmien_p_z("   1", ""));
    EXPECT_EQ(current(), "21");
}

TEST_F(Lists, LetOnlyTheSupervisorChangeTheRegisters)
{
    qenconfig = std::string{program::settlements};
    console.press({key::ins, key::del, key::f6}).look([&] { EXPECT_FALSE(console.shows("Ins-Dodaj")); }).press({key::enter});
    choose();
    EXPECT_EQ(console.messages(), Lines{});
}

TEST_F(Lists, KeepOutWhoeverHasNoRight)
{
    Transaction change;
    ASSERT_TRUE(change.append(upr_oper));
    upr_oper.operator_ = login_name();
    upr_oper.rodzaj = "p";
    upr_oper.kod = "   0";
    upr_oper.dostep = true;
    ASSERT_TRUE(change.commit());
    console.type("alf");
    for (const int key : {key::enter, key::f4, key::f6, key::del, key::f7})
        console.press({key, key::enter}); // read why not
    console.press({key::esc});
    choose();
    EXPECT_EQ(console.messages(), Lines(5, "Brak uprawnien` ! Przedsie`biorstwo nr 1"_t));
    EXPECT_EQ(current(), "00");
}

TEST_F(Lists, AddChangeAndRemove)
{
    const auto store = [this] { console.press({key::ctrl_w, key::right, key::enter}); }; // without an address of e-mail
    console.press({key::ins}).type("GAMMA").press({key::enter, key::enter, key::enter}).type("Gamma s.c.");
    store();
    console.look([&] { EXPECT_TRUE(console.shows("Gamma s.c.")); }).press({key::f4}).type("DELTA");
    store();
    console.press({key::f6, key::ins}).type("SKLEP").press({key::enter, key::enter, key::enter}).type("Sklep");
    store();
    console.press({key::enter});
    console.press({key::enter, key::enter});
    choose();
    EXPECT_EQ(numbers(), "0 1 2 3");
    EXPECT_EQ(current(), "31");

    console.press({key::f6, key::del, key::left, key::enter, key::enter}); // the list ends with the establishment
    choose();
    EXPECT_EQ(current(), "30");
    console.press({key::del, key::left, key::enter, key::enter});
    choose();
    EXPECT_EQ(current(), "00");
    console.press({key::del, key::enter, key::enter});
    choose();
    EXPECT_EQ(console.messages().back(), "Usunie`cie pierwszego przedsie`biorstwa jest niemox`liwe !"_t);
    EXPECT_EQ(numbers(), "0 1 2");
}

TEST_F(Lists, OfferToMakeAFolderThatIsMissing)
{
    close_tables();
    ASSERT_TRUE(std::filesystem::remove_all(real_path("PRZEDS\\P0001")) > 0);
    console.type("alf").press({key::enter, key::right, key::enter});
    choose();
    EXPECT_EQ(current(), "00");
    console.type("alf").press({key::enter, key::enter});
    choose();
    EXPECT_EQ(current(), "10");
    EXPECT_EQ(symbols("   1"), "0");
}

TEST_F(Lists, MarkSeveral)
{
    ASSERT_TRUE(zmien_p_z("   2", "0"));
    console.press({key::plus, key::plus, key::ctrl_page_up, key::plus, key::enter});
    EXPECT_EQ(wyb_zaklady(), "1");
    console.press({key::alt_minus, key::esc});
    EXPECT_EQ(wyb_zaklady("2"), "2");
    console.press({key::alt_minus, key::enter});
    EXPECT_EQ(wyb_zaklady("2"), "");

    Lines marked;
    console.press({key::ctrl_page_down, key::ins, key::ctrl_page_up, key::enter});
    EXPECT_EQ(wyb_przeds("a"_t, &marked), "   0");
    EXPECT_EQ(marked, Lines{"   2"});
    console.press({key::esc});
    EXPECT_EQ(wyb_przeds("o"_t), std::nullopt);
}

}
}
