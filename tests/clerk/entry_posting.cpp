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

void Entry::follow_journal(const Aftermath& aftermath)
{
    const auto holds = [&](const Name& name) {
        return std::ranges::any_of(model_.journal, [&](const auto& tagged) { return tagged.second.name == name; });
    };
    const auto is_own = [&](const Posting& posting) {
        return std::ranges::count(succeeded_, posting.document) > 0 &&
               (typed_.kind != Document::instalment || posting.name == typed_.name());
    };
    const auto is_left_over = [&](const Posting& posting) { // by a document that was deleted
        return !model_.find(posting.document) && !is_merged_ && posting.name == typed_.name();
    };
    const auto is_earlier = [&](const Posting& posting) { return is_own(posting) || is_left_over(posting); };
    // When he was told that it is not clear which postings are the document's, any like them may have been replaced.
    const auto may_be_earlier = [&](const Posting& posting) {
        return posting.contractor == typed_.contractor && posting.name.symbol == typed_.symbol;
    };
    const bool is_in_series = is_held_with_series(holds), is_unclear = clerk_.was_told("Nie wiadomo, czy tego dokumentu");
    if (aftermath.posting == 0) {
        demand(!model_.posts_to_journal || is_in_series || aftermath.has_given_up || clerk_.was_told("-> Nie"),
               typed_.name().text() + " is left out of the journal");
        for (auto& [tag, posting] : model_.journal)
            if (is_earlier(posting) && posting.name != typed_.name()) {
                demand(is_unclear || clerk_.was_told("pozostaje w FK"), "a posting stays under the old name without a word");
                posting.document = 0;
                posting.may_be_gone = !posting.name.base.empty(); // a later edit may still know it by its amount
            }
        return;
    }
    demand(!is_in_series, "an instalment stands in the journal beside its whole sale");
    // What a deleted document has left may go with the former name of the edited one. That of a correction or of interest may give
    // way to any like it, as only their amounts tell whose it is.
    const bool is_known_by_amount = typed_.kind == Document::correction || typed_.kind == Document::interest;
    const auto may_give_way = [&](const Posting& posting) {
        return !model_.find(posting.document) &&
               ((edited_ && posting.name == before_.name()) || (is_known_by_amount && may_be_earlier(posting)));
    };
    // A single left-over gives way to the new posting. Of several he was told, and some may stay; so may that of a correction or of
    // interest, which is only known by its own number.
    const bool has_one = !edited_ && !is_known_by_amount &&
                         std::ranges::count_if(model_.journal, is_left_over, &std::pair<const Tag, Posting>::second) == 1;
    for (auto& [tag, other] : model_.journal)
        other.may_be_gone |= (is_unclear && may_be_earlier(other)) || (!has_one && is_left_over(other)) || may_give_way(other);
    work_.done["replace a posting"] += std::erase_if(model_.journal, [&](const auto& tagged) {
                                           return !tagged.second.may_be_gone && is_earlier(tagged.second);
                                       }) > 0;
    Posting& posting = model_.journal[aftermath.posting] = posting_of(typed_);
    posting.document = stored_.size() == 1 ? stored_.front() : 0;
    ++work_.done["post to the journal"];
}
