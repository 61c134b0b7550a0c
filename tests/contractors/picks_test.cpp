/*
 * Checks that a document is saved for the contractor who was picked and not for whoever holds the
 * same number at the time of saving. The script fills a form, another station changes the
 * contractor table at a chosen step, and the save that follows has to be refused or accepted.
 * Invoices, prepayments, cash documents and vehicle costs go through the same sequence.
 */
#include "contractors/picks.h"

#include "cashbank/documents/document_screen.h"
#include "contractors/contractors.h"
#include "settlements/payments/payment_screen.h"
#include "settlements/register/document_form.h"
#include "tables/opis.h"
#include "tests/cashbank/cash_desk.h"
#include "tests/support/meanwhile.h"
#include "tests/support/records.h"
#include "vehicles/cost_form.h"
#include "vehicles/vehicles.h"

namespace {

// Nowak, the last contractor, has no documents yet.
struct Picks : CashDesk {
    Picks() { p_query = 1; }

    // The other station waits until the script has come to this step.
    ScriptedConsole& meanwhile(const std::function<bool(table::Kontrahe& nowak)>& work)
    {
        // The work gets a table object of its own, already standing on number 2, so the cursor of
        // the form under test is not moved by it.
        return test::meanwhile(console, [&] {
            table::Kontrahe nowak;
            return nowak.by_number.seek(p_przds, "     2") && work(nowak);
        });
    }
    // Erases Nowak and gives number 2 to Obcy. The number still exists afterwards, so looking it
    // up cannot reveal the change.
    ScriptedConsole& stranger_takes_the_number()
    {
        return meanwhile([](table::Kontrahe& nowak) { return erase_record(nowak) && (add_contractor("     2", "Obcy"), true); });
    }
    // The message has to name Nowak, who was picked, and not Obcy, who now holds the number.
    ScriptedConsole& is_refused() { return is_told("Kontrahent Nowak zostal` usunie`ty"_t); }
    // Enter follows each item, so an empty one just passes over a field.
    ScriptedConsole& types(std::initializer_list<std::string_view> items)
    {
        for (const std::string_view item : items)
            console.type(item).press({key::enter});
        return console;
    }
};

TEST_F(Picks, AnInvoiceIsNotGivenToTheNextHolderOfTheNumber)
{
    types({"Fa", "1", "", "Nowak", "100"});
    stranger_takes_the_number().press({key::ctrl_w});
    is_refused().press({key::esc});
    dodaj_nowy("s");
    EXPECT_EQ(rozrach.count(), 0u);
}

TEST_F(Picks, ANewAddressStopsNoSave)
{
    types({"Fa", "1", "", "Nowak", "100"});
    // The row changes but the contractor remains the same person, so the save goes through and the
    // new town is kept.
    meanwhile([](table::Kontrahe& nowak) { return change_record(nowak, [&] { nowak.miasto = "Radom"; }); }).press({key::ctrl_w});
    dodaj_nowy("s");
    EXPECT_EQ(to_pay("1"), zl(100));
    EXPECT_TRUE(kontrahe.by_number.seek(p_przds, "     2") && trim(kontrahe.miasto()) == "Radom");
}

TEST_F(Picks, TheSettlementsOfADeletedContractorTakeNoDocument)
{
    // Has to be created before the deletion, while number 2 still belongs to Nowak; that is the
    // contractor the later save is compared with.
    const ContractorPicks of_the_screen{"     2"};
    ASSERT_TRUE(kontrahe.by_number.seek(p_przds, "     2") && erase_record(kontrahe));
    add_contractor("     2", "Obcy");
    // No short code is typed, because dodaj_nowy receives the number from its caller.
    types({"Fa", "1", "", "100"}).press({key::ctrl_w});
    is_refused().press({key::esc});
    dodaj_nowy("s", "     2");
    EXPECT_EQ(rozrach.count(), 0u);
}

TEST_F(Picks, APrepaymentIsRefused)
{
    types({"Nowak"}).press({key::ctrl_w}).answer("Przedpl`ata"_t).type("100");
    stranger_takes_the_number().press({key::ctrl_w});
    is_refused().press({key::esc});
    zaplata("s");
    EXPECT_EQ(platnosc.count(), 0u);
}

TEST_F(Picks, ACashDocumentIsRefusedUntilAnotherContractorIsPicked)
{
    console.answer("maj").answer("Tak");
    types({"", "Kp", "", "Nowak", "50"});
    stranger_takes_the_number().press({key::ctrl_w});
    is_refused().look([] { EXPECT_THAT(documents(), ElementsAre()); });
    // The refused form stays open with its other entries. Obcy is now chosen by the user, so the
    // same number 2 is accepted.
    console.press({key::ctrl_w, key::ctrl_w, key::ctrl_y}).type("Obcy").press({key::ctrl_w});
    prints_nothing().answer("Rezygnacja").press({key::esc});
    Dokumenty(kasa);
    EXPECT_EQ(balance(), "150");
}

TEST_F(Picks, ACostOfAVehicleIsRefused)
{
    // The cost form is given "Paliwo" as a description, so that entry has to exist first.
    put<table::Opis>({{"opis", "   1"}, {"opis_zdarz", "Paliwo"}});
    console.go_to("Kontrahent:");
    types({"Nowak", "Paliwo"}).press({key::ctrl_w}).type("200");
    stranger_takes_the_number().press({key::enter});
    is_refused().press({key::esc});
    table::Samochod vehicle;
    table::ZestSam cost;
    EXPECT_FALSE(edycja_p_sam(cost, {vehicle, {2024, 5}}, false));
}

TEST_F(Picks, ABlankShortCodeKeepsAContractorWhoHasNone)
{
    add_contractor("     3", "");
    // A blank short code fits number 3, whose contractor has none. Number 2 belongs to Nowak, 9 to
    // nobody and "" is no number, so these three turn into the built-in "     0".
    for (const auto& [given, meant] :
         {std::pair{"     3", "     3"}, {"     2", "     0"}, {"     9", "     0"}, {"", "     0"}}) {
        std::string skrot(10, ' '), number = given;
        EXPECT_TRUE(f_kontrah(skrot, number));
        EXPECT_EQ(number, meant) << given;
    }
}

}
