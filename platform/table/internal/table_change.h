// What a change does to one table, as it stands in the journal. Nothing else is needed to do it, once or again.
#pragma once

#include "platform/table/order.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace dorva::detail {

// What a table says of itself in its header.
struct TableState {
    RecordNumber records = 0;
    std::uint32_t stamp = 0; // random, new with every change
    std::uint32_t keys = 0;  // the sum of weight() over the places of all records; an index holds the same sum

    friend bool operator==(const TableState&, const TableState&) = default;
};

std::uint32_t new_stamp(std::uint32_t old);
std::uint32_t weight(std::size_t order, std::string_view place);

struct TableChange {
    struct Record {
        RecordNumber number;
        std::string_view was, now; // `was` is empty for a new one
    };
    struct Memo {
        std::uint64_t offset;
        std::string_view bytes;
    };
    struct Place {
        std::uint8_t order;
        bool stays; // false: it is taken out of the order
        std::string_view place;
    };

    std::string_view path; // of the .dbf; below the main folder where possible
    std::uint16_t header_length;
    std::uint16_t record_length;
    TableState before, after;
    std::vector<Record> records{}; // by their numbers
    std::vector<Memo> memos{};
    std::vector<Place> places{};

    bool packs() const { return after.records < before.records; }
};

std::string text_of(const std::vector<TableChange>& changes);
std::vector<TableChange> changes_in(std::string_view text); // they show parts of the text; none when it makes no sense

}
