// Orders as sorted texts. The place of a record in an order is its key, squeezed, and its number.
#pragma once

#include "platform/table/shape.h"

#include <memory>
#include <set>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>

namespace dorva::detail {

struct Cursor;

class Places : public std::enable_shared_from_this<Places> {
public:
    virtual ~Places() = default;

    virtual bool from(std::string_view bound, std::string& place) = 0;   // the first place not before the bound
    virtual bool before(std::string_view bound, std::string& place) = 0; // the last place before it
    virtual std::size_t count(std::string_view low, std::string_view high) = 0;
    virtual std::string place_of(const Cursor& record) = 0;       // empty when it is in none
    virtual std::string key(std::span<const KeyValue> parts) = 0; // beginning of a key, not yet squeezed
};

// Keys are full of blanks: a run of them takes two bytes. Squeezed keys sort as they did, and none is the beginning of another.
std::string squeezed(std::string_view key);
std::string place(std::string_view key, RecordNumber number);
RecordNumber record_in(std::string_view place);

// All places whose key begins with `key` lie from the one to before the other.
std::string low_bound(std::string_view key);
std::string high_bound(std::string_view key);

std::string collated(std::string key, Collation collation);

// Places held in memory.
class OwnPlaces : public Places {
public:
    explicit OwnPlaces(Collation collation) : collation_{collation} {}
    void add(std::vector<std::pair<std::string, RecordNumber>> keys);

    bool from(std::string_view bound, std::string& place) override;
    bool before(std::string_view bound, std::string& place) override;
    std::size_t count(std::string_view low, std::string_view high) override;
    std::string place_of(const Cursor& record) override;
    std::string key(std::span<const KeyValue> parts) override;

private:
    Collation collation_;
    std::vector<std::string> places_;
    std::unordered_map<RecordNumber, std::size_t> by_record_;
};

}
