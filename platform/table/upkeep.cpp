/*
 * Creates, packs, reindexes and removes table files. Work that must not meet other users of a
 * table goes through alone_with(), which closes this program's tables, takes the sole use of the
 * file, and gives it up when the work returns; pack() and reindex() open the table again
 * afterwards. As closing throws inside an open change, these functions belong outside one. A
 * TableError caught here becomes a message and a failed result. discard_indexes() goes through a
 * whole folder instead and locks table by table.
 */
#include "platform/table/upkeep.h"

#include "platform/files/files.h"
#include "platform/table/errors.h"
#include "platform/table/internal/locks.h"
#include "platform/table/internal/open_table.h"

#include <filesystem>

#include <unistd.h>

namespace dorva {

using detail::Cursor;
using detail::DiskFile;
using detail::Station;
using detail::TableChange;
using detail::TableFiles;

namespace {

// What `work` says about the table's files, which nobody else has open meanwhile; false when that cannot be.
template <class Work> bool alone_with(const Table& table, Work work)
{
    try {
        close_tables();
        Station::own().join();
        TableFiles files{real_path(Cursor::of(table).meant_path())};
        // The work runs only if the lock is granted at once; a refusal gives false without a
        // question or message.
        return files.records.hold(detail::use_lock, 1, DiskFile::Hold::alone) && work(files);
    } catch (const TableError& failure) {
        report_failure(failure.what());
        return false;
    }
}

}

bool create_table(Table& table)
{
    const Cursor& cursor = Cursor::of(table);
    try {
        const std::string path = cursor.meant_path();
        if (file_exists(path))
            return open_tables({&table});
        // The path loses its last three letters and keeps the dot: "KASA.dbf" becomes "KASA.dbt".
        // The memo file comes first, so a failure between the two never leaves a .dbf without it,
        // and the next call starts over.
        if (cursor.shape->has_memos())
            DiskFile::create(real_path(path.substr(0, path.size() - 3) + "dbt"), detail::empty_memo_file());
        DiskFile::create(real_path(path), detail::empty_table(*cursor.shape));
        return true;
    } catch (const TableError& failure) {
        report_failure(failure.what());
        return false;
    }
}

// Moves the living records together in their old order and drops the deleted ones. Records behind
// a deleted one get smaller numbers, so numbers remembered from before no longer fit.
bool pack(Table& table)
{
    const auto pack_files = [](TableFiles& files) {
        const Station::Turn turn{Station::own()};
        Station::own().settle();
        const detail::TableHeader header = files.header();
        // The state in the header counts only if the files are untouched since it was written;
        // otherwise the records are counted and that result is adopted.
        const detail::TableState before =
            files.untouched(header) ? header.state : files.adopt(files.count(header), header.state.keys);
        const std::string path = Station::own().told_path(files.records.path());
        TableChange change{path, header.length, header.record_length, before, {0, detail::new_stamp(before.stamp), before.keys}};
        const std::string all = files.records.read(header.length, std::size_t{header.record_length} * before.records);
        const auto record = [&](RecordNumber number) {
            // Numbers begin at 1: with records of 50 bytes, number 3 starts at byte 100. The views
            // point into `all`, which must stay unchanged until the write is over.
            return std::string_view{all}.substr(std::size_t{number - 1} * header.record_length, header.record_length);
        };
        RecordNumber& kept = change.after.records;
        // `kept` is the new record count as well as the next place. With four records and the
        // second deleted, 1 stays, 3 moves to 2, 4 moves to 3, and the count ends at 3. A record
        // that keeps its number is not written.
        for (RecordNumber number = 1; number <= before.records; ++number)
            if (record(number)[0] != '*' && ++kept != number)
                change.records.push_back({kept, record(kept), record(number)});
        if (change.packs())
            Station::own().write({change});
        return true;
    };
    return alone_with(table, pack_files) && open_tables({&table});
}

Reindexed reindex(Table& table)
{
    const std::string path = Cursor::of(table).meant_path();
    // Kept apart from the result of alone_with(), so that an index that could not be removed is
    // told from a table that could not be had alone.
    bool is_removed = false;
    const auto remove_index = [&](TableFiles&) {
        is_removed = remove_files(path.substr(0, path.size() - 3) + "cdx*");
        return true;
    };
    if (!alone_with(table, remove_index))
        return Reindexed::table_in_use;
    if (!is_removed)
        return Reindexed::index_stays;
    return open_tables({&table}) ? Reindexed::done : Reindexed::unreadable;
}

// In a Turn, because a station that finishes another's change writes to an index without holding it open.
Lines discard_indexes(std::string_view folder)
{
    namespace fs = std::filesystem;
    close_tables();
    Lines discarded;
    std::error_code failure;
    // On an error the iterator becomes the end, so an unreadable folder gives an empty list and no
    // exception.
    fs::recursive_directory_iterator entry{real_path(folder), fs::directory_options::skip_permission_denied, failure};
    for (; entry != end(entry); entry.increment(failure)) {
        const fs::path& path = entry->path();
        if (lower(path.extension().string()) != ".cdx")
            continue;
        const std::string table = real_path(fs::path{path}.replace_extension(".dbf").string());
        // symlink_status() does not follow links, so a table that is a link is passed over, as is
        // one that cannot be written to.
        if (!fs::is_regular_file(fs::symlink_status(table, failure)) || ::access(table.c_str(), W_OK) != 0)
            continue;
        Station::own().join();
        // Taken anew for each table, so other stations get their turns in between. The lock lies
        // on the .dbf, not on the index; if it is refused, the index stays and the table is not
        // listed.
        const Station::Turn turn{Station::own()};
        const DiskFile records{table};
        if (records.hold(detail::index_lock, 1, DiskFile::Hold::alone) && detail::IndexFile::discard(path))
            discarded.push_back(table);
    }
    return discarded;
}

bool make_index(Table& table)
{
    try {
        Cursor::of(table).opened().index();
        return true;
    } catch (const TableError& failure) {
        report_failure(failure.what());
        return false;
    }
}

// A table that does not exist counts as removed. The .dbf goes last, since its presence is what
// the first check looks for: if the index or memo file stays, a later call tries again.
bool remove_table(Table& table)
{
    const std::string path = Cursor::of(table).meant_path(), stem = path.substr(0, path.size() - 3);
    return !file_exists(path) || alone_with(table, [&](TableFiles&) {
        return remove_files(stem + "cdx*") && remove_files(stem + "dbt") && remove_files(path);
    });
}

}
