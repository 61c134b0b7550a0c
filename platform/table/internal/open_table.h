// One table as this process has it open: what all its cursors share.
#pragma once

#include "platform/table/internal/cursor.h"
#include "platform/table/internal/installed_places.h"
#include "platform/table/internal/read_ahead.h"
#include "platform/table/internal/station.h"
#include "platform/table/internal/table_files.h"

#include <cstdint>
#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

namespace dorva::detail {

// A record of the open change. A temporary table keeps all its records like this.
struct Changed {
    std::string was; // on disk; empty for a new record
    std::string now;
    Memos memos;
    bool written = false; // changed since its places in the orders were noted
    std::string placed{}; // the characters that gave those places; none for a new record
};

class OpenTable : public std::enable_shared_from_this<OpenTable> {
public:
    OpenTable(std::string path, TableShape& shape); // no path: a temporary table

    const std::string& path() const { return path_; }
    const TableShape& shape() const { return shape_; }
    bool temporary() const { return path_.empty(); }

    void open(const Table& sample);
    void close();
    TableFiles* files() { return files_.get(); } // none while it is closed

    void look();                                       // before a read
    std::uint64_t version() const { return version_; } // grows when reads may show something new
    RecordNumber last_record();                        // deleted ones included
    bool exists(RecordNumber record) { return record >= 1 && record <= last_record(); }
    bool read(RecordNumber record, std::string& characters, Reading reading); // what is on disk
    std::string memo(const Cursor& cursor, std::uint16_t field);

    void enter(Cursor& cursor);
    void leave(Cursor& cursor);
    Changed* changed(RecordNumber record);

    // The open change.
    bool lock(RecordNumber record); // 0 is the place of new ones
    bool lock_all();
    bool use_alone();
    Changed& take(RecordNumber record); // shows what is on disk now
    RecordNumber append();
    void touch(RecordNumber record, Changed& changed); // before its characters change
    void erase(RecordNumber record);
    void spoil(const std::string& why); // it cannot be stored any more
    // What the change does to this table; call it in a Turn. `kept` holds the texts to which the result refers.
    std::optional<TableChange> told_change(std::deque<std::string>& kept);
    enum class Ended { stored, undone };
    void forget(Ended how); // the change and its locks

    // The look, see Station.
    void follow(const TableChange& change, bool looking); // written by a station; while `looking`, reads do not show it
    void end_look();
    void read_header();

    // The result keeps this object alive. The index behind the last order gives the order of the record numbers.
    std::shared_ptr<Places> order(std::size_t index);
    std::string place_in(std::size_t order, std::string_view record, RecordNumber number);
    void place_changed();
    IndexFile& index(); // made when it is missing or behind the table
    // Asks the orders on disk, and asks again when another station wrote meanwhile. A temporary table has no such orders.
    template <class Ask> auto ask_index(Ask ask) -> decltype(ask(std::declval<IndexFile&>()))
    {
        decltype(ask(std::declval<IndexFile&>())) answer{};
        if (temporary())
            return answer;
        do
            try {
                answer = ask(index());
            } catch (const IndexError&) {
                make_orders(Orders::damaged);
                answer = ask(index());
            }
        while (station_.others_wrote());
        return answer;
    }

private:
    InstalledPlaces& installed(std::size_t order) { return static_cast<InstalledPlaces&>(*orders_[order]); }
    void open_files();
    bool see_newest(bool to_append);
    TableChange change_from(const TableState& before, std::deque<std::string>& kept) const;
    void adopt_if_touched();
    void each_place(std::size_t order, RecordNumber last, const IndexFile::Add& add);
    IndexFile::State index_state(std::uint32_t keys) const;
    bool open_index(std::string* failure = nullptr);
    bool index_keeps_up();
    enum class Orders { doubtful, damaged };
    void make_orders(Orders state);
    void make_index();

    std::string path_;
    TableShape& shape_;
    Station& station_;
    std::unique_ptr<TableFiles> files_;
    std::uint16_t header_length_ = 0;
    RecordNumber records_ = 0;              // that the look shows
    TableState newest_;                     // of which this process knows
    std::vector<std::uint32_t> older_keys_; // of all states from that of the look on, without the newest
    bool index_checked_ = false;            // against the state of the look

    std::vector<Cursor*> cursors_;
    std::unordered_map<RecordNumber, Changed> changes_;
    std::unordered_map<RecordNumber, std::string> older_; // records as the look shows them; empty: not there yet
    std::vector<RecordNumber> touched_;
    RecordNumber added_ = 0;
    std::string spoilt_by_;
    int locks_ = 0;
    bool locked_whole_ = false;
    bool alone_ = false; // nobody else can open it
    std::vector<std::unique_ptr<Places>> orders_;
    bool opened_before_ = false;
    std::uint64_t version_ = 0;
    ReadAhead ahead_; // holds for one version within one look
    std::uint64_t version_ahead_ = 0;
};

}
