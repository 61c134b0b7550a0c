/*
 * Picks out of the journal the documents that were posted from a given document. One whose
 * `registered` is set is left to pair_postings(). For the others postings_of() gathers candidates
 * by name and then, if the document has no base, by the source that headers record, and drops
 * doubtful candidates while better ones remain. Each candidate is an EarlierPosting, a snapshot
 * that its constructor builds from a header and that header's lines. The tests of contractor and
 * source work on this snapshot, not on the tables.
 */
#include "accounting/posting/earlier_postings.h"

#include "accounting/posting/paired_postings.h"
#include "currency/rates.h"
#include "platform/text/number.h"
#include "suite/parameters.h"
#include "tables/fk_poz.h"

#include <algorithm>

namespace dorva {

namespace {

bool names_nobody(const EarlierPosting& posting)
{
    return posting.contractors.empty();
}

// An exchange difference has its invoice's source and contractor, and may have its symbol and day too.
bool may_be_exchange_difference(const EarlierPosting& posting)
{
    // The missing currency amount is not enough by itself: a posting whose number equals that of
    // its source is the document's own, however incomplete its lines.
    return posting.lacks_currency_amount && posting.nr_dowodu != posting.nr_zewn;
}

void add(EarlierPostings& found, const EarlierPosting& posting)
{
    // The search by name and the search by source can reach the same header, which must not be
    // returned twice.
    if (std::ranges::find(found, posting) == found.end())
        found.push_back(posting);
}

void add_by_name(EarlierPostings& found, const PostedDocument& document)
{
    table::FkNagl header;
    const auto fits = [&] { return has_source_of(EarlierPosting{header}, document); };
    if (seek_zkld(header, p_zkld(), {document.dokument, document.nr_dowodu, document.day}, {.fits = fits}))
        add(found, EarlierPosting{header});
}

void add_by_source(EarlierPostings& found, const PostedDocument& document)
{
    table::FkNagl header;
    // Payments, corrections and exchange differences name the same source, but have another symbol or a later day.
    const auto is_the_source_itself = [&] {
        // For a document of 10 March, a header of 25 March with the source date 10 March is passed
        // over, while one with both dates 25 March is kept. The year must agree in either case.
        return trim(header.dokument()) == trim(document.dokument) && header.data_ksg().year() == document.day.year() &&
               (header.data_ksg() == header.data_zewn() || header.data_ksg() == document.day);
    };
    const Range of_source = header.by_external_document.range(p_przds, p_zkld, document.dokument, document.nr_dowodu);
    // The dates are tested on the header alone, so that EarlierPosting, which reads all lines of a
    // document, is built just for the headers that pass.
    for (Range headers = of_source.where(is_the_source_itself); headers.next();)
        if (const EarlierPosting posting{header}; has_source_of(posting, document))
            add(found, posting);
}

}

bool has_base(const PostedDocument& document)
{
    // One differing part is enough: for a document FV 15 both FV 12 and KP 15 are a base. A blank
    // source number means that there is none, whatever the symbol.
    return !blank(document.nr_zewn) &&
           (trim(document.dok_zewn) != trim(document.dokument) || trim(document.nr_zewn) != trim(document.nr_dowodu));
}

bool has_contractor_of(const EarlierPosting& posting, const PostedDocument& document)
{
    // An empty list passes, so a posting without contractors fits whatever contractor the document
    // has. One that names two different contractors fits no document.
    return std::ranges::all_of(posting.contractors, [&](const std::string& each) { return each == trim(document.kontrahent); });
}

bool has_source_of(const EarlierPosting& posting, const PostedDocument& document)
{
    if (!has_contractor_of(posting, document))
        return false;
    if (has_base(document))
        return posting.dok_zewn == trim(document.dok_zewn) && posting.nr_zewn == trim(document.nr_zewn);
    // Without a base, a posting with no source number is accepted too. With a base, above, an
    // empty source is a mismatch.
    return posting.nr_zewn.empty() ||
           (posting.dok_zewn == trim(document.dokument) && posting.nr_zewn == trim(document.nr_dowodu));
}

PostedDocument as_posted(const table::Rozrach& document)
{
    return {document.dokument(),   document.nr_dowodu(), document.data_dok(), document.kontrahent(),
            document.dokument_r(), document.nr_dow_r(),  document.wartosc()};
}

EarlierPosting::EarlierPosting(const table::FkNagl& stored)
    : header{stored.number()}, dokument{trim(stored.dokument())}, nr_dowodu{trim(stored.nr_dowodu())},
      dok_zewn{trim(stored.dok_zewn())}, nr_zewn{trim(stored.nr_zewn())}, data_ksg{stored.data_ksg()}
{
    table::FkPoz line;
    Money debit, credit;
    for (Range lines = line.by_reference.range(stored.przeds, stored.zaklad, stored.odnosnik); lines.next();) {
        (line.wn_ma() == "w" ? debit : credit) += line.kwota();
        // A line counts as a settlement line when its contractor is a number other than 0. The
        // list gets one element for each such line, repeats included.
        if (number_from(line.kontrahent()) != 0) {
            contractors.push_back(trim(line.kontrahent()));
            amount += is_pln(line.waluta()) ? line.kwota() : line.wart_w_dew();
            lacks_currency_amount = !is_pln(line.waluta()) && line.wart_w_dew() == zero_zl;
        }
    }
    // Without settlement lines the larger side stands for the document: debit 100.00 and credit
    // 123.00 give 123.00. When the sides balance either would do.
    if (contractors.empty())
        amount = abs(debit) < abs(credit) ? credit : debit;
}

PostedDocument as_posted(const EarlierPosting& posting)
{
    // JournalDocument compares this result with an earlier one to see whether a header still holds
    // the same posting. A field left out here would change unnoticed there.
    return {.dokument = posting.dokument,
            .nr_dowodu = posting.nr_dowodu,
            .day = posting.data_ksg,
            .kontrahent = posting.contractors.empty() ? "" : str(number_from(posting.contractors.front()), 6),
            .dok_zewn = posting.dok_zewn,
            .nr_zewn = posting.nr_zewn,
            .amount = posting.amount};
}

std::string EarlierPosting::name() const
{
    return dokument + " " + nr_dowodu;
}

EarlierPostings postings_of(const PostedDocument& document)
{
    if (document.registered != 0)
        return pair_postings(document).own;
    EarlierPostings found;
    if (blank(document.dokument) || blank(document.nr_dowodu))
        return found;
    add_by_name(found, document);
    // A document with a base is not sought by its source, because others that share the base would
    // turn up as well.
    if (!has_base(document))
        add_by_source(found, document);
    // A doubtful posting is taken only for want of a better one.
    for (const auto is_doubtful : {may_be_exchange_difference, names_nobody})
        if (!std::ranges::all_of(found, is_doubtful))
            std::erase_if(found, is_doubtful);
    // After the filters either all of the postings name nobody or none does, so share_of() gets a
    // list of one kind.
    return std::ranges::any_of(found, names_nobody) ? share_of(document, found) : found;
}

EarlierPostings unclear_postings(const PostedDocument& document)
{
    return document.registered != 0 ? pair_postings(document).unclear : EarlierPostings{};
}

bool is_in_journal(const PostedDocument& document)
{
    return !postings_of(document).empty();
}

EarlierPostings postings_to_remove(const PostedDocument& former)
{
    EarlierPostings found = postings_of(former);
    if (former.registered == 0)
        std::erase_if(found, [&](const EarlierPosting& each) { return names_nobody(each) && each.data_ksg != former.day; });
    return found;
}

Lines staying_in_journal(const EarlierPostings& postings)
{
    Lines warnings;
    for (const EarlierPosting& posting : postings)
        warnings.push_back("Stary zapis " + shortened(posting.name(), 40) + " pozostaje w FK !");
    return warnings;
}

}
