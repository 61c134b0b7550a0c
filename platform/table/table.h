// A table object is a cursor: one record of a dBase table, which its orders and ranges move. All cursors on one file
// share one open file. A function that only looks something up makes its own cursor and has nothing to put back:
//
//     table::Rozrach base{rozrach};
//     if (base.by_number.seek(p_przds, p_zkld, kier, symbol, number)) ...
#pragma once

#include "platform/global.h"
#include "platform/table/order.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace dorva {

// Where a table lies. Cursors of enterprise tables follow the current enterprise by themselves.
enum class Home {
    main,
    enterprise,
    either,    // main or enterprise, as TableSurroundings::enterprise_has_own says
    temporary, // empty at first, gone with its last cursor, seen by this process alone
};

namespace detail {
struct Cursor;
}

// Every table derives from it. A file that is made in several layouts has a name for each: "FAPODM1", "FAPODM1#4".
//
//     struct Kasa : Table {
//         explicit Kasa(std::string_view folder = {}); // these three are defined by a line of tables/tables.cpp
//         Kasa(const Kasa& other);
//         ~Kasa() override;
//         TextField przeds{this, "przeds", 4};
//         Order by_name{this, 2, "nazwa", {przeds, nazwa}, Collation::polish};
//     };
class Table {
public:
    Table(std::string_view name, Home home, std::string_view folder = {}); // a folder overrides the home
    Table(const Table& other);                                             // a cursor of its own on the same record
    Table& operator=(const Table&) = delete;
    virtual ~Table();

    // Position. Past the end, and in an empty table, the cursor is on no record: every field reads as blank there.
    bool go(RecordNumber number); // reaches deleted records too
    void leave();                 // to no record
    RecordNumber number() const;
    bool at_record() const { return number() != 0; }
    bool deleted() const;
    void refresh();            // reads the record anew
    std::size_t count() const; // records that are not deleted
    Range all();               // in record order

    // For temporary tables only; all others are changed through a Transaction.
    void append(); // a blank record, and the cursor on it
    void erase();

    // A detached cursor is a record in memory: forms edit it, it is never stored by itself.
    //     auto edited = detached(kontrahe);  ...  kontrahe.take(edited);
    void detach();
    void clear();                          // blank fields, detached cursors only
    void take(const Table& other);         // values of all fields that both tables have, by name
    bool equals(const Table& other) const; // in all fields that both have

    Field* field(std::string_view name); // any letter case; null when the table has none
    const Field* field(std::string_view name) const;
    const std::vector<Field*>& fields() const;

    std::string_view name() const;
    std::string path() const;      // of the .dbf
    std::uint64_t changes() const; // grows whenever any station has changed the table

private:
    friend struct detail::Cursor;
    std::unique_ptr<detail::Cursor> cursor_;
};

template <class Row> Row detached(const Row& record)
{
    Row copy{record};
    copy.detach();
    return copy;
}

// Opens the tables, and tells the user which one cannot be opened. A table also opens when it is first used, but a failure
// then is a TableError that ends the program; so a screen calls this first.
bool open_tables(std::initializer_list<Table*> tables);

// Reads share a look: they show all tables as they were at the first of them, however long a report takes. This ends the
// look, so that the next read sees what other stations have changed. The console calls it before it waits for a key; a
// program that waits for other stations in any other way calls it itself.
void look_anew();

// Closes all tables, so that files can be copied or removed, or another enterprise be opened.
void close_tables();

}
