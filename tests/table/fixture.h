// A table of every field type in a folder of its own.
#pragma once

#include "platform/files/files.h"
#include "platform/table/transaction.h"

#include <filesystem>

#include <gtest/gtest.h>
#include <unistd.h>

namespace dorva::test {

struct Document : Table {
    explicit Document(std::string_view folder = {}) : Table{"DOCUMENT", Home::main, folder} {}
    Document(const Document& other) : Table{other} {}

    TextField firm{this, "firm", 4};
    TextField kind{this, "kind", 3};
    TextField title{this, "title", 20};
    MoneyField amount{this, "amount"};
    DateField due{this, "due"};
    NumberField rate{this, "rate", 10, 4};
    WholeField pieces{this, "pieces", 5};
    FlagField paid{this, "paid"};
    MemoField notes{this, "notes"};

    std::string paid_first() const { return paid() ? "1" : "2"; }

    Order by_name{this, 1, "name", {firm, kind, title}, Collation::polish};
    Order by_due{this, 2, "due", {firm, due}};
    Order by_amount{this, 3, "amount", {firm, amount}};
    Order by_paid{this, 4, "paid", {firm, computed<&Document::paid_first>(1), title}};
};

class TableTest : public testing::Test {
protected:
    TableTest()
    {
        folder = std::filesystem::temp_directory_path() / ("dorva-table-" + std::to_string(::getpid()));
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        set_main_folder(folder.string());
    }
    ~TableTest() override
    {
        close_tables();
        std::filesystem::remove_all(folder);
    }

    static void add(Document& document, std::string_view firm, std::string_view kind, std::string_view title, Money amount = {},
                    Date due = {})
    {
        Transaction change;
        ASSERT_TRUE(change.append(document));
        document.firm = firm;
        document.kind = kind;
        document.title = title;
        document.amount = amount;
        document.due = due;
        ASSERT_TRUE(change.commit());
    }

    std::filesystem::path folder;
};

}
