/*
 * Turns a table's shape into the bytes of a dBase header and reads such headers back. A header is
 * 32 bytes, then 32 for each field, then a carriage return. check_fields() compares a file with
 * what empty_table() would write, and header_in() and write_header() share their offsets, so a
 * change to one of a pair must be made in the other.
 */
#include "platform/table/internal/dbase.h"

#include "platform/table/errors.h"
#include "platform/table/internal/disk_file.h"

namespace dorva::detail {

namespace {

constexpr char plain_version = '\x03', memo_version = '\x83';
constexpr char code_page_852 = '\x64';
constexpr std::size_t own_part = 16; // bytes that dBase keeps free for programs on a network

}

// The lowest byte comes first, and what does not fit is cut off: 513 in two bytes is 01 02.
std::string little_endian(std::uint64_t value, int bytes)
{
    std::string text;
    for (; bytes > 0; --bytes, value >>= 8)
        text += static_cast<char>(value);
    return text;
}

// Starts at the highest byte, so 01 02 gives 2 and then 2 * 256 + 1 = 513. The caller must see to
// it that the bytes reach that far.
std::uint64_t number_at(std::string_view bytes, std::size_t offset, int width)
{
    std::uint64_t value = 0;
    while (width-- > 0)
        value = value << 8 | static_cast<unsigned char>(bytes[offset + static_cast<std::size_t>(width)]);
    return value;
}

namespace {

std::string today_mark()
{
    const Date day = Date::today();
    return little_endian(static_cast<unsigned>(day.year() - 1900), 1) + little_endian(static_cast<unsigned>(day.month()), 1) +
           little_endian(static_cast<unsigned>(day.day()), 1);
}

}

std::string empty_table(const TableShape& shape)
{
    std::string header{shape.has_memos() ? memo_version : plain_version};
    header += today_mark();
    header += little_endian(0, 4);
    // Three fields make 32 + 96 + 1 = 129 bytes.
    header += little_endian(32 + 32 * shape.fields.size() + 1, 2);
    header += little_endian(shape.record_length, 2);
    // These zeros cover our own twelve bytes too, so a new table starts with stamp, keys and
    // written_by at 0.
    header.resize(29, '\0');
    header += code_page_852;
    header.resize(32, '\0');
    for (const FieldShape& field : shape.fields) {
        // Ten characters at most, so that the eleventh byte is always a zero that ends the name.
        std::string described = field.name.substr(0, 10);
        described.resize(11, '\0');
        described += field.type;
        described.resize(16, '\0');
        described += static_cast<char>(field.width);
        described += static_cast<char>(field.decimals);
        described.resize(32, '\0');
        header += described;
    }
    return header + '\r' + end_mark;
}

std::string empty_memo_file()
{
    std::string block = little_endian(1, 4); // the next free block
    block.resize(16, '\0');
    block += '\x03';
    block.resize(memo_block, '\0');
    return block;
}

TableHeader header_in(std::string_view bytes)
{
    const auto word = [&](std::size_t offset) { return static_cast<std::uint32_t>(number_at(bytes, offset, 4)); };
    const auto half_word = [&](std::size_t offset) { return static_cast<std::uint16_t>(number_at(bytes, offset, 2)); };
    return {{word(4), word(own_part), word(own_part + 4)}, half_word(8), half_word(10), word(own_part + 8)};
}

void write_header(DiskFile& file, const TableHeader& header)
{
    std::string bytes = today_mark() + little_endian(header.state.records, 4) + little_endian(header.length, 2) +
                        little_endian(header.record_length, 2);
    // The bytes are written from offset 1, behind the version, so 15 of them bring the next one to
    // offset 16. The last lands on 27, short of the code page at 29.
    bytes.resize(own_part - 1, '\0');
    for (const std::uint32_t word : {header.state.stamp, header.state.keys, header.written_by})
        bytes += little_endian(word, 4);
    file.write(1, bytes);
}

void check_fields(const DiskFile& file, const TableShape& shape)
{
    const std::string start = file.read(0, 32 + 32 * shape.fields.size() + 1);
    const std::string wanted = empty_table(shape);
    const auto fields = [](std::string_view header) { return header.substr(32, header.size() - 32); };
    constexpr std::size_t appendix = 264; // that some programs add to the fields
    // What is wanted has the end mark as one more byte. A file that is too short fails here,
    // before header_in() could read past its end.
    bool same = start.size() + 1 == wanted.size() && start.back() == '\r';
    const TableHeader header = same ? header_in(start) : TableHeader{};
    // The header may be longer than its fields: with three of them, 129 to 393 bytes pass.
    same = same && header.length >= start.size() && header.length <= start.size() + appendix &&
           header.record_length == shape.record_length;
    for (std::size_t i = 0; same && i < shape.fields.size(); ++i)
        for (const std::size_t byte : {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 11, 16, 17})
            same = same && fields(start)[32 * i + byte] == fields(wanted)[32 * i + byte];
    if (!same)
        throw TableError{"Tabela "_t + from_utf8(file.path()) + " ma inna` budowe`, nix` oczekuje program."_t};
}

}
