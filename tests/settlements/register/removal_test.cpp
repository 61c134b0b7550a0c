/*
 * Removes documents from the settlement register with kasuj_rekord and checks what becomes of the
 * payments, corrections, interest references and offsets tied to them. The tests share the cursors
 * rozrach and platnosc: saving or finding a document moves rozrach to it, and pay and kasuj_rekord
 * then work on that record. The order of saving, finding and paying therefore decides which
 * document is paid or removed.
 */
#include "tables/dokument.h"
#include "tests/settlements/register.h"

using namespace dorva;

namespace {

struct Removal : Register {
    // An offset of an invoice with a purchase of the same contractor, as it is written when it is entered.
    static void offset(std::string_view number, double amount)
    {
        Transaction change;
        const struct {
            std::string_view side, symbol;
        } sides[]{{"s", "Fa "}, {"z", "Fo "}};
        // Both sides go into one transaction. The document must be settled before the second
        // append, because rozrach is then reused for the new "Km " row and no longer stands on the
        // document.
        for (const auto& [side, symbol] : sides) {
            ASSERT_TRUE(find(number, symbol) && change.lock(rozrach) && change.append(platnosc));
            platnosc.kwota = zl(amount);
            platnosc.dok_komp = "Km ";
            platnosc.nr_komp = "K1";
            settle(platnosc, rozrach);
            ASSERT_TRUE(change.append(rozrach));
            rozrach.przeds = p_przds();
            rozrach.zaklad = p_zkld();
            rozrach.oper_kier = side;
            rozrach.dokument = "Km ";
            rozrach.nr_dowodu = "K1";
            rozrach.kontrahent = "     1";
            rozrach.wartosc = zl(amount);
            rozrach.waluta = "PLN";
        }
        ASSERT_TRUE(change.commit());
    }
};

TEST_F(Removal, TakesThePaymentsAlong)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 200)));
    pay(100);
    pay(50);
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "2", 200)));
    pay(20);
    ASSERT_TRUE(find("1") && kasuj_rekord(rozrach));
    EXPECT_FALSE(kasuj_rekord(rozrach)) << "it is gone";
    EXPECT_EQ(platnosc.count(), 1u);
    // The payments of 100 and 50 went with invoice 1, while the 20 on invoice 2 still counts: 200
    // - 20 = 180.
    EXPECT_EQ(to_pay("2"), zl(180));
}

TEST_F(Removal, OpensTheCorrectionsOfADocument)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 200)));
    ASSERT_TRUE(zapis_rozr(correction("2", -50, "1")));
    ASSERT_TRUE(find("1"));
    ASSERT_TRUE(kasuj_rekord(rozrach));
    EXPECT_EQ(to_pay("2", "Kf "), zl(-50)) << "is still owed to the contractor";
}

TEST_F(Removal, RoundsOldZloty)
{
    auto old = entry("Fa ", "1", 1'000'000);
    old.data_dok = {1994, 6, 1};
    ASSERT_TRUE(zapis_rozr(old));
    pay(60);
    ASSERT_TRUE(zapis_rozr(correction("2", -300, "1")));
    ASSERT_TRUE(kasuj_rekord(rozrach));
    // The 60 paid would leave 999,940, but in old zloty so small a difference is lost in rounding,
    // so the full million is open again once the correction is gone. The lookup also moves rozrach
    // to the invoice, which the next call removes.
    EXPECT_EQ(to_pay("1"), zl(1'000'000));
    ASSERT_TRUE(kasuj_rekord(rozrach));
}

TEST_F(Removal, NeedsTheTypeOfANegativeDocument)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 200)));
    // The correction exceeds the invoice by 50, which leaves a refund of -50 to pay out.
    ASSERT_TRUE(zapis_rozr(correction("2", -250, "1")));
    pay(-50);
    {
        table::Dokument type;
        Transaction change;
        ASSERT_TRUE(type.by_symbol.seek(p_przds, p_zkld, "Kf ") && change.lock(type));
        change.erase(type);
        ASSERT_TRUE(change.commit());
    }
    console.press({key::enter});
    EXPECT_FALSE(kasuj_rekord(rozrach));
    EXPECT_EQ(platnosc.count(), 1u) << "its payment stays";
}

TEST_F(Removal, FreesWhatAnInterestNoteCovered)
{
    const std::string number = "NO/2024/000000000000000000000/17"; // longer than lists show it
    for (const char* invoice : {"1", "2"}) {
        ASSERT_TRUE(zapis_rozr(entry("Fa ", invoice, 200)));
        Transaction change;
        ASSERT_TRUE(change.lock(rozrach));
        // The two invoices name the same number under different symbols, so removing the "No "
        // note must free only the first: symbol and number both have to match.
        rozrach.dok_noty = *invoice == '1' ? "No " : "Do ";
        rozrach.nr_noty = number;
        ASSERT_TRUE(change.commit());
    }
    ASSERT_TRUE(zapis_rozr(entry("No ", number, 3)));
    ASSERT_TRUE(kasuj_rekord(rozrach));
    EXPECT_TRUE(find("1") && rozrach.dok_noty.empty() && rozrach.nr_noty.empty());
    EXPECT_TRUE(find("2") && rozrach.dok_noty() == "Do ");
}

TEST_F(Removal, UndoesAnOffsetOnBothSides)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 200)));
    ASSERT_TRUE(zapis_rozr(entry("Fo ", "1", 80)));
    offset("1", 80);
    EXPECT_EQ(to_pay("1"), zl(120));
    // An invoice that takes part in an offset holds it, but only the "Km " document is the offset
    // itself. The first may be neither removed nor renumbered; removing the second undoes the
    // offset.
    EXPECT_TRUE(holds_offset(rozrach) && !czy_kompensata(rozrach));

    const Text refusal = "Dokument ten jest powia`zany z kompensata`."_t;
    is_told(refusal);
    EXPECT_FALSE(kasuj_rekord(rozrach));
    auto renumbered = entry("Fa ", "2", 200);
    renumbered.replaced = rozrach.number();
    is_told(refusal);
    EXPECT_FALSE(zapis_rozr(renumbered));
    EXPECT_EQ(to_pay("1"), zl(120));

    ASSERT_TRUE(find("K1", "Km ") && czy_kompensata(rozrach));
    ASSERT_TRUE(kasuj_rekord(rozrach));
    // One removal takes both "Km " rows and their payments, so 200 and 80 are open again.
    EXPECT_FALSE(find("K1", "Km "));
    EXPECT_EQ(to_pay("1"), zl(200));
    EXPECT_EQ(to_pay("1", "Fo "), zl(80));
    EXPECT_EQ(platnosc.count(), 0u);
}

}
