/*
 * Finds and walks a table's records through ordered texts called places, from which the record
 * number can be read back. An Order turns key parts into bounds, asks its Places for a
 * neighbouring place and puts the table's shared cursor on that record. A Range keeps bounds,
 * conditions and its own position in a State; refining it copies the State and starts the copy
 * anew, while a plain copy of a Range shares it. Bounds are half open: a place belongs when low <=
 * place < high. A TemporaryOrder walks a range once and keeps the resulting keys in memory.
 */
#include "platform/table/order.h"

#include "platform/table/internal/open_table.h"

#include <algorithm>
#include <set>

namespace dorva {

using detail::Cursor;
using detail::high_bound;
using detail::low_bound;
using detail::Places;

namespace {

// The least text that is greater. Every step of a walk makes one, so it is allocated once.
std::string just_behind(const std::string& place)
{
    // Takes in the terminating null that c_str() guarantees, so "ab" becomes "ab\0", and no text
    // sorts between the two.
    return {place.c_str(), place.size() + 1};
}

}

// The table's shape is shared, so the first cursor to construct its orders describes them and
// later ones take just the index. That index is a running count, so cursors of one shape must
// construct their orders in the same sequence. `tag_` is a view, so the text behind it must
// outlive the order; the shape gets its own copy.
Order::Order(Table* table, int number, std::string_view tag, std::initializer_list<KeyPart> key, Collation collation) noexcept
    : table_{table}, number_{number}, tag_{tag}
{
    Cursor& cursor = Cursor::of(*table);
    auto& orders = cursor.shape->orders;
    index_ = cursor.orders_told++;
    if (index_ < orders.size())
        return;
    detail::OrderShape shape{std::string{tag}, {}, collation, 0};
    for (const KeyPart& part : key) {
        // A computed part has no field and is marked by -1; its width then comes from the part
        // itself.
        const int field = part.field ? cursor.shape->find(part.field->name()) : -1;
        const auto width = static_cast<std::size_t>(part.field ? part.field->width() : part.width);
        shape.parts.push_back({field, width, part.compute, part.copy, part.revision, part.as_keyed});
        shape.width += width;
    }
    orders.push_back(std::move(shape));
}

Order::~Order() = default;

std::shared_ptr<Places> Order::places() const
{
    return own_ ? own_ : Cursor::of(*table_).opened().order(index_);
}

bool Order::seek_first(Parts parts)
{
    const auto places = this->places();
    const std::string key = places->key(parts);
    std::string place;
    // The place found is the first at or behind the low bound and may already belong to a greater
    // key, hence the test against the high bound.
    if (places->from(low_bound(key), place) && place < high_bound(key) && table_->go(detail::record_in(place)))
        return true;
    table_->leave();
    return false;
}

bool Order::seek_final(Parts parts)
{
    const auto places = this->places();
    const std::string key = places->key(parts);
    std::string place;
    // Mirrors seek_first(): the last place before the high bound may belong to a smaller key, so
    // it is tested against the low bound.
    if (places->before(high_bound(key), place) && place >= low_bound(key) && table_->go(detail::record_in(place)))
        return true;
    table_->leave();
    return false;
}

bool Order::seek_nearest(Parts parts)
{
    const auto places = this->places();
    std::string place;
    // No upper bound is tested, so a greater key is accepted when none begins with the parts.
    if (places->from(low_bound(places->key(parts)), place) && table_->go(detail::record_in(place)))
        return true;
    table_->leave();
    return false;
}

bool Order::next()
{
    const auto places = this->places();
    // An empty place means that there is nothing to start from: the cursor is on no record, or its
    // record has no place in this order. The call then fails and leaves the cursor on none.
    std::string place = table_->at_record() ? places->place_of(Cursor::of(*table_)) : std::string{};
    if (!place.empty() && places->from(just_behind(place), place))
        return table_->go(detail::record_in(place));
    table_->leave();
    return false;
}

bool Order::previous()
{
    const auto places = this->places();
    std::string place = table_->at_record() ? places->place_of(Cursor::of(*table_)) : std::string{};
    // The bound is a copy because the call writes its result into `place`.
    if (!place.empty() && places->before(std::string{place}, place))
        return table_->go(detail::record_in(place));
    table_->leave();
    return false;
}

struct Range::State {
    // At either end the walk stays put in the same direction but can turn back: behind_end makes
    // previous() start from the last record, before_begin makes next() start from the first.
    enum class Stands { nowhere, on_place, behind_end, before_begin };

    Table* table;
    std::shared_ptr<Places> places;               // in whose order the records are met
    std::string low, high;                        // its bounds
    std::string own_parts;                        // the key that all its records share
    std::vector<std::pair<int, KeyValue>> shared; // the same by field
    std::shared_ptr<Places> members;              // of the range when it is sorted otherwise
    std::string member_low, member_high;
    std::vector<Condition> conditions;

    Stands stands = Stands::nowhere;
    std::string place{};                  // of the last record met
    std::uint64_t version = 0;            // of the table then
    std::set<RecordNumber> moved_ahead{}; // records met before their key was changed
    std::shared_ptr<detail::OpenTable> walked{};

    // The cursor must already be on the record, since deletion, membership and the conditions are
    // all judged through it. Conditions come last and stop at the first that fails, so they are
    // not asked about deleted records or those outside the range.
    bool accepts() const
    {
        if (table->deleted())
            return false;
        if (members) {
            const std::string place = members->place_of(Cursor::of(*table));
            if (place.empty() || place < member_low || place >= member_high)
                return false;
        }
        return std::ranges::all_of(conditions, [](const Condition& condition) { return condition(); });
    }

    // Starts a fresh walk: records met earlier may be met again, and the first step goes through
    // Table::go() because `walked` is empty.
    void begin()
    {
        moved_ahead.clear();
        walked.reset();
        places->look();
    }

    // The record met last may have got a later key meanwhile.
    void look_back()
    {
        // An unchanged version means that the place is still good, which spares a search on most
        // steps of a plain reading loop.
        if (version == Cursor::of(*table).file->version())
            return;
        const RecordNumber number = detail::record_in(place);
        std::string now;
        if (places->from(place, now) && now == place)
            return;
        // The old place is gone. If record 7 was met under "A" and now has key "C", the walk goes
        // on from "A" and would reach 7 again at "C"; its number kept here makes met() pass over
        // it.
        moved_ahead.insert(number);
    }

    bool met(std::string_view found) const { return !moved_ahead.empty() && moved_ahead.contains(detail::record_in(found)); }

    // Table::go() first works out which file the cursor means, which takes as long as reading the record. A walk needs that
    // only when it begins, or when the cursor has been in another enterprise meanwhile.
    bool go_to(std::string_view found)
    {
        Cursor& cursor = Cursor::of(*table);
        // `walked` shares ownership of the table it names, so its address cannot be reused by
        // another one while the two are compared.
        if (walked && walked == cursor.file && walked->files())
            return cursor.stand_on(detail::record_in(found), detail::Reading::in_walk);
        const bool there = table->go(detail::record_in(found));
        walked = cursor.file;
        return there;
    }

    // Place and version are noted together, since look_back() takes the version as that of the
    // moment when the place was met.
    void stand_on(std::string found)
    {
        place = std::move(found);
        version = Cursor::of(*table).file->version();
        stands = Stands::on_place;
    }

    // Gives the first acceptable record at or behind `bound`. Places passed over still advance the
    // bound, so a rejected record cannot hold up the loop. On failure the cursor is on none.
    bool forward_from(std::string bound)
    {
        std::string found;
        for (; places->from(std::max(bound, low), found) && found < high; bound = just_behind(found))
            if (!met(found) && go_to(found) && accepts()) {
                stand_on(std::move(found));
                return true;
            }
        stands = Stands::behind_end;
        table->leave();
        return false;
    }

    bool backward_from(std::string bound)
    {
        std::string found;
        // Places::before() leaves out the bound itself, so `found` can serve as the next bound
        // unchanged, where the forward walk needs just_behind().
        for (; places->before(std::min(bound, high), found) && found >= low; bound = found)
            if (!met(found) && go_to(found) && accepts()) {
                stand_on(std::move(found));
                return true;
            }
        stands = Stands::before_begin;
        table->leave();
        return false;
    }
};

Range Order::between(Parts low, Parts high)
{
    const auto places = this->places();
    // The records of one key have the same parts at both ends, and making a key takes a while.
    const std::string low_key = places->key(low), high_key = low.begin() == high.begin() ? low_key : places->key(high);
    // The leading characters common to both keys are what beginning_with() and from() build on:
    // for "AB1" and "AB5" that is "AB", for equal keys the whole key.
    const auto same = std::ranges::mismatch(low_key, high_key).in1;
    Range::State state{table_, places, low_bound(low_key), high_bound(high_key), {low_key.begin(), same}, {}, {}, {}, {}, {}};
    if (!own_)
        for (std::size_t i = 0; i < std::min(low.size(), high.size()); ++i)
            if (const KeyValue& value = low.begin()[i]; value.value() == high.begin()[i].value() && !value.open_ended())
                state.shared.emplace_back(Cursor::of(*table_).shape->orders[index_].parts[i].field, value);
    return Range{std::make_shared<Range::State>(std::move(state))};
}

Range Table::all()
{
    detail::OpenTable& opened = cursor_->opened();
    // The index one behind the installed orders stands for record order.
    const auto places = opened.order(cursor_->shape->orders.size());
    return Range{std::make_shared<Range::State>(Range::State{this, places, "", high_bound(""), {}, {}, {}, {}, {}, {}})};
}

Range Range::sorted_by(const Order& order) const
{
    constexpr std::size_t few = 10'000; // sorted in memory; of more records a good part of the other order is theirs
    State state = *state_;
    // Membership is taken over from the first sorting alone. Sorting a second time replaces the
    // order of the walk but still tests against the range originally selected.
    if (!state.members) {
        state.members = state.places;
        state.member_low = state.low;
        state.member_high = state.high;
    }
    state.places = order.places();
    std::vector<KeyValue> leading; // parts that all records share bound the other order as well
    // A temporary order has no parts in the shape, and its `index_` says nothing, so it is bounded
    // by no leading values.
    if (!order.own_)
        for (const auto& part : Cursor::of(*state.table).shape->orders[order.index_].parts) {
            const auto value = std::ranges::find(state.shared, part.field, [](const auto& one) { return one.first; });
            // Computed parts all carry -1 and could be mistaken for one another, so they end the
            // search. So does the first part without a shared value, as later parts cannot bound a
            // key alone: with fields a and c shared, an order by c, a, b is bounded by c and a.
            if (part.field < 0 || value == state.shared.end())
                break;
            leading.push_back(value->second);
        }
    state.own_parts = state.places->key(leading);
    state.low = low_bound(state.own_parts);
    state.high = high_bound(state.own_parts);
    // With 10,000 members or fewer just these are put in order; from 10,001 on the other order is
    // walked within its bounds and accepts() drops the records that are not members. Conditions do
    // not lower this count.
    if (state.members->count(state.member_low, state.member_high) <= few)
        state.places =
            std::make_shared<detail::FewPlaces>(*state.table, state.members, state.member_low, state.member_high, state.places);
    // The old place belongs to another order and would be meaningless as a starting point here.
    state.stands = State::Stands::nowhere;
    return Range{std::make_shared<State>(std::move(state))};
}

Range Range::beginning_with(std::string_view text) const
{
    State state = *state_;
    // The text is first given the form of the key part, then collated like the stored keys. It is
    // added to `own_parts`, so a further call continues behind it.
    state.own_parts += detail::collated(state.places->as_keyed(text), state.places->collation());
    // Taking the greater low and the lesser high means that the range can shrink but not grow,
    // even after an earlier from().
    state.low = std::max(state.low, low_bound(state.own_parts));
    state.high = std::min(state.high, high_bound(state.own_parts));
    state.stands = State::Stands::nowhere;
    return Range{std::make_shared<State>(std::move(state))};
}

Range Range::from(std::string_view text) const
{
    State state = *state_;
    // `own_parts` and the high bound stay as they are: the range still ends where it did, and a
    // later beginning_with() continues behind the same fixed parts.
    const std::string key = state.own_parts + detail::collated(state.places->as_keyed(text), state.places->collation());
    state.low = std::max(state.low, low_bound(key));
    state.stands = State::Stands::nowhere;
    return Range{std::make_shared<State>(std::move(state))};
}

Range Range::where(Condition condition) const
{
    State state = *state_;
    state.conditions.push_back(std::move(condition));
    state.stands = State::Stands::nowhere;
    return Range{std::make_shared<State>(std::move(state))};
}

// Goes on from the remembered place, not from the cursor, so the caller may move the cursor
// between steps. The place need not exist any more, since the search takes the next one behind it.
bool Range::next()
{
    switch (state_->stands) {
    case State::Stands::on_place:
        state_->look_back();
        return state_->forward_from(just_behind(state_->place));
    case State::Stands::behind_end:
        state_->table->leave();
        return false;
    default:
        return first();
    }
}

bool Range::previous()
{
    switch (state_->stands) {
    case State::Stands::on_place:
        // Must come before the search, as a record that was given an earlier key would otherwise
        // be met again on the way back.
        state_->look_back();
        return state_->backward_from(state_->place);
    case State::Stands::before_begin:
        state_->table->leave();
        return false;
    default:
        return last();
    }
}

bool Range::first()
{
    state_->begin();
    return state_->forward_from(state_->low);
}

bool Range::last()
{
    state_->begin();
    return state_->backward_from(state_->high);
}

// Membership is judged by the record's present place in the walking order and then by accepts().
// On success next() and previous() continue from this record; on failure the cursor is on none.
bool Range::go(RecordNumber number)
{
    state_->begin();
    if (state_->table->go(number)) {
        const std::string place = state_->places->place_of(Cursor::of(*state_->table));
        if (!place.empty() && place >= state_->low && place < state_->high && state_->accepts()) {
            state_->stand_on(place);
            return true;
        }
    }
    state_->table->leave();
    return false;
}

std::size_t Range::count() const
{
    const State& state = *state_;
    if (state.conditions.empty())
        return state.members ? state.members->count(state.member_low, state.member_high)
                             : state.places->count(state.low, state.high);
    // Counting moves a position, so it is done on a copy of the State; a copied Range would share
    // it. The cursor is shared even so, and is put back afterwards, or on none if it had no record
    // or that record can no longer be reached.
    Range counted{std::make_shared<State>(state)};
    const RecordNumber before = state.table->number();
    std::size_t count = 0;
    for (bool any = counted.first(); any; any = counted.next())
        ++count;
    if (!before || !state.table->go(before))
        state.table->leave();
    return count;
}

bool Range::empty() const
{
    // Looks for one acceptable record on a copy, so the position of this range stays. With
    // conditions this may read many records before one passes.
    Range looked{std::make_shared<State>(*state_)};
    const RecordNumber before = state_->table->number();
    const bool any = looked.first();
    if (!before || !state_->table->go(before))
        state_->table->leave();
    return !any;
}

Table& Range::table() const
{
    return *state_->table;
}

// An empty condition is not handed to where(), because calling an empty std::function throws.
TemporaryOrder::TemporaryOrder(Table& table, std::function<std::string()> key, Condition condition, Collation collation)
    : TemporaryOrder{condition ? table.all().where(condition) : table.all(), std::move(key), collation}
{
}

// `records` shares its State with the caller's range, so the walk here leaves that range behind
// its end. The key function takes no arguments and is called with the table's cursor on the record
// it is to describe.
TemporaryOrder::TemporaryOrder(Range records, std::function<std::string()> key, Collation collation) : Order{&records.table()}
{
    std::vector<std::pair<std::string, RecordNumber>> keys;
    const RecordNumber before = table_->number();
    for (bool any = records.first(); any; any = records.next())
        keys.emplace_back(key(), table_->number());
    // The walk has moved the table's cursor; it returns to the record it was on, or to none.
    if (!before || !table_->go(before))
        table_->leave();
    auto places = std::make_shared<detail::OwnPlaces>(collation);
    places->add(std::move(keys));
    own_ = std::move(places);
}

}
