/*
 * Works out, after a save, what accounting needs: the document to post, its value in zloty and the
 * names under which the books may hold it already. The outcome is read from `entries`, where a
 * single merged or cancelled one makes the whole save an addition, with no document of its own to
 * find. An instalment is traced to its sale through series_of(), on which find_registered() and
 * is_posted_with_series() both rely.
 */
#include "settlements/register/saved_document.h"

#include "accounting/posting/earlier_postings.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "settlements/register/amounts.h"
#include "settlements/register/instalments.h"
#include "suite/settings/settlement_settings.h"

#include <algorithm>

namespace dorva {

namespace {

// Under which the amount may have been posted before. One that was merged into another entry is new money, and so is a copy or a
// document beside the one that was edited.
std::vector<const table::Rozrach*> earlier_names(const SavedDocument& saved)
{
    // The pointers lead to the documents that `saved` refers to, so the list must not outlive
    // them.
    std::vector<const table::Rozrach*> names;
    if (saved.replaces_edited)
        names.push_back(&saved.before);
    // With `merged` as the only entry the new name is left out; if another entry was `replaced`,
    // it is listed all the same.
    if (saved.was(SavedAs::replaced) || !saved.is_addition())
        names.push_back(&saved.after);
    return names;
}

}

bool SavedDocument::was(SavedAs how) const
{
    return std::ranges::count(entries, how) > 0;
}

bool SavedDocument::is_addition() const
{
    return was(SavedAs::merged) || was(SavedAs::cancelled);
}

Money SavedDocument::value() const
{
    return is_pln(after.waluta()) ? wartosc : wartosc_n;
}

bool SavedDocument::find_registered(table::Rozrach& document) const
{
    if (is_addition() || !document.go(stored))
        return false;
    // A lone entry that belongs to a series is an instalment added by itself, so the answer is
    // false although `document` has moved to it.
    if (entries.size() == 1)
        return !series_of(document);
    // The first instalment lends its other fields to the whole sale. Detach before assigning: the
    // values below describe the series, not the stored record.
    document.detach();
    document.nr_dowodu = after.nr_dowodu();
    document.wartosc = value();
    document.kw_podatku = after.kw_podatku();
    return true;
}

bool find_zloty(const SavedDocument& saved, std::optional<Converted>& zloty)
{
    // An amount typed in zloty wins, at rate 1, even over a conversion passed in. Otherwise an
    // earlier conversion is kept, and the rate is looked for only when there is none.
    if (saved.wartosc != zero_zl)
        zloty = Converted{saved.wartosc, 1};
    else if (!zloty)
        zloty = przelicz_na_zl(saved.wartosc_n, {saved.after.waluta(), saved.after.data_dok(), RateFor::income_tax, rr_waldzis()},
                               saved.after.oper_kier());
    return zloty.has_value();
}

PostedDocument as_posted(const table::Rozrach& document, RecordNumber stored)
{
    PostedDocument posted = as_posted(document);
    if (is_correction(document) || settlement_type::interest.has(document.dokument()))
        posted.registered = stored;
    return posted;
}

std::optional<PostedDocument> series_of(const table::Rozrach& document)
{
    PostedDocument series = as_posted(document);
    series.nr_dowodu = series_number(document.nr_dowodu());
    table::Dokument type;
    // A number without a series part ends the search before the document type is looked up.
    if (series.nr_dowodu.empty() || !find_document_type(type, document) || type.rozrach() != settlement_meaning::instalments)
        return {};
    return series;
}

bool is_posted_with_series(const SavedDocument& saved, bool (*books_hold)(const PostedDocument&), Text in_books)
{
    // Stops at the first name whose series the books hold, so the user gets one message even if
    // both names match.
    for (const table::Rozrach* document : earlier_names(saved))
        if (const auto series = series_of(*document); series && books_hold(*series)) {
            message({"Cal`y dokument ratalny "_t + series->name() + " jest jux` "_t + in_books + ".",
                     "Jego raty nie ksie`guje sie` osobno."_t});
            return true;
        }
    return false;
}

}
