/*
 * Runs the register of tax offices and its dictionary by scripted keys and then looks at the
 * records that result. The keys are queued first and used up by the function called after them, so
 * a script has to be complete, down to the keys that leave each window, before that call. The
 * tables are filled beforehand, each in one transaction, and the expected codes follow from the
 * order of filling.
 */
#include "records/tax_offices.h"

#include "records/tax_office_dictionary.h"
#include "tables/skarbowy.h"
#include "tables/urzedy.h"
#include "tables/zaklad.h"
#include "tests/support/installation.h"
#include "tests/support/printed.h"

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
            // Codes are right-aligned to three characters, and count_ goes on over several calls:
            // the third name added gets "  3".
            skarbowy.skarbowy = fit_right(std::to_string(++count_), 3);
            skarbowy.nazwa = name;
        }
        ASSERT_TRUE(change.commit());
    }
    void fill_dictionary()
    {
        table::Urzedy office;
        Transaction change;
        for (const Lines& values :
             {Lines{"US Opole", "1609", "Opole"}, {"US Kl`odzko", "0208", "Kl`odzko"}, {"US Nysa", "1607", "Nysa"}}) {
            ASSERT_TRUE(change.append(office));
            office.nazwa = values[0];
            office.kod_urzedu = values[1];
            office.miasto = values[2];
            office.kod = "12-345";
            office.bank = "NBP";
            // An account is made of the office code and its own index, such as 0208-4, so a value
            // copied to the wrong place shows.
            for (int number = 0; number < office.konto.count; ++number)
                office.konto[number] = values[1] + '-' + std::to_string(number);
        }
        ASSERT_TRUE(change.commit());
    }
    // Of an establishment without an office, in whose form the keys of the script are pressed.
    std::string chosen()
    {
        // The detached copy takes the choice, so the record of the establishment itself stays as
        // it was.
        auto edited = detached(zaklad);
        edited.skarbowy = "";
        std::string name;
        Form form{full_screen};
        tax_office_field(form, 3, 3, "Urzad: ", name, edited.skarbowy);
        form.run();
        return edited.skarbowy() + ' ' + trim(name);
    }

    table::Skarbowy skarbowy;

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

TEST_F(TaxOffices, AreTakenFromTheDictionaryAndPrinted)
{
    fill_dictionary();
    // The first F3 and Enter take the first office by name, 0208, which was added second. The
    // other F3 is left with Esc and so changes nothing.
    console.answer("Tak").press({key::f3, key::enter, key::f3, key::down, key::esc, key::ctrl_w});
    console.press({key::f6, key::ctrl_w}).answer("Plik tekstowy").press({key::ctrl_w, key::enter, key::esc, key::esc});
    edit_skarb();
    ASSERT_TRUE(skarbowy.by_code.seek("  1"));
    // The postal code, 12-345 in the dictionary, is expected in the register without its dash.
    EXPECT_EQ(trim(skarbowy.nazwa()) + skarbowy.kod_urzedu() + skarbowy.kod(), "US Kl`odzko020812345"_t);
    // The dictionary has one bank name for an office, and it is repeated beside the account with
    // index 4.
    EXPECT_EQ(trim(skarbowy.konto()) + trim(skarbowy.bank[4]()) + trim(skarbowy.konto[4]()), "0208-0NBP0208-4");
    EXPECT_TRUE(like("*Nazwa*US Kl`odzko*"_t, printed()));
}

TEST_F(TaxOffices, HaveADictionaryWithASelectionForEachOrder)
{
    auto edited = detached(table::Skarbowy{});
    edited.nazwa = "US Opole";
    console.press({key::enter});
    EXPECT_FALSE(Daj_US(edited));
    EXPECT_EQ(console.messages(), Lines{"Pusta baza danych !"});

    fill_dictionary();
    console.press({key::enter});
    // Enter takes the row that the list opens on: 1609 belongs to US Opole, the name in edited.
    // The town stays empty because of code_only.
    EXPECT_TRUE(Daj_US(edited, {.code_only = true, .starts_at_name = true}));
    EXPECT_EQ(edited.kod_urzedu() + trim(edited.miasto()), "1609");

    const auto lists_all = [&](bool all) { return [this, all] { EXPECT_EQ(console.shows("US Kl`odzko"_t), all); }; };
    console.press({key::right, key::f3}).type("16").press({key::enter}).look(lists_all(false));
    // No code begins with 99, so the selection 16 stays. It belongs to the order by code: Left
    // shows 0208 again, Right hides it, and the first row is then 1607, Nysa.
    console.press({key::f3}).type("99").press({key::enter, key::enter, key::left}).look(lists_all(true));
    console.press({key::right}).look(lists_all(false)).press({key::ctrl_page_up, key::enter});
    EXPECT_TRUE(Daj_US(edited));
    EXPECT_EQ(trim(edited.miasto()), "Nysa");
    console.look(lists_all(true)).press({key::enter});
    Daj_US();
}

TEST_F(TaxOffices, AreTypedOrChosen)
{
    add({"Opole", "Brzeg", "Nysa", "Nysa"});
    console.type("Nysa").press({key::enter});
    EXPECT_EQ(chosen(), "  3 Nysa");
    console.type("Prudnik").press({key::enter, key::down, key::enter}); // unknown: the list opens
    EXPECT_EQ(chosen(), "  3 Nysa");
    // Leaving the list with Esc still takes the office under the cursor, and the Enter after it
    // does not fall back to the first Nysa, code 3.
    console.type("Nysa").press({key::f2, key::down, key::esc, key::enter});
    EXPECT_EQ(chosen(), "  4 Nysa");
}

TEST_F(TaxOffices, GoIntoAHostsRecordEvenWhenStoredWithBackticks)
{
    // The name is stored with its backticks, while _t turns them into Polish letters, so the
    // stored and the sought text differ.
    add({"Opole", "L`o`dz`"});
    std::string name = "L`o`dz`"_t, code;
    table::Zaklad host{zaklad};
    EXPECT_TRUE(ustaw_skarb(name, code, host.skarbowy));
    EXPECT_EQ(trim(name), "L`o`dz`"_t);
    // The code was written through host, a second cursor on the same record, so this one has to
    // read it again.
    zaklad.refresh();
    EXPECT_EQ(zaklad.skarbowy(), "  2");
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

    // By name Brzeg comes before Opole. Down reaches Opole, which is in use, and the extra Enter
    // closes the refusal; Up goes back to Brzeg, which is deleted.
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
