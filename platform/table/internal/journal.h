// The journal of the installation: a change stands in it whole, and safe on the disk, before any table shows a part of it.
#pragma once

#include "platform/table/internal/disk_file.h"

#include <atomic>
#include <cstdint>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>

namespace dorva::detail {

class Journal {
public:
    using Position = std::uint64_t; // grows for ever

    // When the machine has been started anew, all that stands in the journal is to be applied again.
    explicit Journal(const std::string& path);
    ~Journal();
    Journal(const Journal&) = delete;
    Journal& operator=(const Journal&) = delete;

    Position begin() const { return head_->begin.load(std::memory_order_acquire); }
    Position end() const { return head_->end.load(std::memory_order_acquire); }
    Position applied() const { return head_->applied.load(std::memory_order_acquire); } // the tables show all up to here

    struct Entry {
        std::string text;
        std::int64_t time; // nanoseconds
    };
    // The change that begins here, and moves on to the next; none when it has been overwritten.
    std::optional<Entry> read(Position& at) const;
    std::int64_t last_time() const { return last_time_; } // of a journal that is applied again

    // One station writes at a time; the others wait.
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
    void write(const Entry& change); // it is on the disk afterwards
    void forget_unfinished();        // what a station died over before anybody could know of it
    void set_applied(Position position) { head_->applied.store(position, std::memory_order_release); }

    bool full() const;
    void start_anew();      // when the tables themselves are safe on the disk
    bool last_user() const; // no other station has it open

private:
    struct Head { // shared by all stations
        char kind[8];
        char machine_start[40];
        std::atomic<Position> begin, end, applied, former_begin;
        std::atomic<bool> writing;
    };
    struct EntryHead;
    std::uint64_t offset(Position position) const;
    void make_room(std::uint64_t end);
    void look_through();

    DiskFile file_;
    Head* head_;
    std::uint64_t size_ = 0; // at least that many bytes are in the file
    std::int64_t last_time_ = 0;
};

}
