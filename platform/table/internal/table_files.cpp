#include "platform/table/internal/table_files.h"

#include "platform/files/files.h"
#include "platform/table/errors.h"

#include <algorithm>
#include <map>

#include <unistd.h>

namespace dorva::detail {

namespace {

// A header keeps a time in steps of 65 microseconds, which come round after three days.
constexpr std::uint32_t steps_of(std::int64_t nanoseconds)
{
    return static_cast<std::uint32_t>(nanoseconds >> 16);
}

constexpr std::uint32_t time_to_write = steps_of(600'000);
constexpr std::uint32_t time_tolerance = steps_of(1'500'000'000); // some disks and archives keep whole seconds only

std::uint64_t offset_of(RecordNumber number, const TableChange& change)
{
    return change.header_length + std::uint64_t{number - 1} * change.record_length;
}

// A write that was cut short leaves a mixture of the record's versions, or zeros. Any other byte is another program's work.
bool is_foreign(std::string_view record, std::span<const std::string_view> versions)
{
    if (record.size() < versions.back().size() || record.find('\0') != record.npos || record[0] == end_mark)
        return false;
    for (std::size_t i = 0; i < record.size(); ++i)
        if (std::ranges::none_of(versions, [&](std::string_view version) { return version[i] == record[i]; }))
            return true;
    return false;
}

}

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

void TableFiles::expect_in_place() const
{
    records.expect_in_place();
    if (memos)
        memos->expect_in_place();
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
    const std::uint64_t size = std::max<std::uint64_t>(records.size(), header.length);
    const std::uint64_t fitting = header.record_length == 0 ? 0 : (size - header.length) / header.record_length;
    if (fitting < header.state.records)
        throw TableError{"Tabela "_t + from_utf8(records.path()) + " jest uszkodzona: powinna miec` "_t +
                         std::to_string(header.state.records) + " rekordo`w, a zostal`o "_t + std::to_string(fitting) +
                         ". Trzeba ja` odtworzyc` z kopii."_t};
    const auto is_record = [&](RecordNumber number) {
        char mark = end_mark;
        records.read(header.length + std::uint64_t{number - 1} * header.record_length, &mark, 1);
        return mark == ' ' || mark == '*';
    };
    RecordNumber count = header.state.records;
    while (count < fitting && is_record(count + 1))
        ++count;
    return count;
}

// The file is not asked while the header's moment still lies ahead. Once asked, the system keeps its time to the nanosecond,
// which costs the next change a second write to the disk.
bool TableFiles::untouched(const TableHeader& header) const
{
    return header.written_by != 0 && (header.written_by - steps_of(nanoseconds_now()) <= time_to_write ||
                                      header.written_by - steps_of(records.time()) <= time_tolerance);
}

// The first flush comes before the old stamp is gone, since the journal cannot mend the table afterwards.
TableState TableFiles::adopt(RecordNumber count, std::uint32_t keys)
{
    const TableState state{count, new_stamp(header().state.stamp), keys};
    flush();
    write_state(state);
    records.flush();
    records.flush_name();
    return state;
}

void TableFiles::write_state(const TableState& state)
{
    const TableHeader old = header();
    write_header(records, {state, old.length, old.record_length, 0});
}

// Only its owner may set the time of a file, so the header names a moment just ahead, by which this write will be over.
void TableFiles::vouch_for(const TableState& state)
{
    TableHeader written = header();
    written.state = state;
    for (std::uint32_t ahead = time_to_write; ahead < time_tolerance; ahead *= 4) {
        written.written_by = steps_of(nanoseconds_now()) + ahead;
        write_header(records, written);
        if (untouched(written))
            return;
    }
}

void TableFiles::apply(const TableChange& change)
{
    write_memos(change);
    for (const TableChange::Record& record : change.records)
        records.write(offset_of(record.number, change), record.now);
    if (change.after.records != change.before.records)
        write_end(change);
    if (change.packs()) // its records have new numbers: an adoption will find the keys
        write_state(change.after);
    else
        vouch_for(change.after);
    update_index({&change, 1});
}

// After a power cut each sector may be as any change of the run has left it, whichever of them the header names.
void TableFiles::redo(std::span<const TableChange> run)
{
    const TableHeader found = header();
    const TableChange& last = run.back();
    const auto next = std::ranges::find(run, found.state.stamp, [](const TableChange& change) { return change.before.stamp; });
    const TableState& seen = next != run.end() ? next->before : last.after;
    if (found.state.stamp != seen.stamp || found.state.keys != seen.keys || found.state.records < seen.records)
        return;

    std::map<RecordNumber, std::vector<std::string_view>> versions;
    for (const TableChange& change : run) {
        write_memos(change);
        for (const TableChange::Record& record : change.records) {
            if (!record.was.empty())
                versions[record.number].push_back(record.was);
            versions[record.number].push_back(record.now);
        }
    }
    for (const auto& [number, of_record] : versions)
        if (number <= last.after.records)
            redo_record(offset_of(number, last), of_record);

    TableState state = last.after;
    if (found.state.records > std::max(seen.records, state.records)) // another program has added some
        state.records = found.state.records;
    else
        write_end(last);
    write_state(state);
    update_index(run);
}

void TableFiles::redo_record(std::uint64_t offset, std::span<const std::string_view> versions)
{
    const std::string record = records.read(offset, versions.back().size());
    if (record != versions.back() && !is_foreign(record, versions))
        records.write(offset, versions.back());
}

void TableFiles::write_memos(const TableChange& change)
{
    if (change.memos.empty())
        return;
    if (!memos)
        memos = std::make_unique<DiskFile>(companion(".dbt"));
    for (const TableChange::Memo& memo : change.memos)
        memos->write(memo.offset, memo.bytes);
    memos->write(0, little_endian((memos->size() + memo_block - 1) / memo_block, 4)); // the next free block
}

void TableFiles::write_end(const TableChange& change)
{
    const std::uint64_t end = offset_of(change.after.records + 1, change);
    if (change.packs())
        records.shorten(end);
    records.write(end, {&end_mark, 1});
}

// An index that fails stays behind its table. Every station notices that before it reads, and builds the index anew.
void TableFiles::update_index(std::span<const TableChange> changes)
{
    try {
        std::unique_ptr<IndexFile> opened;
        for (const TableChange& change : changes) {
            if (change.places.empty())
                continue;
            if (!index && !opened)
                opened = std::make_unique<IndexFile>(companion(".cdx"));
            (index ? index : opened)->apply(change);
        }
    } catch (const IndexError&) {
        index.reset();
    }
}

void TableFiles::flush()
{
    records.flush();
    for (const std::string& name : {companion(".dbt"), companion(".cdx-wal")})
        if (::access(name.c_str(), F_OK) == 0)
            DiskFile{name}.flush();
}

}
