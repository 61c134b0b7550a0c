// The journal names a correction's base, not the correction. Its posting is found again all the same, or the user is warned.
#include "platform/table/transaction.h"
#include "tests/settlements/register/journal_of_documents.h"

namespace {

// Plays the form and the journal together: a helper changes the table, queues the answers and then
// runs the posting. The expected lines read "Kf B1: 202 w -25.00": symbol and number in the
// journal, account, side and amount. Anna's postings are on 201 and Bolek's on 202. Numbers such
// as "B1" are typed where the document's own number is already taken in the journal.
struct CorrectionPosting : JournalOfDocuments {
    // Registers a correction of the invoice `base`, and does not post it.
    static RecordNumber corrects(std::string number, std::string contractor, std::string base, double value)
    {
        return registered(typed("Kf", number, contractor, base, value));
    }
    // A copy that keeps its values when the record is changed afterwards. The helpers that edit
    // need it for the state before.
    static table::Rozrach state(RecordNumber number)
    {
        table::Rozrach correction;
        EXPECT_TRUE(correction.go(number));
        return detached(correction);
    }
    // What follows the save of the form.
    static void follow_save(RecordNumber number, SavedAs how, double amount, const table::Rozrach* edited = nullptr)
    {
        const table::Rozrach after = state(number);
        post_document({.before = edited ? *edited : typed("", "", ""),
                       .after = after,
                       .replaces_edited = edited != nullptr,
                       .entries = {how},
                       .wartosc = zl(amount),
                       .is_correction = after.dokument() == "Kf ",
                       .stored = number});
    }
    // Queues the answers for a posting that is typed by hand because there is no schema. Questions
    // about an earlier posting come before these, so a test calls takes_default() first.
    void posts(RecordNumber number, SavedAs how, double amount, const table::Rozrach* edited = nullptr)
    {
        is_told("Brak zdefiniowanych schemato`w"_t).press({key::enter, key::enter}).answer("Nie");
        follow_save(number, how, amount, edited);
    }

    // Registers a correction and posts it. `other` is the journal number to type when the
    // document's own is taken; if it is empty, no such question is expected.
    RecordNumber enters(std::string number, std::string contractor, std::string base, double value, std::string_view other = {})
    {
        const RecordNumber correction = corrects(number, contractor, base, value);
        if (!other.empty())
            takes_default_and_number(other);
        posts(correction, SavedAs::added, value);
        return correction;
    }
    // Adds to the value in the table but posts the added part alone, under a number of its own. A
    // document of -20 with -10 merged in is thus -30 in the register and two postings in the
    // journal.
    void merges(RecordNumber number, double amount, std::string_view other)
    {
        set<table::Rozrach>(number, "wartosc", str(state(number).wartosc() + zl(amount), 12, 2));
        takes_default_and_number(other);
        posts(number, SavedAs::merged, amount);
    }
    // The state before must be read ahead of the changes, since it is what the old posting is
    // looked for by. The whole new value is posted, not the difference.
    void edits(RecordNumber number, double value, const std::string& new_number = {})
    {
        const table::Rozrach before = state(number);
        set<table::Rozrach>(number, "wartosc", str(value, 12, 2));
        if (!new_number.empty())
            set<table::Rozrach>(number, "nr_dowodu", new_number);
        posts(number, SavedAs::updated, value, &before);
    }
    // The amount is not sent, as the default answer is "Nie".
    void is_warned_and_edits(RecordNumber number, double value, std::string_view warning)
    {
        const table::Rozrach before = state(number);
        set<table::Rozrach>(number, "wartosc", str(value, 12, 2));
        is_told(warning);
        follow_save(number, SavedAs::updated, value, &before);
    }
    // The warnings a user would get about postings that remain when this document goes.
    static Lines stays(RecordNumber number)
    {
        table::Rozrach correction;
        EXPECT_TRUE(correction.go(number));
        return postings_that_stay(correction);
    }
    // Removes the document from the register and leaves its posting in the journal, where a new
    // entry may find it.
    static void deletes(RecordNumber number)
    {
        table::Rozrach correction;
        EXPECT_TRUE(correction.go(number) && erase_record(correction));
    }
    // Changes the base in the table alone, so the journal still names the old one.
    static void renumbers_base(RecordNumber correction, const std::string& base)
    {
        set<table::Rozrach>(correction, "nr_dow_r", base);
    }
};

// Two corrections of Bolek's name the same base 7, so the base cannot tell their postings apart.
// Each edit has to hit its own, also B1, which does not have the number of its document.
TEST_F(CorrectionPosting, is_replaced_under_another_number)
{
    enters("1", anna, "1", -20);
    const RecordNumber second = enters("1", bolek, "7", -20, "B1"), third = enters("2", bolek, "7", -30);
    takes_default();
    edits(second, -25);
    takes_default();
    edits(third, -35);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -20.00", "Kf B1: 202 w -25.00", "Kf 2: 202 w -35.00"));

    EXPECT_THAT(stays(second), ElementsAre("Zapis dokumentu Kf B1 pozostanie w FK !"));
    // With the new number 3 the posting moves there, and B1 must not stay behind.
    edits(second, -5, "3");
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -20.00", "Kf 2: 202 w -35.00", "Kf 3: 202 w -5.00"));
}

// The first correction now has base 2, but its posting still names 1, which is the base of the
// second. Both edits must nevertheless find their own posting.
TEST_F(CorrectionPosting, is_replaced_after_its_base_was_renumbered)
{
    const RecordNumber moved = enters("1", anna, "1", -20);
    renumbers_base(moved, "2");
    const RecordNumber of_heir = enters("1", anna, "1", -50, "1a");
    takes_default();
    edits(of_heir, -55);
    takes_default();
    edits(moved, -25);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -25.00", "Kf 1a: 201 w -55.00"));
}

// Neither posting names a base here, and both documents have the number 1.
TEST_F(CorrectionPosting, is_replaced_under_another_number_when_it_has_no_base)
{
    enters("1", anna, "", -20);
    const RecordNumber second = enters("1", bolek, "", -30, "B1");
    takes_default();
    edits(second, -35);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -20.00", "Kf B1: 202 w -35.00"));
}

// The document has three postings: -20, -10 and -1. Editing it to -35 leaves a single one under
// B1, and the posting of Kf 2 with the same base is not touched.
TEST_F(CorrectionPosting, is_replaced_with_the_amounts_merged_in)
{
    enters("1", anna, "1", -5);
    const RecordNumber whole = enters("1", bolek, "7", -20, "B1");
    merges(whole, -10, "B2");
    merges(whole, -1, "B3");
    enters("2", bolek, "7", -7);
    EXPECT_THAT(stays(whole), testing::SizeIs(3));
    takes_default();
    edits(whole, -35);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -5.00", "Kf B1: 202 w -35.00", "Kf 2: 202 w -7.00"));
}

// `first` and `unposted` agree in contractor, base and amount, so B1 may belong to either. The
// user is warned and nothing is sent, because replacing B1 could remove the posting of the other
// document.
TEST_F(CorrectionPosting, that_may_be_of_another_document_is_not_replaced_by_default)
{
    enters("1", anna, "1", -1);
    const RecordNumber first = enters("1", bolek, "7", -20, "B1"), unposted = corrects("2", bolek, "7", -20);
    // This one has base 8, so B1 cannot be its posting, and it is sent without a question.
    edits(corrects("3", bolek, "8", -20), -20);
    EXPECT_THAT(stays(first), ElementsAre("W FK mox`e pozostac` zapis tego dokumentu !"_t));
    is_warned_and_edits(unposted, -21, "Kf B1 z dnia 15.05.2024 na kwote` -20.00"_t);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -1.00", "Kf B1: 202 w -20.00", "Kf 3: 202 w -20.00"));

    // Back at -20 the two are alike again. This time the user says which posting belongs to the
    // document, and B1 is replaced.
    set<table::Rozrach>(unposted, "wartosc", "-20");
    sees("Nie wiadomo").answer("Tak");
    sees("Jego zapis w FK: Kf B1").press({key::enter});
    edits(first, -23);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -1.00", "Kf B1: 202 w -23.00", "Kf 3: 202 w -20.00"));
}

// As above, but the document that was never sent has -30. B1 with its -20 can belong to just one
// of them, so the default may replace it.
TEST_F(CorrectionPosting, is_replaced_unasked_beside_another_that_was_never_sent)
{
    enters("1", anna, "1", -1);
    const RecordNumber second = enters("1", bolek, "7", -20, "B1");
    corrects("2", bolek, "7", -30);
    takes_default();
    edits(second, -25);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -1.00", "Kf B1: 202 w -25.00"));
}

// Four postings with base 7 now belong to two documents, -20 and -10 to one, -7 and -5 to the
// other. The program names a posting that it cannot assign and sends nothing, so all five postings
// in the journal stay.
TEST_F(CorrectionPosting, of_merged_amounts_is_not_doubled_by_default)
{
    enters("1", anna, "1", -1);
    const RecordNumber first = enters("1", bolek, "7", -20, "B1"), second = enters("2", bolek, "7", -7);
    merges(first, -10, "B2");
    merges(second, -5, "B3");
    is_warned_and_edits(first, -31, "Kf B2 z dnia 15.05.2024 na kwote` -10.00"_t);
    EXPECT_THAT(documents(), testing::SizeIs(5));
}

// The posting that the deleted document left behind is taken over by the new entry. After that it
// has an owner again, so Kf 2 with the same base and amount gets a posting of its own.
TEST_F(CorrectionPosting, of_a_deleted_document_is_replaced_when_it_is_entered_again)
{
    enters("1", anna, "1", -10);
    deletes(enters("1", anna, "2", -20, "B1"));
    takes_default();
    enters("1", anna, "2", -20);
    enters("2", anna, "2", -20);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -10.00", "Kf B1: 201 w -20.00", "Kf 2: 201 w -20.00"));
}

// The number, contractor and base are enough here, although the amount has changed from -20 to
// -25.
TEST_F(CorrectionPosting, of_a_deleted_document_is_replaced_also_by_another_amount)
{
    enters("1", anna, "1", -10);
    deletes(enters("1", anna, "2", -20, "B1"));
    takes_default();
    enters("1", anna, "2", -25);

    // A document with the same base that is not in the journal must not keep the posting of the
    // deleted Kf 2 from being replaced.
    corrects("3", anna, "2", -50); // was never sent
    deletes(enters("2", anna, "2", -7));
    takes_default();
    enters("2", anna, "2", -8);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -10.00", "Kf B1: 201 w -25.00", "Kf 2: 201 w -8.00"));
}

// The user deleted the correction to enter it with base 2 instead of 1. The posting that names
// base 1 is replaced. The next entry has the same number and amount but base 3, and it must not
// replace that posting again.
TEST_F(CorrectionPosting, of_a_deleted_document_is_replaced_when_its_base_is_put_right)
{
    deletes(enters("1", anna, "1", -10));
    takes_default();
    enters("1", anna, "2", -10);
    enters("1", anna, "3", -10, "B1"); // it also corrects another invoice
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -10.00", "Kf B1: 201 w -10.00"));
}

// The new entry has another contractor, so its posting moves from account 201 to 202 and keeps the
// number 1.
TEST_F(CorrectionPosting, of_a_deleted_document_is_replaced_when_its_contractor_or_year_is_put_right)
{
    deletes(enters("1", anna, "1", -10));
    takes_default();
    enters("1", bolek, "7", -10);
    enters("1", anna, "1", -10, "A1"); // that of another contractor

    // The entry below that is dated December 2023 needs the account in that year.
    add_account("201", {{"rok", "2023"}, {"rozrach", "T"}, {"kontrahent", anna}});
    const RecordNumber of_january = corrects("3", anna, "1", -30);
    // The date has to be set between registering and posting, which enters() leaves no room for.
    set<table::Rozrach>(of_january, "data_dok", "20240102");
    posts(of_january, SavedAs::added, -30);
    deletes(of_january);
    const RecordNumber of_december = corrects("3", anna, "1", -30);
    set<table::Rozrach>(of_december, "data_dok", "20231230");
    takes_default();
    posts(of_december, SavedAs::added, -30);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 202 w -10.00", "Kf A1: 201 w -10.00", "Kf 3: 201 w -30.00"));
}

// Both postings of the deleted document, -20 and -10, give way to the single one of -30.
TEST_F(CorrectionPosting, of_a_deleted_document_is_replaced_with_the_amounts_merged_in)
{
    const RecordNumber whole = enters("1", anna, "1", -20);
    merges(whole, -10, "B2");
    deletes(whole);
    takes_default();
    enters("1", anna, "1", -30);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -30.00"));
}

// Kf 1 and Kf 2 of Anna's have the same base and amount. When Kf 1 becomes 3, its old posting
// goes, and A2 must not be taken for it.
TEST_F(CorrectionPosting, of_an_equal_amount_survives_the_renumbering_of_another)
{
    // Takes the number 2 in the journal, so that Anna's correction 2 has to be posted as A2.
    enters("2", bolek, "7", -30);
    const RecordNumber renumbered = enters("1", anna, "1", -30);
    enters("2", anna, "1", -30, "A2");
    edits(renumbered, -30, "3");
    EXPECT_THAT(documents(), ElementsAre("Kf 2: 202 w -30.00", "Kf A2: 201 w -30.00", "Kf 3: 201 w -30.00"));
}

// Anna's correction 2 is posted as number 1. When her correction 1 comes with the same base and
// amount, the number in the journal points to the wrong document, and the posting must not be
// replaced.
TEST_F(CorrectionPosting, under_the_number_of_a_new_document_stays_with_its_own)
{
    enters("2", bolek, "7", -1);
    enters("2", anna, "1", -20, "1");
    enters("1", anna, "1", -20, "1a");
    EXPECT_THAT(documents(), ElementsAre("Kf 2: 202 w -1.00", "Kf 1: 201 w -20.00", "Kf 1a: 201 w -20.00"));
}

// A1 and A2 agree in contractor, base and amount. Only the day, 15 May or 20 June, shows that A2
// belongs to the edited document.
TEST_F(CorrectionPosting, of_an_equal_amount_is_told_by_its_day)
{
    enters("1", bolek, "7", -1);
    enters("2", bolek, "7", -2);
    enters("1", anna, "1", -30, "A1");
    const RecordNumber of_june = corrects("2", anna, "1", -30);
    set<table::Rozrach>(of_june, "data_dok", "20240620");
    takes_default_and_number("A2");
    posts(of_june, SavedAs::added, -30);
    takes_default();
    edits(of_june, -35);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 202 w -1.00", "Kf 2: 202 w -2.00", "Kf A1: 201 w -30.00", "Kf A2: 201 w -35.00"));
}

// -10 and 10 cancel each other, so the journal is already right without the deleted document. The
// new entry is posted beside them; replacing one of the two would leave the other without its
// counterpart.
TEST_F(CorrectionPosting, of_a_document_that_was_taken_back_is_left_whole)
{
    const RecordNumber first = enters("1", anna, "1", -10);
    merges(first, 10, "1a");
    deletes(first);
    enters("1", anna, "1", -30, "1b");
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -10.00", "Kf 1a: 201 w 10.00", "Kf 1b: 201 w -30.00"));
}

// The contractors have no accounts of their own, and what is posted elsewhere names none of them.
struct PostingWithoutContractor : CorrectionPosting {
    // A schema posts both symbols to account 700, so a posting says nothing about whose document
    // it is. The number, the amount and the day have to tell it.
    PostingWithoutContractor()
    {
        rr_na_rozr = false;
        for (const char* symbol : {"Fo", "Kf"})
            add_schema("r", symbol, "Wprost", {{1, "700", "Ma"}});
    }
    // With a schema there is no message about a missing one and no posting by hand, so two Enters
    // are enough.
    void sends(RecordNumber number)
    {
        console.press({key::enter, key::enter});
        follow_save(number, SavedAs::added, state(number).wartosc());
    }
    // The question about the old posting comes first, then the two Enters for the schema as in
    // sends().
    void sends_edited(RecordNumber number, double value)
    {
        const table::Rozrach before = state(number);
        set<table::Rozrach>(number, "wartosc", str(value, 12, 2));
        takes_default().press({key::enter, key::enter});
        follow_save(number, SavedAs::updated, value, &before);
    }
};

// Both documents have the number 1 and the same day, and the journal does not show that their
// contractors differ. The amounts, 100 and 700, lead each edit to its own posting, whichever is
// edited first.
TEST_F(PostingWithoutContractor, stays_with_the_document_that_it_was_made_for)
{
    for (const char* symbol : {"Fo ", "Kf "}) {
        const RecordNumber first = registered(typed(symbol, "1", anna, "", 100)),
                           second = registered(typed(symbol, "1", bolek, "", 700));
        sends(first);
        takes_default_and_number("B1");
        sends(second);
        sends_edited(second, 705);
        sends_edited(first, 105);
    }
    EXPECT_THAT(documents(),
                ElementsAre("Fo 1: 700 m 105.00", "Fo B1: 700 m 705.00", "Kf 1: 700 m 105.00", "Kf B1: 700 m 705.00"));
}

// Here the amounts are equal too, and the day in June leads to B1.
TEST_F(PostingWithoutContractor, of_an_equal_amount_is_told_by_its_day)
{
    const RecordNumber first = corrects("1", anna, "1", -20), second = corrects("1", bolek, "1", -20);
    set<table::Rozrach>(second, "data_dok", "20240620");
    sends(first);
    takes_default_and_number("B1");
    sends(second);
    sends_edited(second, -25);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 700 m -20.00", "Kf B1: 700 m -25.00"));
}

// After the renumbering no document seems to own the posting of Kf 2, which still names base 1.
// The new correction has that base and amount but another number and day, so it is posted beside
// it and no question is asked.
TEST_F(PostingWithoutContractor, is_not_taken_for_that_of_a_deleted_document_by_its_amount_alone)
{
    const RecordNumber first = corrects("2", bolek, "1", -20), second = corrects("1", anna, "1", -20);
    set<table::Rozrach>(second, "data_dok", "20240620");
    sends(first);
    renumbers_base(first, "5");
    sends(second);
    EXPECT_THAT(documents(), ElementsAre("Kf 2: 700 m -20.00", "Kf 1: 700 m -20.00"));
}

}
