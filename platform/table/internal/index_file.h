// The orders of one table on disk: an SQLite database, a table of places for each order.
#pragma once

#include "platform/table/errors.h"
#include "platform/table/internal/table_change.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace dorva::detail {

// The file is missing, damaged or no index, or the system refuses it. It can be made anew.
class IndexError : public TableError {
public:
    enum class Cause { content, system };
    IndexError(const std::string& path, const std::string& why, Cause cause = Cause::content);

    Cause cause;
};

class IndexFile {
public:
    struct State {
        std::string orders;     // how their keys are made
        std::uint32_t keys = 0; // see TableState
        friend bool operator==(const State&, const State&) = default;
    };

    // An existing file. Whatever is wrong with it is an IndexError, now or when it is met.
    explicit IndexFile(const std::string& path);

    State state();
    std::uint32_t keys(); // a read like those below

    // Reads see the file as it was at the first of them, until rest().
    bool from(std::size_t order, std::string_view bound, std::string& place);
    bool before(std::size_t order, std::string_view bound, std::string& place);
    std::size_t count(std::size_t order, std::string_view low, std::string_view high);
    void rest();

    void apply(const TableChange& told); // nothing happens unless the index holds the keys that it starts from

    // Makes all orders anew. When this process is `alone`, the file is replaced, and one of another program kept aside; otherwise
    // others have it open, and only its content is replaced. `tell` gives the places of one order to `add`, sorted.
    using Add = std::function<void(std::string_view place)>;
    using Tell = std::function<void(std::size_t order, const Add& add)>;
    static void make(const std::string& path, bool alone, const State& state, std::size_t orders, const Tell& tell);
    static bool discard(const std::string& path); // which nobody has open; false when there is no file of ours

private:
    struct Finished {
        void operator()(sqlite3* database) const;
        void operator()(sqlite3_stmt* statement) const;
    };
    using Statement = std::unique_ptr<sqlite3_stmt, Finished>;
    struct Order {
        Statement from, before, count, count_few, count_all, add, remove;
        std::string walked; // the place that `from` or `before` gave last; it can go on from there
        sqlite3_stmt* walks = nullptr;
        bool begins_well = false; // its first place has been looked at
    };

    void run(const char* sql);
    void run(Statement& kept, const char* sql);
    sqlite3_stmt* prepared(Statement& kept, std::string_view pattern, std::size_t order = 0);
    Order& order(std::size_t number);
    void begin_reading();
    void expect_sound(std::string_view place) const;
    Order& read(std::size_t number);
    bool seek(Order& order, sqlite3_stmt* statement, std::string_view bound, std::string& place);
    bool step(Order& order, sqlite3_stmt* statement, std::string_view bound, std::string& place);
    std::size_t count(sqlite3_stmt* statement, std::string_view low, std::string_view high);
    void change(sqlite3_stmt* statement, std::string_view place);
    [[noreturn]] void fail();

    std::string path_;
    std::unique_ptr<sqlite3, Finished> database_; // outlives its statements
    std::vector<Order> orders_;
    Statement begin_, begin_writing_, end_, keys_, next_keys_;
    bool reading_ = false;
};

}
