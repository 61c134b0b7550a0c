/*
 * Exercises the division of one payment or cash document among the documents of a contractor, with
 * its VAT, its rest and its prepayment. Tests queue keys and answers in the order in which the
 * screens come up, then start zapl_rozr(), zaplata() or Dokum_kontr() and compare what was written
 * or is still owed. The entry `typed` is shared with the code under test and serves several runs
 * in some tests. Payments are saved while the screens are still open, so later steps of a script
 * already meet the effect of earlier ones.
 */
#include "settlements/payments/payment_allocation.h"

#include "settlements/payments/document_choice.h"
#include "settlements/payments/payment_screen.h"
#include "tables/kasa_obr.h"
#include "tests/settlements/payments/invoices.h"

using namespace dorva;

namespace {

constexpr Text amount_field = "Kwota  zapl`acona:"_t, carry_over = "Przenies`c`"_t, next_document = "Naste`pny dokument"_t,
               in_advance = "Przedpl`ata"_t;

// The list has the invoices in the order Fa 1, 2, 3, Fe 1, 2, 3.
struct Allocation : Invoices {
    ScriptedConsole& pick(std::string_view name)
    {
        // Fa 1 to 3 are rows 0 to 2 and Fe 1 to 3 are rows 3 to 5: "Fe 3" gives 3 + ('3' - '1') =
        // 5.
        const int row = name.starts_with("Fe") ? 3 + (name.back() - '1') : name.back() - '1';
        // The cursor may stand elsewhere in the list, so the steps are counted from the top.
        console.press({key::ctrl_page_up});
        for (int step = 0; step < row; ++step)
            console.press({key::down});
        return console.press({key::enter});
    }
    // Hides the pay() of the base, which pays without the form; tests that want that one write
    // Register::pay().
    ScriptedConsole& pay(std::string_view amount) { return console.go_to(amount_field).type(amount).press({key::ctrl_w}); }
    ScriptedConsole& pay_split(std::string_view amount, std::string_view vat)
    {
        return console.go_to(amount_field).type(amount).go_to("Kwota podatku:").type(vat).press({key::ctrl_w});
    }
    ScriptedConsole& refused(Text why) { return is_told(why); }
    ScriptedConsole& no_acknowledgement() { return sees("Czy drukowac` potwierdzenie"_t).answer("Nie"); }
    ScriptedConsole& leave_form() { return console.press({key::esc}).answer("Nie"); }

    // Stores a cash document that is not sent yet, status2 "N", and ties `typed` to it by its
    // number. Symbol and number name the document it pays; left empty, the user chooses.
    void book(double amount, std::string_view symbol = "", std::string_view number = "")
    {
        add(cash_document, {{"status2", "N"}});
        typed.cash_document = cash_document.number();
        typed.kwota = zl(amount);
        typed.waluta = "PLN";
        typed.dokument = symbol;
        typed.nr_dowodu = number;
    }
    void book_split(double amount, double vat, std::string_view number = "")
    {
        book(amount, "Fa ", number);
        typed.split_pay = true;
        typed.kw_podatku = zl(vat);
    }
    // Reads the record anew, as the status is changed by the payment code and not through this
    // cursor.
    bool is_sent() { return cash_document.go(typed.cash_document) && cash_document.status2() == "T"; }

    PaymentEntry typed{.oper_kier = "s", .kontrahent = "     1", .data_zapl = {2024, 5, 20}};
    table::KasaObr cash_document;
};

TEST_F(Allocation, GivesEachDocumentItsOwnRemark)
{
    console.answer("Zerazad");
    pick("Fa 1").go_to("Uwagi:").type("AAA");
    pay("250").answer(carry_over);
    no_acknowledgement();
    sees("150.00 PLN z 250.00 PLN").look([&] { EXPECT_EQ(owed(), "0 200 300") << "it is saved at once"; });
    console.answer(next_document).press({key::enter, key::enter}); // an empty symbol opens the list, which begins with Fa 2
    sees("Czy zapl`ata cal`ej kwoty dokumentu"_t).answer("Nie").type("BBB");
    // 120 of the 150 carried over, so 30 are left and become a prepayment with the remark typed
    // last.
    pay("120");
    no_acknowledgement();
    sees("pozostal`a kwota: 30.00"_t).answer(in_advance);
    no_acknowledgement();
    EXPECT_TRUE(zapl_rozr(typed));
    EXPECT_EQ(written(), "sFa1 100 PLN AAA, sFa2 120 PLN BBB, SPo 30 PLN BBB");
}

TEST_F(Allocation, AsksAboutAnOverpayment)
{
    console.answer("Zerazad");
    pick("Fa 1");
    // One grosz too much; going back puts the 100.00 still to pay into the field again.
    pay("100.01").answer("Powro`t do edycji"_t);
    sees("100.00");
    pay("150").answer("Dopus`cic`"_t);
    no_acknowledgement();
    EXPECT_TRUE(zapl_rozr(typed));
    EXPECT_EQ(owed(), "-50 200 300");
}

TEST_F(Allocation, KeepsToOneCurrencyAndOffersTheRestOnLeaving)
{
    console.answer("Zerazad");
    pick("Fe 3");
    pay("45").answer(carry_over);
    no_acknowledgement();
    sees("Czy rozliczyc` ro`x`nice kursowe ?"_t).answer("Nie").answer(next_document).press({key::f2});
    pick("Fa 1").answer("Tak").press({key::ctrl_w});
    refused("Niezgodnos`c` walut. Wybierz inny dokument !"_t).press({key::esc}).answer(in_advance);
    no_acknowledgement().answer("Nie");
    // False in spite of two stored payments, so the result does not tell whether something was
    // written.
    EXPECT_FALSE(zapl_rozr(typed));
    EXPECT_EQ(written(), "sFe3 30 EUR, SPo 15 EUR");
}

TEST_F(Allocation, PaysNoDocumentBeforeItsDay)
{
    typed.data_zapl = {2024, 5, 14};
    typed.dokument = "Fa ";
    typed.nr_dowodu = "1";
    console.answer("Zerazad");
    // The invoice dates from 15 May, a day after this payment.
    refused("Dla wybranego kontrahenta brak dok."_t);
    pay("10");
    refused("Data powstania dokumentu nie mox`e byc` po`z`niejsza"_t);
    leave_form();
    EXPECT_FALSE(zapl_rozr(typed));

    p_wcz_zap = true;
    console.answer("Zerazad").press({key::enter}).answer("Nie").press({key::ctrl_w}); // the amount typed before stays
    no_acknowledgement();
    EXPECT_TRUE(zapl_rozr(typed));
    EXPECT_EQ(written(), "sFa1 10 PLN");
}

TEST_F(Allocation, DividesAPaymentAmongMarkedDocuments)
{
    console.type("Kowalski").press({key::enter});
    sees("Kontrahent: Kowalski   Nazwa: Kowalski")
        .press({key::ctrl_w})
        .answer("Zerazad")
        .press({key::ins, key::ins, key::ins, key::enter});
    sees("Suma:          600.00").type("f").press({key::enter}).type("0").press({key::enter}); // the letter finds Fa 2
    refused("musi byc` wieksza od zera!"_t).type("200.01").press({key::enter});
    refused("nie mox`e byc` wie`ksza nix`         200.00zl`."_t).type("60").press({key::enter});
    // 600 less the 200 of Fa 2, plus the 60 typed for it.
    sees("Suma:          460.00").press({key::ctrl_w}).answer("Nie");
    no_acknowledgement();
    leave_form();
    zaplata("s");
    EXPECT_EQ(written(), "sFa1 100 PLN, sFa2 60 PLN, sFa3 300 PLN");
    // 73 is the VAT reference of Fa 3, which its payment must have taken over.
    EXPECT_EQ(trim(platnosc.by_vat_reference.seek(p_przds, p_zkld, "    73") ? platnosc.nr_dowodu() : ""), "3");
}

TEST_F(Allocation, PaysDocumentsMarkedInTheFormOnce)
{
    console.answer("Zerazad");
    pick("Fa 1");
    pay("650").answer(carry_over);
    no_acknowledgement().answer(next_document).press({key::f2, key::ins, key::ins, key::enter}).answer("Tak");
    no_acknowledgement();
    // 650 less 100 for Fa 1 and 500 for Fa 2 and Fa 3. The last 50 are then given up, and no
    // document is paid twice.
    sees("50.00 PLN z 650.00 PLN").answer(next_document);
    sees("Za dokument").press({key::esc}).answer("Rezygnacja").answer("Nie");
    zapl_rozr(typed);
    EXPECT_EQ(written(), "sFa1 100 PLN, sFa2 200 PLN, sFa3 300 PLN");
}

TEST_F(Allocation, ChecksTheVatOfASplitPayment)
{
    typed.split_pay = true;
    console.answer("Zerazad").answer("Nie");
    pick("Fa 1");
    pay_split("50", "60");
    refused("jest wie`ksza od kwoty zapl`ay (50.00)"_t);
    // Closing Fa 1 with 4 of its 10 VAT is refused, while half its amount with the same 4 is
    // accepted.
    pay_split("100", "4");
    refused("Transakcja niemox`liwa do wykonania!"_t);
    pay_split("50", "4");
    no_acknowledgement();
    EXPECT_TRUE(zapl_rozr(typed));

    // Fa 1 comes with what the first run left of it, 50 with VAT of 6.
    console.answer("Zerazad").answer("Tak").press({key::ins, key::ins, key::ins, key::enter}); // all of them whole
    no_acknowledgement();
    typed.dokument.clear();
    EXPECT_TRUE(zapl_rozr(typed));
    EXPECT_EQ(written(), "sFa1 50 PLN VAT 4, sFa1 50 PLN VAT 6, sFa2 200 PLN VAT 20, sFa3 300 PLN VAT 30");
}

TEST_F(Allocation, KeepsTheVatOfASplitPrepaymentWithinItsAmount)
{
    typed.split_pay = true;
    // The VAT must lie between 0 and the amount: for 100, both -1 and 101 are refused and 23 is
    // taken.
    console.answer(in_advance).type("100").go_to("Kwota podatku:").type("-1").press({key::enter});
    refused("mniejsza nix` ZERO"_t).type("101").press({key::enter});
    refused("wieksza nix` 100.00"_t).type("23").press({key::ctrl_w});
    no_acknowledgement();
    EXPECT_TRUE(zapl_rozr(typed));
    EXPECT_EQ(written(), "SPo 100 PLN VAT 23");
}

TEST_F(Allocation, OffersInterestOnALatePayment)
{
    typed.data_zapl = {2024, 6, 1};
    console.answer("Zerazad");
    pick("Fa 1").press({key::ctrl_w});
    no_acknowledgement();
    sees("Czy naliczac` odsetki dla wybranego rozrachunku ?"_t).answer("Nie");
    EXPECT_TRUE(zapl_rozr(typed));
}

TEST_F(Allocation, AsksAboutATransferBeforeThePrepaymentOfAPayable)
{
    typed.oper_kier = "z";
    console.answer(in_advance);
    sees("Wydruk przelewu mox`liwy jest tylko dla polskiej waluty (PLN)."_t).answer("Nie").press({key::enter});
    refused("To pole musi byc` wypel`nione !"_t).type("70").go_to("Waluta:").type("XXX").press({key::enter});
    // A blank currency is accepted, and the payment is stored in PLN.
    refused("Symbol waluty XXX nie istnieje w bazie walut !"_t).type("   ").go_to("Uwagi:").type("zaliczka").press({key::enter});
    EXPECT_TRUE(zapl_rozr(typed));
    EXPECT_EQ(written(), "ZPl 70 PLN zaliczka");
}

TEST_F(Allocation, MakesNoTransferOfANegativeAmount)
{
    ASSERT_TRUE(zapis_rozr(entry("Fo ", "1", -10)));
    typed.oper_kier = "z";
    console.press({key::enter, key::enter}); // transfers are preselected
    refused("Nie mozna zrealizowac` przelewu na kwote` ujemna` !"_t).press({key::esc});
    EXPECT_TRUE(zapl_rozr(typed));
    EXPECT_EQ(written(), "");
}

TEST_F(Allocation, MarksACashDocumentAsSentWithItsPayment)
{
    book(350, "Fa ", "2");
    // The cash document is in zloty, so the list leaves out the euro invoices.
    console.answer("Zerazad").look([&] { EXPECT_FALSE(console.shows("EUR")); }).press({key::enter});
    pay("400");
    // A refusal must leave the status alone. It changes with the first stored payment, even while
    // 150 still have to be placed.
    refused("Max. suma zapl`at wynosi: 350.00"_t).look([&] { EXPECT_FALSE(is_sent()); });
    pay("350").answer("Przenies`c` (Przedpl`ata)"_t).look([&] { EXPECT_TRUE(is_sent()); });
    no_acknowledgement();
    sees("pozostal`a kwota: 150.00"_t).answer(in_advance);
    EXPECT_TRUE(zapl_rozr(typed));
    EXPECT_EQ(written(), "sFa2 200 PLN, SPo 150 PLN");

    // A negative amount raises the debt on Fa 1 from 100 to 140.
    book(-40, "Fa ", "1");
    console.answer("Zerazad").press({key::enter, key::ctrl_w});
    no_acknowledgement();
    EXPECT_TRUE(zapl_rozr(typed));
    EXPECT_EQ(owed(), "140 0 300") << "a refund";
}

TEST_F(Allocation, TurnsWhatMarkedDocumentsLeaveOfACashDocumentIntoAPrepayment)
{
    book(350);
    console.answer("Zerazad").press({key::plus, key::enter});
    // 300 for Fa 3 makes 600 in all, above the 350 received. With 0 for it, Fa 1 and Fa 2 take
    // 300, and 50 are left for the prepayment.
    console.press({key::end, key::f4}).type("300").press({key::enter, key::ctrl_w});
    refused("Zmniejsz wielkos`c` zapl`at"_t).press({key::f4}).type("0").press({key::enter, key::ctrl_w}).answer("Nie");
    no_acknowledgement();
    sees("Kwota wpl`acona:"_t).press({key::ctrl_w});
    no_acknowledgement();
    EXPECT_TRUE(zapl_rozr(typed));
    EXPECT_EQ(written(), "sFa1 100 PLN, sFa2 200 PLN, SPo 50 PLN");
}

// What is stored adds up to what was typed, or to the cash document, in amount and in VAT.
struct WholeSum : Allocation {
    ScriptedConsole& one_by_one() { return console.answer("Zerazad").answer("Nie"); }
    // Pays Fa 1 first; `excess` is the answer about what goes beyond its 100. The caller queues
    // the further steps and ends with is_stored().
    void begin_split(std::string_view amount, std::string_view vat, Text excess = carry_over)
    {
        typed.split_pay = true;
        one_by_one();
        pick("Fa 1");
        pay_split(amount, vat).answer(excess);
        no_acknowledgement();
    }
    // Runs the queued script, so it has to come last. The result of zapl_rozr() is passed over, as
    // the stored payments are what counts here.
    void is_stored(std::string_view payments)
    {
        zapl_rozr(typed);
        EXPECT_EQ(written(), payments);
    }
};

TEST_F(WholeSum, CarriesTheOtherVatToTheNextDocument)
{
    // Fa 1 keeps its own 10 of VAT, and 200 go on with the other 20.
    begin_split("300", "30");
    console.answer(next_document).press({key::enter, key::enter});
    pay_split("200", "20");
    no_acknowledgement();
    is_stored("sFa1 100 PLN VAT 10, sFa2 200 PLN VAT 20");
}

TEST_F(WholeSum, CarriesAsMuchVatAsThePrepaymentHolds)
{
    // The 5 left over can hold no more than 5 of VAT, so 18 - 5 = 13 stay on Fa 1, above its own
    // 10.
    begin_split("105", "18");
    console.answer(in_advance);
    no_acknowledgement();
    is_stored("sFa1 100 PLN VAT 13, SPo 5 PLN VAT 5");
}

TEST_F(WholeSum, LeavesAllVatOnAnOverpaidDocument)
{
    begin_split("300", "30", "Dopus`cic`"_t);
    is_stored("sFa1 300 PLN VAT 30");
}

TEST_F(WholeSum, LetsTheNextDocumentHaveItsOwnVatWhenTooLittleWasTyped)
{
    // Fa 1 uses up the 10 typed, which leaves none for Fa 2. Closing that one without its 20 is
    // refused until they are typed, though the sum then exceeds the first entry.
    begin_split("300", "10");
    console.answer(next_document).press({key::enter, key::enter, key::ctrl_w});
    refused("Transakcja niemox`liwa do wykonania!"_t);
    pay_split("200", "20");
    no_acknowledgement();
    is_stored("sFa1 100 PLN VAT 10, sFa2 200 PLN VAT 20");
}

TEST_F(WholeSum, TakesTheVatOfEachReceipt)
{
    // Together the receipts close Fa 3 with 27 of its 30 VAT. A typed payment that closes a
    // document with too little VAT is refused, but the VAT of a receipt stands as it came.
    for (const double vat : {15, 12}) { // the customer has sent less VAT than the invoice has
        book_split(150, vat, "3");
        one_by_one().press({key::enter, key::ctrl_w});
        no_acknowledgement();
        EXPECT_TRUE(zapl_rozr(typed));
    }
    EXPECT_EQ(written(), "sFa3 150 PLN VAT 15, sFa3 150 PLN VAT 12");
}

TEST_F(WholeSum, TakesAReceiptWhoseVatTheInvoiceHasHadAlready)
{
    // The first receipt uses all 30 of the VAT of Fa 3, yet the next ones keep theirs. The third
    // finds 50 of the 300 still to pay, so 5 are left over with 5 of VAT, and 10 stay on the
    // invoice.
    for (const auto& [amount, vat] : {std::pair{150, 30}, {100, 15}, {55, 15}}) {
        book_split(amount, vat, "3");
        one_by_one().press({key::enter, key::ctrl_w});
        if (amount == 55)
            console.answer(carry_over);
        no_acknowledgement();
        if (amount == 55)
            console.answer(in_advance);
        EXPECT_TRUE(zapl_rozr(typed));
    }
    EXPECT_EQ(written(), "sFa3 150 PLN VAT 30, sFa3 100 PLN VAT 15, sFa3 50 PLN VAT 10, SPo 5 PLN VAT 5");
}

TEST_F(WholeSum, ProposesTheVatOfTheRestAgainWithItsAmount)
{
    begin_split("300", "30");
    console.answer(next_document).press({key::enter, key::enter});
    // Lowering the amount to 5 and raising it to 200 again must bring back the VAT of 20.
    console.go_to(amount_field).type("5").press({key::enter, key::up}).type("200").press({key::ctrl_w});
    no_acknowledgement();
    is_stored("sFa1 100 PLN VAT 10, sFa2 200 PLN VAT 20");
}

TEST_F(WholeSum, IsThatOfMarkedDocumentsWhenNoneWasTyped)
{
    p_query = 1;
    console.answer("Zerazad");
    pick("Fa 1").press({key::f2, key::down, key::ins, key::ins, key::enter, key::esc}); // Esc: no acknowledgement
    is_stored("sFa2 200 PLN, sFa3 300 PLN");
}

TEST_F(WholeSum, ProposesTheDocumentsOwnVatForAPartOfAReceipt)
{
    book_split(300, 30, "1");
    one_by_one().press({key::enter});
    // 100 of the 300 close Fa 1, so its own VAT of 10 is proposed and not the 30 of the receipt;
    // the other 20 go with the rest.
    pay("100");
    no_acknowledgement().answer(in_advance);
    is_stored("sFa1 100 PLN VAT 10, SPo 200 PLN VAT 20");
}

TEST_F(WholeSum, GivesMarkedDocumentsNoMoreVatThanTheReceiptHas)
{
    book_split(350, 25);
    // Fa 2 has 20 of VAT, but Fa 1 has taken 10 of the 25 received, so 15 are left for it and none
    // for the prepayment.
    console.answer("Zerazad").answer("Tak").press({key::ins, key::ins, key::enter});
    no_acknowledgement().press({key::ctrl_w});
    no_acknowledgement();
    is_stored("sFa1 100 PLN VAT 10, sFa2 200 PLN VAT 15, SPo 50 PLN VAT 0");
}

TEST_F(WholeSum, GivesFurtherDocumentsNoMoreThanTheRest)
{
    console.answer("Zerazad");
    pick("Fa 1");
    pay("150").answer(carry_over);
    // The rest of 50 is the limit both for Fa 2 and Fa 3 marked together and for Fa 2 taken alone
    // with its 200.
    no_acknowledgement().answer(next_document).press({key::f2, key::ins, key::ins, key::enter});
    refused("Max. suma zapl`at wynosi: 50.00"_t).press({key::f2, key::enter}).answer("Tak").press({key::ctrl_w}); // all of Fa 2
    refused("Max. suma zapl`at wynosi: 50.00"_t);
    pay("50");
    no_acknowledgement();
    is_stored("sFa1 100 PLN, sFa2 50 PLN");
}

TEST_F(WholeSum, BeginsAnewWhenTheUserGivesUpTheRestAndStays)
{
    console.answer("Zerazad");
    pick("Fa 1");
    pay("150").answer(carry_over);
    no_acknowledgement().answer(next_document).press({key::esc}).answer("Rezygnacja").answer("Tak");
    // The 150 typed first no longer set a limit: 230 are accepted, 200 for Fa 2 and 30 in advance.
    console.press({key::f2, key::enter}).answer("Tak");
    pay("230").answer(carry_over);
    no_acknowledgement().answer(in_advance);
    no_acknowledgement();
    is_stored("sFa1 100 PLN, sFa2 200 PLN, SPo 30 PLN");
}

TEST_F(WholeSum, OffersWhatALoweredPrepaymentLeavesOfACashDocument)
{
    book(500, "Po ");
    // Lowers the 500 of the cash document; the other 200 are offered, and given up here.
    console.press({key::enter}).type("300").press({key::ctrl_w});
    no_acknowledgement();
    sees("pozostal`a kwota: 200.00"_t).answer("Rezygnacja");
    is_stored("SPo 300 PLN");
}

TEST_F(WholeSum, NamesTheRestOfARefund)
{
    // Both invoices are paid whole first, so that each correction leaves 100 to give back.
    for (const char* number : {"2", "3"}) {
        ASSERT_TRUE(find(number));
        Register::pay(rozrach.do_zaplaty());
        ASSERT_TRUE(zapis_rozr(correction(number, -100, number)));
    }
    book(-250, "Kf ");
    console.answer("Zerazad").press({key::plus, key::enter, key::ctrl_w}).answer("Nie");
    no_acknowledgement();
    // -250 less twice -100 leaves -50, which is named without its sign.
    refused("pozostal`a kwota: 50.00 PLN"_t);
    is_stored("sFa2 200 PLN, sFa3 300 PLN, sKf2 -100 PLN, sKf3 -100 PLN");
}

TEST_F(WholeSum, NamesTheRestWhenItsPrepaymentIsGivenUp)
{
    book(650);
    console.answer("Zerazad").press({key::plus, key::enter, key::ctrl_w}).answer("Nie");
    no_acknowledgement();
    leave_form();
    refused("pozostal`a kwota: 50.00 PLN"_t);
    is_stored("sFa1 100 PLN, sFa2 200 PLN, sFa3 300 PLN");
}

TEST_F(Allocation, TakesATypedDocumentWhenThereIsNoDoubt)
{
    auto namesake = entry("Fa ", "2", 7);
    namesake.data_dok = {2023, 5, 15};
    // find() comes last, so that the payment below settles Fa 3.
    ASSERT_TRUE(zapis_rozr(namesake) && find("3"));
    Register::pay(300);
    // Fa 1 is unique and is taken as typed. Fa 2 exists in two years and needs its date. Fa 3 is
    // settled and is taken when settled documents are accepted. With a date that is not its own,
    // Fa 1 is not taken either.
    const struct {
        std::string_view number;
        Date day;
        bool accepts_settled, taken;
    } cases[]{
        {"1", {}, false, true},  {"2", {}, false, false}, {"2", {2023, 5, 15}, false, true},
        {"3", {}, false, false}, {"3", {}, true, true},   {"1", {2023, 5, 15}, false, false},
    };
    for (const auto& [number, day, accepts_settled, taken] : cases) {
        typed.dokument = "Fa ";
        typed.nr_dowodu = number;
        typed.data_dok = day;
        // A document that is not taken opens the list, which Esc leaves without a choice.
        if (!taken)
            console.press({key::esc}); // the list
        EXPECT_EQ(Dokum_kontr(typed, {.accepts_typed = true, .accepts_settled = accepts_settled}).has_value(), taken) << number;
        // A document taken without a typed date must have its date filled in.
        EXPECT_TRUE(!taken || !typed.data_dok.empty());
    }
}

}
