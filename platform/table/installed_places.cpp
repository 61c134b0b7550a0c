/*
 * Finds neighbouring places and counts them, for an order with an index and for plain record
 * order. InstalledPlaces asks the index, passes over what its two maps know to be gone, and then
 * lets a nearer place from the maps win. RecordPlaces has no index: it walks the record numbers
 * and looks at each record, in the open change first and then in the file.
 */
#include "platform/table/installed_places.h"

#include "platform/table/keys.h"
#include "platform/table/open_table.h"

#include <algorithm>

namespace dorva::detail {

// The first map that knows the place decides, so changed goes before older. A place that neither
// knows is left to the disk.
bool InstalledPlaces::hidden(const std::string& place) const
{
    for (const KnownPlaces* known : {&changed, &older})
        if (!known->empty())
            if (const auto found = known->find(place); found != known->end())
                return !found->second;
    return false;
}

// The bound is read again after place has been written, so it must not be a view of place. When
// the answer is false, place may hold a hidden one and means nothing.
bool InstalledPlaces::from(std::string_view bound, std::string& place)
{
    table_.place_changed();
    bool found = table_.ask_index([&](IndexFile& disk) {
        bool found = disk.from(order_, bound, place);
        // A place with a zero byte behind it is the smallest string above that place, so the
        // search goes on right after it.
        while (found && hidden(place))
            found = disk.from(order_, place + '\0', place);
        return found;
    });
    for (const KnownPlaces* known : {&changed, &older}) {
        auto own = known->lower_bound(bound);
        while (own != known->end() && !own->second)
            ++own;
        if (own != known->end() && (!found || own->first < place)) {
            place = own->first;
            found = true;
        }
    }
    return found;
}

bool InstalledPlaces::before(std::string_view bound, std::string& place)
{
    table_.place_changed();
    const std::string end{bound}; // which may be the place itself
    bool found = table_.ask_index([&](IndexFile& disk) {
        bool found = disk.before(order_, end, place);
        while (found && hidden(place))
            found = disk.before(order_, std::string{place}, place);
        return found;
    });
    for (const KnownPlaces* known : {&changed, &older}) {
        // Turned round, lower_bound() stands on the last entry below the end, and ++ walks down
        // from there.
        auto own = std::make_reverse_iterator(known->lower_bound(end));
        while (own != known->rend() && !own->second)
            ++own;
        if (own != known->rend() && (!found || own->first > place)) {
            place = own->first;
            found = true;
        }
    }
    return found;
}

// Takes from the disk's count the known places that are on the disk, then adds those known to be
// there. With a, b, c on the disk, b known as gone and d as there, that is 3 - 1 + 1 = 3.
std::size_t InstalledPlaces::count(std::string_view low, std::string_view high)
{
    table_.place_changed();
    const auto all_known = [&](auto count_place) {
        std::size_t count = 0;
        for (const KnownPlaces* known : {&changed, &older})
            for (auto own = known->lower_bound(low); own != known->end() && own->first < high; ++own)
                count += count_place(own->first, own->second);
        return count;
    };
    const std::size_t on_disk = table_.ask_index([&](IndexFile& disk) {
        std::string found;
        return disk.count(order_, low, high) -
               all_known([&](const std::string& place, bool) { return disk.from(order_, place, found) && found == place; });
    });
    return on_disk + all_known([](const std::string&, bool there) { return there; });
}

std::string InstalledPlaces::place_of(const Cursor& cursor)
{
    return table_.place_in(order_, {cursor.record, cursor.shape->record_length}, cursor.number);
}

std::string InstalledPlaces::key(std::span<const KeyValue> parts)
{
    return key_beginning(table_.shape(), table_.shape().orders[order_], parts);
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
    // A bound of more than four bytes lies behind its record: the four bytes of record 7 start at
    // 7, with a zero byte added at 8. Records count from 1.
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
    // Compares first and then steps down, so the bound itself is left out: from 5 it looks at 4,
    // 3, 2 and 1.
    for (RecordNumber number = std::min(record_in(padded), table_.last_record() + 1); number-- > 1;)
        if (stands(number)) {
            found = place("", number);
            return true;
        }
    return false;
}

std::size_t RecordPlaces::count(std::string_view low, std::string_view high)
{
    // The whole range is asked of the first order, which spares reading every record. This relies
    // on that order having one place for each standing record.
    if (low.empty() && high.starts_with('\xFF') && !table_.shape().orders.empty())
        return table_.order(0).count(low, high);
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

// A star in the first character marks a deleted record. A record in the open change is judged by
// its new content, without reading the file.
bool RecordPlaces::stands(RecordNumber number)
{
    const Changed* changed = table_.changed(number);
    return changed ? changed->now[0] != '*' : table_.read(number, record_) && record_[0] != '*';
}

}
