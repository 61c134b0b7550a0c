#include "tests/settlements/register.h"

#include "currency/rate_entry.h"
#include "tables/raport.h"
#include "tables/waluty.h"

using namespace dorva;

namespace {

using Registration = Register;

TEST_F(Registration, WritesANewDocument)
{
    auto document = entry("Fa ", "1/05/24", 123);
    document.waluta = "plz";
    document.kw_podatku = zl(23);
    ASSERT_TRUE(zapis_rozr(document));
    EXPECT_EQ(rozrach.oper_kier(), "s") << "of the type";
    EXPECT_EQ(rozrach.waluta(), "PLN");
    EXPECT_EQ(rozrach.rozr_odn(), "     1");
    EXPECT_EQ(rozrach.do_zaplaty(), zl(123));
    EXPECT_EQ(rozrach.kw_pod_doz(), zl(23));

    ASSERT_TRUE(zapis_rozr(entry("Fa ", "2/05/24", 10)));
    EXPECT_EQ(rozrach.rozr_odn(), "     2");
}

TEST_F(Registration, RefusesWhatCannotBeRegistered)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 100)));
    const struct {
        void (*change)(SettlementEntry&);
        Text said;
        bool also_quiet = false;
    } cases[]{
        {[](auto& entry) { entry.kontrahent = "     0"; }, "Podano 'pustego' kontrahenta !"_t, true},
        {[](auto& entry) { entry.nr_dowodu = "   "; }, "Podano pusty numer dokumentu !"_t, true},
        {[](auto& entry) { entry.dokument = "???"; }, "Brak w bazie 'DOKUMENTO`W' dokumentu o symbolu ???."_t},
        {[](auto& entry) { entry.dokument = "Pr "; }, "Dokument o symbolu Pr  nie ma znaczenia w rozrachunkach."_t},
        {[](auto& entry) { entry.waluta = "EUR"; }, "Na poprzednim dokumencie jest inny symbol waluty !"_t, true},
        {[](auto& entry) { entry.wartosc = zl(100'000'000'000); }, "Przekroczona pojemnos`c` pola \"wartosc\" do zapisu !"_t,
         true},
        {[](auto& entry) { entry.kw_podatku = zl(1e11); }, "Przekroczona pojemnos`c` pola \"kw_podatku\" do zapisu !"_t, true},
        {[](auto& entry) { entry.wartosc = {}; }, "Wartos`c` przesyl`ana wynosi 0 !"_t},
    };
    for (const auto& [change, said, also_quiet] : cases)
        for (const bool quiet : {false, true}) {
            auto document = entry("Fa ", "1", 50);
            document.quiet = quiet;
            change(document);
            const auto before = console.messages().size();
            if (!quiet || also_quiet)
                console.press({key::enter});
            EXPECT_FALSE(zapis_rozr(document));
            const Lines messages = console.messages();
            EXPECT_EQ(messages.size() - before, !quiet || also_quiet ? 1u : 0u) << said;
            if (messages.size() > before) {
                EXPECT_NE(messages.back().find(said), std::string::npos) << messages.back();
            }
        }
    auto unknown = entry("Fa ", "2", 50);
    unknown.quiet = true;
    EXPECT_FALSE(zapis_rozr(unknown)) << "only what is registered is brought up to date";
    EXPECT_EQ(rozrach.count(), 1u);
}

TEST_F(Registration, JoinsOrReplacesADocumentOfTheYear)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 100)));
    pay(30);
    auto again = entry("Fa ", "1", 50);
    again.forma_plat = "przelew";

    console.look([&] { EXPECT_TRUE(console.shows("dla kontrahenta") && console.shows("Kowalski")); })
        .answer("Pol`a`czyc` zapisy"_t);
    ASSERT_TRUE(zapis_rozr(again)); // joined
    EXPECT_EQ(rozrach.wartosc(), zl(150));
    EXPECT_EQ(rozrach.do_zaplaty(), zl(120));
    EXPECT_TRUE(blank(rozrach.forma_plat()));

    console.press({key::enter});
    ASSERT_TRUE(zapis_rozr(again)); // replaced, the payment stays
    EXPECT_EQ(rozrach.wartosc(), zl(50));
    EXPECT_EQ(rozrach.do_zaplaty(), zl(20));
    EXPECT_EQ(trim(rozrach.forma_plat()), "przelew");

    console.press({key::esc});
    EXPECT_FALSE(zapis_rozr(again));

    again.data_dok = {2025, 1, 2};
    ASSERT_TRUE(zapis_rozr(again)) << "numbers begin anew every year";
    EXPECT_EQ(rozrach.count(), 2u);
    EXPECT_EQ(rozrach.do_zaplaty(), zl(50));
}

TEST_F(Registration, CancelsADocumentThatIsTakenBack)
{
    auto document = entry("Fa ", "1", 100);
    auto last_year = document;
    last_year.data_dok = {2023, 5, 15};
    ASSERT_TRUE(zapis_rozr(last_year));
    ASSERT_TRUE(zapis_rozr(document));
    pay(100);
    document.wartosc = zl(-100);
    document.ask = false;
    ASSERT_TRUE(zapis_rozr(document));
    EXPECT_EQ(platnosc.count(), 0u);
    ASSERT_TRUE(find("1"));
    EXPECT_EQ(rozrach.data_dok(), last_year.data_dok);
    table::Raport line;
    ASSERT_TRUE(line.all().last());
    EXPECT_EQ(trim(line.remarks()), "Dok.: Fa  Nr 1");
}

TEST_F(Registration, TakesTheValueInTheCurrency)
{
    auto document = entry("Fe ", "1", 430);
    document.waluta = "EUR";
    document.wartosc_n = zl(100);
    ASSERT_TRUE(zapis_rozr(document));
    EXPECT_EQ(rozrach.wartosc(), zl(100));

    document.nr_dowodu = "2";
    document.wartosc_n = {};
    p_query = 1;
    console.press({key::enter, key::esc}).answer("Tak"); // there is no rate, and none is entered
    EXPECT_FALSE(zapis_rozr(document));
    table::Waluty record;
    RateEntry rate{{.currency = "EUR", .day = document.data_dok, .buy = 4.2, .sell = 4.3, .middle = 4.25}};
    ASSERT_TRUE(store(record, rate, true));
    ASSERT_TRUE(zapis_rozr(document));
    EXPECT_EQ(rozrach.wartosc(), zl(100));
}

TEST_F(Registration, CountsLinksInEachEstablishment)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 100)));
    pay(40);
    auto document = entry("Fa ", "2", 100);
    document.zaklad = "1";
    ASSERT_TRUE(zapis_rozr(document));
    EXPECT_EQ(rozrach.zaklad(), "1");
    EXPECT_EQ(rozrach.rozr_odn(), "     1");
    EXPECT_EQ(p_zkld(), "0");
}

// A correction lowers what is to be paid of its document, and is open itself for what is left.
TEST_F(Registration, AppliesCorrections)
{
    const struct {
        double paid, corrected, to_pay, to_give_back;
    } cases[]{
        {0, -100, 100, 0}, {150, -100, 0, -50}, {200, -100, 0, -100}, {0, 50, 200, 50}, // more is to be paid by itself
    };
    for (const auto& [paid, corrected, rest, to_give_back] : cases) {
        const std::string number = str(&paid - &cases[0].paid);
        ASSERT_TRUE(zapis_rozr(entry("Fa ", number, 200)));
        if (paid != 0)
            pay(paid);
        ASSERT_TRUE(zapis_rozr(correction(number, corrected, number)));
        EXPECT_EQ(rozrach.wartosc(), zl(corrected));
        EXPECT_EQ(rozrach.do_zaplaty(), zl(to_give_back)) << number;
        EXPECT_EQ(to_pay(number), zl(rest)) << number;
        EXPECT_EQ(wrong_amount_to_pay(), "");
        ASSERT_TRUE(find(number, "Kf ") && kasuj_rekord(rozrach));
        EXPECT_EQ(to_pay(number), zl(200 - paid)) << number;
    }
}

TEST_F(Registration, SetsOffAnyNegativeDocumentThatNamesABase)
{
    auto invoice = entry("Fa ", "1", 123);
    invoice.kw_podatku = zl(23);
    auto refund = correction("2", -123, "1");
    refund.dokument = "Fa ";
    refund.kw_podatku = zl(-23);
    ASSERT_TRUE(zapis_rozr(invoice) && zapis_rozr(refund));
    EXPECT_EQ(to_pay("1"), zero_zl);
    ASSERT_TRUE(find("2") && kasuj_rekord(rozrach));
    EXPECT_EQ(to_pay("1"), zl(123));
    EXPECT_EQ(rozrach.kw_pod_doz(), zl(23));
}

TEST_F(Registration, KeepsCorrectionsAppliedWhateverBecomesOfTheirDocument)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 200)));
    ASSERT_TRUE(zapis_rozr(correction("2", -150, "1")));
    ASSERT_TRUE(zapis_rozr(correction("3", -100, "1")));
    const auto expect = [&](double owed, double second, double third) {
        EXPECT_EQ(to_pay("1"), zl(owed));
        EXPECT_EQ(to_pay("2", "Kf "), zl(second));
        EXPECT_EQ(to_pay("3", "Kf "), zl(third));
    };
    expect(0, 0, -50);
    console.press({key::enter});
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 400))); // replaced
    expect(150, 0, 0);
    auto more = entry("Fa ", "1", -200);
    more.ask = false;
    ASSERT_TRUE(zapis_rozr(more)); // joined
    expect(-50, 0, 0);
    ASSERT_TRUE(find("1") && kasuj_rekord(rozrach));
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 200)));
    expect(0, 0, -50);
    ASSERT_TRUE(find("2", "Kf ") && kasuj_rekord(rozrach));
    EXPECT_EQ(to_pay("1"), zl(100));
    EXPECT_EQ(to_pay("3", "Kf "), zl(0));
}

TEST_F(Registration, ChangesACorrectionThatHasBeenPaidBack)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 200)));
    pay(200);
    ASSERT_TRUE(zapis_rozr(correction("2", -100, "1")));
    pay(-100);
    ASSERT_TRUE(zapis_rozr(correction("2", -120, "1")));
    EXPECT_EQ(rozrach.do_zaplaty(), zl(-20));
    EXPECT_EQ(rozrach.count(), 2u);

    auto sent_again = correction("2", -120, "1"); // with its payments, by another program
    sent_again.ask = false;
    ASSERT_TRUE(zapis_rozr(sent_again));
    EXPECT_EQ(rozrach.do_zaplaty(), zl(-120));
}

TEST_F(Registration, AsksAboutACorrectionOfAnUnknownDocument)
{
    console.press({key::enter});
    EXPECT_FALSE(zapis_rozr(correction("2", -100, "1")));
    console.answer("Tak");
    EXPECT_TRUE(zapis_rozr(correction("2", -100, "1")));
    EXPECT_EQ(rozrach.do_zaplaty(), zl(-100));
}

TEST_F(Registration, WritesSeveralDocumentsOrNone)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "2", 100)));
    prepay(50, {2024, 5, 1});
    const std::vector documents{entry("Fa ", "1", 10), entry("Fa ", "2", 20), entry("Fa ", "3", 30)};
    console.press({key::esc}); // the second one is not to be replaced
    EXPECT_FALSE(zapis_rozr(documents));
    EXPECT_EQ(rozrach.count(), 1u);

    console.answer("Zasta`pic`"_t).answer("Nie"); // the prepayment is offered only once
    ASSERT_TRUE(zapis_rozr(documents));
    EXPECT_EQ(trim(rozrach.nr_dowodu()), "1");
    EXPECT_EQ(rozrach.count(), 3u);
    EXPECT_EQ(to_pay("2"), zl(20));
}

// The user has changed the number of a document.
TEST_F(Registration, TakesThePlaceOfAnEarlierEntry)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 100)));
    auto changed = entry("Fa ", "2", 100);
    changed.replaced = rozrach.number();
    changed.kontrahent = "     0";
    console.press({key::enter});
    EXPECT_FALSE(zapis_rozr(changed));
    EXPECT_TRUE(find("1")) << "nothing is lost";
    changed.kontrahent = "     2";
    ASSERT_TRUE(zapis_rozr(changed));
    EXPECT_FALSE(find("1"));
    EXPECT_TRUE(find("2"));
}

}
