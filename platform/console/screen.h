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
// Two panes, the lower one following the upper:
//
//     contractors.moved([&] { documents.show(rozrach.by_contractor_and_date.range(p_przds, p_zkld, kontrahe.kontrahent)); });
//     screen.panes({&contractors, &documents});
//
// After every action the screen redraws its browses around the tables' current records: actions only move cursors.
// When the current record is deleted, the cursor goes to the next. Rows that other stations change or add appear by
// themselves. Several browses on one screen need a cursor each.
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
inline std::string cell(const char* text, std::string_view picture)
{
    return cell(std::string_view{text}, picture);
}
std::string cell(Date date, std::string_view picture);
std::string cell(bool flag, std::string_view picture);
std::string cell(Money amount, std::string_view picture);
std::string cell(double number, std::string_view picture);
inline std::string cell(int number, std::string_view picture)
{
    return cell(static_cast<double>(number), picture);
}
std::string cell(const Field& field, std::string_view picture);

template <class Value>
concept CellFunction = std::invocable<const Value&> && !std::derived_from<Value, Field>; // fields can be called, too

class Browse {
public:
    // Records. The headings stand in row `top`, the last cells in row `bottom`, a frame round both; 0 to 0 fills the window.
    explicit Browse(Table& table, int top = 0, int bottom = 0);
    // Elements of a list; `position` is the current one from 0.
    Browse(std::function<std::size_t()> count, std::size_t& position, int top = 0, int bottom = 0);
    ~Browse();
    Browse(const Browse&) = delete;
    Browse& operator=(const Browse&) = delete;

    class Column {
    public:
        Column& picture(std::string_view picture);
        Column& width(int characters);                      // default: what heading, picture and values need
        Column& right();                                    // text to the right
        Column& in_first_view();                            // long texts before it are cut so that it needs no scrolling
        Column& hidden();                                   // not in the list, but Ctrl+F3 searches it and Ctrl+F1 shows it
        Column& footing(std::function<std::string()> text); // below the cells, a sum
        Column& colour(std::function<Colour()> of_cell);    // in place of the row's
        Column& entered(std::function<void()> action);      // runs when the cursor comes to this column, to change the order

    private:
        friend class Browse;
        struct State;
        explicit Column(State& state) : state_{&state} {}
        State* state_;
    };
    // The value is a field, or a function called with the row's record current. It may move other cursors, not this one.
    // ";" in a heading begins a new line.
    Column& column(std::string_view heading, const Field& field);
    template <CellFunction Value> Column& column(std::string_view heading, Value value)
    {
        using Result = std::invoke_result_t<const Value&>;
        return add(
            heading, [value = std::move(value)](std::string_view picture) { return cell(value(), picture); },
            (std::is_arithmetic_v<Result> && !std::same_as<Result, bool>) || std::same_as<Result, Money>);
    }
    void freeze(int columns);                    // so many columns do not scroll
    void colour(std::function<Colour()> of_row); // of the row's record
    void hints(std::string_view hints);          // in place of the screen's while this browse has the focus

    // The records shown; the table's current record stays current when it is among them. With a caption, typed characters
    // search in the order of the range, behind its own parts, and the caption line tells by what. Only the rows on the
    // screen are read, but a condition that refuses nearly all records of a big table reads those too: use an order instead.
    void show(Range range, std::string_view search_caption = {});
    const Range& range() const;
    // Puts a fixed beginning before every typed search text: the side, for instance, when the range holds both sides.
    void search_behind(std::string_view beginning);
    std::string typed() const;
    void search(std::string_view text); // as if the user had typed it

    // "Selekcja": asks for a text and shows only what a search for it would find. It stays until another range is shown.
    void select();
    void select_by(std::string_view label); // the same with another label before the text
    bool select(std::string_view text);     // false when no record matches; the list is then unchanged
    std::string selected() const;

    // The action runs when another record comes under the cursor; panes that depend on this one are updated there.
    void moved(std::function<void()> action);

    bool empty() const;
    void move(int rows);                           // the cursor, down or up
    int current_column() const;                    // from 0
    int column_of(std::string_view heading) const; // of the columns shown; it must be there
    void go_to_column(int column);
    void begin_at_column(int column); // scrolls so that this column follows the frozen ones
    Area cell_area() const;           // the cell under the cursor, see edit_cell.h
    std::string cell_picture() const;

private:
    friend class Screen;
    friend bool search_by_column(Browse& list);
    Column& add(std::string_view heading, std::function<std::string(std::string_view)> value, bool right);
    struct State;
    std::unique_ptr<State> state_;
};

class Screen {
public:
    using Action = std::function<void()>;
    static constexpr int any_character = 1000; // for on(): the action's first form or menu reads the character itself

    explicit Screen(Browse& list, std::string_view title = {}, std::string_view hints = {}, Area area = full_screen);
    ~Screen();
    Screen(const Screen&) = delete;
    Screen& operator=(const Screen&) = delete;

    // The browses on the screen, top to bottom; the first has the focus, Tab moves it. Also while it runs, for another layout.
    void panes(std::initializer_list<Browse*> browses);
    Browse& focused() const;
    bool focused(const Browse& pane) const { return &focused() == &pane; }

    // The first binding of a key whose condition holds takes it, before anything that the loop does by itself: movement,
    // search, Tab, Ctrl+F1 (the whole record), Ctrl+F3 (search by column), Esc, Ctrl+W and Ctrl+Enter (leave). What is typed
    // after an action begins another search.
    Screen& on(std::initializer_list<int> keys, Action action, Condition when = {});
    // Binds keys and shows their hints in the status line while their condition holds, before the screen's own hints:
    //     screen.offer({{"F8-Pl`atnos`ci"_t, {key::f8}, on_document, [&] { show_payments(); }}, ...});
    struct Command {
        std::string_view hint;
        std::initializer_list<int> keys; // empty: only the hint, for a key that the loop handles itself
        Condition when{};
        Action action{};
    };
    Screen& offer(std::initializer_list<Command> commands);
    // Keys that end the screen, besides Esc: run() gives the one that did. For pickers; in an empty list they do nothing.
    Screen& ends_on(std::initializer_list<int> keys, Condition when = {});
    Screen& may_leave(Condition sure); // asked when Esc, Ctrl+W or a key of ends_on is to end the screen
    // Runs the action once when an empty list gets the focus. If the list is still empty, the focus returns to the pane above,
    // or the screen ends. When the condition does not hold, the screen shows the empty list and waits.
    Screen& when_empty(Action action, Condition when = {});
    Screen& when_empty(int key, Condition when = {}); // the action bound to this key
    // Draws what belongs to the current record, in the panel below the lists; beside the title through window().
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

// Finds by a column and a typed text, from the next record on and wrapping at the end; the table's cursor is then there.
bool search_by_column(Browse& list);

}
