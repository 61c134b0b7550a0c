#include "platform/table/transaction.h"

#include "platform/table/errors.h"
#include "platform/table/open_table.h"

#include <algorithm>
#include <stdexcept>

namespace dorva {

using detail::Cursor;
using detail::OpenTable;

namespace detail {

struct Change {
    std::vector<std::shared_ptr<OpenTable>> tables;
    bool undone = false;

    OpenTable& join(Table& table)
    {
        OpenTable& opened = Cursor::of(table).opened();
        if (std::ranges::find(tables, &opened, &std::shared_ptr<OpenTable>::get) == tables.end())
            tables.push_back(Cursor::of(table).file);
        return opened;
    }
};

}

namespace {

std::unique_ptr<detail::Change> open_change;

void end_change()
{
    const auto ended = std::move(open_change);
    for (const auto& table : ended->tables)
        table->forget();
}

}

Transaction::Transaction() : outermost_{!open_change}
{
    if (outermost_)
        open_change = std::make_unique<detail::Change>();
}

Transaction::~Transaction()
{
    if (done_)
        return;
    if (outermost_)
        end_change();
    else
        open_change->undone = true;
}

detail::Change& Transaction::change() const
{
    if (done_)
        throw std::logic_error{"this change has ended"};
    return *open_change;
}

bool Transaction::lock(Table& table)
{
    return lock(table, table.number());
}

bool Transaction::lock(Table& table, RecordNumber number)
{
    if (change().undone || !change().join(table).exists(number))
        return false;
    Cursor::of(table).opened().take(number);
    return true;
}

bool Transaction::lock_all(Table& table)
{
    if (change().undone)
        return false;
    change().join(table);
    return true;
}

bool Transaction::append(Table& table)
{
    if (change().undone)
        return false;
    return table.go(change().join(table).append());
}

void Transaction::erase(Table& table)
{
    if (!Cursor::of(table).changed)
        throw std::logic_error{"a record of " + std::string{table.name()} + " is erased without a lock"};
    Cursor::of(table).file->erase(table.number());
}

bool Transaction::commit()
{
    detail::Change& committed = change();
    done_ = true;
    if (!outermost_)
        return !committed.undone;
    bool well = !committed.undone;
    if (well)
        for (const auto& table : committed.tables)
            table->store();
    end_change();
    return well;
}

bool Transaction::open()
{
    return open_change != nullptr;
}

Reservation::Reservation(Table&, Refused) : held_{true} {}

Reservation::~Reservation() = default;

}
