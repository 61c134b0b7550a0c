// Orders as sorted texts. The place of a record in an order is its key, squeezed, and its number.
#pragma once

#include "platform/table/internal/shape.h"

#include <cstdint>
#include <memory>
#include <set>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

namespace dorva::detail {

struct Cursor;

class Places {
public:
    virtual ~Places() = default;

    virtual bool from(std::string_view bound, std::string& place) = 0;   // the first place not before the bound
    virtual bool before(std::string_view bound, std::string& place) = 0; // the last place before it
    virtual std::size_t count(std::string_view low, std::string_view high) = 0;
    virtual std::string place_of(const Cursor& record) = 0;       // empty when it is in none
    virtual std::string key(std::span<const KeyValue> parts) = 0; // beginning of a key, not yet squeezed
    virtual std::string as_keyed(std::string_view typed) const { return std::string{typed}; }
    virtual Collation collation() const { return Collation::bytes; }
    virtual void look() {} // a walk begins
};

// Keys are full of blanks: a run of them takes two bytes. Squeezed keys sort as they did, and none is the beginning of another.
std::string place(std::string_view key, RecordNumber number);
RecordNumber record_in(std::string_view place);

// The places whose key begins with `key` are those from low_bound(key) up to, but not including, high_bound(key).
std::string low_bound(std::string_view key);
std::string high_bound(std::string_view key);

std::string collated(std::string key, Collation collation);

// Places held in memory.
class HeldPlaces : public Places {
public:
    bool from(std::string_view bound, std::string& place) override;
    bool before(std::string_view bound, std::string& place) override;
    std::size_t count(std::string_view low, std::string_view high) override;

protected:
    std::vector<std::string> places_; // sorted
};

// The places of a temporary order.
class OwnPlaces : public HeldPlaces {
public:
    explicit OwnPlaces(Collation collation) : collation_{collation} {}
    void add(std::vector<std::pair<std::string, RecordNumber>> keys);

    std::string place_of(const Cursor& record) override;
    std::string key(std::span<const KeyValue> parts) override;
    Collation collation() const override { return collation_; }

private:
    Collation collation_;
    std::unordered_map<RecordNumber, std::size_t> by_record_;
};

// The places that a few records, neighbours in one order, have in another order. Every walk brings them up to date.
class FewPlaces : public HeldPlaces {
public:
    FewPlaces(Table& table, std::shared_ptr<Places> few, std::string low, std::string high, std::shared_ptr<Places> order);

    std::string place_of(const Cursor& record) override { return order_->place_of(record); }
    std::string key(std::span<const KeyValue> parts) override { return order_->key(parts); }
    std::string as_keyed(std::string_view typed) const override { return order_->as_keyed(typed); }
    Collation collation() const override { return order_->collation(); }
    void look() override;

private:
    Table& table_;
    std::shared_ptr<Places> few_, order_;
    std::string low_, high_;
    std::uint64_t seen_ = UINT64_MAX; // version of the table
};

}
