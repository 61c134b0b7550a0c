/*
 * Offers a saved document first to the book and then to the journal, and names the postings that
 * would outlast its deletion. Both offers share two callbacks, one that converts to zloty and one
 * that tells whether the stored document still matches the saved one. The first document saved
 * stands for all its instalments in both.
 */
#include "settlements/register/document_posting.h"

#include "accounting/posting/own_posting.h"
#include "accounting/posting/posting_choice.h"
#include "currency/conversion.h"
#include "settlements/register/document_to_book.h"
#include "settlements/register/document_to_journal.h"
#include "settlements/register/instalments.h"
#include "suite/settings/settlement_settings.h"

#include <tuple>

namespace dorva {

void post_document(const Registered& saved, std::optional<double> rate)
{
    // A new document is not reserved, so another station can edit or delete it while a question waits.
    const auto posted_terms = [](const table::Rozrach& document) {
        return std::tuple{document.deleted(),  document.dokument(), document.nr_dowodu(), document.kontrahent(),
                          document.data_dok(), document.wartosc(),  document.kw_podatku()};
    };
    const auto is_unchanged = [&] {
        const table::Rozrach& document = saved.documents.front();
        table::Rozrach stored;
        const bool is_cancelled = !document.at_record(); // by a merged amount
        return is_cancelled || (stored.go(document.number()) && posted_terms(stored) == posted_terms(document));
    };
    const auto in_zloty = [&](Money value) -> std::optional<Money> {
        const table::Rozrach& document = saved.documents.front();
        const auto zloty = przelicz_na_zl(value, {document.waluta(), document.data_dok(), RateFor::income_tax, rr_waldzis()},
                                          document.oper_kier(), rate);
        // Without a rate there is no amount, and `rate` stays as it was. Once 4.30 is found for
        // the book, the journal converts at 4.30 as well.
        if (!zloty)
            return {};
        rate = zloty->rate; // asked for only once
        return zloty->amount;
    };
    offer_to_book(saved, in_zloty, is_unchanged);
    offer_to_journal(saved, in_zloty, is_unchanged);
}

Lines postings_that_stay(const table::Rozrach& document)
{
    // An instalment is looked up under the name of the whole document, since that is how the books
    // know it.
    const table::Rozrach whole = as_in_books(document);
    Lines lines;
    if (keeps_book() && is_in_book(document))
        lines.push_back("Zapis dokumentu "_t + as_posted(whole).name() + " pozostanie w ksie`dze !"_t);
    table::FkNagl posting;
    if (keeps_full_accounting() && find_own_posting(as_posted(whole), posting))
        lines.push_back("Zapis dokumentu "_t + as_posted(posting).name() + " pozostanie w FK !"_t);
    return lines;
}

}
