/*
 * Answers where places stand in an order by merging the index on disk with two sets of known
 * differences, changed_ and older_. A walk first passes the disk's places that these sets hide,
 * then takes the nearer of the disk's answer and their own places. One gap of hidden places is
 * remembered between walks and must be dropped when a place in it may show again. RecordPlaces
 * answers the same questions by trying record numbers one after another.
 */
#include "platform/table/internal/installed_places.h"

#include "platform/table/internal/keys.h"
#include "platform/table/internal/open_table.h"

#include <algorithm>

namespace dorva::detail {

// A place that comes and goes within one change leaves no trace: the journal is told the exact difference.
void InstalledPlaces::note_change(const std::string& place, bool is_there)
{
    // A note that undoes an earlier one only erases it: a place added and then removed leaves
    // `there` and never enters `gone`. When a place leaves `gone`, the disk's copy may show again,
    // so the gap that may cover it is forgotten.
    if ((is_there ? changed_.gone : changed_.there).erase(place) == 0)
        changed_.note(place, is_there);
    else if (is_there)
        gap_end_.clear();
}

void InstalledPlaces::end_change()
{
    changed_.clear();
    gap_end_.clear();
}

void InstalledPlaces::end_look()
{
    older_.clear();
    gap_end_.clear();
}

bool InstalledPlaces::from(std::string_view bound, std::string& place)
{
    table_.place_changed();
    bool found = table_.ask_index([&](IndexFile& disk) {
        bool found = disk.from(order_, bound, place);
        if (!found || !hidden(place))
            return found;
        std::string begin = place;
        while (found && hidden(place)) {
            // Adding '\0' gives the smallest string behind a place, so the seek meets the next
            // one. With a, b and c hidden, the first walk leaves the gap from a up to d. If d is
            // then hidden too, the next walk meets a, leaps to d, steps on to e and widens the gap
            // up to e.
            const bool in_gap = place >= gap_begin_ && place < gap_end_;
            found = disk.from(order_, in_gap ? gap_end_ : place + '\0', place);
        }
        gap_begin_ = std::move(begin);
        gap_end_ = found ? place : high_bound("");
        return found;
    });
    // lower_bound gives the first own place not below the bound; it wins only if it sorts before
    // what has been found so far.
    for (const KnownPlaces* known : {&changed_, &older_})
        if (const auto own = known->there.lower_bound(bound); own != known->there.end() && (!found || *own < place)) {
            place = *own;
            found = true;
        }
    return found;
}

bool InstalledPlaces::before(std::string_view bound, std::string& place)
{
    table_.place_changed();
    const std::string limit{bound}; // which may be the place itself
    bool found = table_.ask_index([&](IndexFile& disk) {
        bool found = disk.before(order_, limit, place);
        if (!found || !hidden(place))
            return found;
        // The end of a gap is exclusive, so '\0' is added to keep this hidden place inside. With a
        // visible and b and c hidden, a walk back from d leaves the gap from a + '\0' up to c +
        // '\0'.
        std::string end = place + '\0';
        while (found && hidden(place)) {
            const bool in_gap = place >= gap_begin_ && place < gap_end_;
            found = disk.before(order_, in_gap ? gap_begin_ : std::string{place}, place);
        }
        gap_begin_ = found ? place + '\0' : "";
        gap_end_ = std::move(end);
        return found;
    });
    for (const KnownPlaces* known : {&changed_, &older_})
        if (auto own = known->there.lower_bound(limit); own != known->there.begin() && (!found || *std::prev(own) > place)) {
            place = *std::prev(own);
            found = true;
        }
    return found;
}

std::size_t InstalledPlaces::count(std::string_view low, std::string_view high)
{
    table_.place_changed();
    const auto among = [&](const std::set<std::string, std::less<>>& places, auto accept) {
        return static_cast<std::size_t>(std::count_if(places.lower_bound(low), places.lower_bound(high), accept));
    };
    if (table_.temporary())
        return among(changed_.there, [](const std::string&) { return true; });
    return table_.ask_index([&](IndexFile& disk) {
        std::string found;
        const auto is_on_disk = [&](const std::string& place) { return disk.from(order_, place, found) && found == place; };
        // Noted places may or may not have reached the disk, so each is looked up: one that is
        // there counts only if the disk lacks it, one that is gone is taken off only if the disk
        // has it. With 10 on disk, 1 to add and 2 to take off, the result is 9; the unsigned 1 - 2
        // wraps, and the sum wraps back.
        std::size_t count = disk.count(order_, low, high);
        for (const KnownPlaces* known : {&changed_, &older_})
            count += among(known->there, std::not_fn(is_on_disk)) - among(known->gone, is_on_disk);
        return count;
    });
}

std::string InstalledPlaces::place_of(const Cursor& cursor)
{
    return table_.place_in(order_, {cursor.record, cursor.shape->record_length}, cursor.number);
}

std::string InstalledPlaces::key(std::span<const KeyValue> parts)
{
    return key_beginning(table_.shape(), table_.shape().orders[order_], parts);
}

std::string InstalledPlaces::as_keyed(std::string_view typed) const
{
    const auto form = table_.shape().orders[order_].parts.back().as_keyed;
    return form ? form(typed) : std::string{typed};
}

Collation InstalledPlaces::collation() const
{
    return table_.shape().orders[order_].collation;
}

bool RecordPlaces::from(std::string_view bound, std::string& found)
{
    std::string padded{bound.substr(0, 4)};
    padded.resize(4, '\0');
    const RecordNumber last = table_.last_record();
    // A bound longer than four bytes lies behind its record: the place of record 7 with '\0' added
    // starts the search at 8. An empty bound is padded to zeros, which read as 0 and are raised to
    // 1.
    for (RecordNumber number = std::max(record_in(padded) + (bound.size() > 4), 1u); number <= last; ++number)
        if (stands(number)) {
            found = place("", number);
            return true;
        }
    return false;
}

bool RecordPlaces::before(std::string_view bound, std::string& found)
{
    std::string padded{bound.substr(0, 4)};
    padded.resize(4, '\0');
    // The test comes before the decrement, so a bound at record 5 tries 4, 3, 2 and 1, and a bound
    // of 0 or 1 tries none.
    for (RecordNumber number = std::min(record_in(padded), table_.last_record() + 1); number-- > 1;)
        if (stands(number)) {
            found = place("", number);
            return true;
        }
    return false;
}

std::size_t RecordPlaces::count(std::string_view low, std::string_view high)
{
    // A count of everything is left to the order with the narrowest keys, which spares reading the
    // records. It relies on that order having one place for each standing record.
    if (const auto& orders = table_.shape().orders; low.empty() && high.starts_with('\xFF') && !orders.empty()) {
        const auto shortest = std::ranges::min_element(orders, {}, &OrderShape::width);
        return table_.order(static_cast<std::size_t>(shortest - orders.begin()))->count(low, high);
    }
    std::size_t count = 0;
    std::string found;
    for (bool any = from(low, found); any && found < high; any = from(found + '\0', found))
        ++count;
    return count;
}

std::string RecordPlaces::place_of(const Cursor& cursor)
{
    return *cursor.record == '*' ? std::string{} : place("", cursor.number);
}

bool RecordPlaces::stands(RecordNumber number)
{
    const Changed* changed = table_.changed(number);
    // A record known as changed is judged by its new content, without reading the file. Otherwise
    // a failed read counts as not standing, just like a '*' in the first byte.
    return changed ? changed->now[0] != '*' : table_.read(number, record_, Reading::in_walk) && record_[0] != '*';
}

}
