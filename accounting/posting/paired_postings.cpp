#include "accounting/posting/paired_postings.h"

#include "suite/parameters.h"

#include <algorithm>
#include <iterator>

namespace dorva {

namespace {

struct Pairing {
    PostedDocument document;
    EarlierPostings postings{};
};

bool has_base_of(const EarlierPosting& posting, const PostedDocument& document)
{
    const bool is_based = has_base(document);
    return posting.dok_zewn == trim(is_based ? document.dok_zewn : document.dokument) &&
           posting.nr_zewn == trim(is_based ? document.nr_zewn : document.nr_dowodu);
}

bool has_number_of(const EarlierPosting& posting, const PostedDocument& document)
{
    return posting.nr_dowodu == trim(document.nr_dowodu);
}

// What names no contractor tells no amount either, so it may be any.
bool names_nobody(const EarlierPosting& posting)
{
    return posting.contractors.empty();
}

bool may_be_of(const EarlierPosting& posting, const PostedDocument& document)
{
    const auto is_same = [&](const std::string& contractor) { return contractor == trim(document.kontrahent); };
    return names_nobody(posting) ? has_base_of(posting, document) : std::ranges::all_of(posting.contractors, is_same);
}

bool is_new(const PostedDocument& document)
{
    return document.wartosc == zero_zl;
}

// The amount tells most, then the base, then the number.
constexpr int identical = 7, has_base_only = 2;
int likeness(const EarlierPosting& posting, const PostedDocument& document)
{
    const bool has_amount = !is_new(document) && (names_nobody(posting) || posting.settled == document.wartosc);
    return 4 * has_amount + 2 * has_base_of(posting, document) + has_number_of(posting, document);
}

bool holds_value(const Pairing& pairing)
{
    Money sum;
    for (const EarlierPosting& posting : pairing.postings)
        sum += posting.settled;
    return !pairing.postings.empty() && !is_new(pairing.document) &&
           (sum == pairing.document.wartosc || std::ranges::any_of(pairing.postings, names_nobody));
}

EarlierPostings postings_like(const PostedDocument& document)
{
    EarlierPostings found;
    table::FkNagl header;
    for (Range all = header.by_year_and_number.range(p_przds, p_zkld, document.data_dok.year_key(), document.dokument);
         all.next();)
        if (const EarlierPosting posting{header}; may_be_of(posting, document))
            found.push_back(posting);
    return found;
}

// The document, and all others of its symbol, contractor and year.
std::vector<Pairing> documents_like(const PostedDocument& document)
{
    std::vector<Pairing> found{{document}};
    table::Rozrach present;
    table::Rozrach other;
    if (present.go(document.registered))
        for (Range all = other.by_contractor_and_number.range(p_przds, present.zaklad, document.kontrahent, present.oper_kier,
                                                              document.dokument);
             all.next();)
            if (other.number() != document.registered && other.data_dok().year() == document.data_dok.year())
                found.push_back({as_posted(other)});
    return found;
}

void pair_the_most_alike(std::vector<Pairing>& pairings, EarlierPostings& free)
{
    for (int wanted = identical; wanted >= has_base_only; --wanted)
        for (Pairing& each : pairings) {
            const auto is_as_like = [&](const EarlierPosting& posting) {
                return each.postings.empty() && likeness(posting, each.document) == wanted;
            };
            if (const auto found = std::ranges::find_if(free, is_as_like); found != free.end()) {
                each.postings.push_back(*found);
                free.erase(found);
            }
        }
}

// A document that lacks a part of its value has had amounts merged in, if the free postings for its base make up the value.
void add_merged_amounts(std::vector<Pairing>& pairings, EarlierPostings& free)
{
    for (Pairing& each : pairings) {
        const auto is_for_its_base = [&](const EarlierPosting& posting) { return has_base_of(posting, each.document); };
        Pairing whole = each;
        std::ranges::copy_if(free, std::back_inserter(whole.postings), is_for_its_base);
        if (!holds_value(each) && holds_value(whole)) {
            each = whole;
            std::erase_if(free, is_for_its_base);
        }
    }
}

}

PairedPostings pair_postings(const PostedDocument& document)
{
    table::FkNagl header;
    const auto has_its_name = [&] {
        const EarlierPosting posting{header};
        return may_be_of(posting, document) && has_base_of(posting, document);
    };
    const bool is_found =
        seek_zkld(header, p_zkld(), {document.dokument, document.nr_dowodu, document.data_dok}, {.fits = has_its_name});
    if (is_new(document) && !is_found)
        return {};
    if (is_found && likeness(EarlierPosting{header}, document) == identical)
        return {{EarlierPosting{header}}, {}};

    std::vector<Pairing> pairings = documents_like(document);
    EarlierPostings free = postings_like(document);
    pair_the_most_alike(pairings, free);
    add_merged_amounts(pairings, free);

    const Pairing own = pairings.front();
    const auto may_own_them = [&](const Pairing& other) {
        return !holds_value(other) && std::ranges::any_of(own.postings, [&](const EarlierPosting& posting) {
            return has_base_of(posting, other.document) || has_number_of(posting, other.document);
        });
    };
    const bool has_rival = std::any_of(pairings.begin() + 1, pairings.end(), may_own_them);
    const bool has_own_number = own.postings.empty() || has_number_of(own.postings.front(), document);
    if (!has_rival && (holds_value(own) || (has_own_number && (is_new(document) || free.empty()))))
        return {own.postings, {}};
    if (is_new(document))
        return {};
    free.insert(free.begin(), own.postings.begin(), own.postings.end());
    return {own.postings, free};
}

}
