#include "accounting/posting/paired_postings.h"

#include "suite/parameters.h"
#include "suite/side.h"

#include <algorithm>
#include <iterator>

namespace dorva {

namespace {

struct Pairing {
    PostedDocument document;
    EarlierPostings postings{};
    bool is_new = false; // never sent, so it can only take over what a deleted document has left
};

bool has_number_of(const EarlierPosting& posting, const PostedDocument& document)
{
    return posting.nr_dowodu == trim(document.nr_dowodu);
}

// As its number, or as its source when it has no base.
bool names(const EarlierPosting& posting, const PostedDocument& document)
{
    return has_number_of(posting, document) || !(has_base(document) || posting.nr_zewn.empty());
}

// The base may have been renumbered, and the posting may have another number. So the contractor is enough, if it names him.
bool may_be_of(const EarlierPosting& posting, const PostedDocument& document)
{
    return has_contractor_of(posting, document) &&
           (!posting.contractors.empty() || has_source_of(posting, document) || has_number_of(posting, document));
}

// What a posting can have in common with a document. Each counts more than all that stand before it.
constexpr int of_its_day = 1, of_its_number = 2, of_its_base = 4, of_its_amount = 8;
constexpr int identical = of_its_amount + of_its_base + of_its_number + of_its_day;

int likeness(const EarlierPosting& posting, const PostedDocument& document)
{
    if (!may_be_of(posting, document))
        return 0;
    return (posting.amount == document.amount ? of_its_amount : 0) + (has_source_of(posting, document) ? of_its_base : 0) +
           (has_number_of(posting, document) ? of_its_number : 0) + (posting.data_ksg == document.day ? of_its_day : 0);
}

// A document that is entered again after it was deleted may have another amount, day or base. But a posting that names no
// contractor may be another's, so it must agree in all.
bool may_be_left_for(const EarlierPosting& posting, const PostedDocument& document)
{
    if (likeness(posting, document) == identical - of_its_base)
        return !posting.contractors.empty();
    const bool has_amount = posting.amount == document.amount, has_day = posting.data_ksg == document.day;
    const bool is_like_it = posting.contractors.empty() ? has_amount && has_day : has_amount || has_day;
    return has_source_of(posting, document) && (names(posting, document) || is_like_it);
}

bool holds_value(const Pairing& pairing)
{
    Money sum;
    for (const EarlierPosting& posting : pairing.postings)
        sum += posting.amount;
    return !pairing.postings.empty() && sum == pairing.document.amount;
}

// The other documents of its symbol and year whose posting may look like its own.
std::vector<Pairing> documents_like(const PostedDocument& document)
{
    std::vector<Pairing> found;
    table::Rozrach present;
    table::Rozrach other;
    if (present.go(document.registered))
        for (Range all = other.by_number.range(p_przds, present.zaklad, present.oper_kier, document.dokument); all.next();)
            if (other.number() != document.registered && other.data_dok().year() == document.day.year() &&
                (same(other.kontrahent(), document.kontrahent) || same(other.nr_dowodu(), document.nr_dowodu) ||
                 same(other.nr_dow_r(), document.nr_zewn)))
                found.push_back({as_posted(other)});
    return found;
}

// The document, and those of other contractors that have its name.
std::vector<Pairing> namesakes_of(const PostedDocument& document)
{
    std::vector<Pairing> found{{document}};
    table::Rozrach other;
    for (const std::string_view side : {side::receivable, side::payable})
        for (Range all = other.by_number.range(p_przds, p_zkld, side, document.dokument, document.nr_dowodu); all.next();)
            if (!same(other.kontrahent(), document.kontrahent) && other.data_dok().year() == document.day.year())
                found.push_back({as_posted(other)});
    return found;
}

EarlierPostings postings_like(const PostedDocument& document, const std::vector<Pairing>& others)
{
    EarlierPostings found;
    table::FkNagl header;
    for (Range all = header.by_year_and_number.range(p_przds, p_zkld, document.day.year_key(), document.dokument); all.next();)
        if (const EarlierPosting posting{header};
            may_be_of(posting, document) ||
            std::ranges::any_of(others, [&](const Pairing& each) { return may_be_of(posting, each.document); }))
            found.push_back(posting);
    return found;
}

void pair_the_most_alike(std::vector<Pairing>& pairings, EarlierPostings& free, int least)
{
    for (int wanted = identical; wanted >= least; --wanted)
        for (Pairing& each : pairings) {
            const auto is_as_like = [&](const EarlierPosting& posting) {
                return each.postings.empty() && (!each.is_new || may_be_left_for(posting, each.document)) &&
                       likeness(posting, each.document) == wanted;
            };
            if (const auto found = std::ranges::find_if(free, is_as_like); found != free.end()) {
                each.postings.push_back(*found);
                free.erase(found);
            }
        }
}

// An amount that was merged into a document has a posting of its own. So a document whose posting lacks a part of its value gets all
// free postings for its base, if they make up the rest.
void add_merged_amounts(std::vector<Pairing>& pairings, EarlierPostings& free)
{
    for (Pairing& each : pairings) {
        const auto is_for_its_base = [&](const EarlierPosting& posting) { return has_source_of(posting, each.document); };
        Pairing whole = each;
        std::ranges::copy_if(free, std::back_inserter(whole.postings), is_for_its_base);
        if (!each.postings.empty() && !holds_value(each) && holds_value(whole)) {
            each = whole;
            std::erase_if(free, is_for_its_base);
        }
    }
}

// A posting and its opposite are what remains of a document that was taken back.
void drop_taken_back(EarlierPostings& free)
{
    for (auto posting = free.begin(); posting != free.end();) {
        const auto cancels_it = [&](const EarlierPosting& other) {
            return other.amount == -posting->amount && other.contractors == posting->contractors &&
                   other.dok_zewn == posting->dok_zewn && other.nr_zewn == posting->nr_zewn;
        };
        if (const auto other = std::find_if(posting + 1, free.end(), cancels_it); other != free.end()) {
            free.erase(other);
            posting = free.erase(posting);
        } else
            ++posting;
    }
}

void pair_by_amount(std::vector<Pairing>& pairings, EarlierPostings& free)
{
    pair_the_most_alike(pairings, free, of_its_amount);
    drop_taken_back(free);
}

// Leaves what belongs to none of the documents.
void pair_the_rest(std::vector<Pairing>& pairings, EarlierPostings& free)
{
    pair_the_most_alike(pairings, free, of_its_base);
    add_merged_amounts(pairings, free);
}

// One of the holder's postings is as much like the claimant, or more.
bool has_claim(const Pairing& claimant, const Pairing& holder)
{
    return std::ranges::any_of(holder.postings, [&](const EarlierPosting& posting) {
        return likeness(posting, claimant.document) >= likeness(posting, holder.document);
    });
}

}

PairedPostings pair_postings(const PostedDocument& document)
{
    // As a rule there is one that agrees with it in everything.
    table::FkNagl header;
    const auto is_its_own = [&] { return likeness(EarlierPosting{header}, document) == identical; };
    if (seek_zkld(header, p_zkld(), {document.dokument, document.nr_dowodu, document.day}, {.fits = is_its_own}))
        return {{EarlierPosting{header}}, {}};

    std::vector<Pairing> pairings = documents_like(document);
    EarlierPostings free = postings_like(document, pairings);
    pairings.insert(pairings.begin(), Pairing{document});
    pair_by_amount(pairings, free);
    pair_the_rest(pairings, free);
    std::erase_if(free, [&](const EarlierPosting& posting) { return !may_be_of(posting, document); });

    const Pairing own = pairings.front();
    const auto is_rival = [&](const Pairing& other) { return !holds_value(other) && has_claim(other, own); };
    const bool has_rival = std::any_of(pairings.begin() + 1, pairings.end(), is_rival);
    if (!has_rival && (holds_value(own) || free.empty()))
        return {own.postings, {}};
    free.insert(free.begin(), own.postings.begin(), own.postings.end());
    return {own.postings, free};
}

EarlierPostings left_for(const PostedDocument& document, const EarlierPostings& removed)
{
    std::vector<Pairing> pairings = documents_like(document);
    EarlierPostings free = postings_like(document, pairings);
    std::erase_if(free, [&](const EarlierPosting& posting) { return std::ranges::count(removed, posting) > 0; });
    pair_by_amount(pairings, free);
    pairings.push_back({.document = document, .is_new = true});
    pair_the_rest(pairings, free);

    const EarlierPostings own = pairings.back().postings;
    pairings.pop_back();
    const auto may_own_it = [&](const Pairing& other) { // as an amount that was merged in
        return !holds_value(other) && has_source_of(own.front(), other.document);
    };
    const bool is_its_own = !own.empty() && (names(own.front(), document) || std::ranges::none_of(pairings, may_own_it));
    return is_its_own ? own : EarlierPostings{};
}

EarlierPostings share_of(const PostedDocument& document, EarlierPostings postings)
{
    std::vector<Pairing> pairings = namesakes_of(document);
    pair_by_amount(pairings, postings);
    pair_the_rest(pairings, postings);
    return pairings.front().postings;
}

}
