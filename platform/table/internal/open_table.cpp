/*
 * Joins the files of one table, its open change and its orders into the view that cursors read.
 * Reading goes through the station's look; while it lasts, changes of others are kept aside in
 * older_, so that readers go on seeing the old records until end_look. Edits gather in changes_
 * through take, touch and append. told_change turns them into one TableChange against the present
 * state of the file, and forget ends the change either way, releasing locks and cursors. An index
 * whose description or key sum does not fit the table is built anew.
 */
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
    // Stands behind the installed orders, so the index shape.orders.size() means the order by
    // record number, and lower ones match shape.orders.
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
    // While we wait for the lock, its holder may remove the file. The handle then leads to a file
    // without a name, so the path is opened again.
    do {
        files = std::make_unique<TableFiles>(path_);
        if (!insist([&] { return files->records.hold(use_lock, 1, DiskFile::Hold::shared); }, in_use, Refused::asks))
            throw TableError{in_use};
    } while (files->records.removed()); // by whom we have waited for
    station_.follow_applied();
    check_fields(files->records, shape_);
    if (shape_.has_memos())
        files->memos = std::make_unique<DiskFile>(files->companion(".dbt"));
    // Set only after the fields have been checked and the memos opened: an exception before this
    // leaves the table closed, and the next look tries again.
    files_ = std::move(files);
    read_header();
    station_.catch_up(*this);
}

void OpenTable::close()
{
    files_.reset();
    ahead_ = {};
}

void OpenTable::read_header()
{
    if (!files_)
        return;
    const TableHeader header = files_->header();
    header_length_ = header.length;
    newest_ = header.state;
    // The number of records comes from the file's count, not from the number in the header.
    records_ = newest_.records = files_->count(header);
    index_checked_ = false;
    ++version_;
}

// Reading

void OpenTable::look()
{
    if (temporary())
        return;
    if (!files_)
        open_files();
    station_.look();
}

RecordNumber OpenTable::last_record()
{
    look();
    return records_ + added_;
}

bool OpenTable::read(RecordNumber record, std::string& characters, Reading reading)
{
    if (temporary())
        return false;
    const std::size_t length = shape_.record_length;
    characters.resize(length);
    bool there;
    // Bytes fetched while another station wrote may be a mixture of old and new, so they are
    // fetched again until nobody has written in between.
    do {
        look();
        if (record < 1 || record > records_)
            return false;
        // Characters read ahead hold only for the version in which they were read.
        if (std::exchange(version_ahead_, version_) != version_)
            ahead_.forget();
        // Records count from 1: with a header of 97 bytes and records of 20, record 3 begins at 97
        // + 2 * 20 = 137.
        const std::uint64_t offset = header_length_ + std::uint64_t{record - 1} * length;
        there = (reading == Reading::in_walk && ahead_.read(files_->records, offset, characters.data(), length)) ||
                files_->read_record(offset, characters.data(), length);
    } while (station_.others_wrote());
    // Another station has changed the record since the look began, so its former text is shown. An
    // empty one means that the record did not exist then.
    if (!older_.empty())
        if (const auto found = older_.find(record); found != older_.end()) {
            characters = found->second;
            return !characters.empty();
        }
    return there;
}

std::string OpenTable::memo(const Cursor& cursor, std::uint16_t field)
{
    // A memo of the open change has no block before told_change, so it is found only here.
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
        // If the text holds nothing but zeros, find_last_not_of gives npos, npos + 1 is 0, and all
        // of it is erased.
        if (more.find_first_not_of('\0') == more.npos) // the end of the file, or a hole where a lost memo stood
            return text.erase(text.find_last_not_of('\0') + 1);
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
    // The last cursor fills the gap, as their sequence does not matter. The cursor must have
    // entered before.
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

// After a lock has been granted. False while a station does not finish a change, which may be one of the locked record.
bool OpenTable::see_newest(bool to_append)
{
    if (!station_.see_newest())
        return false;
    // Once a record has been appended, its number rests on records_, which therefore must not move
    // until the change ends.
    if (to_append && added_ == 0) // another program may have added records, which are not to be written over
        records_ = newest_.records = files_->count(files_->header());
    return true;
}

bool OpenTable::lock(RecordNumber record)
{
    constexpr int many = 5000; // the system goes through all of them for each further one
    // Record 0 stands for the right to append. The first append needs its lock; later ones of the
    // same change still hold it.
    if (temporary() || locked_whole_ || (record == 0 && added_ > 0))
        return true;
    if (!files_->records.hold(record_locks + record, 1, DiskFile::Hold::alone) || !see_newest(record == 0))
        return false;
    // A refusal of the whole range does no harm, since the single lock is already held. The count
    // then passes `many`, so the range is not tried again in this change.
    if (++locks_ == many)
        lock_all();
    return true;
}

bool OpenTable::lock_all()
{
    if (temporary() || locked_whole_)
        return true;
    // The range begins with the byte for new records, so this lock covers appending as well.
    return locked_whole_ = files_->records.hold(record_locks, record_lock_count, DiskFile::Hold::alone) && see_newest(true);
}

bool OpenTable::use_alone()
{
    return temporary() || (alone_ = files_->records.hold(use_lock, 1, DiskFile::Hold::alone));
}

Changed& OpenTable::take(RecordNumber record)
{
    if (Changed* already = changed(record))
        return *already;
    // Stays empty for a new record, which is how told_change and forget recognise one. Reading
    // comes before changes_[record], so that an exception leaves no empty entry behind.
    std::string was;
    if (record <= records_)
        read(record, was, Reading::single);
    Changed& taken = changes_[record];
    taken.now = was.empty() ? std::string(shape_.record_length, ' ') : was;
    taken.was = std::move(was);
    // All cursors on the record now share the edited text. They keep its address, so entries of
    // changes_ must not move and `now` must not change its length.
    for (Cursor* cursor : cursors_)
        if (cursor->number == record && !cursor->detached) {
            cursor->changed = &taken;
            cursor->record = taken.now.data();
        }
    return taken;
}

RecordNumber OpenTable::append()
{
    // With 10 records in the file the first append gives number 11 and the next 12.
    const RecordNumber record = records_ + ++added_;
    // Marked as written, so that touch neither lists it twice nor fills `placed`; the empty
    // `placed` tells place_changed that there is no old place to remove.
    take(record).written = true; // it has no place yet
    touched_.push_back(record);
    ++version_;
    return record;
}

void OpenTable::touch(RecordNumber record, Changed& changed)
{
    ++version_;
    // To be called before `now` is altered: `placed` keeps the text from which the places noted so
    // far were made. Further touches before place_changed leave it alone.
    if (!changed.written) {
        changed.written = true;
        changed.placed = changed.now;
        touched_.push_back(record);
    }
}

void OpenTable::erase(RecordNumber record)
{
    // The record must have been taken before, because an entry made here would have no characters
    // to mark.
    Changed& changed = changes_[record];
    touch(record, changed);
    changed.now[0] = '*';
}

void OpenTable::spoil(const std::string& why)
{
    // The first reason is kept, and told_change throws it instead of storing anything.
    if (spoilt_by_.empty())
        spoilt_by_ = why;
}

void OpenTable::place_changed()
{
    if (touched_.empty())
        return;
    // Each order gets only the difference between the text placed last and the present one, so
    // repeated edits add up to the right set of places.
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
        // The swap gives the memory back. With `written` cleared, the next touch starts from the
        // text just placed.
        std::string{}.swap(record.placed);
        record.written = false;
    }
    touched_.clear();
}

TableChange OpenTable::change_from(const TableState& before, std::deque<std::string>& kept) const
{
    // The change refers to strings in `kept`, which must outlive it. A deque does not move its
    // elements when more are appended. Both states are equal until the caller alters `after`.
    return {kept.emplace_back(station_.told_path(path_)), header_length_, static_cast<std::uint16_t>(shape_.record_length),
            before, before};
}

// In a Turn. What the header of a touched file says is not believed: records and keys are found anew. A file that has
// lost its name takes no change at all.
void OpenTable::adopt_if_touched()
{
    files_->expect_in_place();
    const TableHeader header = files_->header();
    if (files_->untouched(header))
        return;
    const RecordNumber count = files_->count(header);
    std::uint32_t keys = 0;
    // The sum does not depend on the sequence of places, so told_change can later keep it right by
    // adding and subtracting single weights.
    for (std::size_t order = 0; order < shape_.orders.size(); ++order)
        each_place(order, count, [&](std::string_view place) { keys += weight(order, place); });
    const TableState state = files_->adopt(count, keys);
    if (count != header.state.records || keys != header.state.keys) { // an empty change tells the other stations
        std::deque<std::string> kept;
        station_.write({change_from(state, kept)});
    }
    files_->vouch_for(state);
    newest_ = state;
    // With appended records the old count stays, since their numbers rest on it. If the file has
    // grown, told_change finds the mismatch and refuses.
    if (added_ == 0)
        records_ = count;
}

std::optional<TableChange> OpenTable::told_change(std::deque<std::string>& kept)
{
    if (temporary() || changes_.empty())
        return {};
    if (!spoilt_by_.empty())
        throw TableError{spoilt_by_};
    // Places are settled first, as they are collected below, and the file is adopted before its
    // header serves as the state to start from.
    place_changed();
    adopt_if_touched();
    TableChange change = change_from(files_->header().state, kept);
    change.after.stamp = new_stamp(change.before.stamp);
    change.after.records += added_;
    if (added_ > 0)
        files_->records.expect_room(change.header_length + std::uint64_t{change.after.records} * change.record_length + 1);
    std::uint64_t free_block = 0;
    for (auto& [number, record] : changes_) {
        // If 10 records were known and 11 was appended, but another program has added one too,
        // `before` counts 11. Record 11 is then new to us and yet not above that count, so the
        // change is refused.
        if (number > change.after.records || record.was.empty() != (number > change.before.records))
            throw TableError{"Tabela "_t + shape_.name + " zostal`a w tym czasie zmieniona przez inny program."_t};
        for (const auto& [field, text] : record.memos) {
            const FieldShape& shape = shape_.fields[field];
            std::string reference(shape.width, ' ');
            if (!text.empty()) {
                // The greater of the number at the start of the memo file and its size in whole
                // blocks. Were a block 512 bytes, a file of 1300 would give (1300 + 511) / 512 =
                // 3, the first block behind its end.
                if (free_block == 0) // whatever else the file holds is not written over
                    free_block = std::max(number_at(files_->memos->read(0, 4), 0, 4),
                                          (files_->memos->size() + memo_block - 1) / memo_block);
                std::string& blocks = kept.emplace_back(text + end_mark + end_mark);
                blocks.resize((blocks.size() + memo_block - 1) / memo_block * memo_block, '\0');
                change.memos.push_back({free_block * memo_block, blocks});
                // A changed memo gets new blocks and the record a new reference; the blocks it had
                // are not written over.
                reference = fit_right(std::to_string(free_block), shape.width);
                free_block += blocks.size() / memo_block;
            }
            record.now.replace(shape.offset, shape.width, reference);
        }
        // A record edited back to its former text is left out, and if none remains there is no
        // change at all.
        if (record.now != record.was)
            change.records.push_back({number, record.was, record.now});
    }
    if (change.records.empty())
        return {};
    if (free_block != 0)
        files_->memos->expect_room(free_block * memo_block);
    std::ranges::sort(change.records, {}, &TableChange::Record::number);
    for (std::size_t order = 0; order < shape_.orders.size(); ++order) {
        const KnownPlaces& known = installed(order).changed();
        // The number of an order travels in one byte, so a table can have at most 256 of them.
        for (const std::string& place : known.gone)
            change.places.push_back({static_cast<std::uint8_t>(order), false, place});
        for (const std::string& place : known.there)
            change.places.push_back({static_cast<std::uint8_t>(order), true, place});
    }
    // From a sum of 100, a place of weight 30 that goes and one of 45 that comes give 115, the
    // same as summing all places anew.
    for (const TableChange::Place& place : change.places)
        change.after.keys += place.stays ? weight(place.order, place.place) : -weight(place.order, place.place);
    // The result is ignored on purpose: without an index the change can still be stored, and
    // index() later finds that the key sum does not fit.
    if (!change.places.empty() && !files_->index)
        open_index();
    return change;
}

void OpenTable::forget(Ended how)
{
    if (temporary())
        return;
    for (std::size_t order = 0; order < shape_.orders.size(); ++order)
        installed(order).end_change();
    added_ = 0;
    spoilt_by_.clear();
    locks_ = 0;
    locked_whole_ = false;
    touched_.clear();
    ++version_;
    if (files_) {
        // Gives back single locks and the whole range alike. The use lock only returns from alone
        // to shared, because the table stays open.
        files_->records.hold(record_locks, record_lock_count, DiskFile::Hold::none);
        if (std::exchange(alone_, false))
            files_->records.hold(use_lock, 1, DiskFile::Hold::shared);
    }
    for (Cursor* cursor : cursors_)
        if (cursor->changed) {
            // Cursors point into changes_, so each takes its own copy before the entries are
            // cleared.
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
    // During a look records_ stays as it was, so records appended by others remain out of sight
    // until end_look.
    ++version_;
    newest_ = change.after;
    if (!looking) {
        records_ = newest_.records;
        index_checked_ = false;
        for (std::size_t order = 0; order < shape_.orders.size(); ++order)
            installed(order).end_look();
        return;
    }
    // The key sums of all states since the look began are kept, so that index_keeps_up can
    // recognise an index at any of them.
    older_keys_.push_back(change.before.keys);
    // emplace leaves an earlier entry alone: if record 7 goes from A to B and then to C, the look
    // still finds A.
    for (const TableChange::Record& record : change.records)
        older_.emplace(record.number, record.was);
    // Turned round, since this is the way back: a place that has gone was there at the start of
    // the look. Orders that this shape lacks are passed over.
    for (const TableChange::Place& place : change.places)
        if (place.order < shape_.orders.size())
            installed(place.order).note_older(std::string{place.place}, !place.stays);
}

void OpenTable::end_look()
{
    ahead_.forget();
    try {
        if (files_ && files_->index)
            files_->index->rest();
    } catch (const IndexError&) {
        // A failing index is merely dropped; the next call of index() opens or builds it again.
        files_->index.reset();
    }
    // No change came during the look, so the version stays.
    if (older_keys_.empty())
        return;
    ++version_;
    records_ = newest_.records;
    index_checked_ = false;
    older_keys_.clear();
    older_.clear();
    for (std::size_t order = 0; order < shape_.orders.size(); ++order)
        installed(order).end_look();
}

// Orders

std::shared_ptr<Places> OpenTable::order(std::size_t index)
{
    // Shares ownership of the whole table, so it lives as long as somebody uses one of its orders.
    return {shared_from_this(), orders_[index].get()};
}

std::string OpenTable::place_in(std::size_t order, std::string_view record, RecordNumber number)
{
    // An empty text, for a record that does not exist, and a deleted record have no place; callers
    // test for the empty result.
    if (record.empty() || record[0] == '*')
        return {};
    return place(key_of(shape_, shape_.orders[order], record), number);
}

void OpenTable::each_place(std::size_t order, RecordNumber last, const IndexFile::Add& add)
{
    std::string record(shape_.record_length, ' ');
    // Places come in the sequence of record numbers, not of keys. The text handed to `add` lives
    // only during the call.
    for (RecordNumber number = 1; number <= last; ++number)
        if (files_->read_record(header_length_ + std::uint64_t{number - 1} * record.size(), record.data(), record.size()) &&
            record[0] != '*')
            add(place_in(order, record, number));
}

IndexFile& OpenTable::index()
{
    // Building takes time in which others may write, so every round begins with a new look and
    // checks the index again.
    for (look(); !(files_->index ? index_keeps_up() : open_index()); look())
        make_orders(Orders::doubtful);
    return *files_->index;
}

// Whether the index is at least as new as the look. The station that wrote last may have failed to update it.
bool OpenTable::index_keeps_up()
{
    if (!index_checked_) {
        // The sum is read before the station is asked for news. The other way round, a change
        // written in between could give the index a sum not yet known here.
        const std::uint32_t keys = files_->index->keys();
        station_.others_wrote();
        index_checked_ = keys == newest_.keys || std::ranges::count(older_keys_, keys) > 0;
    }
    return index_checked_;
}

IndexFile::State OpenTable::index_state(std::uint32_t keys) const
{
    std::string orders;
    // An order NAME with Polish collation over field NAME of width 30 gives "NAME:NAME30+"; a
    // computed part of width 8 and revision 2 gives "?8''+". A different tag, width, collation or
    // revision thus makes the old index unfit.
    for (const OrderShape& order : shape_.orders) {
        orders += order.tag + (order.collation == Collation::polish ? ":" : "=");
        for (const PartShape& part : order.parts)
            orders += (part.field < 0 ? "?" : shape_.fields[static_cast<std::size_t>(part.field)].name) +
                      std::to_string(part.width) + std::string(part.revision, '\'') + '+';
    }
    return {orders, keys};
}

// False when the file is missing, damaged, being built or none of ours, or does not hold the keys of the table.
bool OpenTable::open_index(std::string* failure)
{
    // The shared lock stays for as long as the index is open and tells a builder that it is in
    // use. It is released when opening fails.
    if (!files_->records.hold(index_lock, 1, DiskFile::Hold::shared))
        return false;
    try {
        auto index = std::make_unique<IndexFile>(files_->companion(".cdx"));
        const TableHeader header = files_->header();
        // The key sum in the header of a touched file may be out of date, so it cannot vouch for
        // the index.
        if (files_->untouched(header) && index->state() == index_state(header.state.keys)) {
            files_->index = std::move(index);
            return index_checked_ = true;
        }
    } catch (const IndexError& error) {
        if (failure)
            *failure = error.what();
    }
    files_->records.hold(index_lock, 1, DiskFile::Hold::none);
    return false;
}

// The index is built from the newest state. The look goes on, since it knows what has changed since it began.
void OpenTable::make_orders(Orders orders)
{
    // Our own shared lock goes first, so that make_index can ask for the index alone. The Turn
    // then keeps other stations from writing until the new index is open.
    files_->index.reset();
    files_->records.hold(index_lock, 1, DiskFile::Hold::none);
    const Station::Turn turn{station_};
    adopt_if_touched();
    // Another station may have built the index while we waited for the Turn, so a doubtful one is
    // tried once more; a damaged one is built without asking.
    if (orders == Orders::damaged || !open_index()) {
        make_index();
        // The text set here remains when the index opens without an error but does not match the
        // table, or its lock is refused.
        if (std::string why = "Plik zmienia w tym czasie inny program."; !open_index(&why))
            throw TableError{"Nie mox`na otworzyc` indekso`w tabeli "_t + shape_.name + ". " + why};
    }
    newest_ = files_->header().state;
}

void OpenTable::make_index()
{
    // Releases the lock on every way out, exceptions included, before make_orders asks for the
    // shared one.
    const struct IndexLock {
        const DiskFile& file;
        ~IndexLock() { file.hold(index_lock, 1, DiskFile::Hold::none); }
    } lock{files_->records};
    // A refusal is no failure yet: the building is tried all the same, and only if it then fails
    // for a cause other than the system is the user told to wait for the other stations.
    const bool alone = insist([&] { return lock.file.hold(index_lock, 1, DiskFile::Hold::alone); }, {}, Refused::silent);
    const TableState state = files_->header().state;
    PlaceSorter places;
    const auto tell_places = [&](std::size_t order, const IndexFile::Add& add) {
        // Gathers one order completely before telling it, since each_place does not deliver places
        // sorted.
        each_place(order, state.records, [&](std::string_view place) { places.add(place); });
        places.tell(add);
    };
    try {
        IndexFile::make(files_->companion(".cdx"), alone, index_state(state.keys), shape_.orders.size(), tell_places);
    } catch (const IndexError& error) {
        if (alone || error.cause == IndexError::Cause::system)
            throw;
        throw TableError{"Trzeba odtworzyc` indeksy tabeli "_t + shape_.name +
                         ". Nasta`pi to, gdy przestana` jej ux`ywac` inne stanowiska."_t};
    }
}

}
