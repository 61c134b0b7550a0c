#include "accounting/posting/earlier_postings.h"

#include "currency/rates.h"
#include "platform/text/number.h"
#include "suite/parameters.h"
#include "tables/fk_poz.h"

#include <algorithm>
#include <array>

namespace dorva {

namespace {

bool names_nobody(const EarlierPosting& posting)
{
    return posting.contractors.empty();
}

// An exchange difference has its invoice's source and contractor, and may have its symbol and day too.
bool may_be_exchange_difference(const EarlierPosting& posting)
{
    return posting.lacks_currency_amount && posting.nr_dowodu != posting.nr_zewn;
}

bool has_source(const EarlierPosting& posting, std::string_view dokument, std::string_view nr_dowodu)
{
    return posting.dok_zewn == trim(dokument) && posting.nr_zewn == trim(nr_dowodu);
}

bool is_own(const EarlierPosting& namesake, const PostedDocument& document)
{
    const auto is_same = [&](const std::string& contractor) { return contractor == trim(document.kontrahent); };
    if (!std::ranges::all_of(namesake.contractors, is_same))
        return false;
    return has_base(document) ? has_source(namesake, document.dok_zewn, document.nr_zewn)
                              : has_source(namesake, document.dokument, document.nr_dowodu) || namesake.nr_zewn.empty();
}

// When a base is renumbered, the postings of its corrections and interest keep the old number, which a new invoice may get.
// Such a posting has the day and amount of a namesake that is not posted for its present base.
bool is_left_by_namesake(const EarlierPosting& posting, const PostedDocument& document)
{
    const auto fits = [](const EarlierPosting& each, const PostedDocument& owner) {
        return each.dokument == trim(owner.dokument) && each.data_ksg == owner.data_dok && each.settled == owner.wartosc;
    };
    if (!has_base(document) || names_nobody(posting) || fits(posting, document))
        return false;
    table::Rozrach other;
    table::FkNagl header;
    const auto has_left_it = [&] {
        const PostedDocument namesake = as_posted(other);
        return has_base(namesake) && fits(posting, namesake) &&
               header.by_external_document.range(p_przds, p_zkld, namesake.dok_zewn, namesake.nr_zewn)
                   .where([&] { return fits(EarlierPosting{header}, namesake); })
                   .empty();
    };
    return std::ranges::any_of(std::array{"s", "z"}, [&](std::string_view side) {
        return other.by_number.range(p_przds, p_zkld, side, document.dokument, trim(document.nr_dowodu), document.kontrahent)
            .where(has_left_it)
            .first();
    });
}

void add(EarlierPostings& found, const EarlierPosting& posting)
{
    if (std::ranges::find(found, posting) == found.end())
        found.push_back(posting);
}

void add_by_name(EarlierPostings& found, const PostedDocument& document)
{
    table::FkNagl header;
    const auto fits = [&] {
        const EarlierPosting posting{header};
        return is_own(posting, document) && !is_left_by_namesake(posting, document);
    };
    if (seek_zkld(header, p_zkld(), {document.dokument, document.nr_dowodu, document.data_dok}, {.fits = fits}))
        add(found, EarlierPosting{header});
}

void add_by_source(EarlierPostings& found, const PostedDocument& document)
{
    table::FkNagl header;
    // Payments, corrections and exchange differences name the same source, but have another symbol or a later day.
    const auto is_the_source_itself = [&] {
        return trim(header.dokument()) == trim(document.dokument) && header.data_ksg().year() == document.data_dok.year() &&
               (header.data_ksg() == header.data_zewn() || header.data_ksg() == document.data_dok);
    };
    const Range of_source = header.by_external_document.range(p_przds, p_zkld, document.dokument, document.nr_dowodu);
    for (Range headers = of_source.where(is_the_source_itself); headers.next();)
        if (const EarlierPosting posting{header}; !names_nobody(posting) && is_own(posting, document))
            add(found, posting);
}

// The postings for a correction's base that are of no other registered document are its own when they add up to its value,
// and the one under its number does not hold that alone.
void add_merged(EarlierPostings& found, const PostedDocument& correction)
{
    table::FkNagl header;
    table::Rozrach other;
    const auto is_registered = [&](std::string_view side) {
        return other.by_number.seek(p_przds, p_zkld, side, header.dokument, trim(header.nr_dowodu()), correction.kontrahent,
                                    correction.dok_zewn, correction.nr_zewn);
    };
    const auto may_be_part = [&] {
        return trim(header.dokument()) == trim(correction.dokument) && header.data_ksg().year() == correction.data_dok.year() &&
               (trim(header.nr_dowodu()) == trim(correction.nr_dowodu) || !(is_registered("s") || is_registered("z")));
    };
    EarlierPostings parts;
    Money sum;
    const Range of_base = header.by_external_document.range(p_przds, p_zkld, correction.dok_zewn, correction.nr_zewn);
    for (Range headers = of_base.where(may_be_part); headers.next();)
        if (const EarlierPosting posting{header}; !names_nobody(posting) && is_own(posting, correction)) {
            parts.push_back(posting);
            sum += posting.settled;
        }
    const auto own = std::ranges::find(parts, trim(correction.nr_dowodu), &EarlierPosting::nr_dowodu);
    if (sum == correction.wartosc && own != parts.end() && own->settled != sum)
        for (const EarlierPosting& part : parts)
            add(found, part);
}

}

bool has_base(const PostedDocument& document)
{
    return !blank(document.nr_zewn) &&
           (trim(document.dok_zewn) != trim(document.dokument) || trim(document.nr_zewn) != trim(document.nr_dowodu));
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
    for (Range lines = line.by_reference.range(stored.przeds, stored.zaklad, stored.odnosnik); lines.next();)
        if (number_from(line.kontrahent()) != 0) {
            contractors.push_back(trim(line.kontrahent()));
            settled += is_pln(line.waluta()) ? line.kwota() : line.wart_w_dew();
            lacks_currency_amount = !is_pln(line.waluta()) && line.wart_w_dew() == zero_zl;
        }
}

std::string EarlierPosting::name() const
{
    return dokument + " " + nr_dowodu;
}

EarlierPostings postings_of(const PostedDocument& document)
{
    return postings_of(document, {});
}

EarlierPostings postings_of(const PostedDocument& after_edit, const PostedDocument& before_edit)
{
    EarlierPostings found;
    for (const PostedDocument& document : {after_edit, before_edit}) {
        if (blank(document.dokument) || blank(document.nr_dowodu))
            continue;
        add_by_name(found, document);
        if (!has_base(document))
            add_by_source(found, document);
        else if (document.wartosc != zero_zl)
            add_merged(found, document);
    }
    // A doubtful posting is taken only for want of a better one.
    for (const auto is_doubtful : {may_be_exchange_difference, names_nobody})
        if (!std::ranges::all_of(found, is_doubtful))
            std::erase_if(found, is_doubtful);
    return found;
}

bool is_in_journal(const PostedDocument& document)
{
    return !postings_of(document).empty();
}

EarlierPostings postings_to_remove(const PostedDocument& former)
{
    EarlierPostings found = postings_of(former);
    std::erase_if(found, [&](const EarlierPosting& each) { return names_nobody(each) && each.data_ksg != former.data_dok; });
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
