#include "platform/table/internal/station.h"

#include "platform/files/files.h"
#include "platform/table/errors.h"
#include "platform/table/internal/locks.h"
#include "platform/table/internal/open_table.h"

#include <algorithm>
#include <filesystem>
#include <optional>
#include <set>
#include <utility>

namespace dorva::detail {

namespace {

// Whether the journal's name for a table leads to a .dbf below the main folder. The system would end a name at a zero.
bool is_recoverable(std::string_view told)
{
    return !told.starts_with('/') && told.find("..") == told.npos && told.find('\0') == told.npos &&
           lower(told).ends_with(".dbf");
}

}

Station& Station::own()
{
    static Station station;
    return station;
}

Station::Station()
{
    main_folder(); // lives longer than what closes the tables
}

Station::~Station()
{
    close_tables();
}

// Lists make thousands of cursors, so the disk is asked for a path only while its table is closed.
std::shared_ptr<OpenTable> Station::table(const std::string& path, TableShape& shape)
{
    std::weak_ptr<OpenTable>& known = asked_for_[main_folder() + path];
    if (auto table = known.lock(); table && table->files())
        return table;
    const std::string on_disk = std::filesystem::path{real_path(path)}.lexically_normal();
    auto& table = tables_[on_disk];
    if (!table)
        table = std::make_shared<OpenTable>(on_disk, shape);
    known = table;
    return table;
}

// A walk through all enterprises would open more files than a process may have. They open again by themselves.
void Station::close_unused()
{
    constexpr std::ptrdiff_t kept = 40;
    const auto unused = [](const auto& table) { return table.second.use_count() == 1 && table.second->files(); };
    if (std::ranges::count_if(tables_, unused) > kept)
        for (const auto& table : tables_)
            if (unused(table))
                table.second->close();
}

void Station::close_tables()
{
    end_look();
    for (const auto& [path, table] : tables_)
        table->close();
    std::erase_if(tables_, [](const auto& table) { return table.second.use_count() == 1; }); // an office has many
    asked_for_.clear();
    if (journal_)
        leave();
}

void Station::join()
{
    if (journal_ && folder_ == main_folder())
        return;
    close_tables();
    folder_ = main_folder();
    journal_ = std::make_unique<Journal>(real_path(folder_ + "dziennik.jrn"));
    try {
        const Journal::Turn turn{*journal_};
        finish();
        followed_ = journal_->end();
    } catch (const std::exception&) {
        journal_.reset();
        throw;
    }
    report_damage();
}

// The last station leaves tables that are safe on the disk and an empty journal.
void Station::leave()
{
    try {
        if (journal_->leave() && journal_->head_holds() && !journal_->empty() && journal_->applied() == journal_->end()) {
            begin_round();
            journal_->give_back_room();
        }
    } catch (const std::exception&) { // the journal keeps it all for the next station
    }
    journal_.reset();
}

std::string Station::told_path(const std::string& path) const
{
    return path.starts_with(folder_) ? path.substr(folder_.size()) : path;
}

std::string Station::path_on_disk(std::string_view told) const
{
    return told.starts_with('/') ? std::string{told} : folder_ + std::string{told};
}

// Looks

void Station::look()
{
    if (!looking_)
        begin_look();
}

void Station::begin_look()
{
    end_look();
    follow_applied();
    look_ = followed_;
    looking_ = true;
}

void Station::follow_applied()
{
    if (looking_)
        return;
    if (journal_->applied() != journal_->end())
        finish_if_abandoned();
    const Journal::Position applied = journal_->applied();
    followed_ = std::min(followed_, applied);
    follow(applied);
}

void Station::end_look()
{
    looking_ = false;
    for (const auto& [path, table] : tables_)
        table->end_look();
}

void Station::renew_look()
{
    if (!looking_ || look_ != journal_->end())
        begin_look();
}

bool Station::see_newest()
{
    const Journal::Position end = journal_->end();
    if (!insist([&] { return journal_->applied() >= end || finish_if_abandoned(); }, {}, Refused::silent, long_moment))
        return false;
    renew_look();
    return true;
}

void Station::follow(Journal::Position end)
{
    while (followed_ != end) {
        const auto entry = journal_->read(followed_);
        if (!entry)
            return lose_track();
        tell_tables(changes_in(*entry));
    }
}

void Station::tell_tables(const std::vector<TableChange>& changes)
{
    for (const TableChange& change : changes)
        if (const auto table = tables_.find(path_on_disk(change.path)); table != tables_.end())
            table->second->follow(change, looking_);
}

void Station::catch_up(OpenTable& table)
{
    for (Journal::Position at = look_; looking_ && at != followed_;) {
        const auto entry = journal_->read(at);
        if (!entry)
            return lose_track();
        for (const TableChange& change : changes_in(*entry))
            if (path_on_disk(change.path) == table.path())
                table.follow(change, looking_);
    }
}

// Others have written more than the journal keeps.
void Station::lose_track()
{
    end_look();
    followed_ = journal_->applied();
    for (const auto& [path, table] : tables_)
        table->read_header();
}

// Writing

Station::Turn::Turn(Station& station) : turn_{*station.journal_}
{
    station.journal_->expect_in_place();
    station.finish();
    station.follow(station.journal_->end());
}

void Station::settle()
{
    if (look_ != journal_->end())
        end_look();
}

void Station::write(const std::vector<TableChange>& changes)
{
    if (journal_->full())
        begin_round();
    const bool look_is_newest = look_ == journal_->end();
    journal_->write(text_of(changes));
    try { // it has happened, whatever comes now: whoever looks next goes on with it
        for (const TableChange& change : changes)
            apply(change);
        journal_->set_applied(journal_->end());
    } catch (const std::exception&) {
        return end_look();
    }
    const bool looking = std::exchange(looking_, looking_ && !look_is_newest); // the newest look includes the change
    tell_tables(changes);
    looking_ = looking;
    followed_ = journal_->end();
    if (look_is_newest)
        look_ = followed_;
}

void Station::apply(const TableChange& change)
{
    const std::string path = path_on_disk(change.path);
    const auto open = tables_.find(path);
    std::optional<TableFiles> opened_now;
    TableFiles& files = open != tables_.end() && open->second->files() ? *open->second->files() : opened_now.emplace(path);
    files.apply(change);
    if (!is_recoverable(change.path))
        files.flush();
}

void Station::begin_round()
{
    flush_tables(journal_->newest_round().entries);
    journal_->begin_round(journal_->end());
}

void Station::flush_tables(const std::vector<std::string>& entries) const
{
    std::set<std::string_view> paths;
    for (const std::string& entry : entries)
        for (const TableChange& change : changes_in(entry))
            paths.insert(change.path);
    for (const std::string_view path : paths)
        if (is_recoverable(path) && file_exists(path_on_disk(path)))
            TableFiles{real_path(path_on_disk(path))}.flush();
}

// Recovery, by the rule in journal.h

// False when a living station has the turn.
bool Station::finish_if_abandoned()
{
    const Journal::Turn turn{*journal_, std::try_to_lock};
    if (turn)
        finish();
    return static_cast<bool>(turn);
}

void Station::finish()
{
    if (!journal_->head_holds())
        return recover();
    journal_->forget_unfinished();
    for (Journal::Position at = journal_->applied(); at != journal_->end(); journal_->set_applied(at)) {
        const auto entry = journal_->read(at);
        if (!entry) {
            damage_met_ = true;
            return recover();
        }
        redo({*entry});
    }
}

// The next round begins at the time of day in nanoseconds, which no position has reached even if the head has lost count.
void Station::recover()
{
    journal_->flush(); // a dead station may not have
    const Journal::Round round = journal_->newest_round();
    redo(round.entries);
    flush_tables(round.entries);
    journal_->begin_round(std::max<Journal::Position>(round.end, nanoseconds_now()));
    journal_->give_back_room();
    damage_met_ |= round.has_gaps;
}

void Station::redo(const std::vector<std::string>& entries)
{
    std::map<std::string_view, std::vector<TableChange>> runs;
    for (const std::string& entry : entries) {
        std::vector<TableChange> changes = changes_in(entry);
        damage_met_ |= changes.empty();
        for (TableChange& change : changes) {
            std::vector<TableChange>& run = runs[change.path];
            if (!run.empty() && run.back().after != change.before)
                run.clear();
            run.push_back(std::move(change));
        }
    }
    for (const auto& [path, run] : runs)
        if (!is_recoverable(path))
            damage_met_ = true;
        else if (file_exists(path_on_disk(path)))
            TableFiles{real_path(path_on_disk(path))}.redo(run);
}

void Station::report_damage()
{
    if (std::exchange(damage_met_, false))
        report_failure("Dziennik zmian byl` uszkodzony. Nalex`y sprawdzic`, czy ostatnie zmiany danych sa` kompletne."_t);
}

}
