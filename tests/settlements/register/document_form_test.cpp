/*
 * Drives the document form through a scripted console and checks what the register, its payments
 * and the journal hold afterwards. Keys, expected messages and looks are queued before
 * dodaj_nowy(), edit_document() or copy_document() is called, because these return only when the
 * form is left; the queue must therefore follow the order of the form's questions. Editing and
 * copying act on the record where the shared rozrach stands, and find() and to_pay() move it, so
 * their order matters. The later fixtures add a paid invoice, a second station or a correction to
 * the plain form.
 */
#include "settlements/register/document_form.h"

#include "currency/rate_entry.h"
#include "settlements/payments/payments_of_document.h"
#include "suite/settings/settlement_settings.h"
#include "tables/waluty.h"
#include "tests/accounting/posting/journal.h"
#include "tests/settlements/register.h"
#include "tests/support/meanwhile.h"
#include "tests/support/records.h"

using namespace dorva;

namespace {

struct DocumentForm : Register {
    DocumentForm() { p_query = 1; } // the form asks only what it must

    // Types into the items of the form, from the current one on; what is not given stays.
    DocumentForm& fill(std::initializer_list<std::string_view> items)
    {
        // An empty item is just an Enter: {"", "3"} passes over the type and changes the number.
        for (const std::string_view item : items)
            console.type(item).press({key::enter});
        return *this;
    }

    // Saves without the form. The day of receipt is set because the form refuses one before the
    // date of the document, and these entries are edited later.
    static bool add(std::string_view symbol, std::string_view number, double value)
    {
        SettlementEntry document = entry(symbol, number, value);
        document.data_wpl = document.data_dok;
        return zapis_rozr(document);
    }
    // All three rates are equal, so results do not depend on which of them is used.
    static void add_rate(std::string_view currency, double rate)
    {
        table::Waluty record;
        ASSERT_TRUE(store(record,
                          {{.currency = std::string{currency}, .day = {2024, 5, 15}, .buy = rate, .sell = rate, .middle = rate}},
                          true));
    }
};

TEST_F(DocumentForm, AddsAReceivable)
{
    // These twelve items are the whole form for a type in zloty, so the last Enter leaves it.
    // Tests that stop earlier press ctrl_w; a type in foreign currency has one item more.
    fill({"Fa", "1/05/24", "10052024", "Kowalski", "1230", "230"}) // and, behind currency and dates, the form of payment
        .fill({"", "", "", "", "przelew", "za maj"});
    dodaj_nowy("s");
    ASSERT_TRUE(find("1/05/24"));
    EXPECT_EQ(rozrach.kontrahent(), "     1");
    EXPECT_EQ(rozrach.wartosc(), zl(1230));
    EXPECT_EQ(rozrach.kw_pod_doz(), zl(230));
    EXPECT_EQ(rozrach.waluta(), "PLN");
    EXPECT_EQ(rozrach.data_wpl(), Date(2024, 5, 15)) << "the working date";
    EXPECT_EQ(rozrach.data_plat(), Date(2024, 5, 24)) << "two weeks after the document";
    EXPECT_EQ(trim(rozrach.forma_plat()), "przelew");
    EXPECT_EQ(trim(rozrach.uwagi()), "za maj");
}

TEST_F(DocumentForm, ProposesTheDueDateUntilTheUserTypesOne)
{
    // The look runs later, inside the form, so it takes a copy of `day`.
    const auto shows_due = [&](std::string_view day) {
        console.look([this, day] { EXPECT_NE(console.row(16).find(day), std::string::npos) << console.row(16); });
    };
    // Nine items bring the form to the due date, where the proposal can be seen before anything is
    // typed: 15 May and 14 days is 29 May.
    fill({"Fa", "1", "", "Kowalski", "100", "", "", "", ""});
    shows_due("29.05.2024");
    sees("Kontrahent: Kowalski   Nazwa: Kowalski");
    console.go_to("Data:");
    // Seven items from the date on lead to the due date again, now 1 May and 14 days.
    fill({"01052024", "", "", "", "", "", ""});
    shows_due("15.05.2024");
    fill({"31052024"});
    // Enter on the typed date must not bring the proposal back.
    console.go_to("Data pl`atnos`ci:"_t).press({key::enter, key::ctrl_w});
    dodaj_nowy("s");
    ASSERT_TRUE(find("1"));
    EXPECT_EQ(rozrach.data_plat(), Date(2024, 5, 31));
}

TEST_F(DocumentForm, RaisesTheDayOfReceiptOnlyWhileTheDocumentIsLater)
{
    // The mistyped year pushes the day of receipt to December 2025. Once the date is put right it
    // must come down again, to 28.12.2024, and not stay there.
    fill({"Fa", "1", "28122025", "Kowalski", "100", "", "", "", "", ""}).console.go_to("Data:"); // a slip, seen at the end
    fill({"28122024"}).console.press({key::ctrl_w});
    dodaj_nowy("s");
    ASSERT_TRUE(find("1"));
    EXPECT_EQ(rozrach.data_wpl(), Date(2024, 12, 28)) << "it cannot have come earlier";

    // Here the user has typed the day of receipt. A document of 10 January pushes it up, but with
    // 30 December it has to return to 5 January.
    console.go_to("Data wpl`ywu:"_t).type("05012025").press({key::enter}).go_to("Data:");
    fill({"10012025"}).console.go_to("Data:");
    fill({"30122024"}).console.press({key::ctrl_w});
    edit_document(rozrach);
    EXPECT_EQ(rozrach.data_wpl(), Date(2025, 1, 5)) << "as typed";
}

TEST_F(DocumentForm, TakesTheValueOfAForeignDocumentInItsCurrency)
{
    add_rate("EUR", 4.3);
    // The ninth item is the amount in currency; the fifth, in zloty, stays empty.
    fill({"Fe", "1", "", "Kowalski", "", "", "EUR", "", "1000", "", "", "", ""});
    dodaj_nowy("s");
    ASSERT_TRUE(find("1", "Fe "));
    EXPECT_EQ(rozrach.waluta(), "EUR");
    EXPECT_EQ(rozrach.do_zaplaty(), zl(1000));

    fill({"", "", "", "", "", "", "", "", "1200"}).console.press({key::ctrl_w});
    edit_document(rozrach);
    EXPECT_EQ(to_pay("1", "Fe "), zl(1200));
}

TEST_F(DocumentForm, LetsTheUserEnterAMissingRate)
{
    fill({"Fe", "1", "14052024", "Kowalski", "", "", "USD"}).is_told("Symbol waluty USD nie istnieje w bazie walut !"_t);
    console.answer("Tak");
    // Items of the rate form, which opens after "Tak". The line below continues in the document
    // form, behind the currency.
    fill({"", "", "3.90", "3.98"}).console.press({key::ctrl_w});
    fill({"", "100"}).console.press({key::ctrl_w});
    dodaj_nowy("s");
    EXPECT_EQ(to_pay("1", "Fe "), zl(100));
    table::Waluty rate;
    // The rate is stored for the day of the document, not for the working date, which is a day
    // later.
    EXPECT_TRUE(rate.by_currency_and_date.seek("USD", Date{2024, 5, 14}));
}

TEST_F(DocumentForm, RefusesWhatMakesNoSense)
{
    add_rate("EUR", 4.3);
    // The lists refer to arrays that live as long as `cases`. Copies of these rows kept any longer
    // would point to nothing.
    const struct {
        std::initializer_list<std::string_view> items;
        Text said;
    } cases[]{
        {{"Fa", "1", "", "Kowalski", "", "", "", "", "", "", "", ""}, "Wszystkie dane musza` byc` wypel`nione !"_t},
        {{"Fa", "1", "", "Kowalski", "1000000000", "", "", "", "", "", "", ""}, "Przekroczenie zakresu liczb"_t},
        {{"Fa", "1", "", "Kowalski", "1", "", "", "", "14052024"}, "Data wpl`ywu musi byc` wie`ksza lub ro`wna"_t},
        {{"Fa", "1", "", "Kowalski", "1", "", "", "", "", "14052024"}, "Data pl`atnos`ci musi byc` wie`ksza lub ro`wna"_t},
        {{"Fe", "1", "", "Kowalski", "1", "", "EUR", "", "1", "", "", "", ""}, "Nalex`y jedna` z kwot wyzerowac` !"_t},
        {{"Fr", "12345678901234567890123"}, "Numer dokumentu ratalnego mox`e miec` najwyx`ej 22 znaki !"_t},
    };
    // Each row breaks one rule: no value, a value too large, a receipt and a due date one day
    // before the document, amounts in both currencies, and a number of 23 characters. Esc then
    // leaves the form, and the count at the end shows that nothing was saved.
    for (const auto& [items, said] : cases) {
        fill(items).is_told(said);
        console.press({key::esc});
        dodaj_nowy("s");
    }
    fill({"Fa", "1", "", "Kowalski", "1", "", "EUR"}).is_told("nie jest dewizowy");
    console.look([&] { EXPECT_NE(console.row(12).find("PLN"), std::string::npos) << "the type is for zloty"; });
    console.press({key::esc});
    dodaj_nowy("s");
    EXPECT_EQ(rozrach.count(), 0u);
}

TEST_F(DocumentForm, LeadsToWhatIsMissing)
{
    // There is no go_to() here: the texts land in the right items only if the form itself moves to
    // what is missing after each message.
    fill({"Fa", "1"}).console.press({key::ctrl_w, key::enter}).type("Kowalski").press({key::ctrl_w, key::enter}).type("100");
    console.press({key::ctrl_w});
    dodaj_nowy("s");
    EXPECT_EQ(to_pay("1"), zl(100));
}

TEST_F(DocumentForm, OffersTheTypesOfTheSide)
{
    // "Fa" belongs to the other side, so Enter opens the list of types instead of accepting it.
    console.type("Fa")
        .press({key::enter})
        .look([&] {
            EXPECT_TRUE(console.shows("Faktura obca"));
            EXPECT_TRUE(console.shows("Korekta \xB3 Zakup    \xB3 Dewizowy"));
            EXPECT_FALSE(console.shows("Faktura VAT")) << "a receivable";
            EXPECT_FALSE(console.shows("Kasa wyda")) << "a payment";
        })
        .type("F")
        .press({key::enter})
        .look([&] { EXPECT_TRUE(console.shows("Dokument: Fo")); })
        .press({key::esc});
    dodaj_nowy("z");
}

TEST_F(DocumentForm, WarnsWhenACopyKeepsItsNumber)
{
    ASSERT_TRUE(add("Fa ", "1", 100));
    fill({"", ""}).is_told("Wprowadzany numer dokumentu jest taki sam");
    fill({"", "Nowak   ", "50"}).console.press({key::ctrl_w});
    // The first ctrl_w ends in this message and saves nothing. The second brings a question, and
    // "Nie" lets the copy keep its number.
    is_told("W roku 2024 wprowadzono jux` dokument o takim numerze."_t); // back to the form
    console.press({key::ctrl_w}).answer("Nie");
    copy_document(rozrach);
    EXPECT_EQ(rozrach.kontrahent(), "     2");
    EXPECT_EQ(rozrach.wartosc(), zl(50));
    EXPECT_EQ(rozrach.count(), 2u);

    ASSERT_TRUE(add("Fo ", "1", 100));
    // No message is queued, so the same number under another supplier must be saved at once.
    fill({"", "", "", "Nowak   ", "50"}).console.press({key::ctrl_w});
    copy_document(rozrach);
    EXPECT_EQ(rozrach.count(), 4u) << "another supplier has numbers of his own";
}

// Fa 1 is added last, so the payment of 40 goes to it and rozrach stands on it when a test begins.
// It has 60 left to pay; Fa 2 has 500 and no payment.
struct EditedDocument : DocumentForm {
    EditedDocument()
    {
        EXPECT_TRUE(add("Fa ", "2", 500));
        EXPECT_TRUE(add("Fa ", "1", 100));
        pay(40);
    }
};

TEST_F(EditedDocument, KeepsItsPayments)
{
    fill({"", "", "", "", "200"}).console.press({key::ctrl_w});
    edit_document(rozrach);
    EXPECT_EQ(to_pay("1"), zl(160)) << "it is not offered to be joined with itself";
    EXPECT_EQ(rozrach.count(), 2u);
}

TEST_F(EditedDocument, CanLoseItsDateOfSale)
{
    console.go_to("Data sprzedax`y:"_t).type("10052024").press({key::ctrl_w});
    edit_document(rozrach);
    EXPECT_EQ(rozrach.data_sp(), Date(2024, 5, 10));
    // Eight blanks wipe out the date, whereas an empty item would leave it.
    console.go_to("Data sprzedax`y:"_t).type("        ").press({key::ctrl_w});
    edit_document(rozrach);
    EXPECT_TRUE(rozrach.data_sp.empty());
}

TEST_F(EditedDocument, IsRemovedOrKeptUnderAnotherName)
{
    change(rozrach, {{"dok_noty", "No "}, {"nr_noty", "N1"}});
    // "Powro`t" leads back to the form with the new number still in it, so the second ctrl_w asks
    // again.
    fill({"", "3"}).console.press({key::ctrl_w}).answer("Powro`t"_t).press({key::ctrl_w});
    sees("Zmieniono numer dokumentu.").answer("Nie");
    edit_document(rozrach);
    EXPECT_EQ(to_pay("1"), zl(60)) << "kept";
    // The payment of 40 stays with Fa 1, so the second entry owes the full 100.
    EXPECT_EQ(to_pay("3"), zl(100));
    EXPECT_TRUE(rozrach.nr_noty.empty()) << "no note has charged the second entry";

    // to_pay() has left rozrach on 3, and the next edit is meant for 1.
    find("1");
    fill({"", "4"}).console.press({key::ctrl_w, key::enter});
    edit_document(rozrach);
    EXPECT_FALSE(find("1"));
    // This also puts rozrach on 4, which is edited next.
    EXPECT_EQ(to_pay("4"), zl(60)) << "its payment has followed";

    fill({"", "", "", "Nowak   "}).console.press({key::ctrl_w});
    sees("Jego zapl`aty zostana` usunie`te."_t).press({key::enter});
    edit_document(rozrach);
    EXPECT_EQ(to_pay("4"), zl(100));
    EXPECT_EQ(platnosc.count(), 0u);
}

TEST_F(DocumentForm, LeavesOnePostingForEachDocumentOfTheRegister)
{
    Journal::keep_full_accounts();
    // The last step moves a document to 2023, and that year needs an account of its own.
    Journal::add_account("201", {{"rok", "2023"}, {"rozrach", "T"}, {"kontrahent", "     1"}});
    rr_fk = 1;
    put<table::Opis>({{"opis", "   1"}, {"opis_zdarz", "Faktury"}});
    // Queues the dialog that a posting without a schema goes through. Each save in this test posts
    // once and needs it once, after the keys of the form.
    const auto post = [&] {
        is_told("Brak zdefiniowanych schemato`w"_t);
        console.press({key::enter, key::enter, key::esc}); // the event, its detail, no lines by hand
    };
    const auto edit = [&](std::string_view number) {
        post();
        ASSERT_TRUE(find(number));
        edit_document(rozrach);
    };
    fill({"Fa", "1", "", "Kowalski", "100"}).console.press({key::ctrl_w});
    post();
    dodaj_nowy("s");

    fill({"", "2"}).console.press({key::ctrl_w}).answer("Tak");
    edit("1");
    // "Tak" removes Fa 1 from the register, and its posting must go with it.
    EXPECT_THAT(Journal::documents(), ElementsAre("Fa 2: 201 w 100.00"));

    fill({"", "3"}).console.press({key::ctrl_w}).answer("Nie");
    edit("2");
    EXPECT_THAT(Journal::documents(), ElementsAre("Fa 2: 201 w 100.00", "Fa 3: 201 w 100.00")) << "kept";

    fill({"", "", "15122023"}).console.press({key::ctrl_w});
    edit("3");
    EXPECT_EQ(rozrach.data_dok(), Date(2023, 12, 15));
    EXPECT_THAT(Journal::documents(), ElementsAre("Fa 2: 201 w 100.00", "Fa 3: 201 w 100.00")) << "moved to another year";
}

TEST_F(DocumentForm, PostsTheCurrencyAmountOfADocumentTypedInZloty)
{
    Journal::keep_full_accounts();
    rr_fk = 1;
    add_rate("EUR", 4.3);
    put<table::Opis>({{"opis", "   1"}, {"opis_zdarz", "Faktury"}});
    // The amount is given in zloty, as the fifth item, and the currency amount is left to the
    // form: 4300 / 4.3 = 1000.
    fill({"Fe", "1", "", "Kowalski", "4300", "", "EUR"}).console.press({key::ctrl_w});
    is_told("Brak zdefiniowanych schemato`w"_t);
    console.press({key::enter, key::enter, key::esc});
    dodaj_nowy("s");
    EXPECT_EQ(to_pay("1", "Fe "), zl(1000));
    table::FkPoz line;
    ASSERT_TRUE(line.all().first());
    EXPECT_EQ(line.kwota(), zl(4300));
    EXPECT_EQ(line.wart_w_dew(), zl(1000));
}

TEST_F(EditedDocument, StaysInItsFormWhenTheSaveIsRefused)
{
    SettlementEntry namesake = entry("Fa ", "1", 7);
    namesake.data_dok = {2023, 1, 1};
    // Saving the namesake moves rozrach, so find() must bring it back to the entry of 2024, which
    // has the payment.
    ASSERT_TRUE(zapis_rozr(namesake) && find("1"));
    fill({"", "", "15122023", "", "200"}).console.press({key::ctrl_w});
    // Moving to 2023 meets the namesake there. After "Rezygnacja" the form still has the 200 typed
    // before, so with the date put right 200 - 40 = 160 is left to pay.
    sees("roku: 2023").answer("Rezygnacja").go_to("Data:").type("14052024").press({key::ctrl_w});
    edit_document(rozrach);
    EXPECT_EQ(to_pay("1"), zl(160));
}

// Another station acts while the user waits at the form or at its question.
struct TwoStations : EditedDocument {
    // Queues the work among the keys, so its place in the script is the moment it happens: before
    // the items it runs as the form opens, after ctrl_w while a question waits.
    void meanwhile(const std::function<bool()>& work) { test::meanwhile(console, work); }
    void edit(std::string_view number)
    {
        ASSERT_TRUE(find(number));
        edit_document(rozrach);
    }
    // A number that is not found gives false and pays nothing; otherwise the comma makes the
    // result true after the payment.
    static bool pays(std::string_view number) { return find(number) && (pay(10), true); }
};

TEST_F(TwoStations, APaymentStopsNoEdit)
{
    meanwhile([] { return pays("1"); });
    fill({"", "", "", "", "200"}).console.press({key::ctrl_w});
    edit("1");
    // Both the new value and the other station's payment count: 200 - 40 - 10.
    EXPECT_EQ(to_pay("1"), zl(150));
}

TEST_F(TwoStations, APaymentDoesNotGoUntold)
{
    fill({"", "", "", "Nowak   "}).console.press({key::ctrl_w});
    // The question was put when Fa 2 had no payments. An answer to it must not delete one that
    // came since, so the form reports the change, and the next ctrl_w mentions the payments.
    meanwhile([] { return pays("2"); });
    console.press({key::enter});
    is_told(changed_meanwhile).press({key::ctrl_w});
    sees("Jego zapl`aty zostana` usunie`te."_t).answer("Powro`t"_t).press({key::esc});
    edit("2");
    EXPECT_EQ(to_pay("2"), zl(490));
}

TEST_F(TwoStations, ADeletedDocumentDoesNotComeBack)
{
    for (const std::string_view number : {"1", "2"}) {
        meanwhile([=] { return find(number) && kasuj_rekord(rozrach); });
        // Invoice 1 is saved unchanged, invoice 2 under a new number. Neither way may bring back
        // the deleted entry.
        if (number == "1")
            console.press({key::ctrl_w});
        else
            fill({"", "3"}).console.press({key::ctrl_w}).answer("Tak");
        is_told(changed_meanwhile).press({key::esc});
        edit(number);
    }
    EXPECT_EQ(rozrach.count(), 0u);
}

TEST_F(TwoStations, AMergedAmountIsNotUndone)
{
    meanwhile([] {
        auto more = entry("Fa ", "2", 50);
        // Joined without a question: 500 + 50 = 550. Saving the open form would put the old 500
        // back.
        more.ask = false;
        return zapis_rozr(more);
    });
    console.press({key::ctrl_w});
    is_told(changed_meanwhile).press({key::esc});
    edit("2");
    EXPECT_EQ(to_pay("2"), zl(550));
}

TEST_F(TwoStations, AnInvoiceOfADeletedContractorStaysInItsForm)
{
    fill({"Fa", "5", "", "Nowak", "123", "23"});
    // Queued behind the items, so the form has already accepted Nowak when he is deleted, and only
    // the save can notice it.
    meanwhile([] { return kontrahe.by_number.seek(p_przds, "     2") && erase_record(kontrahe); });
    console.press({key::ctrl_w});
    is_told("Kontrahent Nowak zostal` usunie`ty"_t).go_to("Kontrahent:").type("Kowalski").press({key::ctrl_w});
    dodaj_nowy("s");
    EXPECT_EQ(to_pay("5"), zl(123));
    EXPECT_EQ(rozrach.kontrahent(), "     1");
}

// The correction of -30 is taken off its invoice, which leaves 70 of 100 to pay. It is saved last,
// so rozrach stands on it when a test begins.
struct Correction : DocumentForm {
    Correction()
    {
        EXPECT_TRUE(add("Fa ", "1", 100));
        auto document = correction("K1", -30, "1");
        document.data_wpl = document.data_dok;
        EXPECT_TRUE(zapis_rozr(document));
    }
};

TEST_F(Correction, IsTakenOffItsBaseAnew)
{
    fill({"", "", "", "", "-50"}).console.press({key::ctrl_w}).look([&] {
        EXPECT_NE(console.row(16).find("Dokument: Fa            Numer dokumentu: 1 "), std::string::npos) << console.row(16);
    });
    console.press({key::enter});
    edit_document(rozrach);
    EXPECT_EQ(to_pay("K1", "Kf "), zero_zl);
    // The old -30 is given back first: 100 - 50 = 50, not 70 - 50 = 20.
    EXPECT_EQ(to_pay("1"), zl(50));
}

TEST_F(Correction, FollowsItsRenumberedBase)
{
    ASSERT_TRUE(find("1"));
    fill({"", "2"}).console.press({key::ctrl_w}).answer("Tak");
    edit_document(rozrach);
    ASSERT_TRUE(add("Fa ", "1", 500));
    EXPECT_EQ(to_pay("1"), zl(500)) << "it has only inherited the number";
    EXPECT_EQ(to_pay("2"), zl(70));

    // rozrach stands on Fa 2 after to_pay(). Once that is Nowak's, Kowalski's correction has no
    // base: the invoice owes 100 again and the correction its own -30.
    fill({"", "", "", "Nowak   "}).console.press({key::ctrl_w});
    console.answer("Tak");
    edit_document(rozrach);
    EXPECT_EQ(to_pay("2"), zl(100)) << "the correction is another contractor's";
    EXPECT_EQ(to_pay("K1", "Kf "), zl(-30));
}

TEST_F(Correction, GetsABaseInItsOwnCurrency)
{
    add_rate("EUR", 4.3);
    fill({"Fe", "E1", "", "Kowalski", "", "", "EUR", "", "1000"}).console.press({key::ctrl_w});
    dodaj_nowy("s");
    // Puts the register on an invoice in zloty, which must not get into the list of bases for a
    // correction in euro.
    find("1"); // whatever the register stands on

    fill({"Ke", "KE1", "", "Kowalski", "", "", "EUR", "", "-300"}).console.press({key::ctrl_w, key::enter});
    console
        .look([&] {
            EXPECT_TRUE(console.shows("Fe E1"));
            EXPECT_FALSE(console.shows("Fa 1"));
        })
        .press({key::enter});
    dodaj_nowy("s");
    EXPECT_EQ(to_pay("KE1", "Ke "), zero_zl);
    EXPECT_EQ(rozrach.nr_dow_r(), fit("E1", 50));
    EXPECT_EQ(to_pay("E1", "Fe "), zl(700));
    console.look([&] { EXPECT_TRUE(console.shows("Ke KE1")); }).press({key::esc});
    // rozrach stands on E1 since the last to_pay(). The list of its corrections is looked at and
    // left, and rozrach must still be there.
    podl_kor(rozrach);
    EXPECT_EQ(trim(rozrach.nr_dowodu()), "E1");
}

TEST_F(Correction, IsNotOlderThanItsBase)
{
    // One day before the base, which is of 15 May. The refused edit leaves the 30 taken off, so 70
    // remains.
    fill({"", "", "14052024"}).console.press({key::ctrl_w, key::enter});
    is_told("Data korekty nie mox`e byc` wczes`niejsza nix` data dokumentu !"_t);
    console.press({key::esc});
    edit_document(rozrach);
    EXPECT_EQ(to_pay("1"), zl(70));

    fill({"Kf", "K2", "14052024", "Kowalski", "-20"}).console.press({key::ctrl_w, key::f2, key::enter, key::enter});
    is_told("Data korekty nie mox`e byc` wczes`niejsza nix` data dokumentu !"_t);
    console.press({key::esc});
    dodaj_nowy("s");
    EXPECT_EQ(to_pay("1"), zl(70));
}

TEST_F(DocumentForm, AsksBeforeACorrectionLowersANamesakeOfThePickedInvoice)
{
    const auto lowered = [] {
        // A table of its own, because this also runs while the form is open and must not move
        // rozrach.
        table::Rozrach invoice;
        Lines to_pay;
        for (Range all = invoice.by_number.range(p_przds, p_zkld, "s", "Fa "); all.next();)
            to_pay.push_back(str(invoice.do_zaplaty()));
        return join(to_pay, " ");
    };
    auto older = entry("Fa ", "7", 1000), newer = entry("Fa ", "7", 500);
    older.data_dok = {2023, 12, 20};
    newer.data_dok = {2024, 1, 10};
    ASSERT_TRUE(zapis_rozr({older, newer}));

    // Picks the older invoice, but a correction dated 15 May would lower the newer one, so the
    // form names both. The look shows that nothing has been lowered yet.
    fill({"Kf", "K1", "", "Kowalski", "-100"}).console.press({key::ctrl_w, key::enter, key::enter});
    sees("Fa 7 z dnia 20.12.2023,");
    is_told("Fa 7 z dnia 10.01.2024 !").look([&] { EXPECT_EQ(lowered(), "1000 500"); });
    console.press({key::ctrl_w, key::f2, key::down, key::enter, key::enter}); // the one that it does lower
    dodaj_nowy("s");
    EXPECT_EQ(lowered(), "1000 400");

    // On 5 January the invoice of 10 January does not exist yet, so the older one is lowered and
    // the newer gets its 100 back.
    fill({"", "", "05012024"}).console.press({key::ctrl_w, key::f2, key::enter, key::enter}); // picks the older one
    edit_document(rozrach);
    EXPECT_EQ(lowered(), "900 500");

    fill({"", "", "15052024"}).console.press({key::ctrl_w, key::enter}); // the date alone moves it
    sees("Fa 7 z dnia 10.01.2024 !").answer("Tak");
    edit_document(rozrach);
    EXPECT_EQ(lowered(), "1000 400");
}

TEST_F(Correction, CanDoWithoutABase)
{
    // Esc leaves the list of bases without a choice, and "Pomina`c`" saves the correction alone.
    fill({"Kf", "K2", "", "Kowalski", "-20", "", "", "", "", ""}).console.press({key::ctrl_w, key::esc}).answer("Pomina`c`"_t);
    dodaj_nowy("s");
    EXPECT_EQ(to_pay("K2", "Kf "), zl(-20));
    EXPECT_EQ(to_pay("1"), zl(70));
}

TEST_F(DocumentForm, RegistersInstalments)
{
    fill({"Fr", "7/2024", "", "Kowalski", "1000", "187", "", "", "", "31052024"}).console.press({key::ctrl_w});
    console.type("3").press({key::enter});
    dodaj_nowy("s");
    // 1000 does not divide by 3, and the first instalment takes the odd zloty: 334 + 333 + 333.
    EXPECT_EQ(to_pay("7/2024:01", "Fr "), zl(334)) << "whole zloty";
    EXPECT_EQ(to_pay("7/2024:02", "Fr "), zl(333));
    // Read from the second instalment, where to_pay() has put rozrach. The first is due on 31 May,
    // and June has no 31st.
    EXPECT_EQ(rozrach.data_plat(), Date(2024, 6, 30));
    EXPECT_EQ(to_pay("7/2024:03", "Fr "), zl(333));
    EXPECT_EQ(rozrach.count(), 3u);
}

TEST_F(DocumentForm, LeavesNoRestOfASaleThatIsEnteredAgain)
{
    // An empty count stands for Esc at the question for instalments, which keeps the sale in one
    // piece.
    const auto sale = [&](std::string_view number, std::string_view day, std::string_view count) -> ScriptedConsole& {
        fill({"Fr", number, day, "Kowalski", "1200", "200"}).console.press({key::ctrl_w});
        return count.empty() ? console.press({key::esc}) : console.type(count).press({key::enter});
    };
    // Seven entries: four of sale 9, one of 8 and two of 91. The number 91 begins like 9 but must
    // not be counted with it.
    for (const auto& [number, count] : {std::pair{"9", "4"}, {"8", ""}, {"91", "2"}}) {
        sale(number, "", count);
        dodaj_nowy("s");
    }
    // The last column is what would be left over: two instalments in place of four leave 9:03 and
    // 9:04, while an undivided sale replaces none of the four.
    const std::string_view refused[][3]{{"9", "2", "9:03, 9:04"}, {"9", "1", "9:01, 9:02, 9:03, 9:04"}, {"8", "2", " 8 "}};
    for (const auto& [number, count, left] : refused) {
        sale(number, "", count);
        sees("wczes`niejsze zapisy tego dokumentu"_t);
        is_told(left).press({key::esc});
        dodaj_nowy("s");
    }
    EXPECT_EQ(rozrach.count(), 7u);

    // Two instalments are replaced and a third is new, which makes eight entries.
    sale("91", "", "3").press({key::enter, key::enter}); // both are replaced
    dodaj_nowy("s");
    // A sale of 2023 does not touch the four of 2024, so it is saved without a message and adds
    // two, ten in all.
    sale("9", "15052023", "2");
    dodaj_nowy("s");
    ASSERT_TRUE(find("9:03", "Fr "));
    fill({"", "", "", "350"}).console.press({key::ctrl_w});
    edit_document(rozrach);
    EXPECT_EQ(to_pay("9:03", "Fr "), zl(350));
    EXPECT_EQ(rozrach.count(), 10u);
}

TEST_F(DocumentForm, OffersTheDocumentToTheBook)
{
    _brv_vivuvu = true;
    p_vivuvu = true;
    fill({"Fa", "1", "", "Kowalski", "100"}).console.press({key::ctrl_w});
    console.look([&] { EXPECT_TRUE(console.shows("Czy zaksie`gowac` (ksie`ga prz.-roz.) dane ?"_t)); }).press({key::esc});
    dodaj_nowy("s");
    // No answer is queued for the second invoice, so with this setting it must be saved without
    // the question.
    rr_ksieg = 3;
    fill({"Fa", "2", "", "Kowalski", "100"}).console.press({key::ctrl_w});
    dodaj_nowy("s");
    EXPECT_EQ(rozrach.count(), 2u);
}
}
