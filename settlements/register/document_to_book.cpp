#include "settlements/register/document_to_book.h"

#include "accounting/posting/book.h"
#include "accounting/posting/posting_choice.h"
#include "currency/conversion.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "settlements/register/instalments.h"
#include "settlements/register/ledger_posting.h"
#include "suite/ask.h"
#include "suite/parameters.h"

#include <algorithm>
#include <iterator>
#include <map>

namespace dorva {

namespace {

// VAT is neither revenue nor a cost for a firm that pays and deducts it.
Money net_value(const table::Rozrach& document)
{
    return p_vat() ? document.wartosc() - document.kw_podatku() : document.wartosc();
}

// In zloty, at the rate of its day.
Money value_in_book(const table::Rozrach& document)
{
    return expected_zloty(net_value(document), {document.waluta(), document.data_dok(), RateFor::income_tax},
                          document.oper_kier());
}

BookName name_in_book(const table::Rozrach& document)
{
    return {document.dokument(), number_in_books(document), document.kontrahent(), document.data_dok().year()};
}

Money sum_of(const PostedDocuments& entries)
{
    Money sum;
    for (const PostedDocument& entry : entries)
        sum += entry.amount;
    return sum;
}

// What a saved document adds to the book: one entry, or one for each month from or to which it has moved, the earliest first.
struct Addition {
    Date day;
    Money amount;
};
using Additions = std::map<std::string, Addition>;

void add(Additions& additions, Date day, Money amount)
{
    Addition& addition = additions[day.month_key()];
    addition = {day, addition.amount + amount};
}

struct Booked {
    PostedDocuments entries{}; // under the present name and the former ones
    Additions taken_back{};    // the values that the former documents had there
};

Booked find_booked(const Registered& saved)
{
    const BookName name = name_in_book(saved.documents.front());
    Booked booked{entries_of(saved.documents.front())};
    for (const table::Rozrach& former : saved.former) {
        const PostedDocuments entries = entries_of(former);
        if (!entries.empty())
            add(booked.taken_back, former.data_dok(), -value_in_book(former));
        if (name_in_book(former) != name)
            std::ranges::copy(entries, std::back_inserter(booked.entries));
    }
    return booked;
}

// The user may have corrected the entries himself.
bool is_right_already(const PostedDocuments& entries, const table::Rozrach& document)
{
    const std::string month = document.data_dok().month_key();
    Money lacking;
    table::Rozrach namesake;
    for (Range all = namesakes_in_books(document, namesake); all.next();)
        if (namesake.data_dok().month_key() == month)
            lacking += value_in_book(namesake);
    for (const PostedDocument& entry : entries)
        if (entry.day.month_key() == month)
            lacking -= entry.amount;
    return lacking == zero_zl;
}

// The question for a document that is booked with another value, or in another month; empty when nothing has changed.
std::string question_of_change(const Registered& saved, const Booked& booked)
{
    const table::Rozrach& document = saved.documents.front();
    if (booked.taken_back.empty() || is_right_already(booked.entries, document))
        return {};
    Additions additions = booked.taken_back;
    for (const table::Rozrach& each : saved.documents)
        add(additions, each.data_dok(), value_in_book(each));
    if (additions.size() > 1)
        return "Czy przenies`c` zapis (ksie`ga prz.-roz.) do innego miesia`ca ?"_t;
    if (additions.begin()->second.amount != zero_zl)
        return "Czy zaksie`gowac` (ksie`ga prz.-roz.) zmiane` wartos`ci ?"_t;
    return {};
}

// A correction of two invoices is registered for each of them, and last year's document of this name may have exchange differences.
bool shares_name(const Registered& saved)
{
    table::Rozrach namesake;
    return namesakes_in_books(saved.documents.front(), namesake).count() > saved.documents.size();
}

void book(const Additions& additions, const table::Rozrach& document, int column, const Condition& is_unchanged)
{
    const BookName name = name_in_book(document);
    PostedDocuments lacking;
    bool has_begun = false;
    for (const auto& [month, addition] : additions) {
        if (addition.amount == zero_zl)
            continue;
        const auto is_still_due = [&] {
            return has_begun || is_unchanged() ||
                   refuse({"Dokument zmieniono lub skasowano na innym stanowisku."_t,
                           "Nie zostal` zaksie`gowany. Mox`na to zrobic` podczas jego edycji."_t});
        };
        const LedgerAmount amount{.oper_kier = document.oper_kier(),
                                  .dokument = name.dokument,
                                  .nr_dowodu = name.nr_dowodu,
                                  .kontrahent = document.kontrahent(),
                                  .day = addition.day,
                                  .kwota = addition.amount,
                                  .column = column,
                                  .is_still_due = is_still_due};
        if (lacking.empty() && post_to_book(amount).value_or(0) != 0)
            has_begun = true;
        else
            lacking.push_back({.dokument = name.dokument, .nr_dowodu = name.nr_dowodu, .day = addition.day, .amount = addition.amount});
    }
    if (has_begun && !lacking.empty())
        message(list_entries("Do poprawienia ksie`gi potrzebny jest jeszcze zapis:"_t, lacking));
}

}

PostedDocuments entries_of(const table::Rozrach& document)
{
    PostedDocuments entries = booked_under(name_in_book(document));
    return sum_of(entries) == zero_zl ? PostedDocuments{} : entries;
}

void offer_to_book(const Registered& saved, const std::function<std::optional<Money>(Money)>& in_zloty,
                   const Condition& is_unchanged)
{
    const table::Rozrach& document = saved.documents.front();
    // Interest reaches the book when it is paid.
    if (!may_go_to_ledger() || is_interest_or_note(document.dokument()))
        return;
    const Booked booked = find_booked(saved);
    for (const table::Rozrach& former : saved.former)
        if (name_in_book(former) != name_in_book(document))
            rename_entries(name_in_book(former), name_in_book(document));

    Money value;
    Additions additions;
    if (const std::string change = question_of_change(saved, booked); !change.empty()) {
        if (!goes_to_ledger(change))
            return;
        for (const table::Rozrach& each : saved.documents)
            value += net_value(each);
        additions = booked.taken_back;
    } else {
        value = net_value(as_in_books(document));
        const Lines warning = saved.former.empty() && shares_name(saved) ? Lines{} : second_entry_warning(booked.entries);
        if (value == zero_zl || !goes_to_ledger("Czy zaksie`gowac` (ksie`ga prz.-roz.) dane ?"_t, warning))
            return;
    }
    const auto zloty = in_zloty(value);
    if (!zloty)
        return;
    add(additions, document.data_dok(), *zloty);
    book(additions, document, booked.entries.empty() ? 0 : booked.entries.front().kolumna, is_unchanged);
}

}
