// Which documents of the journal are the postings of a given document. Symbol and number alone do not tell: two suppliers, two
// corrections or two cash desks may use the same ones, and the second document is then posted under another journal number.
#pragma once

#include "accounting/posting/journal_numbers.h"
#include "accounting/posting/posted_document.h"
#include "tables/rozrach.h"

#include <vector>

namespace dorva {

PostedDocument as_posted(const table::Rozrach& document);
bool has_base(const PostedDocument& document); // its source is another document

// A document of the journal, with all that tells whose posting it is.
struct EarlierPosting {
    explicit EarlierPosting(const table::FkNagl& stored);
    bool operator==(const EarlierPosting&) const = default;
    std::string name() const; // symbol and number, for a message

    RecordNumber header;
    std::string dokument, nr_dowodu;
    std::string dok_zewn, nr_zewn; // its source, which may be itself
    Date data_ksg;
    std::vector<std::string> contractors; // named by its settlement lines
    Money amount;                         // of those lines, in their currency; if there are none, of all, in zloty
    bool lacks_currency_amount = false;   // such a line names a foreign currency, but has an amount in zloty only
};
using EarlierPostings = std::vector<EarlierPosting>;
PostedDocument as_posted(const EarlierPosting& posting); // with the first of its contractors, if it names any

bool has_contractor_of(const EarlierPosting& posting, const PostedDocument& document); // or names none
// It also names the document's base, or the document itself when that has no base.
bool has_source_of(const EarlierPosting& posting, const PostedDocument& document);

// The postings of a document in its year; an amount that was merged in has one of its own. The posting under the document's own
// name counts unless it names another contractor or source. One under another number counts when it names both the document, as
// its source, and the contractor. Corrections and interest documents name their base there, and some postings no contractor: see
// paired_postings.h.
EarlierPostings postings_of(const PostedDocument& document);

// When postings_of() can only guess at those of a correction or an interest document: all that may be among them.
EarlierPostings unclear_postings(const PostedDocument& document);

// For a series of instalments, ask with the number of the whole series.
bool is_in_journal(const PostedDocument& document);

// The postings that are removed when a document gives up this name. Where the amounts have not told whose they are, a posting
// that names no contractor must have the document's date.
EarlierPostings postings_to_remove(const PostedDocument& former);
Lines staying_in_journal(const EarlierPostings& postings); // a warning for each

}
