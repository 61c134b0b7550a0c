/*
 * Moves a cursor over the records of a table and keeps it tied to the right open file. Access to
 * the file goes through Cursor::opened(), which works out the path again at each call and attaches
 * the cursor to another OpenTable when the path has changed. stand_on() then points `record`
 * either at the copy that an open change holds or at the cursor's own buffer. A detached cursor
 * has no file and lives on that buffer and its memos alone. Cursors on one file share its
 * OpenTable, while the look is shared by the whole station.
 */
#include "platform/table/table.h"

#include "platform/files/files.h"
#include "platform/table/errors.h"
#include "platform/table/internal/open_table.h"
#include "platform/table/transaction.h"

#include <algorithm>
#include <cstring>

namespace dorva {

using detail::Cursor;
using detail::OpenTable;
using detail::Station;

namespace detail {

const std::string Cursor::blanks(0xFFFF, ' ');

void Cursor::leave()
{
    number = 0;
    record = nullptr;
    changed = nullptr;
}

// The old file is told before the new one, and the position is given up between them, because a
// record number means nothing in another file. Attaching the same file again changes nothing, so
// the position survives; null only lets go.
void Cursor::attach(std::shared_ptr<OpenTable> other)
{
    if (file == other)
        return;
    if (file) {
        file->leave(*this);
        leave();
    }
    file = std::move(other);
    if (file)
        file->enter(*this);
}

// A folder given to the cursor wins over its home. Home::either means the enterprise only when
// enterprise_has_own is set and says yes. A separator is added where none ends the folder: "dane"
// and a shape named KASA give "dane/KASA.dbf".
std::string Cursor::meant_path() const
{
    const bool with_enterprise = home == Home::enterprise || (home == Home::either && table_surroundings().enterprise_has_own &&
                                                              table_surroundings().enterprise_has_own());
    std::string path = !folder.empty() ? folder : with_enterprise ? enterprise_folder() : main_folder();
    if (!path.empty() && path.back() != '\\' && path.back() != '/')
        path += '/';
    return path + shape->name + ".dbf";
}

OpenTable& Cursor::opened()
{
    // Each table object tells its fields and orders to the shape that all objects of that name
    // share; a differing count means that the structs do not match, and offsets into the object
    // would be wrong.
    if (told_otherwise || fields_told != shape->fields.size() || orders_told != shape->orders.size())
        throw std::logic_error{"two structs tell different tables named " + shape->name};
    if (home == Home::temporary) {
        if (!file) {
            attach(std::make_shared<OpenTable>("", *shape));
            file->open(*table);
        }
        return *file;
    }
    // After a change of enterprise the path differs, so the cursor moves to the other file and
    // stands on no record. The path is remembered only once the table has been obtained; if that
    // throws, the next call tries again.
    if (std::string path = meant_path(); !file || !file->files() || path != attached_path) {
        attach(Station::own().table(path, *shape));
        attached_path = std::move(path);
    }
    file->open(*table);
    return *file;
}

bool Cursor::stand_on(RecordNumber wanted, Reading reading)
{
    // A record held by the open change comes before the disk, so the program reads its own values
    // before they are stored. `record` then points into the change, not into `own`.
    if (Changed* found = file->changed(wanted)) {
        changed = found;
        record = found->now.data();
    } else if (file->read(wanted, own, reading)) {
        changed = nullptr;
        record = own.data();
    } else {
        return false;
    }
    number = wanted;
    return true;
}

}

Table::Table(std::string_view name, Home home, std::string_view folder)
    : cursor_{std::make_unique<Cursor>(*this, detail::TableShape::of(name), home, folder)}
{
}

Table::Table(const Table& other)
    : cursor_{std::make_unique<Cursor>(*this, *other.cursor_->shape, other.cursor_->home, other.cursor_->folder)}
{
    const Cursor& from = *other.cursor_;
    // A temporary table has no path by which a second cursor could find it. It is opened first, so
    // that both cursors share one OpenTable instead of making one each.
    if (from.home == Home::temporary)
        other.cursor_->opened();
    cursor_->attach(from.file);
    cursor_->attached_path = from.attached_path;
    cursor_->number = from.number;
    cursor_->changed = from.changed;
    cursor_->memos = from.memos;
    cursor_->detached = from.detached;
    cursor_->own = from.own;
    // A changed record is shared with the original cursor. Otherwise the pointer must go to the
    // copy's own buffer, since the original's buffer may be gone sooner; null stays null.
    cursor_->record = from.changed || !from.record ? from.record : cursor_->own.data();
}

Table::~Table()
{
    cursor_->attach(nullptr);
}

// opened() comes first because stand_on() uses the file without a check. When the number cannot be
// read, the cursor ends on no record, not on the former one.
bool Table::go(RecordNumber number)
{
    cursor_->opened();
    if (cursor_->stand_on(number))
        return true;
    cursor_->leave();
    return false;
}

void Table::leave()
{
    cursor_->leave();
}

RecordNumber Table::number() const
{
    return cursor_->detached ? 0 : cursor_->number;
}

bool Table::deleted() const
{
    return cursor_->characters()[0] == '*';
}

void Table::refresh()
{
    // Without a new look the record would be read as it was at the start of the old one. The look
    // ends for all tables, not just this one.
    look_anew();
    if (cursor_->number && !cursor_->detached)
        go(cursor_->number);
}

std::size_t Table::count() const
{
    // The order asked for is the one just past those the shape declares. Every key begins with the
    // empty text, so these bounds enclose all its places.
    return cursor_->opened().order(cursor_->shape->orders.size())->count("", detail::high_bound(""));
}

void Table::append()
{
    if (cursor_->home != Home::temporary)
        throw std::logic_error{std::string{name()} + " takes new records only in a transaction"};
    OpenTable& opened = cursor_->opened();
    cursor_->stand_on(opened.append());
}

void Table::erase()
{
    if (cursor_->home != Home::temporary || !cursor_->number)
        throw std::logic_error{std::string{name()} + " loses records only in a transaction"};
    cursor_->file->erase(cursor_->number);
}

// Characters and memos are gathered while the file is still attached, since attach(nullptr) clears
// `record` and memos can no longer be fetched after it. Detaching twice is harmless to the memos:
// the loop skips a cursor that is already detached.
void Table::detach()
{
    cursor_->own = cursor_->characters();
    if (cursor_->changed)
        cursor_->memos = cursor_->changed->memos;
    for (std::size_t i = 0; i < cursor_->shape->fields.size(); ++i)
        if (cursor_->shape->fields[i].type == 'M' && cursor_->record && !cursor_->detached)
            cursor_->memos[static_cast<std::uint16_t>(i)] = cursor_->file->memo(*cursor_, static_cast<std::uint16_t>(i));
    cursor_->attach(nullptr);
    cursor_->record = cursor_->own.data();
    cursor_->changed = nullptr;
    cursor_->detached = true;
}

void Table::clear()
{
    if (!cursor_->detached)
        throw std::logic_error{"only a detached cursor can be cleared"};
    cursor_->own.assign(cursor_->shape->record_length, ' ');
    // assign() may move the buffer, so the pointer is taken again.
    cursor_->record = cursor_->own.data();
    cursor_->memos.clear();
}

void Table::take(const Table& other)
{
    for (Field* field : fields())
        if (const Field* source = other.field(field->name()))
            field->from_text(source->as_text());
}

// Fields that the other table lacks are passed over, so two tables without a common name count as
// equal. Two empty fields are equal even if their texts differ.
bool Table::equals(const Table& other) const
{
    return std::ranges::all_of(fields(), [&](const Field* field) {
        const Field* same_name = other.field(field->name());
        return !same_name || same(field->as_text(), same_name->as_text()) || (field->empty() && same_name->empty());
    });
}

Field* Table::field(std::string_view name)
{
    const int index = cursor_->shape->find(name);
    return index < 0 ? nullptr : fields()[static_cast<std::size_t>(index)];
}

const Field* Table::field(std::string_view name) const
{
    return const_cast<Table*>(this)->field(name);
}

// Finds the fields by their distance from the start of the Table object and keeps the list in the
// cursor. The copy constructor does not copy that list, because its pointers lead into the other
// object.
const std::vector<Field*>& Table::fields() const
{
    if (cursor_->fields.empty())
        for (const detail::FieldShape& shape : cursor_->shape->fields)
            cursor_->fields.push_back(
                reinterpret_cast<Field*>(reinterpret_cast<char*>(const_cast<Table*>(this)) + shape.in_object));
    return cursor_->fields;
}

std::string_view Table::name() const
{
    return cursor_->shape->name;
}

std::string Table::path() const
{
    cursor_->opened();
    return cursor_->attached_path;
}

std::uint64_t Table::changes() const
{
    OpenTable& opened = cursor_->opened();
    if (!opened.temporary())
        Station::own().renew_look();
    return opened.version();
}

// Stops at the first table that fails and names only that one; those before it stay open. A
// std::logic_error is not caught here.
bool open_tables(std::initializer_list<Table*> tables)
{
    try {
        for (Table* table : tables)
            Cursor::of(*table).opened();
        return true;
    } catch (const TableError& failure) {
        report_failure(failure.what());
        return false;
    }
}

void look_anew()
{
    Station::own().end_look();
}

void close_tables()
{
    if (Transaction::open())
        throw std::logic_error{"tables are closed inside an open change"};
    Station::own().close_tables();
}

}
