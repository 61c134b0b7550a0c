/*
 * Calls del_rozr for a VAT entry and checks whether the documents and payments that refer to it
 * are removed or only lose the reference. The fixture leaves rozrach on the first invoice, so
 * tests can replace or offset it without another search. Answers to questions are scripted before
 * the call that asks them.
 */
#include "settlements/register/vat_reference.h"

#include "settlements/offsets/offsets.h"
#include "tests/settlements/payments/invoices.h"

using namespace dorva;

namespace {

// The first invoice came from the VAT entry 71, and 40 of it are paid.
struct VatReference : Invoices {
    VatReference()
    {
        find("1");
        pay(40);
    }
    static bool is_referred_to()
    {
        // Payments carry a reference of their own, so the entry is forgotten only when neither
        // table finds it.
        return rozrach.by_vat_reference.seek(p_przds, p_zkld, entry_71) ||
               platnosc.by_vat_reference.seek(p_przds, p_zkld, entry_71);
    }
    static constexpr std::string_view entry_71 = "    71";
};

TEST_F(VatReference, IsOnlyTakenOffWhenTheUserKeepsTheDocument)
{
    EXPECT_TRUE(del_rozr("      ", OfVatEntry::remove) && del_rozr("    99"));
    is_told("dla kontrahenta: Kowalski.");
    EXPECT_TRUE(del_rozr(entry_71));
    EXPECT_FALSE(is_referred_to());
    // The first invoice stays at 100 - 40 = 60: only the reference was taken off.
    EXPECT_EQ(owed(), "60 200 300");
    EXPECT_EQ(rozrach.count(), 6u);
}

TEST_F(VatReference, GoesWithItsDocumentsAndGivesOthersTheirPaymentsBack)
{
    find("2");
    pay(50);
    Transaction change;
    ASSERT_TRUE(change.lock(platnosc));
    // A payment on invoice 2 now belongs to entry 71 as well. It is removed with the entry while
    // its invoice stays, so the full 200 is owed again.
    platnosc.vat_odn = entry_71;
    ASSERT_TRUE(change.commit());

    sees("Jego zapl`aty zostana` usunie`te."_t).answer("Tak");
    EXPECT_TRUE(del_rozr(entry_71));
    EXPECT_FALSE(find("1"));
    EXPECT_EQ(written(), "");
    EXPECT_EQ(to_pay("2"), zl(200));
}

TEST_F(VatReference, FollowsADocumentThatIsRenumberedOrReplaced)
{
    SettlementEntry renumbered = entry("Fa ", "9", 100), typed_before = entry("Fa ", "8", 50);
    // No VAT reference is set on the new version here, so it can be found under entry 71 only if
    // saving carried the reference over.
    renumbered.replaced = rozrach.number();
    ASSERT_TRUE(zapis_rozr(renumbered) && zapis_rozr(typed_before));
    typed_before.vat_odn = "    78";
    console.answer("Zasta`pic`"_t);
    ASSERT_TRUE(zapis_rozr(typed_before));
    EXPECT_TRUE(del_rozr(entry_71, OfVatEntry::remove) && del_rozr("    78", OfVatEntry::remove));
    EXPECT_FALSE(find("9") || find("8")) << "nobody owes them any more";
}

TEST_F(VatReference, StaysWhenAnOffsetHoldsADocument)
{
    Offset offset{.dokument = "Km ", .nr_dowodu = "1", .data_komp = {2024, 5, 20}, .kwota = zl(10), .waluta = "PLN"};
    // Marked before the purchase is saved, since saving moves rozrach away from the invoice.
    offset.sides[0] = {"s", "     1", {as_marked(rozrach)}};
    p_query = 1;
    ASSERT_TRUE(zapis_rozr(entry("Fo ", "9", 10)));
    offset.sides[1] = {"z", "     1", {as_marked(rozrach)}};
    ASSERT_TRUE(save_offset(offset));

    is_told("powia`zany z kompensata`"_t);
    EXPECT_FALSE(del_rozr(entry_71, OfVatEntry::remove));
    // 100 less the payment of 40 and the offset of 10; the refusal changed nothing.
    EXPECT_EQ(owed(), "50 200 300");
}

}
