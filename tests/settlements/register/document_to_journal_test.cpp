#include "accounting/posting/book.h"
#include "settlements/interest/charges.h"
#include "settlements/register/document_posting.h"
#include "tests/settlements/register/posted_documents.h"

namespace {

// The user takes the proposed answer to every question.
struct PostingToJournal : DocumentPosting {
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
        console.look([this] { EXPECT_FALSE(console.shows("dotyczy innego")); });
        is_told("przesl`ano jux` do FK"_t);
        sends_to_journal();
    }
    void adds_beside(std::string_view number)
    {
        is_told("dotyczy innego dokumentu").press({key::ctrl_y}).type(number).press({key::enter});
        sends_to_journal();
    }
    // Registers and posts the interest Oo 1 of an invoice with the number 1.
    static void charge(std::string symbol, double amount)
    {
        SettlementEntry interest = entry("Oo ", "1", amount);
        interest.dokument_r = symbol;
        interest.nr_dow_r = "1";
        interest.data_wpl = interest.data_dok;
        ASSERT_TRUE(zapis_rozr(interest));
        post_charge(rozrach, "", {symbol, "1", interest.data_dok}, {});
    }
};

TEST_F(PostingToJournal, AndToTheBookKeepsEachOfTwoNamesakesOnce)
{
    p_vivuvu = true;
    saves({"Fa", "1", "", "Kowalski", "100"});
    books();
    sends_to_journal();
    dodaj_nowy("s");
    saves({"Fa", "1", "", "Nowak", "700"});
    books();
    adds_beside("N1");
    dodaj_nowy("s");
    saves({"Fa", "1", "", "Nowak", "50"}).answer("Pol`a`czyc`"_t);
    books();
    adds_beside("N2");
    dodaj_nowy("s");

    saves({});
    is_warned("na kwote` 750.00"_t);
    replaces();
    edit_document(rozrach);
    EXPECT_THAT(Journal::documents(), ElementsAre("Fa 1: 201 w 100.00", "Fa N1: 202 w 750.00"));

    saves({"", "2"}).press({key::enter});
    is_warned("Fa 1 z dnia 15.05.2024 na kwote` 750.00"_t);
    sends_to_journal();
    edit_document(rozrach);
    saves({"", "", "", "Kowalski"}).press({key::enter});
    is_warned("Fa 2 z dnia 15.05.2024 na kwote` 750.00"_t);
    replaces();
    edit("2");
    EXPECT_THAT(Journal::documents(), ElementsAre("Fa 1: 201 w 100.00", "Fa 2: 201 w 750.00"));

    saves({"", "1"}).answer("Tak").answer("Zasta`pic`"_t);
    is_warned(first_entry);
    replaces();
    edit("2");
    EXPECT_THAT(Journal::documents(), ElementsAre("Fa 1: 201 w 750.00"));
    EXPECT_THAT(book(), ElementsAre("Fa 1 100.00", "Fa 1 700.00", "Fa 1 50.00"));
}

TEST_F(PostingToJournal, ReplacesWhatADeletedDocumentHasLeftUnderAnotherNumberOrInAnotherYear)
{
    const auto deletes = [](std::string_view number) { ASSERT_TRUE(find(number) && kasuj_rekord(rozrach)); };
    posts({"Fa", "2", "", "Kowalski", "100"});
    deletes("2");
    saves({"Fa", "1", "", "Kowalski", "100"});
    replaces();
    dodaj_nowy("s");
    posts({"Fa", "2", "15062024", "Kowalski", "100"}); // the number had been that of the next month
    posts({"Fa", "3", "", "Kowalski", "100"});
    EXPECT_THAT(Journal::documents(), ElementsAre("Fa 1: 201 w 100.00", "Fa 2: 201 w 100.00", "Fa 3: 201 w 100.00"));

    Journal::add_account("201", {{"rok", "2023"}, {"rozrach", "T"}, {"kontrahent", "     1"}});
    posts({"Fa", "9", "20122023", "Kowalski", "70"});
    posts({"Fa", "9", "02012024", "Nowak", "8"});
    deletes("9");
    saves({"Fa", "9", "03012024", "Kowalski", "70"});
    is_told("przesl`ano jux` do FK"_t).press({key::enter, key::enter});
    is_told("w roku 2024 jux` istnieje"_t).press({key::ctrl_y}).type("N9").press({key::enter, key::esc});
    dodaj_nowy("s");
    EXPECT_THAT(Journal::documents(), ElementsAre("Fa 1: 201 w 100.00", "Fa 2: 201 w 100.00", "Fa 3: 201 w 100.00",
                                                  "Fa N9: 201 w 70.00", "Fa 9: 202 w 8.00"));
}

TEST_F(PostingToJournal, KeepsTheEditedInterestOfAnotherInvoice)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 100)) && zapis_rozr(entry("Ru ", "1", 100)));
    sends_to_journal();
    charge("Fa ", 5);
    saves({});
    replaces();
    edit("1", "Oo ");
    ASSERT_TRUE(kasuj_rekord(rozrach));

    adds_beside("1a");
    charge("Ru ", 7);
    saves({});
    sees("Jego zapis w FK: Oo 1a");
    replaces();
    edit("1", "Oo ");
    EXPECT_THAT(Journal::documents(), ElementsAre("Oo 1: 201 w 5.00", "Oo 1a: 201 w 7.00"));
}

TEST_F(PostingToJournal, UnderAnotherNumberIsNamedBeforeADeletionBesideTheBooksEntry)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 100)) && zapis_rozr(entry("Ru ", "1", 100)));
    sends_to_journal();
    charge("Fa ", 5);
    adds_beside("N1");
    charge("Ru ", 7);
    p_vivuvu = true;
    ASSERT_GT(ksieguj({rozrach.data_dok(), "Oo ", "1", "     1", "", "", book_column::sales, zl(7)}), 0);
    EXPECT_THAT(postings_that_stay(rozrach),
                ElementsAre(HasSubstr("Oo 1 pozostanie w ksie`dze"_t), HasSubstr("pozostanie w FK")));
}

TEST_F(PostingToJournal, FindsInterestThatWasPostedWithAnotherSource)
{
    ASSERT_TRUE(zapis_rozr(entry("Fa ", "1", 100)));
    sends_to_journal();
    charge("Fa ", 5);
    saves({"", "2", "", "", "", "", "", "", "15052024"}).answer("Tak");
    sends_to_journal();
    edit("1");
    ASSERT_TRUE(find("1", "Oo "));
    EXPECT_THAT(postings_that_stay(rozrach), ElementsAre(HasSubstr("Oo 1 pozostanie w FK")));
    saves({});
    replaces();
    edit("1", "Oo ");

    Journal::set<table::FkNagl>(1, "dok_zewn", "Oo"); // as an edit used to leave it
    Journal::set<table::FkNagl>(1, "nr_zewn", "1");
    saves({"3"}).answer("Tak");
    sends_to_journal();
    edit("1", "Oo ");
    EXPECT_THAT(Journal::documents(), ElementsAre("Fa 2: 201 w 100.00", "Oo 3: 201 w 5.00"));
}

TEST_F(PostingToJournal, IsNotProposedAgainWhenAnEditChangesNothingThatWasPosted)
{
    rr_fk = 2; // asks
    const auto is_asked = [&]() -> ScriptedConsole& { return sees("Czy przesl`ac` dane do FK ?"_t).press({key::enter}); };
    saves({"Fa", "1", "", "Kowalski", "100"});
    is_asked();
    console.press({key::enter});
    sends_to_journal();
    dodaj_nowy("s");
    saves({}); // perhaps with a remark
    is_asked();
    edit("1");
    saves({"", "", "", "", "120"});
    is_asked();
    is_told("przesl`ano jux` do FK"_t);
    console.press({key::enter});
    sends_to_journal();
    edit("1");
    EXPECT_THAT(Journal::documents(), ElementsAre("Fa 1: 201 w 120.00"));
}

TEST_F(PostingToJournal, ReplacesWhatADeletedDocumentOfTheWrongContractorHasLeft)
{
    posts({"Fa", "1", "", "Kowalski", "100"});
    saves({"Fa", "1", "", "Nowak", "100"}); // an invoice of the same number, as two suppliers may have
    adds_beside("N1");
    dodaj_nowy("s");
    ASSERT_TRUE(kasuj_rekord(rozrach) && find("1") && kasuj_rekord(rozrach));
    saves({"Fa", "1", "", "Nowak", "100"});
    replaces();
    dodaj_nowy("s");
    EXPECT_THAT(Journal::documents(), ElementsAre("Fa 1: 201 w 100.00", "Fa N1: 202 w 100.00"));

    posts({"Fa", "2", "", "Kowalski", "300"});
    ASSERT_TRUE(find("2") && kasuj_rekord(rozrach));
    saves({"Fa", "2", "", "Nowak", "300"});
    replaces();
    dodaj_nowy("s");
    EXPECT_THAT(Journal::documents(), ElementsAre("Fa 1: 201 w 100.00", "Fa N1: 202 w 100.00", "Fa 2: 202 w 300.00"));
}

TEST_F(PostingToJournal, ReplacesWhatADeletedDocumentHasLeftUnderAnotherSymbol)
{
    const auto deletes = [](std::string_view number, std::string_view symbol) {
        ASSERT_TRUE(find(number, symbol) && kasuj_rekord(rozrach));
    };
    PostingRequest payment = Journal::receivable("Kp ", "2", 100);
    payment.data_ksg = payment.data_zewn = Date{2024, 5, 15};
    payment.dok_zewn = "Kp";
    payment.nr_zewn = "2";
    do_efki(payment);
    posts({"Fa", "1", "", "Kowalski", "100"});
    posts({"Fa", "2", "", "Kowalski", "100"});
    deletes("1", "Fa ");
    saves({"Ru", "1", "", "Kowalski", "100"});
    sees("Jego zapis w FK: Fa 1");
    replaces();
    dodaj_nowy("s");
    posts({"Ru", "2", "", "Kowalski", "100"});
    EXPECT_THAT(Journal::documents(),
                ElementsAre("Kp 2: 201 m 100.00", "Ru 1: 201 w 100.00", "Fa 2: 201 w 100.00", "Ru 2: 201 w 100.00"));

    posts({"No", "1", "", "Kowalski", "7"});
    deletes("1", "No ");
    saves({"No", "1", "", "Nowak", "7"});
    replaces();
    dodaj_nowy("s");
    EXPECT_THAT(Journal::documents(), Contains("No 1: 202 w 7.00"));
}

}
