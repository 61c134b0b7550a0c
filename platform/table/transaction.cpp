/*
 * Gathers the changes of several tables and stores them together, or drops them all. Locking joins
 * a table to the one open change of the process and takes a copy of the record; commit() of the
 * outermost Transaction collects these copies from the tables and hands them to the station in a
 * single write. Inner transactions share the same change and can only spoil it, so they must end
 * before the outermost. Reservations stand apart from this: they are locks on a table's file,
 * which last as long as somebody holds the returned pointer.
 */
#include "platform/table/transaction.h"

#include "platform/files/files.h"
#include "platform/table/errors.h"
#include "platform/table/internal/locks.h"
#include "platform/table/internal/open_table.h"

#include <algorithm>
#include <deque>
#include <map>
#include <stdexcept>

namespace dorva {

using detail::Cursor;
using detail::DiskFile;
using detail::insist;
using detail::OpenTable;

namespace detail {

// The tables are owned here, so one stays alive until the change ends even if its cursors go
// first. Nothing in this code takes `undone` back once it is set.
struct Change {
    std::vector<std::shared_ptr<OpenTable>> tables;
    bool undone = false; // by an inner transaction

    OpenTable& join(Table& table)
    {
        // opened() must come first, since it may attach the cursor to another file. A table is
        // listed once however many cursors join it, so its changes are collected once.
        OpenTable& opened = Cursor::of(table).opened();
        if (std::ranges::find(tables, &opened, &std::shared_ptr<OpenTable>::get) == tables.end())
            tables.push_back(Cursor::of(table).file);
        return opened;
    }
};

}

namespace {

std::unique_ptr<detail::Change> open_change;

// Does nothing when all tables are temporary, as they have no file. The turn is taken and the
// station settled before the changes are told, so that they rest on a finished state. `kept` is a
// deque because adding to its end leaves earlier texts in place, and it must outlive the write.
void store(const std::vector<std::shared_ptr<OpenTable>>& tables)
{
    if (std::ranges::all_of(tables, &OpenTable::temporary))
        return;
    detail::Station& station = detail::Station::own();
    const detail::Station::Turn turn{station};
    station.settle();
    std::deque<std::string> kept;
    std::vector<detail::TableChange> changes;
    for (const auto& table : tables)
        if (auto change = table->told_change(kept))
            changes.push_back(*std::move(change));
    if (!changes.empty())
        station.write(changes);
}

std::string refusal(const Table& table, Text why)
{
    return "Tabela "_t + std::string{table.name()} + why;
}

constexpr Text in_use = " jest ux`ywana na innym stanowisku."_t, reserved = " jest zarezerwowana na innym stanowisku."_t,
               record_in_use = ": rekord jest zmieniany na innym stanowisku."_t;

bool is_alive(const Table& table)
{
    return table.at_record() && !table.deleted();
}

void report_deleted(const Table& table, Refused refused)
{
    if (refused == Refused::asks)
        report_failure(refusal(table, ": rekord zostal` skasowany na innym stanowisku."_t));
}

// The reservation lasts while anybody keeps the result; null when it is refused. Without a record, it is that of the table.
std::shared_ptr<void> reserve(const Table& table, RecordNumber record, Refused refused)
{
    static std::map<std::string, std::weak_ptr<DiskFile>> files; // one holds all reservations of a table
    const Cursor& cursor = Cursor::of(table);
    if (cursor.home == Home::temporary)
        return std::make_shared<char>();
    const std::string path = real_path(cursor.meant_path());
    // The map holds weak pointers, so the file lives only as long as its reservations, and a
    // further one in this program shares it.
    auto file = files[path].lock();
    if (!file)
        files[path] = file = std::make_shared<DiskFile>(path);
    const std::uint64_t bytes = record == 0 ? detail::record_lock_count : 1;
    const bool granted = insist([&] { return file->hold(detail::reservations + record, bytes, DiskFile::Hold::alone); },
                                refusal(table, record == 0 ? reserved : record_in_use), refused);
    look_anew(); // to see what the previous holder of the reservation has written
    return granted ? file : nullptr;
}

void end_change(OpenTable::Ended how)
{
    // Moved out first: open() is already false while the tables forget their part, and the change
    // itself is freed at the end of this function.
    const auto ended = std::move(open_change);
    for (const auto& table : ended->tables)
        table->forget(how);
}

}

Transaction::Transaction() : outermost_{!open_change}
{
    if (outermost_)
        open_change = std::make_unique<detail::Change>();
}

// Leaving the scope by a return or an exception undoes the change. An inner transaction cannot
// undo anything itself, so it marks the change, and the outermost commit() then stores nothing.
Transaction::~Transaction()
{
    if (done_)
        return;
    if (outermost_)
        end_change(OpenTable::Ended::undone);
    else
        open_change->undone = true;
}

detail::Change& Transaction::change() const
{
    if (done_)
        throw std::logic_error{"this change has ended"};
    return *open_change;
}

bool Transaction::lock(Table& table, Refused refused)
{
    return lock(table, table.number(), refused);
}

// A record already in the change needs no second lock. Otherwise the order is lock, check that the
// number exists, take the record, look at its deletion mark; reading before locking could show a
// state that another station is about to replace.
bool Transaction::lock(Table& table, RecordNumber number, Refused refused)
{
    if (change().undone || number == 0)
        return false;
    OpenTable& opened = change().join(table);
    const auto stand_on_record = [&] { return table.number() == number || table.go(number); };
    if (opened.changed(number))
        return stand_on_record();
    const auto lock = [&] { return opened.lock(number); };
    if (!lock() && !insist(lock, refusal(table, record_in_use), refused))
        return false;
    // Noted before the record is taken. Only a deletion of the record that the cursor showed as
    // living is reported; a deleted record reached by number alone just gives false.
    const bool seen = table.number() == number && !table.deleted();
    if (!opened.exists(number))
        return false;
    if (opened.take(number).now[0] != '*')
        return stand_on_record();
    if (seen)
        report_deleted(table, refused);
    return false;
}

bool Transaction::lock_all(Table& table, Refused refused)
{
    if (change().undone)
        return false;
    OpenTable& opened = change().join(table);
    return insist([&] { return opened.lock_all(); }, refusal(table, in_use), refused);
}

bool Transaction::lock_out(Table& table, Refused refused)
{
    // Sole use is asked for only after the table is locked; lock_all() also turns away a change
    // that is already undone.
    return lock_all(table, refused) && insist([&] { return change().join(table).use_alone(); }, refusal(table, in_use), refused);
}

bool Transaction::append(Table& table)
{
    if (change().undone)
        return false;
    OpenTable& opened = change().join(table);
    // Number 0 is no record, so its lock stands for adding to the table.
    const auto lock = [&] { return opened.lock(0); };
    if (!lock() && !insist(lock, refusal(table, ": inne stanowisko dopisuje rekordy."_t), Refused::asks))
        return false;
    return table.go(opened.append());
}

void Transaction::erase(Table& table)
{
    // `changed` is set only while the cursor stands on a record held by a change, so it shows that
    // lock() or append() came before.
    if (!Cursor::of(table).changed)
        throw std::logic_error{"a record of " + std::string{table.name()} + " is erased without a lock"};
    Cursor::of(table).file->erase(table.number());
}

// An inner commit() stores nothing and only tells whether the change is still whole. The outermost
// one stores; a std::runtime_error on the way turns the change into an undone one, and its text is
// kept for later.
bool Transaction::commit()
{
    detail::Change& committed = change();
    if (!outermost_) {
        done_ = true;
        return !committed.undone;
    }
    bool well = !committed.undone;
    std::string failure;
    try { // a ProgramEnd, while the user is asked whether to wait, leaves the undoing to the destructor
        if (well)
            store(committed.tables);
    } catch (const std::runtime_error& error) {
        well = false;
        failure = error.what();
    }
    // Set before the change is ended, so the destructor does not end it a second time. The failure
    // is reported after that, when no change is open any more.
    done_ = true;
    end_change(well ? OpenTable::Ended::stored : OpenTable::Ended::undone);
    if (!failure.empty())
        report_failure(failure);
    detail::Station::own().report_damage();
    return well;
}

bool Transaction::open()
{
    return open_change != nullptr;
}

// After a refusal the records erased so far are still part of the change; the caller must leave it
// without commit() to get them back.
bool erase_all(Transaction& change, Range records, Refused refused)
{
    while (records.next()) {
        if (!change.lock(records.table(), refused))
            return false;
        change.erase(records.table());
    }
    return true;
}

// `write` runs only under the lock, and an exception from it undoes the change. Inside an outer
// Transaction a refused lock spoils the outer change too, because the inner one then ends without
// commit(). The same holds for erase_record().
bool change_record(Table& table, const std::function<void()>& write)
{
    Transaction change;
    if (!change.lock(table))
        return false;
    write();
    return change.commit();
}

bool erase_record(Table& table, Refused refused)
{
    Transaction change;
    if (!change.lock(table, refused))
        return false;
    change.erase(table);
    return change.commit();
}

Reservation::Reservation(Table& table, Refused refused) : Reservation{table, 0, refused} {}

Reservation::Reservation(Table& table, RecordNumber record, Refused refused) : held_{reserve(table, record, refused)}
{
    if (!held_ || !table.at_record())
        return;
    Cursor::of(table).opened(); // a cursor leaves the record of an enterprise that is no longer the current one
    // Compared before and after the refresh: a record that was alive and is now deleted or gone
    // costs the reservation. One that was already deleted when the cursor read it does not.
    const bool seen = is_alive(table);
    table.refresh();
    if (seen && !is_alive(table)) {
        held_.reset();
        report_deleted(table, refused);
    }
}

Reservation Reservation::of_table(const Table& table, Refused refused)
{
    // Calls reserve() directly, so the cursor is neither refreshed nor checked for a deleted
    // record.
    return Reservation{reserve(table, 0, refused)};
}

Reservation Reservation::of_record(Table& table, Refused refused)
{
    return Reservation{table, table.number(), refused};
}

}
