// What a Table object holds.
#pragma once

#include "platform/table/internal/shape.h"
#include "platform/table/table.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace dorva::detail {

class OpenTable;
struct Changed;

// By field, what the characters of a record have no room for: memos, and numbers that are too wide and stand there as stars.
using Memos = std::map<std::uint16_t, std::string>;

// Only the steps of a walk may get a record that was read ahead; who names a record, or locks it, asks the file.
enum class Reading { single, in_walk };

struct Cursor {
    Cursor(Table& table, TableShape& shape, Home home, std::string_view folder)
        : table{&table}, shape{&shape}, home{home}, folder{folder}
    {
    }
    static Cursor& of(const Table& table) { return *table.cursor_; }

    // The open table that the cursor means now: the current enterprise may have changed.
    OpenTable& opened();
    std::string meant_path() const;
    bool stand_on(RecordNumber record, Reading reading = Reading::single);
    void leave();
    void attach(std::shared_ptr<OpenTable> other);
    std::string_view characters() const { return {record ? record : blanks.data(), shape->record_length}; }

    static const std::string blanks; // what a cursor on no record shows

    Table* table;
    TableShape* shape;
    Home home;
    std::string folder;
    std::shared_ptr<OpenTable> file;
    std::string attached_path; // that was meant when it was attached to the file
    RecordNumber number = 0;
    const char* record = nullptr; // its characters; null: no record
    Changed* changed = nullptr;   // the record's entry in the open change
    std::string own;              // a copy of what is on disk
    Memos memos;                  // of a detached cursor
    bool detached = false;
    std::uint16_t fields_told = 0, orders_told = 0;
    bool told_otherwise = false; // a struct of the same name has other fields
    std::vector<Field*> fields;
};

}
