#include "platform/table/internal/station.h"

#include "platform/files/files.h"
#include "platform/table/errors.h"
#include "platform/table/internal/open_table.h"

#include <algorithm>
#include <chrono>
#include <set>
#include <utility>

#include <time.h>
#include <unistd.h>

namespace dorva::detail {

namespace {

constexpr std::int64_t second = 1'000'000'000;
constexpr std::int64_t longest_look = 2 * second; // a program that reads on without a pause sees others' changes too

// Good to some milliseconds, and cheap enough for every read.
std::int64_t ticks()
{
    timespec now;
    ::clock_gettime(CLOCK_MONOTONIC_COARSE, &now);
    return now.tv_sec * second + now.tv_nsec;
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
    try {
        close_tables();
    } catch (const TableError&) { // the next station finishes it
    }
}

std::shared_ptr<OpenTable> Station::table(const std::string& path, TableShape& shape)
{
    auto& table = tables_[path];
    if (!table)
        table = std::make_shared<OpenTable>(path, shape);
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
    if (journal_ && journal_->begin() != journal_->end() && journal_->last_user()) {
        const Turn turn{*this};
        make_safe();
    }
    journal_.reset();
}

void Station::join()
{
    if (!journal_ || folder_ != main_folder()) {
        close_tables();
        folder_ = main_folder();
        journal_ = std::make_unique<Journal>(real_path(folder_ + "dziennik.jrn"));
        followed_ = journal_->end();
        const Turn turn{*this};
    }
    if (!looking_) // a table opened now is to hear of all that it does not show yet
        followed_ = std::min(followed_, journal_->applied());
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
    if (!looking_ || ticks() > look_ends_)
        begin_look();
}

void Station::begin_look()
{
    end_look();
    if (journal_->applied() != journal_->end())
        if (const Journal::Turn turn{*journal_, std::try_to_lock}; turn)
            finish();
    const Journal::Position applied = journal_->applied();
    followed_ = std::min(followed_, applied);
    follow(applied);
    look_ = followed_;
    looking_ = true;
    look_ends_ = ticks() + longest_look;
}

void Station::end_look()
{
    looking_ = false;
    for (const auto& [path, table] : tables_)
        table->end_look();
}

void Station::see_newest()
{
    if (journal_->applied() != journal_->end())
        const Turn turn{*this};
    if (!looking_ || look_ != journal_->end())
        begin_look();
}

void Station::follow(Journal::Position end)
{
    while (followed_ != end) {
        const auto entry = journal_->read(followed_);
        if (!entry)
            return lose_track();
        tell_tables(changes_in(entry->text));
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
        for (const TableChange& change : changes_in(entry->text))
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
    station.finish();
    station.follow(station.journal_->end());
}

// Does what the journal tells and a station that died has not done, or the disk may have lost.
void Station::finish()
{
    journal_->forget_unfinished();
    for (Journal::Position at = journal_->applied(); at != journal_->end(); journal_->set_applied(at)) {
        const auto entry = journal_->read(at);
        if (!entry) {
            journal_->set_applied(journal_->end());
            throw TableError{
                "Dziennik zmian jest uszkodzony. Ostatnia zmiana danych mogl`a zostac` zapisana tylko w cze`s`ci."_t};
        }
        for (const TableChange& change : changes_in(entry->text))
            apply(change, entry->time);
    }
}

void Station::apply(const TableChange& change, std::int64_t time)
{
    const std::string path = path_on_disk(change.path);
    if (const auto open = tables_.find(path); open != tables_.end() && open->second->files()) {
        open->second->files()->apply(change, time);
        return;
    }
    if (::access(path.c_str(), F_OK) != 0)
        return;
    TableFiles files{path};
    // After a start of the machine others may have worked on what was safe long before.
    const bool later = journal_->last_time() && files.records.time() > journal_->last_time() + 60 * second;
    if (files.records.number() == change.file && !later)
        files.apply(change, time);
}

void Station::settle()
{
    if (look_ != journal_->end())
        end_look();
}

void Station::write(const std::vector<TableChange>& changes)
{
    if (journal_->full())
        make_safe();
    timespec now;
    ::clock_gettime(CLOCK_REALTIME, &now);
    const std::int64_t time = now.tv_sec * second + now.tv_nsec;
    journal_->write({text_of(changes), time});
    try { // it has happened, whatever comes now: whoever looks next goes on with it
        for (const TableChange& change : changes)
            apply(change, time);
        journal_->set_applied(journal_->end());
    } catch (const TableError&) {
        return end_look();
    }
    const bool looking = std::exchange(looking_, false);
    tell_tables(changes);
    looking_ = looking; // and what it shows includes the change
    look_ = followed_ = journal_->end();
}

// Nothing is left that only the journal keeps.
void Station::make_safe()
{
    std::set<std::string> paths;
    for (Journal::Position at = journal_->begin(); const auto entry = journal_->read(at);)
        for (const TableChange& change : changes_in(entry->text))
            paths.insert(path_on_disk(change.path));
    for (const std::string& path : paths)
        TableFiles::make_safe(path);
    journal_->start_anew();
}

}
