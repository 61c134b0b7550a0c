#include "platform/table/internal/open_table.h"

#include "platform/table/errors.h"
#include "platform/table/internal/keys.h"
#include "platform/table/internal/locks.h"
#include "platform/table/internal/place_sorter.h"
#include "platform/text/number.h"

#include <algorithm>
#include <utility>

namespace dorva::detail {

OpenTable::OpenTable(std::string path, TableShape& shape) : path_{std::move(path)}, shape_{shape}, station_{Station::own()}
{
    for (std::size_t i = 0; i < shape.orders.size(); ++i)
        orders_.push_back(std::make_unique<InstalledPlaces>(*this, i));
    orders_.push_back(std::make_unique<RecordPlaces>(*this));
}

// Files

void OpenTable::open(const Table& sample)
{
    if (!opened_before_)
        for (OrderShape& order : shape_.orders)
            for (PartShape& part : order.parts)
                if (part.copy && !part.reader) {
                    part.reader = part.copy(sample);
                    part.reader->detach();
                }
    opened_before_ = true;
    if (!temporary() && !files_)
        open_files();
}

void OpenTable::open_files()
{
    station_.join();
    station_.close_unused();
    const std::string in_use = "Tabela "_t + shape_.name + " jest ux`ywana na innym stanowisku."_t;
    std::unique_ptr<TableFiles> files;
    do {
        files = std::make_unique<TableFiles>(path_);
        if (!insist([&] { return files->records.hold(use_lock, 1, DiskFile::Hold::shared); }, in_use, Refused::asks))
            throw TableError{in_use};
    } while (files->records.removed()); // by whom we have waited for
    check_fields(files->records, shape_);
    if (shape_.has_memos())
        files->memos = std::make_unique<DiskFile>(files->companion(".dbt"));
    files_ = std::move(files);
    read_header();
    station_.catch_up(*this);
}

void OpenTable::close()
{
    files_.reset();
}

void OpenTable::read_header()
{
    if (!files_)
        return;
    const TableHeader header = files_->header();
    header_length_ = header.length;
    records_ = newest_ = files_->count(header);
    ++version_;
}

// Reading

RecordNumber OpenTable::last_record()
{
    return records_ + added_;
}

bool OpenTable::read(RecordNumber record, std::string& characters)
{
    if (temporary())
        return false;
    if (!files_)
        open_files();
    const std::size_t length = shape_.record_length;
    characters.resize(length);
    bool there;
    do {
        station_.look();
        if (record < 1 || record > records_)
            return false;
        there = files_->read_record(header_length_ + std::uint64_t{record - 1} * length, characters.data(), length);
    } while (station_.others_wrote());
    if (!older_.empty())
        if (const auto found = older_.find(record); found != older_.end()) {
            characters = found->second;
            return !characters.empty();
        }
    return there;
}

std::string OpenTable::memo(const Cursor& cursor, std::uint16_t field)
{
    if (cursor.changed)
        if (const auto found = cursor.changed->memos.find(field); found != cursor.changed->memos.end())
            return found->second;
    const FieldShape& shape = shape_.fields[field];
    const auto block = static_cast<std::uint64_t>(number_from({cursor.record + shape.offset, shape.width}));
    std::string text;
    if (block == 0 || temporary())
        return text;
    if (!files_)
        open_files();
    for (std::uint64_t offset = block * memo_block;; offset += memo_block) {
        const std::string more = files_->memos->read(offset, memo_block);
        const auto end = more.find(end_mark);
        text += more.substr(0, end);
        if (end != more.npos || more.size() < memo_block)
            return text;
    }
}

// Cursors

void OpenTable::enter(Cursor& cursor)
{
    cursors_.push_back(&cursor);
}

void OpenTable::leave(Cursor& cursor)
{
    const auto found = std::ranges::find(cursors_, &cursor);
    *found = cursors_.back();
    cursors_.pop_back();
}

// The open change

Changed* OpenTable::changed(RecordNumber record)
{
    if (changes_.empty())
        return nullptr;
    const auto found = changes_.find(record);
    return found == changes_.end() ? nullptr : &found->second;
}

bool OpenTable::lock(RecordNumber record)
{
    constexpr int many = 5000; // the system goes through all of them for each further one
    if (temporary() || locked_whole_ || (record == 0 && added_ > 0))
        return true;
    if (!files_->records.hold(record_locks + record, 1, DiskFile::Hold::alone))
        return false;
    station_.see_newest();
    if (record == 0) // another program may have added records, which are not to be written over
        records_ = std::max(records_, files_->count(files_->header()));
    if (++locks_ == many)
        lock_all();
    return true;
}

bool OpenTable::lock_all()
{
    if (temporary() || locked_whole_)
        return true;
    if (!files_->records.hold(record_locks, record_lock_count, DiskFile::Hold::alone))
        return false;
    station_.see_newest();
    if (added_ == 0)
        records_ = std::max(records_, files_->count(files_->header()));
    return locked_whole_ = true;
}

bool OpenTable::use_alone()
{
    return temporary() || (alone_ = files_->records.hold(use_lock, 1, DiskFile::Hold::alone));
}

Changed& OpenTable::take(RecordNumber record)
{
    if (Changed* already = changed(record))
        return *already;
    std::string was;
    if (record <= records_)
        read(record, was);
    Changed& taken = changes_[record];
    taken.now = was.empty() ? std::string(shape_.record_length, ' ') : was;
    taken.was = std::move(was);
    for (Cursor* cursor : cursors_)
        if (cursor->number == record && !cursor->detached) {
            cursor->changed = &taken;
            cursor->record = taken.now.data();
        }
    return taken;
}

RecordNumber OpenTable::append()
{
    const RecordNumber record = records_ + ++added_;
    take(record).written = true; // it has no place yet
    touched_.push_back(record);
    ++version_;
    return record;
}

void OpenTable::touch(RecordNumber record, Changed& changed)
{
    ++version_;
    if (!changed.written) {
        changed.written = true;
        changed.placed = changed.now;
        touched_.push_back(record);
    }
}

void OpenTable::erase(RecordNumber record)
{
    Changed& changed = changes_[record];
    touch(record, changed);
    changed.now[0] = '*';
}

void OpenTable::place_changed()
{
    if (touched_.empty())
        return;
    for (const RecordNumber number : touched_) {
        Changed& record = changes_[number];
        for (std::size_t order = 0; order < shape_.orders.size(); ++order) {
            if (same_key(shape_, shape_.orders[order], record.placed, record.now))
                continue;
            const std::string before = place_in(order, record.placed, number), now = place_in(order, record.now, number);
            if (before == now)
                continue;
            if (!before.empty())
                installed(order).note_change(before, false);
            if (!now.empty())
                installed(order).note_change(now, true);
        }
        std::string{}.swap(record.placed);
        record.written = false;
    }
    touched_.clear();
}

TableChange OpenTable::told_header(std::deque<std::string>& kept) const
{
    const TableHeader header = files_->header();
    return {kept.emplace_back(station_.told_path(path_)),
            files_->records.number(),
            header.length,
            static_cast<std::uint16_t>(shape_.record_length),
            records_,
            header.order_state,
            files_->as_written(header),
            false,
            {},
            {},
            {}};
}

std::optional<TableChange> OpenTable::told_change(std::deque<std::string>& kept)
{
    if (temporary() || changes_.empty())
        return {};
    place_changed();
    TableChange change = told_header(kept);
    change.last_record += added_;
    if (added_ > 0)
        files_->records.expect_room(change.header_length + std::uint64_t{change.last_record} * change.record_length + 1);
    std::uint64_t free_block = 0;
    for (auto& [number, record] : changes_) {
        for (const auto& [field, text] : record.memos) {
            const FieldShape& shape = shape_.fields[field];
            std::string reference(shape.width, ' ');
            if (!text.empty()) {
                if (free_block == 0) // whatever else the file holds is not written over
                    free_block = std::max(number_at(files_->memos->read(0, 4), 0, 4),
                                          (files_->memos->size() + memo_block - 1) / memo_block);
                std::string& blocks = kept.emplace_back(text + end_mark + end_mark);
                blocks.resize((blocks.size() + memo_block - 1) / memo_block * memo_block, '\0');
                change.memos.push_back({free_block * memo_block, blocks});
                reference = fit_right(std::to_string(free_block), shape.width);
                free_block += blocks.size() / memo_block;
            }
            record.now.replace(shape.offset, shape.width, reference);
        }
        if (record.now != record.was)
            change.records.push_back({number, record.was, record.now});
    }
    if (change.records.empty())
        return {};
    if (free_block != 0) {
        files_->memos->expect_room(free_block * memo_block);
        change.memos.push_back({0, kept.emplace_back(little_endian(free_block, 4))});
    }
    std::ranges::sort(change.records, {}, &TableChange::Record::number);
    for (std::size_t order = 0; order < shape_.orders.size(); ++order) {
        const KnownPlaces& known = installed(order).changed();
        for (const std::string& place : known.gone)
            change.places.push_back({static_cast<std::uint8_t>(order), false, place});
        for (const std::string& place : known.there)
            change.places.push_back({static_cast<std::uint8_t>(order), true, place});
    }
    if (!change.places.empty()) {
        if (!files_->index)
            open_index();
        ++change.order_state;
    }
    return change;
}

void OpenTable::forget(Ended how)
{
    if (temporary())
        return;
    for (std::size_t order = 0; order < shape_.orders.size(); ++order)
        installed(order).end_change();
    added_ = 0;
    locks_ = 0;
    locked_whole_ = false;
    touched_.clear();
    ++version_;
    if (files_) {
        files_->records.hold(record_locks, record_lock_count, DiskFile::Hold::none);
        if (std::exchange(alone_, false))
            files_->records.hold(use_lock, 1, DiskFile::Hold::shared);
    }
    for (Cursor* cursor : cursors_)
        if (cursor->changed) {
            cursor->own = how == Ended::stored ? cursor->changed->now : cursor->changed->was;
            cursor->record = cursor->own.data();
            cursor->changed = nullptr;
            if (cursor->own.empty()) // a new record that was not stored
                cursor->leave();
        }
    changes_.clear();
}

// The look

void OpenTable::follow(const TableChange& change, bool looking)
{
    ++version_;
    newest_ = change.last_record;
    if (!looking) {
        records_ = newest_;
        for (std::size_t order = 0; order < shape_.orders.size(); ++order)
            installed(order).end_look();
        return;
    }
    for (const TableChange::Record& record : change.records)
        older_.emplace(record.number, record.was);
    for (const TableChange::Place& place : change.places)
        if (place.order < shape_.orders.size())
            installed(place.order).note_older(std::string{place.place}, !place.stays);
}

void OpenTable::end_look()
{
    if (files_ && files_->index)
        files_->index->rest();
    if (records_ == newest_ && older_.empty())
        return;
    ++version_;
    records_ = newest_;
    older_.clear();
    for (std::size_t order = 0; order < shape_.orders.size(); ++order)
        installed(order).end_look();
}

// Orders

std::shared_ptr<Places> OpenTable::order(std::size_t index)
{
    return {shared_from_this(), orders_[index].get()};
}

std::string OpenTable::place_in(std::size_t order, std::string_view record, RecordNumber number)
{
    if (record.empty() || record[0] == '*')
        return {};
    return place(key_of(shape_, shape_.orders[order], record), number);
}

IndexFile& OpenTable::index()
{
    if (!files_)
        open_files();
    if (!files_->index && !open_index())
        make_orders(Orders::doubtful);
    station_.look();
    return *files_->index;
}

IndexFile::State OpenTable::index_state(std::uint32_t number) const
{
    std::string orders;
    for (const OrderShape& order : shape_.orders) {
        orders += order.tag + (order.collation == Collation::polish ? ":" : "=");
        for (const PartShape& part : order.parts)
            orders += (part.field < 0 ? "?" : shape_.fields[static_cast<std::size_t>(part.field)].name) +
                      std::to_string(part.width) + '+';
    }
    return {orders, number};
}

// False when the file is missing, damaged or none of ours, or when another program has changed the table.
bool OpenTable::open_index()
{
    files_->records.await(index_lock, 1, DiskFile::Hold::shared);
    try {
        auto index = std::make_unique<IndexFile>(files_->companion(".cdx"));
        const TableHeader header = files_->header();
        if (files_->as_written(header) && index->state() == index_state(header.order_state)) {
            files_->index = std::move(index);
            return true;
        }
    } catch (const IndexError&) {
    }
    files_->records.hold(index_lock, 1, DiskFile::Hold::none);
    return false;
}

void OpenTable::make_orders(Orders orders)
{
    files_->index.reset();
    files_->records.hold(index_lock, 1, DiskFile::Hold::none);
    const Station::Turn turn{station_};
    if (orders == Orders::doubtful && open_index()) // somebody was about to finish a change, or has made them
        return;
    station_.settle();
    std::deque<std::string> kept;
    TableChange change = told_header(kept);
    change.last_record = files_->count(files_->header());
    ++change.order_state;
    change.orders_hold = true;
    make_index(change);
    station_.write({change});
    if (!open_index())
        throw TableError{"Nie mox`na otworzyc` indekso`w tabeli "_t + shape_.name + "."};
}

void OpenTable::make_index(const TableChange& change)
{
    const struct IndexLock {
        const DiskFile& file;
        ~IndexLock() { file.hold(index_lock, 1, DiskFile::Hold::none); }
    } lock{files_->records};
    const bool alone = insist([&] { return lock.file.hold(index_lock, 1, DiskFile::Hold::alone); }, {}, Refused::silent);
    PlaceSorter places;
    std::string record(shape_.record_length, ' ');
    const auto tell_places = [&](std::size_t order, const IndexFile::Add& add) {
        for (RecordNumber number = 1; number <= change.last_record; ++number)
            if (files_->read_record(header_length_ + std::uint64_t{number - 1} * record.size(), record.data(), record.size()) &&
                record[0] != '*')
                places.add(place_in(order, record, number));
        places.tell(add);
    };
    try {
        IndexFile::make(files_->companion(".cdx"), alone, index_state(change.order_state), shape_.orders.size(), tell_places);
    } catch (const IndexError&) {
        if (alone)
            throw;
        throw TableError{"Trzeba odtworzyc` indeksy tabeli "_t + shape_.name +
                         ". Nasta`pi to, gdy przestana` jej ux`ywac` inne stanowiska."_t};
    }
}

}
