/*
 * Runs SQL for the benchmarks through the SQLite C API; a failed open, execution, preparation or
 * step fails a demand. A Statement is prepared once and used many times: with or with_texts binds
 * its parameters, next moves to a row, and text or money reads that row, so a column is read only
 * after next has returned true.
 */
#include "bench/sqlite.h"

#include "bench/bench.h"
#include "platform/files/files.h"

#include <sqlite3.h>

namespace dorva::bench {

Database::Database(std::string_view file)
{
    sqlite3* opened = nullptr;
    demand(sqlite3_open(real_path(file).c_str(), &opened) == SQLITE_OK);
    // sqlite3_close_v2 puts off the real closing until the last statement is finalised, so a
    // Statement may outlive its Database.
    database_.reset(opened, sqlite3_close_v2);
}

void Database::run(const std::string& sql)
{
    demand(sqlite3_exec(database_.get(), sql.c_str(), nullptr, nullptr, nullptr) == SQLITE_OK);
}

Statement::Statement(Database& database, const std::string& sql)
{
    sqlite3_stmt* prepared = nullptr;
    demand(sqlite3_prepare_v2(database.database_.get(), sql.c_str(), -1, &prepared, nullptr) == SQLITE_OK);
    statement_.reset(prepared, sqlite3_finalize);
}

Statement& Statement::with(const std::vector<Field*>& values)
{
    // A statement that has been stepped takes no new bindings until it is reset.
    sqlite3_reset(statement_.get());
    // SQLite counts parameters from 1, but the columns of a row from 0.
    for (int place = 1; const Field* value : values)
        if (value->type() == 'N')
            sqlite3_bind_int64(statement_.get(), place++, round2(number_from(value->as_text())).grosze());
        else
            bind(place++, value->as_text());
    return *this;
}

Statement& Statement::with_texts(std::initializer_list<std::string_view> values)
{
    sqlite3_reset(statement_.get());
    for (int place = 1; const std::string_view value : values)
        bind(place++, value);
    return *this;
}

void Statement::bind(int place, std::string_view text)
{
    // SQLITE_TRANSIENT makes SQLite copy the bytes at once, so the text may be a temporary.
    sqlite3_bind_text(statement_.get(), place, text.data(), static_cast<int>(text.size()), SQLITE_TRANSIENT);
}

bool Statement::next()
{
    const int outcome = sqlite3_step(statement_.get());
    demand(outcome == SQLITE_ROW || outcome == SQLITE_DONE);
    return outcome == SQLITE_ROW;
}

std::string Statement::text(int column) const
{
    return {reinterpret_cast<const char*>(sqlite3_column_text(statement_.get(), column)),
            static_cast<std::size_t>(sqlite3_column_bytes(statement_.get(), column))};
}

Money Statement::money(int column) const
{
    return Money::from_grosze(sqlite3_column_int64(statement_.get(), column));
}

}
