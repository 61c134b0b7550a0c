// One table as this process has it open: what all its cursors share.
#pragma once

#include "platform/table/cursor.h"
#include "platform/table/dbase.h"
#include "platform/table/disk_file.h"
#include "platform/table/index_file.h"
#include "platform/table/places.h"

#include <memory>
#include <set>
#include <string>
#include <unordered_map>
#include <vector>

namespace dorva::detail {

// A record of the open change. Those of a temporary table stay that for ever.
struct Changed {
    std::string was; // on disk; empty for a new record
    std::string now;
    Memos memos;
    bool written = false;
    bool placed = false; // `before` and `places` are known: the orders of the disk no longer count for this record
    std::vector<std::string> before, places;
};

class OpenTable : public std::enable_shared_from_this<OpenTable> {
public:
    OpenTable(std::string path, TableShape& shape); // no path: a temporary table
    ~OpenTable();

    const std::string& path() const { return path_; }
    bool temporary() const { return path_.empty(); }

    void open(const Table& sample);
    void close();

    std::uint64_t version() const { return version_; }
    RecordNumber last_record(); // deleted ones included
    bool exists(RecordNumber record) { return record >= 1 && record <= last_record(); }
    bool read(RecordNumber record, std::string& characters); // what is on disk
    std::string memo(const Cursor& cursor, std::uint16_t field);

    void enter(Cursor& cursor);
    void leave(Cursor& cursor);
    Changed* changed(RecordNumber record);

    // The open change.
    bool lock(RecordNumber first, std::uint64_t count); // of records; 0 is the place of new ones
    bool lock_all();
    Changed& take(RecordNumber record); // shows what is on disk now
    RecordNumber append();
    void touch(RecordNumber record); // its characters were changed
    void erase(RecordNumber record);
    void store();  // writes all that was changed
    void forget(); // ends the change, stored or not

    Places& order(std::size_t index); // the one behind the last: record order
    std::string place_in(std::size_t order, std::string_view record, RecordNumber number);

private:
    friend class InstalledPlaces;
    friend class RecordPlaces;
    void place_changed();
    void build_orders();
    void see_new_records();
    const Table* reader(const PartShape& part, std::string_view record);

    std::string path_;
    TableShape& shape_;
    std::unique_ptr<DiskFile> records_, memos_;
    std::unique_ptr<IndexFile> index_;
    TableHeader header_{};

    std::vector<Cursor*> cursors_;
    std::unordered_map<RecordNumber, Changed> changes_;
    std::vector<RecordNumber> touched_;
    RecordNumber added_ = 0;
    std::vector<std::shared_ptr<Places>> orders_;
    std::vector<std::pair<decltype(KeyPart::copy), std::unique_ptr<Table>>> readers_;
    std::uint64_t version_ = 0;
};

void close_all_tables();
std::shared_ptr<OpenTable> open_table_at(const std::string& path, TableShape& shape);

}
