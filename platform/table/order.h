// Orders and ranges: how records are found and walked.
//
//     if (rozrach.by_link.seek(p_przds, p_zkld, number)) ...
//
//     Range payments = platnosc.by_link.range(p_przds, p_zkld, number);
//     while (payments.next())
//         total += platnosc.kwota();
#pragma once

#include "platform/table/field.h"

#include <cstddef>
#include <functional>
#include <initializer_list>
#include <memory>
#include <span>
#include <string>

namespace dorva {

using RecordNumber = std::uint32_t; // from 1; 0 is no record

class Order;
namespace detail {
class Places;
}
using Condition = std::function<bool()>; // asked with the cursor on the record

// One part of a key: a field, or a text computed from the record.
struct KeyPart {
    KeyPart(const Field& field) : field{&field} {}
    KeyPart(int width, std::string (*compute)(const Table&), std::unique_ptr<Table> (*copy)(const Table&), unsigned revision = 0)
        : width{width}, compute{compute}, copy{copy}, revision{revision}
    {
    }

    // For the last part of a key: gives a text that the user types in a search the form that the part has.
    KeyPart&& searched_as(std::string (*form)(std::string_view typed)) &&
    {
        as_keyed = form;
        return std::move(*this);
    }

    const Field* field = nullptr;
    int width = 0;
    std::string (*compute)(const Table&) = nullptr;
    std::unique_ptr<Table> (*copy)(const Table&) = nullptr; // a cursor that `compute` understands
    unsigned revision = 0;
    std::string (*as_keyed)(std::string_view typed) = nullptr;
};

namespace detail {
template <class Row> Row row_of(std::string (Row::*)() const);
template <class Row> std::unique_ptr<Table> copy_of(const Table& table)
{
    return std::make_unique<Row>(static_cast<const Row&>(table));
}
}

// A computed part reads nothing but the record: computed<&Kontrahe::kind>(1), with std::string kind() const.
// When its result changes, raise `revision`: the existing indexes are then made anew.
template <auto text> KeyPart computed(int width, unsigned revision = 0)
{
    using Row = decltype(detail::row_of(text));
    return {width, [](const Table& table) { return (static_cast<const Row&>(table).*text)(); }, detail::copy_of<Row>, revision};
}

// The records of an order between two keys, possibly sorted by another order and filtered by conditions. A range keeps its
// own position: records may be changed, removed or added while it is walked, and none is met twice or skipped.
// Every movement puts the table's cursor on the record, or on none at the end.
class Range {
public:
    Range sorted_by(const Order& order) const;
    Range where(Condition condition) const; // further conditions are added
    // The records whose key continues with this text behind the parts that the range fixes; for search as the user types.
    // After sorted_by() the fixed parts are the leading parts of that order which all records of the range share.
    Range beginning_with(std::string_view text) const;
    Range from(std::string_view text) const; // these records and all behind them

    bool next();     // the first call gives the first record
    bool previous(); // the first call gives the last record
    bool first();
    bool last();
    bool go(RecordNumber number); // false when the record is not, or no longer, in the range

    std::size_t count() const; // without reading records when there is no condition
    bool empty() const;
    Table& table() const;

private:
    friend class Order;
    struct State;
    friend class Table;
    explicit Range(std::shared_ptr<State> state) : state_{std::move(state)} {}
    std::shared_ptr<State> state_; // copied on `sorted_by` and `where`; a copy of a range shares the place
};

enum class Collation { bytes, polish };

// A key order of a table. Deleted records are in none. All seeks put the cursor on the record found, or on none.
class Order {
public:
    // An installed order; `number` and `tag` are those of the table's description.
    Order(Table* table, int number, std::string_view tag, std::initializer_list<KeyPart> key,
          Collation collation = Collation::bytes) noexcept;
    ~Order();
    Order(const Order&) = delete;
    Order& operator=(const Order&) = delete;

    // First record whose key begins with the given parts; fewer parts than the key has are a beginning.
    template <class... Parts> bool seek(const Parts&... parts) { return seek_first({KeyValue{parts}...}); }
    template <class... Parts> bool seek_last(const Parts&... parts) { return seek_final({KeyValue{parts}...}); }
    // As seek, but without a match it finds the next greater key.
    template <class... Parts> bool seek_from(const Parts&... parts) { return seek_nearest({KeyValue{parts}...}); }
    template <class... Parts> Range range(const Parts&... parts) { return those({KeyValue{parts}...}); }
    // Keys from `low` to `high`, each compared over its own parts: range_between({p_przds, from}, {p_przds, to}).
    Range range_between(std::initializer_list<KeyValue> low, std::initializer_list<KeyValue> high) { return between(low, high); }

    bool next(); // from the cursor's record to its neighbour in this order
    bool previous();

    int number() const { return number_; }
    std::string_view tag() const { return tag_; }
    Table& table() const { return *table_; }

protected:
    using Parts = std::initializer_list<KeyValue>;
    bool seek_first(Parts parts);
    bool seek_final(Parts parts);
    bool seek_nearest(Parts parts);
    Range between(Parts low, Parts high);
    Range those(Parts parts) { return between(parts, parts); }

    explicit Order(Table* table) : table_{table} {}
    std::shared_ptr<detail::Places> places() const;
    bool stand_on(const std::string& place); // false for none
    friend class Range;

    Table* table_;
    int number_ = 0;
    std::string_view tag_;
    std::uint16_t index_ = 0;
    std::shared_ptr<detail::Places> own_; // of a temporary order
};

// An order of this process alone, held in memory, built when made: its key is any text, and it may leave records out.
// It does not follow later changes of the table.
class TemporaryOrder : public Order {
public:
    TemporaryOrder(Table& table, std::function<std::string()> key, Condition condition = {},
                   Collation collation = Collation::bytes);
    TemporaryOrder(Range records, std::function<std::string()> key, Collation collation = Collation::bytes);
};

}
