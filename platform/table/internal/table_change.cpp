/*
 * Turns the changes of tables into one piece of text and back. text_of() and changes_in() both run
 * through members(), which names the fields once, while Writer or Reader decides whether pass()
 * appends bytes or takes them. Numbers stand as the machine holds them, texts and lists behind
 * their length, so field order and types are the format itself. The changes that come out are
 * views into the text and last no longer than it does.
 */
#include "platform/table/internal/table_change.h"

#include "platform/table/internal/checksum.h"
#include "platform/table/internal/disk_file.h"

#include <algorithm>
#include <type_traits>

namespace dorva::detail {

namespace {

class Writer {
public:
    std::string text;

    template <class T> void pass(const T& value)
    {
        if constexpr (std::is_scalar_v<T>)
            text.append(reinterpret_cast<const char*>(&value), sizeof value);
        else
            members(*this, value);
    }
    void pass(std::string_view value)
    {
        pass(value.size());
        text += value;
    }
    template <class T> void pass(const std::vector<T>& values)
    {
        pass(values.size());
        for (const T& value : values)
            pass(value);
    }
};

class Reader {
public:
    std::string_view rest;
    bool fell_short = false;

    template <class T> void pass(T& value)
    {
        if constexpr (std::is_scalar_v<T>) {
            value = {};
            take(sizeof value).copy(reinterpret_cast<char*>(&value), sizeof value);
        } else {
            members(*this, value);
        }
    }
    void pass(std::string_view& value)
    {
        std::size_t size;
        pass(size);
        value = take(size);
    }
    template <class T> void pass(std::vector<T>& values)
    {
        std::size_t count;
        pass(count);
        values.resize(within_rest(count));
        for (T& value : values)
            pass(value);
    }

private:
    std::size_t within_rest(std::size_t size)
    {
        // Each value of a list takes at least one byte, so with 40 bytes left a count of 1000 is
        // refused before resize() asks for memory. The flag stays set: from then on sizes count as
        // 0, and the reading runs out on empty values.
        fell_short |= size > rest.size();
        return fell_short ? 0 : size;
    }
    std::string_view take(std::size_t size)
    {
        const std::string_view bytes = rest.substr(0, within_rest(size));
        rest.remove_prefix(bytes.size());
        return bytes;
    }
};

template <class Way, class... T> void each(Way& way, T&... members)
{
    (way.pass(members), ...);
}

// Writer comes with const values and Reader with others, hence remove_const_t. The last branch
// takes whatever is left, which is TableChange::Place; another struct needs a branch of its own.
template <class Way, class T> void members(Way& way, T& value)
{
    if constexpr (std::is_same_v<std::remove_const_t<T>, TableChange>)
        each(way, value.path, value.header_length, value.record_length, value.before, value.after, value.records, value.memos,
             value.places);
    else if constexpr (std::is_same_v<std::remove_const_t<T>, TableState>)
        each(way, value.records, value.stamp, value.keys);
    else if constexpr (std::is_same_v<std::remove_const_t<T>, TableChange::Record>)
        each(way, value.number, value.was, value.now);
    else if constexpr (std::is_same_v<std::remove_const_t<T>, TableChange::Memo>)
        each(way, value.offset, value.bytes);
    else
        each(way, value.order, value.stays, value.place);
}

// TableFiles compares the versions of a record byte by byte and writes `now` at its offset, so a
// wrong length would reach beyond a version or into the next record.
bool has_whole_records(const TableChange& change)
{
    return std::ranges::all_of(change.records, [&](const TableChange::Record& record) {
        return record.now.size() == change.record_length && (record.was.empty() || record.was.size() == change.record_length);
    });
}

}

std::uint32_t new_stamp(std::uint32_t old)
{
    return static_cast<std::uint32_t>(checksum(std::to_string(nanoseconds_now()), old));
}

std::uint32_t weight(std::size_t order, std::string_view place)
{
    return static_cast<std::uint32_t>(checksum(place, order));
}

std::string text_of(const std::vector<TableChange>& changes)
{
    constexpr std::size_t numbers = 32; // of a record or place, and more
    std::size_t size = 0;
    for (const TableChange& change : changes) {
        for (const TableChange::Record& record : change.records)
            size += numbers + record.was.size() + record.now.size();
        for (const TableChange::Place& place : change.places)
            size += numbers + place.place.size();
    }
    Writer writer;
    writer.text.reserve(size + 1024);
    writer.pass(changes);
    // A member of a local object is not moved by itself; without std::move the whole text would be
    // copied.
    return std::move(writer.text);
}

std::vector<TableChange> changes_in(std::string_view text)
{
    Reader reader{text};
    std::vector<TableChange> changes;
    reader.pass(changes);
    // One bad change discards the whole list, so that no part of it is done alone.
    if (reader.fell_short || !std::ranges::all_of(changes, has_whole_records))
        changes.clear();
    return changes;
}

}
