// The bytes of dBase files: headers, field descriptions, memo blocks.
#pragma once

#include "platform/table/internal/shape.h"
#include "platform/table/internal/table_change.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace dorva::detail {

constexpr char end_mark = '\x1A'; // behind the last record and behind a memo

std::string empty_table(const TableShape& shape);
std::string empty_memo_file();

// Stamp, keys and time stand in twelve bytes that other dBase programs leave alone.
struct TableHeader {
    TableState state;
    std::uint16_t length; // of the header: the first record stands behind it
    std::uint16_t record_length;
    std::uint32_t written_by; // a later time of the file is not our work; 0 when the records have yet to be looked through
};
constexpr std::size_t header_start = 32; // the fields follow
TableHeader header_in(std::string_view start);
// Throws a TableError when the fields are not those of this shape.
void check_fields(const class DiskFile& file, const TableShape& shape);

std::string little_endian(std::uint64_t value, int bytes);
std::uint64_t number_at(std::string_view bytes, std::size_t offset, int width);

// Writes what changes in a header with every change of the table.
void write_header(DiskFile& file, const TableHeader& header);

constexpr std::size_t memo_block = 512;

}
