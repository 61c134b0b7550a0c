// Warehouses in the order in which they were named. Files hold such a list as a text of entries, each the number
// right-aligned in three characters and a bar: "  1| 12|". As a filter, an empty list stands for all warehouses.
#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

namespace dorva {

class WarehouseList {
public:
    WarehouseList() = default;
    WarehouseList(std::initializer_list<int> numbers);
    // An entry that is not a number is left out, so "wszystkie" and a blank text give the empty list.
    static WarehouseList from_text(std::string_view text);

    std::string text() const;      // "" when empty
    std::string as_filter() const; // "wszystkie" when empty

    bool contains(int number) const;
    void add(int number); // at the end, unless it is there
    void remove(int number) { std::erase(numbers_, number); }

    bool empty() const { return numbers_.empty(); }
    std::size_t size() const { return numbers_.size(); }
    auto begin() const { return numbers_.begin(); }
    auto end() const { return numbers_.end(); }
    bool operator==(const WarehouseList&) const = default;

private:
    std::vector<int> numbers_;
};

}
