/*
 * Finds the journal posting of a document by bringing both into one form, PostedDocument, and
 * comparing source, contractor and day. The search goes first by the document's own number, then
 * through postings that carry this number in their remarks. Both ways end in the same test of
 * ownership, so an equal number alone is not enough.
 */
#include "accounting/posting/own_posting.h"

#include "accounting/posting/journal_numbers.h"
#include "documents/types.h"
#include "platform/text/number.h"
#include "suite/parameters.h"
#include "suite/side.h"
#include "tables/fk_poz.h"
#include "tables/rozrach.h"

namespace dorva {

namespace {

// The fields of `posting` are compared as they stand, so they must be trimmed already, as they are
// when made from a journal header. A document without a base accepts a posting with no source
// number, or one that names the document itself.
bool has_source_of(const PostedDocument& posting, const PostedDocument& document)
{
    if (has_base(document))
        return posting.dok_zewn == trim(document.dok_zewn) && posting.nr_zewn == trim(document.nr_zewn);
    return blank(posting.nr_zewn) || (posting.dok_zewn == trim(document.dokument) && posting.nr_zewn == trim(document.nr_dowodu));
}

// Both sides are searched, since the namesake may be a receivable as well as a payable.
bool has_another_contractors_namesake(const PostedDocument& document, const std::string& successor)
{
    table::Rozrach other;
    const auto is_another = [&] {
        return other.data_dok() == document.day && !same(other.kontrahent(), document.kontrahent) &&
               !same(other.kontrahent(), successor);
    };
    const auto has_one = [&](std::string_view side) {
        return !other.by_number.range(p_przds, p_zkld, side, document.dokument, document.nr_dowodu).where(is_another).empty();
    };
    return has_one(side::receivable) || has_one(side::payable);
}

}

bool has_base(const PostedDocument& document)
{
    return !blank(document.nr_zewn) &&
           (trim(document.dok_zewn) != trim(document.dokument) || trim(document.nr_zewn) != trim(document.nr_dowodu));
}

PostedDocument as_posted(const table::Rozrach& document)
{
    // A correction does not name itself as its source even when the number of its base is blank.
    // The source number then stays blank, and `has_base` is false.
    table::Dokument type;
    const bool corrects = find_document_type(type, document) && type.rozrach() == settlement_meaning::correction;
    const bool names_base = corrects || !document.nr_dow_r.empty();
    return {.dokument = document.dokument(),
            .nr_dowodu = document.nr_dowodu(),
            .day = document.data_dok(),
            .kontrahent = document.kontrahent(),
            .dok_zewn = names_base ? document.dokument_r() : document.dokument(),
            .nr_zewn = names_base ? document.nr_dow_r() : document.nr_dowodu()};
}

PostedDocument as_posted(const table::FkNagl& posting)
{
    table::FkPoz line;
    // The header has no contractor here, so he is taken from the first line with a contractor
    // number other than zero. If there is none, he stays empty, and the posting has to be
    // recognised by its day.
    const auto names_contractor = [&] { return number_from(line.kontrahent()) != 0; };
    const bool is_settled =
        line.by_reference.range(posting.przeds, posting.zaklad, posting.odnosnik).where(names_contractor).first();
    return {.dokument = trim(posting.dokument()),
            .nr_dowodu = trim(posting.nr_dowodu()),
            .day = posting.data_ksg(),
            .kontrahent = is_settled ? line.kontrahent() : "",
            .dok_zewn = trim(posting.dok_zewn()),
            .nr_zewn = trim(posting.nr_zewn())};
}

bool find_own_posting(const PostedDocument& document, table::FkNagl& posting, const std::string& successor)
{
    // A blank number would equal blank remarks in the second search and so match postings at
    // random.
    if (blank(document.dokument) || blank(document.nr_dowodu))
        return false;
    // The test reads the record under the cursor, so it serves any range that moves `posting`.
    const auto is_its_own = [&] {
        const PostedDocument posted = as_posted(posting);
        return has_source_of(posted, document) &&
               (blank(posted.kontrahent) ? posted.day == document.day && !has_another_contractors_namesake(document, successor)
                                         : same(posted.kontrahent, document.kontrahent));
    };
    // The second of two documents numbered 17/24 may be posted as 18/24 with "17/24" in its
    // remarks. Symbol and year are compared here because the range by source contains neither. The
    // ownership test comes last, as it has to read the lines.
    const auto has_its_number_in_remarks = [&] {
        return trim(posting.uwagi_fk()) == trim(document.nr_dowodu) && same(posting.dokument(), document.dokument) &&
               posting.data_ksg().year() == document.day.year() && is_its_own();
    };
    if (seek_zkld(posting, p_zkld(), {document.dokument, document.nr_dowodu, document.day}, {.fits = is_its_own}))
        return true;
    // Thousands of postings may have no source, but few are of one day.
    const Range others = blank(document.nr_zewn)
                             ? posting.by_date.range(p_przds, p_zkld, document.day, document.dokument)
                             : posting.by_external_document.range(p_przds, p_zkld, document.dok_zewn, document.nr_zewn);
    return others.where(has_its_number_in_remarks).first();
}

}
