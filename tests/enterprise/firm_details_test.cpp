/*
 * Tests the further parameters of an enterprise, its e-invoice environment and the screens that
 * show its data and accounts. The fixture places the shared record `przeds` on enterprise 0, and
 * the tests either edit a detached copy of a record or pass `przeds` itself. `dane_KRS` changes
 * the copy it is given, which a test must store itself; `zmien_ksef` works on the table, so its
 * results are read from `przeds`. Changes by another station are played by `look` callbacks that
 * write to the table while a question or form is open.
 */
#include "enterprise/further_parameters.h"

#include "enterprise/e_invoices.h"
#include "enterprise/enterprise_form.h"
#include "enterprise/firm_card.h"
#include "platform/console/keyboard.h"
#include "platform/console/window.h"
#include "records/bank_accounts.h"
#include "tables/kontrahe.h"
#include "tests/enterprise/office.h"
#include "tests/support/records.h"

namespace dorva {
namespace {

struct FirmDetails : Office {
    // The tests use this position of the shared record; one that needs another enterprise has to
    // seek it first.
    FirmDetails() { przeds.by_number.seek("   0"); }

    // Changes the current enterprise without a form.
    void set(TextField& field, std::string_view value)
    {
        Transaction change;
        // The lock is taken on `przeds`, so `field` must be one of its fields; the value is
        // assigned under the lock and before the commit.
        ASSERT_TRUE(change.lock(przeds));
        field = value;
        ASSERT_TRUE(change.commit());
    }
};

TEST_F(FirmDetails, AsksBeforeDescriptionsMoveForGood)
{
    auto edited = detached(przeds);
    // Answering "Nie" puts the old choice back, which the next `look` confirms.
    console.go_to("Zdarzenia gospodarcze").press({key::space, key::enter}).answer("Nie");
    console.look([&] { EXPECT_TRUE(console.shows("w ramach:  Systemu"_t)); });
    console.go_to("Zdarzenia gospodarcze").press({key::space, key::enter}).answer("Tak");
    console.press({key::space, key::enter}).answer("Tak").press({key::ctrl_w}); // and by year
    EXPECT_TRUE(dane_KRS(edited));
    EXPECT_TRUE(edited.zgpodkat());
    // The yearly choice is kept as the year 2024, not as a yes or no.
    EXPECT_EQ(edited.zgroczne(), "2024");

    // Stored, they can no longer be changed.
    Transaction change;
    // Until now the choices were in the copy alone. The same copy is passed to the form again
    // below, so it is the stored record that closes the two fields.
    ASSERT_TRUE(change.lock(przeds));
    przeds.take(edited);
    ASSERT_TRUE(change.commit());
    console.go_to("Unikalne PLU").press({key::enter}); // passes both by
    console.look([&] { EXPECT_TRUE(console.shows("zdarzen` gospodarczych:  Roczny"_t)); }).press({key::space, key::ctrl_w});
    EXPECT_TRUE(dane_KRS(edited));
    EXPECT_TRUE(edited.zgpodkat() && edited.genpodkat());
}

TEST_F(FirmDetails, TakesTheContractorOfReverseChargesFromTheRegisterOfTheEnterprise)
{
    ASSERT_EQ(add("ALFA"_t), "   1");
    {
        // The contractor is added with enterprise 1 as the current one. Afterwards enterprise 0 is
        // current again, so the form has to find the register of enterprise 1 by itself.
        const Temporarily other{p_przds, std::string{"   1"}};
        Transaction change;
        ASSERT_TRUE(change.append(kontrahe));
        kontrahe.przeds = "   1";
        kontrahe.kontrahent = "     5";
        kontrahe.skrot = "BETA";
        ASSERT_TRUE(change.commit());
    }
    ASSERT_TRUE(przeds.by_number.seek("   1"));
    auto edited = detached(przeds);
    console.go_to("Kontrahent na dok.").press({key::space, key::enter}).type("BETA").press({key::enter}).look([&] {
        EXPECT_TRUE(console.shows("(BETA      )"));
    });
    console.go_to("Kontrahent na dok.").press({key::enter}).answer("Nie").press({key::ctrl_w}); // not chosen again
    EXPECT_TRUE(dane_KRS(edited));
    EXPECT_EQ(edited.knt_odwrob(), "     5");
    // Whatever the form did to reach that register, the current enterprise must be the same as
    // before.
    EXPECT_EQ(p_przds(), "   0");

    // Space switches the contractor off, and the field then holds -1 in its six characters instead
    // of a blank.
    console.go_to("Kontrahent na dok.").press({key::space, key::ctrl_w});
    EXPECT_TRUE(dane_KRS(edited));
    EXPECT_EQ(edited.knt_odwrob(), "    -1");
}

TEST_F(FirmDetails, GivesAnEnterpriseOneEInvoiceEnvironmentForGood)
{
    // Both fields are one character wide, so the text shows them side by side: " D" means a blank
    // `ksef_srod` and a D in `ust_srod`.
    const auto environments = [] { return przeds.ksef_srod() + przeds.ust_srod(); };
    console.press({key::space, key::ctrl_w}).answer("Nie").press({key::esc});
    zmien_ksef(przeds);
    EXPECT_EQ(environments(), "  ");
    console.press({key::space, key::ctrl_w}).answer("Tak");
    zmien_ksef(przeds);
    EXPECT_EQ(environments(), "DD");
    // Switching off blanks `ksef_srod` alone. The D left in `ust_srod` is why switching on again
    // below needs no answer.
    console.press({key::space, key::ctrl_w});
    zmien_ksef(przeds);
    EXPECT_EQ(environments(), " D");
    console.press({key::left, key::ctrl_w});
    zmien_ksef(przeds);
    EXPECT_EQ(environments(), "DD");
}

TEST_F(FirmDetails, KeepsTheEInvoiceEnvironmentThatAnotherStationHasSet)
{
    // Gives a callback, so that the write happens at the moment the script reaches it and not
    // while the script is being queued.
    const auto sets = [](const char* environment) {
        return [=] { change_first<table::Przeds>({{"ksef_srod", environment}, {"ust_srod", environment}}); };
    };
    console.look(sets("P")).press({key::ctrl_w});
    zmien_ksef(przeds);
    // The record may still hold the values read before the other station wrote, so it is read
    // again before the check.
    przeds.refresh();
    EXPECT_EQ(przeds.ksef_srod(), "P");

    sets(" ")();
    przeds.refresh();
    // The other station writes after Ctrl+W but before the answer, so the environment has to be
    // compared again once "Tak" is given.
    console.press({key::space, key::ctrl_w}).look(sets("P")).answer("Tak");
    is_told("ma jux` inne s`rodowisko"_t).press({key::esc});
    zmien_ksef(przeds);
    EXPECT_EQ(przeds.ksef_srod(), "P");
}

TEST_F(FirmDetails, ShowsTheDataAndAccounts)
{
    set(przeds.kod, "45018");
    set(przeds.bank, "Bank glowny");
    set(przeds.bank[5], "Ostatni");
    console
        .look([&] {
            EXPECT_TRUE(console.shows("Dane przedsie`biorstwa - Przegla`d"_t));
            EXPECT_TRUE(console.shows("Poczta: 45-018"));
            EXPECT_TRUE(console.shows("Nazwa banku: Bank glowny"));
        })
        .press({key::esc});
    view_dorv(przeds);
    console
        .look([&] {
            EXPECT_TRUE(console.shows("Nazwa banku  1: Bank glowny"));
            EXPECT_TRUE(console.shows("Nazwa banku  6: Ostatni"));
            EXPECT_TRUE(console.shows("Data zamknie`cia rach. 6:"_t));
        })
        .press({key::esc});
    Pok_banki(przeds);

    Window window{full_screen};
    Show_dorv(window, 10, przeds);
    // `Show_dorv` draws and returns without reading keys, so this check runs in `read_key` below.
    // The postal code stands four rows under the starting row 10.
    console.look([&] { EXPECT_TRUE(console.row(14).find("Poczta: 45-018") != std::string::npos); }).press({key::esc});
    read_key();
}

}
}
