// The files of one table. The station that has the turn can write them without knowing the table's fields.
#pragma once

#include "platform/table/internal/dbase.h"
#include "platform/table/internal/disk_file.h"
#include "platform/table/internal/file_view.h"
#include "platform/table/internal/index_file.h"

#include <memory>
#include <span>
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

    void expect_in_place() const; // throws when records or memos have been replaced, moved or removed since they were opened

    TableHeader header();
    RecordNumber count(const TableHeader& header) const; // of the records that are there, whatever the header says

    // Whether the file has been left alone since our last write, by its time. A false alarm costs no more than an adoption.
    bool untouched(const TableHeader& header) const;
    // Gives a file that is new, copied, restored or changed by another program a stamp that no entry of the journal knows.
    TableState adopt(RecordNumber count, std::uint32_t keys);
    void vouch_for(const TableState& state); // writes the header so that the file counts as untouched

    void apply(const TableChange& change);
    void redo(std::span<const TableChange> run); // each change begins where the one before ends; see journal.h
    void flush();

private:
    void write_state(const TableState& state); // without vouching for it
    void write_memos(const TableChange& change);
    void write_end(const TableChange& change);
    void update_index(std::span<const TableChange> changes);
    void redo_record(std::uint64_t offset, std::span<const std::string_view> versions);

    std::uint64_t reads_before_view_;
    std::unique_ptr<FileView> view_;
};

}
