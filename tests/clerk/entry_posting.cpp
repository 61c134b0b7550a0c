// A saved document stands in the book and in the journal once.
#include "tests/clerk/entry.h"

#include <algorithm>

// A sale in instalments is posted as a whole.
bool Entry::is_held_with_series(const std::function<bool(const Name&)>& holds) const
{
    // A document whose series bears its own name is no part of a series and does not count.
    const auto is_held = [&](const Document& document) {
        return series_of(document) != document.name() && holds(series_of(document));
    };
    // An edit is also judged by the series it belonged to before; a merged document no longer
    // counts under its typed name.
    return (edited_ && is_held(before_)) || (!is_merged_ && is_held(typed_));
}

namespace {

// He deducts VAT.
Grosze net_in_zloty(const Document& document, Day day)
{
    return in_zloty(document.value - document.vat, document.currency, day);
}

// The expected entry has no base or currency in its name, so entries must be compared with that in
// mind.
BookEntry entry_of(const Document& document)
{
    Name name = document.name();
    name.base = name.currency = "";
    return {BookEntry::document, name, document.day, net_in_zloty(document, document.day)};
}

// From "15.03.2024" this leaves "03.2024", so the same month of two years differs.
std::string month_of(Day day)
{
    return text_of(day).substr(3);
}

}

// The entries by which the book follows a document that has got another amount or month, unless he is told of the old entry instead.
std::vector<BookEntry> Entry::changes_of_book(const Aftermath& aftermath) const
{
    // An empty result means that no adjusting entry is expected, one entry is a difference within
    // the month, and two are a move between months.
    if (clerk_.was_told("(księga prz.-roz.) dane") || typed_.is_charge() || (former_.id == 0 && is_merged_))
        return {};
    const bool is_new = former_.id == 0;
    BookEntry wanted = entry_of(typed_);
    // A single entry with the full amount is an ordinary posting, not a correction of something
    // left behind.
    if (is_new && aftermath.entries.size() == 1 && aftermath.entries.front().amount == wanted.amount)
        return {};
    BookEntry had = is_new ? wanted : entry_of(former_);
    if (is_new) {
        // A new document has no former entry, so its place is taken by the sum of entries under
        // the same name whose owner is gone, at most 366 days away. The last one visited gives the
        // day.
        had.amount = 0;
        for (const auto& [tag, entry] : model_.book) // by a deleted document
            if (entry.kind == BookEntry::document && entry.name.contractor == had.name.contractor &&
                entry.name.text() == had.name.text() && !model_.find(entry.owner) &&
                std::chrono::abs(entry.day - typed_.day) <= std::chrono::days{366}) {
                had.amount += entry.amount;
                had.day = entry.day;
            }
    }
    const bool is_of_same_month = month_of(had.day) == month_of(wanted.day);
    // The net is converted at the rate of the old day, since in a foreign currency the same
    // document may be worth another amount there.
    const bool is_right = had.amount == net_in_zloty(typed_, had.day);
    // No change is due when the book had nothing, when the amount within the month is the same, or
    // when leftovers from another month do not match this document.
    if (had.amount == 0 || (is_of_same_month ? had.amount == wanted.amount : is_new && !is_right))
        return {};
    if (is_of_same_month) {
        // With 10000 in the book and 15000 wanted in the same month, one entry of 5000 follows.
        wanted.amount -= had.amount;
        return {wanted};
    }
    had.name = {wanted.name.contractor, wanted.name.symbol, wanted.name.number, "", "", had.name.year};
    // Across months the old amount is reversed in its own month and the new one entered whole:
    // 10000 in March moved to April as 15000 gives -10000 and 15000.
    had.amount = -had.amount;
    std::vector<BookEntry> moved{wanted, had};
    // follow_book() pairs these with the program's entries by position, so their order by day
    // matters.
    std::ranges::stable_sort(moved, {}, &BookEntry::day);
    return moved;
}

// Checks the entries the program made against those expected, records them in the model, then
// passes on names and ownership of older entries. The state of the book is worked out before the
// new entries go in, or they would count as already there.
void Entry::follow_book(const Aftermath& aftermath)
{
    const bool is_in_series = is_held_with_series([&](const Name& name) { return model_.booked_under(name, true) != 0; });
    const std::vector<BookEntry> changes = changes_of_book(aftermath);
    const bool is_change = !changes.empty(), has_entry = model_.booked_under(former_.name(), true) != 0;
    const Grosze value = net_in_zloty(typed_, typed_.day);
    Grosze own = 0;
    BookEntry* left_over = nullptr;
    for (auto& [tag, entry] : model_.book) {
        const Name& name = entry.name;
        if (entry.kind != BookEntry::document || name.contractor != typed_.contractor || name.symbol != typed_.symbol)
            continue;
        // Entries are matched to documents by owner id, and an id that finds no document marks
        // what a deleted one left.
        const Document* owner = model_.find(entry.owner); // may have been renumbered since
        if (name.number == typed_.number && name.year == year_of(typed_.day) &&
            (!owner || std::ranges::count(stored_, owner->id) > 0))
            own += entry.amount;
        // A leftover must have exactly the value of this document to be a candidate for taking
        // over.
        if (entry.owner != 0 && !owner && entry.amount == value)
            left_over = &entry;
    }
    // A correction of two invoices is registered for each of them, under one name.
    const bool shares_name = std::ranges::any_of(model_.documents, [&](const Document& other) {
        Name name = other.name();
        name.base = typed_.name().base;
        return name == typed_.name() && std::ranges::count(stored_, other.id) == 0;
    });
    // The leftover is taken over only if the program made no entry and named that very one in its
    // message.
    const bool takes_left_over = left_over && aftermath.entries.empty() && clerk_.was_told("W księdze jest już zapis") &&
                                 clerk_.was_told(left_over->name.text() + " z dnia");
    // is_there forbids another entry unless a change or an agreed second entry explains it;
    // may_be_there is wider and only excuses the lack of one.
    const bool is_there = was_in_book_ || is_in_series || (!is_merged_ && !shares_name && own != 0);
    const bool is_named = clerk_.was_told("(księga prz.-roz.) dane") && answers.contains("(księga prz.-roz.) dane");
    const bool may_be_there = is_there || takes_left_over || !succeeded_.empty() ||
                              model_.booked_under(typed_.name(), false) != 0 || model_.is_booked_for_another(typed_);

    // An entry for several instalments has no single owner and gets 0.
    const int owner = stored_.size() == 1 ? stored_.front() : 0;
    for (std::size_t place = 0; place < aftermath.entries.size(); ++place) {
        const auto& [tag, amount] = aftermath.entries[place];
        demand(is_change || !is_there || (is_named && clerk_.was_told("drugi zapis")),
               typed_.name().text() + " stands twice in the book");
        demand(!typed_.is_charge(), "interest is in the book before it is paid");
        // Without changes one entry is allowed; otherwise as many as changes holds.
        demand(place < std::max<std::size_t>(changes.size(), 1), "the book has got too many entries");
        BookEntry entry = is_change ? changes[place] : entry_of(typed_);
        entry.owner = owner;
        demand(amount == entry.amount, "the book has got another amount");
        model_.book[tag] = entry;
        ++work_.done["post to the book"];
    }
    // A missing entry needs an excuse. That the document may already be there is not enough when a
    // change was due and the former name has an entry.
    demand(!aftermath.entries.empty() || !model_.posts_to_book || (may_be_there && !(is_change && has_entry)) ||
               typed_.is_charge() || is_named || aftermath.has_given_up,
           typed_.name().text() + " is left out of the book");
    work_.done["keep out of the book"] += is_there && aftermath.entries.empty();
    if (takes_left_over && stored_.size() == 1)
        left_over->owner = stored_.front();
    // Older entries follow the document to its new name, but not those of a series, which stand
    // for the whole sale.
    if (!typed_.is_charge() && !is_in_series && (aftermath.entries.empty() || is_change)) { // else it has got one of its own
        if (edited_)
            model_.rename_booked(before_.name(), typed_);
        if (takes_left_over)
            model_.rename_booked(left_over->name, typed_);
    }
    for (Document& document : model_.documents)
        if (std::ranges::count(stored_, document.id) > 0 && !is_merged_)
            document.is_in_book = was_in_book_ || takes_left_over || !aftermath.entries.empty();
}

void Entry::follow_journal(const Aftermath& aftermath)
{
    // Gains already posted move to the new name and are zeroed under the old one, so they are not
    // counted twice.
    if (edited_ && typed_.contractor == before_.contractor && typed_.name() != before_.name())
        model_.posted_gains[typed_.name()] += std::exchange(model_.posted_gains[before_.name()], 0);
    const auto holds = [&](const Name& name) {
        return std::ranges::any_of(model_.journal, [&](const auto& tagged) { return tagged.second.name == name; });
    };
    // Instalments can share a posting's document, so for them the name must agree as well.
    const auto is_own = [&](const Posting& posting) {
        return std::ranges::count(succeeded_, posting.document) > 0 &&
               (typed_.kind != Document::instalment || posting.name == typed_.name());
    };
    const bool is_in_series = is_held_with_series(holds), is_renamed = edited_ && typed_.name() != before_.name();
    // A zero tag means that no posting was made. The older postings are then kept, and those whose
    // link no longer holds are released.
    if (aftermath.posting == 0) {
        demand(!model_.posts_to_journal || is_in_series || aftermath.has_given_up || clerk_.was_told("-> Nie"),
               typed_.name().text() + " is left out of the journal");
        const bool is_unclear = clerk_.was_told("Nie wiadomo, czy tego dokumentu"); // which are its own
        for (auto& [tag, posting] : model_.journal)
            if (is_own(posting) && (is_unclear || (is_renamed && posting.document == before_.id))) {
                demand(is_unclear || clerk_.was_told("pozostaje w FK"), "a posting stays under the old name without a word");
                // A correction merged into another document hands its posting to that one;
                // otherwise the posting is left without an owner.
                const bool is_part_of_another = is_merged_ && typed_.kind == Document::correction && !stored_.empty();
                posting.document = is_part_of_another && !is_unclear ? stored_.front() : 0;
            }
        return;
    }
    demand(!is_in_series, "an instalment stands in the journal beside its whole sale");

    // Asked before the new posting is inserted, which must not be taken for an older one.
    const bool has_own = std::ranges::any_of(model_.journal, is_own, &std::pair<const Tag, Posting>::second);
    const Posting made = posting_of(typed_);
    // Own postings go, and after a merge all others stay. Otherwise the posting is judged beside
    // the typed and the former document, and the greater Posting value wins.
    const auto fate_of = [&](const Posting& posting) {
        const auto fate_beside = [&](const Document& document, bool is_posted) {
            return model_.fate_of_left_over(posting, posting_of(document), is_posted);
        };
        return is_own(posting) ? Posting::goes
               : is_merged_    ? Posting::stays
                               : std::max(fate_beside(typed_, has_own && !is_renamed),
                                       edited_ ? fate_beside(before_, has_own) : Posting::stays);
    };
    // Fates are set before the insertion below, so the new posting is not judged against itself.
    for (auto& [tag, posting] : model_.journal)
        posting.fate = fate_of(posting);
    work_.done["replace a posting"] += has_own;
    Posting& posting = model_.journal[aftermath.posting] = made;
    // As in the book, a posting for several instalments is left with owner 0.
    posting.document = stored_.size() == 1 ? stored_.front() : 0;
    ++work_.done["post to the journal"];
}
