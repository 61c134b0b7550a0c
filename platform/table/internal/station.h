// This process among the stations that use the tables of the installation: its open tables, the journal, and the look.
//
// A look shows all tables as they were after a whole number of changes, however others go on changing them: what they
// replace meanwhile stands in the journal. It lasts over a burst of reads, until the program waits, locks or commits.
#pragma once

#include "platform/table/internal/journal.h"
#include "platform/table/internal/table_change.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace dorva::detail {

class OpenTable;
struct TableShape;

class Station {
public:
    static Station& own();
    ~Station();

    // All spellings of a path lead to the same table.
    std::shared_ptr<OpenTable> table(const std::string& path, TableShape& shape);
    void close_tables(); // what fails here is left to the next station
    void close_unused(); // when they have become many
    void join();         // the stations of this installation, before a table is opened; finishes what a dead one has left

    void look();           // before a read
    void follow_applied(); // outside a look: the open tables learn what has been done to them
    // Call it after a read. True when another station has written meanwhile, so that the read may have shown newer data than the
    // look. The look has then taken note of them, and the read is to be repeated.
    bool others_wrote()
    {
        std::atomic_thread_fence(std::memory_order_acquire);
        return looking_ && journal_->end() != followed_ && (follow(journal_->end()), true);
    }
    void end_look();
    void renew_look(); // when anything has been written since it began
    // A new look, with all that the former holders of a lock have done; false while a station does not finish its change.
    bool see_newest();
    void catch_up(OpenTable& table); // shows a table that was opened during a look as the look shows the others

    // One station writes at a time, and knows then what the others have done.
    class Turn {
    public:
        explicit Turn(Station& station);

    private:
        Journal::Turn turn_;
    };
    // Call it in a Turn: from then on reads show the newest state, on which a change is built.
    void settle();
    void write(const std::vector<TableChange>& changes); // all or nothing; a TableError when the disk refuses

    void report_damage(); // that recovery has met; outside a Turn, since the user has to answer

    std::string told_path(const std::string& path) const; // as the journal names a table

private:
    Station();
    void begin_look();
    void leave();
    void finish();
    bool finish_if_abandoned();
    void recover();
    void redo(const std::vector<std::string>& entries);
    void flush_tables(const std::vector<std::string>& entries) const;
    void begin_round();
    void apply(const TableChange& change);
    void follow(Journal::Position end);
    void tell_tables(const std::vector<TableChange>& changes);
    void lose_track();
    std::string path_on_disk(std::string_view told) const;

    std::map<std::string, std::shared_ptr<OpenTable>, std::less<>> tables_; // by their paths on the disk
    std::map<std::string, std::weak_ptr<OpenTable>> asked_for_;             // by the main folder and the path as asked for
    std::string folder_;
    std::unique_ptr<Journal> journal_;
    Journal::Position followed_ = 0;
    bool looking_ = false;
    Journal::Position look_ = 0; // the look shows the changes up to here
    bool damage_met_ = false;
};

}
