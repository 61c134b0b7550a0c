// What a change does to one table, as it stands in the journal. Nothing else is needed to do it, once or again.
#pragma once

#include "platform/table/order.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace dorva::detail {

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
    std::uint64_t file;    // its number on the disk: another one may have taken its place
    std::uint16_t header_length;
    std::uint16_t record_length;
    RecordNumber last_record;    // afterwards
    std::uint32_t order_state;   // afterwards: counts the changes of the orders
    bool orders_hold;            // false: they are to be made anew
    bool packed;                 // the file ends behind the last record
    std::vector<Record> records; // new ones last
    std::vector<Memo> memos;
    std::vector<Place> places;
};

std::string text_of(const std::vector<TableChange>& changes);
std::vector<TableChange> changes_in(std::string_view text); // they show parts of the text

}
