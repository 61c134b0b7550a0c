#include "platform/files/files.h"
#include "platform/table/errors.h"
#include "platform/table/open_table.h"
#include "platform/table/transaction.h"

namespace dorva {

using detail::Cursor;
using detail::DiskFile;

bool create_table(Table& table)
{
    const Cursor& cursor = Cursor::of(table);
    try {
        const std::string path = cursor.meant_path();
        if (file_exists(path))
            return open_tables({&table});
        if (cursor.shape->has_memos())
            DiskFile::create(real_path(path.substr(0, path.size() - 3) + "dbt"), detail::empty_memo_file());
        DiskFile::create(real_path(path), detail::empty_table(*cursor.shape));
        return true;
    } catch (const TableError& failure) {
        if (table_surroundings().report)
            table_surroundings().report(failure.what());
        return false;
    }
}

bool pack(Table& table)
{
    const Cursor& cursor = Cursor::of(table);
    const std::string path = cursor.meant_path();
    {
        const DiskFile file{real_path(path)};
        const detail::TableHeader header = detail::read_header(file, *cursor.shape);
        std::string kept = file.read(0, header.length);
        RecordNumber records = 0;
        for (RecordNumber number = 0; number < header.records; ++number) {
            const std::string record =
                file.read(header.length + std::uint64_t{number} * header.record_length, header.record_length);
            if (record[0] != '*') {
                kept += record;
                ++records;
            }
        }
        kept.replace(4, 4, detail::little_endian(records, 4));
        close_tables();
        if (!write_file(path, kept + detail::end_mark))
            return false;
    }
    return remove_files(path.substr(0, path.size() - 3) + "cdx*") && open_tables({&table});
}

bool remove_table(Table& table)
{
    close_tables();
    const std::string stem = Cursor::of(table).meant_path().substr(0, Cursor::of(table).meant_path().size() - 3);
    return remove_files(stem + "cdx*") && remove_files(stem + "dbt") && remove_files(stem + "dbf");
}

bool copy_table(Table& from, Table& to)
{
    Transaction change;
    Range records = from.all();
    while (records.next()) {
        if (!change.append(to))
            return false;
        to.take(from);
    }
    return change.commit();
}

}
