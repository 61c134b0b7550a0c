// Whatever happens to a typed document, the journal holds its amount once and keeps the postings of others.
#include "platform/table/transaction.h"
#include "settlements/register/document_posting.h"
#include "suite/settings/settlement_settings.h"
#include "tests/accounting/posting/journal.h"

namespace {

const std::string anna = "     1", bolek = "     2";

struct JournalPosting : Journal {
    JournalPosting()
    {
        add_account("202", {{"rozrach", "T"}, {"kontrahent", bolek}});
        _brv_fk = true;
        p_fk = true;
        p_vivuvu = false;
        rr_fk = 1;
    }

    static table::Rozrach typed(std::string symbol, std::string number, std::string contractor, std::string base = {})
    {
        table::Rozrach document = detached(rozrach);
        document.clear();
        document.przeds = p_przds();
        document.zaklad = p_zkld();
        document.oper_kier = "s";
        document.dokument = symbol;
        document.nr_dowodu = number;
        document.kontrahent = contractor;
        document.data_dok = Date{2024, 5, 15};
        document.dokument_r = base.empty() ? "" : "Fa";
        document.nr_dow_r = base;
        return document;
    }
    static table::Rozrach registered(table::Rozrach document, double value)
    {
        document.wartosc = zl(value);
        table::Rozrach stored;
        Transaction change;
        EXPECT_TRUE(change.append(stored));
        stored.take(document);
        EXPECT_TRUE(change.commit());
        return document;
    }
    void saves(FormUse use, const table::Rozrach& before, const table::Rozrach& after, double amount, SavedAs how)
    {
        is_told("Brak zdefiniowanych schemato`w"_t).press({key::enter, key::enter}).answer("Nie");
        post_document({use, before, after, use == FormUse::edit, {how}, zl(amount), {}, after.dokument() == "Kf ", {}});
    }
    void enters(const table::Rozrach& document, double amount, SavedAs how = SavedAs::added)
    {
        saves(FormUse::new_document, typed("", "", ""), document, amount, how);
    }
    void edits(const table::Rozrach& before, const table::Rozrach& after, double amount)
    {
        saves(FormUse::edit, before, after, amount, SavedAs::updated);
    }
    ScriptedConsole& takes_default() { return is_told("przesl`ano jux` do FK"_t); }
    void takes_default_and_number(std::string_view number)
    {
        takes_default().press({key::ctrl_y}).type(number).press({key::enter});
    }
};

TEST_F(JournalPosting, follows_an_invoice_that_was_posted_under_another_number)
{
    const auto second = typed("Fo", "1/24", bolek);
    enters(typed("Fo", "1/24", anna), 100);
    takes_default_and_number("B1");
    enters(second, 700);

    sees("Jego zapis w FK: Fo B1");
    takes_default();
    edits(second, second, 710);
    EXPECT_THAT(documents(), ElementsAre("Fo 1/24: 201 m 100.00", "Fo B1: 202 m 710.00"));
    edits(second, typed("Fo", "2/24", bolek), 710);
    EXPECT_THAT(documents(), ElementsAre("Fo 1/24: 201 m 100.00", "Fo 2/24: 202 m 710.00"));
}

TEST_F(JournalPosting, adds_a_merged_amount_and_replaces_both_with_the_whole)
{
    const auto invoice = typed("Fa", "1", anna);
    enters(invoice, 100);
    takes_default_and_number("1a");
    enters(invoice, 50, SavedAs::merged);
    EXPECT_THAT(documents(), ElementsAre("Fa 1: 201 w 100.00", "Fa 1a: 201 w 50.00"));
    takes_default();
    edits(invoice, invoice, 150);
    EXPECT_THAT(documents(), ElementsAre("Fa 1: 201 w 150.00"));
}

TEST_F(JournalPosting, is_replaced_by_default_after_a_change_of_contractor_or_base)
{
    enters(typed("Kf", "1", anna, "1"), -10);
    takes_default();
    edits(typed("Kf", "1", anna, "1"), typed("Kf", "1", bolek, "2"), -10);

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

TEST_F(JournalPosting, of_a_correction_is_found_under_another_number_and_a_former_base)
{
    auto second = typed("Kf", "1", bolek, "7"), third = typed("Kf", "2", bolek, "7");
    second.wartosc = zl(-20);
    enters(typed("Kf", "1", anna, "1"), -20);
    enters(third, -30);
    takes_default_and_number("B1");
    enters(second, -20);

    takes_default();
    edits(second, second, -25);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -20.00", "Kf 2: 202 w -30.00", "Kf B1: 202 w -25.00"));

    third.wartosc = zl(-30);
    third.nr_dow_r = "8";
    takes_default();
    edits(third, third, -35);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -20.00", "Kf 2: 202 w -35.00", "Kf B1: 202 w -25.00"));

    takes_default();
    is_told("Brak zdefiniowanych schemato`w"_t).press({key::enter, key::enter}).answer("Nie");
    post_document({FormUse::new_document,
                   typed("", "", ""),
                   second,
                   false,
                   {SavedAs::replaced},
                   zl(-5),
                   {},
                   true,
                   {},
                   {second.data_dok(), zl(-25)}});
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -20.00", "Kf 2: 202 w -35.00", "Kf B1: 202 w -5.00")) << "typed again";
}

TEST_F(JournalPosting, of_a_correction_is_found_under_another_number_when_its_own_has_become_free)
{
    const auto second = registered(typed("Kf", "1", bolek, "7"), -20);
    enters(typed("Kf", "1", anna, "1"), -10);
    takes_default_and_number("B1");
    enters(second, -20);
    edits(typed("Kf", "1", anna, "1"), typed("Kf", "5", anna, "1"), -10);

    EXPECT_THAT(postings_that_stay(second), ElementsAre("Zapis dokumentu Kf B1 pozostanie w FK !"));
    takes_default();
    edits(second, second, -25);
    EXPECT_THAT(documents(), ElementsAre("Kf B1: 202 w -25.00", "Kf 5: 201 w -10.00"));

    const auto unposted = registered(typed("Kf", "6", anna, "2"), -10);
    edits(unposted, unposted, -10);
    EXPECT_THAT(documents(), testing::SizeIs(3)) << "a like posting for another base is not taken";
}

TEST_F(JournalPosting, of_a_like_correction_is_not_taken_for_the_edited_one)
{
    for (const char* number : {"1", "2", "3"})
        enters(typed("Kf", number, anna, "1"), -1);
    const auto lowering = registered(typed("Kf", "1", bolek, "7"), -20), raising = registered(typed("Kf", "2", bolek, "7"), 20),
               unposted = registered(typed("Kf", "3", bolek, "7"), -20), later = registered(typed("Kf", "4", bolek, "7"), -5);
    takes_default_and_number("B1");
    enters(lowering, -20);
    takes_default_and_number("B2");
    enters(raising, 20);
    enters(later, -5);

    takes_default();
    edits(later, later, -5); // the other two add up to nothing
    takes_default();
    edits(raising, raising, 20);
    takes_default_and_number("B3");
    edits(unposted, unposted, -20);
    takes_default();
    edits(unposted, unposted, -20);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -1.00", "Kf 2: 201 w -1.00", "Kf 3: 201 w -1.00", "Kf B1: 202 w -20.00",
                                         "Kf B2: 202 w 20.00", "Kf 4: 202 w -5.00", "Kf B3: 202 w -20.00"));
}

TEST_F(JournalPosting, of_a_namesake_whose_base_was_renumbered_is_not_taken_for_the_edited_one)
{
    enters(typed("Kf", "1", anna, "1"), -20);
    registered(typed("Kf", "1", anna, "3"), -20);
    const auto second = registered(typed("Kf", "1", anna, "2"), -20);
    takes_default_and_number("1a");
    enters(second, -20);
    takes_default();
    edits(second, second, -25);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -20.00", "Kf 1a: 201 w -25.00"));
}

TEST_F(JournalPosting, under_the_old_number_of_a_base_is_not_that_of_its_heir)
{
    enters(typed("Kf", "1", anna, "1"), -20);
    const auto moved = registered(typed("Kf", "1", anna, "2"), -20);
    const auto of_heir = registered(typed("Kf", "1", anna, "1"), -50);
    takes_default_and_number("1a");
    enters(of_heir, -50);
    takes_default();
    edits(of_heir, of_heir, -55);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -20.00", "Kf 1a: 201 w -55.00"));
    takes_default();
    edits(moved, moved, -25);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -25.00", "Kf 1a: 201 w -55.00"));
}

TEST_F(JournalPosting, of_a_correction_takes_its_merged_amounts_along)
{
    auto whole = typed("Kf", "1", anna, "1");
    whole.wartosc = zl(-30);
    const auto merges = [&](std::string_view number) {
        takes_default_and_number(number);
        enters(whole, -10, SavedAs::merged);
    };
    enters(whole, -10);
    merges("1a");
    merges("1b");
    takes_default();
    edits(whole, whole, -30);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -30.00"));

    merges("1a");
    whole.wartosc = zl(-40);
    edits(whole, typed("Kf", "2", anna, "1"), -40);
    EXPECT_THAT(documents(), ElementsAre("Kf 2: 201 w -40.00"));
}

TEST_F(JournalPosting, of_a_correction_under_another_number_takes_its_merged_amounts_along)
{
    auto whole = registered(typed("Kf", "1", bolek, "7"), -30);
    enters(typed("Kf", "1", anna, "1"), -5);
    takes_default_and_number("B1");
    enters(whole, -20);
    takes_default_and_number("B2");
    enters(whole, -10, SavedAs::merged);
    EXPECT_THAT(postings_that_stay(whole), ElementsAre("Zapis dokumentu Kf B1 pozostanie w FK !"));
    takes_default();
    edits(whole, whole, -35);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -5.00", "Kf B1: 202 w -35.00"));

    enters(registered(typed("Kf", "2", bolek, "7"), -1), -1);
    takes_default_and_number("B2");
    enters(whole, -10, SavedAs::merged);
    EXPECT_THAT(postings_that_stay(registered(typed("Kf", "3", bolek, "7"), -45)), ElementsAre()) << "another correction's";
}

TEST_F(JournalPosting, of_an_amount_merged_into_another_correction_is_not_taken_for_the_edited_one)
{
    const auto whole = registered(typed("Kf", "1", anna, "1"), -30), unposted = registered(typed("Kf", "2", anna, "1"), -10);
    enters(whole, -20);
    takes_default_and_number("1a");
    enters(whole, -10, SavedAs::merged);
    EXPECT_THAT(postings_that_stay(unposted), ElementsAre());
    edits(unposted, unposted, -10);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -20.00", "Kf 1a: 201 w -10.00", "Kf 2: 201 w -10.00"));
}

TEST_F(JournalPosting, of_a_series_gets_no_instalment_that_has_left_it)
{
    auto of_next_year = typed("Fr", "9:02", anna);
    of_next_year.data_dok = Date{2025, 1, 2};
    enters(typed("Fr", "9", anna), 900);
    for (const auto& moved : {typed("Fr", "9:02", bolek), typed("Fr", "10:02", anna), of_next_year}) {
        is_told("doda ja` drugi raz"_t);
        post_document({FormUse::edit, moved, moved, true, {SavedAs::updated}, zl(300), {}, false, {}});
    }
    EXPECT_THAT(documents(), ElementsAre("Fr 9: 201 w 900.00"));
}

TEST_F(JournalPosting, of_a_complete_series_does_not_stop_the_instalment_of_another)
{
    enters(typed("Fr", "8", anna), 600);
    registered(typed("Fr", "8:01", anna), 300);
    registered(typed("Fr", "8:02", anna), 300);
    const auto instalment = registered(typed("Fr", "9:01", bolek), 50);
    edits(instalment, instalment, 50);
    EXPECT_THAT(documents(), ElementsAre("Fr 8: 201 w 600.00", "Fr 9:01: 202 w 50.00"));
}

TEST_F(JournalPosting, of_a_namesake_survives_the_renaming_of_a_correction)
{
    enters(typed("Kf", "1", anna, "2"), -20);
    edits(typed("Kf", "1", anna, "1"), typed("Kf", "2", anna, "1"), -10);
    EXPECT_THAT(documents(), ElementsAre("Kf 1: 201 w -20.00", "Kf 2: 201 w -10.00"));
}

TEST_F(JournalPosting, is_said_to_stay_when_a_renamed_document_is_not_sent)
{
    const auto before = typed("Fa", "1", anna), after = typed("Fa", "2", anna);
    enters(before, 100);
    rr_fk = 2;
    sees("zostanie usunie`ty"_t).answer("Nie");
    is_told("Stary zapis Fa 1 pozostaje w FK !");
    post_document({FormUse::edit, before, after, true, {SavedAs::added}, zl(100), {}, false, {}});

    console.answer("Nie");
    is_told("Stary zapis Fa 1 pozostaje w FK !");
    post_document({FormUse::edit, before, typed("Fa", "1", bolek), true, {SavedAs::added}, zl(100), {}, false, {}});
}

}
