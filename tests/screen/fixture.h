// Persons and their bills, and a scripted console to see them through.
#pragma once

#include "platform/console/screen.h"
#include "platform/console/scripted_console.h"
#include "platform/table/transaction.h"
#include "platform/table/upkeep.h"
#include "tests/support/main_folder.h"

#include <gtest/gtest.h>

#include <string>

namespace dorva::test {

// The field number hides the record number of the base class, which has to be asked for as
// Table::number().
struct Person : Table {
    explicit Person(std::string_view folder = {}) : Table{"PERSON", Home::main, folder} {}
    // Only the base is copied; fields and orders are built anew with the this of the copy. A
    // defaulted constructor would copy those that were built with the address of the other object.
    Person(const Person& other) : Table{other} {}

    TextField firm{this, "firm", 1};
    TextField name{this, "name", 10};
    TextField number{this, "number", 4}; // right-aligned
    TextField town{this, "town", 20};

    // Both orders begin with the firm, so the range of one firm holds its persons and no others.
    Order by_name{this, 1, "name", {firm, name}, Collation::polish};
    Order by_number{this, 2, "number", {firm, number}};
};

struct Bill : Table {
    explicit Bill(std::string_view folder = {}) : Table{"BILL", Home::main, folder} {}
    Bill(const Bill& other) : Table{other} {}

    TextField person{this, "person", 4};
    MoneyField amount{this, "amount"};

    Order by_person{this, 1, "person", {person, amount}};
};

class ScreenTest : public testing::Test {
protected:
    ScreenTest()
    {
        create_table(person);
        create_table(bill);
    }
    ~ScreenTest() override { close_tables(); }

    // Numbered from 1.
    void add(const Lines& names, std::string_view firm = "A")
    {
        Transaction change;
        for (const std::string& name : names) {
            ASSERT_TRUE(change.append(person));
            person.firm = firm;
            person.name = name;
            // Record 12 gets "  12"; the fixed width makes the order as text equal to that of the
            // numbers.
            person.number = fit_right(std::to_string(person.Table::number()), 4);
        }
        ASSERT_TRUE(change.commit());
        // No record is current afterwards, so a test that needs one has to go to it or show a
        // range.
        person.leave();
    }
    void add_bill(std::string_view whose, int zloty)
    {
        Transaction change;
        ASSERT_TRUE(change.append(bill));
        bill.person = fit_right(whose, 4);
        bill.amount = Money::from_grosze(zloty * 100);
        ASSERT_TRUE(change.commit());
    }
    void erase(Table& table)
    {
        Transaction change;
        ASSERT_TRUE(change.lock(table));
        change.erase(table);
        ASSERT_TRUE(change.commit());
    }

    // The first columns of the rows between the frames, joined by blanks.
    std::string rows(int top = 5, int bottom = 20) const
    {
        // Blank rows are left out, so the result does not tell in which line a text stood.
        Lines found;
        for (int row = top; row <= bottom; ++row)
            if (const std::string text = trim(first(part(console.row(row), 2, 76), 10)); !text.empty())
                found.push_back(text);
        return join(found, " ");
    }

    // Declared first, so that it is made before the tables and destroyed after them.
    MainFolder folder;
    Person person;
    Bill bill;
    ScriptedConsole console;
};

}
