/*
 * Offers a saved document to the journal in the form in which the books know it, with instalments
 * added up to one sale. Its former records are compared with it to find the name or day of an
 * earlier posting. The user is asked first, then the amount is converted, and do_efki() gets both.
 * A document whose value is zero is not posted, and old postings that stay are reported.
 */
#include "settlements/register/document_to_journal.h"

#include "accounting/posting/own_posting.h"
#include "accounting/posting/posting.h"
#include "accounting/posting/posting_choice.h"
#include "currency/rates.h"
#include "platform/console/dialog.h"
#include "settlements/register/amounts.h"
#include "settlements/register/instalments.h"

#include <tuple>
#include <utility>

namespace dorva {

namespace {

// What the journal knows a document by.
auto identity_of(const PostedDocument& document)
{
    // The year counts but not the day: moving a document from March to May keeps its identity,
    // while moving it from December to January makes it another document.
    return std::tuple{document.dokument,   document.nr_dowodu, document.day.year(),
                      document.kontrahent, document.dok_zewn,  document.nr_zewn};
}

// The name that the document had before a change or, where that has stayed, the day. The journal finds the earlier posting by them.
auto former_name_and_day(const Registered& saved, const PostedDocument& posted)
{
    // Both start out empty, and an empty dokument later means that nothing was renamed. With
    // several former records the last of each kind wins.
    PostedDocument renamed_from;
    Date former_day;
    for (const table::Rozrach& each : saved.former)
        if (const PostedDocument former = as_posted(as_in_books(each)); identity_of(former) != identity_of(posted))
            renamed_from = former;
        else
            former_day = former.day;
    return std::pair{renamed_from, former_day};
}

Lines notice_of_removal(const PostedDocument& former, const PostedDocument& document)
{
    Lines notice{"Zapis dotycza`cy starego dokumentu zostanie usunie`ty !"_t};
    // A changed contractor, year or source also counts as renaming, but then only the removal is
    // announced.
    if (former.dokument != document.dokument || former.nr_dowodu != document.nr_dowodu)
        notice.emplace(notice.begin(), "Nasta`pil`a zmiana symbolu/numeru dokumentu."_t);
    return notice;
}

void tell_of_posting_that_stays(const PostedDocument& former, const std::string& successor)
{
    if (table::FkNagl posting; find_own_posting(former, posting, successor))
        message("Stary zapis " + as_posted(posting).name() + " pozostaje w FK !");
}

Date day_of_source(const table::Rozrach& document, const PostedDocument& posted)
{
    table::Rozrach base;
    // Without a base the source has the document's own day, provided that nr_zewn is filled. With
    // a base it has the day of the base, or none when the base is not found.
    if (!has_base(posted))
        return blank(posted.nr_zewn) ? Date{} : posted.day;
    return find_base_of(document, base) ? base.data_dok() : Date{};
}

}

void offer_to_journal(const Registered& saved, const std::function<std::optional<Money>(Money)>& in_zloty,
                      const Condition& is_unchanged)
{
    if (!may_go_to_journal())
        return;
    // The first record is enough for a sale in instalments, since as_in_books() adds up the stored
    // parts. The list must not be empty.
    const table::Rozrach document = as_in_books(saved.documents.front());
    const PostedDocument posted = as_posted(document);
    if (document.wartosc() == zero_zl) { // an amount that was merged in has cancelled it
        for (const table::Rozrach& former : saved.former)
            tell_of_posting_that_stays(as_posted(as_in_books(former)), posted.kontrahent);
        return;
    }
    const auto [renamed_from, former_day] = former_name_and_day(saved, posted);
    const auto is_in_journal = [&] {
        table::FkNagl posting;
        return find_own_posting(posted, posting);
    };
    // `before` is filled here, ahead of the questions to the user, and compared when the condition
    // is asked. A posting that appears or vanishes meanwhile makes it false.
    const auto is_still_due = [&, before = is_in_journal()](Transaction&) { return is_unchanged() && is_in_journal() == before; };
    const bool is_renamed = !renamed_from.dokument.empty();
    const auto zloty =
        goes_to_journal("Czy przesl`ac` dane do FK ?"_t, is_renamed ? notice_of_removal(renamed_from, posted) : Lines{})
            ? in_zloty(document.wartosc())
            : std::nullopt;
    const bool is_sent = zloty && do_efki({.operacja = "r",
                                           .kontrahent = posted.kontrahent,
                                           .dokument = posted.dokument,
                                           .nr_dowodu = posted.nr_dowodu,
                                           .data_ksg = posted.day,
                                           .dok_zewn = posted.dok_zewn,
                                           .nr_zewn = posted.nr_zewn,
                                           .data_zewn = day_of_source(document, posted),
                                           .waluta = document.waluta(),
                                           .wart_w_dew = is_pln(document.waluta()) ? zero_zl : document.wartosc(),
                                           .amounts = SettlementAmounts{.wartosc = *zloty},
                                           .renamed_from = renamed_from,
                                           .former_day = former_day,
                                           .roads = settlement_roads(),
                                           .with_first_line = is_still_due})
                                      .written;
    if (is_renamed && !is_sent)
        tell_of_posting_that_stays(renamed_from, posted.kontrahent);
}

}
