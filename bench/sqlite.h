// SQLite used directly: the rival that the tables are measured against.
#pragma once

#include "platform/table/field.h"

#include <memory>
#include <string>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace dorva::bench {

class Database {
public:
    explicit Database(std::string_view file); // in the main folder
    void run(const std::string& sql);

private:
    friend class Statement;
    std::shared_ptr<sqlite3> database_;
};

class Statement {
public:
    Statement(Database& database, const std::string& sql);

    // Both start the statement anew with these parameters. Amounts become whole hundredths; texts keep their width.
    Statement& with(const std::vector<Field*>& values);
    Statement& with_texts(std::initializer_list<std::string_view> values);

    bool next(); // false when no row is left
    std::string text(int column) const;
    Money money(int column) const;

private:
    void bind(int place, std::string_view text);

    std::shared_ptr<sqlite3_stmt> statement_;
};

}
