/*
 * Drives the settlement register through a scripted console and checks which amounts then stand in
 * the revenue and expense book or, in some tests, in the journal. The script comes first: saves(),
 * books(), is_warned() and the like queue keys and expected screens, and the call after them, such
 * as dodaj_nowy() or edit(), opens the form that uses them up. A step queued in the wrong order
 * would meet another screen. Book entries are compared in sequence, so the order of booking
 * matters as much as the amounts. Globals such as rr_ksieg and p_vat are changed inside a test and
 * steer what is asked or proposed.
 */
#include "settlements/register/document_posting.h"

#include "accounting/posting/book.h"
#include "currency/rate_entry.h"
#include "settlements/offsets/offset_form.h"
#include "settlements/payments/payment_steps.h"
#include "settlements/payments/payments.h"
#include "settlements/register/register_screen.h"
#include "settlements/register/vat_reference.h"
#include "tables/waluty.h"
#include "tables/zaklad_s.h"
#include "tests/settlements/register/posted_documents.h"
#include "tests/support/records.h"

namespace {

// Saving again, replacing by an equal document and entering it anew after a deletion each end in a
// warning that names the first entry, so the book still holds one line before the last step.
TEST_F(DocumentPosting, AddsASecondEntryOnlyWhenTheUserAsksForIt)
{
    post({"Fa", "1", "", "Kowalski", "100"});
    for (const int setting : {1, 2}) {
        rr_ksieg = setting;
        saves({});
        is_warned(first_entry);
        edit("1");

        saves({"Fa", "1", "", "Kowalski", "100"}).answer("Zasta`pic`"_t);
        is_warned(first_entry);
        dodaj_nowy("s");
    }
    // Deleting the settlement leaves its book entry behind, which is why the document entered
    // again one day later is still warned about.
    ASSERT_TRUE(kasuj_rekord(rozrach));
    saves({"Fa", "1", "16052024", "Kowalski", "100"});
    is_warned(first_entry);
    dodaj_nowy("s");
    EXPECT_THAT(book(), ElementsAre("Fa 1 100.00"));

    // The same unchanged save as in the loop, but now the offer of a second entry is accepted, and
    // the full 100.00 is booked twice.
    saves({});
    sees("doda drugi zapis").answer("Tak");
    books();
    edit("1");
    EXPECT_THAT(book(), ElementsAre("Fa 1 100.00", "Fa 1 100.00"));
}

// With p_vat set, the proposal is the amount less VAT: 123 - 23 = 100. Without it the gross 123 is
// proposed.
TEST_F(DocumentPosting, ProposesTheNetValueToAPayerOfVat)
{
    table::Waluty rate;
    // The three rates differ so that the result shows which one was taken: (123 - 23) EUR * 4.3 =
    // 430.00, the selling rate. The day is the one a document gets when its date is left blank.
    ASSERT_TRUE(store(rate, {{.currency = "EUR", .day = {2024, 5, 15}, .buy = 4.2, .sell = 4.3, .middle = 4.25}, true}, true));
    post({"Fa", "1", "", "Kowalski", "123", "23"});
    post({"Fe", "2", "", "Kowalski", "", "23", "EUR", "", "123"});
    p_vat = false;
    post({"Fa", "3", "", "Kowalski", "123", "23"});
    post({"Fe", "4", "", "Kowalski", "100", "", "EUR"}); // typed in zloty
    EXPECT_THAT(book(), ElementsAre("Fa 1 100.00", "Fe 2 430.00", "Fa 3 123.00", "Fe 4 100.00"));
}

// The difference is taken between net values: 246 - 46 = 200 against the 100 booked gives 100,
// then 184.50 - 34.50 = 150 against 200 gives -50. With rr_ksieg at 2 a question comes before the
// form; at 1 the form comes at once.
TEST_F(DocumentPosting, OfAnEditedAmountIsOnlyTheDifference)
{
    post({"Fa", "1", "", "Kowalski", "123", "23"});
    rr_ksieg = 2;
    saves({"", "", "", "", "246.00", "46.00"});
    sees("Czy zaksie`gowac` (ksie`ga prz.-roz.) zmiane` wartos`ci ?"_t).press({key::enter});
    books();
    edit("1");
    rr_ksieg = 1;
    // The day changes too, but stays within May, so one entry for the difference is enough and
    // nothing moves between months.
    saves({"", "", "16052024", "", "184.50", "34.50"});
    books();
    edit("1");
    EXPECT_THAT(book(), ElementsAre("Fa 1 100.00", "Fa 1 100.00", "Fa 1 -50.00"));
}

// The replaced document's entry counts as already booked: 369 - 69 = 300, less 100, leaves 200.
// For the sale in instalments it is 1230 - 230 = 1000, less 800, which leaves 200.
TEST_F(DocumentPosting, OfADocumentThatReplacesANamesakeIsOnlyTheDifference)
{
    post({"Fa", "1", "", "Kowalski", "123", "23"});
    saves({"Fa", "1", "", "Kowalski", "369", "69"}).answer("Zasta`pic`"_t);
    books();
    dodaj_nowy("s");

    for (const auto& [value, vat] : {std::pair{"900", "100"}, {"1230", "230"}}) { // in two instalments
        saves({"Fr", "9", "", "Kowalski", value, vat}).type("2").press({key::enter});
        // Each of the two instalments meets its own namesake from the first pass, so the question
        // comes twice, while the book form still comes once.
        if (value == std::string_view{"1230"})
            console.answer("Zasta`pic`"_t).answer("Zasta`pic`"_t);
        books();
        dodaj_nowy("s");
    }
    EXPECT_THAT(book(), ElementsAre("Fa 1 100.00", "Fa 1 200.00", "Fr 9 800.00", "Fr 9 200.00"));
}

// Changing the number from 2 to 3 carries the book entry along, as the warning already calls it Fa
// 3. A new Fa 2 is therefore booked in full: 246 - 46 = 200.
TEST_F(DocumentPosting, TakesTheNumberThatIsPutRight)
{
    post({"Fa", "2", "", "Kowalski", "61.50", "11.50"});
    saves({"", "3"}).answer("Tak");
    is_warned("Fa 3 z dnia 15.05.2024 na kwote` 50.00"_t);
    // The script changes the number during this edit, so the document must still be looked up
    // under the old one.
    edit("2");
    saves({"", "", "", "", "123.00", "23.00"});
    books();
    edit("3");
    post({"Fa", "2", "", "Kowalski", "246", "46"});
    EXPECT_THAT(book(), ElementsAre("Fa 3 50.00", "Fa 3 50.00", "Fa 2 200.00"));
}

// The comparison is with what the book holds, not with what the document said before. The entry of
// 123.00 for a document of 132 needs no -9.00 when the document is corrected, and the VAT added
// later gives 100 - 123 = -23.00.
TEST_F(DocumentPosting, AddsNoDifferenceToAnEntryThatIsRightAlready)
{
    saves({"Fa", "1", "", "Kowalski", "132"});
    books_as("123.00"); // he sees the mistake here, and then corrects the document
    dodaj_nowy("s");
    saves({"", "", "", "", "123.00"});
    is_warned("Fa 1 z dnia 15.05.2024 na kwote` 123.00"_t);
    edit("1");
    saves({"", "", "", "", "", "23.00"}); // the VAT was forgotten
    books();
    edit("1");

    post({"Fa", "2", "", "Kowalski", "50"});
    rr_ksieg = 2;
    // The difference of 20 is refused, so the book stays at 50.00. Going back to 50.00 must not
    // produce -20.00.
    saves({"", "", "", "", "70.00"});
    sees("zmiane` wartos`ci"_t).answer("Nie");
    edit("2");
    saves({"", "", "", "", "50.00"});
    is_warned("Fa 2 z dnia 15.05.2024 na kwote` 50.00"_t);
    edit("2");
    EXPECT_THAT(book(), ElementsAre("Fa 1 123.00", "Fa 1 -23.00", "Fa 2 50.00"));
}

// The column picked for the first entry is proposed for the later differences, even when the
// number changes in the same edit. All of 100 + 20 + 30 = 150 lands in inne_u and none in zakup.
TEST_F(DocumentPosting, ProposesTheColumnOfTheEarlierEntry)
{
    saves({"Fo", "1", "", "Kowalski", "100"});
    sees("Data ksie`gowania"_t).press({key::enter, key::enter}).answer("(14)").press({key::enter});
    is_told("Pozycja ksie`gi"_t);
    dodaj_nowy("z");
    saves({"", "", "", "", "120.00"});
    books();
    edit("1", "Fo ");
    saves({"", "2", "", "", "150.00"}).answer("Tak");
    books();
    edit("1", "Fo ");
    table::ZakladS may;
    ASSERT_TRUE(may.by_month.seek(p_przds, p_zkld, 2024, 5));
    EXPECT_EQ(std::pair(may.zakup(), may.inne_u()), std::pair(zero_zl, zl(150)));

    // Symbol, number and contractor match the May invoice, but the column is not inherited: the 70
    // goes to zakup.
    saves({"Fo", "2", "15122023", "Kowalski", "70"}); // another year's invoice has nothing to do with it
    books();
    dodaj_nowy("z");
    table::ZakladS december;
    ASSERT_TRUE(december.by_month.seek(p_przds, p_zkld, 2023, 12));
    EXPECT_EQ(december.zakup(), zl(70));
}

// A move to another month takes two entries, one that adds the value in the new month and one that
// takes it out of the old one. They are separate forms, so the user can accept one and leave the
// other.
TEST_F(DocumentPosting, FollowsACorrectedDayToItsMonth)
{
    // Seeks the month's record anew at each call, so the totals include what has just been booked.
    const auto in_month = [](int month) {
        table::ZakladS totals;
        EXPECT_TRUE(totals.by_month.seek(p_przds, p_zkld, 2024, month));
        return totals.handel();
    };
    post({"Fa", "1", "", "Kowalski", "123", "23"});
    rr_ksieg = 2;
    saves({"", "", "30042024"});
    sees("Czy przenies`c` zapis (ksie`ga prz.-roz.) do innego miesia`ca ?"_t).press({key::enter});
    books();
    // April has its 100 by now. Escaping the second form leaves May at 100 as well, and the
    // message names the -100.00 that is still to be booked.
    sees("Data ksie`gowania"_t).press({key::esc}); // as if one form were enough
    is_told("Fa 1 z dnia 15.05.2024 na kwote` -100.00"_t);
    edit("1");
    EXPECT_EQ(std::pair(in_month(4), in_month(5)), std::pair(zl(100), zl(100)));

    rr_ksieg = 1;
    post({"Fa", "2", "30042024", "Kowalski", "61.50", "11.50"});
    table::ZakladS april;
    // April is closed between posting and correction. The move is then turned down as a whole:
    // April keeps 100 + 50 = 150 and May gets nothing beyond its 100.
    ASSERT_TRUE(april.by_month.seek(p_przds, p_zkld, 2024, 4));
    change(april, {{"status", "2"}});
    saves({"", "", "02052024"});
    sees("Data ksie`gowania"_t).press({key::enter, key::enter, key::enter, key::enter});
    is_told("zostal` zamknie`ty"_t);
    edit("2");
    EXPECT_EQ(std::pair(in_month(4), in_month(5)), std::pair(zl(150), zl(100)));
}

// Both the day and the amount change the value in zloty, at the selling rate: 100 * 4.3 = 430, and
// 100 * 4.1 = 410 in April. Of the two entries of a move, the one for the earlier month comes
// first, hence 410 before -430 on the way to April and -410 before 430 on the way back.
TEST_F(DocumentPosting, FollowsAnInvoiceInACurrencyAtTheRateOfItsDay)
{
    table::Waluty rate;
    for (const auto& [day, selling] : {std::pair{Date{2024, 4, 30}, 4.1}, {Date{2024, 5, 15}, 4.3}, {Date{2024, 5, 16}, 4.4}})
        ASSERT_TRUE(store(rate, {{.currency = "EUR", .day = day, .buy = 4, .sell = selling, .middle = 4}, true}, true));
    // The number of entries is the number of book forms the edit must bring up: two for a change
    // of month, one for a difference.
    const auto changes = [&](const Items& items, int entries) {
        saves(items);
        for (int entry = 0; entry < entries; ++entry)
            books();
        edit("1", "Fe ");
    };
    post({"Fe", "1", "", "Kowalski", "", "", "EUR", "", "100"});
    changes({"", "", "30042024"}, 2); // from May to April
    changes({"", "", "15052024"}, 2);
    // Within May the new rate alone gives 100 * 4.4 - 430 = 10. The next change gives 150 * 4.4 -
    // 440 = 220.
    changes({"", "", "16052024"}, 1);
    changes({"", "", "", "", "", "", "", "", "150"}, 1);
    EXPECT_THAT(book(), ElementsAre("Fe 1 430.00", "Fe 1 410.00", "Fe 1 -430.00", "Fe 1 -410.00", "Fe 1 430.00", "Fe 1 10.00",
                                    "Fe 1 220.00"));
}

// The entries 100, 70 and -70 sum to 100, and the move to January takes that sum out of December
// in one entry instead of reversing the three one by one.
TEST_F(DocumentPosting, CountsTheEntriesOfACorrectedAmountAsOne)
{
    post({"Fa", "1", "20122023", "Kowalski", "100"});
    for (const std::string_view amount : {"170.00", "100.00"}) {
        saves({"", "", "", "", amount});
        books();
        edit("1");
    }
    saves({"", "", "03012024"});
    books();
    books();
    edit("1");
    EXPECT_THAT(book(), ElementsAre("Fa 1 100.00", "Fa 1 70.00", "Fa 1 -70.00", "Fa 1 -100.00", "Fa 1 100.00"));
}

// Number, contractor and day change in turn, and each time the existing entry must be found under
// the new name. Changes of name add nothing to the book; the change of month adds 100.00 and
// -100.00.
TEST_F(DocumentPosting, FollowsAnEditedDocumentThroughItsNames)
{
    post({"Fa", "1", "", "Kowalski", "100"});
    saves({"", "2"}).answer("Tak");
    is_warned("Fa 2 z dnia 15.05.2024 na kwote` 100.00"_t);
    edit("1");

    // The blanks make the new name as long as Kowalski, so no letters of the old one are left in
    // the field.
    saves({"", "", "", "Nowak   "}).answer("Tak");
    is_warned("Fa 2 z dnia 15.05.2024"_t);
    edit("2");

    saves({"", "", "15122023"});
    books();
    books();
    edit("2");

    saves({"Fa", "2", "15122023", "Nowak", "100"}).answer("Zasta`pic`"_t);
    is_warned("Fa 2 z dnia 15.12.2023"_t);
    dodaj_nowy("s");
    EXPECT_THAT(book(), ElementsAre("Fa 2 100.00", "Fa 2 100.00", "Fa 2 -100.00"));
}

// Once a document's number, contractor or symbol is corrected, the name it had is free. A document
// that rightly bears that name is booked as new, even with the same amount, as Fa 4 is.
TEST_F(DocumentPosting, BooksTheDocumentWhoseNameAnotherHadByMistake)
{
    const struct {
        Items mistaken, corrected;
        std::vector<Items> later;
    } cases[]{
        {{"Fa", "2", "", "Kowalski", "100"}, {"", "1"}, {{"Fa", "2", "", "Nowak", "100"}, {"Fa", "2", "", "Kowalski", "250"}}},
        {{"Fa", "4", "", "Kowalski", "70"}, {"", "3"}, {{"Fa", "4", "", "Kowalski", "70"}}},
        {{"Fa", "6", "", "Kowalski", "80"},
         {"", "", "", "Nowak   "},
         {{"Fa", "7", "", "Kowalski", "80"}, {"Fa", "6", "", "Kowalski", "90"}}},
        {{"Ru", "8", "", "Kowalski", "60"}, {"Fa"}, {{"Ru", "8", "", "Kowalski", "50"}}},
    };
    for (const auto& [mistaken, corrected, later] : cases) {
        const std::string symbol{mistaken[0]}, number{mistaken[1]};
        post(mistaken);
        saves(corrected).answer("Tak");
        is_warned(" z dnia 15.05.2024");
        // The symbol is looked up with its trailing blank, as in "Fe " and "No " elsewhere.
        edit(number, symbol + " ");
        for (const Items& each : later)
            post(each);
    }
    // Four mistaken documents and 2 + 1 + 2 + 1 later ones; the corrections themselves add no
    // entry.
    EXPECT_EQ(book().size(), 10u);
}

// Each document differs from the earlier ones in contractor, year, symbol or number, or brings
// further money to one already booked. No warning is scripted, so one would upset the test.
TEST_F(DocumentPosting, TakesNewMoneyWithoutAQuestion)
{
    post({"Fa", "1", "", "Kowalski", "100"});
    post({"Fa", "1", "", "Nowak", "1"});
    post({"Fa", "1", "15122023", "Kowalski", "2"});
    post({"Ru", "1", "", "Kowalski", "100"});
    saves({"Fo", "1", "", "Kowalski", "100"});
    books();
    dodaj_nowy("z");
    post({"Fa", "11", "", "Kowalski", "4"});

    saves({"", "12", "", "", "5"});
    books();
    copy_document(rozrach);

    saves({"", "13", "", "", "6"}).answer("Nie"); // the old entry stays beside the new one
    books();
    edit("12");

    // Joining adds the new amount to the document already there, and just that amount is booked: 6
    // + 7 - 13 = 0.
    for (const std::string_view amount : {"7", "-13"}) {
        saves({"Fa", "13", "", "Kowalski", amount}).answer("Pol`a`czyc`"_t);
        books();
        dodaj_nowy("s");
    }
    post({"Fa", "13", "", "Kowalski", "8"}); // its earlier entries give 0
    // Six entries up to Fa 11, one for the copy, one for Fa 13, two for the joined amounts and one
    // for the last document.
    EXPECT_EQ(book().size(), 11u);
}

// The entry of 5 carries the same symbol, number and contractor as the new invoice, and this
// year's date. It still must not count towards the new invoice, which would otherwise be booked as
// 95.
TEST_F(DocumentPosting, IsNotTakenForTheExchangeDifferenceOfLastYearsInvoice)
{
    SettlementEntry last_year = entry("Fa ", "1", 100);
    last_year.data_dok = {2023, 12, 15};
    ASSERT_TRUE(zapis_rozr(last_year));
    pay(100);
    EXPECT_TRUE(change_record(platnosc, [] { platnosc.id_kurs = "1"; }));
    ksieguj({.data = platnosc.data_zapl(),
             .dokument = "Fa ",
             .nr_dowodu = "1",
             .kontrahent = "     1",
             .kolumna = book_column::other_revenue,
             .wartosc = zl(5)});
    post({"Fa", "1", "", "Kowalski", "100"});
    EXPECT_THAT(book(), ElementsAre("Fa 1 5.00", "Fa 1 100.00"));
}

// Within each group the day, contractor and amount are equal, so the number alone separates the
// documents. A sale in instalments gives one posting whatever their count, which makes 3 + 3 = 6.
TEST_F(DocumentPosting, TellsDocumentsOfOneDayAndAmountApart)
{
    // Takes the posting step as a callback, so that the same documents can run against the book
    // first and the journal afterwards.
    const auto enters_each = [&](const std::function<void()>& posts) {
        for (const std::string_view number : {"     1/05/24", "     2/05/24", "3/05/24"}) { // other programs compose such numbers
            saves({"Fa", number, "", "Kowalski", "100"});
            posts();
            dodaj_nowy("s");
        }
        for (const auto& [number, instalments] : {std::pair{"1", "3"}, {"2", "3"}, {"3", "1"}}) {
            saves({"Fr", number, "", "Kowalski", "900", "100"}).type(instalments).press({key::enter});
            posts();
            dodaj_nowy("s");
        }
    };
    enters_each([&] { books(); });
    EXPECT_EQ(book().size(), 6u);

    // Empties the register, so that the second round does not run into namesakes from the first.
    for (Range all = rozrach.all(); all.next();)
        ASSERT_TRUE(kasuj_rekord(rozrach));
    keep_journal_instead();
    enters_each([&] { sends_to_journal(); });
    EXPECT_EQ(Journal::documents().size(), 6u);
}

// It is registered for each invoice, under one name.
struct CorrectionOfTwoInvoices : DocumentPosting {
    ScriptedConsole& types(std::string_view amount) // the corrected invoice is the last one of the list
    {
        return saves({"Kf", "K1", "", "Kowalski", amount}).press({key::enter, key::ctrl_page_down, key::enter});
    }
    // Registers the invoice just before the correction, which makes it the last one of the list
    // that types() picks from. The record number is kept after dodaj_nowy(), while rozrach stands
    // on the new part.
    void enter(std::string_view invoice, std::string_view amount)
    {
        ASSERT_TRUE(zapis_rozr(entry("Fa ", invoice, 100)));
        types(amount);
        books();
        dodaj_nowy("s");
        parts.push_back(rozrach.number());
    }
    // The parts share the name Kf K1, so the one to edit is reached by its record number and not
    // by find().
    void change(std::size_t part, std::string_view amount)
    {
        console.go_to("Wartos`c` w zl`:"_t).type(amount).press({key::ctrl_w, key::ctrl_w});
        books();
        ASSERT_TRUE(rozrach.go(parts[part]));
        edit_document(rozrach);
    }
    std::vector<RecordNumber> parts;
};

// Each part is compared with its own entries: -30 against -10 gives -20 for both, and -25 against
// -30 gives 5.00 for the first. Comparing with the sum of both parts would give other amounts.
TEST_F(CorrectionOfTwoInvoices, IsBookedForEach)
{
    for (const std::size_t part : {0, 1}) {
        enter(part == 0 ? "1" : "2", "-10");
        change(part, "-30");
    }
    change(0, "-25");
    EXPECT_THAT(book(), ElementsAre("Kf K1 -10.00", "Kf K1 -20.00", "Kf K1 -10.00", "Kf K1 -20.00", "Kf K1 5.00"));
}

// Each part takes just its own amount out of May and into June: 10 and -10, then 20 and -20, never
// the joint 30.
TEST_F(CorrectionOfTwoInvoices, MovesToAnotherMonthPartByPart)
{
    enter("1", "-10");
    enter("2", "-20");
    for (const RecordNumber part : parts) {
        console.go_to("Data:").type("16062024").go_to("Data pl`atnos`ci:"_t).type("16062024").press({key::ctrl_w, key::ctrl_w});
        books();
        books();
        ASSERT_TRUE(rozrach.go(part));
        edit_document(rozrach);
    }
    EXPECT_THAT(book(),
                ElementsAre("Kf K1 -10.00", "Kf K1 -20.00", "Kf K1 10.00", "Kf K1 -10.00", "Kf K1 20.00", "Kf K1 -20.00"));
}

// Interest documents bring up no book form when they are registered or saved again. An invoice
// copied from one is an ordinary document and is booked.
TEST_F(DocumentPosting, LeavesInterestToItsPayment)
{
    saves({"Oo", "1", "", "Kowalski", "120"});
    dodaj_nowy("s");
    saves({"Ow", "1", "", "Kowalski", "120"});
    dodaj_nowy("z");

    ASSERT_TRUE(find("1", "Oo "));
    saves({"Fa", "2", "", "", "100"});
    books();
    copy_document(rozrach);

    saves({"No", "3", "", "Kowalski", "30"});
    dodaj_nowy("s");
    saves({});
    edit("3", "No ");
    EXPECT_THAT(book(), ElementsAre("Fa 2 100.00"));
}

// Interest is booked as it is paid: 50 from the prepayment at registration, then the remaining 120
// - 50 = 70 through the offset.
TEST_F(DocumentPosting, TakesInterestThatAPrepaymentOrAnOffsetPays)
{
    prepay(50, {2024, 5, 2});
    saves({"Oo", "1", "", "Kowalski", "120"}).press({key::enter, key::enter, key::enter}); // prepayment, remark, day
    books();
    dodaj_nowy("s");

    ASSERT_TRUE(zapis_rozr(entry("Fo ", "2", 500)));
    // The whole dialogue, with both sides and the number of copies, is queued here and used up by
    // kompensaty().
    console.press({key::enter}).type("Km").press({key::enter, key::enter});
    for (int side = 0; side < 2; ++side)
        console.type("Kowalski").press({key::enter, key::enter, key::enter, key::enter, key::enter});
    console.press({key::ctrl_w});
    sees("Liczba kopii").type("0").press({key::enter, key::enter});
    books();
    kompensaty();
    EXPECT_THAT(book(), ElementsAre("Oo 1 50.00", "Oo 1 70.00"));
}

TEST_F(DocumentPosting, BooksAnInterestNoteWhenItIsPaid)
{
    // find() leaves rozrach on the note, whose record number the payment below refers to.
    ASSERT_TRUE(zapis_rozr(entry("No ", "7", 30)) && find("7", "No "));
    console.press({key::enter});
    books();
    post_interest(
        {.oper_kier = "s", .kontrahent = "     1", .data_zapl = {2024, 5, 20}, .zaplaty = {{rozrach.number(), zl(30)}}});
    EXPECT_THAT(book(), ElementsAre("No 7 30.00"));
}

// The entry covers the whole sale, 900 - 90 = 810, whichever instalment is open. Lowering one
// instalment from 300 to 200 therefore books -100.
TEST_F(DocumentPosting, OfAnInstalmentIsThatOfTheWholeSale)
{
    saves({"Fr", "9", "", "Kowalski", "900", "90"}).type("3").press({key::enter});
    books();
    dodaj_nowy("s");
    saves({});
    is_warned("Fr 9 z dnia 15.05.2024 na kwote` 810.00"_t);
    edit("9:02", "Fr ");
    // The form of a single instalment starts with the number, so the fourth item here is the
    // amount.
    saves({"", "", "", "200.00"});
    books();
    edit("9:02", "Fr ");
    for (const std::string instalment : {":01", ":02", ":03"}) {
        saves({"8" + instalment}).answer("Tak");
        is_warned("Fr "_t);
        edit("9" + instalment, "Fr ");
    }
    EXPECT_THAT(book(), ElementsAre("Fr 8 810.00", "Fr 8 -100.00"));
    EXPECT_THAT(postings_that_stay(rozrach), ElementsAre(HasSubstr("Fr 8 pozostanie w ksie`dze"_t)));

    keep_journal_instead();
    // The journal gets the new total and not a difference: 300 + 250 + 300 = 850.
    saves({"", "", "", "250.00"});
    sends_to_journal();
    edit("8:02", "Fr ");
    EXPECT_THAT(Journal::documents(), ElementsAre("Fr 8: 201 w 850.00"));
    EXPECT_THAT(postings_that_stay(rozrach), ElementsAre(HasSubstr("Fr 8 pozostanie w FK")));
}

// Before the deletion the user is told of each posting that will remain, in the book and in the
// journal, and has to confirm.
TEST_F(DocumentPosting, StaysWhenTheDocumentIsDeleted)
{
    post({"Fa", "1", "", "Kowalski", "100"});
    keep_journal_instead();
    saves({});
    sends_to_journal();
    edit("1");
    // Without this the book's line would be left out, as at the end of the previous test.
    p_vivuvu = true;
    rr_ksieg = 3;

    console.press({key::del});
    sees("Fa 1 pozostanie w ksie`dze"_t);
    sees("Fa 1 pozostanie w FK").answer("Tak").press({key::esc});
    rozr_ind();
    EXPECT_FALSE(find("1"));

    // Same symbol and number but another contractor: the postings left by the deleted invoice are
    // not reported as this one's.
    SettlementEntry namesake = entry("Fa ", "1", 50);
    namesake.kontrahent = "     2";
    ASSERT_TRUE(zapis_rozr(namesake));
    EXPECT_THAT(postings_that_stay(rozrach), ElementsAre());
}

// The document is found by its VAT reference in vat_odn, and the notice about the remaining entry
// comes up on this path as well.
TEST_F(DocumentPosting, StaysWhenAnotherProgramDeletesTheDocument)
{
    SettlementEntry invoice = entry("Fa ", "1", 100);
    invoice.vat_odn = "    71";
    ASSERT_TRUE(zapis_rozr(invoice));
    ASSERT_GT(ksieguj({invoice.data_dok, "Fa ", "1", "     1", "", "", book_column::sales, zl(100)}), 0);
    sees("Fa 1 pozostanie w ksie`dze"_t).answer("Tak");
    EXPECT_TRUE(del_rozr("    71", OfVatEntry::ask));
}

}
