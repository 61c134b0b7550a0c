// The journal of the installation: a change stands in it whole, and safe on the disk, before any table shows a part of it.
//
// The rule of recovery:
//  1. A change gives a table a new random stamp. The table's header holds it; the entry names the old stamp and the new one.
//  2. The first station to open the journal redoes all of it; a later one only what a dead station has left unapplied.
//  3. A table is redone only when it bears a stamp of its last unbroken run of entries, and straight to the end of that run.
//  4. An index takes an entry only when it holds the keys that the entry starts from; else it is built anew.
//  5. Entries are given up only after their tables have been flushed, so recovery may be cut short and repeated at will.
//  6. Anybody who can write to the folder can forge an entry, so only a .dbf below the main folder is ever redone.
#pragma once

#include "platform/table/internal/disk_file.h"
#include "platform/table/internal/file_view.h"

#include <atomic>
#include <cstdint>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace dorva::detail {

class Journal {
public:
    using Position = std::uint64_t; // grows for ever

    // The journal is written in rounds of this many bytes, each over the one before.
    static inline std::uint64_t round_size = 8 << 20;

    explicit Journal(const std::string& path);

    Position end() const { return head_->end.load(std::memory_order_acquire); }
    Position applied() const { return head_->applied.load(std::memory_order_acquire); } // the tables show all up to here
    bool empty() const { return end() == begin(); }
    bool full() const { return end() - begin() > round_size; }

    // The entry that begins at a position, which moves on to the next; none when it is overwritten or damaged.
    std::optional<std::string> read(Position& at) const;

    // One station writes at a time. The others wait, then ask their user; a TableError when the user gives up.
    class Turn {
    public:
        explicit Turn(const Journal& journal);
        Turn(const Journal& journal, std::try_to_lock_t);
        ~Turn();
        Turn(const Turn&) = delete;
        Turn& operator=(const Turn&) = delete;
        explicit operator bool() const { return mine_; }

    private:
        const Journal& journal_;
        bool mine_;
    };

    // True when no other station has the journal open. None can open it then, which is as good as a Turn.
    bool leave();

    // Throws when the file has been removed, replaced or emptied: other stations no longer meet this one in it.
    void expect_in_place() const;

    // All that follows needs the Turn.

    // False when the positions above mean nothing: no running station has kept them, or they are damaged.
    bool head_holds();

    struct Round {
        std::vector<std::string> entries;
        Position end = 0;
        bool has_gaps = false; // entries that were safe on the disk cannot be read
    };
    Round newest_round() const; // as the file itself tells it, whatever has become of the head

    void write(std::string_view entry); // it is safe on the disk afterwards
    void forget_unfinished();           // an entry whose station died before anybody could know of it
    void set_applied(Position position) { head_->applied.store(position, std::memory_order_release); }
    void flush() const { file_.flush(); }

    // These give up all entries, whose tables must have been flushed.
    void begin_round(Position first);
    void give_back_room();

private:
    struct Head {                        // the first bytes of the file, in the memory of all stations
        std::atomic<std::uint64_t> seal; // a sum of `begin`
        std::atomic<Position> begin, end, applied, former_begin;
        std::atomic<std::uint8_t> writing, unattended;
    };

    Position begin() const { return head_->begin.load(std::memory_order_acquire); }
    bool sealed() const;
    void expect_head() const;
    void make_room(std::uint64_t end);

    DiskFile file_;
    SharedPage page_{file_};
    Head* const head_ = static_cast<Head*>(page_.bytes());
    std::uint64_t size_ = 0; // of the file when it was last asked
};

}
