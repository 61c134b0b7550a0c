// Screens: browses of records or lists, and the one loop they share. A screen states only what is special about it:
//
//     Browse list{platnosc};
//     list.column("Wartos`c`"_t, platnosc.kwota);
//     list.column("Waluta"_t, [&] { return waluta_of(platnosc); });
//     list.show(platnosc.by_link.range(p_przds, p_zkld, number));
//
//     Screen screen{list, title, "F4/Enter-Edycja,Del-Kasowanie,Esc/Ctrl_W-Koniec"_t};
//     screen.on({key::enter, key::f4}, [&] { edit(); });
//     screen.on({key::del}, [&] { remove(); });
//     screen.run();
//
// After every action the screen shows its browses anew round the tables' current records: actions only move cursors.
// Rows that other stations change or add appear by themselves.
#pragma once

#include "platform/console/keys.h"
#include "platform/console/window.h"
#include "platform/table/order.h"
#include "platform/text/number.h"

#include <concepts>
#include <functional>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

namespace dorva {

// What a cell shows: text as it is, dates, "Tak"/"Nie", numbers by picture.
std::string cell(std::string_view text, std::string_view picture);
std::string cell(Date date, std::string_view picture);
std::string cell(bool flag, std::string_view picture);
std::string cell(Money amount, std::string_view picture);
std::string cell(double number, std::string_view picture);
inline std::string cell(int number, std::string_view picture)
{
    return cell(static_cast<double>(number), picture);
}

class Browse {
public:
    // Records. Rows are those of its cells on the screen; 0 to 0 leaves the place to the screen.
    explicit Browse(Table& table, int top = 0, int bottom = 0);
    // Elements of a list; `position` is the current one from 0.
    Browse(std::function<std::size_t()> count, std::size_t& position, int top = 0, int bottom = 0);
    ~Browse();
    Browse(const Browse&) = delete;
    Browse& operator=(const Browse&) = delete;

    class Column {
    public:
        Column& picture(std::string_view picture);
        Column& width(int characters);                 // default: from heading, picture, field or first value
        Column& entered(std::function<void()> action); // the cursor has come to this column: another order, another caption
        Column& right();                               // text to the right

    private:
        friend class Browse;
        struct State;
        State* state_ = nullptr;
    };
    // The value is a field, or a function called with the row's record current. It may move other cursors, not this one.
    template <class Value> Column& column(std::string_view heading, Value&& value)
    {
        if constexpr (std::derived_from<std::remove_cvref_t<Value>, Field>)
            return add(
                heading, [&value](std::string_view picture) { return cell(value(), picture); }, value.width(),
                std::string_view{"ND"}.find(value.type()) != std::string_view::npos);
        else
            return add(
                heading, [value = std::forward<Value>(value)](std::string_view picture) { return cell(value(), picture); }, 0,
                std::is_arithmetic_v<std::invoke_result_t<Value>> || std::same_as<std::invoke_result_t<Value>, Money>);
    }
    void freeze(int columns);                    // that stay at the left
    void colour(std::function<Colour()> of_row); // of the row's record

    // The records shown; the table's current record stays current when it is among them. With a caption, typed characters
    // search in the order of the range, behind its own parts, and the caption line tells by what.
    void show(Range range, std::string_view search_caption = {});
    const Range& range() const;
    void search(std::function<bool(std::string_view typed)> find); // another way to search; false: nothing found
    std::string typed() const;
    void clear_typed();

    bool empty() const;
    int current_column() const; // from 0
    void go_to_column(int column);

private:
    friend class Screen;
    Column& add(std::string_view heading, std::function<std::string(std::string_view)> value, int width, bool right);
    struct State;
    std::unique_ptr<State> state_;
};

class Screen {
public:
    using Action = std::function<void()>;

    explicit Screen(Browse& list, std::string_view title = {}, std::string_view hints = {}, Area area = full_screen);
    ~Screen();
    Screen(const Screen&) = delete;
    Screen& operator=(const Screen&) = delete;

    // The browses on the screen, top to bottom; the first has the focus. Also while it runs, for another layout.
    void panes(std::initializer_list<Browse*> browses);
    void focus(Browse& pane);
    bool focused(const Browse& pane) const;

    // The first binding of a key whose condition holds takes it. Movement, search, Esc and Ctrl+W are there already;
    // a binding of Esc or Ctrl+W takes their place.
    Screen& on(std::initializer_list<int> keys, Action action, Condition when = {});
    // Keys that end the screen, besides Esc: run() gives the one that did. For pickers.
    Screen& ends_on(std::initializer_list<int> keys, Condition when = {});
    Screen& may_leave(Condition sure); // asked when Esc, Ctrl+W or a key of ends_on is to end the screen
    // An empty list does by itself what this key does, once; refused, the screen waits, and a further Esc leaves.
    Screen& when_empty(int key);
    // Draws what belongs to the current record: below the list, in the title row. Also shows panes that follow another.
    Screen& details(std::function<void(Window&)> draw);

    void title(std::string_view text);
    void hints(std::string_view text);
    Window& window();
    void leave(); // when the running action is done
    int run();    // the key that ended it

private:
    struct State;
    std::unique_ptr<State> state_;
};

// Finds by a column and a typed text, from the next record on, round once; the table's cursor is then there.
bool search_by_column(Browse& list);

}
