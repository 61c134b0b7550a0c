// The bytes of dBase files: headers, field descriptions, memo blocks.
#pragma once

#include "platform/table/internal/shape.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace dorva::detail {

constexpr char end_mark = '\x1A'; // behind the last record and behind a memo

std::string empty_table(const TableShape& shape);
std::string empty_memo_file();

struct TableHeader {
    RecordNumber records;
    std::uint16_t length; // of the header: the first record stands behind it
    std::uint16_t record_length;
    // Where other programs leave a gap: when we wrote last, 0 when another one has written since, and the state of the orders.
    std::int64_t time;
    std::uint32_t order_state;
};
constexpr std::size_t header_start = 32; // the fields follow
TableHeader header_in(std::string_view start);
// Throws a TableError when the fields are not those of this shape.
void check_fields(const class DiskFile& file, const TableShape& shape);

std::string little_endian(std::uint64_t value, int bytes);
std::uint64_t number_at(std::string_view bytes, std::size_t offset, int width);

// What changes in a header with every change of the table.
void write_header(DiskFile& file, const TableHeader& header);

constexpr std::size_t memo_block = 512;

}
