// Another document's posting is never removed, nor replaced by default.
#include "accounting/posting/earlier_postings.h"
#include "tests/accounting/posting/journal.h"

namespace {

const std::string anna = "     1", bolek = "     2";
const Date day{2024, 5, 15};

struct Ownership : Journal {
    Ownership() { add_account("202", {{"rozrach", "T"}, {"kontrahent", bolek}}); }

    static PostingRequest based_on(std::string source, std::string source_number, PostingRequest request)
    {
        request.dok_zewn = source;
        request.nr_zewn = source_number;
        return request;
    }
    static PostingRequest invoice(std::string number, std::string contractor, double amount, std::string symbol = "Fo ")
    {
        PostingRequest request = based_on(symbol, number, receivable(symbol, number, amount));
        request.kontrahent = contractor;
        request.data_ksg = request.data_zewn = day;
        return request;
    }
};

TEST_F(Ownership, is_told_by_name_source_contractor_and_year)
{
    do_efki(invoice("1", anna, 100));
    do_efki(based_on("Fo ", "1", invoice("1a", bolek, 700)));
    do_efki(based_on("Fo ", "2", invoice("7", anna, 30, "Kw ")));
    PostingRequest difference = based_on("Fo ", "2", invoice("8", anna, 5));
    difference.data_ksg = day + 9;
    do_efki(difference);
    do_efki(transfer("3"));

    const std::pair<PostedDocument, std::string> cases[]{
        {{"Fo ", "1", day + 1, anna}, "Fo 1"},
        {{"Fo ", "1", day, bolek}, "Fo 1a"},
        {{"Fo ", "1", day, "     3"}, ""},
        {{"Fo ", "1", {2025, 5, 15}, bolek}, ""},
        {{"Fo ", "1a", day, bolek}, ""},
        {{"Fo ", "2", day, anna}, ""},
        {{"Kw ", "7", day, anna, "Fo ", "2"}, "Kw 7"},
        {{"Kw ", "7", day, anna, "Fo ", "1"}, ""},
        {{"Pk ", "3", day, bolek}, "Pk 3"},
    };
    for (const auto& [document, expected] : cases) {
        Lines names;
        for (const EarlierPosting& posting : postings_of(document))
            names.push_back(posting.name());
        EXPECT_EQ(join(names, ", "), expected) << document.dokument << document.nr_dowodu << document.kontrahent;
        EXPECT_EQ(is_in_journal(document), !expected.empty());
    }
}

}
