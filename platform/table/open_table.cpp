/*
 * Keeps one table for the whole process: its files and the open change that lies over them. take()
 * or append() gives a record an editable copy in changes_, touch() notes it, and place_changed()
 * works out its places in the orders when a search or store() needs them. Searches go through
 * Places, which look at the disk and the open change together. store() writes the change to the
 * files; forget() then drops it, releases the locks and puts the cursors back on stored records. A
 * temporary table has no files and lives in changes_ alone.
 */
#include "platform/table/open_table.h"

#include "platform/files/files.h"
#include "platform/table/errors.h"
#include "platform/table/keys.h"
#include "platform/table/locks.h"
#include "platform/text/number.h"

#include <algorithm>
#include <map>

namespace dorva::detail {

// An installed order as this process sees it: the places on disk, but for records of the open change the new ones.
class InstalledPlaces : public Places {
public:
    InstalledPlaces(OpenTable& table, std::size_t order) : table_{table}, order_{order} {}

    bool from(std::string_view bound, std::string& place) override
    {
        // Touched records get their places only now; without this call the search would miss them
        // or show them where they stood.
        table_.place_changed();
        std::string on_disk;
        bool found = table_.index_ && table_.index_->from(order_, bound, on_disk);
        // The index still has the old places of changed records. They are passed over, since
        // `added` has the current ones. A place with a zero byte behind it is the smallest text
        // greater than the place itself, so the search goes on without meeting it again.
        while (found && replaced(on_disk))
            found = table_.index_->from(order_, on_disk + '\0', on_disk);
        const auto own = added.lower_bound(bound);
        if (own != added.end() && (!found || *own < on_disk))
            place = *own;
        else if (found)
            place = std::move(on_disk);
        else
            return false;
        return true;
    }

    bool before(std::string_view bound, std::string& place) override
    {
        table_.place_changed();
        std::string on_disk;
        bool found = table_.index_ && table_.index_->before(order_, bound, on_disk);
        // The bound is a copy, because on_disk also takes the answer.
        while (found && replaced(on_disk))
            found = table_.index_->before(order_, std::string{on_disk}, on_disk);
        auto own = added.lower_bound(bound);
        const bool any = own != added.begin();
        if (any && (!found || *--own > on_disk))
            place = *own;
        else if (found)
            place = std::move(on_disk);
        else
            return false;
        return true;
    }

    std::size_t count(std::string_view low, std::string_view high) override
    {
        table_.place_changed();
        std::size_t count = table_.index_ ? table_.index_->count(order_, low, high) : 0;
        const auto inside = [&](const std::string& place) { return !place.empty() && place >= low && place < high; };
        // Each changed record is added where it stands now and taken off where it stood: of 10
        // places in the range, one that moves out leaves 10 + 0 - 1 = 9. A new record has an empty
        // `before`, an erased one an empty place, and inside() counts neither.
        for (const auto& [number, record] : table_.changes_)
            if (record.placed)
                count = count + inside(record.places[order_]) - inside(record.before[order_]);
        return count;
    }

    std::string place_of(const Cursor& cursor) override
    {
        return table_.place_in(order_, {cursor.record, cursor.shape->record_length}, cursor.number);
    }

    std::string key(std::span<const KeyValue> parts) override
    {
        return key_beginning(table_.shape_, table_.shape_.orders[order_], parts);
    }

    Collation collation() const override { return table_.shape_.orders[order_].collation; }

    // The current places in this order of the records place_changed() has dealt with; erased ones
    // have none. forget() empties it.
    std::set<std::string, std::less<>> added;

private:
    // True for a record whose places have been worked out, even if it stands where it stood
    // before, since `added` has that place too.
    bool replaced(std::string_view place) const
    {
        if (table_.changes_.empty())
            return false;
        const auto found = table_.changes_.find(record_in(place));
        return found != table_.changes_.end() && found->second.placed;
    }

    OpenTable& table_;
    std::size_t order_;
};

// Record order.
class RecordPlaces : public Places {
public:
    explicit RecordPlaces(OpenTable& table) : table_{table} {}

    bool from(std::string_view bound, std::string& found) override
    {
        // A place in this order is just the four bytes of the record number. A shorter bound is
        // filled with zeros, and a longer one lies behind its record: the place of record 7 with a
        // zero byte added begins the search at 8.
        std::string padded{bound.substr(0, 4)};
        padded.resize(4, '\0');
        for (RecordNumber number = std::max(record_in(padded) + (bound.size() > 4), 1u); number <= table_.last_record(); ++number)
            if (stands(number)) {
                found = place("", number);
                return true;
            }
        return false;
    }

    bool before(std::string_view bound, std::string& found) override
    {
        std::string padded{bound.substr(0, 4)};
        padded.resize(4, '\0');
        // The number is tested before it is lowered: from 4 the loop tries 3, 2 and 1, and a bound
        // of 0 ends it at once.
        for (RecordNumber number = std::min(record_in(padded), table_.last_record() + 1); number-- > 1;)
            if (stands(number)) {
                found = place("", number);
                return true;
            }
        return false;
    }

    std::size_t count(std::string_view low, std::string_view high) override
    {
        std::size_t count = 0;
        std::string found;
        // There is no index to ask, so this reads its way through the records of the range, which
        // takes long in a large table.
        for (bool any = from(low, found); any && found < high; any = from(found + '\0', found))
            ++count;
        return count;
    }

    std::string place_of(const Cursor& cursor) override
    {
        return *cursor.record == '*' ? std::string{} : place("", cursor.number);
    }
    std::string key(std::span<const KeyValue>) override { return {}; }

private:
    bool stands(RecordNumber number)
    {
        // The open change goes first, since the file has its old version, or nothing at all for an
        // appended record.
        const Changed* changed = table_.changed(number);
        return changed ? changed->now[0] != '*' : table_.read(number, record_) && record_[0] != '*';
    }

    OpenTable& table_;
    std::string record_;
};

// The record order comes last, so order(shape.orders.size()) leads to it. The orders refer to this
// object, which must therefore stay where it is.
OpenTable::OpenTable(std::string path, TableShape& shape) : path_{std::move(path)}, shape_{shape}
{
    for (std::size_t i = 0; i < shape.orders.size(); ++i)
        orders_.push_back(std::make_shared<InstalledPlaces>(*this, i));
    orders_.push_back(std::make_shared<RecordPlaces>(*this));
}

OpenTable::~OpenTable() = default;

void OpenTable::open(const Table& sample)
{
    // Some parts of a key are worked out by a table object, not from the characters alone. One
    // copy of the sample is kept for each distinct part.copy, and place_in() lays it over the
    // record in question.
    for (const OrderShape& order : shape_.orders)
        for (const PartShape& part : order.parts)
            if (part.copy &&
                std::ranges::find(readers_, part.copy, [](const auto& reader) { return reader.first; }) == readers_.end()) {
                readers_.emplace_back(part.copy, part.copy(sample));
                readers_.back().second->leave();
                readers_.back().second->detach();
            }
    if (temporary() || records_)
        return;
    auto records = std::make_unique<DiskFile>(real_path(path_));
    // records_ is set only after the header has been read; if that throws, the table still counts
    // as closed and the next call tries again.
    header_ = read_header(*records, shape_);
    records_ = std::move(records);
    const std::string stem = path_.substr(0, path_.rfind('.'));
    if (shape_.has_memos())
        memos_ = std::make_unique<DiskFile>(real_path(stem + ".dbt"));
    if (!shape_.orders.empty()) {
        index_ = std::make_unique<IndexFile>(real_path(stem + ".cdx"), shape_.orders.size());
        // build_orders() reads through records_ and the readers, so both must be there by now.
        if (index_->fresh())
            build_orders();
    }
}

// The object stays usable: with records_ empty, the next open() opens the files again.
void OpenTable::close()
{
    index_.reset();
    memos_.reset();
    records_.reset();
}

// Counts the appended records too, which the file does not have before store().
RecordNumber OpenTable::last_record()
{
    return header_.records + added_;
}

void OpenTable::see_new_records()
{
    header_.records = number_at(records_->read(4, 4), 0, 4);
}

// A number beyond the known count makes it look at the header again, since others may have added
// records. False for number 0, for one beyond the end and for a record cut short; `characters` has
// the full length even then.
bool OpenTable::read(RecordNumber record, std::string& characters)
{
    if (record > header_.records && records_)
        see_new_records();
    characters.resize(shape_.record_length);
    return record >= 1 && record <= header_.records &&
           records_->read(header_.length + std::uint64_t{record - 1} * header_.record_length, characters.data(),
                          shape_.record_length) == shape_.record_length;
}

std::string OpenTable::memo(const Cursor& cursor, std::uint16_t field)
{
    // A text set in the open change has no block in the file yet, so the record's block number
    // would still lead to the old one.
    if (cursor.changed)
        if (const auto found = cursor.changed->memos.find(field); found != cursor.changed->memos.end())
            return found->second;
    const FieldShape& shape = shape_.fields[field];
    const auto block = static_cast<std::uint64_t>(number_from({cursor.record + shape.offset, shape.width}));
    std::string text;
    if (block == 0 || !memos_)
        return text;
    // A memo runs over as many blocks as it needs, up to the first end mark or the end of the
    // file.
    for (std::uint64_t offset = block * memo_block;; offset += memo_block) {
        const std::string more = memos_->read(offset, memo_block);
        const auto end = more.find(end_mark);
        text += more.substr(0, end);
        if (end != more.npos || more.size() < memo_block)
            return text;
    }
}

void OpenTable::enter(Cursor& cursor)
{
    cursors_.push_back(&cursor);
}

// The last cursor fills the gap, so the order of cursors_ means nothing. The cursor must have
// entered before.
void OpenTable::leave(Cursor& cursor)
{
    const auto found = std::ranges::find(cursors_, &cursor);
    *found = cursors_.back();
    cursors_.pop_back();
}

Changed* OpenTable::changed(RecordNumber record)
{
    if (changes_.empty())
        return nullptr;
    const auto found = changes_.find(record);
    return found == changes_.end() ? nullptr : &found->second;
}

bool OpenTable::lock(RecordNumber first, std::uint64_t count)
{
    if (temporary())
        return true;
    if (!records_->hold(record_locks + first, count, DiskFile::Hold::alone))
        return false;
    // append() numbers records from header_.records, so the count must not move while some are
    // waiting: with 10 stored and 1 added, the new one is 11 and has to stay 11.
    if (added_ == 0)
        see_new_records();
    return true;
}

// The range covers the bytes that lock() takes for single records, so it fails while another holds
// one of them.
bool OpenTable::lock_all()
{
    return lock(0, record_lock_count);
}

// A second call returns the same copy with the edits made so far. `was` stays empty for a new
// record, which is how the later steps tell it from a stored one.
Changed& OpenTable::take(RecordNumber record)
{
    if (Changed* already = changed(record))
        return *already;
    Changed& taken = changes_[record];
    if (record <= header_.records)
        read(record, taken.was);
    taken.now = taken.was.empty() ? std::string(shape_.record_length, ' ') : taken.was;
    // The cursors on this record now point into `now`, so they all see each edit at once. This
    // holds only while `now` keeps its length and its entry stays in changes_.
    for (Cursor* cursor : cursors_)
        if (cursor->number == record && !cursor->detached) {
            cursor->changed = &taken;
            cursor->record = taken.now.data();
        }
    return taken;
}

// With 10 stored records the first call gives 11 and the second 12. The touch makes sure that a
// record left blank is stored too.
RecordNumber OpenTable::append()
{
    const RecordNumber record = header_.records + ++added_;
    take(record);
    touch(record);
    return record;
}

// The record must have been taken before, or changes_ would make an empty entry here. `written`
// means that it waits in touched_, not that it is on the disk, and keeps it from being listed
// twice.
void OpenTable::touch(RecordNumber record)
{
    Changed& changed = changes_[record];
    ++version_;
    if (!changed.written) {
        changed.written = true;
        touched_.push_back(record);
    }
}

// The record keeps its number and its room in the file. It only loses its places, since place_in()
// gives none for this mark.
void OpenTable::erase(RecordNumber record)
{
    changes_[record].now[0] = '*';
    touch(record);
}

std::string OpenTable::place_in(std::size_t order, std::string_view record, RecordNumber number)
{
    if (record.empty() || record[0] == '*')
        return {};
    const OrderShape& shape = shape_.orders[order];
    const Table* table = nullptr;
    for (const PartShape& part : shape.parts)
        if (part.copy)
            table = reader(part, record);
    return place(key_of(shape_, shape, record, table), number);
}

// The reader is laid over the characters without copying them, so its answers hold only while they
// stay in place. open() must have made it.
const Table* OpenTable::reader(const PartShape& part, std::string_view record)
{
    const auto found = std::ranges::find(readers_, part.copy, [](const auto& reader) { return reader.first; });
    Cursor::of(*found->second).record = record.data();
    return found->second.get();
}

void OpenTable::place_changed()
{
    if (touched_.empty())
        return;
    for (const RecordNumber number : touched_) {
        Changed& record = changes_[number];
        const bool first_time = !record.placed;
        record.placed = true;
        record.places.resize(shape_.orders.size());
        record.before.resize(shape_.orders.size());
        for (std::size_t order = 0; order < shape_.orders.size(); ++order) {
            // Kept from the first time only: `before` is what the index on the disk has, however
            // often the record changes until store().
            if (first_time)
                record.before[order] = place_in(order, record.was, number);
            std::string now = place_in(order, record.now, number);
            auto& added = static_cast<InstalledPlaces&>(*orders_[order]).added;
            if (now == record.places[order])
                continue;
            // An empty place was never inserted, so for a record without one this does nothing.
            added.erase(record.places[order]);
            if (!now.empty())
                added.insert(now);
            record.places[order] = std::move(now);
        }
        // The next touch() lists the record again, and its places are worked out anew.
        record.written = false;
    }
    touched_.clear();
}

void OpenTable::build_orders()
{
    index_->begin();
    for (std::size_t order = 0; order < shape_.orders.size(); ++order) {
        std::vector<std::string> places;
        std::string record;
        for (RecordNumber number = 1; number <= header_.records; ++number)
            if (read(number, record) && record[0] != '*')
                places.push_back(place_in(order, record, number));
        // The index gets the places in ascending order, one order after the other, between a
        // single begin() and commit().
        std::ranges::sort(places);
        for (const std::string& place : places)
            index_->add(order, place);
    }
    index_->commit();
}

// Writes memos first, then the records that name their blocks, then the header, and the index
// last. It leaves changes_ as it is; forget() ends the change. Records taken but not touched are
// left out.
void OpenTable::store()
{
    if (temporary())
        return;
    place_changed();
    std::vector<RecordNumber> numbers;
    for (const auto& [number, record] : changes_)
        if (record.placed)
            numbers.push_back(number);
    if (numbers.empty())
        return;
    // New records must go to the file by ascending number, since each extends it by one and
    // header_.records grows with them.
    std::ranges::sort(numbers);
    for (const RecordNumber number : numbers) {
        Changed& record = changes_[number];
        for (const auto& [field, text] : record.memos) {
            const FieldShape& shape = shape_.fields[field];
            std::string block(shape.width, ' ');
            if (!text.empty()) {
                const std::uint32_t next = number_at(memos_->read(0, 4), 0, 4);
                // The text takes whole new blocks from the next free one on. If a block had 512
                // bytes, 511 characters and two marks would make 513, rounded up to 1024, and the
                // free block would move on by two.
                std::string blocks = text + end_mark + end_mark;
                blocks.resize((blocks.size() + memo_block - 1) / memo_block * memo_block, '\0');
                memos_->write(std::uint64_t{next} * memo_block, blocks);
                memos_->write(0, little_endian(next + blocks.size() / memo_block, 4));
                block = fit_right(std::to_string(next), shape.width);
            }
            // The block number fills exactly the width of the field, so the record keeps its
            // length and the cursors on it stay valid.
            record.now.replace(shape.offset, shape.width, block);
        }
        // Only a record that extends the file brings an end mark. With 10 stored, 11 is written
        // with a mark behind it, and 12 then overwrites that mark and sets its own.
        const bool last = number > header_.records;
        records_->write(header_.length + std::uint64_t{number - 1} * header_.record_length,
                        last ? record.now + end_mark : record.now);
        header_.records = std::max(header_.records, number);
    }
    // header_.records has taken in the new records, and last_record() would otherwise count them
    // twice.
    added_ = 0;
    header_.day = today_mark();
    records_->write(1, numbers.back() == header_.records ? header_.day + little_endian(header_.records, 4) : header_.day);
    if (index_) {
        index_->begin();
        for (const RecordNumber number : numbers)
            for (std::size_t order = 0; order < shape_.orders.size(); ++order) {
                const Changed& record = changes_[number];
                // Also passes over a record appended and erased in the same change, whose places
                // are both empty.
                if (record.before[order] == record.places[order])
                    continue;
                if (!record.before[order].empty())
                    index_->remove(order, record.before[order]);
                if (!record.places[order].empty())
                    index_->add(order, record.places[order]);
            }
        index_->commit();
    }
}

// Whatever store() has not written is lost here. A temporary table keeps everything, since its
// records are nowhere else.
void OpenTable::forget()
{
    if (temporary())
        return;
    for (std::size_t order = 0; order < shape_.orders.size(); ++order)
        static_cast<InstalledPlaces&>(*orders_[order]).added.clear();
    added_ = 0;
    touched_.clear();
    ++version_;
    if (records_)
        records_->hold(record_locks, record_lock_count, DiskFile::Hold::none);
    // The cursors still point into these records, so they live on until the end of the function.
    // changes_ must be empty before stand_on(), so that the cursors find the stored version.
    const auto ended = std::move(changes_);
    changes_.clear();
    for (Cursor* cursor : cursors_)
        if (cursor->changed) {
            cursor->changed = nullptr;
            // A record that was appended but not stored is gone now, and its cursor stands
            // nowhere.
            if (!cursor->stand_on(cursor->number))
                cursor->leave();
        }
}

Places& OpenTable::order(std::size_t index)
{
    return *orders_[index];
}

namespace {

std::map<std::string, std::shared_ptr<OpenTable>>& open_tables_by_path()
{
    static std::map<std::string, std::shared_ptr<OpenTable>> tables;
    return tables;
}

}

// Whoever asks for the same path shares the object, its open change and its locks. The shape
// counts only at the first call, and the files wait for open().
std::shared_ptr<OpenTable> open_table_at(const std::string& path, TableShape& shape)
{
    auto& table = open_tables_by_path()[path];
    if (!table)
        table = std::make_shared<OpenTable>(path, shape);
    return table;
}

// The objects stay in the map, so those who hold one can open it again.
void close_all_tables()
{
    for (const auto& [path, table] : open_tables_by_path())
        table->close();
}

}
