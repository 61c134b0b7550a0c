#include "settlements/register/document_posting.h"

#include "accounting/posting/posting.h"
#include "accounting/posting/posting_choice.h"
#include "currency/conversion.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "settlements/register/amounts.h"
#include "settlements/register/instalments.h"
#include "settlements/register/ledger_posting.h"
#include "suite/settings/settlement_settings.h"

#include <algorithm>
#include <optional>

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

// The posting of an interest document may name a source other than its base: the base's number before it was changed, or the
// interest document itself. Such a posting is the document's own when it has its day, and that source is no other document.
PostedDocument as_last_posted(const table::Rozrach& document)
{
    const PostedDocument present = as_posted(document);
    table::FkNagl header;
    if (!settlement_type::interest.has(document.dokument()) || !keeps_full_accounting() || is_in_journal(present) ||
        !seek_zkld(header, document.zaklad(), {present.dokument, present.nr_dowodu, present.data_dok}))
        return present;
    PostedDocument former = present;
    former.dok_zewn = header.dok_zewn();
    former.nr_zewn = header.nr_zewn();
    table::Rozrach source;
    const bool is_of_another = has_base(former) && source.by_number.seek(document.przeds, document.zaklad, document.oper_kier,
                                                                         former.dok_zewn, former.nr_zewn, document.kontrahent);
    return header.data_ksg() == present.data_dok && !is_of_another ? former : present;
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
    if (!goes_to_accounting("Czy przesl`ac` dane do FK ?"_t, about) || !find_zloty()) {
        // Under the former contractor or base the posting will not be found again either.
        const bool has_moved = after_.kontrahent() != before_.kontrahent() || after_.dokument_r() != before_.dokument_r() ||
                               after_.nr_dow_r() != before_.nr_dow_r();
        if (removes_posting || (saved_.replaces_edited && has_moved))
            if (const Lines staying = staying_in_journal(postings_to_remove(as_last_posted(before_))); !staying.empty())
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
    if (saved_.replaces_edited)
        (removes_posting ? request.replaced : request.before_edit) = as_last_posted(before_);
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
    for (const Books& books : {ledger, journal})
        for (const auto& posted : {series_of(document), std::optional{as_last_posted(document)}})
            if (posted && books.are_kept() && books.holds(*posted))
                lines.push_back("Zapis dokumentu " + name_of(*posted) + " pozostanie " + books.place + " !");
    return lines;
}

}
