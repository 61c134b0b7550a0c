// Whatever happens to a typed document, the journal holds its amount once and keeps the postings of others.
#include "tests/settlements/register/journal_of_documents.h"

namespace {

// Wraps post_document for a new document and for an edited one. What the user answers is queued
// before the call, because the posting reads it while it runs.
struct JournalPosting : JournalOfDocuments {
    void posts() { is_told("Brak zdefiniowanych schemato`w"_t).press({key::enter, key::enter}).answer("Nie"); }
    void enters(const table::Rozrach& document, double amount, SavedAs how = SavedAs::added)
    {
        posts();
        // A document with empty names stands for "there was none before". The symbol is compared
        // with its blank, "Kf ", as the field pads it to three characters.
        post_document({.before = typed("", "", ""),
                       .after = document,
                       .entries = {how},
                       .wartosc = zl(amount),
                       .is_correction = document.dokument() == "Kf "});
    }
    // Queues no answers itself. Tests in which nothing is posted call it directly, since the
    // answers of posts() would be left over.
    static void follow_edit(const table::Rozrach& before, const table::Rozrach& after, double amount)
    {
        post_document({.before = before,
                       .after = after,
                       .replaces_edited = true,
                       .entries = {SavedAs::updated},
                       .wartosc = zl(amount),
                       .is_correction = after.dokument() == "Kf "});
    }
    // An edit that ends in a new posting, so the answers for the posting come first.
    void edits(const table::Rozrach& before, const table::Rozrach& after, double amount)
    {
        posts();
        follow_edit(before, after, amount);
    }
};

TEST_F(JournalPosting, follows_an_invoice_that_was_posted_under_another_number)
{
    const auto second = typed("Fo", "1/24", bolek);
    // Anna's invoice has taken the name Fo 1/24 in the journal, so that of bolek, with the same
    // number, is posted as B1.
    enters(typed("Fo", "1/24", anna), 100);
    takes_default_and_number("B1");
    enters(second, 700);

    // The edited document still bears 1/24, but its posting is found as B1. Anna's 100 under 1/24
    // must not be touched. The next edit gives the posting the new number of the document, 2/24.
    sees("Jego zapis w FK: Fo B1");
    takes_default();
    edits(second, second, 710);
    EXPECT_THAT(documents(), ElementsAre("Fo 1/24: 201 m 100.00", "Fo B1: 202 m 710.00"));
    edits(second, typed("Fo", "2/24", bolek), 710);
    EXPECT_THAT(documents(), ElementsAre("Fo 1/24: 201 m 100.00", "Fo 2/24: 202 m 710.00"));
}

TEST_F(JournalPosting, takes_the_place_of_what_a_deleted_document_has_left_under_the_new_name)
{
    // Bolek's 700 stays in the journal though the register does not hold his document. Anna's,
    // posted as 1a, then becomes his Fa 1: both old postings go, and one of 100 is left.
    enters(typed("Fa", "1", bolek), 700);
    takes_default_and_number("1a");
    enters(typed("Fa", "1", anna), 100);
    takes_default();
    edits(typed("Fa", "1", anna), typed("Fa", "1", bolek), 100);
    EXPECT_THAT(documents(), ElementsAre("Fa 1: 202 w 100.00"));
}

TEST_F(JournalPosting, adds_a_merged_amount_and_replaces_both_with_the_whole)
{
    const auto invoice = typed("Fa", "1", anna);
    enters(invoice, 100);
    takes_default_and_number("1a");
    // A merge posts just what was added, 50 beside the 100. The later edit brings the whole, 150,
    // so it has to remove both postings or the amount would be counted twice.
    enters(invoice, 50, SavedAs::merged);
    EXPECT_THAT(documents(), ElementsAre("Fa 1: 201 w 100.00", "Fa 1a: 201 w 50.00"));
    takes_default();
    edits(invoice, invoice, 150);
    EXPECT_THAT(documents(), ElementsAre("Fa 1: 201 w 150.00"));
}

TEST_F(JournalPosting, is_replaced_by_default_after_a_change_of_contractor_or_base)
{
    // Contractor and base change at once while the number stays, and the old posting must still be
    // recognised as that of this document.
    enters(typed("Kf", "1", anna, "1"), -10);
    takes_default();
    edits(typed("Kf", "1", anna, "1"), typed("Kf", "1", bolek, "2"), -10);

    // This posting comes straight from do_efki, with the base in the external number. The edits
    // have to find it by that: 5 becomes 6, then 7 under the name Oo 2.
    PostingRequest charged = receivable("Oo", "1", 5);
    charged.dok_zewn = "Fa";
    charged.nr_zewn = "1";
    do_efki(charged);
    const auto interest = typed("Oo", "1", anna, "1");
    takes_default();
    edits(interest, interest, 6);
    edits(interest, typed("Oo", "2", anna, "1"), 7);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 202 w -10.00", "Oo 2: 201 w 7.00"));
}

TEST_F(JournalPosting, of_a_series_gets_no_instalment_that_has_left_it)
{
    // The series Fr 9 is posted once, with its whole 900. An instalment that now has another
    // contractor, another series or another year no longer belongs to it; each case changes one of
    // these. The user is told of a second posting, and the 900 stays alone.
    auto of_next_year = typed("Fr", "9:02", anna);
    of_next_year.data_dok = Date{2025, 1, 2};
    enters(typed("Fr", "9", anna), 900);
    for (const auto& moved : {typed("Fr", "9:02", bolek), typed("Fr", "10:02", anna), of_next_year}) {
        is_told("doda ja` drugi raz"_t);
        follow_edit(moved, moved, 300);
    }
    EXPECT_THAT(documents(), ElementsAre("Fr 9: 201 w 900.00"));
}

TEST_F(JournalPosting, of_a_complete_series_does_not_stop_the_instalment_of_another)
{
    // Both instalments of Fr 8, 300 + 300, are registered and covered by its 600. Fr 9:01 belongs
    // to a series without a posting, so it gets one of its own.
    enters(typed("Fr", "8", anna), 600);
    const auto instalment = typed("Fr", "9:01", bolek, "", 50);
    for (const auto& each : {typed("Fr", "8:01", anna, "", 300), typed("Fr", "8:02", anna, "", 300), instalment})
        registered(each);
    edits(instalment, instalment, 50);
    EXPECT_THAT(documents(), ElementsAre("Fr 8: 201 w 600.00", "Fr 9:01: 202 w 50.00"));
}

TEST_F(JournalPosting, of_a_namesake_survives_the_renaming_of_a_correction)
{
    // Two corrections share number and contractor and differ in the base, 2 and 1. The posted one
    // names base 2, so renaming the other adds a posting and removes none.
    enters(typed("Kf", "1", anna, "2"), -20);
    edits(typed("Kf", "1", anna, "1"), typed("Kf", "2", anna, "1"), -10);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -20.00", "Kf 2: 201 w -10.00"));
}

TEST_F(JournalPosting, is_said_to_stay_when_a_renamed_document_is_not_sent)
{
    const auto before = typed("Fa", "1", anna), after = typed("Fa", "2", anna);
    enters(before, 100);
    // With 2 the user is asked before a document is sent, and can refuse.
    rr_fk = 2;
    sees("zostanie usunie`ty"_t).answer("Nie");
    is_told("Stary zapis Fa 1 pozostaje w FK !");
    follow_edit(before, after, 100);

    // A change of contractor under the same number is treated like a new number: the refused
    // posting leaves the old one, and the user hears of it.
    console.answer("Nie");
    is_told("Stary zapis Fa 1 pozostaje w FK !");
    follow_edit(before, typed("Fa", "1", bolek), 100);
}

}
