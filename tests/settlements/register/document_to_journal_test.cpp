/*
 * Checks how register documents reach the journal, where a changed document replaces its earlier
 * posting with the new total instead of adding a difference. Steps are queued on the scripted
 * console first and used up by the dodaj_nowy(), edit() or charge() that follows. When the name is
 * already taken in the journal, one of two things must happen: replaces() expects the posting to
 * be recognised as the document's own, adds_beside() expects it to belong to another document and
 * gives a new number.
 */
#include "accounting/posting/book.h"
#include "settlements/interest/charges.h"
#include "settlements/register/document_posting.h"
#include "tests/settlements/register/posted_documents.h"

namespace {

// Documents go to the journal without a question.
struct PostingToJournal : DocumentPosting {
    // Gives contractor 2, who is Nowak in these tests, an account of his own, so that 201 or 202
    // in the results shows whose posting it is.
    PostingToJournal()
    {
        keep_journal_instead();
        Journal::add_account("202", {{"rozrach", "T"}, {"kontrahent", "     2"}});
    }
    void posts(const Items& items)
    {
        saves(items);
        sends_to_journal();
        dodaj_nowy("s");
    }
    void replaces()
    {
        // The check runs when the script reaches this point, so it looks at the screen shown then
        // and not at the one present while queuing.
        console.look([this] { EXPECT_FALSE(console.shows("Tamten zapis dotyczy")); });
        is_told("przesl`ano jux` do FK"_t);
        sends_to_journal();
    }
    // The source is the document that the posting already in the journal belongs to, not the one
    // being sent.
    void adds_beside(std::string_view source, std::string_view number)
    {
        sees("Tamten zapis dotyczy: " + std::string{source} + ".")
            .press({key::enter, key::ctrl_y})
            .type(number)
            .press({key::enter});
        sends_to_journal();
    }
    ScriptedConsole& types_correction_of_last_invoice(std::string_view amount)
    {
        return saves({"Kf", "K1", "", "Kowalski", amount}).press({key::enter, key::ctrl_page_down, key::enter});
    }
    // Registers and posts the interest Oo 1 of an invoice with the number 1.
    static void charge(std::string symbol, double amount)
    {
        // The number is 1 for any invoice, so the symbol passed in is all that tells the interest
        // of Fa 1 from that of Ru 1.
        SettlementEntry interest = entry("Oo ", "1", amount);
        interest.dokument_r = symbol;
        interest.nr_dow_r = "1";
        interest.data_wpl = interest.data_dok;
        ASSERT_TRUE(zapis_rozr(interest));
        post_charge(rozrach, "", {symbol, "1", interest.data_dok}, {});
    }
};

// The journal number may differ from the register number: Nowak's Fa 1 is kept as Fa N1, and 50
// joined to 700 replaces it with 750. The link has to last through both renamings.
TEST_F(PostingToJournal, FollowsEachOfTwoNamesakesThroughItsChanges)
{
    posts({"Fa", "1", "", "Kowalski", "100"});
    saves({"Fa", "1", "", "Nowak", "700"});
    adds_beside("Fa 1", "N1");
    dodaj_nowy("s");
    saves({"Fa", "1", "", "Nowak", "50"}).answer("Pol`a`czyc`"_t);
    replaces();
    dodaj_nowy("s");
    EXPECT_THAT(Journal::documents(), ElementsAre("Fa 1: 201 w 100.00", "Fa N1: 202 w 750.00"));
    EXPECT_THAT(postings_that_stay(rozrach), ElementsAre(HasSubstr("Fa N1 pozostanie w FK")));

    saves({"", "2"}).answer("Tak");
    sends_to_journal();
    edit_document(rozrach);
    EXPECT_THAT(Journal::documents(), ElementsAre("Fa 1: 201 w 100.00", "Fa 2: 202 w 750.00"));
    // The renamed document takes the place of Kowalski's Fa 1 in the register, and a single
    // posting of 750.00 is left in the journal, on his account.
    saves({"", "1", "", "Kowalski"}).answer("Tak").answer("Zasta`pic`"_t);
    replaces();
    edit_document(rozrach);
    EXPECT_THAT(Journal::documents(), ElementsAre("Fa 1: 201 w 750.00"));
}

// The posting outlives the deleted record and is taken for the same document's despite the new day
// and amount, so 120 replaces 100.
TEST_F(PostingToJournal, TakesADeletedDocumentThatIsEnteredAgainForTheSame)
{
    posts({"Fa", "1", "", "Kowalski", "100"});
    ASSERT_TRUE(kasuj_rekord(rozrach));
    saves({"Fa", "1", "16052024", "Kowalski", "120"});
    replaces();
    dodaj_nowy("s");
    EXPECT_THAT(Journal::documents(), ElementsAre("Fa 1: 201 w 120.00"));
}

// A change of symbol, number or contractor removes the old posting when the new one is sent. If
// the user declines, the old posting stays and he is told so.
TEST_F(PostingToJournal, TellsWhatAnEditRemovesAndWhatStaysWhenItIsNotSent)
{
    posts({"Fa", "1", "", "Kowalski", "100"});
    rr_fk = 2; // asks
    saves({"", "2"}).answer("Tak");
    sees("Nasta`pil`a zmiana symbolu/numeru dokumentu."_t);
    sees("zostanie usunie`ty"_t).answer("Nie");
    is_told("Stary zapis Fa 1 pozostaje w FK !");
    edit("1");

    ASSERT_TRUE(kasuj_rekord(rozrach));
    rr_fk = 3;
    posts({"Fa", "3", "", "Kowalski", "70"});
    rr_fk = 2;
    saves({"", "", "", "Nowak   "}).answer("Tak");
    sees("zostanie usunie`ty"_t).press({key::enter});
    is_told("Brak zdefiniowanych schemato`w"_t);
    sends_to_journal();
    edit("3");
    EXPECT_THAT(Journal::documents(), ElementsAre("Fa 1: 201 w 100.00", "Fa 3: 202 w 70.00"));

    // 70 - 70 = 0 leaves nothing to send, so the old posting is not replaced and the user gets the
    // same message.
    saves({"Fa", "3", "", "Nowak", "-70"}).answer("Pol`a`czyc`"_t); // which leaves nothing of it
    is_told("Stary zapis Fa 3 pozostaje w FK !");
    dodaj_nowy("s");
}

// Both corrections are called Kf K1, so the second is offered the posting of the first and goes in
// as K1a. Its later change to -25 must replace K1a and leave the -10.00 alone.
TEST_F(PostingToJournal, TellsACorrectionOfTwoInvoicesApartByTheInvoice)
{
    for (const std::string number : {"1", "2"}) {
        ASSERT_TRUE(zapis_rozr(entry("Fa ", number, 100)));
        types_correction_of_last_invoice(number == "1" ? "-10" : "-20");
        number == "1" ? sends_to_journal() : adds_beside("Fa 1", "K1a");
        dodaj_nowy("s");
    }
    console.go_to("Wartos`c` w zl`:"_t).type("-25").press({key::ctrl_w, key::ctrl_w});
    replaces();
    edit_document(rozrach);
    EXPECT_THAT(Journal::documents(), ElementsAre("Kf K1: 201 w -10.00", "Kf K1a: 201 w -25.00"));
}

// Two interest documents share the name Oo 1 and differ in the invoice they were charged on. The
// posting for Fa 1 stays at 5.00 even after its document is deleted, and the interest of Ru 1 goes
// in as 1a.
TEST_F(PostingToJournal, KeepsTheInterestOfAnotherInvoice)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 100)) && zapis_rozr(entry("Ru ", "1", 100)));
    sends_to_journal();
    charge("Fa ", 5);
    saves({});
    replaces();
    edit("1", "Oo ");
    ASSERT_TRUE(kasuj_rekord(rozrach));

    adds_beside("Fa 1", "1a");
    charge("Ru ", 7);
    p_vivuvu = true;
    ASSERT_GT(ksieguj({rozrach.data_dok(), "Oo ", "1", "     1", "", "", book_column::sales, zl(7)}), 0);
    // The two places know the document by different numbers: 1 in the book, 1a in the journal.
    EXPECT_THAT(postings_that_stay(rozrach),
                ElementsAre(HasSubstr("Oo 1 pozostanie w ksie`dze"_t), HasSubstr("Oo 1a pozostanie w FK")));
    saves({});
    replaces();
    edit("1", "Oo ");
    EXPECT_THAT(Journal::documents(), ElementsAre("Oo 1: 201 w 5.00", "Oo 1a: 201 w 7.00"));
}

// Contractors without accounts: their postings name none of them.
TEST_F(PostingToJournal, WithoutAContractorIsKnownByItsDay)
{
    rr_na_rozr = false;
    rr_fk = 1;
    rr_dodfk = false;
    Journal::add_account("700");
    // The schema posts to account 700 alone, so nothing in the posting tells Kowalski from Nowak.
    Journal::add_schema("r", "Fa", "Wprost", {{1, "700", "Ma"}});
    const auto enters = [&](const Items& items) {
        saves(items).press({key::enter, key::enter});
        dodaj_nowy("s");
    };
    enters({"Fa", "1", "", "Kowalski", "100"});
    saves({"", "", "16052024", "", "110.00"});
    is_told("przesl`ano jux` do FK"_t).press({key::enter, key::enter});
    edit("1");
    saves({"", "", "", "Nowak   "}).answer("Tak").press({key::enter, key::enter});
    edit("1");
    EXPECT_THAT(Journal::documents(), ElementsAre("Fa 1: 700 m 110.00"));

    // By now the posted Fa 1 bears this day too and belongs to Nowak. As the posting names no
    // contractor, name and day alone would match, and the user is shown whose it is before
    // choosing 1a.
    saves({"Fa", "1", "16052024", "Kowalski", "70"});
    sees("Tamten zapis dotyczy: Fa 1.").press({key::enter, key::ctrl_y}).type("1a").press({key::enter, key::enter, key::enter});
    dodaj_nowy("s");
    EXPECT_THAT(Journal::documents(), ElementsAre("Fa 1: 700 m 110.00", "Fa 1a: 700 m 70.00"));
}

}
