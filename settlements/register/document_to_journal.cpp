#include "settlements/register/document_to_journal.h"

#include "accounting/posting/posting.h"
#include "accounting/posting/posting_choice.h"
#include "currency/rates.h"
#include "platform/console/dialog.h"
#include "settlements/register/amounts.h"
#include "settlements/register/instalments.h"
#include "settlements/register/ledger_posting.h"
#include "settlements/register/left_over_postings.h"
#include "suite/parameters.h"
#include "tables/fk_poz.h"

#include <algorithm>
#include <array>
#include <iterator>
#include <tuple>

namespace dorva {

namespace {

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

// The documents whose place the saved one has taken: the edited one, a replaced namesake, or deleted ones.
PostedDocuments find_former(const SavedDocument& saved)
{
    PostedDocuments former;
    if (saved.replaces_edited)
        former.push_back(as_posted(saved.before, saved.stored));
    if (saved.was(SavedAs::replaced)) {
        former.push_back(as_posted(saved.after, saved.stored));
        former.back().day = saved.overwritten.data_dok;
        former.back().amount = saved.overwritten.wartosc;
    }
    table::Rozrach document;
    if (std::ranges::any_of(former, is_in_journal) || !saved.find_registered(document))
        return former;
    if (!is_in_journal(as_posted(document, saved.stored)))
        std::ranges::copy(find_left_in_journal(document), std::back_inserter(former));
    return former;
}

// Empty when it is plain which postings the saved document replaces.
Lines warning_of_unclear_postings(const SavedDocument& saved, const PostedDocuments& former)
{
    if (Lines lost = saved.replaces_edited ? lost_series_warning(saved.before) : Lines{}; !lost.empty())
        return lost;
    PostedDocuments postings;
    for (const PostedDocument& document : former)
        for (const EarlierPosting& posting : unclear_postings(document))
            postings.push_back(as_posted(posting));
    return postings.empty() ? Lines{}
                            : list_entries("Nie wiadomo, czy tego dokumentu dotycza` zapisy w FK:"_t, postings,
                                           "Przesl`anie mox`e dodac` jego kwote` drugi raz !"_t);
}

// The journal knows a document by symbol, number and year. When an edit changes one of them, the former posting is removed. Empty
// when it has changed none, or has left the former document beside the new one.
Lines notice_of_removal(const SavedDocument& saved)
{
    const table::Rozrach &before = saved.before, &after = saved.after;
    const bool is_renamed = after.dokument() != before.dokument() || after.nr_dowodu() != before.nr_dowodu();
    if (!saved.replaces_edited || (!is_renamed && after.data_dok().year() == before.data_dok().year()))
        return {};
    return {is_renamed ? "Nasta`pil`a zmiana symbolu/numeru dokumentu."_t : "Nasta`pil`a zmiana roku dokumentu."_t,
            "Zapis dotycza`cy starego dokumentu zostanie usunie`ty !"_t};
}

// The edit has changed nothing that the journal tells. A new posting would only lose the lines that were typed for it by hand.
bool is_posted_as_it_is(const SavedDocument& saved)
{
    const auto told = [](const table::Rozrach& document, Money value) {
        return std::tuple{document.dokument(),   document.nr_dowodu(), document.data_dok(),
                          document.kontrahent(), document.waluta(),    document.kw_podatku(),
                          document.dokument_r(), document.nr_dow_r(),  value};
    };
    if (!saved.replaces_edited || told(saved.before, saved.before.wartosc()) != told(saved.after, saved.value()))
        return false;
    Money posted;
    for (const EarlierPosting& posting : postings_of(as_posted(saved.before, saved.stored)))
        posted += posting.amount;
    return posted == saved.value();
}

// The document that the posting names as its source. An interest document keeps the base that it was first posted with, which
// tells it from that of another invoice.
PostedDocument source_of(const SavedDocument& saved)
{
    const table::Rozrach& document = saved.after;
    if (!saved.is_correction && document.nr_dow_r.empty())
        return as_posted(document);
    table::Rozrach base;
    const bool is_found = !saved.is_correction && find_base_of(document, base);
    return {document.dokument_r(), document.nr_dow_r(), is_found ? base.data_dok() : saved.base_day};
}

// When the document is not sent, its posting will not be found under a new name, year, contractor or base.
void tell_of_lost_posting(const SavedDocument& saved)
{
    const auto identity = [](const table::Rozrach& document) {
        return std::tuple{document.dokument(),   document.nr_dowodu(),  document.data_dok().year(),
                          document.kontrahent(), document.dokument_r(), document.nr_dow_r()};
    };
    if (!saved.replaces_edited || identity(saved.before) == identity(saved.after))
        return;
    if (const Lines staying = staying_in_journal(postings_to_remove(as_posted(saved.before, saved.stored))); !staying.empty())
        message(staying);
}

}

void offer_to_journal(const SavedDocument& saved, std::optional<Converted>& zloty, const Condition& is_unchanged)
{
    if (!may_go_to_accounting() || is_posted_with_series(saved, is_in_journal, "w FK"_t))
        return;
    const PostedDocuments former = find_former(saved);
    const Lines warning = warning_of_unclear_postings(saved, former), removal = notice_of_removal(saved);
    if (!goes_to_accounting("Czy przesl`ac` dane do FK ?"_t, warning, removal, !is_posted_as_it_is(saved)) ||
        !find_zloty(saved, zloty)) {
        if (warning.empty())
            tell_of_lost_posting(saved);
        return;
    }
    const table::Rozrach& document = saved.after;
    const PostedDocument source = source_of(saved);
    const auto posted = [&] { return postings_of(as_posted(document, saved.stored)); };
    const auto is_still_due = [&, before = posted()](Transaction&) { return is_unchanged() && posted() == before; };
    PostingRequest request{.operacja = "r",
                           .kontrahent = document.kontrahent(),
                           .dokument = document.dokument(),
                           .nr_dowodu = document.nr_dowodu(),
                           .data_ksg = document.data_dok(),
                           .dok_zewn = source.dokument,
                           .nr_zewn = source.nr_dowodu,
                           .data_zewn = source.day,
                           .waluta = document.waluta(),
                           .wart_w_dew = saved.wartosc_n,
                           .amounts = SettlementAmounts{.wartosc = zloty->amount},
                           .before_edit = former,
                           .is_addition = saved.is_addition(),
                           .registered = as_posted(document, saved.stored).registered,
                           .roads = settlement_roads(),
                           .with_first_line = is_still_due};
    if (!removal.empty() && warning.empty()) { // else the edited document's posting is only offered for replacement
        request.replaced = former.front();
        request.before_edit.erase(request.before_edit.begin());
    }
    do_efki(request);
}

}
