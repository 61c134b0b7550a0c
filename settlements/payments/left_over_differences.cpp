#include "settlements/payments/left_over_differences.h"

#include "accounting/accounts/books.h"
#include "accounting/posting/book.h"
#include "accounting/posting/earlier_postings.h"
#include "accounting/posting/journal_document.h"
#include "currency/conversion.h"
#include "documents/types.h"
#include "platform/table/transaction.h"
#include "settlements/payments/exchange_differences.h"
#include "settlements/register/amounts.h"
#include "settlements/register/ledger_posting.h"
#include "settlements/register/left_over_postings.h"
#include "tables/fk_nagl.h"
#include "tables/fk_poz.h"
#include "tables/platnosc.h"
#include "tables/rozrach.h"

#include <algorithm>
#include <iterator>
#include <optional>

namespace dorva {

namespace {

// `posted` are the differences that a book has under the document's name; a gain is positive. Each of the other payments, at which the
// cursor `other` looks, has made one. The rest were made by payments that are gone.
DueDifference due(Money difference, PostedDocuments posted, Range others, const table::Platnosc& other, const std::string& place)
{
    Money lacking = difference;
    for (const PostedDocument& entry : posted)
        lacking -= entry.amount;
    std::ptrdiff_t changed = 0; // differences that are no longer as they were posted
    while (others.next()) {
        const Money made = difference_of(other);
        if (made == zero_zl)
            continue;
        lacking += made;
        if (const auto own = std::ranges::find(posted, made, &PostedDocument::amount); own != posted.end())
            posted.erase(own);
        else
            ++changed;
    }
    // The entries that are left may belong to the payments whose differences have changed.
    if (lacking == difference || std::ssize(posted) <= changed)
        return {difference};
    const bool is_posted = lacking == zero_zl;
    const Text effect = is_posted ? "Nowy zapis be`dzie drugim, a poprzedni pozostanie !"_t : only_the_change;
    return {is_posted ? difference : lacking, is_posted, list_entries(place + " jest jux` zapis:"_t, posted, effect)};
}

// A correction of two invoices is registered for each of them, under one name.
Range payments_under_name_of(const table::Rozrach& document, table::Platnosc& payment)
{
    return payment.by_number_and_contractor.range(document.przeds, document.zaklad, document.dokument, document.nr_dowodu,
                                                  document.kontrahent);
}

// Those that name the document as their source. Numbers begin anew each year.
Range postings_under(const PostedDocument& document, table::FkNagl& header)
{
    return header.by_external_document.range(p_przds, p_zkld, document.dokument, document.nr_dowodu).where([&] {
        return header.data_zewn().year() == document.day.year();
    });
}

// Under a type that has no part in the settlements, a posting names no contractor. Only differences are posted like that.
bool names_contractor(const table::FkNagl& posting)
{
    table::Dokument type;
    return !find_document_type(type, posting.przeds(), books_keeper(), posting.dokument()) || takes_part_in_settlements(type);
}

// The exchange difference that a posting holds, if any; a gain is positive.
std::optional<Money> find_difference_in(const table::FkNagl& posting, const std::string& kontrahent)
{
    const bool is_on_his_account = names_contractor(posting);
    table::FkPoz line;
    const auto is_difference = [&] { return line.wart_w_dew.empty() && (!is_on_his_account || line.kontrahent() == kontrahent); };
    if (!line.by_reference.range(posting.przeds, posting.zaklad, posting.odnosnik).where(is_difference).first())
        return {};
    // A gain is a debit of the contractor, and a credit on the account of gains.
    const bool is_gain = (line.wn_ma() == "w") == is_on_his_account;
    return is_gain ? line.kwota() : -line.kwota();
}

}

// Postings that are booked stay as they are.
void rename_differences_in_journal(const PostedDocument& former, const table::Rozrach& document)
{
    table::FkNagl header;
    std::vector<RecordNumber> found; // the order changes with the names
    for (Range postings = postings_under(former, header); postings.next();)
        if (header.status() == "0" && has_base(as_posted(EarlierPosting{header})) &&
            find_difference_in(header, former.kontrahent))
            found.push_back(header.number());
    for (const RecordNumber number : found)
        if (header.go(number))
            change_record(header, [&] {
                header.dok_zewn = document.dokument;
                header.nr_zewn = document.nr_dowodu;
                header.data_zewn = document.data_dok;
            });
}

DueDifference due_in_journal(const table::Rozrach& document, const table::Platnosc& payment, Money difference)
{
    const PostedDocument invoice = as_posted(document);
    table::FkNagl header;
    PostedDocuments differences;
    PostedDocument of_former_contractor;
    for (Range postings = postings_under(invoice, header); postings.next();) {
        PostedDocument posted = as_posted(EarlierPosting{header});
        if (!has_base(posted)) // that of the invoice itself
            continue;
        if (const auto amount = find_difference_in(header, payment.kontrahent())) {
            posted.amount = *amount;
            differences.push_back(posted);
        } else if (header.data_zewn() == invoice.day && find_difference_in(header, posted.kontrahent) &&
                   !is_registered({posted.dok_zewn, posted.nr_zewn, invoice.day, posted.kontrahent}, document.oper_kier()))
            of_former_contractor = posted; // another supplier may have an invoice of the same name
    }
    table::Platnosc other;
    table::Rozrach paid;
    const Range others = payments_under_name_of(document, other).where([&] {
        return other.number() != payment.number() && find_document_of(other, paid) &&
               paid.data_dok().year() == document.data_dok().year();
    });
    DueDifference result = due(difference, differences, others, other, "W FK");
    result.replaced = of_former_contractor;
    return result;
}

// The book names a difference like its invoice.
DueDifference due_in_book(const table::Rozrach& document, const table::Platnosc& payment, Money difference)
{
    const PostedDocuments booked = booked_under({document.dokument(), document.nr_dowodu(), document.kontrahent()});
    PostedDocuments differences;
    for (PostedDocument entry : booked) {
        const bool is_revenue = entry.kolumna == book_column::sales || entry.kolumna == book_column::other_revenue;
        const bool is_difference =
            entry.day >= document.data_dok() && entry.amount > zero_zl && is_left_difference(entry, booked, document);
        if (!is_revenue)
            entry.amount = -entry.amount;
        // A negative entry takes back an earlier difference. So does an opposite one, which may have the invoice's day.
        if (is_difference)
            differences.push_back(entry);
        else if (const auto taken_back = std::ranges::find(differences, -entry.amount, &PostedDocument::amount);
                 taken_back != differences.end())
            differences.erase(taken_back);
    }
    table::Platnosc other;
    const Range others = payments_under_name_of(document, other).where([&] {
        return other.number() != payment.number() && other.data_zapl() >= document.data_dok();
    });
    return due(difference, differences, others, other, "W ksie`dze"_t);
}

}
