// What the struct of a table tells: fields, their places in the record, orders. Built once per table.
#pragma once

#include "platform/table/order.h"

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace dorva {
namespace detail {

struct FieldShape {
    std::string name; // upper case
    char type;
    std::uint8_t width, decimals;
    std::uint16_t offset;     // in the record
    std::ptrdiff_t in_object; // from the Table to the Field
};

struct PartShape {
    int field; // -1: computed
    std::size_t width;
    decltype(KeyPart::compute) compute;
    decltype(KeyPart::copy) copy;
    unsigned revision;
    decltype(KeyPart::as_keyed) as_keyed;
    std::shared_ptr<Table> reader{}; // the cursor that `compute` is asked about
};

struct OrderShape {
    std::string tag;
    std::vector<PartShape> parts;
    Collation collation;
    std::size_t width;
};

struct TableShape {
    std::string name;
    std::vector<FieldShape> fields;
    std::vector<OrderShape> orders;
    std::size_t record_length = 1; // the mark of deletion stands first

    bool has_memos() const;
    int find(std::string_view field) const; // -1 for none

    static TableShape& of(std::string_view name);
};

}
}
