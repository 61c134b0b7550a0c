#include "platform/table/internal/table_files.h"

#include "platform/files/files.h"
#include "platform/table/errors.h"

#include <algorithm>

#include <unistd.h>

namespace dorva::detail {

TableFiles::TableFiles(const std::string& path) : records{path}, reads_before_view_{records.size() / 4096} {}

std::string TableFiles::companion(std::string_view extension) const
{
    return real_path(records.path().substr(0, records.path().rfind('.')) + std::string{extension});
}

// To bring a part of a file into memory takes longer than to ask for a record there. It pays for those who read on.
bool TableFiles::read_record(std::uint64_t offset, char* target, std::size_t length)
{
    constexpr std::uint64_t growth = 1 << 20;
    const std::uint64_t end = offset + length;
    if (!view_ ? reads_before_view_-- == 0 : !view_->reaches(end))
        view_ = std::make_unique<FileView>(records.descriptor(), 2 * records.size() + growth);
    if (view_ && view_->reaches(end) && view_->read(offset, target, length) && *target != '\0')
        return true;
    return records.read(offset, target, length) == length;
}

TableHeader TableFiles::header()
{
    std::string start(header_start, '\0');
    read_record(0, start.data(), start.size());
    return header_in(start);
}

// Another program may have ended before its header told what it had added. Records that are gone are another matter.
RecordNumber TableFiles::count(const TableHeader& header) const
{
    const std::uint64_t size = records.size(),
                        fitting = (size - std::min<std::uint64_t>(size, header.length)) / header.record_length;
    if (fitting < header.records)
        throw TableError{"Tabela "_t + from_utf8(records.path()) + " jest uszkodzona: powinna miec` "_t +
                         std::to_string(header.records) + " rekordo`w, a zostal`o "_t + std::to_string(fitting) +
                         ". Trzeba ja` odtworzyc` z kopii."_t};
    const auto is_record = [&](RecordNumber number) {
        char mark = end_mark;
        records.read(header.length + std::uint64_t{number - 1} * header.record_length, &mark, 1);
        return mark == ' ' || mark == '*';
    };
    RecordNumber count = header.records;
    while (count < fitting && is_record(count + 1))
        ++count;
    return count;
}

bool TableFiles::as_written(const TableHeader& header) const
{
    constexpr std::int64_t second = 1'000'000'000; // is all that some disks and archives keep of a time
    const std::int64_t time = records.time();
    return header.time != 0 && (time == header.time || time == header.time / second * second);
}

void TableFiles::apply(const TableChange& change, std::int64_t time)
{
    if (!change.memos.empty() && !memos)
        memos = std::make_unique<DiskFile>(companion(".dbt"));
    for (const TableChange::Memo& memo : change.memos)
        memos->write(memo.offset, memo.bytes);
    const auto place = [&](RecordNumber number) {
        return change.header_length + std::uint64_t{number - 1} * change.record_length;
    };
    for (const TableChange::Record& record : change.records)
        records.write(place(record.number), record.now);
    if (change.packed)
        records.shorten(place(change.last_record + 1));
    if (change.packed || (!change.records.empty() && change.records.back().was.empty()))
        records.write(place(change.last_record + 1), {&end_mark, 1});
    write_header(records, {change.last_record, change.header_length, change.record_length, change.orders_hold ? time : 0,
                           change.order_state});
    if (change.orders_hold)
        records.set_time(time);
    if (change.places.empty())
        return;
    try {
        if (index ? index->apply(change.order_state, change.places)
                  : IndexFile{companion(".cdx")}.apply(change.order_state, change.places))
            return;
    } catch (const IndexError&) {
    }
    index.reset(); // the orders are made anew when they are needed
}

void TableFiles::make_safe(const std::string& path)
{
    const std::string stem = path.substr(0, path.rfind('.'));
    for (const std::string& name : {path, real_path(stem + ".dbt"), real_path(stem + ".cdx-wal")})
        if (::access(name.c_str(), F_OK) == 0)
            DiskFile{name}.flush();
}

}
