#include "settlements/register/document_posting.h"

#include "accounting/posting/earlier_postings.h"
#include "accounting/posting/posting_choice.h"
#include "settlements/register/document_to_book.h"
#include "settlements/register/document_to_journal.h"
#include "settlements/register/left_over_postings.h"

namespace dorva {

void post_document(const SavedDocument& saved)
{
    std::optional<Converted> zloty; // the rate is asked for only once
    // A new document is not reserved, so another station can edit or delete it while a question waits.
    const auto entry = [&] {
        table::Rozrach stored;
        stored.go(saved.stored);
        return std::tuple{stored.deleted(),  stored.dokument(), stored.nr_dowodu(), stored.kontrahent(),
                          stored.data_dok(), stored.wartosc(),  stored.kw_podatku()};
    };
    const auto is_unchanged = [&, before = entry()] { return entry() == before; };
    offer_to_book(saved, zloty, is_unchanged);
    offer_to_journal(saved, zloty, is_unchanged);
}

Lines postings_that_stay(const table::Rozrach& document)
{
    PostedDocuments names{as_posted(document, document.number())};
    if (const auto series = series_of(document))
        names.push_back(*series);
    Lines lines;
    const auto add = [&](const PostedDocument& posted, Text in_books) {
        lines.push_back("Zapis dokumentu " + posted.name() + " pozostanie " + in_books + " !");
    };
    for (const PostedDocument& name : names) {
        if (keeps_ledger() && is_in_book(name))
            add(name, "w ksie`dze"_t);
        if (!keeps_full_accounting())
            continue;
        if (!unclear_postings(name).empty())
            lines.push_back("W FK mox`e pozostac` zapis tego dokumentu !"_t);
        else
            for (const EarlierPosting& posting : postings_of(name))
                add(as_posted(posting), "w FK"_t);
    }
    // The entry of the book may have kept a former name or day.
    if (keeps_ledger() && names.size() == 1 && !is_in_book(names.front()))
        for (const PostedDocument& former : find_left_in_book(document, document.number()))
            add(former, "w ksie`dze"_t);
    return lines;
}

}
