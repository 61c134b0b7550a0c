/*
 * Checks zapis_rozr, which writes an entry into the register or joins, replaces or cancels the
 * document of that name. It leaves the global rozrach on the document written, so pay() and
 * in_place_of_current() refer to the last one handled, and their order matters. Answers are queued
 * on the console before the call that asks for them. Most results are read back as amounts to pay,
 * since these show at once what payments and corrections have done.
 */
#include "tests/settlements/register.h"

#include "currency/rate_entry.h"
#include "tables/raport.h"
#include "tables/waluty.h"
#include "tests/support/records.h"
#include "tests/support/stations.h"

using namespace dorva;

namespace {

// The helpers take an entry by value and return it changed, so that they can be nested around
// entry() and correction().
struct Registration : Register {
    // The day does not matter here; the year does, because numbers begin anew with each one.
    static SettlementEntry of_year(int year, SettlementEntry document)
    {
        document.data_dok = {year, 1, 10};
        return document;
    }
    // An entry as another program sends it: no question is put about a document of the same name.
    static SettlementEntry unasked(SettlementEntry document)
    {
        document.ask = false;
        return document;
    }
    // Marks the entry as an edit of the document rozrach stands on at this moment. A test has to
    // register or find that document just before.
    static SettlementEntry in_place_of_current(SettlementEntry document)
    {
        document.replaced = rozrach.number();
        return document;
    }
    // Every document with its year and what it has to pay.
    static std::string documents()
    {
        // Gives for instance "1/2022 100, 1/2023 100", in the order of all().
        Lines found;
        table::Rozrach document;
        for (Range all = document.all(); all.next();)
            found.push_back(trim(document.nr_dowodu()) + "/" + str(document.data_dok().year()) + " " +
                            str(document.do_zaplaty()));
        return join(found, ", ");
    }
};

TEST_F(Registration, WritesANewDocument)
{
    auto document = entry("Fa ", "1/05/24", 123);
    // The old symbol of the zloty is turned into PLN, so both count as one currency.
    document.waluta = "plz";
    document.kw_podatku = zl(23);
    ASSERT_TRUE(zapis_rozr(document));
    EXPECT_EQ(rozrach.oper_kier(), "s") << "of the type";
    EXPECT_EQ(rozrach.waluta(), "PLN");
    // Links are numbered from 1 in the order of registration, so the next document gets 2.
    EXPECT_EQ(rozrach.rozr_odn(), "     1");
    EXPECT_EQ(rozrach.do_zaplaty(), zl(123));
    EXPECT_EQ(rozrach.kw_pod_doz(), zl(23));

    ASSERT_TRUE(zapis_rozr(entry("Fa ", "2/05/24", 10)));
    EXPECT_EQ(rozrach.rozr_odn(), "     2");
}

TEST_F(Registration, RefusesWhatCannotBeRegistered)
{
    // The document the cases refer to must exist, because a quiet entry does no more than bring a
    // registered one up to date.
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 100)));
    // Each case spoils one field of a good entry. Those with also_quiet are said even to a quiet
    // caller; the others are then refused in silence.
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
            // A key is queued just when a message is expected; a spare one would be taken by a
            // later question.
            if (!quiet || also_quiet)
                console.press({key::enter});
            EXPECT_FALSE(zapis_rozr(document));
            const Lines messages = console.messages();
            EXPECT_EQ(messages.size() - before, !quiet || also_quiet ? 1u : 0u) << said;
            if (messages.size() > before) {
                EXPECT_NE(messages.back().find(said), std::string::npos) << messages.back();
            }
        }
    // Nothing is spoilt here; the entry is refused since there is no Fa 2 to bring up to date.
    auto unknown = entry("Fa ", "2", 50);
    unknown.quiet = true;
    EXPECT_FALSE(zapis_rozr(unknown)) << "only what is registered is brought up to date";
    EXPECT_EQ(rozrach.count(), 1u);
}

TEST_F(Registration, JoinsOrReplacesADocumentOfTheYear)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 100)));
    pay(30);
    // The form of payment tells the two answers apart: joining adds 50 to 100 and leaves the old,
    // blank form, while replacing takes the new one.
    auto again = entry("Fa ", "1", 50);
    again.forma_plat = "przelew";

    console.look([&] { EXPECT_TRUE(console.shows("dla kontrahenta") && console.shows("Kowalski")); })
        .answer("Pol`a`czyc` zapisy"_t);
    ASSERT_TRUE(zapis_rozr(again)); // joined
    EXPECT_EQ(rozrach.wartosc(), zl(150));
    EXPECT_EQ(rozrach.do_zaplaty(), zl(120));
    EXPECT_TRUE(blank(rozrach.forma_plat()));

    // Enter takes the proposed answer, to replace. The payment of 30 is kept, so 50 - 30 = 20 is
    // left.
    console.press({key::enter});
    ASSERT_TRUE(zapis_rozr(again)); // replaced, the payment stays
    EXPECT_EQ(rozrach.wartosc(), zl(50));
    EXPECT_EQ(rozrach.do_zaplaty(), zl(20));
    EXPECT_EQ(trim(rozrach.forma_plat()), "przelew");

    // Esc gives up, and the document stays as it was.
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
    // The same amount with a minus, sent without questions, takes the document of its year away
    // together with its payment. The namesake of 2023 stays.
    document.wartosc = zl(-100);
    document.ask = false;
    ASSERT_TRUE(zapis_rozr(document));
    EXPECT_EQ(platnosc.count(), 0u);
    ASSERT_TRUE(find("1"));
    EXPECT_EQ(rozrach.data_dok(), last_year.data_dok);
    table::Raport line;
    // The deletion leaves a line in the report, and the last one names the document.
    ASSERT_TRUE(line.all().last());
    EXPECT_EQ(trim(line.remarks()), "Dok.: Fa  Nr 1");
}

TEST_F(Registration, CancelsADocumentOfAnotherYearOnlyUnaskedAndInFull)
{
    // The entry is of 2024 and its namesakes are older. Unasked and with the full -100 it cancels
    // the nearest, that of 2023. When questions are allowed, or a grosz is missing, it is written
    // as a document of its own.
    const struct {
        double value;
        bool ask, quiet;
        std::string_view left;
    } cases[]{
        {-100, false, false, "1/2022 100"},
        {-100, false, true, "1/2022 100"},
        {-100, true, false, "1/2022 100, 1/2023 100, 1/2024 -100"},
        {-99.99, false, false, "1/2022 100, 1/2023 100, 1/2024 -99.99"},
    };
    for (const auto& [value, ask, quiet, left] : cases) {
        ASSERT_TRUE(zapis_rozr(of_year(2022, entry("Fa ", "1", 100))) && zapis_rozr(of_year(2023, entry("Fa ", "1", 100))));
        auto call = entry("Fa ", "1", value);
        call.ask = ask;
        call.quiet = quiet;
        EXPECT_TRUE(zapis_rozr(call));
        EXPECT_EQ(documents(), left);
        // Empties the register, or the next case would meet these documents.
        while (find("1"))
            ASSERT_TRUE(kasuj_rekord(rozrach));
    }
    // The document of 2023 would match in full, but there is one of 2024, so 500 - 100 = 400 is
    // left there.
    ASSERT_TRUE(zapis_rozr(of_year(2023, entry("Fa ", "1", 100))) && zapis_rozr(entry("Fa ", "1", 500)));
    ASSERT_TRUE(zapis_rozr(unasked(entry("Fa ", "1", -100))));
    EXPECT_EQ(documents(), "1/2023 100, 1/2024 400") << "its own year comes first";
}

TEST_F(Registration, AsksBeforeAMergeTakesPaymentsAway)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 100)));
    // 100 - 100 leaves nothing, so the document goes. Without payments there is no second
    // question.
    console.answer("Pol`a`czyc`"_t);
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", -100))) << "nothing is paid, nothing is asked";

    // Now 70 is paid and would go too. The user is warned and does not agree, so 100 - 70 = 30 is
    // still to be paid.
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 100)));
    pay(70);
    console.answer("Pol`a`czyc`"_t);
    is_told("Jego zapl`aty zostana` usunie`te."_t);
    EXPECT_FALSE(zapis_rozr(entry("Fa ", "1", -100)));
    EXPECT_EQ(to_pay("1"), zl(30));

    // The other station pays the last 30 while the user is being asked. His "Tak" was for one
    // payment and there are two now, so both questions are put again before anything is deleted.
    test::HoldingStation other{[](const auto& hold) { return hold() && find("1") && (pay(30), true); }};
    console.answer("Pol`a`czyc`"_t).look([&] { EXPECT_TRUE(other.release()); }).answer("Tak");
    console.look([&] { EXPECT_EQ(platnosc.count(), 2u) << "asked anew"; }).answer("Pol`a`czyc`"_t).answer("Tak");
    EXPECT_TRUE(zapis_rozr(entry("Fa ", "1", -100)));
    EXPECT_EQ(documents(), "");

    // The edited Fa 1, with 70 paid, would join a document of -100, and the sum is 0. Such a
    // document disappears, so the payment could not be moved, and the edit is refused.
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "2", -100)) && zapis_rozr(entry("Fa ", "1", 100)));
    pay(70);
    console.answer("Pol`a`czyc`"_t);
    is_told("Jego zapl`aty zostana` usunie`te."_t);
    EXPECT_FALSE(zapis_rozr(in_place_of_current(entry("Fa ", "2", 100)))) << "no entry is left for the payment to follow";
}

TEST_F(Registration, AsksAboutANamesakeOfACorrection)
{
    // The invoice has 400 left. Giving up changes nothing; joining makes the correction -120, so
    // 500 - 120 = 380.
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 500)) && zapis_rozr(correction("K1", -100, "1")));
    console.answer("Rezygnacja");
    EXPECT_FALSE(zapis_rozr(correction("K1", -20, "1")));
    console.answer("Pol`a`czyc`"_t);
    ASSERT_TRUE(zapis_rozr(correction("K1", -20, "1")));
    EXPECT_EQ(to_pay("1"), zl(380));

    // K2 goes from -5 to -10 with no question, as it meets just itself. Under the name K1 it would
    // meet another correction, so the user is asked. 500 - 120 - 10 = 370.
    ASSERT_TRUE(zapis_rozr(correction("K2", -5, "1")));
    ASSERT_TRUE(zapis_rozr(in_place_of_current(correction("K2", -10, "1")))) << "edited under its own name";
    console.answer("Rezygnacja");
    EXPECT_FALSE(zapis_rozr(in_place_of_current(correction("K1", -10, "1"))));
    EXPECT_EQ(to_pay("1"), zl(370));
}

TEST_F(Registration, MovesADocumentToAnotherYear)
{
    // The edited document is that of 2024, with 50 paid. In 2022 it meets no namesake, so it moves
    // with its payment: 400 - 50 = 350.
    ASSERT_TRUE(zapis_rozr(of_year(2023, entry("Fa ", "1", 100))) && zapis_rozr(entry("Fa ", "1", 500)));
    pay(50);
    EXPECT_TRUE(zapis_rozr(in_place_of_current(of_year(2022, entry("Fa ", "1", 400)))));
    EXPECT_EQ(documents(), "1/2023 100, 1/2022 350");
    console.answer("Rezygnacja");
    EXPECT_FALSE(zapis_rozr(in_place_of_current(of_year(2023, entry("Fa ", "1", 400))))) << "there is its namesake";
    // Joined with the document of 2023 it makes 100 + 400 - 50 = 450, and the record of 2022 is
    // gone.
    console.answer("Pol`a`czyc`"_t);
    EXPECT_TRUE(zapis_rozr(in_place_of_current(of_year(2023, entry("Fa ", "1", 400)))));
    EXPECT_EQ(documents(), "1/2023 450");
}

TEST_F(Registration, TakesNoNamesakeInAnotherCurrencyForTheBase)
{
    // The value is given in the currency alone, so the one in zlotys is 0.
    auto foreign = of_year(2024, entry("Fa ", "7", 0));
    foreign.waluta = "EUR";
    foreign.wartosc_n = zl(500);
    ASSERT_TRUE(zapis_rozr(of_year(2023, entry("Fa ", "7", 1000))) && zapis_rozr(foreign));
    // The invoice of 2024 is nearer in time but in EUR. A correction in PLN must pass it by and
    // lower the one of 2023 to 900.
    ASSERT_TRUE(zapis_rozr(correction("K1", -100, "7")));
    EXPECT_EQ(documents(), "7/2023 900, 7/2024 500, K1/2024 0");
}

TEST_F(Registration, TakesTheValueInTheCurrency)
{
    // Worth 430 zl and 100 EUR; the register keeps the amount in the currency of the document.
    auto document = entry("Fe ", "1", 430);
    document.waluta = "EUR";
    document.wartosc_n = zl(100);
    ASSERT_TRUE(zapis_rozr(document));
    EXPECT_EQ(rozrach.wartosc(), zl(100));

    document.nr_dowodu = "2";
    // Without an amount in EUR it has to be counted from a rate of that day, and the entry is
    // refused as long as there is none.
    document.wartosc_n = {};
    p_query = 1;
    console.press({key::enter, key::esc}).answer("Tak"); // there is no rate, and none is entered
    EXPECT_FALSE(zapis_rozr(document));
    table::Waluty record;
    // 430 / 4.30 = 100, so the selling rate is used; the buying one would give 102.38 and the
    // middle one 101.18.
    RateEntry rate{{.currency = "EUR", .day = document.data_dok, .buy = 4.2, .sell = 4.3, .middle = 4.25}};
    ASSERT_TRUE(store(record, rate, true));
    ASSERT_TRUE(zapis_rozr(document));
    EXPECT_EQ(rozrach.wartosc(), zl(100));
}

TEST_F(Registration, KeepsTheRateOfExchangeDifferencesOnlyInItsCurrency)
{
    auto document = entry("Fe ", "1", 0);
    document.waluta = "EUR";
    document.wartosc_n = zl(100);
    ASSERT_TRUE(zapis_rozr(document));
    // The link to a rate is set on the stored record and is no part of the entry, so an edit has
    // to carry it over.
    change(rozrach, {{"id_kurs", "     7"}});
    document.nr_dowodu = "2";
    ASSERT_TRUE(zapis_rozr(in_place_of_current(document)));
    EXPECT_EQ(rozrach.id_kurs(), "     7");
    document.nr_dowodu = "3";
    // A rate for EUR means nothing to a document in USD, so the link is dropped.
    document.waluta = "USD";
    ASSERT_TRUE(zapis_rozr(in_place_of_current(document)));
    EXPECT_TRUE(rozrach.id_kurs.empty());
}

TEST_F(Registration, CountsLinksInEachEstablishment)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 100)));
    pay(40);
    auto document = entry("Fa ", "2", 100);
    // The other establishment begins its own numbers at 1. The document is written there without
    // changing the current establishment, which stays "0".
    document.zaklad = "1";
    ASSERT_TRUE(zapis_rozr(document));
    EXPECT_EQ(rozrach.zaklad(), "1");
    EXPECT_EQ(rozrach.rozr_odn(), "     1");
    EXPECT_EQ(p_zkld(), "0");
}

// A correction lowers what is to be paid of its document, and is open itself for what is left.
TEST_F(Registration, AppliesCorrections)
{
    // An invoice of 200 with 150 paid has 50 open: a correction of -100 uses these, and -50 is to
    // be given back. When 200 is paid, the whole -100 is. A positive correction takes nothing from
    // the invoice and is paid by itself.
    const struct {
        double paid, corrected, to_pay, to_give_back;
    } cases[]{
        {0, -100, 100, 0}, {150, -100, 0, -50}, {200, -100, 0, -100}, {0, 50, 200, 50}, // more is to be paid by itself
    };
    for (const auto& [paid, corrected, rest, to_give_back] : cases) {
        // The distance of the case from the first one, counted in doubles, serves as its number:
        // 0, 4, 8, 12. So the cases do not meet each other's documents.
        const std::string number = str(&paid - &cases[0].paid);
        ASSERT_TRUE(zapis_rozr(entry("Fa ", number, 200)));
        if (paid != 0)
            pay(paid);
        ASSERT_TRUE(zapis_rozr(correction(number, corrected, number)));
        EXPECT_EQ(rozrach.wartosc(), zl(corrected));
        EXPECT_EQ(rozrach.do_zaplaty(), zl(to_give_back)) << number;
        EXPECT_EQ(to_pay(number), zl(rest)) << number;
        EXPECT_EQ(wrong_amount_to_pay(), "");
        // Deleting the correction has to give the invoice back exactly what was taken off it.
        ASSERT_TRUE(find(number, "Kf ") && kasuj_rekord(rozrach));
        EXPECT_EQ(to_pay(number), zl(200 - paid)) << number;
    }
}

TEST_F(Registration, SetsOffAnyNegativeDocumentThatNamesABase)
{
    auto invoice = entry("Fa ", "1", 123);
    invoice.kw_podatku = zl(23);
    // A negative invoice that names a base works like a correction, whatever its symbol. It takes
    // off the value and the VAT, and both come back when it is deleted.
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
    // K2 takes 150 off the 200. K3 finds just 50, so -50 of it stays open.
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
    // The invoice is now 400, so what was left of the third document fits too: 400 - 150 - 100 =
    // 150.
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 400))); // replaced
    expect(150, 0, 0);
    // Joining lowers the invoice to 200, below the 250 already set off. The -50 stays with the
    // invoice, and the corrections remain used up.
    auto more = entry("Fa ", "1", -200);
    more.ask = false;
    ASSERT_TRUE(zapis_rozr(more)); // joined
    expect(-50, 0, 0);
    // The corrections outlive their invoice and are applied again to a new one with its name, with
    // the same result as at first.
    ASSERT_TRUE(find("1") && kasuj_rekord(rozrach));
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 200)));
    expect(0, 0, -50);
    // The second document frees 150, so the third is taken in full: 200 - 100 = 100.
    ASSERT_TRUE(find("2", "Kf ") && kasuj_rekord(rozrach));
    EXPECT_EQ(to_pay("1"), zl(100));
    EXPECT_EQ(to_pay("3", "Kf "), zl(0));
}

TEST_F(Registration, SetsOffWhatWaitsWhenACorrectionGoesToANamesake)
{
    ASSERT_TRUE(zapis_rozr(of_year(2023, entry("Fa ", "7", 200))));
    // Both corrections are of January 2024 and belong to the invoice of 2023. K1 takes 100 of the
    // 200, K2 the other 100, and its -50 waits. The invoice of June is left alone.
    ASSERT_TRUE(zapis_rozr(of_year(2024, correction("K1", -100, "7"))) && zapis_rozr(of_year(2024, correction("K2", -150, "7"))));
    auto later = entry("Fa ", "7", 500);
    later.data_dok = {2024, 6, 1};
    ASSERT_TRUE(zapis_rozr(later));
    ASSERT_EQ(documents(), "7/2023 0, K1/2024 0, K2/2024 -50, 7/2024 500");

    ASSERT_TRUE(find("K1", "Kf "));
    auto moved = in_place_of_current(correction("K1", -100, "7"));
    // Dated a day after the invoice of June, K1 goes to that one: 500 - 100 = 400. The 100 it
    // frees in 2023 is taken by the waiting -50 of K2, and 50 is left.
    moved.data_dok = {2024, 6, 2};
    ASSERT_TRUE(zapis_rozr(moved));
    EXPECT_EQ(documents(), "7/2023 50, K1/2024 0, K2/2024 0, 7/2024 400");
}

TEST_F(Registration, ChangesACorrectionThatHasBeenPaidBack)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 200)));
    pay(200);
    ASSERT_TRUE(zapis_rozr(correction("2", -100, "1")));
    // The 100 is given back to the contractor, which closes the correction.
    pay(-100);
    // The repayment stays with the replaced correction: -120 + 100 = -20.
    console.answer("Zasta`pic`"_t);
    ASSERT_TRUE(zapis_rozr(correction("2", -120, "1")));
    EXPECT_EQ(rozrach.do_zaplaty(), zl(-20));
    EXPECT_EQ(rozrach.count(), 2u);

    // Sent without questions, the same correction replaces the old one and its payment no longer
    // counts, so the whole -120 is open.
    auto sent_again = correction("2", -120, "1"); // with its payments, by another program
    sent_again.ask = false;
    ASSERT_TRUE(zapis_rozr(sent_again));
    EXPECT_EQ(rozrach.do_zaplaty(), zl(-120));
}

TEST_F(Registration, GivesTheInvoiceBackADeletedPaymentOfItsCorrection)
{
    // The positive correction is paid by itself, with 200. Turned into -100 it has 300 to give,
    // its own 100 and the payment, and the invoice takes this: 1000 - 300 = 700.
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 1000)) && zapis_rozr(correction("K1", 200, "1")));
    pay(200);
    ASSERT_TRUE(zapis_rozr(in_place_of_current(correction("K1", -100, "1"))));
    ASSERT_EQ(documents(), "1/2024 700, K1/2024 0");

    Transaction change;
    // The document is locked before its payment is looked up, and the payment before it is erased,
    // so that neither changes meanwhile. With the 200 gone the invoice gets them back: 700 + 200 =
    // 900.
    ASSERT_TRUE(change.lock(rozrach) && payments_of(rozrach, platnosc).first() && change.lock(platnosc));
    ASSERT_TRUE(erase_payment(change, platnosc, rozrach) && change.commit());
    EXPECT_EQ(documents(), "1/2024 900, K1/2024 0");
}

TEST_F(Registration, AsksAboutACorrectionOfAnUnknownDocument)
{
    // Enter takes the proposed refusal. After "Tak" the correction is written without a base, and
    // its whole -100 is open.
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
    // The second of the three meets a registered document. When the user gives up there, the first
    // must not remain either, so the count stays 1.
    const std::vector documents{entry("Fa ", "1", 10), entry("Fa ", "2", 20), entry("Fa ", "3", 30)};
    console.press({key::esc}); // the second one is not to be replaced
    EXPECT_FALSE(zapis_rozr(documents));
    EXPECT_EQ(rozrach.count(), 1u);

    // Three documents could use the prepayment, yet one "Nie" is enough. Afterwards rozrach stands
    // on the first document of the list.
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
    // An empty contractor makes the entry fail, and the earlier document must not be deleted
    // before the new one is accepted.
    changed.kontrahent = "     0";
    console.press({key::enter});
    EXPECT_FALSE(zapis_rozr(changed));
    EXPECT_TRUE(find("1")) << "nothing is lost";
    changed.kontrahent = "     2";
    ASSERT_TRUE(zapis_rozr(changed));
    EXPECT_FALSE(find("1"));
    EXPECT_TRUE(find("2"));
}

TEST_F(Registration, KeepsPaymentsAndCorrectionsThroughARenumbering)
{
    auto invoice = entry("Fa ", "1", 246);
    invoice.kw_podatku = zl(46);
    ASSERT_TRUE(zapis_rozr(invoice));
    // The payment leaves 123 of the 246. K1 takes these, -77 is left of its 200, and the repayment
    // of 70 brings that to -7.
    pay(123, 23);
    ASSERT_TRUE(zapis_rozr(correction("K1", -200, "1")));
    pay(-70);
    ASSERT_EQ(documents(), "1/2024 0, K1/2024 -7");
    // Finds the document first, as in_place_of_current() takes the one rozrach stands on.
    const auto renumber = [&](std::string_view from, std::string_view to) {
        ASSERT_TRUE(find(from));
        invoice.nr_dowodu = to;
        EXPECT_TRUE(zapis_rozr(in_place_of_current(invoice)));
    };
    // The renumbered invoice stands after K1, but neither amount has changed: payment and
    // correction have followed it.
    renumber("1", "2");
    EXPECT_EQ(documents(), "K1/2024 -7, 2/2024 0");
    ASSERT_TRUE(find("K1", "Kf "));
    ASSERT_TRUE(zapis_rozr(in_place_of_current(correction("K2", -200, "2"))));
    EXPECT_EQ(platnosc.count(), 2u);
    EXPECT_EQ(documents(), "2/2024 0, K2/2024 -7");

    ASSERT_TRUE(zapis_rozr(entry("Fa ", "3", 500)));
    pay(100);
    // Fa 3 has 400 left and gets 246 - 123 from the other invoice. Of the 200 of the correction 70
    // was paid back, so 130 is set off, now in full: 393 is to be paid.
    console.answer("Pol`a`czyc`"_t);
    renumber("2", "3");
    EXPECT_EQ(platnosc.count(), 3u);
    EXPECT_EQ(to_pay("3"), zl(500 - 100 + 246 - 123 - 130));
}

TEST_F(Registration, TakesACorrectionOffARenumberedInvoiceThatWasTakenOffItsNamesake)
{
    // When K1 is registered there is one invoice 7, that of 2023, and it is lowered to 900. The
    // later one of 2024 does not draw the correction to itself.
    ASSERT_TRUE(zapis_rozr(of_year(2023, entry("Fa ", "7", 1000))) && zapis_rozr(correction("K1", -100, "7")));
    ASSERT_TRUE(zapis_rozr(of_year(2024, entry("Fa ", "7", 500))));
    ASSERT_EQ(documents(), "7/2023 900, K1/2024 0, 7/2024 500");
    // The renumbering takes K1 along to Fa 8. The invoice of 2023 gets its 100 back, and the 100
    // is taken off the renumbered one.
    ASSERT_TRUE(zapis_rozr(in_place_of_current(of_year(2024, entry("Fa ", "8", 500)))));
    EXPECT_EQ(documents(), "7/2023 1000, K1/2024 0, 8/2024 400");
}

TEST_F(Registration, KeepsTheTiesOfInterestThroughARenumbering)
{
    // Also moves rozrach to the document it finds, and the edits below count on that. "gone" tells
    // a missing document from one without a note.
    const auto mark_of = [](std::string_view number) { return find(number) ? trim(rozrach.nr_noty()) : "gone"; };
    // A document of interest names the invoice it is charged for, as a correction does, so the
    // same helper builds it.
    auto interest = correction("O1", 5, "1");
    interest.dokument = "Oo ";
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 100)));
    // The invoice is marked as charged by the note N1. This and the other ties are set on stored
    // records, so an edit has to bring them over by itself.
    change(rozrach, {{"dok_noty", "No "}, {"nr_noty", "N1"}, {"opis", "pilne"}});
    ASSERT_TRUE(zapis_rozr(interest));
    change(rozrach, {{"odsetki", "za maj"}});
    interest.nr_dowodu = "O2";
    ASSERT_TRUE(zapis_rozr(in_place_of_current(interest)));
    EXPECT_EQ(trim(rozrach.odsetki()), "za maj");

    ASSERT_TRUE(zapis_rozr(entry("No ", "N1", 3)));
    change(rozrach, {{"opis", "wiersze"}});
    // The note changes its number, and the mark on the invoice has to follow it to N2.
    ASSERT_TRUE(zapis_rozr(in_place_of_current(entry("No ", "N2", 3))));
    EXPECT_EQ(trim(rozrach.opis()), "wiersze");
    EXPECT_EQ(mark_of("1"), "N2");

    // The check before has left rozrach on Fa 1, so this one is renumbered. It keeps its mark, and
    // the document of interest now names 2 as its base.
    ASSERT_TRUE(zapis_rozr(in_place_of_current(entry("Fa ", "2", 100))));
    EXPECT_EQ(mark_of("2"), "N2");
    EXPECT_TRUE(find("O2", "Oo ") && trim(rozrach.nr_dow_r()) == "2");

    // Registering Fa 3 has moved rozrach, so Fa 2 is found again before it is joined with 3. The
    // mark passes to the joined document.
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "3", 100)) && find("2"));
    console.answer("Pol`a`czyc`"_t);
    ASSERT_TRUE(zapis_rozr(in_place_of_current(entry("Fa ", "3", 100))));
    EXPECT_EQ(mark_of("3"), "N2");

    // Fa 3 goes to another contractor: the mark of the note is dropped, but the description stays
    // with the document.
    auto of_another = in_place_of_current(entry("Fa ", "4", 200));
    of_another.kontrahent = "     2";
    ASSERT_TRUE(zapis_rozr(of_another));
    EXPECT_EQ(mark_of("4"), "") << "the note has charged somebody else";
    EXPECT_EQ(trim(rozrach.opis()), "pilne");
}

}
