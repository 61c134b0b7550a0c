// A saved document stands in the book and in the journal once.
#include "tests/clerk/entry.h"

#include <algorithm>

// A sale in instalments is posted as a whole.
bool Entry::is_held_with_series(const std::function<bool(const Name&)>& holds) const
{
    const auto is_held = [&](const Document& document) {
        return series_of(document) != document.name() && holds(series_of(document));
    };
    return (edited_ && is_held(before_)) || (!is_merged_ && is_held(typed_));
}

void Entry::follow_book(const Aftermath& aftermath)
{
    const bool is_in_series = is_held_with_series([&](const Name& name) { return model_.booked_under(name, true) != 0; });
    const bool is_there = was_in_book_ || is_in_series || (!is_merged_ && model_.booked_under(typed_.name(), true) != 0);
    const bool is_named = clerk_.was_told("(księga prz.-roz.) dane") && answers.contains("(księga prz.-roz.) dane");
    const bool may_be_there = is_there || !succeeded_.empty() || model_.booked_under(typed_.name(), false) != 0;
    const bool goes_when_paid = typed_.kind == Document::interest || (before_.kind == Document::note);

    for (const auto& [tag, amount] : aftermath.entries) {
        demand(!is_there || (is_named && clerk_.was_told("drugi zapis")), typed_.name().text() + " stands twice in the book");
        demand(!goes_when_paid, "interest is in the book before it is paid");
        demand(amount == in_zloty(typed_.value, typed_.currency, typed_.day), "the book has got another amount");
        Name name = typed_.name();
        name.base = name.currency = "";
        model_.book[tag] = {BookEntry::document, name, typed_.day, amount};
        ++work_.done["post to the book"];
    }
    demand(!aftermath.entries.empty() || !model_.posts_to_book || may_be_there || goes_when_paid || is_named ||
               aftermath.has_given_up,
           typed_.name().text() + " is left out of the book");
    work_.done["keep out of the book"] += is_there && aftermath.entries.empty();
    for (Document& document : model_.documents)
        if (std::ranges::count(stored_, document.id) > 0 && !is_merged_)
            document.is_in_book = was_in_book_ || !aftermath.entries.empty();
}

// The posting of a correction or of interest is known by its amount, under whatever number and source, when it is the only one.
const Posting* Entry::only_posting_of_correction() const
{
    if (formers_.empty() || succeeded_.front() != succeeded_.back() || formers_.front().base.empty())
        return nullptr;
    const Document& former = formers_.front();
    std::vector<const Posting*> own;
    for (const auto& [tag, posting] : model_.journal)
        if (posting.document == former.id && posting.name.text() == former.name().text() &&
            posting.name.year == former.name().year && posting.contractor == former.contractor)
            own.push_back(&posting);
    return own.size() == 1 && !own.front()->may_be_gone && own.front()->debit == posting_of(former, false).debit ? own.front()
                                                                                                                 : nullptr;
}

void Entry::follow_journal(const Aftermath& aftermath)
{
    const auto holds = [&](const Name& name) {
        return std::ranges::any_of(model_.journal, [&](const auto& tagged) { return tagged.second.name == name; });
    };
    const Posting* const told_by_amount = only_posting_of_correction();
    const auto is_earlier = [&](const Posting& posting) {
        if (&posting == told_by_amount)
            return true;
        const bool is_successors = std::ranges::count(succeeded_, posting.document) > 0;
        if (!posting.can_be_found || (!is_successors && model_.find(posting.document))) // another document's, since renamed
            return false;
        return (edited_ && posting.name == before_.name()) || (!is_merged_ && posting.name == typed_.name()) ||
               (is_successors && typed_.kind != Document::instalment);
    };
    const bool is_in_series = is_held_with_series(holds);
    if (aftermath.posting == 0) {
        demand(!model_.posts_to_journal || is_in_series || aftermath.has_given_up || clerk_.was_told("do FK ? Tak Nie -> Nie"),
               typed_.name().text() + " is left out of the journal");
        for (auto& [tag, posting] : model_.journal)
            if (is_earlier(posting) && posting.name != typed_.name()) {
                demand(clerk_.was_told("pozostaje w FK"), "a posting stays under the old name without a word");
                posting.document = 0;
                posting.may_be_gone = !posting.name.base.empty(); // a later edit may still know it by its amount
            }
        return;
    }
    demand(!is_in_series, "an instalment stands in the journal beside its whole sale");
    work_.done["replace a posting"] +=
        std::erase_if(model_.journal, [&](const auto& tagged) { return is_earlier(tagged.second); }) > 0;
    for (auto& [tag, earlier] : model_.journal)
        if (std::ranges::count(succeeded_, earlier.document) > 0 && !earlier.can_be_found)
            earlier.may_be_gone = true;
    Posting& posting = model_.journal[aftermath.posting] = posting_of(typed_, aftermath.is_renumbered);
    posting.document = stored_.size() == 1 ? stored_.front() : 0;
    ++work_.done["post to the journal"];
}
