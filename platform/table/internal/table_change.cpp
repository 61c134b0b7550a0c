#include "platform/table/internal/table_change.h"

#include "platform/table/internal/checksum.h"
#include "platform/table/internal/disk_file.h"

#include <cstring>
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

    template <class T> void pass(T& value)
    {
        if constexpr (std::is_scalar_v<T>) {
            std::memcpy(&value, rest.data(), sizeof value);
            rest.remove_prefix(sizeof value);
        } else {
            members(*this, value);
        }
    }
    void pass(std::string_view& value)
    {
        std::size_t size;
        pass(size);
        value = rest.substr(0, size);
        rest.remove_prefix(size);
    }
    template <class T> void pass(std::vector<T>& values)
    {
        std::size_t count;
        pass(count);
        values.resize(count);
        for (T& value : values)
            pass(value);
    }
};

template <class Way, class... T> void each(Way& way, T&... members)
{
    (way.pass(members), ...);
}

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
    return std::move(writer.text);
}

std::vector<TableChange> changes_in(std::string_view text)
{
    Reader reader{text};
    std::vector<TableChange> changes;
    reader.pass(changes);
    return changes;
}

}
