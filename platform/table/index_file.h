// The orders of one table on disk: an SQLite database, a table of places for each order.
#pragma once

#include "platform/table/places.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// Declared here so that users of this header do not need SQLite's own.
struct sqlite3;
struct sqlite3_stmt;

namespace dorva::detail {

// Owns the connection and its statements, hence no copies. Orders count from zero and are not
// checked: each must be below the number given to the constructor.
class IndexFile {
public:
    IndexFile(std::string path, std::size_t orders);
    ~IndexFile();
    IndexFile(const IndexFile&) = delete;
    IndexFile& operator=(const IndexFile&) = delete;

    bool fresh() const { return fresh_; } // it has just been made and holds nothing

    // Finds the first place at or after the bound, while before() stays strictly below it; place
    // is written only when the answer is true.
    bool from(std::size_t order, std::string_view bound, std::string& place);
    bool before(std::size_t order, std::string_view bound, std::string& place);
    // Counts from low up to, but not including, high.
    std::size_t count(std::size_t order, std::string_view low, std::string_view high);

    void begin();
    void commit();
    void add(std::size_t order, std::string_view place);
    void remove(std::size_t order, std::string_view place);

private:
    struct Statements {
        sqlite3_stmt *from = nullptr, *before = nullptr, *count = nullptr, *add = nullptr, *remove = nullptr;
    };
    void run(const char* sql);
    sqlite3_stmt* prepared(sqlite3_stmt*& kept, const char* before_table, std::size_t order, const char* behind);
    bool first_place(sqlite3_stmt* statement, std::string_view bound, std::string& place);
    void change(sqlite3_stmt* statement, std::string_view place);
    [[noreturn]] void fail();

    std::string path_;
    sqlite3* database_ = nullptr;
    std::vector<Statements> statements_;
    // Settled in the constructor, and still true after places have been added.
    bool fresh_ = false;
};

}
