/*
 * Runs the register of taxpayers, Podatnik(), against a scripted console and then checks the
 * tables and settings it leaves behind. A test queues answers, expected messages and keys first;
 * the call that follows uses them up, so the script must match the order in which the register
 * asks. Checks of the screen sit in the script itself, through sees and look, because they have to
 * run while the register is open. What was stored is read afterwards through table cursors shared
 * by the fixture.
 */
#include "tax/taxpayers/taxpayer_register.h"

#include "tables/keduzakl.h"
#include "tables/pit_malz.h"
#include "tables/podatn_s.h"
#include "tables/skarbowy.h"
#include "tax/taxpayers/share.h"
#include "tax/taxpayers/taxpayer.h"
#include "tax/taxpayers/taxpayer_report.h"
#include "tax/taxpayers/taxpayer_year.h"
#include "tests/support/printed.h"
#include "tests/tax/taxpayers/taxpayers.h"

namespace dorva {
namespace {

// Adds one tax office to the empty installation, so that the form has something to offer under F2,
// and a cursor on the payer data that the register keeps apart from the taxpayer.
struct Register : Taxpayers {
    Register()
    {
        Transaction change;
        table::Skarbowy skarbowy;
        // The row is appended before its fields are filled, and the commit comes last so that the
        // number, name and town go in together.
        EXPECT_TRUE(change.append(skarbowy));
        skarbowy.skarbowy = "  4";
        skarbowy.nazwa = "US Opole";
        skarbowy.miasto = "Opole";
        EXPECT_TRUE(change.commit());
    }
    table::Keduzakl payer;
};

TEST_F(Register, AddsTheFirstTaxpayerWithHisYear)
{
    // This town comes back as poczta of the new record, which is why the check below expects "
    // 4Nysa" after the office number.
    p_miasto = "Nysa";
    sees("Brak wprowadzonych podatniko`w !"_t).answer("Tak").press({key::ctrl_w});
    // Ctrl+W with an empty surname is refused, and F3 is refused until the taxpayer has been
    // stored. The last check of the test, no row in payer, depends on that second refusal.
    is_told("Nazwisko podatnika musi").type("Nowak").press({key::enter}).type("Jan").press({key::f3});
    is_told("po zapisaniu podatnika").press({key::alt_f4, key::space}).go_to("Ulga dla").press({key::space, key::enter});
    console.go_to("Rodz.podat:").press({key::f2}).answer("Kwart. lin.").press({key::enter}).type("US Opole");
    console.go_to("Bank:").press({key::f2}).go_to("Data otwarcia rach. 1").type("01022020").press({key::ctrl_w, key::ctrl_w});
    sees("Rodz.podat: Kwart. lin. Urza`d skarbowy: US Opole"_t), sees("Kraj: Polska").press({key::esc});
    EXPECT_FALSE(Podatnik());

    // The seek puts the cursor on the new row; the field checks after it read whatever row the
    // cursor is on.
    ASSERT_TRUE(taxpayer.by_number.seek(nowak));
    EXPECT_EQ(taxpayer.skarbowy() + trim(taxpayer.poczta()), "  4Nysa");
    EXPECT_EQ(taxpayer.data_o[1](), (Date{2020, 2, 1}));
    EXPECT_EQ(stored_year(nowak, 2024), (TaxpayerYear{.form = TaxForm::quarterly_linear, .prac_sen = true}));
    EXPECT_EQ(kolodl_jaki(nowak, 2024), DeductionOrder::contributions_first);
    EXPECT_EQ(p_pdtnk() + p_nazwisko(), "   1Jan Nowak");
    EXPECT_EQ(payer.count(), 0u);
}

TEST_F(Register, NumbersFromTheHighestNumberUntilNoneIsLeft)
{
    // The numbers between 9 and 9998 are free, yet they are not used: the next number is the
    // highest plus one. The first addition gets 9999, and the second is refused because a number
    // has four characters.
    add_taxpayer("   9", "Zima");
    add_taxpayer("9998", "Adamek");
    console.press({key::ins}).type("Lis").press({key::ctrl_w, key::ins}).type("Maj").press({key::ctrl_w});
    is_told("Brak wolnego numeru").press({key::esc, key::esc});
    Podatnik();
    ASSERT_TRUE(taxpayer.by_number.seek_last());
    EXPECT_EQ(taxpayer.podatnik() + trim(taxpayer.nazwisko()), "9999Lis");
    EXPECT_EQ(taxpayer.count(), 3u);
}

TEST_F(Register, OffersLastYearsFormAndStoresNothingOnEsc)
{
    add_two();
    ASSERT_TRUE(_ustaw_pod(nowak, 2023, {TaxForm::linear}));
    console.press({key::enter}).answer("Nie").press({key::esc}); // no form of taxation: the form does not open
    // Accepting last year's form and typing a street stores neither when the form ends with Esc:
    // the list still shows the general form. Only the later F4, confirmed with Ctrl+W, brings in
    // the linear one.
    console.press({key::enter}).answer("Tak").go_to("Ulica:").type("Polna").press({key::enter, key::esc});
    sees("Rodz.podat: Ogo`lny"_t).look([&] { EXPECT_FALSE(console.shows("Polna")); });
    console.press({key::f4}).answer("Tak").press({key::ctrl_w});
    sees("Rodz.podat: Liniowy").press({key::esc});
    Podatnik();
}

TEST_F(Register, KeepsPayerDataAndAsksForTheFormerIdentity)
{
    add_two();
    console.press({key::enter, key::f3}).go_to("Kod pocztowy:").type("00950").press({key::ctrl_w});
    console.type("ABC123456").press({key::ctrl_w});
    console.press({key::f3}).go_to("Ulica:").type("Polna").press({key::enter, key::esc, key::esc});
    console.type("Kowal").press({key::ctrl_w});
    // A changed surname makes the register ask for the former identity, already filled with the
    // old name. Ctrl+W accepts it, and it ends up in old_imie and old_nazw.
    sees("Nazwisko: Nowak").press({key::ctrl_w, key::esc});
    Podatnik();

    ASSERT_TRUE(payer.count() == 1 && payer.by_payer.seek("F", nowak));
    // The parts are 00950, an empty street, ABC123456 and 1. The street is empty because it was
    // typed on a second visit that ended with Esc.
    EXPECT_EQ(payer.kod1() + trim(payer.ulica1()) + trim(payer.dow_osob()) + payer.zgloszenie(), "00950ABC1234561");
    EXPECT_EQ(trim(payer.old_imie()) + trim(payer.old_nazw()), "JanNowak");
    EXPECT_EQ(p_nazwisko(), "Jan Kowal");
}

TEST_F(Register, DeletesAllOfATaxpayerButNoOwnerAndNotTheLastOne)
{
    add_two();
    // One share in an enterprise, even in a year long past, is enough to keep its owner from being
    // deleted.
    ASSERT_TRUE(dodaj_wlasn("   7", nowak, 2001));
    console.press({key::del}).answer("Tak");
    is_told("figuruje na lis`cie"_t).press({key::up, key::enter, key::f3, key::ctrl_w, key::esc, key::ctrl_w});
    // 13 is one row of payer data and twelve monthly rows, stored by the visit to the other
    // taxpayer's form just before. The count falls to 0 once she is deleted, so nothing of hers is
    // left behind.
    console.look([&] { EXPECT_EQ(payer.count() + table::PodatnS{}.count(), 13u); })
        .press({key::del})
        .answer("Tak")
        .press({key::del});
    is_told("przynajmniej jeden podatnik").press({key::esc});
    Podatnik();
    EXPECT_EQ(taxpayer.count(), 1u);
    EXPECT_EQ(payer.count() + table::PodatnS{}.count(), 0u);
    EXPECT_EQ(p_pdtnk(), nowak);
}

TEST_F(Register, HasTheKeysOfTheRunningProgram)
{
    add_two();
    // The hints stand in the order in which the loop below looks for them, since the two lists are
    // compared element by element.
    const std::pair<std::string_view, Lines> offered[]{{program::supervisor, {"Kasowanie", "Parametry"}},
                                                       {program::ledger, {"Parametry", "Dochodowy"}},
                                                       {program::accounting, {"Parametry"}},
                                                       {program::settlements, {"Kasowanie"}}};
    for (const auto& [running, hints] : offered) {
        qenconfig = std::string{running};
        Lines shown;
        // The lambda runs only inside Podatnik() below, so shown has to live until that call has
        // returned.
        console.press({key::f12}).look([&] {
            for (const char* hint : {"Kasowanie", "Parametry", "Dochodowy"})
                if (console.shows(hint))
                    shown.push_back(hint);
        });
        console.press({key::esc, key::esc});
        Podatnik();
        EXPECT_EQ(shown, hints) << running;
    }
}

TEST_F(Register, ChoosesTheCurrentTaxpayerAndRemembersHim)
{
    console.answer("Nie");
    // With no taxpayers, declining the question leaves nothing to choose, and the result is false.
    EXPECT_FALSE(Podatnik(TaxpayersFor::choosing));

    add_two();
    system_settings.load();
    // Del has no answer queued after it: when choosing, the key must not start a deletion, or the
    // script would fall out of step.
    console.press({key::del, key::up, key::enter});
    EXPECT_TRUE(Podatnik(TaxpayersFor::choosing));
    // Loading the settings again shows that the choice was saved and does not merely sit in
    // memory.
    system_settings.load();
    EXPECT_EQ(p_pdtnk() + p_nazwisko(), "   2Ewa Adamek");

    jaki_system = false;
    console.press({key::down, key::esc});
    EXPECT_FALSE(Podatnik(TaxpayersFor::choosing));
    // With jaki_system off the number is looked for in the settings of the place. Esc gives false,
    // yet the file holds the taxpayer one row below the one chosen before.
    EXPECT_EQ(read_values("place\\par_prog.mem").at("p_pdtnk"), SettingValue{std::string{nowak}});
}

TEST_F(Register, ShowsAndPrintsTheShares)
{
    add_two();
    ASSERT_TRUE(dodaj_wlasn(p_przds(), nowak, 2024, {2, 3}) && dodaj_wlasn(p_przds(), nowak, 2023, {0, 0}));
    console.press({key::f7, key::down});
    // Enter leaves the shares; Up then moves to the taxpayer without a share in this enterprise,
    // for whom F7 ends in a message.
    sees("Rok: 2024"), sees("Grudzien`   :   2/  3"_t).press({key::enter, key::up, key::f7});
    is_told("nie figuruje na lis`cie"_t);
    console.press({key::f6})
        .type("maj")
        .press({key::ins, key::ctrl_w})
        .answer("Plik tekstowy")
        .press({key::ctrl_w, key::enter, key::esc, key::esc});
    Podatnik();
    const std::string shares = printed();
    // A share of 2/3 is printed as a percentage with two places: 66.666... becomes 66.67.
    EXPECT_TRUE(like("*Adamek*Ewa*Nowak*Jan* 0.00 *66.67*", shares)) << shares;
}

TEST_F(Register, PicksValuesForConditionsOfItsReport)
{
    // Each of the three calls below takes one key, so their order matters: Enter picks the town,
    // Esc gives no value, and Enter picks a name, which comes padded to its full 70 characters.
    console.press({key::enter, key::esc, key::enter});
    EXPECT_EQ(trim(Pod_skarbowy(OfficeValue::town).value()), "Opole");
    EXPECT_EQ(Pod_skarbowy(OfficeValue::name), std::nullopt);
    EXPECT_EQ(Pod_przeds(EnterpriseValue::name).value().size(), 70u);
}

TEST_F(Register, KnowsBothOfAMarriedCouple)
{
    table::PitMalz couple;
    Transaction change;
    ASSERT_TRUE(change.append(couple));
    couple.podatnik = nowak;
    couple.malzonek = adamek;
    ASSERT_TRUE(change.commit());
    // One row serves both spouses, whichever of its two fields holds the number; no taxpayer
    // records are needed for the answer.
    EXPECT_TRUE(jest_malz(nowak) && jest_malz(adamek));
    EXPECT_FALSE(jest_malz("   3"));
}

}
}
