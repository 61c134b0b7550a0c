/*
 * Moves a cursor through a list of rows, of which one screenful is held in `shown`. The rows come
 * from a range of a table or from numbered elements of the program, and the source's own position
 * is shared with the program. scroll() walks that position from an edge of the window, so
 * put_cursor() has to bring it back to the current row afterwards. settle() takes up what the
 * program has changed and rebuilds the window.
 */
#include "platform/console/internal/browse.h"

#include "platform/table/table.h"

#include <algorithm>
#include <stdexcept>

namespace dorva {

namespace console {
namespace {

// Moving here moves the table itself, so the program and the browse stand on the same record.
class Records : public Rows {
public:
    Records(Table& table, const Range& range) : table_{table}, range_{range} {}

    std::uint32_t current() const override { return table_.number(); }
    bool go(std::uint32_t row) override { return range_.go(row); }
    bool next() override { return range_.next(); }
    bool previous() override { return range_.previous(); }
    bool first() override { return range_.first(); }
    bool last() override { return range_.last(); }
    std::size_t count() const override { return range_.count(); }
    std::uint64_t changes() const override { return table_.changes(); }

private:
    Table& table_;
    Range range_;
};

// Rows count from 1, as 0 stands for no row, while the program's position counts from 0: position
// 4 is row 5. A failed go() leaves the position alone.
class Elements : public Rows {
public:
    Elements(std::function<std::size_t()> count, std::size_t& position) : count_{std::move(count)}, position_{position} {}

    std::uint32_t current() const override { return static_cast<std::uint32_t>(position_ + 1); }
    bool go(std::uint32_t row) override { return row > 0 && row <= count_() && to(row - 1); }
    bool next() override { return position_ + 1 < count_() && to(position_ + 1); }
    bool previous() override { return position_ > 0 && to(position_ - 1); }
    bool first() override { return to(0) && count_() > 0; }
    bool last() override { return count_() > 0 ? to(count_() - 1) : first(); }
    std::size_t count() const override { return count_(); }

private:
    bool to(std::size_t position)
    {
        position_ = position;
        return true;
    }

    std::function<std::size_t()> count_;
    std::size_t& position_;
};

}
}

// Columns

Browse::Column& Browse::Column::picture(std::string_view picture)
{
    state_->picture = picture;
    return *this;
}

Browse::Column& Browse::Column::width(int characters)
{
    state_->width = characters;
    state_->fixed = true;
    return *this;
}

Browse::Column& Browse::Column::in_first_view()
{
    state_->in_first_view = true;
    return *this;
}

Browse::Column& Browse::Column::right()
{
    state_->right = true;
    return *this;
}

Browse::Column& Browse::Column::hidden()
{
    // The entry in `columns` stays, so this handle remains usable, but later columns move down by
    // one index.
    std::erase(state_->listed, state_);
    return *this;
}

Browse::Column& Browse::Column::footing(std::function<std::string()> text)
{
    state_->footing = std::move(text);
    return *this;
}

Browse::Column& Browse::Column::colour(std::function<Colour()> of_cell)
{
    state_->colour = std::move(of_cell);
    return *this;
}

Browse::Column& Browse::Column::entered(std::function<void()> action)
{
    state_->entered = std::move(action);
    return *this;
}

// Position

// The program's own row when it is among those shown; else the one that was current, what followed it, or the last.
void Browse::State::settle()
{
    const auto before = number(), wanted = rows->current();
    changes = rows->changes();
    // The row seen last is tried last, because next() goes on from there. With the cursor on row 5
    // of five elements, removing one makes go(5) and next() fail, and last() gives row 4.
    const bool there = (wanted && rows->go(wanted)) || (before && before != wanted && rows->go(before));
    if (!there && !(before ? rows->next() || rows->last() : rows->first())) {
        shown.clear();
        current = 0;
        return;
    }
    const auto row = rows->current();
    const auto place = std::find_if(shown.begin(), shown.end(), [&](const Row& seen) { return seen.number == row; });
    const bool in_sight = place != shown.end();
    // A row still in sight keeps its line, and one found elsewhere is put in the middle. The
    // substitute for a vanished row takes over the old cursor line.
    show_round(row, in_sight ? static_cast<std::size_t>(place - shown.begin()) : there || !before ? height() / 2 : current);
}

// The row comes to stand on this line, or as near to it as the ends of the list allow.
void Browse::State::show_round(std::uint32_t number, std::size_t line)
{
    shown.assign(1, Row{number});
    at_end = {};
    scroll(false, std::min(line, height() - 1));
    current = shown.size() - 1;
    scroll(true, height() - shown.size());
    current += scroll(false, height() - shown.size());
    put_cursor();
}

// Takes up to so many rows in at one end, and lets as many out at the other as have no room.
std::size_t Browse::State::scroll(bool down, std::size_t by)
{
    const std::size_t room = height();
    std::size_t done = 0;
    // An end already met is not asked again until show_round() starts afresh or a row is dropped
    // on that side.
    if (by == 0 || shown.empty() || at_end[down] || !rows->go(down ? shown.back().number : shown.front().number))
        return done;
    for (; done < by && (down ? rows->next() : rows->previous()); ++done) {
        down ? shown.push_back({rows->current()}) : shown.push_front({rows->current()});
        if (shown.size() > room) {
            down ? shown.pop_front() : shown.pop_back();
            at_end[!down] = false;
        }
    }
    at_end[down] = done < by;
    return done;
}

void Browse::State::put_cursor()
{
    if (number() && rows->current() != number())
        rows->go(number());
}

void Browse::State::step(int by)
{
    // When the window is full, scroll() drops the top row, so the index stays on the last line
    // while the row under it changes.
    for (; by > 0; --by)
        if (current + 1 < shown.size() || scroll(true, 1))
            current = std::min(current + 1, shown.size() - 1);
    // A row taken in at the top pushes the others down, so current stays 0 and already means the
    // new row.
    for (; by < 0; ++by)
        if (current > 0)
            --current;
        else
            scroll(false, 1);
    put_cursor();
}

void Browse::State::page(bool down)
{
    // The cursor walks the lines that the window could not scroll. With height 10 and four more
    // rows below, the window moves by 4 and the cursor by up to 6, stopping at the last row.
    const std::size_t rest = height() - scroll(down, height());
    if (!shown.empty())
        current = down ? std::min(current + rest, shown.size() - 1) : current - std::min(current, rest);
    put_cursor();
}

bool Browse::State::move_by(int pressed)
{
    // Column keys count as handled even at an edge, and they keep the text typed for a search.
    // Going left from column 0 wraps to a huge index, which the bound check rejects.
    const auto to_column = [this](std::size_t to) {
        if (to != column && to < listed.size())
            enter_column(to);
        return true;
    };
    switch (pressed) {
    case key::left:
        return to_column(column - 1); // beyond the first: none
    case key::right:
        return to_column(column + 1);
    case key::home:
        return to_column(0);
    case key::end:
        return to_column(listed.size() - 1);
    case key::up:
        step(-1);
        break;
    case key::down:
        step(1);
        break;
    case key::page_up:
        page(false);
        break;
    case key::page_down:
        page(true);
        break;
    case key::ctrl_page_up:
        if (rows->first())
            show_round(rows->current(), 0);
        break;
    case key::ctrl_page_down:
        if (rows->last())
            show_round(rows->current(), height() - 1);
        break;
    default:
        return false;
    }
    typed.clear(); // a search begins where the user stands
    return true;
}

void Browse::State::enter_column(std::size_t to)
{
    // Set before the action runs, so that current_column() gives the new column there. The index
    // must be below listed.size().
    column = to;
    if (listed[to]->entered)
        listed[to]->entered();
}

// What programs call

Browse::State::State(Table& records, int top, int bottom)
    : table{&records}, all{records.all()}, range{all}, rows{std::make_unique<console::Records>(records, *range)}, top{top},
      bottom{bottom}
{
}

// No table or range is passed in here, and show() and range() need them.
Browse::State::State(std::unique_ptr<console::Rows> elements, int top, int bottom)
    : rows{std::move(elements)}, top{top}, bottom{bottom}
{
}

Browse::Browse(Table& table, int top, int bottom) : state_{std::make_unique<State>(table, top, bottom)} {}

Browse::Browse(std::function<std::size_t()> count, std::size_t& position, int top, int bottom)
    : state_{std::make_unique<State>(std::make_unique<console::Elements>(std::move(count), position), top, bottom)}
{
}

Browse::~Browse() = default;

Browse::Column& Browse::column(std::string_view heading, const Field& field)
{
    // The field is held by reference and must outlive the browse.
    return add(
        heading, [&field](std::string_view picture) { return cell(field, picture); }, field.type() == 'N');
}

Browse::Column& Browse::add(std::string_view heading, std::function<std::string(std::string_view)> value, bool right)
{
    auto& added = state_->columns.emplace_back(std::string{heading}, std::move(value), state_->listed);
    added.right = right;
    for (const std::string& line : split(heading, ";"))
        added.width = std::max(added.width, static_cast<int>(line.size()));
    // Pointers to the entries are kept, so `columns` must not move its elements when it grows.
    state_->listed.push_back(&added);
    return added.handle;
}

void Browse::freeze(int columns)
{
    state_->frozen = static_cast<std::size_t>(columns);
}

void Browse::colour(std::function<Colour()> of_row)
{
    state_->colour = std::move(of_row);
}

void Browse::hints(std::string_view hints)
{
    state_->hints = hints;
}

void Browse::show(Range range, std::string_view search_caption)
{
    // The whole range is replaced and the selection dropped only here; State::show() touches
    // neither, so it can show a part of the list.
    state_->all = range;
    state_->caption = search_caption;
    state_->selected.clear();
    state_->show(range);
}

void Browse::State::show(const Range& part)
{
    range = part;
    rows = std::make_unique<console::Records>(*table, part);
    typed.clear();
    shown.clear();
    settle();
}

const Range& Browse::range() const
{
    return *state_->range;
}

void Browse::moved(std::function<void()> action)
{
    state_->moved = std::move(action);
}

bool Browse::empty() const
{
    return state_->shown.empty();
}

void Browse::move(int rows)
{
    // The program may have moved or changed the list, so the steps count from the row settled on
    // now.
    state_->settle();
    state_->step(rows);
}

int Browse::current_column() const
{
    return static_cast<int>(state_->column);
}

int Browse::column_of(std::string_view heading) const
{
    // The heading must match whole, including any ";", and a hidden column is not found.
    const auto found = std::ranges::find(state_->listed, heading, &Column::State::heading);
    if (found == state_->listed.end())
        throw std::logic_error{"no column " + std::string{heading}};
    return static_cast<int>(found - state_->listed.begin());
}

void Browse::go_to_column(int column)
{
    state_->enter_column(static_cast<std::size_t>(column));
}

void Browse::begin_at_column(int column)
{
    // Only noted here; unlike go_to_column(), this runs no column action.
    state_->first_column = static_cast<std::size_t>(column);
}

Area Browse::cell_area() const
{
    return state_->cursor;
}

std::string Browse::cell_picture() const
{
    return state_->listed[state_->column]->picture;
}

}
