// What a list made by the user consists of: its description, and what he has chosen. Shared by the dialog, the saved layouts
// and the printout.
#pragma once

#include "platform/print/report.h"

#include <deque>
#include <set>

namespace dorva::report {

struct Column {
    std::string heading;
    std::function<PrintValue()> value;
    PrintValue type; // an empty value of the column's type
    const Field* field;
    bool totalled = false;
    std::string picture{};
    dorva::Report::Labels labels{};
    std::optional<bool> of_detail{};
    std::function<std::optional<std::string>()> pick{};

    std::string shown(const PrintValue& value) const;
    bool is_number() const;
};

// What the user demands of a column.
struct Condition {
    enum class Test { none, contains, begins, between, at_least, at_most, equals, differs, empty, filled };
    Test test = Test::none;
    PrintValue low{}, high{}; // of the column's type

    explicit operator bool() const { return test != Test::none; }
    bool holds(const PrintValue& value) const;
    bool incomplete() const;                      // nothing was typed that could be demanded
    std::string told(const Column& column) const; // "od 01.01.2024 do 31.03.2024"
};
Text name(Condition::Test test);
std::vector<Condition::Test> tests_for(const Column& column); // those that make sense

struct Layout {
    std::string name{};                  // under which it is saved
    std::size_t order = 0;               // of those offered
    std::vector<std::size_t> printed;    // columns from left to right
    std::vector<Condition> conditions{}; // of every column
    std::vector<bool> totalled{};        // of every column
};

struct Parts {
    struct Order {
        std::string name;
        std::function<Range()> records;
    };
    struct Option {
        std::string name;
        std::function<void()> action;
    };

    std::string key;
    Lines title;
    std::deque<Column> columns{};
    std::vector<Order> orders{};
    std::vector<Option> options{};
    std::function<void(Browse& records)> list{};
    std::function<void()> related{}, details_related{};
    std::function<std::string()> caption{}, unit{};
    std::function<Range()> details{};
    bool only_with_details = false;
};

struct Choice {
    Layout layout;
    std::set<RecordNumber> marked{}; // none: all
};

}
