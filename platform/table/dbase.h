// The bytes of dBase files: headers, field descriptions, memo blocks.
#pragma once

#include "platform/table/shape.h"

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
    std::string day; // of the last change, three bytes
};
// Throws a TableError when the file is none that this shape can read.
TableHeader read_header(const class DiskFile& file, const TableShape& shape);

std::string little_endian(std::uint64_t value, int bytes);
std::uint32_t number_at(std::string_view bytes, std::size_t offset, int width);
std::string today_mark();

constexpr std::size_t memo_block = 512;

}
