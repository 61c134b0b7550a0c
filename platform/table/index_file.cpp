/*
 * Keeps the places of each order in an SQLite table of its own, o0, o1 and so on, as blobs that
 * are also the primary key. SQLite compares blobs byte by byte, so places sort as plain strings
 * do. Questions and changes prepare their statement on first use, keep it in statements_, and
 * bind, step and reset it each time. Changes between begin() and commit() form one transaction.
 */
#include "platform/table/index_file.h"

#include "platform/table/errors.h"

#include <sqlite3.h>

namespace dorva::detail {

IndexFile::IndexFile(std::string path, std::size_t orders) : path_{std::move(path)}, statements_(orders)
{
    // Without a mutex of its own the connection may serve only one thread at a time.
    if (sqlite3_open_v2(path_.c_str(), &database_, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_NOMUTEX, nullptr))
        fail();
    run("PRAGMA journal_mode=WAL");
    run("PRAGMA synchronous=OFF"); // it can always be made again
    sqlite3_stmt* count = nullptr;
    sqlite3_prepare_v2(database_, "SELECT count(*) FROM sqlite_schema", -1, &count, nullptr);
    fresh_ = sqlite3_step(count) == SQLITE_ROW && sqlite3_column_int(count, 0) == 0;
    sqlite3_finalize(count);
    // Without a rowid the rows lie sorted in the primary key's own tree, and a search needs no
    // second index.
    if (fresh_)
        for (std::size_t i = 0; i < orders; ++i)
            run(("CREATE TABLE o" + std::to_string(i) + "(place BLOB PRIMARY KEY) WITHOUT ROWID").c_str());
}

IndexFile::~IndexFile()
{
    // sqlite3_close() refuses while statements are left, so they go first; finalizing a null one
    // does nothing.
    for (const Statements& kept : statements_)
        for (sqlite3_stmt* statement : {kept.from, kept.before, kept.count, kept.add, kept.remove})
            sqlite3_finalize(statement);
    sqlite3_close(database_);
}

void IndexFile::fail()
{
    throw TableError{"Bl`a`d pliku indekso`w "_t + from_utf8(path_) + ": " + sqlite3_errmsg(database_)};
}

void IndexFile::run(const char* sql)
{
    if (sqlite3_exec(database_, sql, nullptr, nullptr, nullptr) != SQLITE_OK)
        fail();
}

// The SQL is built only while the slot is null, so a slot must stay with one order and one text. A
// table name cannot be bound, hence the pasted number: from() on order 2 reads from o2.
sqlite3_stmt* IndexFile::prepared(sqlite3_stmt*& kept, const char* before_table, std::size_t order, const char* behind)
{
    if (!kept) {
        const std::string sql = before_table + ("o" + std::to_string(order)) + behind;
        if (sqlite3_prepare_v3(database_, sql.c_str(), -1, SQLITE_PREPARE_PERSISTENT, &kept, nullptr) != SQLITE_OK)
            fail();
    }
    return kept;
}

bool IndexFile::first_place(sqlite3_stmt* statement, std::string_view bound, std::string& place)
{
    // SQLite keeps the pointer, not a copy; the bytes must live until the step is done.
    sqlite3_bind_blob(statement, 1, bound.data(), static_cast<int>(bound.size()), SQLITE_STATIC);
    const int outcome = sqlite3_step(statement);
    // The blob belongs to the statement and is gone after the reset, so it is copied first.
    // Without a row, place stays as it was.
    if (outcome == SQLITE_ROW)
        place.assign(static_cast<const char*>(sqlite3_column_blob(statement, 0)),
                     static_cast<std::size_t>(sqlite3_column_bytes(statement, 0)));
    else if (outcome != SQLITE_DONE)
        fail();
    sqlite3_reset(statement);
    return outcome == SQLITE_ROW;
}

bool IndexFile::from(std::size_t order, std::string_view bound, std::string& place)
{
    return first_place(prepared(statements_[order].from, "SELECT place FROM ", order, " WHERE place>=? ORDER BY place"), bound,
                       place);
}

bool IndexFile::before(std::size_t order, std::string_view bound, std::string& place)
{
    return first_place(prepared(statements_[order].before, "SELECT place FROM ", order, " WHERE place<? ORDER BY place DESC"),
                       bound, place);
}

std::size_t IndexFile::count(std::size_t order, std::string_view low, std::string_view high)
{
    sqlite3_stmt* statement = prepared(statements_[order].count, "SELECT count(*) FROM ", order, " WHERE place>=? AND place<?");
    sqlite3_bind_blob(statement, 1, low.data(), static_cast<int>(low.size()), SQLITE_STATIC);
    sqlite3_bind_blob(statement, 2, high.data(), static_cast<int>(high.size()), SQLITE_STATIC);
    // count(*) gives a row even for an empty range, so anything else is an error.
    if (sqlite3_step(statement) != SQLITE_ROW)
        fail();
    const auto count = static_cast<std::size_t>(sqlite3_column_int64(statement, 0));
    sqlite3_reset(statement);
    return count;
}

void IndexFile::begin()
{
    // Takes the write lock at once, so that a busy database shows here and not between two
    // changes.
    run("BEGIN IMMEDIATE");
}

void IndexFile::commit()
{
    run("COMMIT");
}

void IndexFile::change(sqlite3_stmt* statement, std::string_view place)
{
    sqlite3_bind_blob(statement, 1, place.data(), static_cast<int>(place.size()), SQLITE_STATIC);
    if (sqlite3_step(statement) != SQLITE_DONE)
        fail();
    sqlite3_reset(statement);
}

void IndexFile::add(std::size_t order, std::string_view place)
{
    // A place that is there already is left alone and is no error.
    change(prepared(statements_[order].add, "INSERT OR IGNORE INTO ", order, " VALUES(?)"), place);
}

void IndexFile::remove(std::size_t order, std::string_view place)
{
    change(prepared(statements_[order].remove, "DELETE FROM ", order, " WHERE place=?"), place);
}

}
