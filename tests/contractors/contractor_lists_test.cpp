/*
 * Tests what is worked out from the register rather than entered in it: printed lists by kind,
 * values taken from a picked contractor, the list of reserved NIPs and the debt set against the
 * limit. All tests share the three contractors of the fixture, which get the numbers 1 to 3 in the
 * order of adding. The console script is queued before each call, so checks of the screen run
 * inside the function under test.
 */
#include "contractors/contractor_fields.h"
#include "contractors/contractor_lists.h"
#include "contractors/debt.h"

#include "currency/rate_entry.h"
#include "tables/nip.h"
#include "tables/rozrach.h"
#include "tables/waluty.h"
#include "tests/contractors/contractors.h"

namespace dorva {
namespace {

// KOWAL is regular, the other two are not. KOWAL and ADAM have the same NIP, written with and
// without hyphens, and KOT has a foreign one.
struct ContractorLists : Contractors {
    ContractorLists()
    {
        add({{.skrot = "KOWAL"_t, .nazwa = "Kowalski Jan"_t, .nip = "526-025-02-74", .miasto = "Wrocl`aw"_t},
             {.skrot = "KOT"_t, .nazwa = "Zakl`ad Kot"_t, .regular = false, .nip = "DE 123456789"},
             {.skrot = "ADAM"_t, .nazwa = "Adamczyk"_t, .regular = false, .nip = "5260250274"}});
    }
};

TEST_F(ContractorLists, ArePrintedByKind)
{
    console.press({key::ctrl_w, key::enter}).look([&] {
        EXPECT_TRUE(console.shows("Wykaz kontrahento`w jednokrotnych"_t));
        EXPECT_TRUE(console.shows("ADAM        \xB3 Adamczyk"));
        EXPECT_TRUE(console.shows("KOT         \xB3 Zakl`ad Kot"_t));
        EXPECT_FALSE(console.shows("KOWAL"));
    });
    console.press({key::esc, key::esc});
    gg_kontrah(contractor_kind::one_off);
    EXPECT_TRUE(console.finished());
}

TEST_F(ContractorLists, LeaveOutTheBuiltInContractor)
{
    console.press({key::ctrl_w}).answer("Ekran").look([&] {
        EXPECT_TRUE(console.shows("KOWAL"));
        // A row with an empty short code would be the built-in contractor, who has none.
        EXPECT_FALSE(console.shows("\xB3              \xB3"));
    });
    console.press({key::esc, key::esc});
    gg_kontrah(contractor_kind::regular);
    EXPECT_TRUE(console.finished());
}

// A condition on a NIP is met by the one of the contractor whom the user picks.
TEST_F(ContractorLists, TakeValuesFromPickedContractors)
{
    // The field belongs to listed, which stands on ADAM, while kontrahe stands on KOT. The pick of
    // KOWAL must return his town and move neither of them; Esc must return no value at all.
    table::Kontrahe listed;
    ASSERT_TRUE(listed.by_short_name.seek(p_przds, "ADAM") && kontrahe.by_short_name.seek(p_przds, "KOT"));
    console.type("kow").press({key::enter});
    EXPECT_EQ(DajKontr(listed.miasto)(), fit("Wrocl`aw"_t, 23));
    EXPECT_EQ(rtrim(listed.skrot()), "ADAM");
    EXPECT_EQ(current(), "KOT");
    console.press({key::esc});
    EXPECT_EQ(DajKontr(listed.miasto)(), std::nullopt);
    EXPECT_TRUE(console.finished());
}

TEST_F(ContractorLists, TellWhoseNipIsReserved)
{
    {
        Transaction change;
        ASSERT_TRUE(change.append(nip));
        // Reserved without hyphens, it must still be found for KOWAL, whose NIP has them.
        nip.nip = "5260250274";
        ASSERT_TRUE(change.commit());
    }
    // The 1 and 2 count the rows and are not numbers of contractors: ADAM comes first by short
    // code although his number is 3.
    console.look([&] {
        EXPECT_TRUE(console.shows("Wykaz kontrahento`w z zastrzex`onymi NIP-ami:"_t));
        EXPECT_TRUE(console.shows("     1 \xB3 ADAM "));
        EXPECT_TRUE(console.shows("     2 \xB3 KOWAL "));
        EXPECT_TRUE(console.shows("NIP-ami: 2"));
    });
    console.press({key::esc});
    Test_nip(contractor_kind::all, contractor_orders[0]);
    EXPECT_TRUE(console.finished());
}

TEST_F(ContractorLists, SetDebtsAgainstTheLimit)
{
    const Date day{2024, 5, 10};
    table::Waluty rates;
    ASSERT_TRUE(store(rates, {{.currency = "EUR", .day = day, .buy = 4.1, .sell = 4.3, .middle = 4.2}}, true));
    // Side "s" is what the contractor owes and "z" what is owed to him. The amounts are in the
    // currency of the document, so those in EUR are euros in spite of the field's name.
    const struct {
        std::string_view side, contractor, currency;
        int zloty;
    } documents[] = {{"s", "     1", "PLN", 1000}, {"z", "     1", "PLN", 200}, {"s", "     1", "EUR", 100},
                     {"z", "     1", "EUR", 40},   {"s", "     1", "PLN", 0},   {"s", "     2", "PLN", 77}};
    {
        Transaction change;
        for (const auto& document : documents) {
            ASSERT_TRUE(change.append(rozrach));
            rozrach.przeds = p_przds();
            rozrach.zaklad = p_zkld();
            rozrach.kontrahent = document.contractor;
            rozrach.oper_kier = document.side;
            rozrach.waluta = document.currency;
            rozrach.data_dok = day;
            // Only the "s" documents of 100 and more fell due in the past; all others are due
            // tomorrow. So contractor 2 with his 77 has a debt but none overdue.
            rozrach.data_plat = document.zloty >= 100 && rozrach.oper_kier() == "s" ? day : Date::today() + 1;
            rozrach.do_zaplaty = Money::from_grosze(document.zloty * 100);
        }
        ASSERT_TRUE(kontrahe.by_number.seek(p_przds, "     1") && change.lock(kontrahe));
        // Exactly the debt expected below, so that nothing of the limit is left and the window
        // shows 0.00.
        kontrahe.limit_z = Money::from_grosze(106600);
        ASSERT_TRUE(change.commit());
    }
    _brv_rozrach = true;
    EXPECT_EQ(obl_zadluzenie("     1").amount, Money::from_grosze(106600)); // 1000 - 200 + 100 * 4.3 - 40 * 4.1
    // Only the two overdue documents count: 1000 + 100 * 4.3 = 1430.
    EXPECT_EQ(obl_zadluzenie("     1", Counted::overdue).amount, Money::from_grosze(143000));
    EXPECT_TRUE(obl_zadluzenie("     1").overdue);
    EXPECT_FALSE(obl_zadluzenie("     2").overdue);
    console.look([&] {
        EXPECT_TRUE(console.shows("Wartos`c` zadl`ux`enia:         1066.00"_t));
        EXPECT_TRUE(console.shows("Do wykorzystania:              0.00"));
    });
    console.press({key::enter});
    show_debt(kontrahe);
    EXPECT_TRUE(console.finished());
}

}
}
