// Records for the tests of audit files, told by the names of their fields.
#pragma once

#include "tests/support/installation.h"

#include <gtest/gtest.h>

#include <map>

using Fields = std::map<std::string, std::string>;

inline void fill(dorva::Table& row, const Fields& fields)
{
    for (const auto& [name, value] : fields)
        row.field(name)->from_text(value);
}

// A new record, of the current establishment unless the fields say otherwise.
template <class Row> Row put(const Fields& fields)
{
    Row row;
    dorva::Transaction change;
    EXPECT_TRUE(change.append(row));
    for (const auto& [name, value] : Fields{{"przeds", dorva::p_przds()}, {"zaklad", dorva::p_zkld()}})
        if (dorva::Field* field = row.field(name))
            field->from_text(value);
    fill(row, fields);
    EXPECT_TRUE(change.commit());
    return row;
}

template <class Row> void change_first(const Fields& fields)
{
    Row row;
    dorva::Transaction change;
    ASSERT_TRUE(row.all().first() && change.lock(row));
    fill(row, fields);
    ASSERT_TRUE(change.commit());
}
