#include "settlements/register/document_posting.h"

#include "accounting/posting/posting.h"
#include "accounting/posting/posting_choice.h"
#include "currency/conversion.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "settlements/register/amounts.h"
#include "settlements/register/instalments.h"
#include "settlements/register/ledger_posting.h"
#include "suite/parameters.h"
#include "suite/settings/settlement_settings.h"
#include "tables/fk_poz.h"

#include <algorithm>
#include <array>
#include <optional>
#include <utility>

namespace dorva {

namespace {

// Entries that add up to nothing have been taken back.
std::vector<BookedAmount> entries_of(const PostedDocument& document)
{
    auto entries = booked_under({document.dokument, document.nr_dowodu, document.kontrahent, document.data_dok.year()});
    Money sum;
    for (const BookedAmount& entry : entries)
        sum += entry.amount;
    return sum == zero_zl ? std::vector<BookedAmount>{} : entries;
}

struct Books {
    Text place;
    bool (*are_kept)();
    bool (*holds)(const PostedDocument&);
};
constexpr Books ledger{"w ksie`dze"_t, keeps_ledger,
                       [](const PostedDocument& document) { return !entries_of(document).empty(); }};
constexpr Books journal{"w FK"_t, keeps_full_accounting, is_in_journal};

std::string name_of(const PostedDocument& document)
{
    return trim(document.dokument) + " " + trim(document.nr_dowodu);
}

// The whole document, if this one is an instalment.
std::optional<PostedDocument> series_of(const table::Rozrach& document)
{
    PostedDocument series = as_posted(document);
    series.nr_dowodu = series_number(document.nr_dowodu());
    table::Dokument type;
    if (series.nr_dowodu.empty() || !find_document_type(type, document.przeds(), document.zaklad(), document.dokument()) ||
        type.rozrach() != settlement_meaning::instalments)
        return {};
    return series;
}

// Without a contractor's line, any line may hold the amount, on either side.
bool has_amount(const table::FkNagl& header, Money amount)
{
    if (const EarlierPosting posting{header}; !posting.contractors.empty())
        return posting.settled == amount;
    table::FkPoz line;
    return line.by_reference.range(header.przeds, header.zaklad, header.odnosnik)
        .where([&] { return abs(is_pln(line.waluta()) ? line.kwota() : line.wart_w_dew()) == abs(amount); })
        .first();
}

enum class Likeness { none, number, source };

Likeness likeness(const PostedDocument& posting, const table::Rozrach& document)
{
    if (posting.dok_zewn == trim(document.dokument_r()) && posting.nr_zewn == trim(document.nr_dow_r()))
        return Likeness::source;
    return posting.nr_dowodu == trim(document.nr_dowodu()) ? Likeness::number : Likeness::none;
}

// An amount that was merged into a correction is posted under a number that no document has.
bool is_of_another_correction(const EarlierPosting& posting, const table::Rozrach& document)
{
    table::Rozrach other;
    const auto owns_it = [&] {
        return other.dokument_r() == document.dokument_r() && other.nr_dow_r() == document.nr_dow_r() &&
               std::ranges::count(postings_of(as_posted(other)), posting) > 0;
    };
    return other.by_contractor_and_number
        .range(p_przds, document.zaklad, document.kontrahent, document.oper_kier, document.dokument)
        .where(owns_it)
        .first();
}

// A correction or an interest document may stand in the journal under another number, if its own was taken, and with another
// source: the base's number before it was changed, or the interest document itself. Such a posting has the document's symbol,
// day, contractor and amount, and is not that of a registered document whose name it bears.
std::vector<PostedDocument> possible_postings(const table::Rozrach& document)
{
    const bool is_interest = settlement_type::interest.has(document.dokument());
    table::FkNagl header;
    table::Rozrach other;
    const auto named = [&](const auto&... name) {
        return other.by_number.range(p_przds, document.zaklad, document.oper_kier, name...);
    };
    std::vector<PostedDocument> found;
    for (Range all = header.by_date.range(p_przds, document.zaklad, document.data_dok, document.dokument); all.next();) {
        const EarlierPosting posting{header};
        const PostedDocument former{document.dokument(), posting.nr_dowodu, document.data_dok(), document.kontrahent(),
                                    posting.dok_zewn,    posting.nr_zewn,   posting.settled};
        const auto is_its_document = [&] {
            const bool has_inherited_name = likeness(former, document) == Likeness::number &&
                                            posting.settled == document.wartosc() && posting.settled != other.wartosc();
            return likeness(former, other) == Likeness::source && !has_inherited_name &&
                   (posting.contractors.empty() || other.kontrahent() == document.kontrahent());
        };
        const bool names_invoice = has_base(former) && !named(former.dok_zewn, former.nr_zewn, former.kontrahent).empty();
        const bool is_near = likeness(former, document) != Likeness::none || (has_base(former) && !names_invoice);
        const bool has_any_amount = is_interest && former.nr_dowodu == trim(document.nr_dowodu()) && !names_invoice;
        if (is_near && (has_any_amount || has_amount(header, document.wartosc())) &&
            named(former.dokument, former.nr_dowodu).where(is_its_document).empty() && is_in_journal(former) &&
            !is_of_another_correction(posting, document))
            found.push_back(former);
    }
    return found;
}

bool has_same_name(const table::Rozrach& one, const table::Rozrach& other)
{
    return one.dokument() == other.dokument() && one.nr_dowodu() == other.nr_dowodu() && one.dokument_r() == other.dokument_r() &&
           one.nr_dow_r() == other.nr_dow_r();
}

// A document and the amounts merged into it may all stand under other numbers. The postings for its base that add up to its
// value are believed only when the register has no other document of its symbol for that base.
std::optional<PostedDocument> as_posted_in_parts(const table::Rozrach& document, const table::Rozrach& saved)
{
    table::Rozrach other;
    const auto shares_base = [&] {
        return other.dokument_r() == document.dokument_r() && other.nr_dow_r() == document.nr_dow_r() &&
               !has_same_name(other, saved);
    };
    PostedDocument whole = as_posted(document);
    if (!has_base(whole) ||
        other.by_contractor_and_number.range(p_przds, document.zaklad, document.kontrahent, document.oper_kier, document.dokument)
            .where(shares_base)
            .first())
        return {};
    table::FkNagl header;
    for (Range all = header.by_external_document.range(p_przds, document.zaklad, whole.dok_zewn, whole.nr_zewn); all.next();) {
        whole.nr_dowodu = trim(header.nr_dowodu());
        if (header.data_ksg() == whole.data_dok && has_base(whole) && postings_of(whole).size() > 1)
            return whole;
    }
    return {};
}

// The likeliest of those postings, unless the register has more documents that they could belong to than there are of them.
// `saved` is what the document has become in the register.
PostedDocument as_last_posted(const table::Rozrach& document, const table::Rozrach& saved)
{
    const PostedDocument present = as_posted(document);
    if (!(settlement_type::interest.has(document.dokument()) || has_base(present)) || !keeps_full_accounting() ||
        is_in_journal(present))
        return present;
    auto postings = possible_postings(document);
    // The document's own number may have become free since. Then only a posting for its very base is believed.
    if (table::FkNagl header; !seek_zkld(header, document.zaklad(), {present.dokument, present.nr_dowodu, present.data_dok}))
        std::erase_if(postings,
                      [&](const auto& each) { return !has_base(each) || likeness(each, document) != Likeness::source; });
    if (postings.empty())
        return as_posted_in_parts(document, saved).value_or(present);
    const PostedDocument best = std::ranges::max(postings, {}, [&](const auto& each) { return likeness(each, document); });
    table::Rozrach other;
    const auto is_rival = [&] {
        return !has_same_name(other, saved) && other.data_dok() == document.data_dok() && other.wartosc() == document.wartosc() &&
               (likeness(best, other) != Likeness::none || likeness(best, document) == Likeness::none) &&
               !is_in_journal(as_posted(other));
    };
    Range of_symbol = other.by_contractor_and_number.range(p_przds, document.zaklad, document.kontrahent, document.oper_kier,
                                                           document.dokument);
    return std::cmp_less(of_symbol.where(is_rival).count(), postings.size()) ? best : present;
}

// The posting is that of a whole sale, and the sale's instalments in the register do not add up to it.
bool may_have_lost_instalment(const EarlierPosting& posting, std::string_view side)
{
    if (!series_number(posting.nr_zewn).empty())
        return false;
    if (posting.contractors.empty())
        return true;
    table::Rozrach part;
    Money sum;
    for (Range all = part.by_contractor_and_number.range(p_przds, p_zkld, str(number_from(posting.contractors.front()), 6), side,
                                                         posting.dokument);
         all.next();)
        if (part.data_dok().year() == posting.data_ksg.year() &&
            (trim(part.nr_dowodu()) == posting.nr_zewn || series_number(part.nr_dowodu()) == posting.nr_zewn))
            sum += part.wartosc();
    return sum != posting.settled;
}

// An instalment that has got another number, contractor or year no longer names its series. The journal then has a sale of its
// day, or of its number in that year or a neighbouring one, that lacks an instalment.
Lines lost_series_warning(const table::Rozrach& instalment)
{
    const auto series = series_of(instalment);
    if (!series || is_in_journal(as_posted(instalment)))
        return {};
    table::FkNagl header;
    const auto lacks_one = [&] { return may_have_lost_instalment(EarlierPosting{header}, instalment.oper_kier()); };
    const auto has_number_in = [&](int years_later) {
        return seek_zkld(header, p_zkld(), {series->dokument, series->nr_dowodu, {series->data_dok.year() + years_later, 1, 1}},
                         {.fits = lacks_one});
    };
    if (header.by_date.range(p_przds, p_zkld, series->data_dok, series->dokument).where(lacks_one).empty() &&
        std::ranges::none_of(std::array{0, -1, 1}, has_number_in))
        return {};
    return {"Ta rata mox`e byc` jux` w FK w cal`ym dokumencie ratalnym o innym"_t, "numerze, kontrahencie lub roku.",
            "Przesl`anie doda ja` drugi raz !"_t};
}

class DocumentPosting {
public:
    explicit DocumentPosting(const SavedDocument& saved) : saved_{saved} {}

    void post_to_ledger();
    void post_to_accounting();

private:
    bool find_zloty();
    bool is_addition() const;                                 // the amount was merged into another entry
    PostedDocument source() const;                            // the source document that the posting names
    bool was(SavedAs how) const;                              // any of the entries
    std::vector<const table::Rozrach*> earlier_names() const; // under which the saved amount may have been posted
    bool is_posted_with_series(const Books& books) const;
    Lines ledger_warning() const;

    const SavedDocument& saved_;
    const table::Rozrach &before_ = saved_.before, &after_ = saved_.after;
    Money zloty_ = saved_.wartosc;
};

// The books are kept in zloty. False when the user gives up.
bool DocumentPosting::find_zloty()
{
    if (zloty_ != zero_zl)
        return true;
    const auto converted = przelicz_na_zl(
        saved_.wartosc_n, {after_.waluta(), after_.data_dok(), RateFor::income_tax, rr_waldzis()}, after_.oper_kier());
    zloty_ = converted ? converted->amount : zero_zl;
    return converted.has_value();
}

bool DocumentPosting::was(SavedAs how) const
{
    return std::ranges::count(saved_.entries, how) > 0;
}

bool DocumentPosting::is_addition() const
{
    return was(SavedAs::merged) || was(SavedAs::cancelled);
}

// An interest document keeps the base that it was first posted with, which tells it from that of another invoice.
PostedDocument DocumentPosting::source() const
{
    if (!saved_.is_correction && after_.nr_dow_r.empty())
        return as_posted(after_);
    table::Rozrach base;
    const bool is_found = !saved_.is_correction && find_base_of(after_, base);
    return {after_.dokument_r(), after_.nr_dow_r(), is_found ? base.data_dok() : saved_.base_day};
}

// An amount that was merged into another entry is new money, and so is a copy or a document beside the one that was edited.
std::vector<const table::Rozrach*> DocumentPosting::earlier_names() const
{
    std::vector<const table::Rozrach*> names;
    if (saved_.replaces_edited)
        names.push_back(&before_);
    if (was(SavedAs::replaced) || !is_addition())
        names.push_back(&after_);
    return names;
}

// A series of instalments is posted as a whole. True, with a message, when the document is a part of one that these books hold.
bool DocumentPosting::is_posted_with_series(const Books& books) const
{
    for (const table::Rozrach* document : earlier_names())
        if (const auto series = series_of(*document); series && books.holds(*series)) {
            message({"Cal`y dokument ratalny "_t + name_of(*series) + " jest jux` "_t + books.place + ".",
                     "Jego raty nie ksie`guje sie` osobno."_t});
            return true;
        }
    return false;
}

// Empty when the book cannot have the amount yet.
Lines DocumentPosting::ledger_warning() const
{
    std::vector<BookedAmount> booked;
    for (const table::Rozrach* document : earlier_names())
        if (const auto entries = entries_of(as_posted(*document)); entries != booked)
            booked.insert(booked.end(), entries.begin(), entries.end());
    if (!booked.empty() || !(saved_.replaces_edited || was(SavedAs::replaced)))
        return second_entry_warning(booked);
    return {"Dokument mo`gl` byc` jux` zaksie`gowany pod wczes`niejszym symbolem,"_t, "numerem, kontrahentem lub w innym roku."_t,
            "Zaksie`gowanie doda wtedy drugi zapis !"_t};
}

void DocumentPosting::post_to_ledger()
{
    // Interest reaches the book when it is paid. The payment of a note never does, so a new note is offered.
    if (!may_go_to_ledger() || settlement_type::interest.has(after_.dokument()) ||
        (saved_.use == FormUse::edit && is_interest_or_note(before_.dokument())) || is_posted_with_series(ledger))
        return;
    if (goes_to_ledger("Czy zaksie`gowac` (ksie`ga prz.-roz.) dane ?"_t, ledger_warning()) && find_zloty())
        z_do_ksieg({.oper_kier = after_.oper_kier(),
                    .dokument = after_.dokument(),
                    .nr_dowodu = trim(after_.nr_dowodu()),
                    .kontrahent = after_.kontrahent(),
                    .day = after_.data_dok(),
                    .kwota = zloty_});
}

void DocumentPosting::post_to_accounting()
{
    if (!may_go_to_accounting() || is_posted_with_series(journal))
        return;
    // The journal knows a document by symbol, number and year. An old entry that the user has kept keeps its posting too.
    const bool is_renamed = after_.dokument() != before_.dokument() || after_.nr_dowodu() != before_.nr_dowodu();
    const bool removes_posting = saved_.replaces_edited && (is_renamed || after_.data_dok().year() != before_.data_dok().year());
    Lines about;
    if (removes_posting)
        about = {is_renamed ? "Nasta`pil`a zmiana symbolu/numeru dokumentu."_t : "Nasta`pil`a zmiana roku dokumentu."_t,
                 "Zapis dotycza`cy starego dokumentu zostanie usunie`ty !"_t};
    constexpr Text question = "Czy przesl`ac` dane do FK ?"_t;
    const Lines warning = saved_.replaces_edited ? lost_series_warning(before_) : Lines{};
    if (!(warning.empty() ? goes_to_accounting(question, about) : confirm(false, question, warning)) || !find_zloty()) {
        // A posting that names the former contractor or base will not be found again either.
        const bool has_moved = after_.kontrahent() != before_.kontrahent() || after_.dokument_r() != before_.dokument_r() ||
                               after_.nr_dow_r() != before_.nr_dow_r();
        if (removes_posting || (saved_.replaces_edited && has_moved))
            if (const Lines staying = staying_in_journal(postings_to_remove(as_last_posted(before_, after_))); !staying.empty())
                message(staying);
        return;
    }
    const PostedDocument named = source();
    PostingRequest request{.operacja = "r",
                           .kontrahent = after_.kontrahent(),
                           .dokument = after_.dokument(),
                           .nr_dowodu = after_.nr_dowodu(),
                           .data_ksg = after_.data_dok(),
                           .dok_zewn = named.dokument,
                           .nr_zewn = named.nr_dowodu,
                           .data_zewn = named.data_dok,
                           .waluta = after_.waluta(),
                           .wart_w_dew = saved_.wartosc_n,
                           .amounts = SettlementAmounts{.wartosc = zloty_},
                           .is_addition = is_addition(),
                           .roads = settlement_roads()};
    if (was(SavedAs::replaced) && has_base(as_posted(after_))) {
        table::Rozrach overwritten = detached(after_);
        overwritten.data_dok = saved_.overwritten.data_dok;
        overwritten.wartosc = saved_.overwritten.wartosc;
        request.before_edit = as_last_posted(overwritten, after_);
    }
    if (saved_.replaces_edited)
        (removes_posting ? request.replaced : request.before_edit) = as_last_posted(before_, after_);
    do_efki(request);
}

}

void post_document(const SavedDocument& saved)
{
    DocumentPosting posting{saved};
    posting.post_to_ledger();
    posting.post_to_accounting();
}

Lines postings_that_stay(const table::Rozrach& document)
{
    Lines lines;
    for (const auto& [books, own] : {std::pair{ledger, as_posted(document)}, {journal, as_last_posted(document, document)}})
        for (const auto& posted : {series_of(document), std::optional{own}})
            if (posted && books.are_kept() && books.holds(*posted))
                lines.push_back("Zapis dokumentu " + name_of(*posted) + " pozostanie " + books.place + " !");
    return lines;
}

}
