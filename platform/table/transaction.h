// A change is whole or did not happen.
//
// Ask the user first; then lock, read the records again, write and commit. Follow-up work is a change of its own.
// Nothing reaches a shared table before commit(); the program itself sees its new values and keys at once. A process
// that dies inside commit() has made the whole change or none of it; when commit() returns true, the change is on disk.
#pragma once

#include "platform/table/table.h"

namespace dorva {
namespace detail {
struct Change;
}

enum class Refused { asks, silent }; // when another station holds a lock: ask the user whether to wait, or just fail

// A Transaction inside another joins it: its commit() only says that the inner part is done, and an inner one that
// ends without commit() undoes the whole. An open one must not wait for a key, except in the question about a refused lock.
class Transaction {
public:
    Transaction();
    ~Transaction(); // without commit() nothing has happened
    Transaction(const Transaction&) = delete;
    Transaction& operator=(const Transaction&) = delete;

    // Locks for this change. A refused lock is tried again, then the user is asked whether to go on. False when the user
    // gives up or the record has been deleted meanwhile. A locked record shows what is on disk now.
    [[nodiscard]] bool lock(Table& table, Refused refused = Refused::asks); // the cursor's record
    [[nodiscard]] bool lock(Table& table, RecordNumber number, Refused refused = Refused::asks);
    // Nobody else changes the table or adds to it.
    [[nodiscard]] bool lock_all(Table& table, Refused refused = Refused::asks);
    // As lock_all, and no other station may have the table open.
    [[nodiscard]] bool lock_out(Table& table, Refused refused = Refused::asks);

    // Adds a blank record and puts the cursor on it. No other station adds to this table until the change ends, so a free
    // number that is looked up after this call stays free.
    [[nodiscard]] bool append(Table& table);

    void erase(Table& table); // the cursor's record, locked before; the cursor stays on it

    // False, with a message, when the disk refuses, a number has outgrown its field, or a file has been replaced since it was
    // opened. Then nothing has happened.
    [[nodiscard]] bool commit();

    static bool open(); // inside a change?

private:
    detail::Change& change() const;

    bool outermost_;
    bool done_ = false;
};

// A step of a change. False: a lock is refused, and the change must not go on.
[[nodiscard]] bool erase_all(Transaction& change, Range records, Refused refused = Refused::asks);

// Whole changes of the cursor's record. False when nothing has happened; the user knows why, unless the refusal is silent.
//     change_record(vehicle, [&] { vehicle.pojemnosc = chosen; })
bool change_record(Table& table, const std::function<void()>& write);
bool erase_record(Table& table, Refused refused = Refused::asks);

// Reserves a table for one station, so that two do not edit the same thing at once; it may surround a form. Within one
// program every further reservation of the table is granted.
//
// Once it is granted, the cursor shows its record as it is now, so copies for a form are made afterwards. It is refused, with a
// message unless silent, when another station has deleted that record since the cursor read it.
class Reservation {
public:
    explicit Reservation(Table& table, Refused refused = Refused::asks);
    static Reservation of_table(const Table& table,
                                Refused refused = Refused::asks); // for work on other records than the cursor's
    // Only the cursor's record: other stations may reserve other ones meanwhile, but not the table.
    static Reservation of_record(Table& table, Refused refused = Refused::asks);
    Reservation(const Reservation&) = delete;
    Reservation& operator=(const Reservation&) = delete;
    explicit operator bool() const { return held_ != nullptr; }

private:
    explicit Reservation(std::shared_ptr<void> held) : held_{std::move(held)} {}
    Reservation(Table& table, RecordNumber record, Refused refused);

    std::shared_ptr<void> held_;
};

}
