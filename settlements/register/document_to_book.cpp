#include "settlements/register/document_to_book.h"

#include "accounting/posting/book.h"
#include "accounting/posting/earlier_postings.h"
#include "accounting/posting/posting_choice.h"
#include "currency/rates.h"
#include "documents/types.h"
#include "platform/console/dialog.h"
#include "settlements/register/ledger_posting.h"
#include "settlements/register/left_over_postings.h"
#include "suite/ask.h"
#include "suite/parameters.h"

namespace dorva {

namespace {

bool is_new(const SavedDocument& saved)
{
    return !saved.replaces_edited && !saved.was(SavedAs::replaced);
}

bool is_of_month(Date day, Date other)
{
    return day.month_key() == other.month_key();
}

// In the currency in which the value was typed.
Money typed_value(const SavedDocument& saved)
{
    return booked_value(saved.wartosc != zero_zl ? saved.wartosc : saved.wartosc_n, saved.after.kw_podatku());
}

// What the book should have of the document if that were of the day.
Money wanted_on(const SavedDocument& saved, Date day)
{
    return saved.wartosc != zero_zl ? typed_value(saved) : in_zloty(typed_value(saved), saved.after, day);
}

PostedDocument wanted_entry(const SavedDocument& saved)
{
    PostedDocument entry = as_posted(saved.after);
    entry.amount = wanted_on(saved, entry.day);
    return entry;
}

// The document that the saved one succeeds, as it was before.
struct Former {
    PostedDocuments entries{}; // what the book has of it
    Date day{};
    std::optional<Money> value{}; // as wanted_entry() has it; nothing: it may be another document
};

// A deleted document that is entered again.
Former find_deleted(const table::Rozrach& document, const SavedDocument& saved)
{
    const PostedDocuments left = find_left_in_book(document, saved.stored);
    if (left.size() != 1) // of several, some may be exchange differences
        return {left};
    const PostedDocument& entry = left.front();
    if (may_be_booked_as(entry.amount, document, entry.day)) // the user may have typed it over the proposed amount
        return {left, entry.day, wanted_on(saved, entry.day)};
    // With both another month and another value, it is another document that has got the number again. In a foreign currency, an
    // entry of another day may be an exchange difference.
    const Date day = document.data_dok();
    const bool has_changed = is_pln(document.waluta()) ? is_of_month(entry.day, day) : entry.day == day;
    return {left, entry.day, has_changed ? std::optional{entry.amount} : std::nullopt};
}

// Without entries when there is none.
Former find_former(const SavedDocument& saved)
{
    const table::Rozrach &before = saved.before, &after = saved.after;
    if (saved.replaces_edited) {
        const Date day = before.data_dok();
        return {find_left_in_book(before, saved.stored), day,
                in_zloty(booked_value(before.wartosc(), before.kw_podatku()), before, day)};
    }
    if (saved.was(SavedAs::replaced)) {
        const auto& [day, value, vat] = saved.overwritten;
        return {entries_of(as_posted(after)), day, in_zloty(booked_value(value, vat), after, day)};
    }
    table::Rozrach document;
    return saved.find_registered(document) ? find_deleted(document, saved) : Former{};
}

// The former document's entry, if it has to follow another value or month.
std::optional<PostedDocument> find_outdated_entry(const SavedDocument& saved, const Former& former)
{
    const PostedDocument wanted = wanted_entry(saved);
    if (former.entries.empty() || !former.value)
        return {};

    Money booked;
    for (const PostedDocument& entry : former.entries)
        if (is_of_month(entry.day, former.day))
            booked += entry.amount;
    const bool is_intact = booked == former.value; // else the user has corrected the entries himself
    table::Rozrach document;
    const bool is_right = former.value == wanted.amount ||
                          (!is_intact && saved.find_registered(document) && may_be_booked_as(booked, document, wanted.day));
    if (is_of_month(former.day, wanted.day) ? is_right : !is_intact)
        return {};
    PostedDocument outdated = wanted;
    outdated.day = former.day;
    outdated.amount = *former.value;
    return outdated;
}

// The difference is added, or the outdated entry is taken back and the document booked anew, with its whole value at the rate that
// the user has accepted.
PostedDocuments entries_to_add(PostedDocument wanted, const std::optional<PostedDocument>& outdated, Money whole)
{
    if (outdated && is_of_month(outdated->day, wanted.day)) {
        wanted.amount -= outdated->amount;
        return {wanted};
    }
    wanted.amount = whole;
    if (!outdated)
        return {wanted};
    PostedDocument taken_back = *outdated;
    taken_back.amount = -taken_back.amount;
    // The earlier month comes first: if it is closed, neither entry is made.
    return taken_back.day < wanted.day ? PostedDocuments{taken_back, wanted} : PostedDocuments{wanted, taken_back};
}

// Whether a new document is a deleted one that is entered again is a guess from its name, so the user sees the entry, whatever the
// settings.
bool may_follow(const SavedDocument& saved, const Former& former, Date day)
{
    const std::string question = is_of_month(former.day, day)
                                     ? "Czy zaksie`gowac` (ksie`ga prz.-roz.) zmiane` wartos`ci ?"_t
                                     : "Czy przenies`c` zapis (ksie`ga prz.-roz.) do innego miesia`ca ?"_t;
    return is_new(saved) ? confirm(true, question, list_entries("W ksie`dze jest jux` zapis:"_t, former.entries))
                         : goes_to_ledger(question);
}

// Later the document finds its entries by its name, and so do its payments the exchange differences, which may be of the next year.
// Entries keep a name that another document has, too.
void take_over(const PostedDocument& former, const PostedDocument& document, const std::string& side)
{
    for (const PostedDocument& entry : booked_under({former.dokument, former.nr_dowodu, former.kontrahent}))
        if (entry.day.year() >= former.day.year() && !is_registered(entry, side))
            rename_entries({entry.dokument, entry.nr_dowodu, entry.kontrahent, entry.day.year()}, document);
}

// Empty when the book cannot have the amount yet.
Lines warning_of_entries(const SavedDocument& saved, const Former& former)
{
    PostedDocuments booked = former.entries;
    if (saved.was(SavedAs::replaced) && saved.replaces_edited) // both have been booked
        std::ranges::copy(entries_of(as_posted(saved.after)), std::back_inserter(booked));
    if (!booked.empty() || is_new(saved))
        return second_entry_warning(booked);
    return {"Dokument mo`gl` byc` jux` zaksie`gowany pod wczes`niejszym symbolem,"_t, "numerem, kontrahentem lub w innym roku."_t,
            "Zaksie`gowanie doda wtedy drugi zapis !"_t};
}

// True when the book has got an entry.
bool add_to_book(const SavedDocument& saved, const PostedDocuments& entries, int column, const Condition& is_unchanged)
{
    for (const PostedDocument& entry : entries) {
        const auto is_still_due = [&] {
            return &entry != &entries.front() || is_unchanged() ||
                   refuse({"Dokument zmieniono lub skasowano na innym stanowisku."_t,
                           "Nie zostal` zaksie`gowany. Mox`na to zrobic` podczas jego edycji."_t});
        };
        const LedgerAmount amount{.oper_kier = saved.after.oper_kier(),
                                  .dokument = entry.dokument,
                                  .nr_dowodu = trim(entry.nr_dowodu),
                                  .kontrahent = entry.kontrahent,
                                  .day = entry.day,
                                  .kwota = entry.amount,
                                  .column = column,
                                  .is_still_due = is_still_due};
        auto position = post_to_book(amount);
        while (!position && &entry != &entries.front()) { // with one of the two, the book would lack the amount or have it twice
            message(list_entries("Do poprawienia ksie`gi potrzebny jest jeszcze zapis:"_t, {entry}));
            position = post_to_book(amount);
        }
        if (position.value_or(0) == 0)
            return &entry != &entries.front();
    }
    return true;
}

}

void offer_to_book(const SavedDocument& saved, std::optional<Converted>& zloty, const Condition& is_unchanged)
{
    const std::string side = saved.after.oper_kier();
    // Interest reaches the book when it is paid.
    if (!may_go_to_ledger() || is_interest_or_note(saved.after.dokument()))
        return;
    if (is_posted_with_series(saved, is_in_book, "w ksie`dze"_t)) {
        const auto former = series_of(saved.before), series = series_of(saved.after);
        if (saved.replaces_edited && former && series) // the entry follows the last instalment
            take_over(*former, *series, side);
        return;
    }
    const PostedDocument wanted = wanted_entry(saved);
    const Former former = find_former(saved);
    const auto outdated = find_outdated_entry(saved, former);
    const bool is_agreed =
        outdated ? may_follow(saved, former, wanted.day)
                 : goes_to_ledger("Czy zaksie`gowac` (ksie`ga prz.-roz.) dane ?"_t, warning_of_entries(saved, former));
    const int column = former.entries.empty() ? 0 : former.entries.front().kolumna;
    const bool is_added =
        is_agreed && find_zloty(saved, zloty) &&
        add_to_book(saved, entries_to_add(wanted, outdated, round2(typed_value(saved) * zloty->rate)), column, is_unchanged);
    if (!former.entries.empty() && (outdated || !is_added)) // else the document has got an entry of its own
        take_over(former.entries.front(), as_posted(saved.after), side);
}

}
