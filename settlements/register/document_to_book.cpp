#include "settlements/register/document_to_book.h"

#include "accounting/posting/book.h"
#include "accounting/posting/posting_choice.h"
#include "currency/conversion.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/text/number.h"
#include "settlements/register/amount_to_book.h"
#include "settlements/register/instalments.h"
#include "suite/ask.h"
#include "suite/parameters.h"

#include <algorithm>
#include <iterator>
#include <map>
#include <ranges>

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

using Entries = std::vector<BookedAmount>;

// Entries that add up to 0 do not count.
Entries entries_of(const table::Rozrach& document)
{
    Entries entries = booked_under(name_in_book(document));
    Money sum;
    for (const BookedAmount& entry : entries)
        sum += entry.amount;
    return sum == zero_zl ? Entries{} : entries;
}

// What a saved document adds to the book: one entry, or one for each month from or to which it has moved, the earliest first.
using Additions = std::map<std::string, BookedAmount>;

void add(Additions& additions, Date day, Money amount)
{
    BookedAmount& addition = additions[day.month_key()];
    addition.day = day;
    addition.amount += amount;
}

struct Booked {
    Entries entries{};      // under the present name and the former ones
    Additions taken_back{}; // the values that the former documents had there, with the opposite sign
};

Booked find_booked(const Registered& saved)
{
    const table::Rozrach& document = saved.documents.front();
    Booked booked{entries_of(document)};
    for (const table::Rozrach& former : saved.former) {
        const Entries entries = entries_of(former);
        if (!entries.empty())
            add(booked.taken_back, former.data_dok(), -value_in_book(former));
        if (name_in_book(former) != name_in_book(document))
            std::ranges::copy(entries, std::back_inserter(booked.entries));
    }
    return booked;
}

// The user may have corrected the entries himself: then each month that would change has what the register has there.
bool is_right_already(const Additions& additions, const Entries& entries, const table::Rozrach& document)
{
    std::map<std::string, Money> lacking;
    table::Rozrach namesake;
    for (Range all = namesakes_in_books(document, namesake); all.next();)
        lacking[namesake.data_dok().month_key()] += value_in_book(namesake);
    for (const BookedAmount& entry : entries)
        lacking[entry.day.month_key()] -= entry.amount;
    return std::ranges::all_of(
        additions, [&](const auto& addition) { return addition.second.amount == zero_zl || lacking[addition.first] == zero_zl; });
}

// For a document that is booked with another value, or in another month; empty when nothing has changed.
std::string question_of_change(const Registered& saved, const Booked& booked)
{
    Additions additions = booked.taken_back;
    for (const table::Rozrach& document : saved.documents)
        add(additions, document.data_dok(), value_in_book(document));
    if (booked.taken_back.empty() || is_right_already(additions, booked.entries, saved.documents.front()))
        return {};
    return additions.size() > 1 ? "Czy przenies`c` zapis (ksie`ga prz.-roz.) do innego miesia`ca ?"_t
                                : "Czy zaksie`gowac` (ksie`ga prz.-roz.) zmiane` wartos`ci ?"_t;
}

std::string as_shown(const BookedAmount& entry, const table::Rozrach& document)
{
    return trim(document.dokument()) + " " + number_in_books(document) + " z dnia " + entry.day.text() + " na kwote` "_t +
           amount_text(entry.amount);
}

// Warns that the document would be booked twice. A new document that shares its name with others gets no warning, since the
// entries may be theirs: a correction of two invoices is registered for each of them, and last year's document may have exchange
// differences in this year.
Lines warning_of_entries(const Registered& saved, const Entries& entries)
{
    constexpr std::size_t most_shown = 4;
    const table::Rozrach& document = saved.documents.front();
    table::Rozrach namesake;
    if (entries.empty() || (saved.former.empty() && namesakes_in_books(document, namesake).count() > saved.documents.size()))
        return {};
    Lines lines{"W ksie`dze jest jux` zapis:"_t};
    for (const BookedAmount& entry : entries | std::views::take(most_shown))
        lines.push_back(as_shown(entry, document));
    if (entries.size() > most_shown)
        lines.push_back("(dalszych zapiso`w: "_t + std::to_string(entries.size() - most_shown) + ")");
    lines.emplace_back("Zaksie`gowanie doda drugi zapis, a poprzedni pozostanie !"_t);
    return lines;
}

// This and offer_whole_document() give the document's net value when the user wants it in the book. After a change, the caller
// takes the former value back.
std::optional<Money> offer_change(const Registered& saved, const std::string& question)
{
    if (!goes_to_book(question))
        return {};
    Money value;
    for (const table::Rozrach& document : saved.documents)
        value += net_value(document);
    return value;
}

std::optional<Money> offer_whole_document(const Registered& saved, const Entries& entries)
{
    const Money value = net_value(as_in_books(saved.documents.front()));
    if (value == zero_zl || !goes_to_book("Czy zaksie`gowac` (ksie`ga prz.-roz.) dane ?"_t, warning_of_entries(saved, entries)))
        return {};
    return value;
}

void book(const Additions& additions, const table::Rozrach& document, int column, const Condition& is_unchanged)
{
    bool has_begun = false;
    const auto is_still_due = [&] { // after the first entry the others must follow
        return has_begun || is_unchanged() ||
               refuse({"Dokument zmieniono lub skasowano na innym stanowisku."_t,
                       "Nie zostal` zaksie`gowany. Mox`na to zrobic` podczas jego edycji."_t});
    };
    Lines lacking;
    for (const auto& [month, addition] : additions) {
        if (addition.amount == zero_zl)
            continue;
        const AmountToBook amount{.oper_kier = document.oper_kier(),
                                  .dokument = document.dokument(),
                                  .nr_dowodu = number_in_books(document),
                                  .kontrahent = document.kontrahent(),
                                  .day = addition.day,
                                  .kwota = addition.amount,
                                  .column = column,
                                  .is_still_due = is_still_due};
        if (lacking.empty() && z_do_ksieg(amount).value_or(0) != 0)
            has_begun = true;
        else
            lacking.push_back(as_shown(addition, document));
    }
    if (has_begun && !lacking.empty()) {
        lacking.emplace(lacking.begin(), "Do poprawienia ksie`gi potrzebny jest jeszcze zapis:"_t);
        message(lacking);
    }
}

}

bool is_in_book(const table::Rozrach& document)
{
    return !entries_of(document).empty();
}

void offer_to_book(const Registered& saved, const std::function<std::optional<Money>(Money)>& in_zloty,
                   const Condition& is_unchanged)
{
    const table::Rozrach& document = saved.documents.front();
    // Interest reaches the book when it is paid.
    if (!may_go_to_book() || is_interest_or_note(document.dokument()))
        return;
    const Booked booked = find_booked(saved);
    for (const table::Rozrach& former : saved.former)
        if (name_in_book(former) != name_in_book(document))
            rename_entries(name_in_book(former), name_in_book(document));

    const std::string change = question_of_change(saved, booked);
    const auto value = change.empty() ? offer_whole_document(saved, booked.entries) : offer_change(saved, change);
    const auto zloty = value ? in_zloty(*value) : std::nullopt;
    if (!zloty)
        return;
    Additions additions = change.empty() ? Additions{} : booked.taken_back;
    add(additions, document.data_dok(), *zloty);
    book(additions, document, booked.entries.empty() ? 0 : booked.entries.front().kolumna, is_unchanged);
}

}
