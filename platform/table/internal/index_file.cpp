#include "platform/table/internal/index_file.h"

#include "platform/files/files.h"
#include "platform/table/internal/disk_file.h"
#include "platform/table/internal/places.h"

#include <cerrno>
#include <filesystem>
#include <utility>

#include <sqlite3.h>
#include <unistd.h>

namespace dorva::detail {

namespace fs = std::filesystem;

namespace {

constexpr int application = 0x444F5256; // tells our files from others of SQLite
constexpr Text damaged = "plik jest uszkodzony"_t;

fs::file_status status_of(const std::string& path) // of a link itself
{
    std::error_code failure;
    return fs::symlink_status(path, failure);
}

bool is_ours(const std::string& path)
{
    if (!fs::is_regular_file(status_of(path)))
        return false;
    const std::string head = DiskFile{path}.read(0, 100);
    return head.starts_with("SQLite format 3") && head.size() == 100 && head.substr(68, 4) == "DORV";
}

bool exists(const std::string& path)
{
    return fs::exists(status_of(path));
}

void remove_with_parts(const std::string& path)
{
    for (const char* part : {"", "-wal", "-shm", "-journal"})
        ::unlink((path + part).c_str());
}

// SQLite refuses links in all parts of a path or in none, and folders may be links.
std::string in_true_folder(const fs::path& path)
{
    std::error_code failure;
    const fs::path folder = fs::canonical(path.parent_path(), failure);
    return failure ? path : folder / path.filename();
}

// A rollback journal that lies beside an index can name any file, which SQLite then deletes with the rights of this operator.
// This variant of its file system deletes only parts of indexes.
const char* guarded_file_system()
{
    static sqlite3_vfs* const usual = sqlite3_vfs_find(nullptr);
    static sqlite3_vfs guarded = *usual;
    if (guarded.xDelete == usual->xDelete) {
        guarded.zName = "dorva";
        guarded.xDelete = [](sqlite3_vfs*, const char* path, int flushed) {
            const std::string name = lower(path);
            const bool is_part = name.ends_with(".cdx-wal") || name.ends_with(".cdx-journal");
            return is_part ? usual->xDelete(usual, path, flushed) : SQLITE_OK;
        };
        sqlite3_vfs_register(&guarded, false);
    }
    return guarded.zName;
}

std::string_view text(sqlite3_stmt* statement, int column)
{
    return {static_cast<const char*>(sqlite3_column_blob(statement, column)),
            static_cast<std::size_t>(sqlite3_column_bytes(statement, column))};
}

void bind(sqlite3_stmt* statement, int number, std::string_view bytes, sqlite3_destructor_type keep = SQLITE_STATIC)
{
    sqlite3_bind_blob64(statement, number, bytes.empty() ? "" : bytes.data(), bytes.size(), keep);
}

// A statement about the places of one order, whose table stands for the "%".
std::string sql(std::string_view pattern, std::size_t order)
{
    return replaced(std::string{pattern}, "%", "o" + std::to_string(order));
}

}

IndexError::IndexError(const std::string& path, const std::string& why, Cause cause)
    : TableError{"Bl`a`d pliku indekso`w "_t + from_utf8(path) + ": " + why + '.'}, cause{cause}
{
}

void IndexFile::Finished::operator()(sqlite3* database) const
{
    sqlite3_close(database);
}

void IndexFile::Finished::operator()(sqlite3_stmt* statement) const
{
    sqlite3_finalize(statement);
}

IndexFile::IndexFile(const std::string& path) : path_{path}
{
    sqlite3* opened = nullptr;
    const int outcome =
        sqlite3_open_v2(in_true_folder(path_).c_str(), &opened,
                        SQLITE_OPEN_READWRITE | SQLITE_OPEN_NOMUTEX | SQLITE_OPEN_NOFOLLOW, guarded_file_system());
    database_.reset(opened);
    if (outcome != SQLITE_OK)
        fail();
    sqlite3_busy_timeout(database_.get(), 10'000);
    run("PRAGMA synchronous=NORMAL"); // it is whole at any time; what the disk loses of it the journal keeps
    run("PRAGMA wal_autocheckpoint=4000");
    run("PRAGMA cache_size=-16000");
    for (const char* part : {"-wal", "-shm"})
        share_with_operators(path_ + part);
}

void IndexFile::fail()
{
    const auto refusal = [&](const std::string& why) { return IndexError{path_, why, IndexError::Cause::system}; };
    switch (const int code = sqlite3_errcode(database_.get())) {
    case SQLITE_ERROR: // a table is missing
    case SQLITE_CORRUPT:
    case SQLITE_NOTADB:
        throw IndexError{path_, std::string{damaged}};
    case SQLITE_BUSY:
        throw refusal("blokuje go inny program");
    case SQLITE_FULL:
        throw refusal(reason(ENOSPC));
    case SQLITE_PERM:
    case SQLITE_READONLY:
        throw refusal(reason(EACCES));
    default:
        int error = sqlite3_system_errno(database_.get());
        if (error == 0 && code == SQLITE_IOERR) // the reason of a failed commit stays with the file
            sqlite3_file_control(database_.get(), nullptr, SQLITE_FCNTL_LAST_ERRNO, &error);
        throw refusal(error != 0 ? reason(error) : "nr " + std::to_string(code));
    }
}

void IndexFile::run(const char* sql)
{
    if (sqlite3_exec(database_.get(), sql, nullptr, nullptr, nullptr) != SQLITE_OK)
        fail();
}

sqlite3_stmt* IndexFile::prepared(Statement& kept, std::string_view pattern, std::size_t order)
{
    if (!kept) {
        sqlite3_stmt* made = nullptr;
        if (sqlite3_prepare_v3(database_.get(), sql(pattern, order).c_str(), -1, SQLITE_PREPARE_PERSISTENT, &made, nullptr) !=
            SQLITE_OK)
            fail();
        kept.reset(made);
    }
    return kept.get();
}

void IndexFile::run(Statement& kept, const char* sql)
{
    sqlite3_stmt* statement = prepared(kept, sql);
    const int outcome = sqlite3_step(statement);
    sqlite3_reset(statement);
    if (outcome != SQLITE_DONE)
        fail();
}

IndexFile::State IndexFile::state()
{
    Statement once;
    sqlite3_stmt* statement = prepared(once, "SELECT orders, keys FROM state");
    if (sqlite3_step(statement) != SQLITE_ROW)
        fail();
    return {std::string{text(statement, 0)}, static_cast<std::uint32_t>(sqlite3_column_int64(statement, 1))};
}

std::uint32_t IndexFile::keys()
{
    begin_reading();
    sqlite3_stmt* statement = prepared(keys_, "SELECT keys FROM state");
    if (sqlite3_step(statement) != SQLITE_ROW)
        fail();
    const auto keys = static_cast<std::uint32_t>(sqlite3_column_int64(statement, 0));
    sqlite3_reset(statement);
    return keys;
}

IndexFile::Order& IndexFile::order(std::size_t number)
{
    if (number >= orders_.size())
        orders_.resize(number + 1);
    return orders_[number];
}

void IndexFile::begin_reading()
{
    if (!reading_)
        run(begin_, "BEGIN");
    reading_ = true;
}

// SQLite does not notice zeros in place of its cells. They read as empty places, or as places without their record's number.
void IndexFile::expect_sound(std::string_view place) const
{
    if (place.size() < sizeof(RecordNumber) || record_in(place) == 0)
        throw IndexError{path_, std::string{damaged}};
}

// Empty places sort before all others, so no forward seek would meet those at the beginning.
IndexFile::Order& IndexFile::read(std::size_t number)
{
    begin_reading();
    Order& order = this->order(number);
    if (!order.begins_well) {
        Statement once;
        sqlite3_stmt* first = prepared(once, "SELECT place FROM % ORDER BY place LIMIT 1", number);
        if (const int outcome = sqlite3_step(first); outcome == SQLITE_ROW)
            expect_sound(text(first, 0));
        else if (outcome != SQLITE_DONE)
            fail();
        order.begins_well = true;
    }
    return order;
}

void IndexFile::rest()
{
    if (!reading_)
        return;
    for (Order& order : orders_)
        if (order.walks)
            sqlite3_reset(std::exchange(order.walks, nullptr));
    run(end_, "COMMIT");
    reading_ = false;
}

// The next place of a statement, which stays where it is: a walk goes on without seeking. A place on the wrong side of
// the bound is damage, which could send a walk round in a circle.
bool IndexFile::step(Order& order, sqlite3_stmt* statement, std::string_view bound, std::string& place)
{
    const int outcome = sqlite3_step(statement);
    if (outcome == SQLITE_ROW) {
        order.walks = statement;
        order.walked = text(statement, 0);
        expect_sound(order.walked);
        if ((order.walked >= bound) != (statement == order.from.get()))
            throw IndexError{path_, std::string{damaged}};
        place = order.walked;
        return true;
    }
    order.walks = nullptr;
    sqlite3_reset(statement);
    if (outcome != SQLITE_DONE)
        fail();
    return false;
}

bool IndexFile::seek(Order& order, sqlite3_stmt* statement, std::string_view bound, std::string& place)
{
    if (order.walks)
        sqlite3_reset(order.walks);
    bind(statement, 1, bound, SQLITE_TRANSIENT);
    return step(order, statement, bound, place);
}

// A walk that goes on after a rest() has to seek, which leaps over empty places. So it first looks at the place behind it.
bool IndexFile::from(std::size_t number, std::string_view bound, std::string& place)
{
    Order& order = read(number);
    if (std::string behind; !order.walks && bound.ends_with('\0'))
        before(number, bound, behind);
    const bool goes_on = order.walks && order.walks == order.from.get() && bound.size() == order.walked.size() + 1 &&
                         bound.back() == '\0' && bound.starts_with(order.walked);
    return goes_on ? step(order, order.walks, bound, place)
                   : seek(order, prepared(order.from, "SELECT place FROM % WHERE place>=? ORDER BY place", number), bound, place);
}

bool IndexFile::before(std::size_t number, std::string_view bound, std::string& place)
{
    Order& order = read(number);
    const bool goes_on = order.walks && order.walks == order.before.get() && bound == order.walked;
    return goes_on ? step(order, order.walks, bound, place)
                   : seek(order, prepared(order.before, "SELECT place FROM % WHERE place<? ORDER BY place DESC", number), bound,
                          place);
}

std::size_t IndexFile::count(sqlite3_stmt* statement, std::string_view low, std::string_view high)
{
    bind(statement, 1, low);
    bind(statement, 2, high);
    if (sqlite3_step(statement) != SQLITE_ROW)
        fail();
    const auto count = static_cast<std::size_t>(sqlite3_column_int64(statement, 0));
    sqlite3_reset(statement);
    return count;
}

// All places are counted by whole pages, those of a range one by one. So of a large one the few outside are counted.
std::size_t IndexFile::count(std::size_t number, std::string_view low, std::string_view high)
{
    constexpr int few = 10'000;
    constexpr std::string_view behind_all = "\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF";
    Order& order = read(number);
    sqlite3_stmt* const up_to_few =
        prepared(order.count_few, "SELECT count(*) FROM (SELECT 1 FROM % WHERE place>=? AND place<? LIMIT ?)", number);
    sqlite3_bind_int(up_to_few, 3, few);
    if (const std::size_t inside = count(up_to_few, low, high); inside < few)
        return inside;
    const std::size_t before = count(up_to_few, "", low), behind = count(up_to_few, high, behind_all);
    if (before < few && behind < few)
        return count(prepared(order.count_all, "SELECT count(*) FROM %", number), "", behind_all) - before - behind;
    return count(prepared(order.count, "SELECT count(*) FROM % WHERE place>=? AND place<?", number), low, high);
}

void IndexFile::change(sqlite3_stmt* statement, std::string_view place)
{
    bind(statement, 1, place);
    const int outcome = sqlite3_step(statement);
    sqlite3_reset(statement);
    if (outcome != SQLITE_DONE)
        fail();
}

void IndexFile::apply(const TableChange& told)
{
    rest();
    run(begin_writing_, "BEGIN IMMEDIATE");
    sqlite3_stmt* next = prepared(next_keys_, "UPDATE state SET keys=? WHERE keys=?");
    sqlite3_bind_int64(next, 1, told.after.keys);
    sqlite3_bind_int64(next, 2, told.before.keys);
    run(next_keys_, "");
    if (sqlite3_changes(database_.get()) == 1)
        for (const TableChange::Place& place : told.places) {
            Order& order = this->order(place.order);
            change(place.stays ? prepared(order.add, "INSERT OR IGNORE INTO % VALUES(?)", place.order)
                               : prepared(order.remove, "DELETE FROM % WHERE place=?", place.order),
                   place.place);
        }
    run(end_, "COMMIT");
}

bool IndexFile::discard(const std::string& path)
{
    if (!is_ours(path))
        return false;
    remove_with_parts(path);
    return true;
}

void IndexFile::make(const std::string& path, bool alone, const State& state, std::size_t orders, const Tell& tell)
{
    if (alone) {
        if (exists(path) && !is_ours(path)) {
            std::string aside = path + ".old";
            for (int i = 2; exists(aside); ++i)
                aside = path + ".old" + std::to_string(i);
            ::rename(path.c_str(), aside.c_str());
        }
        remove_with_parts(path);
        DiskFile{path, DiskFile::Missing::create}; // SQLite would let nobody else write to it
    } else if (!exists(path)) {
        throw IndexError{path, reason(ENOENT)}; // the others still work with the deleted one
    }
    {
        IndexFile file{path};
        if (alone)
            file.run("PRAGMA journal_mode=OFF; PRAGMA synchronous=OFF");
        else if (file.state().orders != state.orders)
            throw IndexError{path, "inna wersja"}; // stations of that version would not find their keys
        file.run("BEGIN IMMEDIATE");
        file.run(("PRAGMA application_id=" + std::to_string(application)).c_str());
        file.run("DROP TABLE IF EXISTS state; CREATE TABLE state(orders BLOB, keys INTEGER)");
        for (std::size_t i = 0; i < orders; ++i) {
            file.run(sql("DROP TABLE IF EXISTS %; CREATE TABLE %(place BLOB PRIMARY KEY) WITHOUT ROWID", i).c_str());
            Statement add;
            sqlite3_stmt* statement = file.prepared(add, "INSERT INTO % VALUES(?)", i);
            tell(i, [&](std::string_view place) { file.change(statement, place); });
        }
        if (alone) { // without a journal, the state must not reach the disk before the places that it vouches for
            file.run("COMMIT");
            DiskFile{path}.flush();
            file.run("BEGIN IMMEDIATE");
        }
        Statement add;
        sqlite3_stmt* statement = file.prepared(add, "INSERT INTO state VALUES(?,?)");
        sqlite3_bind_int64(statement, 2, state.keys);
        file.change(statement, state.orders);
        add.reset();
        file.run("COMMIT");
        if (alone)
            file.run("PRAGMA journal_mode=WAL");
    }
}

}
