// Shows every kind of screen to the eye: a small register of customers and their bills, in a folder that is gone at the end.
#include "platform/console/dialog.h"
#include "platform/console/edit_cell.h"
#include "platform/console/screen.h"
#include "platform/console/terminal.h"
#include "platform/files/files.h"
#include "platform/files/process.h"
#include "platform/table/transaction.h"

#include <filesystem>
#include <iostream>
#include <random>
#include <set>

using namespace dorva;

namespace {

// The customers, with one global object whose current row is what the columns, colours and panels
// below read. Moving its cursor therefore changes what all of them show.
struct Customer : Table {
    explicit Customer(std::string_view folder = {}) : Table{"CUSTOMER", Home::main, folder} {}
    // Copies only the base. The members are left out of the list, so their initialisers run again
    // and tie the fields and orders to the new object; a generated copy would take them over from
    // the other table.
    Customer(const Customer& other) : Table{other} {}

    TextField number{this, "number", 6};
    TextField code{this, "code", 10};
    TextField name{this, "name", 60};
    TextField town{this, "town", 20};
    WholeField blocked{this, "blocked", 1};

    Order by_number{this, 1, "number", {number}};
    Order by_code{this, 2, "code", {code}, Collation::polish};
    Order by_name{this, 3, "name", {name}, Collation::polish};
    Order by_town{this, 4, "town", {town}, Collation::polish};
} customer;

// The bills, tied to a customer by the number repeated in their own customer field. Copying works
// as in Customer.
struct Bill : Table {
    explicit Bill(std::string_view folder = {}) : Table{"BILL", Home::main, folder} {}
    Bill(const Bill& other) : Table{other} {}

    TextField customer{this, "customer", 6};
    TextField number{this, "number", 20};
    DateField due{this, "due"};
    MoneyField value{this, "value"};
    MoneyField open{this, "open"};
    TextField remarks{this, "remarks", 60};

    Order by_number{this, 1, "number", {number}};
    // With the bill number as second part, a range over one customer comes out sorted by number.
    Order by_customer{this, 2, "customer", {customer, number}};
    Order by_due{this, 3, "due", {due}};
} bill;

void fill()
{
    // The fixed seed gives the same names, amounts and towns in every run; only the due dates move
    // with the current day.
    std::mt19937 random{1};
    const auto any = [&](const Lines& texts) { return texts[random() % texts.size()]; };
    Transaction change;
    for (int i = 1; i <= 60; ++i) {
        // The appended row becomes the current one, and the assignments below fill it. A failure
        // returns before the commit.
        if (!change.append(customer))
            return;
        const std::string name = any({"Kowalski", "NOWAK", "S`wierk"_t, "L`ucznik"_t, "Wis`niewska"_t, "X`aba"_t});
        customer.number = str(i, 6);
        customer.code = name;
        customer.name = any({"Hurtownia "_t, "Zakl`ad s`lusarski "_t, "Biuro "_t, "PHU "_t}) + name + " " + str(i);
        customer.town = any({"Krako`w"_t, "L`o`dz`"_t, "Gdan`sk"_t, "S`widnik"_t});
        // Gives 0 to 3 only: 10 has remainder 3 and stays 3, 11 has remainder 4 and becomes 0.
        // two_layouts() uses the value as an index into four colours.
        customer.blocked = i % 7 < 4 ? i % 7 : 0;
        // Every fifth customer gets three bills, j from 40 to 42, and the others 43, so there are
        // both short lists and lists to scroll. As j stays below 100, i * 100 + j is unique:
        // customer 5 has 540 to 542.
        for (int j = i % 5 == 0 ? 40 : 0; j < 43 && change.append(bill); ++j) {
            bill.customer = customer.number();
            bill.number = "FV " + str(i * 100 + j) + "/2026";
            // Spreads the dates from 60 days ago to 59 days ahead, so some bills are overdue and
            // some are not.
            bill.due = Date::today() + static_cast<int>(random() % 120) - 60;
            bill.value = Money::from_grosze(static_cast<std::int64_t>(random() % 100'000'000));
            // Covers the three states that colour_of_bill() tells apart: j = 1 is paid, j = 3 is
            // open in full, j = 9 has a negative amount.
            bill.open = j % 3 ? zero_zl : j % 9 ? bill.value() : -bill.value();
            bill.remarks = any({"", "", "pl`atne w dwo`ch ratach, druga po odbiorze robo`t"_t});
        }
    }
    (void)change.commit();
    customer.leave();
    bill.leave();
}

Colour colour_of_bill()
{
    // The order of the tests matters: a paid or negative bill never counts as overdue, however old
    // it is. A bill due today is still open, since only earlier dates give the alert.
    if (bill.open() == zero_zl)
        return Colour::plain;
    return bill.open() < zero_zl ? Colour::negative : bill.due() < Date::today() ? Colour::alert : Colour::open;
}

// Shared by both lists of bills, so that they look alike in either layout.
void add_columns(Browse& bills)
{
    bills.column("Numer", bill.number);
    bills.column("Termin", bill.due);
    bills.column("Wartos`c`"_t, bill.value).picture(money_picture);
    bills.column("Do zapl`aty"_t, bill.open).picture(money_picture);
    bills.column("Uwagi", bill.remarks);
    bills.colour(colour_of_bill);
    bills.freeze(1);
}

void erase_bill()
{
    Transaction change;
    // The row under the cursor is erased only once it is locked; if the lock is not obtained,
    // nothing changes.
    if (change.lock(bill)) {
        change.erase(bill);
        (void)change.commit();
    }
}

// One list, or customers and below them their bills: F9 changes.
void two_layouts()
{
    // The browses are declared before the screen and the functions refer to them, so they live
    // until run() has returned.
    Browse bills{bill}, customers{customer, 3, 10}, of_customer{bill, 13, 20};
    add_columns(bills);
    add_columns(of_customer);
    customers.column("Skro`t"_t, customer.code);
    customers.column("Nazwa", customer.name);
    customers.column("Miasto", customer.town);
    customers.colour([] {
        constexpr Colour colours[]{Colour::plain, Colour::note, Colour::open, Colour::alert};
        // There is no check of the range: blocked must be 0 to 3, which fill() sees to.
        return colours[customer.blocked()];
    });
    customers.hints("Tab-Rachunki,F3-Selekcja,F9-Jedna lista,Esc-Koniec");
    // Ties the lower list to the upper one: each move among the customers gives it the range of
    // bills with the current customer's number.
    customers.moved([&] { of_customer.show(bill.by_customer.range(customer.number), "Wg numeru"); });
    bills.show(bill.by_due.range(), "Wg terminu (RRRRMMDD)");
    customers.show(customer.by_code.range(), "Wg skro`tu"_t);

    Screen screen{bills, "Rachunki", "F3-Selekcja,F9-Klienci,Del-Usunie`cie,Esc-Koniec"_t};
    // Has to agree with the screen, which starts with the single list of bills. F9 turns it over
    // first and then sets the panes to match.
    bool two = false;
    screen.on({key::f9}, [&] {
        two = !two;
        two ? screen.panes({&customers, &of_customer}) : screen.panes({&bills});
    });
    screen.on({key::f3}, [&] { screen.focused().select(); });
    // Del is off while the customers have the focus; otherwise it would erase a bill when the user
    // is pointing at a customer.
    screen.on({key::del}, erase_bill, [&] { return !screen.focused(customers); });
    screen.when_empty([] { message("Brak rachunko`w."_t); });
    screen.details([&](Window& window) { window.print(0, 1, two ? "[ Klienci ]" : "[ Wszystkie ]", Colour::field); });
    screen.run();
}

// Every column has its order; the panel describes the customer.
void orders_by_column()
{
    Browse list{customer, 3, 9};
    // Makes the action for entering a column. The caption is copied into it, as the parameter is
    // gone by the time it runs; the order is kept by reference, being a member of the global
    // table.
    const auto sorted = [&](const Order& order, Text caption) {
        return [&list, &order, caption] { list.show(customer.by_number.range().sorted_by(order), caption); };
    };
    list.column("Skro`t"_t, customer.code).entered(sorted(customer.by_code, "Wg skro`tu"_t));
    // The field holds 60 characters, of which the list shows 40; the panel below prints the whole
    // name.
    list.column("Nazwa", [] { return first(customer.name(), 40); }).entered(sorted(customer.by_name, "Wg nazwy"_t));
    list.column("Miasto", customer.town).entered(sorted(customer.by_town, "Wg miasta"_t));
    // Comes after the columns have been added, as it needs the first of them. No order is set
    // directly here: show() is called only by the actions for entering a column.
    list.go_to_column(0);

    Screen screen{list, "Klienci", "Enter-Wybo`r,Ctrl+F1-Informacja,Ctrl+F3-Szukanie,Esc-Rezygnacja"_t};
    screen.details([](Window& panel) {
        // The inner print() returns the column after the label, and the value is printed from
        // there.
        panel.print(12, panel.print(12, 3, "Nazwa: "), customer.name(), Colour::bold);
        panel.print(14, panel.print(14, 3, "Miasto: "), customer.town(), Colour::bold);
    });
    screen.ends_on({key::enter});
    // The cursor is still on the row where Enter was pressed, so the name is that of the chosen
    // customer.
    if (screen.run() == key::enter)
        message("Wybrano: "_t + trim(customer.name()));
}

// A list in memory, with marks, sums and values edited in place.
void list_in_memory()
{
    struct Month {
        Text name;
        Money base, paid;
    };
    std::vector<Month> months{{"Styczen`"_t, {}, {}}, {"Luty"_t, {}, {}}, {"Marzec"_t, {}, {}}, {"Kwiecien`"_t, {}, {}}};
    std::set<std::size_t> marked;
    // The link between the list and its data: the browse gets it by reference, and the columns,
    // which take no row number, read months[current].
    std::size_t current = 0;
    // Takes a pointer to the member to add up, so one function serves both columns. The sum is
    // worked out anew at each call and so follows the edits.
    const auto sum = [&](Money Month::*part) {
        return [&months, part] {
            Money sum;
            for (const Month& month : months)
                sum += month.*part;
            return transform(sum, "999 999 999.99");
        };
    };
    Browse sheet{[&] { return months.size(); }, current};
    sheet.column("", [&] { return marked.contains(current) ? mark_sign() : " "; });
    sheet.column("Miesia`c"_t, [&] { return months[current].name; }).width(12);
    sheet.column("Podstawa;wyliczenia", [&] { return months[current].base; })
        .picture("999 999 999.99")
        .footing(sum(&Month::base));
    sheet.column("Wpl`acona;zaliczka"_t, [&] { return months[current].paid; })
        .picture("999 999 999.99")
        .footing(sum(&Month::paid));
    sheet.colour([&] { return marked.contains(current) ? Colour::alert : Colour::plain; });
    sheet.freeze(2);

    Screen screen{sheet, "Arkusz", "Enter-Edycja,Plus-Zaznaczenie,Esc-Koniec", {2, 6, 16, 73}};
    screen.on({key::plus}, [&] {
        // erase() returns 0 when the month was not marked, and only then is it inserted, so the
        // key turns the mark on and off.
        if (!marked.erase(current))
            marked.insert(current);
        sheet.move(1);
    });
    // Columns count from 0: the mark is 0 and the name 1, so only the two amounts can be edited.
    const auto editable = [&] { return sheet.current_column() > 1; };
    screen.on(
        {key::enter, Screen::any_character},
        [&] {
            Month& month = months[current];
            // Goes down a row only after a completed edit, so that a column can be filled in one
            // go.
            if (edit_cell(sheet, sheet.current_column() == 2 ? month.base : month.paid))
                sheet.move(1);
        },
        editable);
    screen.run();
}

// Owns the temporary folder with the tables: it is made before they are created and removed when
// the object is destroyed. The process name in the path sets it apart from other folders there.
class Folder {
public:
    Folder() : path_{(std::filesystem::temp_directory_path() / ("dorva-gallery-" + process_name())).string()}
    {
        std::filesystem::create_directories(path_);
        set_main_folder(path_);
    }
    ~Folder()
    {
        // The tables are closed first, so that no file in the folder is still open when it is
        // removed.
        close_tables();
        std::filesystem::remove_all(path_);
    }

private:
    std::string path_;
};

}

int main()
try {
    Terminal terminal;
    // Must come before create_table(), which needs the main folder to be set. It is destroyed also
    // when ProgramEnd is thrown, so the folder goes then too.
    Folder folder;
    if (!create_table(customer) || !create_table(bill))
        return 1;
    {
        // The braces limit the life of the notice to the filling.
        const Notice notice{"przygotowanie danych ..."};
        fill();
    }
    constexpr void (*screens[])(){two_layouts, orders_by_column, list_in_memory};
    int line = 1;
    // The menu returns 0 when it is left, which ends the loop; any other line is used as an index
    // and preselected next time.
    while ((line = menu({"Rachunki", "Klienci", "Arkusz"}, "Co pokazac` ?"_t, line)))
        screens[line - 1]();
    return 0;
} catch (const ProgramEnd& end) {
    return end.code;
}
