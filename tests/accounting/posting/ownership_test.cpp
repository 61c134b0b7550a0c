// Another document's posting is never removed, nor replaced by default.
#include "accounting/posting/own_posting.h"
#include "tests/accounting/posting/journal.h"

namespace {

// Contractor numbers as the tables hold them, six places wide; the first is the one that account
// 201 carries.
const std::string anna = "     1", bolek = "     2";
const Date day{2024, 5, 15};

struct Ownership : Journal {
    // Receivables go to the contractor's own account, and the base fixture has one only for the
    // first contractor.
    Ownership() { add_account("202", {{"rozrach", "T"}, {"kontrahent", bolek}}); }

    // Names the document that a posting stems from, which can differ from the symbol and number it
    // is posted under.
    static PostingRequest based_on(std::string source, std::string source_number, PostingRequest request)
    {
        request.dok_zewn = source;
        request.nr_zewn = source_number;
        return request;
    }
    // An invoice is its own source, so the source still says "Fo 1" when it is posted under
    // another number such as 1a.
    static PostingRequest invoice(std::string number, std::string contractor, double amount, std::string symbol = "Fo ")
    {
        PostingRequest request = based_on(symbol, number, receivable(symbol, number, amount));
        request.kontrahent = contractor;
        request.data_ksg = request.data_zewn = day;
        return request;
    }
    // The program names the other document, Enter accepts the default of a new entry, and the
    // typed number replaces the one that is taken.
    void posts_beside(const PostingRequest& request, std::string_view number, std::string_view source)
    {
        sees("Tamten zapis dotyczy: " + std::string{source} + ".").press({key::enter});
        enters_number(number);
        do_efki(request);
    }
};

TEST_F(Ownership, IsToldByNameSourceContractorAndYear)
{
    do_efki(invoice("1", anna, 100));
    posts_beside(invoice("1", bolek, 700), "1a", "Fo 1");
    do_efki(based_on("Fo ", "2", invoice("7", anna, 30, "Kw ")));
    do_efki(based_on("Fo ", "2", invoice("8", anna, 5))); // an exchange difference
    do_efki(transfer("3"));

    // With a contractor in the posting, another day of the same year still matches, but another
    // year does not. Fo 1a is found through its source Fo 1 and not by its own name. Two postings
    // stem from Fo 2, yet neither is Fo 2 itself. Pk 3 has no contractor, so its day must agree.
    const std::pair<PostedDocument, std::string> cases[]{
        {{"Fo ", "1", day + 1, anna}, "Fo 1"},
        {{"Fo ", "1", day, bolek, "Fo ", "1"}, "Fo 1a"},
        {{"Fo ", "1", day, "     3", "Fo ", "1"}, ""},
        {{"Fo ", "1", {2025, 5, 15}, bolek, "Fo ", "1"}, ""},
        {{"Fo ", "1a", day, bolek, "Fo ", "1a"}, ""},
        {{"Fo ", "2", day, anna, "Fo ", "2"}, ""},
        {{"Kw ", "7", day, anna, "Fo ", "2"}, "Kw 7"},
        {{"Kw ", "7", day, anna, "Fo ", "1"}, ""},
        {{"Pk ", "3", day, bolek}, "Pk 3"},
        {{"Pk ", "3", day + 1, bolek}, ""},
    };
    for (const auto& [document, expected] : cases) {
        table::FkNagl posting;
        EXPECT_EQ(find_own_posting(document, posting) ? as_posted(posting).name() : "", expected)
            << document.dokument << document.nr_dowodu << document.kontrahent;
    }
}

TEST_F(Ownership, MakesReplacementTheDefaultAndThatOfAnotherANewEntry)
{
    PostingRequest unsent = invoice("1", anna, 50);
    unsent.never_posted = true; // such as that of another cash desk
    do_efki(invoice("1", anna, 90));
    is_told("przesl`ano jux` do FK"_t);
    // The 100 takes the place of the 90, so only one Fo 1 remains.
    do_efki(invoice("1", anna, 100));
    do_efki(based_on("Fa ", "1", invoice("1", anna, 10, "Kf ")));
    posts_beside(unsent, "3", "Fo 1");
    posts_beside(based_on("Fa ", "2", invoice("1", anna, 20, "Kf ")), "2", "Fa 1");
    // Kf 1 without a source differs from the one based on Fa 1 and is posted as 5. Sent again, it
    // is recognised as its own posting in spite of the number, and replaced.
    const PostingRequest without_base = based_on("", "", invoice("1", anna, 30, "Kf "));
    posts_beside(without_base, "5", "Fa 1");
    is_told("przesl`ano jux` do FK"_t);
    do_efki(without_base);
    EXPECT_THAT(documents(), ElementsAre("Fo 1: 201 m 100.00", "Kf 1: 201 w 10.00", "Fo 3: 201 m 50.00", "Kf 2: 201 w 20.00",
                                         "Kf 5: 201 w 30.00"));
}

TEST_F(Ownership, IsLookedAtAgainBehindTheLock)
{
    // Gives the posted line to the other contractor while the program waits for an answer, after
    // it has already found the posting to be its own.
    const auto take_over = [] { set<table::FkPoz>(1, "kontrahent", bolek); };
    do_efki(invoice("1", anna, 100));
    console.look(take_over).press({key::enter});
    is_told("zmieniony na innym stanowisku");
    EXPECT_FALSE(do_efki(invoice("1", anna, 120)).written);

    set<table::FkPoz>(1, "kontrahent", anna);
    PostingRequest renamed = invoice("2", anna, 120);
    // The rename would normally replace Fo 1. As that belongs to someone else by the time of
    // writing, Fo 1 keeps its 100 and Fo 2 is added beside it.
    renamed.renamed_from = {"Fo ", "1"};
    renamed.event.reset();
    console.look(take_over).press({key::enter, key::enter});
    do_efki(renamed);
    EXPECT_THAT(documents(), ElementsAre("Fo 1: 201 m 100.00", "Fo 2: 201 m 120.00"));
}

}
