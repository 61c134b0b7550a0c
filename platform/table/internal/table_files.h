// The files of one table as anybody can write them who has the turn, whatever he knows of its fields.
#pragma once

#include "platform/table/internal/dbase.h"
#include "platform/table/internal/disk_file.h"
#include "platform/table/internal/file_view.h"
#include "platform/table/internal/index_file.h"

#include <memory>
#include <string>

namespace dorva::detail {

class TableFiles {
public:
    explicit TableFiles(const std::string& path); // of the .dbf, as the disk has it

    bool read_record(std::uint64_t offset, char* target, std::size_t length); // false when it is not there

    std::string companion(std::string_view extension) const; // the file beside it that the disk has in whatever letter case

    DiskFile records;
    std::unique_ptr<DiskFile> memos;  // when it has any
    std::unique_ptr<IndexFile> index; // when it is in use

    TableHeader header();
    RecordNumber count(const TableHeader& header) const; // of the records that are there, whatever the header says
    // No other program has changed the table since it was written last.
    bool as_written(const TableHeader& header) const;
    void apply(const TableChange& change, std::int64_t time);
    static void make_safe(const std::string& path); // on the disk itself

private:
    std::uint64_t reads_before_view_;
    std::unique_ptr<FileView> view_;
};

}
