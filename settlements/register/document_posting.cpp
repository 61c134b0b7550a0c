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
#include "settlements/register/left_over_postings.h"
#include "suite/parameters.h"
#include "suite/settings/settlement_settings.h"
#include "tables/fk_poz.h"

#include <algorithm>
#include <array>
#include <optional>
#include <tuple>
#include <utility>

namespace dorva {

namespace {

struct Books {
    Text place;
    bool (*are_kept)();
    bool (*holds)(const PostedDocument&);
};
constexpr Books ledger{"w ksie`dze"_t, keeps_ledger, is_in_book};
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

// `stored` is its record in the register, which may hold another state of it by now.
PostedDocument as_posted(const table::Rozrach& document, RecordNumber stored)
{
    PostedDocument posted = as_posted(document);
    if (is_correction(document) || settlement_type::interest.has(document.dokument()))
        posted.registered = stored;
    return posted;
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
    for (Range all = part.by_contractor_and_number.range(p_przds, p_zkld, as_posted(posting).kontrahent, side, posting.dokument);
         all.next();)
        if (is_of_sale(part, posting.nr_zewn, posting.data_ksg.year()))
            sum += part.wartosc();
    return sum != posting.amount;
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
        return seek_zkld(header, p_zkld(), {series->dokument, series->nr_dowodu, {series->day.year() + years_later, 1, 1}},
                         {.fits = lacks_one});
    };
    if (header.by_date.range(p_przds, p_zkld, series->day, series->dokument).where(lacks_one).empty() &&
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
    std::optional<PostedDocument> booked_before() const;
    bool is_addition() const;                                 // the amount was merged into another entry
    PostedDocument source() const;                            // the source document that the posting names
    bool was(SavedAs how) const;                              // any of the entries
    std::vector<const table::Rozrach*> earlier_names() const; // under which the saved amount may have been posted
    bool is_posted_with_series(const Books& books) const;
    bool find_registered(table::Rozrach& document) const; // false for an amount that was merged, and an instalment
    Lines ledger_warning() const;
    PostedDocuments find_former() const; // the documents whose place the saved one has taken
    Lines accounting_warning(const PostedDocuments& former) const;
    bool is_posted_as_it_is() const;

    const SavedDocument& saved_;
    const table::Rozrach &before_ = saved_.before, &after_ = saved_.after;
    const Money typed_ = saved_.wartosc != zero_zl ? saved_.wartosc : saved_.wartosc_n;
    Money zloty_ = saved_.wartosc;
    double rate_ = 1;
};

// The books are kept in zloty. False when the user gives up.
bool DocumentPosting::find_zloty()
{
    if (zloty_ != zero_zl)
        return true;
    const auto converted = przelicz_na_zl(
        saved_.wartosc_n, {after_.waluta(), after_.data_dok(), RateFor::income_tax, rr_waldzis()}, after_.oper_kier());
    if (converted) {
        zloty_ = converted->amount;
        rate_ = converted->rate;
    }
    return converted.has_value();
}

bool is_of_month(Date day, Date other)
{
    return day.month_key() == other.month_key();
}

// VAT is neither revenue nor a cost for a firm that pays and deducts it.
Money booked_value(Money value, Money vat)
{
    return p_vat() ? value - vat : value;
}

bool has_same_name(const PostedDocument& one, const PostedDocument& other)
{
    return same(one.dokument, other.dokument) && trim(one.nr_dowodu) == trim(other.nr_dowodu) &&
           one.kontrahent == other.kontrahent;
}

// The book's entry of the document that the saved one succeeds, when it has to follow another amount or month. The former document was
// edited, replaced, or deleted before.
std::optional<PostedDocument> DocumentPosting::booked_before() const
{
    const bool is_edit = saved_.replaces_edited, replaces = was(SavedAs::replaced), in_zloty = is_pln(after_.waluta());
    if ((is_edit && (replaces || before_.waluta() != after_.waluta())) || (!is_edit && is_addition()) ||
        (saved_.wartosc != zero_zl) != in_zloty)
        return {};
    Overwritten former = is_edit ? Overwritten{before_.data_dok(), before_.wartosc(), before_.kw_podatku()} : saved_.overwritten;
    PostedDocuments entries;
    if (is_edit)
        entries = find_left_in_book(before_);
    else if (replaces)
        entries = entries_of(as_posted(after_));
    else if (table::Rozrach document; in_zloty && find_registered(document))
        for (const PostedDocument& entry : find_left_in_book(document))
            if (has_same_name(entry, as_posted(document))) {
                entries.push_back(entry);
                former.data_dok = entry.day;
                former.wartosc += entry.amount;
            }
    if (!in_zloty) // exchange differences bear the name too
        std::erase_if(
            entries, [&](const PostedDocument& entry) { return entry.day != former.data_dok || entry.day != after_.data_dok(); });
    const Money value = booked_value(former.wartosc, former.kw_podatku);
    if (entries.empty() || value == zero_zl)
        return {};

    Money in_its_month;
    for (const PostedDocument& entry : entries)
        in_its_month += is_of_month(entry.day, former.data_dok) ? entry.amount : zero_zl;
    const bool is_whole = in_its_month == value, is_of_order = entries.front().dokument.empty();
    const bool has_value = value == booked_value(typed_, after_.kw_podatku());
    const bool is_known = is_edit || replaces || has_value; // else it may be another document that has got a number again
    if (is_of_month(after_.data_dok(), former.data_dok) ? has_value : !(is_whole && is_known))
        return {};
    PostedDocument booked = is_whole && !is_of_order ? entries.front() : as_posted(after_);
    booked.day = former.data_dok;
    booked.amount = value;
    return booked;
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

bool DocumentPosting::find_registered(table::Rozrach& document) const
{
    return !is_addition() && document.go(saved_.stored) && !series_of(document);
}

// Empty when the book cannot have the amount yet.
Lines DocumentPosting::ledger_warning() const
{
    const bool is_new = !saved_.replaces_edited && !was(SavedAs::replaced);
    table::Rozrach document;
    const bool is_found = find_registered(document);
    PostedDocuments booked;
    if (!is_new || !is_found)
        for (const table::Rozrach* name : earlier_names())
            if (const auto entries = entries_of(as_posted(*name)); entries != booked)
                booked.insert(booked.end(), entries.begin(), entries.end());
    if (booked.empty() && is_found)
        booked = find_left_in_book(document);
    if (!booked.empty() || is_new)
        return second_entry_warning(booked);
    return {"Dokument mo`gl` byc` jux` zaksie`gowany pod wczes`niejszym symbolem,"_t, "numerem, kontrahentem lub w innym roku."_t,
            "Zaksie`gowanie doda wtedy drugi zapis !"_t};
}

void DocumentPosting::post_to_ledger()
{
    // Interest reaches the book when it is paid.
    if (!may_go_to_ledger() || is_interest_or_note(after_.dokument()) || is_posted_with_series(ledger))
        return;
    const auto booked = booked_before();
    const bool is_of_other_month = booked && !is_of_month(after_.data_dok(), booked->day);
    const bool is_asked = is_of_other_month ? goes_to_ledger("Czy przenies`c` zapis (ksie`ga prz.-roz.) do innego miesia`ca ?"_t)
                          : booked          ? goes_to_ledger("Czy zaksie`gowac` (ksie`ga prz.-roz.) zmiane` wartos`ci ?"_t)
                                            : goes_to_ledger("Czy zaksie`gowac` (ksie`ga prz.-roz.) dane ?"_t, ledger_warning());
    if (!is_asked || !find_zloty())
        return;
    PostedDocuments entries{as_posted(after_)};
    entries.front().amount = booked_value(typed_, after_.kw_podatku());
    if (booked && !is_of_other_month && has_same_name(*booked, entries.front()))
        entries.front().amount -= booked->amount;
    else if (booked) { // it is taken back, and made anew
        entries.push_back(*booked);
        entries.back().amount = -booked->amount;
        std::ranges::sort(entries, {}, &PostedDocument::day); // the earlier month may be closed, and then nothing moves
    }
    for (const PostedDocument& entry : entries)
        if (post_to_book({.oper_kier = after_.oper_kier(),
                          .dokument = entry.dokument,
                          .nr_dowodu = trim(entry.nr_dowodu),
                          .kontrahent = entry.kontrahent,
                          .day = entry.day,
                          .kwota = round2(entry.amount * rate_)})
                .value_or(0) <= 0)
            break;
}

PostedDocuments DocumentPosting::find_former() const
{
    PostedDocuments documents;
    if (saved_.replaces_edited)
        documents.push_back(as_posted(before_, saved_.stored));
    if (was(SavedAs::replaced)) {
        documents.push_back(as_posted(after_, saved_.stored));
        documents.back().day = saved_.overwritten.data_dok;
        documents.back().amount = saved_.overwritten.wartosc;
    }
    table::Rozrach document;
    if (std::ranges::none_of(documents, is_in_journal) && find_registered(document) &&
        as_posted(document, saved_.stored).registered == 0 && !is_in_journal(as_posted(document)))
        std::ranges::copy(find_left_in_journal(document), std::back_inserter(documents));
    return documents;
}

// Empty when it is plain which postings the saved document replaces.
Lines DocumentPosting::accounting_warning(const PostedDocuments& former) const
{
    if (Lines lost = saved_.replaces_edited ? lost_series_warning(before_) : Lines{}; !lost.empty())
        return lost;
    PostedDocuments postings;
    for (const PostedDocument& document : former)
        for (const EarlierPosting& posting : unclear_postings(document))
            postings.push_back(as_posted(posting));
    if (postings.empty())
        return {};
    Lines warning = first_entries(postings);
    warning.insert(warning.begin(), "Nie wiadomo, czy tego dokumentu dotycza` zapisy w FK:"_t);
    warning.push_back("Przesl`anie mox`e dodac` jego kwote` drugi raz !"_t);
    return warning;
}

// The edit has changed nothing that the journal tells. A new posting would only lose the lines that were typed for it by hand.
bool DocumentPosting::is_posted_as_it_is() const
{
    const auto told = [](const table::Rozrach& document, Money value) {
        return std::tuple{document.dokument(),   document.nr_dowodu(), document.data_dok(),
                          document.kontrahent(), document.waluta(),    document.kw_podatku(),
                          document.dokument_r(), document.nr_dow_r(),  value};
    };
    const Money value = is_pln(after_.waluta()) ? saved_.wartosc : saved_.wartosc_n;
    if (!saved_.replaces_edited || told(before_, before_.wartosc()) != told(after_, value))
        return false;
    Money posted;
    for (const EarlierPosting& posting : postings_of(as_posted(before_, saved_.stored)))
        posted += posting.amount;
    return posted == value;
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
    PostedDocuments former = find_former();
    const Lines warning = accounting_warning(former);
    if (!goes_to_accounting("Czy przesl`ac` dane do FK ?"_t, warning, about, !is_posted_as_it_is()) || !find_zloty()) {
        // A posting that names the former contractor or base will not be found again either.
        const bool has_moved = after_.kontrahent() != before_.kontrahent() || after_.dokument_r() != before_.dokument_r() ||
                               after_.nr_dow_r() != before_.nr_dow_r();
        if (warning.empty() && (removes_posting || (saved_.replaces_edited && has_moved)))
            if (const Lines staying = staying_in_journal(postings_to_remove(as_posted(before_, saved_.stored))); !staying.empty())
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
                           .data_zewn = named.day,
                           .waluta = after_.waluta(),
                           .wart_w_dew = saved_.wartosc_n,
                           .amounts = SettlementAmounts{.wartosc = zloty_},
                           .is_addition = is_addition(),
                           .registered = as_posted(after_, saved_.stored).registered,
                           .roads = settlement_roads()};
    if (removes_posting && warning.empty()) { // else it is offered for replacement
        request.replaced = former.front();
        former.erase(former.begin());
    }
    request.before_edit = former;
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
    PostedDocuments names{as_posted(document, document.number())};
    if (const auto series = series_of(document))
        names.push_back(*series);
    Lines lines;
    const auto add = [&](const std::string& name, const Books& books) {
        lines.push_back("Zapis dokumentu " + name + " pozostanie " + books.place + " !");
    };
    for (const PostedDocument& posted : names) {
        if (ledger.are_kept() && ledger.holds(posted))
            add(name_of(posted), ledger);
        if (journal.are_kept() && !unclear_postings(posted).empty())
            lines.push_back("W FK mox`e pozostac` zapis tego dokumentu !"_t);
        else if (journal.are_kept())
            for (const EarlierPosting& posting : postings_of(posted))
                add(posting.name(), journal);
    }
    // Its entry may have kept a former name or day.
    if (ledger.are_kept() && names.size() == 1 && !ledger.holds(names.front()))
        for (const PostedDocument& former : find_left_in_book(document))
            if (!former.dokument.empty())
                add(name_of(former), ledger);
    return lines;
}

}
