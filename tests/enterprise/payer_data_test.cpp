/*
 * Follows the payer's data, which are typed in forms opened from the enterprise form but stored in
 * a table of their own, with one date in the enterprise record. For a registered enterprise they
 * are stored as soon as their own forms are confirmed; for a new one they wait until the
 * enterprise itself is saved. The tests queue keys, run the screens and then read both tables.
 */
#include "enterprise/payer_data.h"

#include "enterprise/enterprises.h"
#include "platform/files/files.h"
#include "suite/payer_forms.h"
#include "tables/kedudane.h"
#include "tables/keduzakl.h"
#include "tables/slownik.h"
#include "tests/enterprise/office.h"
#include "tests/support/records.h"

namespace dorva {
namespace {

struct PayerData : Office {
    // Two forms follow each other, each closed by its own Ctrl_W: first the payer's data, then the
    // date. The caller decides how the enterprise form ends.
    ScriptedConsole& fill_in_both()
    {
        console.press({key::f4}).go_to("Kod pocztowy").type("00950").press({key::ctrl_w});
        return console.type("01022020").press({key::ctrl_w});
    }
    // Closing the tables makes the checks that follow open them again and read what was really
    // stored.
    void run()
    {
        Wyb_zakl();
        EXPECT_TRUE(console.finished());
        close_tables();
    }
    void expect_stored(std::string_view number)
    {
        ASSERT_TRUE(payer.by_payer.seek("P", number) && enterprise.by_number.seek(number));
        // Only 00950 has been typed; the 13 behind it comes from zgloszenie and termin, which the
        // script leaves alone.
        EXPECT_EQ(payer.kod1() + payer.zgloszenie() + payer.termin(), "0095013");
        EXPECT_EQ(enterprise.data_lobj(), Date(2020, 2, 1));
    }

    // expect_stored() leaves both on the rows it found, so a test can go on to check further
    // fields.
    table::Keduzakl payer;
    table::Przeds enterprise;
};

TEST_F(PayerData, StayWhetherTheEnterpriseIsSavedOrNot)
{
    add("ALFA"_t);
    add("BETA"_t);
    console.type("alf").press({key::f4});
    fill_in_both().go_to("e-mail").type("a@b.pl").press({key::ctrl_w, key::down, key::f4});
    fill_in_both().press({key::esc, key::esc});
    run();
    expect_stored("   1");
    EXPECT_EQ(trim(enterprise.email()), "a@b.pl");
    expect_stored("   2");
}

TEST_F(PayerData, KeepADateThatAnotherStationHasSaved)
{
    // Changes the record behind the open form. Storing the payer's date must not write back the
    // older data_lzak.
    console.press({key::f4}).look([] { change_first<table::Przeds>({{"data_lzak", "20241231"}}); });
    fill_in_both().press({key::esc, key::esc});
    run();
    expect_stored("   0");
    EXPECT_EQ(enterprise.data_lzak(), Date(2024, 12, 31));
}

TEST_F(PayerData, OfANewEnterpriseAreStoredOnlyWithIt)
{
    console.press({key::ins});
    // Esc gives up the new enterprise, and the payer's data confirmed before it must leave no row.
    fill_in_both().press({key::esc}).look([&] { EXPECT_EQ(payer.count(), 0u); });
    console.press({key::ins}).type("ALFA").go_to("Nazwa:").type("Alfa");
    fill_in_both().press({key::ctrl_w}).answer("Nie").press({key::esc});
    run();
    expect_stored("   1");
    EXPECT_EQ(payer.count(), 1u);
}

TEST_F(PayerData, NameTheHealthFundBesideAPayrollProgram)
{
    enterprise.by_number.seek("   0");
    table::Przeds edited = detached(enterprise);
    const auto edit = [&] {
        DodDanPrzds(edited);
        EXPECT_TRUE(console.finished() && payer.by_payer.seek("P", "   0"));
    };
    console.press({key::esc}).look([&] { EXPECT_FALSE(console.shows("NFZ")); }).press({key::ctrl_w});
    edit();

    // The mere presence of this file, though empty, brings the health fund into the form.
    ASSERT_TRUE(write_file("kortal.mem", ""));
    console.press({key::esc}).go_to("Kod gminy").type("1465011").press({key::ctrl_w}); // the dictionary is empty
    edit();
    // The fund is three blanks wide while nothing can be chosen, and the commune follows it.
    EXPECT_EQ(payer.kod_nfz() + payer.gus_gminy(), "   1465011");

    table::Kedudane field;
    table::Slownik entry;
    Transaction change;
    ASSERT_TRUE(change.append(field));
    field.kod = "110001";
    field.kod_sl = "K";
    // Only K1 and K2 are offered: K is the heading itself and L belongs elsewhere. Their kod_kedu
    // is cut to three characters, K1RX to K1R.
    for (const std::string code : {"K", "K1", "K2", "L"}) {
        ASSERT_TRUE(change.append(entry));
        entry.kod = code;
        entry.nazwa = "Oddzial` " + code;
        entry.kod_kedu = code + "RX";
    }
    ASSERT_TRUE(change.commit());
    EXPECT_EQ(dajkodkas(), (Lines{fit(" Oddzial` K1"_t, 40) + " - K1R", fit(" Oddzial` K2"_t, 40) + " - K2R"}));
    console.press({key::esc}).go_to("Oddzial` NFZ"_t).press({key::space, key::ctrl_w});
    edit();
    EXPECT_EQ(payer.kod_nfz(), "K2R");

    console.press({key::space, key::space});
    DodDanPrzds(edited, {.czy_edycja = false});
    EXPECT_TRUE(console.finished());
}

}
}
