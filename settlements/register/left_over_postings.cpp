#include "settlements/register/left_over_postings.h"

#include "accounting/posting/book.h"
#include "accounting/posting/earlier_postings.h"
#include "currency/conversion.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "platform/text/text.h"
#include "settlements/register/amounts.h"
#include "settlements/register/instalments.h"
#include "suite/parameters.h"
#include "suite/side.h"
#include "tables/platnosc.h"

#include <algorithm>
#include <cstdlib>
#include <iterator>
#include <ranges>

namespace dorva {

Money in_zloty(Money value, const table::Rozrach& document, Date day)
{
    return expected_zloty(value, {document.waluta(), day, RateFor::income_tax}, document.oper_kier());
}

Money booked_value(Money value, Money vat)
{
    return p_vat() ? value - vat : value;
}

bool may_be_booked_as(Money amount, const table::Rozrach& document, Date day)
{
    const Money gross = in_zloty(document.wartosc(), document, day),
                net = in_zloty(document.wartosc() - document.kw_podatku(), document, day);
    const bool is_half_way = abs(amount + amount - gross - net) <= Money::from_grosze(1);
    return amount == gross || amount == net || is_half_way;
}

namespace {

constexpr int some_weeks = 31; // between the days that a document has had
constexpr int some_days = 5;   // between a note and the one that is issued in its place

// In the journal a document may have got another number, but then names its own as that of its source. A correction names its base.
const std::string& number_of(const PostedDocument& former)
{
    return former.dok_zewn == former.dokument ? former.nr_zewn : former.nr_dowodu;
}

int days_between(const PostedDocument& former, const table::Rozrach& document)
{
    return std::abs(former.day - document.data_dok());
}

struct Books {
    bool (*hold)(const PostedDocument&);
    bool (*may_be)(const PostedDocument&, const table::Rozrach&); // by its amount
};

constexpr Books book{is_in_book, [](const PostedDocument& entry, const table::Rozrach& document) {
                         return may_be_booked_as(entry.amount, document, entry.day);
                     }};
constexpr Books journal{is_in_journal, [](const PostedDocument& posting, const table::Rozrach& document) {
                            return posting.amount == document.wartosc();
                        }};

// A document that is entered in place of a former one has another symbol, number, contractor or day, but only one of them: the
// mistake for which the former was deleted.
bool may_take_the_place(const table::Rozrach& document, const PostedDocument& former, const Books& books)
{
    const bool is_same_contractor = former.kontrahent == document.kontrahent();
    const bool has_symbol = same(former.dokument, document.dokument());
    const bool has_number = number_of(former) == trim(document.nr_dowodu());
    if (is_same_contractor + has_symbol + has_number < 2)
        return false;
    // An interest note that is issued again has the next number, and perhaps the interest of another day.
    if (is_interest_note(document.dokument()) && is_same_contractor && has_symbol && days_between(former, document) <= some_days)
        return true;
    const bool has_its_name = is_same_contractor && has_symbol && has_number;
    return days_between(former, document) <= (has_its_name ? some_weeks : 0) && books.may_be(former, document);
}

// Whether its document has left the register, in which no payment ever stands.
bool is_left_over(const PostedDocument& posted, const std::string& side)
{
    table::Dokument type;
    return find_document_type(type, p_przds(), p_zkld(), posted.dokument) && type.oper_kier() == side && !is_payment_type(type) &&
           !is_registered(posted, side);
}

// Only one document takes the place of a former one. Other documents of which the books hold nothing come first.
void leave_to_others(const table::Rozrach& document, RecordNumber stored, PostedDocuments& former, const Books& books)
{
    if (former.empty())
        return;
    const auto [first, last] = std::ranges::minmax(former | std::views::transform(&PostedDocument::day));
    table::Rozrach other;
    Range others = other.by_date.range_between({p_przds, p_zkld, document.oper_kier, first - some_weeks},
                                               {p_przds, p_zkld, document.oper_kier, last + some_weeks});
    while (!former.empty() && others.next()) {
        const auto its_former =
            std::ranges::find_if(former, [&](const PostedDocument& each) { return may_take_the_place(other, each, books); });
        if (its_former != former.end() && other.number() != stored && !books.hold(as_posted(other)))
            former.erase(its_former);
    }
}

PostedDocuments left_for(const table::Rozrach& document, RecordNumber stored, PostedDocuments former, const Books& books)
{
    leave_to_others(document, stored, former, books);
    std::erase_if(former, [&](const PostedDocument& each) { return !may_take_the_place(document, each, books); });
    return former;
}

// An amount that was corrected has several entries, which count as one in each month. Exchange differences have another column.
PostedDocuments sums_of(const PostedDocuments& entries)
{
    PostedDocuments sums;
    for (const PostedDocument& entry : entries) {
        const auto sum = std::ranges::find_if(sums, [&](const PostedDocument& each) {
            return each.name() == entry.name() && each.kontrahent == entry.kontrahent &&
                   each.day.month_key() == entry.day.month_key() && each.kolumna == entry.kolumna;
        });
        if (sum == sums.end()) {
            sums.push_back(entry);
            continue;
        }
        sum->day = entry.day;
        sum->amount += entry.amount;
    }
    std::erase_if(sums, [](const PostedDocument& sum) { return sum.amount == zero_zl; });
    return sums;
}

// An exchange difference bears the name of its invoice, but has the day of the payment.
bool is_exchange_difference(const PostedDocument& entry, const PostedDocument& document)
{
    table::Platnosc payment;
    const auto has_made_it = [&] { return payment.data_zapl() == entry.day && !payment.id_kurs.empty(); };
    return entry.day != document.day &&
           !payment.by_number_and_contractor.range(p_przds, p_zkld, document.dokument, document.nr_dowodu, document.kontrahent)
                .where(has_made_it)
                .empty();
}

PostedDocuments entries_under_name_of(const PostedDocument& document)
{
    auto entries = booked_under({document.dokument, document.nr_dowodu, document.kontrahent, document.day.year()});
    std::erase_if(entries, [&](const PostedDocument& entry) { return is_exchange_difference(entry, document); });
    return entries;
}

bool is_taken_back(const PostedDocuments& entries)
{
    Money sum;
    for (const PostedDocument& entry : entries)
        sum += entry.amount;
    return sum == zero_zl;
}

auto is_of_month(Date day)
{
    return [month = day.month_key()](const PostedDocument& entry) { return entry.day.month_key() == month; };
}

// A correction of two invoices is registered for each of them, under one name. What the others leave of its entries is its own.
void leave_to_other_parts(const table::Rozrach& correction, PostedDocuments& entries)
{
    table::Rozrach other;
    const auto has_other_base = [&] {
        return other.data_dok().year() == correction.data_dok().year() &&
               !(other.dokument_r() == correction.dokument_r() && other.nr_dow_r() == correction.nr_dow_r());
    };
    const Range of_its_name = other.by_contractor_and_number.range(p_przds, p_zkld, correction.kontrahent, correction.oper_kier,
                                                                   correction.dokument, correction.nr_dowodu);
    for (Range others = of_its_name.where(has_other_base); others.next();) {
        const Date day = other.data_dok();
        const auto is_of_its_month = is_of_month(day);
        const auto is_its = [&](const PostedDocument& entry) {
            return is_of_its_month(entry) && may_be_booked_as(entry.amount, other, day);
        };
        if (const auto its_entry = std::ranges::find_if(entries, is_its); its_entry != entries.end())
            entries.erase(its_entry);
        else if (const auto any = std::ranges::find_if(entries, is_of_its_month); any != entries.end()) // its amount was changed
            any->amount -= in_zloty(booked_value(other.wartosc(), other.kw_podatku()), other, day);
    }
}

void leave_out_differences(PostedDocuments& entries, const table::Rozrach& document)
{
    if (!is_pln(document.waluta()))
        std::erase_if(entries,
                      [&, all = entries](const PostedDocument& entry) { return is_left_difference(entry, all, document); });
}

PostedDocuments own_entries(const table::Rozrach& document, RecordNumber stored)
{
    PostedDocuments own = entries_under_name_of(as_posted(document));
    leave_out_differences(own, document);
    leave_to_other_parts(document, own);
    // In closed months the entries of other documents keep a name that has since been corrected.
    if (std::ranges::none_of(own, is_of_month(document.data_dok())))
        leave_to_others(document, stored, own, book);
    return is_taken_back(own) ? PostedDocuments{} : sums_of(own);
}

}

bool is_left_difference(const PostedDocument& entry, const PostedDocuments& entries, const table::Rozrach& document)
{
    const Date day = document.data_dok();
    const auto size = [](const PostedDocument& each) { return abs(each.amount); };
    const bool is_other = entry.kolumna == book_column::other_revenue || entry.kolumna == book_column::other_costs;
    if (!is_other || size(entry) >= round2(abs(in_zloty(document.wartosc(), document, day)) / 5))
        return false;

    // What is small may also be a part of the invoice's value, which is whole with the largest entry, or a change in its column.
    const PostedDocument largest = std::ranges::max(entries, {}, size);
    const bool has_its_column = entry.kolumna == largest.kolumna;
    const auto is_whole = [&](Money amount) { return may_be_booked_as(amount, document, day); };
    if (entry.day == day)
        return !is_whole(largest.amount + entry.amount) &&
               (!has_its_column || std::ranges::any_of(entries, is_whole, &PostedDocument::amount));

    // Or it belongs to a smaller invoice of the same name: numbers begin anew each year.
    table::Rozrach namesake;
    const Range namesakes = namesake.by_contractor_and_number.range(p_przds, p_zkld, document.kontrahent, document.oper_kier,
                                                                    document.dokument, document.nr_dowodu);
    return !has_its_column || namesakes.where([&] { return namesake.data_dok() == entry.day; }).empty();
}

bool is_registered(const PostedDocument& posted, const std::string& side)
{
    table::Rozrach document;
    const auto is_its_source = [&] {
        return same(document.dokument(), posted.dokument) && is_of_sale(document, number_of(posted), posted.day.year());
    };
    // In the books a composed number lacks the blanks before it, and instalments have the number of the whole sale. Such documents
    // are found by their day.
    const Range of_its_number =
        document.by_contractor_and_number.range(p_przds, p_zkld, posted.kontrahent, side, posted.dokument, number_of(posted));
    const Range of_its_day = document.by_contractor_and_date.range(p_przds, p_zkld, posted.kontrahent, side, posted.day);
    return !of_its_number.where(is_its_source).empty() || !of_its_day.where(is_its_source).empty();
}

PostedDocuments entries_of(const PostedDocument& document)
{
    const PostedDocuments entries = entries_under_name_of(document);
    return is_taken_back(entries) ? PostedDocuments{} : entries;
}

bool is_in_book(const PostedDocument& document)
{
    return !entries_of(document).empty();
}

PostedDocuments find_left_in_book(const table::Rozrach& document, RecordNumber stored)
{
    if (PostedDocuments own = own_entries(document, stored); !own.empty())
        return own;
    const Date day = document.data_dok();
    // sums_of() needs all entries of the months that are near enough.
    auto entries = booked_between(day - 2 * some_weeks, day + 2 * some_weeks, document.kontrahent());
    std::ranges::copy_if(booked_under({document.dokument(), document.nr_dowodu(), {}, day.year()}), std::back_inserter(entries),
                         [&](const PostedDocument& entry) { return entry.kontrahent != document.kontrahent(); });
    std::erase_if(entries, [&](const PostedDocument& entry) { return !is_left_over(entry, document.oper_kier()); });
    leave_out_differences(entries, document);
    PostedDocuments left = left_for(document, stored, sums_of(entries), book);
    if (left.size() > 1) // it takes the place of one document only
        left.resize(1);
    return left;
}

PostedDocuments find_left_in_journal(const table::Rozrach& document)
{
    const PostedDocument saved = as_posted(document);
    table::FkNagl header;
    const auto may_be_former = [&] {
        const bool has_base = header.dok_zewn() != header.dokument();
        return trim(has_base ? header.nr_dowodu() : header.nr_zewn()) == trim(saved.nr_dowodu) ||
               (!has_base &&
                (header.data_ksg() == saved.day || (is_interest_note(saved.dokument) && header.dokument() == saved.dokument)));
    };
    PostedDocuments former;
    for (Range headers =
             header.by_date.range_between({p_przds, p_zkld, saved.day - some_weeks}, {p_przds, p_zkld, saved.day + some_weeks})
                 .where(may_be_former);
         headers.next();) {
        const PostedDocument posted = as_posted(EarlierPosting{header});
        if (!posted.kontrahent.empty() && is_left_over(posted, document.oper_kier()))
            former.push_back(posted);
    }
    return left_for(document, document.number(), former, journal);
}

}
