// The dialog in which the user makes a list: the columns of the printout from left to right, below them the others, each with
// what is demanded of it.
#include "platform/print/internal/report_dialog.h"
#include "platform/console/menu.h"

#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/screen.h"
#include "platform/files/process.h"
#include "platform/print/internal/report_layouts.h"
#include "platform/table/table.h"

#include <algorithm>

namespace dorva::report {

namespace {

using Test = Condition::Test;

// Lets the user shape a Choice: the columns to print and their sequence, totals, conditions,
// record order, marked records and saved layouts. Dialog changes the caller's Choice in place, so
// the changes are already there when Ctrl_W starts the work, and leaving the main list undoes
// nothing. The list on the screen and the key actions share position_, the cursor's row, and
// rows_, which turns a row into a place among the columns. An action that alters the printed
// columns must call arrange() afterwards, or rows_ no longer matches the layout. Conditions are
// edited on a copy, stored only on confirmation.
constexpr std::size_t text_width = 60;

// The item of a value, whatever its type.
void add_value(Form& form, int row, Text label, PrintValue& value, const Column& column, const std::function<bool()>& visible)
{
    // std::visit hands over the value held inside the variant, and the item is bound to that value
    // itself. The variant must therefore not be given another type while the form exists. A column
    // without a type (monostate) gets no item.
    const auto add = [&]<class T>(T& edited) {
        if constexpr (!std::same_as<T, std::monostate>) {
            if constexpr (std::same_as<T, std::string>)
                edited = fit(edited, text_width);
            Item<T>& item = form.field(row, 9, label, edited).visible(visible);
            if constexpr (std::same_as<T, std::string>)
                if (column.pick)
                    item.on(key::f2, [&] {
                        // A cancelled or blank pick leaves what was typed before.
                        if (const auto picked = column.pick(); picked && !blank(*picked))
                            edited = fit(*picked, text_width);
                    });
        }
    };
    std::visit(add, value);
}

// The place of the held value, not of the variant around it: this is what add_value gave to the
// form, so form.go_to can find the item by it. The return type is spelled out because std::visit
// needs the same one for each alternative.
const void* address(const PrintValue& value)
{
    return std::visit([](const auto& held) -> const void* { return &held; }, value);
}

void edit_condition(const Column& column, Condition& condition)
{
    // A new condition takes both bounds from column.type, so that they hold the right alternative
    // for add_value and for later comparisons. Work goes on in a copy: Esc leaves the old
    // condition as it was.
    Condition edited = condition ? condition : Condition{tests_for(column).front(), column.type, column.type};
    const std::vector<Test> tests = tests_for(column);
    Lines names, labels;
    for (const Test test : tests)
        names.push_back(name(test));
    for (const auto& [code, label] : column.labels)
        labels.push_back(label);
    // Choices count from 1. In a text column "equals" is fourth in tests_for, so find gives 3 and
    // test becomes 4.
    int test = static_cast<int>(std::ranges::find(tests, edited.test) - tests.begin()) + 1, chosen = 1;

    Form form{{8, 6, 14, 73}, column.heading, "F2-Lista,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t};
    form.choice(10, 9, "Warunek: "_t, test, names);
    if (labels.empty()) {
        const auto is = [&](Test wanted) { return tests[static_cast<std::size_t>(test - 1)] == wanted; };
        // The lambdas copy `is`, but `is` itself refers to `test`, so the items appear and vanish
        // as the user changes the test. "Empty" and "filled" need no value, and only "between"
        // needs a second one.
        add_value(form, 11, "Wartos`c`: "_t, edited.low, column, [=] { return !is(Test::empty) && !is(Test::filled); });
        add_value(form, 12, "     do: "_t, edited.high, column, [=] { return is(Test::between); });
        form.go_to(address(edited.low));
    } else {
        // Labelled columns must be of text type, since std::get throws on another one. The bound
        // holds the code, and a code that has no label any more falls back to the first label.
        const auto now =
            std::ranges::find(column.labels, std::get<std::string>(edited.low), &std::pair<std::string, std::string>::first);
        chosen = now == column.labels.end() ? 1 : static_cast<int>(now - column.labels.begin()) + 1;
        form.choice(11, 9, "Wartos`c`: "_t, chosen, labels);
        form.go_to(&chosen);
    }
    if (form.run() == key::esc)
        return;
    edited.test = tests[static_cast<std::size_t>(test - 1)];
    // The code is stored, not the label the user saw: records are compared by code.
    if (!labels.empty())
        edited.low = column.labels[static_cast<std::size_t>(chosen - 1)].first;
    // A condition that demands nothing is stored as none, so it is neither counted in the panel
    // nor saved with the layout.
    condition = edited.incomplete() ? Condition{} : edited;
}

// Lives for one call of dialog(). It refers to the caller's parts and choice, while rows_ and
// position_ are its own and are lost on leaving.
class Dialog {
public:
    Dialog(const Parts& parts, Choice& choice, Purpose purpose)
        : parts_{parts}, choice_{choice}, prints_{purpose == Purpose::print}
    {
        arrange();
    }

    void run(const std::function<void()>& work)
    {
        // The column functions below get no row number. They look at position_, which the list
        // shares, so they must always go through column(), condition() and is_printed().
        Browse list{[&] { return rows_.size(); }, position_, 3, 17};
        if (prints_)
            list.column("Nr", [&] { return is_printed() ? std::to_string(position_ + 1) : ""; }).width(2).right();
        list.column("Kolumna", [&] { return column().heading; }).width(prints_ ? 38 : 46);
        if (prints_)
            list.column("Suma", [&] { return is_printed() && layout().totalled[rows_[position_]] ? "tak" : ""; });
        list.column("Warunek", [&] { return condition().told(column()); }).width(prints_ ? 21 : 26);
        // Without "Nr" the headings come first, so the cursor starts on "Kolumna" in both cases.
        list.go_to_column(prints_ ? 1 : 0);
        list.colour([&] { return prints_ && is_printed() ? Colour::bold : Colour::plain; });

        Screen screen{list, parts_.title.front(), hints()};
        screen.details([&](Window& panel) { describe(panel); });
        screen.on({key::ctrl_w, key::ctrl_enter}, [&] { start(work); });
        screen.on({key::enter, key::f4}, [&] { edit_condition(column(), condition()); });
        screen.on({key::del}, [&] { condition() = {}; });
        screen.on({key::f2}, [&] { choose_order(); });
        screen.on({key::f3}, [&] { choose_layout(); });
        // The second function tells whether the key is available: marking needs parts_.list to set
        // up the columns of the record list.
        screen.on(
            {key::f7}, [&] { mark_records(); }, [&] { return parts_.list != nullptr; });
        screen.on(
            {key::f8}, [&] { choose_option(); }, [&] { return !parts_.options.empty(); });
        if (prints_) {
            screen.on({key::ins}, [&] { print_or_not(); });
            screen.on({key::left}, [&] { move(-1); });
            screen.on({key::right}, [&] { move(1); });
            screen.on({key::f6}, [&] { total_or_not(); });
        }
        screen.run();
    }

private:
    Layout& layout() { return choice_.layout; }
    const Column& column() const { return parts_.columns[rows_[position_]]; }
    // Conditions and totals are kept by the column's place in parts_.columns, not by its row, so
    // they stay with the column when it is moved or taken off the printout.
    Condition& condition() { return layout().conditions[rows_[position_]]; }
    // Right only when printing, because arrange() then puts the printed columns first. Otherwise
    // the rows follow parts_.columns, so callers have to check prints_ or belong to keys set only
    // for printing.
    bool is_printed() { return position_ < layout().printed.size(); }

    // Printed columns first, in their order.
    void arrange()
    {
        rows_.clear();
        if (prints_)
            rows_ = layout().printed;
        // With five columns and printed {3, 1} the rows become {3, 1, 0, 2, 4}.
        for (std::size_t place = 0; place < parts_.columns.size(); ++place)
            if (std::ranges::find(rows_, place) == rows_.end())
                rows_.push_back(place);
        // Print_or_not() may step past the end. With three columns, adding the last one moves
        // position_ from 2 to 3, and this brings it back to 2.
        position_ = std::min(position_, rows_.size() - 1);
    }

    std::string hints() const
    {
        std::string text = prints_ ? "Ctrl_W-Wydruk,Ins-Wybo`r,\x1B\x1A-Miejsce,"_t : "Ctrl_W-Wykonanie,"_t;
        text += "Enter-Warunek,F2-Porza`dek,F3-Ukl`ady,"_t;
        if (parts_.list)
            text += "F7-Rekordy,";
        if (!parts_.options.empty())
            text += "F8-Opcje,";
        if (prints_)
            text += "F6-Suma,";
        return text + "Del-Bez warunku,Esc-Koniec";
    }

    void describe(Window& panel)
    {
        const int row = panel.area().top + 1;
        // Each label begins three places after the end of the one before, so starting at left - 1
        // puts the first at left + 2.
        int end = panel.area().left - 1;
        const auto tell = [&](Text name, const std::string& value) { end = panel.labelled(row, end + 3, name, value); };
        tell("Porza`dek: "_t, parts_.orders[layout().order].name);
        // No marks means all records, not none.
        if (parts_.list)
            tell("Rekordy: "_t, choice_.marked.empty() ? "wszystkie" : "zaznaczone " + std::to_string(choice_.marked.size()));
        if (const auto count = std::ranges::count_if(layout().conditions, &Condition::operator bool))
            tell("Warunki: "_t, std::to_string(count));
        if (!layout().name.empty())
            tell("Ukl`ad: "_t, layout().name);
    }

    void start(const std::function<void()>& work)
    {
        // Only a printout needs columns; other work runs whatever the layout says about them.
        if (prints_ && layout().printed.empty())
            return message("Wybierz kolumny do wydruku (klawisz Ins).");
        try {
            work();
        } catch (const Stop&) { // the user knows: he pressed Esc
        }
    }

    void print_or_not()
    {
        std::vector<std::size_t>& printed = layout().printed;
        // After erasing, the cursor keeps its row. After adding, the next row still holds the
        // column that followed: with rows {3, 1, 0, 2, 4} and two printed, adding column 2 from
        // row 3 gives {3, 1, 2, 0, 4}, and row 4 is still column 4.
        if (is_printed())
            printed.erase(printed.begin() + static_cast<std::ptrdiff_t>(position_));
        else
            printed.push_back(rows_[position_++]); // the cursor goes on to the next one
        arrange();
    }

    void move(int by)
    {
        std::vector<std::size_t>& printed = layout().printed;
        // Unsigned arithmetic wraps, so -1 works: from 2 it gives 1, and from 0 the largest value,
        // which the check below refuses along with a step past the last printed column.
        const std::size_t to = position_ + static_cast<std::size_t>(by);
        if (!is_printed() || to >= printed.size())
            return;
        std::swap(printed[position_], printed[to]);
        position_ = to;
        arrange();
    }

    void total_or_not()
    {
        // The flag can also be set for a column that is not printed; the list shows it once the
        // column is.
        if (column().is_number())
            layout().totalled[rows_[position_]].flip();
    }

    void choose_order()
    {
        Lines names;
        for (const Parts::Order& order : parts_.orders)
            names.push_back(order.name);
        // The menu counts from 1 and gives 0 when the user leaves it, which keeps the order as it
        // was.
        if (const int chosen = menu(names, "Porza`dek"_t, static_cast<int>(layout().order) + 1))
            layout().order = static_cast<std::size_t>(chosen - 1);
    }

    void choose_option()
    {
        Lines names;
        for (const Parts::Option& option : parts_.options)
            names.push_back(option.name);
        // A single option starts at once, without a menu.
        if (const int chosen = names.size() == 1 ? 1 : menu(names, "Opcje"))
            parts_.options[static_cast<std::size_t>(chosen - 1)].action();
    }

    void choose_layout()
    {
        Menu saved;
        saved.title = "Ukl`ady wydruku"_t;
        saved.hints = "Enter-Wybo`r,Del-Kasowanie,Esc-Rezygnacja"_t;
        saved.end_keys = {key::del};
        while (true) {
            // Read anew on each round, so a layout just deleted is gone from the menu.
            saved.lines = saved_layouts(parts_);
            saved.lines.insert(saved.lines.begin(), "< zapisz biex`a`cy >"_t);
            const int chosen = saved.run();
            const std::string name = chosen > 1 ? saved.lines[static_cast<std::size_t>(chosen - 1)] : "";
            if (chosen == 0)
                return;
            if (saved.ended_by == key::del) {
                if (chosen > 1 && confirm(false, "Skasowac` ukl`ad \""_t + name + "\" ?") && !remove_layout(parts_, name))
                    message("Nie udal`o sie` zapisac` ukl`ado`w wydruku."_t);
                continue;
            }
            if (chosen == 1)
                return save_layout();
            // A damaged layout leaves the present one untouched. Marked records belong to the
            // choice, not to the layout, and survive the change.
            if (auto layout = read_layout(parts_, name)) {
                choice_.layout = std::move(*layout);
                position_ = 0;
                arrange();
            }
            return;
        }
    }

    void save_layout()
    {
        std::string name = fit(layout().name, 30);
        Form form{{9, 18, 13, 61}, "Zapis ukl`adu wydruku"_t, "Enter/Ctrl_W-Zapis,Esc-Rezygnacja"_t};
        form.field(11, 21, "Nazwa: ", name);
        form.accept([&] {
            // The name becomes the heading of a section in an INI file, where brackets enclose it.
            std::erase_if(name, [](char letter) { return letter == '[' || letter == ']'; });
            const Lines saved = saved_layouts(parts_);
            // Saving under the layout's own name overwrites without a question; only the name of
            // another saved layout asks for consent.
            return !blank(name) && (trim(name) == layout().name || std::ranges::find(saved, trim(name)) == saved.end() ||
                                    confirm(false, "Taki ukl`ad jux` istnieje. Zasta`pic` go ?"_t));
        });
        if (form.run() == key::esc)
            return;
        // Must come before write_layout, which takes the section from layout.name.
        layout().name = trim(name);
        if (!write_layout(parts_, layout()))
            message("Nie udal`o sie` zapisac` ukl`ado`w wydruku."_t);
    }

    void mark_records()
    {
        const Range records = parts_.orders[layout().order].records();
        Table& table = records.table();
        // The set in the choice itself, so both Enter and Esc keep the marks. It holds record
        // numbers, not rows, and so stays valid when another order is chosen.
        std::set<RecordNumber>& marked = choice_.marked;
        Browse list{table};
        list.column("", [&] { return marked.contains(table.number()) ? mark_sign() : ""; }).width(1);
        parts_.list(list);
        list.colour([&] { return marked.contains(table.number()) ? Colour::note : Colour::plain; });
        list.show(records, parts_.orders[layout().order].name);
        Screen screen{list, parts_.title.front(), "Ins-Zaznaczenie,+-Wszystkie,--X`aden,Enter/Esc-Powro`t"_t};
        screen.on({key::ins}, [&] {
            // erase gives the count of removed marks: 0 means the record was not marked, so it is
            // marked now.
            if (!marked.erase(table.number()))
                marked.insert(table.number());
            list.move(1);
        });
        screen.on({key::plus}, [&] {
            // A range of its own for the walk, as next() moves it on. Marks are added to those
            // already there.
            Range all = records.where([] { return true; });
            while (all.next())
                marked.insert(table.number());
        });
        screen.on({key::minus}, [&] { marked.clear(); });
        screen.on({key::enter}, [&] { screen.leave(); });
        screen.run();
    }

    const Parts& parts_;
    Choice& choice_;
    const bool prints_;
    std::vector<std::size_t> rows_; // columns, as the list shows them
    std::size_t position_ = 0;
};

}

void dialog(const Parts& parts, Choice& choice, Purpose purpose, const std::function<void()>& work)
{
    Dialog{parts, choice, purpose}.run(work);
}

}
